/*
 * Lets the player pick a number of stars and then offers the store or a letter, depending on the
 * pick. Decoration sets the unanswered state, and IconsAnimation plays the stars in a loop until
 * OnClickStar stops it and shows the fitting buttons. OnClickReset goes back to the start of that
 * path. Leave closes the dialog and marks the asking as complete, while closing with the button
 * only reports a cancel.
 */
namespace TavinWendle;

/// <summary>Asks for stars. Many of them lead to the store, few to a letter to those who made the game.</summary>
public sealed class DialogRateApp : DialogGeneric2
{
    private const float _delay = 0.4f;
    /// <summary>
    /// Indexes start at 0, so this is the fourth star: four stars or more lead to the store, three
    /// or fewer to the letter.
    /// </summary>
    private const int FirstGoodStar = 3;

    /// <summary>
    /// Shared by the star tweens of this dialog, so that one Kill stops the whole loop.
    /// </summary>
    private readonly string m_animationId = UniqueAnimationId.Get();
    /// <summary>
    /// Reported with 1 added, so a dialog closed before any pick sends 0.
    /// </summary>
    private int m_selectedStarIndex = -1;
    private bool m_isSelected;

    [Required, Doc("The first question.")] public Text SubTitle { get; set; } = null!;
    [Required, Doc("What to do.")] public Text Message { get; set; } = null!;
    [Required, Doc("Leads to the store.")] public SceneObject BtnRateApp { get; set; } = null!;
    [Required, Doc("Leads to the letter.")] public SceneObject BtnSendRewiew { get; set; } = null!;
    [Required, Doc("Asks again.")] public SceneObject BtnReset { get; set; } = null!;
    [Doc("The stars, from the first on.")] public List<Image> Stars { get; set; } = [];

    public static DialogRateApp CreateAndShow()
    {
        DialogRateApp dialog = CreateCanvasAndCreateDialog("Dialogs/DialogRateApp").Find<DialogRateApp>()!;
        dialog.SetTitle(Translate("dialog.rateApp.title"));
        dialog.Decoration();
        return dialog;
    }

    public void OnClickStar(int index)
    {
        // Only the first pick counts; Decoration opens the choice again.
        if (m_isSelected)
        {
            return;
        }
        m_isSelected = true;
        m_selectedStarIndex = index;
        GameSoundManager.PlayButtonClickEffect();
        // The loop must stop before the stars are set below, or its tweens would go on changing
        // their alpha and scale.
        Tweens.Kill(m_animationId);
        BtnRateApp.Active = index >= FirstGoodStar;
        BtnSendRewiew.Active = index < FirstGoodStar;
        BtnReset.Active = true;
        SubTitle.Host.Active = Message.Host.Active = false;
        for (int i = 0; i < Stars.Count; i++)
        {
            Stars[i].Alpha = i <= index ? 1 : 0;
            Stars[i].Host.Scale = Vector3.One;
        }
    }

    public void OnClickRateApp()
    {
        Leave("store");
        StorePage.Open();
    }

    public void OnClickSendRewiew()
    {
        Leave("feedback");
        QVNSDK.qvnRating.mainMenuGiveFeedback();
    }

    public void OnClickReset()
    {
        GameSoundManager.PlayButtonClickEffect();
        Decoration();
        IconsAnimation();
    }

    public override void OnButtonClose()
    {
        base.OnButtonClose();
        AnalyticsEvents.SendRateAppEvent("cancel", m_selectedStarIndex + 1);
    }

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        // The stars wait until the dialog has finished appearing; until then Decoration keeps them
        // transparent.
        IconsAnimation();
    }

    private void Leave(string action)
    {
        CloseDialog();
        // Moves the saved step to Complete, after which InitStep refuses to start another round.
        RateAppService.Current?.Complete();
        GameSoundManager.PlayButtonClickEffect();
        AnalyticsEvents.SendRateAppEvent(action, m_selectedStarIndex + 1);
    }

    private void Decoration()
    {
        m_isSelected = false;
        SubTitle.Value = Translate("dialog.rateApp.message1");
        Message.Value = Translate("dialog.rateApp.message2");
        SubTitle.Host.Active = Message.Host.Active = true;
        BtnRateApp.Active = BtnSendRewiew.Active = BtnReset.Active = false;
        Stars.ForEach(static star => star.Color = Color.White with { A = 0 });
    }

    /// <summary>The stars appear one after the other, again and again, until one is picked.</summary>
    private void IconsAnimation()
    {
        // Clears what is left of an earlier round, so that two loops never work on the same stars.
        Tweens.Kill(m_animationId);
        for (int i = 0; i < Stars.Count; i++)
        {
            Image star = Stars[i];
            star.Alpha = 0;
            star.Host.Scale = Vector3.Zero;
            // Star i starts after i * 0.4 seconds and takes 0.4 to grow, so each begins as the one
            // before is done.
            InTurn(m_animationId).Delay(i * _delay)
                .Then(star.Host.ScaleTo(1, _delay).Ease(Ease.OutBack))
                .With(star.FadeTo(1, _delay));
        }
        // With five stars the last is full after 2 seconds, and the fading starts at 2.8. The
        // fades carry the same id, so a pick stops them too. After another 0.6 seconds the method
        // starts itself anew.
        InTurn(m_animationId).Delay(Stars.Count * _delay + 0.8f)
            .Then(() => Stars.ForEach(star => star.FadeTo(0, 0.2f).Id(m_animationId)))
            .Delay(0.6f)
            .Then(IconsAnimation);
    }
}

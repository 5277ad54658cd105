/*
 * Plays the short congratulation after a win and picks what follows it. The show step prepares
 * both possible successors, sets the shine, the words and a burst going on timers, reports itself
 * shown and schedules its own closing. The hide step reads the taps counted so far and leads to
 * the energy reward, straight to the level-completed dialog, or to the coin scene. A subclass can
 * replace that whole step, or only HideAnimation, which moves the parts out.
 */
namespace TavinWendle;

/// <summary>The congratulation right after a win. It closes by itself, and coins rain behind it, unless the player has tapped it twice.</summary>
public class WellDone : PassingDialog
{
    private const string Template = "Dialogs/DialogLevelCompleted/WellDonePanelHost";
    private const string Shadow = "ShadowDialog";
    private const int TapsToSkip = 2;
    protected const float SecondsBeforeNext = 0.2f;
    private const float SizeOfShine = 0.7f;
    private const float SizeOfLeavingShine = 1.5f;
    private const float AlphaForCoins = 83 / 255f;
    private const float AlphaForDialog = 140 / 255f;

    private int m_clickCounter;

    [Required, Doc("Moves the words.")]
    public Animator TextAnimator { get; set; } = null!;

    [Required, Doc("Bursts behind the words.")]
    public SceneObject SplashParticle { get; set; } = null!;

    [Doc("What bursts there: another one after the next level.")]
    public List<SceneObject> Bursts { get; set; } = [];

    [Required, Doc("Turns behind the words.")]
    public CanvasGroup ShineObject { get; set; } = null!;

    [Doc("Seconds in which the shine grows.")]
    public float SplashShineSpeed { get; set; } = 0.3f;

    [Doc("Seconds before the words come.")]
    public float DelayStartText { get; set; }

    [Doc("Seconds before the burst.")]
    public float DelayStartSplash { get; set; }

    [Doc("Seconds that all of it stays.")]
    public float DelayBeforeStartClose { get; set; } = 2;

    public static WellDone CreateAndShow() => CreateAndShowCustom(Template);

    public static WellDone CreateAndShowCustom(string template) => CreateCanvasAndCreateDialog(template).GetComponent<WellDone>()!;

    public void OnClick() => m_clickCounter++;

    protected override void StartShowСertainAnimation()
    {
        // Both successors are announced here because the choice between them falls only in the
        // hide step, when the taps are known.
        WinSceneDialog.Expect();
        LevelCompleted.Expect();
        SceneObject shine = ShineObject.Host;
        shine.ScaleTo(SizeOfShine, SplashShineSpeed);
        // One turn takes 5 seconds at an even speed, so the seam between two loops does not show,
        // and 999 loops outlast the dialog's normal stay.
        shine.TurnBy(-360, 5).Ease(Ease.Linear).Loops(999);
        Later(DelayStartText, () => TextAnimator.SetTrigger("Show"));
        ShowOneOfBursts();
        Later(DelayStartSplash, () => SplashParticle.Active = true);
        CompleteStartShowAnimationCallback();
        Later(DelayBeforeStartClose, CloseDialog);
    }

    protected override void StartHideСertainAnimation()
    {
        // Read once, before the pause: a second tap during the last 0.2 seconds no longer changes
        // the way. With two taps the shadow skips the lighter alpha for coins (83/255) and goes to
        // the dialog's (140/255) after the pause.
        bool isSkipped = m_clickCounter >= TapsToSkip;
        HideAnimation();
        if (!isSkipped)
        {
            FadeShadow(AlphaForCoins);
        }
        Later(SecondsBeforeNext, () =>
        {
            if (Scene.Find<SpecialEventEnergyLevelViewController>() is { IsCurrentEnergyLevel: true } energy)
            {
                energy.ShowReward();
            }
            else if (isSkipped)
            {
                GameManager.Instance.CreateLevelCompletedDialog();
                FadeShadow(AlphaForDialog);
            }
            else
            {
                WinSceneDialog.CreateAndShow();
            }
            CompleteEndHideAnimationCallback();
        });
    }

    protected virtual void HideAnimation()
    {
        TextAnimator.SetTrigger("Hide");
        ShineObject.Host.ScaleTo(SizeOfLeavingShine, SplashShineSpeed * 3);
        ShineObject.FadeTo(0, SplashShineSpeed * 3.5f);
    }

    private void ShowOneOfBursts()
    {
        // The sum is taken before the ??, so without a level the turn is 0. Level 7 in stage 1
        // with three bursts gives 8 % 3 = 2: the third one shows. An empty list never reaches the
        // division.
        int turn = GameManager.Instance.CurrentLevel?.LevelNumber + GameManager.Instance.CurrentStage ?? 0;
        for (int i = 0; i < Bursts.Count; i++)
        {
            Bursts[i].Active = i == turn % Bursts.Count;
        }
    }

    private static void FadeShadow(float alpha) =>
        Scene.FindTagged(Shadow)?.Find<Image>(inactive: true)?.FadeTo(alpha, SecondsBeforeNext);
}

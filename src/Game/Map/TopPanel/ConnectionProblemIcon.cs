using SocialModule;

namespace TavinWendle;

/// <summary>Shown while the outside world does not answer. It pulses, and a tap tells what is wrong.</summary>
public sealed class ConnectionProblemIcon : Component
{
    private const float CalmSeconds = 2;

    private readonly string ANIMATION_ID = UniqueAnimationId.Get();

    [Required, Doc("All of it; its opacity pulses.")] public CanvasGroup CanvasGroup { get; set; } = null!;
    [Doc("Seconds of a pulse's first half.")] public float InTime { get; set; } = 0.8f;
    [Doc("Opacity at rest.")] public float InValue { get; set; } = 1;
    [Doc("How the first half runs.")] public Ease InEase { get; set; } = Ease.InOutSine;
    [Doc("Seconds of a pulse's second half.")] public float OutTime { get; set; } = 0.8f;
    [Doc("Opacity in the middle of a pulse.")] public float OutValue { get; set; } = 0.45f;
    [Doc("How the second half runs.")] public Ease OutEase { get; set; } = Ease.InOutSine;

    public static void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        StandardDialogsFactory.ShowWithTitleMessageAndOk(
            Translate("dialog.connection.problem.title"), Translate("dialog.connection.problem.message"));
    }

    // It goes on listening while it is hidden.
    protected override void OnStarted()
    {
        this.Hear<InternetConnectionStateChangedEvent>(OnConnectionChanged);
        if (NetworkUtils.Instance.CheckInternetConnection())
        {
            Hide();
        }
        else
        {
            Show(isForced: true);
        }
    }

    private void OnConnectionChanged(InternetConnectionStateChangedEvent changed)
    {
        if (changed.CurrentState == InternetConnectionState.NotAvailable)
        {
            Show(isForced: false);
        }
        else
        {
            Hide();
        }
    }

    private void Show(bool isForced)
    {
        if (!isForced && Host.Active)
        {
            return;
        }
        Host.Active = true;
        Tweens.Kill(ANIMATION_ID);
        CanvasGroup.Alpha = InValue;
        Later(CalmSeconds, () => InTurn(ANIMATION_ID)
            .Then(CanvasGroup.FadeTo(OutValue, InTime).Ease(InEase))
            .Then(CanvasGroup.FadeTo(InValue, OutTime).Ease(OutEase))
            .Loops(Tween.Endless)).Id(ANIMATION_ID);
    }

    private void Hide()
    {
        Tweens.Kill(ANIMATION_ID);
        Host.Active = false;
    }
}

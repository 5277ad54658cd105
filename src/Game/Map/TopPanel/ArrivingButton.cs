namespace TavinWendle;

/// <summary>
/// Grows out of its place when the player sees it for the first time, and a sign beside it says what it is, one after the other and only
/// where it covers nothing. Whoever opens a window before he has read that is told again on the next visit.
/// </summary>
public sealed class ArrivingButton : Component
{
    private const float SecondsBefore = 1.5f;
    private const float SecondsToGrow = 0.5f;
    private const float SecondsToFade = 0.3f;
    private const float SecondsToRead = 2.5f;

    private readonly string m_reading = UniqueAnimationId.Get();
    private Vector3? m_crowdedView;

    [Required, Doc("Says what it is.")]
    public CanvasGroup Sign { get; set; } = null!;

    protected override void OnStarted()
    {
        Sign.Alpha = 0;
        if (!Host.Active || HintHabits.IsKnown(Host.Name))
        {
            return;
        }
        Vector3 size = Host.Scale;
        Host.Scale = Vector3.Zero;
        InTurn().Delay(SecondsBefore).Then(Host.ScaleTo(size, SecondsToGrow).Ease(Ease.OutBack)).Then(() => Run(WaitForPlace()));
    }

    private IEnumerable<Wait> WaitForPlace()
    {
        yield return Wait.Until(HasPlace);
        ShowSign();
    }

    private bool HasPlace()
    {
        Vector3 view = Camera.Main.Host.Position;
        if (RunningGame.Single<Reading>().Sign is { } other && other.Exists() && other.Host.IsActive)
        {
            return false;
        }
        if (m_crowdedView == view || DialogRebuild.Open is not null || MapController.Instance is not { TouchCameraControl.IsAutoFocus: false })
        {
            return false;
        }
        bool isFree = Sights.IsFree(Sign.Host.Rect!.WorldBox, SightKind.Wanted | SightKind.OpenLevels | SightKind.Houses);
        m_crowdedView = isFree ? null : view;
        return isFree;
    }

    private void ShowSign()
    {
        if (DialogsController.Instance.GetCountDialogs() > 0)
        {
            return;
        }
        RunningGame.Single<Reading>().Sign = Sign;
        Tweens.Sequence(m_reading)
            .Then(Sign.FadeTo(1, SecondsToFade))
            .Delay(SecondsToRead)
            .Then(() => HintHabits.Learn(Host.Name))
            .Then(Sign.FadeTo(0, SecondsToFade))
            .Then(LetNextCome);
        this.Hear<DialogChangedStateEvent>(_ => HideSign());
    }

    private void HideSign()
    {
        Tweens.Kill(m_reading);
        Sign.FadeTo(0, SecondsToFade).Id(m_reading).OnEnd(LetNextCome);
    }

    private void LetNextCome()
    {
        if (RunningGame.Single<Reading>() is var reading && reading.Sign == Sign)
        {
            reading.Sign = null;
        }
    }

    private sealed class Reading
    {
        public CanvasGroup? Sign { get; set; }
    }
}

namespace TavinWendle;

/// <summary>
/// A timeline of actions that plays on an object of the map: people come and go, the camera travels, something sounds.
/// An object may have several, told apart by their uids; whoever holds one can play them all.
/// </summary>
[ContentName("Scenario")]
public partial class AnimatorScenario : Component
{
    [Doc("The name by which it is played.")]
    public string Uid { get; set; } = "";

    [Doc("Plays once as soon as it is there.")]
    public bool IsPlayOnStart { get; set; }

    [Doc("Nothing can be tapped while it plays.")]
    public bool DisableTouch { get; set; }

    [Doc("What happens, in the order in which actions of the same moment come.")]
    public List<AnimatorAction> AnimatorActions { get; set; } = [];

    public bool IsPlayingScenario { get; private set; }

    public bool IsAlreadyPlayed { get; private set; }

    public Action<AnimatorScenario>? OnScenarioCompleteEvent { get; set; }

    public Action<AnimatorScenario>? OnScenarioStartEvent { get; set; }

    public Action<AnimatorAction>? OnScenarioActionEvent { get; set; }

    /// <summary>
    /// Plays it from the start; an earlier pass with the same id is brought to its end first. It is over when the last
    /// action has begun, and doesn't wait for camera rides and the like.
    /// </summary>
    public virtual void PlayScenario(
        Action<AnimatorScenario>? onCompleteScenario, Action<AnimatorScenario>? onStartScenario = null,
        Action<AnimatorAction>? onCompleteAction = null, string customAnimationId = "")
    {
        object id = customAnimationId.Length > 0 ? customAnimationId : this;
        Tweens.Complete(id);
        Sequence pass = Tweens.Sequence(id);
        IsPlayingScenario = true;
        IsAlreadyPlayed = true;
        IDisposable? touchHold = DisableTouch ? HoldTouch() : null;
        IDisposable life = UntilGone(() => pass.Kill());
        OnScenarioStartEvent?.Invoke(this);
        onStartScenario?.Invoke(this);
        foreach (AnimatorAction action in AnimatorActions)
        {
            pass.At(action.Delay, () =>
            {
                action.DoAction();
                OnScenarioActionEvent?.Invoke(action);
                onCompleteAction?.Invoke(action);
            });
        }
        pass.OnEnd(() =>
        {
            IsPlayingScenario = false;
            try
            {
                OnScenarioCompleteEvent?.Invoke(this);
                onCompleteScenario?.Invoke(this);
            }
            finally
            {
                touchHold?.Dispose();
                life.Dispose();
            }
        });
    }

    /// <summary>Plays the one of that name on the same object. Without one nothing happens, and nobody is called.</summary>
    public virtual void PlayScenario(
        string scenarioName, Action<AnimatorScenario>? onCompleteScenario, Action<AnimatorScenario>? onStartScenario = null,
        Action<AnimatorAction>? onCompleteAction = null, string customAnimationId = "")
    {
        if (GetScenario(scenarioName) is { } scenario)
        {
            scenario.PlayScenario(onCompleteScenario, onStartScenario, onCompleteAction, customAnimationId);
        }
        else
        {
            Log.Once(LogLevel.Warning, $"scenario \"{scenarioName}\" is missing{Nearest.Hint(scenarioName, GetComponents<AnimatorScenario>().Select(static one => one.Uid))}", Host.Path);
        }
    }

    public virtual void PlayScenario(string scenarioName) => PlayScenario(scenarioName, null);

    /// <summary>The first one of exactly that name on the same object.</summary>
    public virtual AnimatorScenario? GetScenario(string scenarioName) =>
        GetComponents<AnimatorScenario>().FirstOrDefault(one => one.Uid == scenarioName);

    protected override void OnStarted()
    {
        IsAlreadyPlayed = false;
        foreach (AnimatorAction action in AnimatorActions.Where(static one => one.DefaultAction))
        {
            action.DoAction();
        }
        if (IsPlayOnStart)
        {
            PlayScenario(onCompleteScenario: null);
        }
    }

    private IDisposable HoldTouch()
    {
        TouchCameraControl? camera = MapController.Instance?.TouchCameraControl;
        InputStringBlocker blocker = new($"AnimatorScenario: {Uid}");
        camera?.IsTouchEnable = false;
        InputController.Instance.ToggleInput(false, blocker);
        return UntilGone(() =>
        {
            camera?.IsTouchEnable = true;
            InputController.Instance.ToggleInput(true, blocker);
        });
    }
}

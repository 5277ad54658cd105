namespace TavinWendle;

public enum SceneTransitionState
{
    Unknown = 0,
    Showed = 1,
    Hided = 2,
}

/// <summary>Shows or hides the loading screen.</summary>
public sealed class StartSceneTransitionEvent : GameEvent
{
    public Scenes Scene;
    public SceneTransitionState State;
    public bool Animated;

    /// <summary>Raised when the screen stands or is gone.</summary>
    public GameEvent? EventToRaise;

    public bool ShowProgress;
    public bool IsSimulateLoading;
    public Action<StartSceneTransitionEvent>? OnCompleteEvent;
}

/// <summary>The loading screen stands or is gone.</summary>
public sealed class SceneTransitionEndedEvent : GameEvent
{
    public SceneTransitionState State;
    public bool IsIntro;
}

namespace TavinWendle;

/// <summary>A scene change is over: this scene stands.</summary>
public sealed class SceneChangedEvent : GameEvent
{
    public Scenes Scene;
}

/// <summary>The old scene is gone: the loading screen loads the new one now.</summary>
public sealed class SceneTransitionLoadSceneEvent : GameEvent
{
    public Scenes Scene;

    /// <summary>Seconds that the new scene waits at least before it takes its place.</summary>
    public float DelayBeforeSceneSwap;
    public Dictionary<GlobalParams, object>? SceneParams;
}

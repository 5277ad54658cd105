using TavinWendle.Engine;

namespace TavinWendle;

/// <summary>Lights the pin of a level, or puts it out.</summary>
public sealed class BulbLevelButtonEvent : GameEvent
{
    public string Level = "";
    public int Stage;
    public bool ScrollMapToLevel;
    public bool CancelBulb;
    public bool AnimatedScroll;

    /// <summary>The player wants to know where it is.</summary>
    public bool IsAskedFor;
}

/// <summary>The camera goes to an object of the map.</summary>
public sealed class ScrollMapToTransformEvent : GameEvent
{
    public required SceneObject Transform;
    public bool Animated;

    /// <summary>With 0 s the camera chooses.</summary>
    public float AnimationTime;

    public Ease? Ease;

    /// <summary>Who wants it; for people who read logs.</summary>
    public string Tag = "";
}

/// <summary>The camera goes to a place in the world.</summary>
public sealed class ScrollMapToPositionEvent : GameEvent
{
    public Vector3 Position;
    public bool Animated;
    public float AnimationTime;
    public Ease? Ease;
    public string Tag = "";
}

/// <summary>The camera goes close to an object of the map.</summary>
public sealed class MapZoomToTransformEvent : GameEvent
{
    public required SceneObject Transform;
    public float Time = 0.8f;
    public Ease Ease = Ease.InOutQuad;
}

/// <summary>Somebody on the map begins to speak in a bubble, or has finished.</summary>
public sealed class ToggleMapDialogEvent : GameEvent
{
    public SceneObject? Owner;
    public bool IsDialogVisible;
}

/// <summary>The story was asked for its next step.</summary>
public sealed class MapFsmNextStepCalledEvent : GameEvent;

/// <summary>A step of the story has freed the road.</summary>
public sealed class MapBlockerReleasedEvent : GameEvent;

/// <summary>All lit pins begin their pulse anew, together.</summary>
public sealed class SyncBulbAnimationEvent : GameEvent;

/// <summary>An icon has landed on this counter.</summary>
public sealed class BulbImageEvent : GameEvent
{
    public SceneObject? ObjectForBulbAnimation;
}

/// <summary>The still parts of the map are about to be drawn into one picture.</summary>
public sealed class BatchStartEvent : GameEvent;

/// <summary>The things that stand still are in the map's picture now.</summary>
public sealed class BatchEndEvent : GameEvent;

/// <summary>The story opens a level.</summary>
public sealed class UnlockLevelButtonEvent : GameEvent
{
    public string LevelId = "";
}

/// <summary>There is a next level to play, so pins may shine.</summary>
public sealed class EnableLevelButtonShineEvent : GameEvent
{
    public bool isEnabled;
}

/// <summary>The veil has left this level: grass grows around its pin.</summary>
public sealed class MapLevelUnlockEvent : GameEvent
{
    public string Level = "1";
}

/// <summary>The hero walks from one level to another.</summary>
public sealed class MoveAvatarEvent : GameEvent
{
    public string OldPosition = "";
    public string NewPosition = "";
    public bool Started;
    public bool Ended;
}

/// <summary>The map is touched: bubbles of tasks close.</summary>
public sealed class TaskBarHideAllEvent : GameEvent;

namespace TavinWendle;

/// <summary>The object of this state moves there now, whatever its conditions say.</summary>
public sealed class ForceFsmTransitionEvent : GameEvent
{
    public required FsmState State;
}

/// <summary>An object has moved on, and what follows may be done.</summary>
public sealed class FsmTransitionCompletedEvent : GameEvent
{
    public required FsmTransition Transition;
}

public sealed class FsmObjectStateChangedEvent : GameEvent
{
    public required FsmObject Object;
    public required FsmState NewState;
}

/// <summary>Asks the story for its next step.</summary>
public sealed class FsmTransitionStepEvent : GameEvent;

/// <summary>The story stands still: the levels that it waits for light up again.</summary>
public sealed class HighlightFsmObjectsCurrentLevelsEvent : GameEvent
{
    public bool Animated;
    public bool NoScroll;
}

/// <summary>The story stands still: whoever has something to say says it again.</summary>
public sealed class ShowFsmObjectsCurrentBubbleEvent : GameEvent;

/// <summary>The lesson about the houses of the map may begin.</summary>
public sealed class TutorialMapBuildingFirstLockEvent : GameEvent;

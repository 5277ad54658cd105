namespace TavinWendle;

/// <summary>The current value of a goal was set.</summary>
public sealed class MissionUpdatedEvent(Mission currentMission, bool isEnabled) : GameEvent
{
    public Mission CurrentMission { get; } = currentMission;

    /// <summary>The value is low enough for the warning of the moves counter.</summary>
    public bool IsEnabled { get; } = isEnabled;
}

public sealed class MissionsUpdateStatusEvent : GameEvent;

/// <summary>A flight or a counter has reached the widget of a goal.</summary>
public sealed class HighlightLevelTargetEvent : GameEvent
{
    public Mission? CurrentMission { get; set; }
    public MissionName MissionName;

    /// <summary>What arrived, for a goal that collects: a <see cref="CurrencyType"/>.</summary>
    public object? MissionItem;

    /// <summary>The goal was met before this arrival.</summary>
    public bool IsAlreadyCompleted;
    public int Amount;
}

public enum CoinPanelAnimationType
{
    None = 0,
    Show = 1,
    Hide = 2,
}

/// <summary>Shows or hides the resource panels with the shop of the board.</summary>
public sealed class CoinPanelAnimationTypeEvent : GameEvent
{
    public CoinPanelAnimationType AnimationType;
}

/// <summary>A goal has counted a destroyed piece; the board shows its flight.</summary>
public sealed class AnimateMissionDestroyPieceEvent : GameEvent
{
    public PieceType PieceType;
    public CellPoint SourcePoint;
    public bool IsAlreadyCompleted;

    /// <summary>So many merges are shown before.</summary>
    public int StepNumber;
    public float DelayBeforeAnimate;
}

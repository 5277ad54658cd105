namespace TavinWendle;

// What a step of the rules tells while it runs. Until the step has written its result back, the board shows the old state.

public sealed class LogicStepStartEvent : GameEvent
{
    public required LogicProcessor CurrentLogicProcessor;
}

public sealed class LogicStepStopEvent : GameEvent
{
    public required LogicProcessor CurrentLogicProcessor;
}

/// <summary>The board has the new state.</summary>
public sealed class LogicStepFinalEvent : GameEvent
{
    public required LogicProcessor CurrentLogicProcessor;
}

public sealed class LogicStepUpdateRespawnEvent : GameEvent
{
    public bool LevitationStarted;
    public PieceDragSource PieceSource;
}

/// <summary>The rules took a piece off the board without a merge.</summary>
public sealed class LogicDestroyPieceEvent : GameEvent
{
    public required LogicProcessor CurrentLogicProcessor;
    public CellPoint CurrentCellPoint;
    public PieceType CurrentPieceType;
    public float DelayBeforeAnimate;

    /// <summary>The goals do not count it, now or at the end of the step.</summary>
    public bool IsOnlySkipProcess;
}

/// <summary>The player has made a move.</summary>
public sealed class MoveMadeEvent : GameEvent
{
    public bool PiecePlacedFromLevitation;
    public bool LevitationStarted;
    public bool OpenChest;
    public bool UnlockChest;
    public bool HelipadTake;
    public bool IsMatch;
    public PieceType PlacedPieceType;
    public PieceSoul? PlacedPieceSoul;
}

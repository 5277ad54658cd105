namespace TavinWendle;

/// <summary>The board is filled and can be played.</summary>
public sealed class GameBoardInitEvent : GameEvent
{
    public required GameBoard CurrentGameBoard;
}

/// <summary>Opens cells for the next piece, if asked with all others closed.</summary>
public sealed class UnlockGameboarCellsEvent : GameEvent
{
    public bool LockOtherCells;
    public List<CellPoint> Cells = [];
}

/// <summary>The level is won or lost.</summary>
public sealed class GameOverEvent : GameEvent
{
    public GameOverResult Result;
}

/// <summary>A lost level has shown its last animations.</summary>
public sealed class LevelFailedEvent : GameEvent
{
    public GameOverReason Reason;
}

/// <summary>A won level has shown its last animations.</summary>
public sealed class LevelCompletedShowBoberEvent : GameEvent;

public sealed class ScoreEarnedEvent : GameEvent
{
    public int amount;

    /// <summary>The cell on which the piece was dropped.</summary>
    public CellPoint MatchPoint;
}

/// <summary>The marks on the cells of the board go.</summary>
public sealed class ClearClearAllTutorialCellsEvent : GameEvent;

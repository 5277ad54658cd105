namespace TavinWendle;

/// <summary>What the player can still do on the board.</summary>
[Flags]
public enum FieldSituation
{
    Standard = 0,
    FreeCellsWithoutFog = 1,
    CanUseHelicopter = 2,
    CanUseStorage = 4,
    CanUseSaw = 16,
    CanDoSomeMove = 32,
    LevitationInProgress = 64,
}

public enum GameOverResult
{
    Unknown = 0,
    Success = 1,
    Fail = 2,
}

public enum GameOverReason
{
    Unknown = 0,
    MissionFailed = 1,
    OutOfMoves = 2,
    OutOfFreeCells = 3,
    TimeBomb = 4,
}

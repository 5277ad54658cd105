namespace TavinWendle;

public enum MissionName
{
    None = 0,
    Score = 1,
    MovesLimit = 2,
    Build = 3,
    Collect = 4,
    Destroy = 5,
    DestroyPiece = 6,
    DestroySoul = 7,
    InfiniteGameEnergy = 8,
    SpecialEvent = 9,
}

public enum MissionTargetOperator
{
    Unknown = 0,
    GreaterOrEqual = 1,
    LessOrEqual = 2,
    Equal = 3,
}

/// <summary>What reaching the target means for the level.</summary>
public enum MissionTargetAction
{
    Unknown = 0,
    Success = 1,
    Fail = 2,
    None = 3,
}

public enum MissionStatus
{
    Unknown = 0,
    InProgress = 1,
    Success = 2,
    Failed = 3,
}

/// <summary>Words by which level files change a goal. Case and blanks around them do not count.</summary>
public static class MissionTag
{
    public const string Unlimited = "UNLIMITED";
    public const string NoClamp = "NOCLAMP";
    public const string Hide = "hide";
    public const string NoTarget = "notarget";
}

namespace Backend;

/// <summary>What the backend wants of this version of the game.</summary>
public enum ForcedUpdateAction
{
    Unknown = 0,
    Error = 1,
    Skip = 2,
    Soft = 3,
    Forced = 4,
}

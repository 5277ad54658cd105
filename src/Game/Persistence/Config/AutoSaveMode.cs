namespace Config;

/// <summary>When a changed tree is saved.</summary>
public enum AutoSaveMode
{
    Disabled = 0,
    Immediate = 1,

    /// <summary>A burst of changes becomes one saving a moment later.</summary>
    Delayed = 2,
}

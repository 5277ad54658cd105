namespace TavinWendle;

/// <summary>How one level stands to another in the order of levels.</summary>
[Flags]
public enum LevelComparsionResult
{
    Default = 0,
    Same = 1,
    After = 2,
    Before = 4,
    AfterOrSame = 8,
    BeforeOrSame = 16,
}

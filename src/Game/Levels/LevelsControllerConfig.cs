namespace TavinWendle;

/// <summary>Where a level engine reads its progress, and whether it may begin a new one.</summary>
public sealed class LevelsControllerConfig
{
    public bool AllowInit { get; set; }
    public required Config.Container Container { get; set; }

    /// <summary>Reads only the progress anew and keeps the levels.</summary>
    public bool DoNotClearLoadedLevels { get; set; }
}

namespace TavinWendle;

/// <summary>Is there in its template, but not when the scene starts.</summary>
public sealed class DisableOnStart : Component
{
    protected override void OnStarted() => Host.Active = false;
}

/// <summary>Something that only developers see. The map can hide it and show it again.</summary>
public sealed class DisableOnStartIfRelease : Component
{
    [Doc("The map's switch leaves it alone.")]
    public bool IsIgnoreMapToogleDbg { get; set; }

    protected override void OnStarted() => Host.Active = DeveloperSwitch.IsOn;
}

/// <summary>Only there on some platforms.</summary>
public sealed class PlatformViewChanger : Component
{
    private const string Platform = "Desktop";

    [Doc("Names of the platforms. This one is Desktop.")]
    public List<string> EnableOnPlatforms { get; set; } = [];

    protected override void OnCreated() => Host.Active = EnableOnPlatforms.Contains(Platform);
}

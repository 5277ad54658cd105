/*
 * Reads the version that the build wrote to zq/versions.settings.res and puts its parts together
 * as text. ZQVersion.Get goes through Instance of the base class, which reads the file when first
 * asked and then keeps the one object. Without the file the player's version falls back on
 * Versions.GAME, and ZQVersionLabel leaves its text as it is.
 */
namespace TavinWendle;

/// <summary>The version that the build has given the game.</summary>
public sealed class ZQProjectVersionSettings : ZQEditorSettings<ZQProjectVersionSettings>
{
    private const int ShownRevisionLength = 7;

    public string? BranchName { get; set; }
    public string RevisionId { get; set; } = "0";
    public string MajorVersion { get; set; } = "1";
    public string MinorVersion { get; set; } = "0";
    public string BuildVersion { get; set; } = "0";
    public int BuildNumber { get; set; }
    public string? ServerProjectName { get; set; }
    public string? Tag { get; set; }

    /// <summary>All of it, such as 1.12.3.456.9f8e7d6.release.</summary>
    public string CurrentVersion => $"{ProductionVersion}.{BuildNumber}.{ShortRevision}.{Tag?.ToLowerInvariant()}";

    /// <summary>What players are told.</summary>
    public string ProductionVersion => $"{MajorVersion}.{MinorVersion}.{BuildVersion}";

    /// <summary>
    /// The smaller length keeps the range inside a short id: "0" stays "0", while "9f8e7d6c5b"
    /// becomes "9f8e7d6".
    /// </summary>
    public string ShortRevision => RevisionId[..Math.Min(ShownRevisionLength, RevisionId.Length)];

    /// <summary>
    /// Asked of a fresh object before the file is read, so it can't depend on loaded values.
    /// </summary>
    public override string GetResourceName() => "versions.settings";
}

public static class ZQVersion
{
    public static ZQProjectVersionSettings? Get => ZQProjectVersionSettings.Instance;

    extension(Versions)
    {
        /// <summary>What the player sees, such as "2.0.7".</summary>
        public static string GetUserFriendlyGameVersion() => Get?.ProductionVersion ?? Versions.GAME;
    }
}

/// <summary>Shows the whole version.</summary>
public sealed class ZQVersionLabel : Component
{
    [Required, Doc("Shows the version.")]
    public IText VersionLabel { get; set; } = null!;

    protected override void OnCreated()
    {
        if (ZQVersion.Get is { } version)
        {
            VersionLabel.Value = "v." + version.CurrentVersion;
        }
    }
}

/*
 * Holds a list of pack names with their versions and answers which version a pack has.
 * VariantLoader asks through VersionOf before each new load and passes the answer to the pack
 * cache. If no settings exist, an empty list stands in and the default version is returned.
 */
namespace TavinWendle;

/// <summary>The version of each pack: the first half of a hash of what is in it.</summary>
public sealed class TKBundlesVersionsSettings : ZQEditorSettings<TKBundlesVersionsSettings>
{
    private const string DefaultVersion = "1095";

    public List<TKBundleSettings> BundlesSettings { get; set; } = [];

    public override string GetResourceName() => "bundles.versions.settings";

    /// <summary>The version of a pack as the build has listed it.</summary>
    public static string VersionOf(string name) =>
        (Instance ?? new TKBundlesVersionsSettings()).GetBundleVersion(name, DefaultVersion);

    /// <summary>
    /// Names must match exactly, including case. An unlisted pack is no error: it gets the caller's
    /// default and a warning.
    /// </summary>
    public string GetBundleVersion(string name, string defaultVersion)
    {
        if (BundlesSettings.Find(pack => pack.BundleName == name) is { } known)
        {
            return known.BundleVersion;
        }
        Log.Once(LogLevel.Warning, "[TKBundlesVersionsSettings]: warning -> get default version!", name);
        return defaultVersion;
    }

    /// <summary>
    /// Looks the name up first, so that a pack gets no second entry. An unchanged version leaves
    /// the list as it is and logs nothing.
    /// </summary>
    public void AddOrUpdateBundleVersion(string name, string version)
    {
        if (BundlesSettings.Find(pack => pack.BundleName == name) is not { } known)
        {
            BundlesSettings.Add(new TKBundleSettings { BundleName = name, BundleVersion = version });
        }
        else if (known.BundleVersion != version)
        {
            Log.Warning($"new hash for: {name} -> {known.BundleVersion}/{version}");
            known.BundleVersion = version;
        }
    }
}

public sealed class TKBundleSettings
{
    public string BundleName { get; set; } = "";
    public string BundleVersion { get; set; } = "";
}

using System.Globalization;

namespace TavinWendle;

// Where a pack lies: beside the program or in the cloud.
public static partial class BundleName
{
    private const string LocalTag = "local";

    /// <summary>The folder of the packs that lie beside the program, with its last slash.</summary>
    public static string BasePath => ShippedFiles.Folder + "/";

    /// <summary>Whether the pack lies beside the program.</summary>
    public static bool BundleIsLocal(string name)
    {
        if (CloudBundleNames.Contains(name))
        {
            return false;
        }
        if (!name.Contains(GRAPHICS_WORLD) && !name.Contains(SCENE_WORLD))
        {
            return true;
        }
        string world = name.Replace(GRAPHICS_WORLD, "").Replace(SCENE_WORLD, "");
        return int.Parse(world, CultureInfo.InvariantCulture) == 1;
    }

    /// <summary>Whether the packs of this map lie beside the program.</summary>
    public static bool BundleIsLocal(Scenes scene) => KeyByScene(scene) == Key.World1;

    public static string GetStreamingAssetsPath() => BasePath;

    /// <summary>The folder from which this build fetches its packs.</summary>
    public static string GetCloudPath()
    {
        Config.Container settings = ConfigsCache.Instance.GetConfigData("MainConfig");
        ZQProjectVersionSettings version = ZQVersion.Get ?? new ZQProjectVersionSettings();
        if (version.Tag?.Contains(LocalTag, StringComparison.OrdinalIgnoreCase) == true)
        {
            return settings.GetValue("BundlesSettings/LocalHost", "");
        }
        string build = $"{version.MajorVersion}_{version.MinorVersion}_{version.BuildVersion}_{version.BuildNumber}_{version.ShortRevision}/android";
        return $"{settings.GetValue("BundlesSettings/RemoteHost", "")}{build}/";
    }

    /// <summary>The name of a pack's file in the cloud.</summary>
    public static string GetCloudBundleName(string qualityName) => $"{qualityName}_ANDROID_{Versions.BUNDLE}";

    public static string GetFullPath(string name)
    {
        string qualityName = GetQualityBundleName(name);
        return BundleIsLocal(name) ? BasePath + qualityName : GetCloudPath() + GetCloudBundleName(qualityName);
    }

    /// <summary>
    /// The address from which the pack was loaded last: what an earlier build has fetched need not be fetched again.
    /// Packs beside the program belong to it alone, and it may have moved.
    /// </summary>
    public static string GetBunldeCachedUrl(string name) =>
        Preferences.GetText(name) is { Length: > 0 } known && !BundleIsLocal(name) ? known : GetFullPath(name);
}

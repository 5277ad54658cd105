namespace TavinWendle;

/// <summary>Data files that replace those of the packs.</summary>
public static partial class UpdatesManager
{
    /// <summary>A new program brings newer files along, so those of older updates must go.</summary>
    public static void RemoveUpdates(bool causeReload)
    {
        if (Files.DeleteFolder(ConfigsCache.UpdatesFolder) && causeReload)
        {
            UserManagerInitializer.ReloadAll();
        }
    }
}

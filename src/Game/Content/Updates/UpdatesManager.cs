using Config;

namespace TavinWendle;

public enum ClientUpdateState
{
    Idle = 0,
    RequestUpdates = 1,
    DownloadingZips = 2,
    ZipsExpanding = 3,
    ReadyToApply = 4,
    Applying = 5,
}

/// <summary>
/// Brings newer data files to an installed game. They are downloaded and unpacked into a folder of their own, and
/// installed at the next start or on the way to a map; from then on they come before the files of the packs.
/// </summary>
public sealed partial class UpdatesManager
{
    private const string TEMP_DIR_PATH = "UpdatesTempDir";

    private ClientUpdateState m_clientUpdateState =
        string.IsNullOrEmpty(UserManager.Instance.GetValue(UMFields.PENDING_UPDATE_IDS, "")) ? ClientUpdateState.Idle : ClientUpdateState.ReadyToApply;

    public static UpdatesManager Instance => RunningGame.Single<UpdatesManager>();

    /// <summary>Least seconds between two questions for updates.</summary>
    public static float CLIENT_UPDATES_CHECK_TIME => Setting("ClientUpdatesCheckTime");

    public bool IsPendingUpdate => m_clientUpdateState == ClientUpdateState.ReadyToApply;

    /// <summary>A new program brings newer files along, so those of older updates must go.</summary>
    public static void RemoveUpdates(bool causeReload)
    {
        if (Files.DeleteFolder(ConfigsCache.UpdatesFolder) && causeReload)
        {
            UserManagerInitializer.ReloadAll();
        }
    }

    /// <summary>Asks for updates and fetches them.</summary>
    public void CheckAndDownloadUpdates()
    {
    }

    /// <summary>Installs what was fetched.</summary>
    public void ApplyPendingUpdate()
    {
    }

    /// <summary>Puts back what an interrupted installation has replaced.</summary>
    public void CheckIntegrity()
    {
    }

    private static float Setting(string name) => ConfigsCache.Instance.GetConfigData("MainConfig").GetValue($"UpdatesSettings/{name}", 0);
}

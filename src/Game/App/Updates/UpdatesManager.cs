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
    internal const string Extension = ".bytes";

    private const string TEMP_DIR_PATH = "UpdatesTempDir";

    private static readonly DateTime s_longAgo = new(1900, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public UpdatesManager() => LeakWatcher.Watch(this);

    public static UpdatesManager Instance => RunningGame.Single<UpdatesManager>();

    /// <summary>Least seconds between two questions for updates.</summary>
    public static float CLIENT_UPDATES_CHECK_TIME => Setting("ClientUpdatesCheckTime");

    public ClientUpdateState State { get; private set; } = PendingIds.Length == 0 ? ClientUpdateState.Idle : ClientUpdateState.ReadyToApply;

    public bool IsPendingUpdate => State == ClientUpdateState.ReadyToApply;

    /// <summary>What is unpacked and waits to be installed, with commas between.</summary>
    private static string PendingIds
    {
        get => UserManager.Instance.GetValue(UMFields.PENDING_UPDATE_IDS, "");
        set => UserManager.Instance.SetValue(UMFields.PENDING_UPDATE_IDS, value);
    }

    private static string AppliedIds
    {
        get => UserManager.Instance.GetValue(UMFields.APPLIED_UPDATE_IDS, "");
        set => UserManager.Instance.SetValue(UMFields.APPLIED_UPDATE_IDS, value);
    }

    private static float Setting(string name) => ConfigsCache.Instance.GetConfigData("MainConfig").GetValue($"UpdatesSettings/{name}", 0);

    /// <summary>Whether the last question of this kind was asked too recently. A time that lies ahead never counts.</summary>
    private static bool IsTooEarly(Key<DateTime> timestamp, float interval)
    {
        double seconds = (Clock.UtcNow - UserManager.Instance.GetValue(timestamp, s_longAgo)).TotalSeconds;
        return seconds >= 0 && seconds < interval;
    }
}

using TavinWendle.Engine;

namespace Social;

/// <summary>How the progress stands against its copy.</summary>
public enum SyncStatus
{
    Unknown = 0,
    Loading = 1,
    NoData = 2,

    /// <summary>The copy differs from the progress on this device.</summary>
    DataAvailable = 3,
    Error = 4,
}

public sealed class SyncStatusChangedEvent : TavinWendle.GameEvent
{
    public SyncStatus SyncStatus;
}

/// <summary>Keeps a copy of the progress with the game's backend.</summary>
public sealed class SyncController
{
    public static SyncController Instance => RunningGame.Single<SyncController>();

    public SyncStatus GetSyncStatus() => SyncStatus.Unknown;

    public void OnApplicationStart()
    {
    }

    public void OnLogin()
    {
    }

    public void OnLogout()
    {
    }

    public void OnGoToBackground()
    {
    }

    public void OnGoToForeground()
    {
    }

    public void OnSceneChange()
    {
    }

    public void OnImportantEvent(bool isForce = false)
    {
    }
}

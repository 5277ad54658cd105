namespace Social;

/// <summary>How the progress stands against its copy.</summary>
public enum SyncStatus
{
    /// <summary>Nobody is logged in, or nothing was asked yet.</summary>
    Unknown = 0,
    Loading = 1,

    /// <summary>Nothing waits for the player.</summary>
    NoData = 2,

    /// <summary>Another copy waits for the player's choice.</summary>
    DataAvailable = 3,
    Error = 4,
}

/// <summary>The status was found anew; it may be the same as before.</summary>
public sealed class SyncStatusChangedEvent : TavinWendle.GameEvent
{
    public SyncStatus SyncStatus;
}

/// <summary>A copy from another installation, and how old it is.</summary>
public sealed class PendingProgress
{
    public string? ConfigText { get; set; }
    public TimeSpan TimeSpan { get; set; }

    /// <summary>By which the backend knows the copy again.</summary>
    public string Mark { get; set; } = "";
}

public enum SyncControllerDownloadRequestStatus
{
    Unknown = 0,
    Same = 1,
    Fail = 2,
    Empty = 3,
    Available = 4,
    Cancelled = 5,
}

public enum SyncControllerUploadRequestStatus
{
    Unknown = 0,
    Ok = 1,
    Fail = 2,
    Conflict = 3,
    Cancelled = 4,
}

public delegate void DownloadProgressCallback(SyncControllerDownloadRequestStatus status, PendingProgress progress);

public delegate void UploadProgressCallback(SyncControllerUploadRequestStatus status, PendingProgress progress);

using Social;

namespace TavinWendle;

/// <summary>How the player has answered.</summary>
public enum DialogSyncResult
{
    None = 0,
    Cancel = 1,
    Cloud = 2,
    Local = 3,
}

/// <summary>The copy to choose, and what follows the choice.</summary>
public sealed class DialogSyncDef
{
    public PendingProgress? PendingProgress { get; set; }

    /// <summary>Called when the scene stays.</summary>
    public Action<DialogSyncResult>? OnCloseWithoutSceneChange { get; set; }

    /// <summary>Pays the coins of the first login after the choice.</summary>
    public SmartLoginController? SmartLoginController { get; set; }

    public static DialogSyncDef ForWaitingCopy(SmartLoginController? login = null) =>
        new() { PendingProgress = SyncController.Instance.PendingProgress, SmartLoginController = login };
}

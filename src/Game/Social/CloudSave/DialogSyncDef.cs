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

    /// <summary>Unknown: the scene stays.</summary>
    public Scenes SceneToLoadOnLocalSync { get; set; }

    /// <summary>The map of the copy, once the dialog has read it.</summary>
    public Scenes SceneToLoadOnCloudSync { get; set; } = Scenes.Main;

    /// <summary>Unknown: the scene stays.</summary>
    public Scenes SceneToLoadOnCancel { get; set; }

    /// <summary>A moment more before another scene comes.</summary>
    public bool ShowLoadingOnSceneChange { get; set; } = true;

    /// <summary>Called when the scene stays.</summary>
    public Action<DialogSyncResult>? OnCloseWithoutSceneChange { get; set; }

    /// <summary>Pays the coins of the first login after the choice.</summary>
    public SmartLoginController? SmartLoginController { get; set; }

    public Scenes SceneToLoadOn(DialogSyncResult result) => result switch
    {
        DialogSyncResult.Local => SceneToLoadOnLocalSync,
        DialogSyncResult.Cloud => SceneToLoadOnCloudSync,
        DialogSyncResult.Cancel => SceneToLoadOnCancel,
        _ => Scenes.Unknown,
    };

    public static DialogSyncDef ForWaitingCopy(SmartLoginController? login = null) =>
        new() { PendingProgress = SyncController.Instance.PendingProgress, SmartLoginController = login };
}

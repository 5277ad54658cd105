namespace TavinWendle;

[Flags]
public enum SafeDialogsQueueSceneType { Unknown = 0, Main = 1, Maps = 2, Game = 4 }

/// <summary>A dialog that waits for a quiet moment.</summary>
public sealed class SafeDialogsQueueItem
{
    public string Uid = "";
    public SafeDialogsQueueSceneType SceneType;
    public bool CancelOnSceneChange;
    public bool CancelOnUserProgressReload;
    public Action? Action;

    /// <summary>Higher ones come first.</summary>
    public int Priority;
}

/// <summary>The dialogs that wait for a quiet moment.</summary>
public sealed class SafeDialogsQueue
{
    public void ToggleSafeTime(bool isSafe, object who)
    {
    }

    public void AddNewOrReplaceExisting(SafeDialogsQueueItem item)
    {
    }

    public bool Remove(string itemUid) => false;
}

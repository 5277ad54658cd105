namespace TavinWendle;

/// <summary>The kinds of scenes in which a waiting dialog may open.</summary>
[Flags]
public enum SafeDialogsQueueSceneType
{
    Unknown = 0,
    Main = 1,
    Maps = 2,
    Game = 4,
}

/// <summary>Something that waits for a quiet moment, mostly a dialog that the player didn't ask for.</summary>
public sealed class SafeDialogsQueueItem
{
    public Action? Action;
    public SafeDialogsQueueSceneType SceneType;
    public bool CancelOnSceneChange = true;
    public bool CancelOnUserProgressReload = true;

    /// <summary>Higher ones come first.</summary>
    public int Priority;

    /// <summary>Whether there will be something to read or to answer. Some items only set a mark, or find nothing to say.</summary>
    public Func<bool> Opens = static () => true;

    /// <summary>The item's name; there is one of each in the queue.</summary>
    public string? Uid;
}

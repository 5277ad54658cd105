namespace TavinWendle;

/// <summary>What the player must know about his saved game. It is told once, as soon as a screen stands and nothing else goes on.</summary>
public static class PlayerNotice
{
    public const string DiskTakesNothing = "notice.disk.full";

    /// <summary>The words themselves may lie in a damaged file, so these are in the program.</summary>
    public const string GameIsDamaged = "Some files of the game are damaged. Install it again: your progress stays where it is.";

    private static Waiting Notices => RunningGame.Single<Waiting>();

    /// <summary>The key of one honest sentence.</summary>
    public static void Tell(string key)
    {
        if (!Notices.Told.Add(key))
        {
            return;
        }
        Notices.Keys.Add(key);
        if (ApplicationController.Instance?.SafeDialogsQueue is { } dialogs)
        {
            Bring(dialogs);
        }
    }

    /// <summary>From now on there is somebody who can tell it.</summary>
    public static void Bring(SafeDialogsQueue dialogs)
    {
        foreach (string key in Notices.Keys)
        {
            dialogs.AddNewOrReplaceExisting(new SafeDialogsQueueItem
            {
                Uid = key,
                CancelOnSceneChange = false,
                CancelOnUserProgressReload = false,
                SceneType = SafeDialogsQueueSceneType.Main | SafeDialogsQueueSceneType.Maps,
                Action = () => StandardDialogsFactory.ShowWithTitleMessageAndOk(
                    Localizator.Instance.Get("notice.title"), Localizator.Instance.Get(key)),
            });
        }
        Notices.Keys.Clear();
    }

    private sealed class Waiting
    {
        public HashSet<string> Told { get; } = [];
        public List<string> Keys { get; } = [];
    }
}

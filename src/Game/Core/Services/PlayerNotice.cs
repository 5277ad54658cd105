namespace TavinWendle;

/// <summary>The player must be told something about his saved game.</summary>
public sealed class PlayerNoticeEvent : GameEvent;

/// <summary>What the player must know about his saved game, kept until somebody can tell him.</summary>
public static class PlayerNotice
{
    public const string DiskTakesNothing = "notice.disk.full";
    public const string ProgressIsLost = "notice.progress.lost";
    private const string AboutProgress = "notice.progress.";
    public const string PartIsDamaged = "notice.game.damaged";

    /// <summary>The words themselves may lie in a damaged file, so these are in the program.</summary>
    public const string GameIsDamaged = "Some files of the game are damaged. Install it again: your progress stays where it is.";

    /// <summary>The game ends before it has read any words.</summary>
    public const string GameIsOlder = "A newer version of this game has saved here. Play on with that one: everything is as you left it.";

    private static Waiting Notices => RunningGame.Single<Waiting>();

    /// <summary>The key of one honest sentence. Each is told once, and of what has become of the saved game only the last one.</summary>
    public static void Tell(string key)
    {
        if (key.StartsWith(AboutProgress, StringComparison.Ordinal))
        {
            Notices.Keys.RemoveAll(static other => other.StartsWith(AboutProgress, StringComparison.Ordinal));
        }
        if (Notices.Told.Add(key))
        {
            Notices.Keys.Add(key);
            EventDispatcher.Instance.Raise(new PlayerNoticeEvent());
        }
    }

    /// <summary>It is no longer so. Should it be so again, the player hears it again.</summary>
    public static void TakeBack(string key)
    {
        Notices.Told.Remove(key);
        Notices.Keys.Remove(key);
    }

    /// <summary>It was told, and is still so.</summary>
    public static bool Holds(string key) => Notices.Told.Contains(key);

    /// <summary>Whoever takes them tells them.</summary>
    public static string[] TakeAll()
    {
        string[] keys = [.. Notices.Keys];
        Notices.Keys.Clear();
        return keys;
    }

    private sealed class Waiting
    {
        public HashSet<string> Told { get; } = [];
        public List<string> Keys { get; } = [];
    }
}

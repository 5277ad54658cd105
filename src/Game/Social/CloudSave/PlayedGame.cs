using Config;
using TavinWendle;

namespace Social;

/// <summary>Tells two saved games apart by what was played.</summary>
internal static class PlayedGame
{
    // These change also while nobody plays.
    private static readonly string[] s_unplayed =
    [
        UMFields.INSTALL_ID.Path, UMFields.PLAY_TIME.Path, UMFields.ANALYTICS_LAST_SESSION_DATE.Path, UMFields.LIFES_TIMESTAMP.Path,
        UMFields.REQUEST_TIMESTAMP.Path, UMFields.FORCED_REQUEST_TIMESTAMP.Path,
    ];

    /// <summary>The game of this device.</summary>
    public static string Current => Describe(UserManager.Instance.Serialize("config"));

    /// <summary>The same for two games of which nobody could say which one he has played. What can't be read is like no other.</summary>
    public static string Describe(string game)
    {
        ConfigHandler copy = new(encoded: false, AutoSaveMode.Disabled);
        if (!copy.LoadFromString(game) || ProgressRepair.RemoveMisfits(copy.Data) > 0)
        {
            return game;
        }
        Array.ForEach(s_unplayed, path => copy.Data.Remove(path));
        return $"{copy}";
    }
}

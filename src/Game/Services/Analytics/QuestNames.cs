using System.Text.RegularExpressions;

namespace TavinWendle;

/// <summary>The names under which people who read statistics know the stories of the maps.</summary>
internal static class QuestNames
{
    private static readonly Dictionary<string, string> s_names = new()
    {
        ["John2"] = "john",
        ["World1Bakery"] = "bakery",
        ["PlagueBoiler"] = "plague_flask",
        ["PlagueHoney"] = "plague_honey",
        ["Sailor"] = "sailor_parts",
        ["Sailor1"] = "sailor_map",
        ["LighthouseKeeper"] = "w2_lighthouse_keeper",
        ["LighthouseWell"] = "w2_lighthouse_ladder",
        ["LighthouseCollect"] = "w2_lighthouse_torches",
        ["Mines"] = "w2_mines",
        ["Miners"] = "w2_miners",
        ["Robbers"] = "w2_robbers",
        ["Valuables"] = "w2_valuables",
        ["Tomatoes"] = "w2_tomatoes",
        ["Catapult"] = "w2_catapult",
        ["Circus"] = "w2_circus",
        ["Storehouse"] = "w2_storehouse",
        ["Steward"] = "w2_armor",
        ["TournamentKnight1"] = "w2_joust_knight_1",
        ["TournamentKnight2"] = "w2_joust_knight_2",
        ["TournamentKnight3"] = "w2_joust_knight_3",
        ["FinalFightBlackKnight"] = "w2_final_fight",
    };

    /// <summary>Without a name of its own "World5Alarm" is w5_alarm. The fourth land was counted under its full names.</summary>
    public static string Find(string story)
    {
        if (s_names.TryGetValue(story, out string? name))
        {
            return name;
        }
        name = story.ToLowerInvariant();
        return name.StartsWith("world", StringComparison.Ordinal) && !name.StartsWith("world4", StringComparison.Ordinal)
            ? Regex.Replace(name.Replace("world", "w", StringComparison.Ordinal), @"^(.\d+)", "$1_")
            : name;
    }

    /// <summary>These have reached their aim long before nobody needs them any more.</summary>
    public static bool IsSuccess(string story, FsmState reached) => story switch
    {
        "BlackSmith" => reached == FsmStateBlackSmith.HasAnvil,
        "Bridge" => reached == FsmStateBridge.Rebuilded,
        "Sailor1" => reached == FsmStateSailor1.Sailed,
        _ => false,
    };
}

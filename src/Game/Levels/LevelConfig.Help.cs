using Config;
using Tarnwick.Core;

namespace TavinWendle;

// What is offered to a player who gets stuck in this level.
public partial class LevelConfig
{
    private void ReadHelp(Container level)
    {
        if (level.IsValueExists("upsell"))
        {
            ReadUpSell(level.GetValue<Container>("upsell"));
        }
        if (level.IsValueExists("fantomHint"))
        {
            ReadFantomHint(level.GetValue<Container>("fantomHint"));
        }
    }

    private void ReadUpSell(Container part)
    {
        CurrentUpSellDef = new UpSellDef();
        CurrentUpSellDef.TargetAttempts.AddRange(ReadIntegers(ReadText(part, "attempts")));
        CurrentUpSellDef.AllowedTypes.AddRange(Words(ReadText(part, "allowedTypes")));
        if (ReadText(part, "mode") is { } mode)
        {
            CurrentUpSellDef.Mode = EnumUtils.ParseEnum<UpSellMode>(mode);
        }
    }

    private void ReadFantomHint(Container part)
    {
        FantomHintDef = new FantomHintDef { Moves = part.GetValue("moves", 10) };
        FantomHintDef.Attempts.AddRange(ReadIntegers(ReadText(part, "attempts")));
        Dictionary<string, int> missions = FantomHintDef.Missions;
        if (part.IsValueExists("missions"))
        {
            foreach ((string name, IConfigSerializableItem item) in part.GetValue<Container>("missions").ParamsDictionary)
            {
                missions.Add(name, ((IntValue)item).GetValue());
                if (!HasGoal(name))
                {
                    throw new FormatException($"FantomHint has reference to mission '{name}'. But no such mission defined in current level!");
                }
            }
        }
        AddUsualPercent(missions, nameof(MissionName.Score), 80);
        if (!HasGoal(nameof(MissionName.Collect)))
        {
            AddUsualPercent(missions, nameof(MissionName.Build), 100);
            return;
        }
        if (missions.ContainsKey(nameof(MissionName.Build)))
        {
            throw new FormatException("FantomHint has reference to Build mission but it's not allowed in levels with Collect mission");
        }
        AddUsualPercent(missions, nameof(MissionName.Collect), 70);
    }

    private static void AddUsualPercent(Dictionary<string, int> missions, string name, int percent)
    {
        if (HasGoal(name))
        {
            missions.TryAdd(name, percent);
        }
    }

    private static bool HasGoal(string name) => GameManager.Instance.MissionController.GetFirstMissionByName(name) is not null;
}

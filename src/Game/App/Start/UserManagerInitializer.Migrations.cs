using Config;

namespace TavinWendle;

/// <summary>Carries the progress of older games over, one format after the other.</summary>
public static partial class UserManagerInitializer
{
    private const int OldestVersion = 4;
    private const int FirstSingleStep = 7;

    /// <summary>What changes when a progress leaves this version. Versions that are not here differ in their number only.</summary>
    private static readonly Dictionary<int, Action<Container>> s_changes = new()
    {
        [4] = MoveMapIntoWorld,
        [5] = MoveMapIntoWorld,
        [6] = MoveMapIntoWorld,
        [7] = OpenSecondWorld,
        [8] = CountOpenWorlds,
        [11] = ForgetUnlockedStages,
        [12] = MarkOldEngland,
        [13] = RepairOldQuests,
        [17] = ReplaceCarrotsAndAnvil,
        [18] = c => RemoveAll(c, "ABTests/Tests", "ABTests/Group", "ABTests"),
        [19] = c => RemoveAll(c, "ABTest"),
    };

    public static void Migrate(Container c, int oldVersion, int newVersion)
    {
        if (oldVersion == newVersion)
        {
            return;
        }
        int reached = oldVersion;
        while (reached is >= OldestVersion and < Versions.USER_PROGRESS)
        {
            s_changes.GetValueOrDefault(reached)?.Invoke(c);
            reached = Math.Max(FirstSingleStep, reached + 1);
            c.SetValue(UMFields.VERSION, reached);
        }
        CheckLastQuestFsm(c);
        if (newVersion != reached || newVersion != c.GetValue(UMFields.VERSION, 0))
        {
            throw new InvalidOperationException("Migration error! Please check your code!");
        }
    }

    /// <summary>Opens every world whose story before it has ended.</summary>
    public static void CheckLastQuestFsm(Container c)
    {
        for (int i = 1; i < MapUtils.GetMapsCount(); i++)
        {
            MapInfo world = MapUtils.GetMapInfo(i)!;
            CompareLastQuestFsm(world.FsmStateWhenStoryCompleted, c, world.WorldName);
        }
    }

    /// <summary>The name is that of the world whose story has ended; it keeps that the next one is open.</summary>
    public static bool CompareLastQuestFsm(FsmState lastQuestFsmState, Container c, string nextWorldName)
    {
        bool hasEnded = c.GetValue(UMFields.FSM_STATE(lastQuestFsmState.GetObjectName())) == lastQuestFsmState;
        if (hasEnded)
        {
            c.SetValue(UMFields.LEVELS_LAST_UNLOCKED(nextWorldName), 1);
        }
        return hasEnded;
    }

    private static void MoveMapIntoWorld(Container c)
    {
        c.SetValue(UMFields.MAP_CURRENT_SCENE, nameof(Scenes.MapEngland));
        Move(c, "Map/AvatarPosition", UMFields.CURRENT_MAP_AVATAR_POSITION(), "1");
        Move(c, "Flowers", UMFields.CURRENT_MAP_FLOWERS(), new Container());
        Move(c, "Map/BuildingLevel", UMFields.CURRENT_MAP_BUILDINGS(), new Container());
        Move(c, "TutorialBoberLevelOneResourceEnough", UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL(), false);
    }

    private static void OpenSecondWorld(Container c)
    {
        const string LastLevel = "45";
        string completed = c.GetValue(UMFields.LEVELS_STAGE_COMPLETED("World_1"), "");
        if (LevelsControllerEngine.ParseSavedLine(completed).GetValueOrDefault(LastLevel) == "1")
        {
            c.SetValue(UMFields.LEVELS_LAST_UNLOCKED("World_1").Path, 1);
        }
    }

    /// <summary>The number was a plain one before.</summary>
    private static void CountOpenWorlds(Container c)
    {
        Key<CounterInt> key = UMFields.LEVELS_LAST_UNLOCKED("World_1");
        int number = c.GetValue(key.Path, 0);
        c.Remove(key);
        c.SetValue(key, number);
    }

    private static void ForgetUnlockedStages(Container c) =>
        RemoveAll(c, "Levels/World_1/StageUnlocked", "Levels/World_2/StageUnlocked", "Levels/World_3/StageUnlocked", "Levels/World_4/StageUnlocked");

    private static void MarkOldEngland(Container c)
    {
        c.Remove("UserGroup");
        c.SetValue(UMFields.LEGACY_ENGLAND, true);
    }

    private static void RepairOldQuests(Container c)
    {
        ReplaceState(c, "Apiary", "QuestBober", "QuestBubble");
        ReplaceState(c, "Windmill", "QuestBober", "QuestBubble");
        ReplaceState(c, "John2", "Rebuilded", "Disabled");
    }

    private static void ReplaceCarrotsAndAnvil(Container c)
    {
        const string Carrots = "SpecialWorld1Carrot";
        int carrots = c.GetValue<CounterInt>(Carrots, -1);
        if (carrots > 0)
        {
            c.Remove(Carrots);
            c.SetValue(UMFields.Balance(CurrencyType.SpecialWorld1Saw), carrots switch { 2 => 1, 7 => 2, 10 => 3, _ => 10 });
        }
        RepairPendingClaim(c);
        string intro = c.GetValue(UMFields.FSM_STATE("EnglandIntro"), "");
        if (intro is not ("" or "EnglandIntro:Disabled"))
        {
            c.SetValue(UMFields.FSM_STATE("EnglandIntro"), "EnglandIntro:Hi");
        }
        if (c.GetValue(UMFields.FSM_STATE("BlackSmith")) == "BlackSmith:WantAnvilHasResources")
        {
            GiveToolsForIron(c);
        }
    }

    /// <summary>Rewards that wait on the map were changed together with the levels that gave them.</summary>
    private static void RepairPendingClaim(Container c)
    {
        switch (c.GetValue(UMFields.PENDING_CLAIM_LEVEL, ""))
        {
            case "4@1":
                c.Remove(UMFields.PENDING_REWARD);
                ReplaceReward(c, "{'Currency':5,'Amount':{'_v':3}}", "{'Currency':136,'Amount':{'_v':1}}");
                GiveToolsForIron(c);
                break;
            case "27-1@1" or "27-2@1" or "27-3@1":
                c.Remove(UMFields.PENDING_REWARD);
                foreach (int amount in (ReadOnlySpan<int>)[2, 5, 3])
                {
                    ReplaceReward(c, $"{{'Currency':99,'Amount':{{'_v':{amount}}}}}", "{'Currency':99,'Amount':{'_v':1}}");
                }
                break;
            case "1@1":
                c.Remove(UMFields.PENDING_CLAIM);
                c.Remove(UMFields.PENDING_REWARD);
                break;
        }
    }

    private static void GiveToolsForIron(Container c)
    {
        c.Remove(UMFields.Balance(CurrencyType.Iron));
        c.SetValue(UMFields.Balance(CurrencyType.SpecialWorld1Tools), 1);
    }

    private static void ReplaceReward(Container c, string old, string now) =>
        c.SetValue(UMFields.PENDING_CLAIM_REWARD, c.GetValue(UMFields.PENDING_CLAIM_REWARD, "").Replace(old, now));

    private static void ReplaceState(Container c, string objectName, string old, string now)
    {
        if (c.GetValue(UMFields.FSM_STATE(objectName)) == $"{objectName}:{old}")
        {
            c.SetValue(UMFields.FSM_STATE(objectName), $"{objectName}:{now}");
        }
    }

    private static void Move<T>(Container c, string from, Key<T> to, T missing)
    {
        c.SetValue(to, c.GetValue(from, missing));
        c.Remove(from);
    }

    private static void RemoveAll(Container c, params ReadOnlySpan<string> paths)
    {
        foreach (string path in paths)
        {
            c.Remove(path);
        }
    }
}

/*
 * Turns a scripted walk through one land into a queue of bot actions. InitForCurrentWorld picks
 * the Init_World method by the index of the current map, and that method hands its text to Play,
 * which translates each word into calls of the helpers in the other half of this class. Those
 * calls only append to Bot.Instance, so nothing is tapped until the caller starts the bot with
 * Run. The order of words is therefore the order of play, and the closing steps are appended last.
 */
using System.Globalization;
using System.Reflection;
using Config;
using TavinWendle;

namespace Automator;

// A land from its first level to its last story, in the order in which its people speak. A name is a level, and its later
// stages stand behind a stroke. OK and X answer a bubble, T takes the reward of a task, S closes a photograph, and B1 and
// B2 hear out one or two speeches.
public static partial class BotHelper
{
    /// <summary>
    /// The levels of this land carry no prefix, unlike those of the later ones. A word such as 15-1
    /// has no stroke, so it is a level of its own at stage 1, while 8/2 is stage 2 of level 8.
    /// Stage 3 of 34 and 36 comes only after their stage 2, because each run first waits until its
    /// stage is unlocked.
    /// </summary>
    public static void Init_World_1() => Play("""
        2 3 X 4 OK X T 5 6 7 8 9 X X 10 X X B1 8/2 OK X B1 9/2 OK T 11 12 X B1 X 13 10/2 OK 13/2 S T X B1 14 X T X B1 B1 B1 X X 15 15-1 15-2 OK X T
        X B1 16 OK B1 B1 S T X B1 17 17-1 17-2 17-3 OK X T X B1 18 X T 19 20 B1 B1 21 X 22 X T 23 24 25 26 X 22-1 22-2 22-3 22-4 OK X S T 27 X 28 29
        X 27-1 27-2 27-3 OK X T 30 31 32 X 33 X T 34 X 35 36 37 X 34/2 35/2 36/2 37/2 OK X T 38 37-1 37-2 37-3 37-4 37-5 X 39 40 B1 B1 B1 X X S T 41
        X B1 42 43 X B1 44 45 X T X B2 41/2 34/3 36/3 28/2 30/2 20/2 OK X T
        """);

    /// <summary>
    /// The OK and X words stand for bubbles beyond the OK that SpeedRunLevel queues for its own
    /// reward, so a level followed by OK closes two.
    /// </summary>
    public static void Init_World_2() => Play("""
        w2-1 w2-2 X w2-3 X T w2-4 w2-5 X w2-3-1 w2-3-2 OK T X w2-6 X w2-7 w2-8 T X w2-9 w2-8-1 w2-8-2 w2-8-3 OK X w2-10 w2-11 w2-12 X w2-9/2 w2-10/2
        w2-11/2 w2-12/2 OK X S T w2-12-1 w2-12-2 w2-12-3 w2-13 w2-14 w2-15 w2-16 OK X T w2-16-1 w2-16-2 w2-16-3 w2-17 w2-18 w2-19 w2-20 OK X X S T
        w2-21 w2-22 w2-23 w2-24 w2-25 X w2-23/2 w2-24/2 w2-25/2 OK X T w2-26 w2-27 w2-28 X w2-29 w2-30 w2-31 w2-32 w2-33 X X X w2-30/2 w2-31/2
        w2-32/2 w2-33/2 OK T w2-34 w2-35 X w2-36 X T w2-37 w2-36-1 w2-38 w2-36-2 w2-36-3 w2-39 OK X T w2-40 X w2-41 X T w2-42 X w2-43 X T w2-44 X
        w2-45 T X X w2-19/2 w2-22/2 w2-27/2 w2-38/2 w2-42/2 w2-44/2 OK X X B1 X S T
        """);

    public static void Init_World_3() => Play("""
        w3-1 w3-2 X X w3-3 w3-4 w3-5 w3-6 X w3-2/2 w3-3/2 w3-4/2 w3-5/2 OK X S T w3-7 X w3-8 X w3-9 X T w3-10 w3-11 X w3-12 X w3-13 X T X w3-14
        w3-15 X w3-16 X w3-17 w3-18 w3-19 X w3-13-1 w3-13-2 w3-13-3 OK X X S T w3-20 w3-21 w3-22 w3-23 w3-24 X w3-25 X T w3-26 X w3-27 X w3-27-1
        w3-28 w3-27-2 w3-27-3 w3-29 w3-30 X w3-31 X X w3-32 w3-33 w3-34 w3-35 w3-36 OK X T w3-37 X w3-38 X T w3-39 w3-40 X w3-41 w3-40-1 w3-40-2
        w3-40-3 w3-42 OK X X S T w3-43 w3-44 w3-45 X w3-37/2 w3-33/2 w3-18/2 w3-20/2 w3-23/2 w3-28/2 w3-42/2 w3-43/2 OK X T
        """);

    public static void Init_World_4() => Play("""
        w4-1 w4-2 w4-3 X X w4-4 w4-3-1 w4-3-2 w4-3-3 w4-5 w4-6 w4-7 OK X S T w4-8 X w4-9 w4-10 X w4-11 X T w4-12 w4-13 X w4-14 w4-15 w4-16 w4-17 X
        w4-13/2 w4-14/2 w4-15/2 w4-16/2 OK X T w4-18 X w4-19 w4-20 X w4-21 X T w4-22 w4-21-1 w4-21-2 w4-21-3 w4-23 w4-24 w4-25 X w4-7/2 w4-6/2
        w4-5/2 OK S T w4-26 X w4-27 w4-28 w4-29 X w4-30 X T w4-31 w4-32 X w4-33 w4-32-1 w4-32-2 w4-32-3 w4-32-4 w4-34 w4-35 w4-36 OK T w4-37 w4-38
        w4-39 X w4-40 X T w4-41 w4-42 w4-43 w4-44 w4-45 X X w4-41/2 w4-44/2 w4-45/2 w4-37/2 w4-35/2 w4-29/2 w4-25/2 w4-19/2 OK X S T
        """);

    public static void Init_World_5() => Play("""
        w5-1 w5-2 w5-3 X w5-4 X T w5-5 w5-6 X w5-7 w5-8 w5-9 X w5-6-1 w5-6-2 w5-6-3 OK X S T w5-10 w5-11 X w5-12 w5-13 w5-14 X X w5-11/2 w5-12/2
        w5-13/2 OK X T w5-15 X w5-16 X T w5-17 w5-18 w5-19 w5-20 X w5-17/2 w5-18/2 w5-19/2 OK X X S T w5-21 w5-22 X w5-23 w5-24 w5-25 w5-26 X
        w5-22/2 w5-23/2 w5-25/2 OK X w5-27 X w5-28 w5-29 X w5-30 X T w5-31 w5-32 w5-33 w5-34 w5-35 X w5-30-1 w5-30-2 w5-30-3 OK X T w5-36 X w5-37
        w5-38 w5-39 X w5-40 X S T X w5-41 w5-42 w5-43 w5-44 w5-45 X w5-26/2 w5-27/2 w5-29/2 w5-32/2 w5-36/2 w5-39/2 w5-44/2 OK X T
        """);

    public static void Init_World_6() => Play("""
        w6-1 w6-2 X w6-3 w6-4 w6-5 X w6-3/2 w6-4/2 w6-5/2 OK X T w6-6 w6-7 X w6-8 X S T w6-9 X w6-10 w6-11 w6-12 w6-13 X X w6-9-1 w6-9-2 w6-9-3 OK X
        T w6-14 w6-15 w6-16 w6-17 w6-18 X w6-16/2 w6-17/2 w6-18/2 OK X X T w6-19 X w6-20 w6-21 X w6-22 X T w6-23 X w6-24 w6-25 X w6-26 w6-27 X
        w6-23-1 w6-23-2 w6-23-3 OK X T w6-28 w6-29 w6-30 w6-31 w6-32 w6-33 X w6-31/2 w6-32/2 w6-33/2 OK X S T w6-34 w6-35 w6-36 w6-37 X w6-38 X
        w6-39 X w6-40 X T w6-41 X w6-42 w6-43 w6-44 w6-45 X w6-20/2 w6-24/2 w6-28/2 w6-29/2 w6-34/2 w6-39/2 w6-44/2 OK X S X X T
        """);

    /// <summary>
    /// The word w7-27/3 relies on w7-27/2 further up. Moving it ahead would leave the bot waiting
    /// for a stage that is not yet unlocked.
    /// </summary>
    public static void Init_World_7() => Play("""
        w7-1 w7-2 X w7-3 X T w7-4 X w7-5 w7-6 X w7-4-1 w7-4-2 w7-4-3 OK X X S T w7-7 w7-8 w7-9 X w7-10 X X T w7-11 w7-12 w7-13 w7-14 X w7-12/2
        w7-13/2 w7-14/2 OK X T w7-15 w7-16 X w7-17 X S T w7-18 w7-19 w7-20 X w7-21 w7-22 X w7-20-1 w7-20-2 w7-20-3 OK X T w7-23 w7-24 X w7-25 X T
        w7-26 w7-27 X w7-28 w7-29 X w7-26/2 w7-27/2 w7-28/2 w7-29/2 OK X T w7-30 w7-31 X w7-32 w7-33 X w7-34 X T w7-35 w7-36 X w7-37 w7-38 X w7-36-1
        w7-36-2 w7-36-3 OK X T w7-39 X w7-40 w7-41 X w7-42 X T w7-43 X w7-44 w7-45 X w7-15/2 w7-20/2 w7-24/2 w7-27/3 w7-33/2 w7-38/2 w7-43/2 OK X X
        S X T
        """);

    /// <summary>There is no eighth land.</summary>
    public static void Init_World_8()
    {
    }

    /// <summary>The whole scenario of the player's land.</summary>
    public static void InitForCurrentWorld()
    {
        // Whatever was queued before is dropped, so actions that should run ahead of the story
        // have to be added after this call, not before it.
        Bot.Instance.Actions.Clear();
        int world = MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index;
        string name = $"Init_World_{world}";
        try
        {
            // GetMethod without flags finds only public methods, so the Init_World methods must
            // stay public, keep their names and have no overloads. Index 8 finds an empty method,
            // which queues no levels, and an index without a method ends in the catch below.
            MethodInfo script = typeof(BotHelper).GetMethod(name) ?? throw new MissingMethodException(nameof(BotHelper), name);
            CompleteStageAndSpecialBuildingTutorials();
            // A delegate passes an exception on as it was thrown, where MethodInfo.Invoke would by
            // default wrap it, so the log shows the real message. The method has to be static,
            // without parameters or result, to fit Action.
            script.CreateDelegate<Action>()();
            // The wait for the minimap is queued for each land but the last, after the story and
            // before the remaining levels.
            if (world != MapUtils.GetLastMapInfo().Index)
            {
                CloseMiniMap();
            }
            CompleteRemainingLevelsAndRebuildSpecialBuildingsAndBuildings();
        }
        catch (Exception error)
        {
            Log.Warning($"{name}: {error.Message}");
            StandardDialogsFactory.ShowError($"Method '{name}' not found. Please implement it!");
        }
    }

    /// <summary>These lessons would stand in the way.</summary>
    public static void CompleteStageAndSpecialBuildingTutorials()
    {
        // Both flags are written at once, not queued, so they are already set when the first
        // action runs.
        UserManager.Instance.SetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED, true);
        UserManager.Instance.SetValue(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL(), true);
    }

    /// <summary>What is left to do is known only when the story has ended.</summary>
    private static void CompleteRemainingLevelsAndRebuildSpecialBuildingsAndBuildings()
    {
        // The currency is read now, while the script is being built. The two methods below are
        // handed over uncalled, because they count panels and building levels in the scene and
        // must not do so this early.
        Add(new BotActionCompleteAllLevelsWithResource([Bot.CurrentWorld.SpecialBuildingCurrency, CurrencyType.SpecialStone]));
        Add(new BotActionCreateAction(CastleAllClick));
        Add(new BotActionCreateAction(AllBuildingClick));
    }

    /// <summary>
    /// Splitting at null means at any white space, so line breaks and indentation in the scripts
    /// carry no meaning. Words are matched with their case, and whatever no case takes is treated
    /// as a level, so a misspelt command would be queued as a level name.
    /// </summary>
    private static void Play(string script)
    {
        foreach (string call in script.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            switch (call)
            {
                case "OK":
                    CloseDialogRebuildUsingOk();
                    break;
                case "X":
                    CloseDialogRebuildUsingCancel();
                    break;
                case "T":
                    ClaimTaskReward();
                    break;
                case "S":
                    CloseSharingDialog();
                    break;
                // The rest of the word after B is the number of pages: B2 gives "2" and so
                // CloseBoberMap(2). Since this case takes each word that begins with B, no level
                // name may do so.
                case ['B', .. var pages]:
                    CloseBoberMap(int.Parse(pages, CultureInfo.InvariantCulture));
                    break;
                default:
                    string[] stage = call.Split('/');
                    // Without a stroke the stage is 1. For w2-9/2 the parts are w2-9 and 2, while
                    // w2-9 alone gives one part and stage 1.
                    SpeedRunLevel(stage[0], stage.Length == 1 ? 1 : int.Parse(stage[1], CultureInfo.InvariantCulture));
                    break;
            }
        }
    }
}

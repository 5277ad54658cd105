using System.Globalization;
using System.Text.RegularExpressions;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Opens what an event shows, at one of its stages from 0 on: "Event:Start", "Event:Intro", "Event:Level@3", "Event:Board@3", "Event:Next@3",
/// "Event:Finish@3", "Event:FinishFull"; its boards also by the names of their levels, "Level_w0-3_1"; or a map with the way to the event, at one of its levels: "Event:Map@w3-12".</summary>
internal static partial class EventShortcut
{
    private const string LevelOfEvents = "24";
    private const float SecondsUntilMapIsQuiet = 5;

    private static SpecialEventData Shown => GameData.Instanse.SpecialEvents[0];

    /// <summary>False if the name is not that of a part of an event.</summary>
    public static bool Open(string name, HeadlessGame game)
    {
        Match match = Name().Match(name);
        if (!match.Success)
        {
            return false;
        }
        Clock.Set(Shown.FromDate.AddDays(1), TimeZoneInfo.Utc);
        string part = match.Groups["part"].Value;
        if (part == "Map")
        {
            string level = match.Groups["stage"].Value is { Length: > 0 } wanted ? wanted : LevelOfEvents;
            // Who has not come so far in the first land has won none of its later levels either.
            Begin(0, LevelUtils.GetWorldFromLevelId(level) == 1 ? level : LevelOfEvents);
            OpenMap(level);
            return true;
        }
        int stage = match.Groups["stage"].Value is { Length: > 0 } number ? int.Parse(number, CultureInfo.InvariantCulture) : 0;
        Begin(stage);
        if (part is "Board" or "")
        {
            LevelShortcut.Open(SpecialEventsUtils.GetLevelNameForEvent(Shown.Uid, stage), 1);
            return true;
        }
        MapShortcut.Open(Scenes.MapEngland);
        game.Seconds(SecondsUntilMapIsQuiet);
        switch (part)
        {
            case "Start": DialogEventGameStart.CreateAndShow().Init(Shown); break;
            case "Intro": DialogEventGameIntro.CreateAndShow().Init(Shown); break;
            case "Level": DialogLoadLevelInfinite.CreateAndShow().SetLevel(SpecialEventsUtils.GetLevelNameForEvent(Shown.Uid, stage), 1); break;
            case "Next":
                Library.Current.Template("LoadingScreen")!.Copy();
                SceneTransition.Instanse!.CreateSceneTransitionEventGame().Show(true, SpecialEventsUtils.IsEventCompleted(Shown.Uid));
                break;
            case "Finish": DialogEventGameFinish.CreateAndShow().Init(Shown); break;
            case "FinishFull": DialogEventGameFinishFull.CreateAndShow().Init(Shown); break;
        }
        return true;
    }

    private static void OpenMap(string level)
    {
        MapInfo land = MapUtils.GetMapInfo(LevelUtils.GetWorldFromLevelId(level)) ?? throw new KeyNotFoundException($"no map has a level \"{level}\"");
        LevelsController.ChangeLevelsEngine(land.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: false);
        CheatSheetLevelsController.ForceUnlockLevel(level);
        Library.Current.Template("LoadingScreen")!.Copy();
        MapShortcut.Open(land.Scene);
    }

    /// <summary>As if the player had come to this stage.</summary>
    public static void Begin(int stage, string level = LevelOfEvents)
    {
        ScenesManager.Instance.SetCurrentMapScene(Scenes.MapEngland);
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), isInitRewards: true, isInitSpecialEventRewards: false);
        CheatSheetLevelsController.ForceUnlockLevel(level);
        UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_START_STATE(Shown.Uid), 1);
        SpecialEventsUtils.EnterToSpecialEvent(Shown);
        SpecialEventsUtils.SetCurrentStage(Shown.Uid, stage);
        // Who comes to a later stage has heard what the event is about.
        UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_STAT(SpecialEventStat.TotalMoves, Shown.Uid), (long)stage);
        SpecialEventsUtils.RefillInfiniteGameEnergy();
    }

    [GeneratedRegex(@"^(Event:(?<part>Start|Intro|Level|Board|Next|FinishFull|Finish|Map)(@(?<stage>[\w-]+))?|Level_w0-(?<stage>\d+)_1)$", RegexOptions.ExplicitCapture)]
    private static partial Regex Name();
}

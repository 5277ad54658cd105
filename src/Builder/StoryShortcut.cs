using System.Reflection;
using System.Text.RegularExpressions;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Opens the map of a story object in one of its states: "Bridge:Hi", "Bridge:ResourcesEnought>Rebuilding", "Well:Hi@14".</summary>
internal static partial class StoryShortcut
{
    private static readonly string[] s_tellings = ["", "Earlier"];

    /// <summary>False if the name is not that of a story. Throws if the story has no such state, or its land no such level.</summary>
    public static bool Open(string name, HeadlessGame game)
    {
        Match match = Name().Match(name);
        if (!match.Success || new FsmState(match.Groups["state"].Value) is not { } state || state.GetEnumType() is not { } story)
        {
            return false;
        }
        if (FsmState.FindFault($"{state}") is { } fault)
        {
            throw new KeyNotFoundException(fault);
        }
        int world = story.GetCustomAttribute<FsmStateWorldAttribute>()!.World;
        Scenes map = MapUtils.GetMapInfo(world)!.Scene;
        ScenesManager.Instance.SetCurrentMapScene(map);
        LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(map)!.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: true);
        string written = match.Groups["level"].Value;
        if (written.Length > 0)
        {
            // Whoever looks at one land need not write which.
            string level = levels.Levels.ContainsKey(written) ? written : $"w{world}-{written}";
            if (!levels.Levels.ContainsKey(level))
            {
                throw new KeyNotFoundException($"this land has no level \"{written}\"{Nearest.Hint(level, levels.Levels.Keys)}");
            }
            CheatSheetLevelsController.ForceUnlockLevel(level);
        }
        Library.Current.Template("LoadingScreen")?.Copy();
        FsmObject? thing = Find(state, map, game);
        string next = match.Groups["next"].Value;
        if (written.Length == 0 && thing is not null && LastLevelBefore(next.Length > 0 ? state.Beside(next) : state, thing) is { } last)
        {
            CheatSheetLevelsController.ForceUnlockLevel(last.Id);
            LevelsController.Instance.SetStageCompleted(last.Id, 1, 0);
            thing = Find(state, map, game);
        }
        if (thing is null)
        {
            throw new KeyNotFoundException($"{map} has no \"{state.GetObjectName()}\"");
        }
        Show(thing, state, next, game);
        return true;
    }

    private static void Show(FsmObject thing, FsmState state, string next, HeadlessGame game)
    {
        // The map may have opened with an earlier state, from which a story goes on after a forced end.
        if (next.Length > 0 || thing.CurrentState != state)
        {
            foreach (DialogRebuild bubble in Scene.FindAll<DialogRebuild>())
            {
                bubble.Host.Destroy();
            }
            MapController.Instance!.TouchCameraControl.Enabled = true;
            FsmController.Instance.SetStateForObject(thing, state);
        }
        if (next.Length > 0)
        {
            StoryVerbs.Next(state.Beside(next));
        }
        else
        {
            LookAt(thing, game);
        }
    }

    private static void LookAt(FsmObject thing, HeadlessGame game)
    {
        const double SecondsUntilLevelIsShown = 1.5;
        MapController map = MapController.Instance!;
        if (InputController.Instance.InputEnabled && !map.IsStoryAboutToGoOn && !DialogRebuild.IsAnyDialogRebuildDisplayed)
        {
            // A story that waits for a level leads the view there, and whoever moves the map then is left alone.
            game.Seconds(SecondsUntilLevelIsShown);
        }
        map.ScrollToPositionInWorld(thing.Host.Position, false, 0, null, ZoomState.Def);
        map.TouchCameraControl.IsLed = false;
    }

    /// <summary>The last level that must be won before a story comes to this state.</summary>
    private static LevelData? LastLevelBefore(FsmState state, FsmObject thing)
    {
        LevelData? last = null;
        foreach (FsmTransition way in thing.GetComponents<FsmTransition>().Where(way => way.StateTo.ToEnumInt() <= state.ToEnumInt()))
        {
            foreach (FsmTransitionConditionLevel won in way.ConditionLevels.Where(static one => one.State == StageState.Completed))
            {
                if (LevelsController.Instance.GetLevelById(won.Level) is { } level
                    && (last is null || LevelUtils.CompareLevelsPositions(level.Id, last.Id, LevelComparsionResult.After)))
                {
                    last = level;
                }
            }
        }
        return last;
    }

    private static FsmObject? Find(FsmState state, Scenes map, HeadlessGame game) =>
        s_tellings.Where(telling => Library.Current.HasScene($"{map}{telling}"))
            .Select(telling => Find(state, map, telling, game)).FirstOrDefault(static found => found is not null);

    private static FsmObject? Find(FsmState state, Scenes map, string telling, HeadlessGame game)
    {
        bool isOpen = false;
        UserManager.Instance.SetValue(UMFields.FSM_STATE(state.GetObjectName()), $"{state}");
        ScenesManager.Instance.SceneParams = null;
        MapShortcut.Open(map, telling);
        EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(e => isOpen |= e.State == SceneTransitionState.Hided);
        game.Until(() => isOpen);
        return FsmController.Instance.GetFsmObject(state.GetObjectName());
    }

    [GeneratedRegex(@"^(?<state>\w+:\w+)(>(?<next>\w+))?(@(?<level>[\w-]+))?$", RegexOptions.ExplicitCapture)]
    private static partial Regex Name();
}

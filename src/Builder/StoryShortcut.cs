using System.Reflection;
using System.Text.RegularExpressions;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Opens the map of a story object in one of its states: "Bridge:Hi", "Bridge:ResourcesEnought>Rebuilding", "Well:Hi@14".</summary>
internal static partial class StoryShortcut
{
    private static readonly string[] s_tellings = ["", "Earlier"];

    /// <summary>False if the name is not that of a state.</summary>
    public static bool Open(string name, HeadlessGame game)
    {
        Match match = Name().Match(name);
        if (!match.Success || new FsmState(match.Groups["state"].Value) is not { } state || state.GetEnumType() is not { } story)
        {
            return false;
        }
        Scenes map = MapUtils.GetMapInfo(story.GetCustomAttribute<FsmStateWorldAttribute>()!.World)!.Scene;
        Prepare(map, match.Groups["level"].Value);
        UserManager.Instance.SetValue(UMFields.FSM_STATE(state.GetObjectName()), $"{state}");
        Library.Current.Template("LoadingScreen")?.Copy();
        if (s_tellings.Where(telling => Library.Current.HasScene($"{map}{telling}"))
            .Select(telling => Find(state, map, telling, game)).FirstOrDefault(static found => found is not null) is not { } thing)
        {
            Console.WriteLine($"{map} has no \"{state.GetObjectName()}\"");
            return true;
        }
        if (match.Groups["next"].Value is { Length: > 0 } next)
        {
            // The map may have opened with an earlier state, from which a story goes on after a forced end.
            foreach (DialogRebuild bubble in Scene.FindAll<DialogRebuild>())
            {
                bubble.Host.Destroy();
            }
            MapController.Instance!.TouchCameraControl.Enabled = true;
            FsmController.Instance.SetStateForObject(thing, state);
            StoryVerbs.Next(state.Beside(next));
        }
        else
        {
            MapController.Instance!.ScrollToPositionInWorld(thing.Host.Position, false, 0, null, ZoomState.Def);
        }
        return true;
    }

    private static FsmObject? Find(FsmState state, Scenes map, string telling, HeadlessGame game)
    {
        bool isOpen = false;
        ScenesManager.Instance.SceneParams = null;
        MapShortcut.Open(map, telling);
        EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(e => isOpen |= e.State == SceneTransitionState.Hided);
        game.Until(() => isOpen);
        return FsmController.Instance.GetFsmObject(state.GetObjectName());
    }

    private static void Prepare(Scenes map, string level)
    {
        ScenesManager.Instance.SetCurrentMapScene(map);
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(map)!.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: true);
        if (level.Length > 0)
        {
            CheatSheetLevelsController.ForceUnlockLevel(level);
        }
    }

    [GeneratedRegex(@"^(?<state>\w+:\w+)(>(?<next>\w+))?(@(?<level>[\w-]+))?$", RegexOptions.ExplicitCapture)]
    private static partial Regex Name();
}

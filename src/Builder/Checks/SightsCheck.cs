using System.Collections.Concurrent;
using System.Numerics;
using System.Xml.Linq;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>
/// Plays every land from its first level to its last, in an upright and in a wide window, and looks at each moment whether something lies over
/// what must be seen: while a level pays, while somebody speaks or asks, and when all is quiet. It also looks whether the hero stands well, and
/// names a place that is free where he doesn't.
/// The pictures are those of the last build.
/// </summary>
internal sealed class SightsCheck(GameContent content, BuildLog log, BuildProgress progress, string packs)
{
    private const double SecondsUntilAllStand = 1.5;

    /// <summary>Each game holds the pictures of its land.</summary>
    private const int MostAtOnce = 8;

    private static readonly (int Width, int Height)[] s_windows = [(552, 880), (1366, 768)];

    private readonly ConcurrentDictionary<string, bool> m_lastingFaults = [];

    /// <summary>Nobody speaks, no scene plays, and the view has come to rest.</summary>
    private static bool IsQuiet => InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0 && !DialogRebuild.IsAnyDialogRebuildDisplayed
        && MapController.Instance is { IsStoryAboutToGoOn: false, TouchCameraControl: { IsLed: false, IsAutoFocus: false } };

    public void Run()
    {
        if (File.Exists(Path.Combine(packs, "packs.txt")))
        {
            IEnumerable<(Scenes Land, (int Width, int Height) Window)> plays = Enum.GetValues<Scenes>()
                .Where(land => ScenesManager.IsSceneIsMap(land) && content.Files.Any(file => file.Names.Contains($"{land}")))
                .SelectMany(static land => s_windows.Select(window => (land, window)));
            // One after another is taken from the list, so that no long land waits behind another.
            Parallel.ForEach(Partitioner.Create(plays, EnumerablePartitionerOptions.NoBuffering), new ParallelOptions { MaxDegreeOfParallelism = Math.Min(MostAtOnce, Environment.ProcessorCount) },
                play => Play(play.Land, play.Window.Width, play.Window.Height));
        }
    }

    private void Play(Scenes land, int width, int height)
    {
        using HeadlessGame game = new() { ExpectsErrors = true };
        try
        {
            Begin(land, width, height);
            progress.Expect(LevelsController.Instance.Levels.Count);
            CheatSheetLevelsController.ForceUnlockLevel(LevelsController.Instance.GetFirstLevelIndex);
            Open(land, game, null);
            while (HearStoriesOut(game) is { } next)
            {
                Win(land, game, next);
                progress.Advance(next.Stage == 1 ? 1 : 0);
            }
        }
        catch (Exception error)
        {
            log.Add(content.Source.Path, $"{land} cannot be looked at: {error}");
        }
    }

    private void Begin(Scenes land, int width, int height)
    {
        Engine.Screen.Display = new SoftwareDisplay { IsAsleep = true };
        Engine.Screen.Resize(width, height);
        ShippedFiles.Folder = packs;
        Library.Current.Add(new LooseFiles(content.Source.Path));
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        UserManagerInitializer.Execute();
        LevelsController.Instance.Load(new LevelsControllerConfig { AllowInit = true, Container = UserManager.Instance });
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        Library.Current.Template("LoadingScreen")!.Copy();
        // Its lesson would wait for a finger.
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateWorld1BuildingsTutorial.Disabled);
        ScenesManager.Instance.SetCurrentMapScene(land);
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(land)!.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: false);
    }

    private static void Open(Scenes land, HeadlessGame game, ReturnToMapDef? won)
    {
        bool isOpen = false;
        EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(e => isOpen |= e.State == SceneTransitionState.Hided);
        ScenesManager.Instance.SceneParams = won is { } def ? new() { [GlobalParams.ReturnToMapDef] = def } : null;
        MapShortcut.Open(land);
        game.Until(() => isOpen);
        game.Seconds(SecondsUntilAllStand);
    }

    /// <summary>As the board does it. What has been won waits on the map.</summary>
    private void Win(Scenes land, HeadlessGame game, LevelDef level)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (level.Stage == 1 && !levels.GetLevelById(level.Id)!.IsSide)
        {
            UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), level.Id);
        }
        List<Price> rewards = levels.GetActualRewardsForLevel(level.Id, level.Stage) ?? [];
        rewards.ForEach(static reward => CurrencyHelper.AddResource(reward.Currency, reward.Amount, "check", true));
        levels.SetStageCompleted(level.Id, level.Stage, 0);
        Open(land, game, new ReturnToMapDef { LevelId = level.Id, Stage = level.Stage, IsCompleted = true, Rewards = rewards });
        CompareHero();
    }

    /// <summary>Says yes to everybody until nobody has anything left to say. Answers which level comes next: one that gives what somebody wants, or the next one on the road.</summary>
    private LevelDef? HearStoriesOut(HeadlessGame game)
    {
        const double Longest = 200;
        LevelsControllerEngine levels = LevelsController.Instance;
        string last = levels.GetLastUnlockedLevelId();
        for (double end = Clock.RealTime + Longest; Clock.RealTime < end; game.Seconds(SecondsUntilAllStand))
        {
            if (DialogRebuild.Open is { IsShowAnimationCompleted: true } bubble)
            {
                Look(last, game);
                bubble.Answer();
            }
            else if (Scene.Find<TextBober>() is { } speaker)
            {
                speaker.CloseDialog();
            }
            else if (DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.Displayed })
            {
                DialogsController.Instance.CloseLastDialogUsingBackKey();
            }
            else if (IsQuiet && !FsmController.Instance.Step())
            {
                last = levels.GetLastUnlockedLevelId();
                CompareRest(last, game);
                return FindNext(last);
            }
        }
        Tell(last, "the story doesn't go on");
        return null;
    }

    private static LevelDef? FindNext(string last)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        return MapController.Instance!.LevelButtons.Where(static pin => pin.Button.Interactable && pin.ResourceTarget.IsBubleShowed())
            .Select(pin => new LevelDef(pin.Level, levels.GetStageToPlay(pin.Level))).Cast<LevelDef?>()
            .Append(new LevelDef(last, 1)).FirstOrDefault(level => !levels.IsStageCompleted(level!.Value.Id, level.Value.Stage));
    }

    /// <summary>Where the view has come to rest, the next level and the hero are free, too. So they are for somebody who comes back later.</summary>
    private void CompareRest(string level, HeadlessGame game)
    {
        const double SecondsUntilViewRests = 0.2;
        MapController map = MapController.Instance!;
        if (ViewAfterStory.IsSomethingHidden)
        {
            Tell(level, "the view is left where a button or a task hides the hero's face or the level");
        }
        Look(level, game);
        if (map.PlayerAvatar is not { IsVisible: true, Host.IsActive: true } hero || MapController.GetLevelButton(level) is not { Host.IsActive: true, LevelState: MapLevelState.NotStarted } pin)
        {
            return;
        }
        CompareHero();
        ScenesManager.Instance.SceneParams = null;
        map.ProcessCameraScroll();
        game.Seconds(SecondsUntilViewRests);
        // A story may have led him elsewhere. Whoever comes back finds him at his level.
        bool isHeroThere = Vector3.Distance(hero.Host.Position, pin.PlayerPointIn.Position) < 2;
        if (isHeroThere && !map.TopPanelController.LeavesFree(hero.Face))
        {
            Tell(level, "the face of the hero is not free");
        }
        if (!map.TopPanelController.LeavesFree(pin.Box))
        {
            Tell(level, "something hides a part of the level");
        }
    }

    /// <summary>A skater or a guard on his round may pass behind words.</summary>
    private void Look(string level, HeadlessGame game)
    {
        const double SecondsToPass = 3;
        (SeenThing Cover, SeenThing Hidden)[] hidden = [.. Sights.FindHidden()];
        for (int look = 0; look < 2 && hidden is not []; look++)
        {
            game.Seconds(SecondsToPass);
            hidden = [.. Sights.FindHidden().IntersectBy(hidden.Select(static one => (one.Cover.Thing, one.Hidden.Thing)), static one => (one.Cover.Thing, one.Hidden.Thing))];
        }
        foreach (string fault in hidden.Select(static one => $"{Name(one.Cover)} lie over {Name(one.Hidden)}"))
        {
            // What stays there through many levels is told once.
            if (m_lastingFaults.TryAdd(fault, true))
            {
                Tell(level, fault);
            }
        }

        static string Name(SeenThing one) => $"{one.Kind} ({one.Thing.GetComponent<DialogRebuild>()?.Title.Value.ReplaceLineEndings(" ") ?? one.Thing.GetComponent<BubbleTargetsFull>()?.Owner?.Host.Name ?? one.Thing.FindParent<Figure>()?.Host.Name ?? one.Thing.Name}, {one.Box.Center.X:0} {one.Box.Center.Y:0})";
    }

    private void CompareHero()
    {
        if (!BoardCamera.IsWide && MapController.Instance!.PlayerAvatar is { IsVisible: true, Host: { IsActive: true } hero })
        {
            // What hangs at the edges of the window is no part of the land, and words go away again.
            SceneObject[] veil = [MapController.Instance.TopPanelController.Host, .. Scene.FindAll<DialogRebuild>().Select(static bubble => bubble.Host)];
            Array.ForEach(veil, static thing => thing.Active = false);
            FindFaults(MapController.Instance.PlayerAvatar.CurrentPosition, hero);
            Array.ForEach(veil, static thing => thing.Active = true);
        }
    }

    private void FindFaults(string level, SceneObject hero)
    {
        LevelButton button = MapController.GetLevelButton(level)!;
        using HeroPlace place = new(hero, button);
        // He may just have moved an arm: what is wrong is still wrong at a second look.
        if (place.Faults().Any() && place.Faults().ToArray() is { Length: > 0 } faults)
        {
            Vector2 pin = button.Host.Position.AsVector2();
            string way = place.FindFree(pin).Cast<Vector2?>().FirstOrDefault() is { } free ? $"{free.X:0} {free.Y:0} is free" : "no place near is free";
            Tell(level, $"the hero, {hero.Position.X - pin.X:0} {hero.Position.Y - pin.Y:0} from the pin, {string.Join(" and ", faults)}; {way}");
        }
    }

    private void Tell(string level, string fault)
    {
        XElement? pin = content.Files.Where(static file => file.Root is not null).SelectMany(static file => file.Root!.Descendants("use"))
            .FirstOrDefault(use => (string?)use.Attribute("level") == level && ((string?)use.Attribute("t"))!.StartsWith("LevelPin", StringComparison.Ordinal));
        log.Add(new ContentFault(pin is null ? new ContentPlace(content.Source.Path, 1) : ContentFile.PlaceOf(pin),
            $"at level {level} {fault} (in a window of {Engine.Screen.Size.X} x {Engine.Screen.Size.Y})"));
    }
}

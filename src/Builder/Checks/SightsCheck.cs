using System.Collections.Concurrent;
using System.Numerics;
using System.Xml.Linq;
using Config;
using TavinWendle.BackendService;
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
    private const double LengthOfFrame = 1.0 / 20;
    private const int StepsOfPlay = 100;

    /// <summary>Each game holds the pictures of its land.</summary>
    private const int MostAtOnce = 8;

    /// <summary>
    /// Upright, wide and nearly square. Whoever has friends sees them on the map, and whoever brings stones from an earlier land mends each house at
    /// once, while the hero stands beside it.
    /// </summary>
    private static readonly (int Width, int Height, bool HasFriends, int Stones)[] s_windows = [(552, 880, true, 0), (1366, 768, false, 0), (1000, 900, true, 60)];

    private readonly ConcurrentDictionary<string, bool> m_lastingFaults = [];

    /// <summary>Nobody speaks, no scene plays, and the view has come to rest.</summary>
    private static bool IsQuiet => InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0 && !DialogRebuild.IsAnyDialogRebuildDisplayed
        && MapController.Instance is { IsStoryAboutToGoOn: false, TouchCameraControl.IsAutoFocus: false } && Scene.Find<ViewAfterStory>() is { IsAtRest: true };

    public void Run(IReadOnlyList<Scenes> lands)
    {
        if (File.Exists(Path.Combine(packs, "packs.txt")))
        {
            (Scenes Land, (int Width, int Height, bool HasFriends, int Stones) Window)[] plays = [.. lands.Where(land => content.Files.Any(file => file.Names.Contains($"{land}")))
                .SelectMany(static land => s_windows.Select(window => (land, window)))];
            progress.Expect(plays.Length * StepsOfPlay);
            // One after another is taken from the list, so that no long land waits behind another.
            Parallel.ForEach(Partitioner.Create(plays, EnumerablePartitionerOptions.NoBuffering), new ParallelOptions { MaxDegreeOfParallelism = Math.Min(MostAtOnce, Environment.ProcessorCount) },
                play => Play(play.Land, play.Window.Width, play.Window.Height, play.Window.HasFriends, play.Window.Stones));
        }
    }

    private void Play(Scenes land, int width, int height, bool hasFriends, int stones)
    {
        using HeadlessGame game = new() { ExpectsErrors = true, Pace = LengthOfFrame };
        int steps = 0;
        try
        {
            Begin(land, width, height, stones);
            CheatSheetLevelsController.ForceUnlockLevel(LevelsController.Instance.GetFirstLevelIndex);
            Open(land, game, null, hasFriends);
            while (HearStoriesOut(game) is { } next)
            {
                Win(land, game, next, hasFriends);
                Advance(StepsOfPlay * LevelsController.Instance.Levels.Values.Count(static level => level.Stages[0].IsCompleted) / LevelsController.Instance.Levels.Count);
            }
        }
        catch (Exception error)
        {
            log.Add(content.Source.Path, $"{land} cannot be looked at: {error}");
        }
        Advance(StepsOfPlay);

        void Advance(int to)
        {
            progress.Advance(to - steps);
            steps = to;
        }
    }

    private void Begin(Scenes land, int width, int height, int stones)
    {
        Engine.Screen.Display = new SoftwareDisplay { IsAsleep = true, IsBlind = true };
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
        if (land != Scenes.MapEngland)
        {
            HintHabits.Learn(nameof(BuildingCoinsReward));
            CurrencyHelper.AddResource(CurrencyType.SpecialStone, stones, "check", true);
        }
        ScenesManager.Instance.SetCurrentMapScene(land);
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(land)!.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: false);
    }

    private static void Open(Scenes land, HeadlessGame game, ReturnToMapDef? won, bool hasFriends)
    {
        bool isOpen = false;
        EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(e => isOpen |= e.State == SceneTransitionState.Hided);
        ScenesManager.Instance.SceneParams = won is { } def ? new() { [GlobalParams.ReturnToMapDef] = def } : null;
        MapShortcut.Open(land);
        game.Until(() => isOpen);
        if (hasFriends)
        {
            ShowFriends(MapUtils.GetMapInfo(land)!.Index);
        }
        game.Seconds(SecondsUntilAllStand);
    }

    /// <summary>As if all of the player's friends were in this land.</summary>
    private static void ShowFriends(int land)
    {
        const int LevelsOfLand = 45;
        MapController.Instance!.FriendsPositionsController?.CreateAvatars(Neighbours.All.GroupBy(
            one => $"{(land == 1 ? "" : $"w{land}-")}{((one.Start - 1) % LevelsOfLand) + 1}", static one => Backend.LocalBackend.PictureOf(one.Picture)));
    }

    /// <summary>As the board does it. What has been won waits on the map.</summary>
    private void Win(Scenes land, HeadlessGame game, LevelDef level, bool hasFriends)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (level.Stage == 1 && !levels.GetLevelById(level.Id)!.IsSide)
        {
            UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), level.Id);
        }
        List<Price> rewards = levels.GetActualRewardsForLevel(level.Id, level.Stage) ?? [];
        rewards.ForEach(static reward => CurrencyHelper.AddResource(reward.Currency, reward.Amount, "check", true));
        levels.SetStageCompleted(level.Id, level.Stage, 0);
        Open(land, game, new ReturnToMapDef { LevelId = level.Id, Stage = level.Stage, IsCompleted = true, Rewards = rewards }, hasFriends);
        CompareHero();
    }

    /// <summary>Says yes to everybody until nobody has anything left to say. Answers to which level the green button leads then.</summary>
    private LevelDef? HearStoriesOut(HeadlessGame game)
    {
        const double Longest = 200;
        LevelsControllerEngine levels = LevelsController.Instance;
        WorkToPay work = new();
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
                WayOn? way = WayOn.Find(work);
                if (work.IsMending)
                {
                    continue;
                }
                bool isTold = levels.IsStageCompleted(levels.GetLastLevel().Id, 1) && (way is null || way.Level is { } old && !old.ResourceTarget.IsBubleShowed());
                if (isTold || way is { Level: not null })
                {
                    CompareRest(last, game);
                    return isTold ? null : new LevelDef(way!.Level!.Level, levels.GetStageToPlay(way.Level.Level));
                }
                way?.Go();
                if (way is { IsYes: true })
                {
                    DialogRebuild.Open?.Answer();
                }
                if (DialogsController.Instance.GetLastDialog() is DialogMiniMap)
                {
                    return null;
                }
            }
        }
        Tell(last, $"the story doesn't go on: the green button says \"{WayOn.Find(work)?.Name}\"");
        return null;
    }

    /// <summary>Where the view has come to rest, the next level and the hero are free, too. So they are for somebody who comes back later.</summary>
    private void CompareRest(string level, HeadlessGame game)
    {
        const double SecondsUntilViewRests = 0.2;
        MapController map = MapController.Instance!;
        foreach (SeenThing part in Sights.FindInTwo(SightKind.Goals | SightKind.Hero))
        {
            Tell(level, $"the view is left where only a part of {Name(part)} is seen: {Describe(part.Box)}");
        }
        Look(level, game);
        CompareHero();
        if (map.PlayerAvatar is not { IsVisible: true, Host.IsActive: true } hero || MapController.GetLevelButton(level) is not { Host.IsActive: true, LevelState: MapLevelState.NotStarted } pin)
        {
            return;
        }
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
        if (Sights.FindCutOff().Any())
        {
            // The view may still be on its way there.
            game.Seconds(SecondsToPass);
        }
        foreach (SeenThing cut in Sights.FindCutOff())
        {
            Tell(level, $"the window doesn't show all of {Name(cut)}: {Describe(cut.Box)}");
        }
        if (DialogRebuild.Open is { Button.Host: { IsActive: true } button } speech && !(Pointing.At(Camera.Main.ToScreen(button.Position))?.Host is { } hit && (hit == button || hit.IsBelow(button) || hit.FindParent<PlayNextButton>() is not null)))
        {
            Tell(level, $"nobody can press the button of \"{speech.Title.Value.ReplaceLineEndings(" ")}\"");
        }
        foreach ((SeenThing cover, SeenThing other) in hidden)
        {
            string fault = $"{Name(cover)} lie over {Name(other)}{(cover.Kind == SightKind.Words ? $"; {WordsPlace.FindFree()}" : "")}";
            // What stays there through many levels is told once.
            if (m_lastingFaults.TryAdd(fault, true))
            {
                Tell(level, fault, StoryOf(cover.Thing));
            }
        }
    }

    /// <summary>Where a story has these words or asks for these things; null if it is something else.</summary>
    private XElement? StoryOf(SceneObject thing)
    {
        DialogRebuild? speech = thing.GetComponent<DialogRebuild>();
        string? name = (speech?.Def.Owner ?? thing.GetComponent<BubbleTargetsFull>()?.Owner?.Host)?.Name;
        XElement? story = content.Files.FirstOrDefault(file => file.Names.Contains(name))?.Root;
        return story?.Descendants().FirstOrDefault(part => speech is not null && ContentFile.WordsOf(part) == speech.Title.Value) ?? story;
    }

    private static string Name(SeenThing one) =>
        $"{one.Kind} ({one.Thing.GetComponent<DialogRebuild>()?.Title.Value.ReplaceLineEndings(" ") ?? one.Thing.GetComponent<BubbleTargetsFull>()?.Owner?.Host.Name ?? one.Thing.FindParent<Figure>()?.Host.Name ?? one.Thing.Name}, {one.Box.Center.X:0} {one.Box.Center.Y:0})";

    private static string Describe(Rect thing)
    {
        Rect view = MapController.Instance!.TopPanelController.FreeView;
        return $"{thing.X - view.X:0} to {thing.Right - view.X:0} of {view.Width:0}, {thing.Y - view.Y:0} to {thing.Top - view.Y:0} of {view.Height:0}";
    }

    private void CompareHero()
    {
        // In some scenes another figure stands for him.
        MapController map = MapController.Instance!;
        SceneObject? hero = map.PlayerAvatar is { IsVisible: true, Host: { IsActive: true } usual } ? usual : Scene.FindAll<Figure>().FirstOrDefault(static one => one.Host.Name == "tavinAnimator")?.Host;
        if (!BoardCamera.IsWide && hero is not null)
        {
            // What hangs at the edges of the window is no part of the land, and words go away again. Fog takes long to draw, and he never stands in it.
            SceneObject[] veil = [map.TopPanelController.Host, .. Scene.FindAll<DialogRebuild>().Select(static bubble => bubble.Host)];
            Cutout[] fog = [.. Scene.FindAll<Cutout>().Where(static one => one.Enabled)];
            Array.ForEach(veil, static thing => thing.Active = false);
            Array.ForEach(fog, static one => one.Enabled = false);
            FindFaults(map.PlayerAvatar.CurrentPosition, hero);
            Array.ForEach(fog, static one => one.Enabled = true);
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

    /// <param name="where">What is to be mended; without it, the level's pin.</param>
    private void Tell(string level, string fault, XElement? where = null)
    {
        where ??= content.Files.Where(static file => file.Root is not null).SelectMany(static file => file.Root!.Descendants("use"))
            .FirstOrDefault(use => (string?)use.Attribute("level") == level && ((string?)use.Attribute("t"))!.StartsWith("LevelPin", StringComparison.Ordinal));
        log.Add(new ContentFault(where is null ? new ContentPlace(content.Source.Path, 1) : ContentFile.PlaceOf(where),
            $"at level {level} {fault} (in a window of {Engine.Screen.Size.X} x {Engine.Screen.Size.Y})"));
    }
}

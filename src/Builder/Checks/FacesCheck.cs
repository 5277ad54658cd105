using System.Numerics;
using System.Xml.Linq;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>
/// Opens every land at each level of its road, as a player finds it who comes back there, and looks whether the hero stands well: free of
/// people, levels, houses and lamps, and in wide and upright windows free of buttons too. Where he doesn't, it names a place that is free.
/// It also hears the stories, and looks whether words leave people's faces free.
/// The pictures are those of the last build.
/// </summary>
internal sealed class FacesCheck(GameContent content, BuildLog log, BuildProgress progress, string packs)
{
    private const double SecondsUntilAllStand = 1.5;

    private static readonly (int Width, int Height)[] s_windows = [(1366, 768), (552, 880)];

    public void Run()
    {
        if (File.Exists(Path.Combine(packs, "packs.txt")))
        {
            Thread[] lands = [.. Enum.GetValues<Scenes>().Where(land => ScenesManager.IsSceneIsMap(land) && content.Files.Any(file => file.Names.Contains($"{land}")))
                .Select(land => new Thread(() => Visit(land)))];
            Array.ForEach(lands, static land => land.Start());
            Array.ForEach(lands, static land => land.Join());
        }
    }

    private void Visit(Scenes land)
    {
        using HeadlessGame game = new() { ExpectsErrors = true };
        try
        {
            Begin(land);
            LevelData[] road = [.. RoadFrom(LevelsController.Instance.GetFirstLevel())];
            progress.Expect(road.Length);
            foreach (LevelData level in road)
            {
                Arrive(land, level, game);
                Compare(level.Id);
                HearStoriesOut(level.Id, game);
                LetHeroWaitAt(level.Id);
                CompareViews(level.Id, game);
                Compare(level.Id);
                progress.Advance();
            }
        }
        catch (Exception error)
        {
            log.Add(content.Source.Path, $"{land} cannot be looked at: {error}");
        }
    }

    private static IEnumerable<LevelData> RoadFrom(LevelData? first)
    {
        for (LevelData? level = first; level is not null; level = level.NextInBranch)
        {
            yield return level;
        }
    }

    /// <summary>He has just won the level before, and the stories go on from there. One may hold him at that level.</summary>
    private void Arrive(Scenes land, LevelData level, HeadlessGame game)
    {
        if (level.Prev is { } before)
        {
            CheatSheetLevelsController.ForceUnlockLevel(before.Id);
            LevelsController.Instance.SetStageCompleted(before.Id, 1, 0);
            Open(land, game);
            if (MapController.GetFirstBlockedLevelId() != level.Id)
            {
                CheatSheetLevelsController.PlaceHero(level);
                MapController.Instance!.PlayerAvatar.SetInitialPosition();
                return;
            }
            Compare(before.Id);
        }
        CheatSheetLevelsController.ForceUnlockLevel(level.Id);
        Open(land, game);
    }

    private static void Open(Scenes land, HeadlessGame game)
    {
        MapShortcut.Open(land);
        game.Seconds(SecondsUntilAllStand);
    }

    /// <summary>A land's first story may have led him elsewhere. Whoever comes back finds him at his level.</summary>
    private static void LetHeroWaitAt(string level)
    {
        if (MapController.Instance!.PlayerAvatar is { } hero)
        {
            hero.Host.Position = MapController.GetLevelButton(level)!.PlayerPointIn.Position;
            hero.ToggleVisibility(isVisible: true, animated: false, null, showParticle: false);
        }
    }

    /// <summary>A jump leaves each story where its last step began. Whoever plays has seen all that is due, and heard what was said.</summary>
    private void HearStoriesOut(string level, HeadlessGame game)
    {
        const int MostSteps = 40;
        for (int step = 0; step < MostSteps; step++)
        {
            CompareWords(level, game);
            // Its chest would wait for somebody who opens it.
            TaskService.Current!.SetMainLineTask(null, TaskStatus.New);
            if (Scene.Find<DialogRebuild>() is { Def.Mode: DialogRebuildMode.Hello } bubble)
            {
                bubble.Answer();
            }
            else if (Scene.Find<TextBober>() is { } speaker)
            {
                speaker.CloseDialog();
            }
            else if (InputController.Instance.InputEnabled && !FsmController.Instance.Step())
            {
                CompareRest(level, game);
                return;
            }
            game.Seconds(SecondsUntilAllStand);
        }
    }

    /// <summary>Where a story has led the view, the next level and the hero are free, too. While somebody asks for something, he comes first.</summary>
    private void CompareRest(string level, HeadlessGame game)
    {
        if (DialogRebuild.Open is null)
        {
            game.Until(static () => MapController.Instance is { TouchCameraControl: { IsLed: false, IsAutoFocus: false } });
            if (ViewAfterStory.IsSomethingHidden)
            {
                Tell(level, "the view is left where a button or a task hides the hero's face or the level");
            }
        }
    }

    /// <summary>Words and prices go where they hide nobody's face. A skater may pass behind them.</summary>
    private void CompareWords(string level, HeadlessGame game)
    {
        const double SecondsUntilSomebodyHasPassed = 3;
        if (BehindWords().Any())
        {
            game.Seconds(SecondsUntilSomebodyHasPassed);
            foreach (SceneObject person in BehindWords())
            {
                Tell(level, $"words or a price hide the face of \"{person.Name}\" at {person.Position.X:0} {person.Position.Y:0}");
            }
        }
    }

    private static IEnumerable<SceneObject> BehindWords()
    {
        const float MostHidden = 0.3f;
        Rect[] boards = [.. FreePlace.Speeches, .. FreePlace.Prices];
        return Scene.FindAll<Figure>().Where(person => person.Host.Find("head")?.GetComponent<SpriteRenderer>()?.Bounds is { } face
            && boards.Select(face.Intersect).Any(hidden => hidden.Width * hidden.Height > MostHidden * face.Width * face.Height)).Select(static person => person.Host);
    }

    private void Begin(Scenes land)
    {
        Engine.Screen.Display = new SoftwareDisplay { IsAsleep = true };
        ShippedFiles.Folder = packs;
        Library.Current.Add(new LooseFiles(content.Source.Path));
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        UserManagerInitializer.Execute();
        LevelsController.Instance.Load(new LevelsControllerConfig { AllowInit = true, Container = UserManager.Instance });
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        ScenesManager.Instance.SetCurrentMapScene(land);
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(land)!.LevelsControllerEngineType, isInitRewards: false, isInitSpecialEventRewards: false);
    }

    /// <summary>Lying and upright, he and the level that comes next stand free of beams and buttons.</summary>
    private void CompareViews(string level, HeadlessGame game)
    {
        const double SecondsUntilViewRests = 0.2;
        MapController map = MapController.Instance!;
        if (map.PlayerAvatar is not { IsVisible: true, Host.IsActive: true } hero || MapController.GetLevelButton(level) is not { Host: { IsActive: true } pin })
        {
            return;
        }
        foreach ((int width, int height) in s_windows)
        {
            Engine.Screen.Resize(width, height);
            game.Seconds(SecondsUntilViewRests);
            map.ProcessCameraScroll();
            game.Seconds(SecondsUntilViewRests);
            if (!map.TopPanelController.LeavesFree(hero.Face))
            {
                Tell(level, $"a window of {width} x {height} hides the face of the hero");
            }
            if (!map.TopPanelController.LeavesFree(Rect.Around(pin.Position.AsVector2(), new Vector2(60, 46))))
            {
                Tell(level, $"a window of {width} x {height} hides something of the level");
            }
        }
    }

    private void Compare(string level)
    {
        if (MapController.Instance!.PlayerAvatar is not { IsVisible: true, Host: { IsActive: true } hero })
        {
            return;
        }
        // What hangs at the edges of the window is no part of the land, and words go away again.
        SceneObject[] veil = [MapController.Instance.TopPanelController.Host, .. Scene.FindAll<DialogRebuild>().Select(static bubble => bubble.Host)];
        Array.ForEach(veil, static thing => thing.Active = false);
        FindFaults(level, hero);
        Array.ForEach(veil, static thing => thing.Active = true);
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
        log.Add(new ContentFault(pin is null ? new ContentPlace(content.Source.Path, 1) : ContentFile.PlaceOf(pin), $"at level {level} {fault}"));
    }
}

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

    private static readonly (int Width, int Height)[] s_windows = [(1366, 768), (576, 1024)];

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
                CheatSheetLevelsController.ForceUnlockLevel(level.Id);
                Open(land, game);
                Compare(level.Id);
                HearStoriesOut(level.Id, game);
                LetHeroWaitAt(level.Id);
                CompareViews(level.Id, game);
                Compare(level.Id);
                LevelsController.Instance.SetStageCompleted(level.Id, 1, 0);
                if (level.NextInBranch is { } next && MapController.GetFirstBlockedLevelId() == next.Id)
                {
                    // The story holds him at the level that he has won.
                    Open(land, game);
                    Compare(level.Id);
                }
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
        const int MostSteps = 12;
        for (int step = 0; step < MostSteps; step++)
        {
            CompareWords(level, game);
            if (Scene.Find<DialogRebuild>() is { Def.Mode: DialogRebuildMode.Hello } bubble)
            {
                bubble.Button.Press();
            }
            else if (!FsmController.Instance.Step())
            {
                return;
            }
            game.Seconds(SecondsUntilAllStand);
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
        Rect[] boards =
        [
            .. Scene.FindAll<DialogRebuild>().Select(static words => words.Back?.Rect?.WorldCorners()).OfType<Corners>()
                .Select(static board => Rect.Between(board.BottomLeft.AsVector2(), board.TopRight.AsVector2())),
            .. Scene.FindAll<BuildingPanel>().Where(static price => price.Host.IsActive).Select(static price => price.Box),
        ];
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
        ScenesManager.Instance.SetCurrentMapScene(land);
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(land)!.LevelsControllerEngineType, isInitRewards: false, isInitSpecialEventRewards: false);
    }

    /// <summary>Lying and upright, he and the level that comes next stand free of beams and buttons.</summary>
    private void CompareViews(string level, HeadlessGame game)
    {
        const double SecondsUntilViewRests = 0.2;
        MapController map = MapController.Instance!;
        if (map.PlayerAvatar is not { IsVisible: true, Host: { IsActive: true } hero } || MapController.GetLevelButton(level) is not { Host: { IsActive: true } pin })
        {
            return;
        }
        foreach ((int width, int height) in s_windows)
        {
            Engine.Screen.Resize(width, height);
            game.Seconds(SecondsUntilViewRests);
            map.ProcessCameraScroll();
            game.Seconds(SecondsUntilViewRests);
            if (!map.TopPanelController.LeavesFree(new Rect(hero.Position.X - 40, hero.Position.Y + 35, 80, 80)))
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

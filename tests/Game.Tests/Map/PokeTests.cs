namespace TavinWendle.Tests.Map;

public sealed class PokeTests : IDisposable
{
    private readonly TestMap m_map = new();

    public void Dispose() => m_map.Dispose();

    [Theory]
    [InlineData("BlackSmith/smith")]
    [InlineData("MillbrookHouses/school")]
    [InlineData("MillbrookLife/MapSheep")]
    public void Whoever_is_tapped_on_the_map_moves_and_comes_to_rest_where_he_was(string path)
    {
        SceneObject thing = Scene.Find(path) ?? Scene.Find(path[..path.IndexOf('/')])!.Find(path[(path.IndexOf('/') + 1)..])!;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(thing.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);
        m_map.Game.Seconds(1);
        string before = Look();

        new Mouse(m_map.Game).Click(thing.Position + new Vector3(0, 20, 0), path);
        m_map.Game.Seconds(0.1);
        m_map.Picture($"poke {thing.Name}");
        Assert.NotEqual(before, Look());

        m_map.Game.Seconds(1.5);
        Assert.Equal(before, Look());

        string Look() => string.Join(' ', thing.FindAll<SpriteRenderer>().Select(static one => one.Host.Parent!.Path));
    }

    /// <summary>Once more at the place of its button is only one tap too many.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_has_closed_a_window_is_heard_on_the_map_as_soon_as_it_is_gone(bool isElsewhere)
    {
        SceneObject smith = Scene.Find("BlackSmith")!.Find("smith")!;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(smith.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);
        m_map.Game.Seconds(1);
        DialogMessageBox box = StandardDialogsFactory.ShowWithTitleMessageAndOk("Closed", "Not yet.");
        m_map.Game.Seconds(2);
        SceneObject button = box.Host.FindAll<Button>().Last().Host;
        if (!isElsewhere)
        {
            button.Position = smith.Position + new Vector3(0, 20, 0);
        }
        new Mouse(m_map.Game).Click(button.Position, "the button");
        m_map.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0 && !DialogsController.Instance.IsBrightening);
        m_map.Game.Frame();
        string before = smith.Find<SpriteRenderer>()!.Host.Path;
        new Mouse(m_map.Game).Click(smith.Position + new Vector3(0, 20, 0), "the smith");
        m_map.Game.Seconds(0.1);

        // He hops below a node of his own.
        Assert.Equal(isElsewhere, smith.Find<SpriteRenderer>()!.Host.Path != before);
    }

    [Fact]
    public void A_locked_pin_shakes_and_opens_nothing()
    {
        SceneObject pin = MapController.GetLevelButton("2")!.Pin.Host;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(pin.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);
        m_map.Game.Seconds(1);
        Vector3 rest = pin.Scale;

        new Mouse(m_map.Game).Click(pin.Position, "the pin");
        m_map.Game.Seconds(0.1);
        Assert.NotEqual(rest, pin.Scale);

        m_map.Game.Seconds(1);
        Assert.Equal(rest, pin.Scale);
        Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
    }

    /// <summary>His friend stands there.</summary>
    [Theory]
    [InlineData(MapLevelState.NotStarted, true)]
    [InlineData(MapLevelState.Locked, false)]
    public void A_face_at_a_level_answers_as_the_level_does(MapLevelState state, bool isOpened)
    {
        LevelsController.Instance.SetStageCompleted("1", 1, 0);
        m_map.Open();
        TestMap.Map.FriendsPositionsController!.TestAddAvatarsToAllLevels();
        m_map.Game.Seconds(2);
        SeenThing face = Sights.Of(SightKind.Friends).First(one => one.Thing.GetComponent<LevelButton>()!.LevelState == state && TestMap.Map.TopPanelController.FreeView.Contains(one.Box.Center));

        new Mouse(m_map.Game).Click(new Vector3(face.Box.Center, 0), "the face");
        m_map.Game.Seconds(1);

        Assert.Equal(isOpened ? face.Thing.GetComponent<LevelButton>()!.Number : null, (DialogsController.Instance.GetLastDialog() as DialogLoadLevel)?.Level);
    }

    [Fact]
    public void Nothing_behind_a_beam_can_be_tapped()
    {
        MapTopPanelController panel = TestMap.Map.TopPanelController;
        Assert.All([panel.TopPanelRectTransform, panel.BottomBeam], beam =>
        {
            Vector3 wood = beam.WorldBox.Center.AsVector3();
            MapController.GetLevelButton("1")!.Pin.Host.Position = wood;
            new Mouse(m_map.Game).Click(wood, "the wood");
            m_map.Game.Seconds(1);
            Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
        });
    }

    [Fact]
    public void Whoever_waits_for_something_says_so()
    {
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateBridge.WantResourcesHummer);
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateBlackSmith.HammerOffer);
        m_map.Open();
        SceneObject mother = Scene.Find("Bridge")!.Find("mother")!;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(mother.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);
        m_map.Game.Seconds(1);
        Assert.Null(TestMap.Bubble);

        new Mouse(m_map.Game).Click(mother.Position + new Vector3(0, 40, 0), "the mother at the bridge");
        m_map.Game.Seconds(1);

        Assert.Contains("hammer", TestMap.Bubble!.Title.Value, StringComparison.Ordinal);
    }

    /// <summary>The smith himself has nothing to say, but John waits for scissors.</summary>
    [Fact]
    public void A_tap_on_the_forge_tells_what_somebody_else_wants_there()
    {
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateJohn2.WantResources);
        m_map.Open();
        SceneObject forge = Scene.Find("BlackSmith")!.Find("fixedToolsHost")!;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(forge.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);
        m_map.Game.Seconds(2);
        Assert.Null(TestMap.Bubble);

        new Mouse(m_map.Game).Click(forge.Position, "the forge");
        m_map.Game.Seconds(1);

        Assert.Contains("Iron first", TestMap.Bubble!.Title.Value, StringComparison.Ordinal);
    }

    [Fact]
    public void Words_that_are_tapped_as_they_come_go_as_soon_as_they_may()
    {
        TestMap.Speak();
        m_map.Game.Seconds(0.35);

        new Mouse(m_map.Game).Click(Camera.Main.ToScreen(TestMap.Bubble!.Back.Position));
        Assert.NotNull(DialogRebuild.Open);
        m_map.Game.Seconds(1.5);

        Assert.Null(DialogRebuild.Open);
    }

    /// <summary>Their bubble swells over the edge for a moment.</summary>
    [Fact]
    public void The_view_stays_where_it_is_when_words_at_its_edge_are_tapped_too_early()
    {
        TestMap.Speak();
        m_map.Game.Seconds(0.35);
        DialogRebuild words = TestMap.Bubble!;
        words.Host.Position += new Vector3(0, TestMap.Map.TopPanelController.FreeView.Top - words.Back.Rect!.WorldBox.Top - 2, 0);
        Vector3 before = Camera.Main.Host.Position;

        new Mouse(m_map.Game).Click(new Vector2(Screen.Size.X - 20, Screen.Size.Y / 3));
        m_map.Game.Seconds(1);

        Assert.InRange(Vector3.Distance(before, Camera.Main.Host.Position), 0, 5);
    }

    [Fact]
    public void A_double_click_on_words_leaves_the_next_ones_to_be_read()
    {
        SceneObject tree = new("tree") { Position = TestMap.Map.TouchCameraControl.Host.Position };
        MapDialogDefText words = new() { Text = "story.sailor.taken" };
        tree.Add(words);
        words.Show();
        m_map.Game.Seconds(1.5);
        Vector2 place = Camera.Main.ToScreen(TestMap.Bubble!.Back!.Position);
        Mouse mouse = new(m_map.Game);

        mouse.Click(place);
        m_map.Game.Until(static () => DialogRebuild.Open is null);
        words.Show();
        mouse.Click(place);
        m_map.Game.Seconds(1);
        Assert.NotNull(DialogRebuild.Open);

        mouse.Click(place);
        m_map.Game.Seconds(1);
        Assert.Null(DialogRebuild.Open);
    }

    [Fact]
    public void Nothing_on_the_map_breaks_under_a_storm_of_taps()
    {
        Mouse mouse = new(m_map.Game);
        for (int y = 200; y < 900; y += 45)
        {
            for (int x = 120; x < 570; x += 45)
            {
                if (Pointing.At(new Vector2(x, y)) is null)
                {
                    mouse.Click(new Vector2(x, y));
                }
            }
        }
        m_map.Game.Seconds(5);
        Assert.DoesNotContain(Scene.FindAll<SpriteRenderer>(), static one => one.Host.Path.Contains("/Hop", StringComparison.Ordinal));
    }
}

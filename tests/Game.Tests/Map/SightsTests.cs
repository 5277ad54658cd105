namespace TavinWendle.Tests.Map;

public sealed class SightsTests : IDisposable
{
    private readonly TestMap m_map = new();

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void A_pointer_over_the_face_of_whoever_speaks_is_noticed()
    {
        SceneObject speaker = Library.Current.Template("FigureSailor")!.Copy();
        speaker.Scale = new Vector3(0.45f);
        speaker.Position = MapController.GetLevelButton("10")!.Host.Position;
        MapDialogDefText words = new() { Text = "map.more.again", ShowPoint = speaker };
        speaker.Add(words);
        words.Show();
        m_map.Game.Seconds(1);
        Assert.Empty(FindHiddenFaces());

        DialogRebuild.Open!.Pointer!.Position -= new Vector3(0, 40, 0);

        Assert.Equal(speaker, Assert.Single(FindHiddenFaces()));

        static IEnumerable<SceneObject> FindHiddenFaces() => Sights.FindHidden().Where(static one => one.Hidden.Kind == SightKind.Faces).Select(static one => one.Hidden.Thing.FindParent<Figure>()!.Host);
    }

    /// <summary>The hero speaks of the level before, on whichever side of him it lies.</summary>
    [Fact]
    public void What_somebody_speaks_of_is_seen_beside_his_words()
    {
        List<string> hidden = [];
        for (int level = 5; level <= 20; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level - 1}", 1, 0);
            LevelsController.Instance.UnlockLevel($"{level}", 1);
            Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), $"{level}");
            m_map.Open();
            LevelButton pin = MapController.GetLevelButton($"{level - 1}")!;
            MapDialogDefText words = new() { Text = "map.more.again", Place = new Vector2(-130, 0), ShowPoint = TestMap.Map.PlayerAvatar.DialogPoint, View = pin.Host };
            TestMap.Map.Host.Add(words);
            words.Show();
            m_map.Game.Seconds(2.5);
            if (!TestMap.Map.TopPanelController.LeavesFree(pin.Box))
            {
                hidden.Add(pin.Level);
            }
        }
        // From 13 and 19 the way there is wider than the window.
        Assert.Equal("12 18", string.Join(' ', hidden));
    }

    /// <summary>From close by, as the first words of the whole story; beside and below their usual place; where the land ends.</summary>
    [Theory]
    [InlineData(576, 1024)]
    [InlineData(1366, 768)]
    [InlineData(900, 900)]
    public void Words_hang_at_their_place_and_are_in_view_as_a_whole(int width, int height)
    {
        Screen.Resize(width, height);
        m_map.Open();
        m_map.Game.Seconds(2);
        SceneObject speaker = Library.Current.Template("FigureSailor")!.Copy();
        speaker.Scale = new Vector3(0.45f);
        foreach ((Vector2 at, Vector2 place, bool isNear) in ((Vector2, Vector2, bool)[])[(default, default, true), (default, new(-60, 90), false), (default, new(60, -120), false), (new(-750, 1100), default, false)])
        {
            speaker.Position = MapController.GetLevelButton("10")!.Host.Position;
            MapDialogDefText words = new() { Text = "map.more.again", ShowPoint = speaker, Near = isNear, Place = place };
            speaker.Add(words);
            words.Show();
            m_map.Game.Seconds(4);
            DialogRebuild speech = DialogRebuild.Open!;

            Assert.Empty(Sights.FindCutOff());
            if (at == default)
            {
                Rect head = speaker.Find("head")!.GetComponent<SpriteRenderer>()!.Bounds;
                Assert.Equal(head.Center.X + place.X, speech.Board.Center.X, 20f);
                Assert.Equal(place.Y < 0, speech.Board.Top < head.Center.Y);
                Assert.InRange(MathF.Abs((place.Y < 0 ? speech.Pointer!.Rect!.WorldBox.Top : speech.Pointer!.Rect!.WorldBox.Y) - head.Center.Y), 0, 130);
            }
            speech.Back.Position += new Vector3(0, 900, 0);
            Assert.Single(Sights.FindCutOff());
            speech.PressBeside();
            m_map.Game.Seconds(2);
        }
    }

    [Fact]
    public void Friends_at_the_level_of_the_hero_point_at_it_and_hide_nothing_of_him()
    {
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        LevelButton pin = MapController.GetLevelButton(hero.CurrentPosition)!;

        TestMap.Map.FriendsPositionsController!.CreateAvatars(new[] { "", "" }.GroupBy(_ => pin.Level));

        Rect pictures = Assert.Single(Sights.BoxesOf(SightKind.Friends));
        Assert.Equal(0, hero.Face.Intersect(pictures).Area);
        Assert.Equal(pin.Host.Position.X, pictures.Center.X, 40f);
        Assert.True(pin.Box.Grow(20).Overlaps(pictures));
    }

    [Fact]
    public void The_hero_crosses_the_river_on_its_bridge()
    {
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "10");
        hero.SetInitialPosition();
        Rect bridge = Scene.Find<BridgeGraphics>()!.Host.Find("rebuilded")!.GetComponent<SpriteRenderer>()!.Bounds;
        List<Vector2> steps = [];
        bool isThere = false;

        hero.ChangePosition("11", () => isThere = true);
        m_map.Game.Until(() =>
        {
            steps.Add(hero.Host.Position.AsVector2());
            return isThere;
        });

        Assert.All(steps.Where(step => step.Y > bridge.Y && step.Y < bridge.Top), step => Assert.InRange(step.X, bridge.X, bridge.Right));
        Assert.Contains(steps, bridge.Contains);
    }

    [Fact]
    public void The_hero_who_has_stepped_aside_goes_back_to_where_his_place_is_by_then()
    {
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        SceneObject place = hero.Host.Parent!;
        IDisposable room = hero.MakeRoom(Rect.Around(hero.Host.Position.AsVector2() + new Vector2(20, 40), new Vector2(60)));
        m_map.Game.Seconds(2);
        Assert.NotEqual(place.Position, hero.Host.Position);

        place.Position += new Vector3(-300, 900, 0);
        room.Dispose();
        m_map.Game.Seconds(3);

        Assert.Equal(place.Position, hero.Host.Position);
    }
}

namespace TavinWendle.Tests.Map;

public sealed class CameraTests : IDisposable
{
    private readonly TestMap m_map = new();

    private static TouchCameraControl Control => TestMap.Map.TouchCameraControl;

    private static Vector2 Center => new(Control.Host.Position.X, Control.Host.Position.Y);

    private PlayerHand Hand => new(m_map.Game);

    private static InputState Input => RunningGame.Single<InputState>();

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void A_drag_that_begins_on_a_pin_moves_the_map_and_opens_nothing()
    {
        m_map.Win("1");
        m_map.FinishRoad();
        Vector2 before = Center;
        LevelButton pin = MapController.GetLevelButton("2")!;
        Vector2 from = Camera.Main.ToScreen(pin.Host.Position);
        Vector3 grabbed = Camera.Main.ToWorld(from);

        Hand.Press(from);
        Hand.Carry(from + new Vector2(-150, 0));
        m_map.Game.Seconds(0.1);

        Vector3 now = Camera.Main.ToWorld(from + new Vector2(-150, 0));
        Assert.Equal(grabbed.X, now.X, 1.5f);
        Assert.NotEqual(before, Center);
        Hand.Release();
        m_map.Game.Seconds(1);
        Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
        Assert.Equal(nameof(Scenes.MapEngland), ScenesManager.Instance.GetCurrentMapScene().ToString());
    }

    /// <summary>A hand that slips still clicks; a little further on it drags, and the map goes as far as the hand.</summary>
    [Theory]
    [InlineData(13, 1, 0)]
    [InlineData(16, 0, 16)]
    [InlineData(40, 0, 40)]
    public void A_level_opens_only_for_a_click(float pixels, int windows, float way)
    {
        m_map.Win("1");
        m_map.FinishRoad();
        Vector2 before = Camera.Main.ToScreen(Vector3.Zero);
        Vector2 pin = Camera.Main.ToScreen(MapController.GetLevelButton("2")!.Host.Position);

        Hand.Drag(pin, pin - new Vector2(pixels, 0));
        m_map.Game.Seconds(1);

        Assert.Equal(windows, DialogsController.Instance.GetCountDialogs());
        Assert.InRange(Vector2.Distance(before, Camera.Main.ToScreen(Vector3.Zero)), way * 0.7f, way * 3);
    }

    [Fact]
    public void The_view_stays_close_only_as_long_as_somebody_speaks_there()
    {
        m_map.Win("1");
        m_map.FinishRoad();
        float usual = Camera.Main.Size;
        SceneObject tree = new("tree") { Position = new Vector3(-300, 200, 0) };
        MapDialogDefText words = new() { Near = true, Text = "story.sailor.taken" };
        tree.Add(words);

        words.Show();
        m_map.Game.Seconds(1.5);
        Assert.InRange(Camera.Main.Size, 1, usual * 0.9f);
        Assert.True(CameraUtils.CameraViewRect.Contains(tree.Position.AsVector2()));

        TestMap.Bubble!.OnTouchBegan(new Vector3(9999, 9999, 0));
        m_map.Game.Seconds(3);
        Assert.Equal(usual, Camera.Main.Size, 0.5f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_speaks_near_the_next_level_leaves_it_in_view(bool speaksOfSomethingElse)
    {
        Screen.Resize(576, 1024);
        m_map.Win("1");
        m_map.FinishRoad();
        Vector3 level = MapController.GetLevelButton("2")!.Host.Position;
        SceneObject tree = new("tree") { Position = level + new Vector3(300, 300, 0) };
        MapDialogDefText words = new() { Text = "story.sailor.taken", View = speaksOfSomethingElse ? new SceneObject("cat") { Position = tree.Position } : null };
        tree.Add(words);

        words.Show();
        m_map.Game.Seconds(1.5);

        Rect pin = Rect.Around(level.AsVector2(), new Vector2(90, 80));
        Assert.Equal(pin, pin.Intersect(CameraUtils.CameraViewRect));
    }

    [Fact]
    public void What_the_hero_speaks_of_is_seen_with_him()
    {
        Screen.Resize(576, 1024);
        m_map.Win("6");
        m_map.FinishRoad();
        Rect hero = TestMap.Map.PlayerAvatar.Body;
        SceneObject tree = new("tree") { Position = new Vector3(hero.Center - new Vector2(260, 0), 0) };
        MapDialogDefText words = new() { Text = "Sawmill.QuestBubble", At = "hero" };
        tree.Add(words);
        m_map.Game.Frame();

        words.Show();
        m_map.Game.Seconds(1.5);

        Rect both = hero.Union(Rect.Around(tree.Position.AsVector2(), new Vector2(100)));
        Assert.Equal(both, both.Intersect(CameraUtils.CameraViewRect));
    }

    [Fact]
    public void The_view_glides_on_after_a_drag_and_never_leaves_the_map()
    {
        Vector2 middle = Screen.Size / 2;
        foreach (Vector2 way in (ReadOnlySpan<Vector2>)[new(0, -400), new(-250, 0), new(0, 450), new(250, 0)])
        {
            for (int i = 0; i < 12; i++)
            {
                Hand.Drag(middle - way / 2, middle + way / 2);
                Vector2 released = Center;
                m_map.Game.Seconds(0.3);
                AssertInsideLand();
                if (i == 0 && way.Y < 0)
                {
                    Assert.True(Center.Y > released.Y + 50, "it stops at once");
                }
            }
        }
    }

    [Theory]
    [InlineData(40, 80, 115)]
    [InlineData(300, 540, 660)]
    public void However_few_frames_there_are_the_map_glides_as_far_as_it_was_thrown(float pixels, float least, float most)
    {
        foreach (int frames in new[] { 60, 30, 12 })
        {
            Control.ScrollToPositionInWorld(Vector3.Zero, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
            m_map.Game.Seconds(0.1);
            Vector2 before = Camera.Main.ToScreen(Vector3.Zero);

            new PlayerHand(m_map.Game) { FrameLength = 1.0 / frames }.Drag(Screen.Size / 2, (Screen.Size / 2) + new Vector2(0, pixels));
            m_map.Game.Seconds(2);

            Assert.InRange(Vector2.Distance(before, Camera.Main.ToScreen(Vector3.Zero)), least, most);
        }
    }

    [Fact]
    public void Two_clicks_that_have_nothing_to_do_with_each_other_leave_the_view_as_it_is()
    {
        float size = Camera.Main.Size;
        PlayerHand hand = new(m_map.Game) { FrameLength = 1.0 / 6 };
        hand.Click(Screen.Size / 2);
        hand.Click(Screen.Size / 2);
        m_map.Game.Seconds(2);

        Assert.Equal(size, Camera.Main.Size);
    }

    [Fact]
    public void The_wheel_and_a_double_click_zoom_around_the_pointer()
    {
        Control.ScrollToPositionInWorld(Vector3.Zero, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
        Vector2 pointer = Screen.Size * new Vector2(0.3f, 0.6f);
        Input.MovePointer(pointer);
        m_map.Game.Frame();
        float size = Camera.Main.Size;
        Vector3 under = Camera.Main.ToWorld(pointer);

        Input.TurnWheel(-1);
        m_map.Game.Seconds(0.5);

        Assert.Equal(size + 60, Camera.Main.Size, 3f);
        Assert.True(Vector3.Distance(under, Camera.Main.ToWorld(pointer)) < 2);

        m_map.Game.Seconds(1);
        Click(pointer);
        Click(pointer);
        m_map.Game.Seconds(2);
        float afterFirst = Camera.Main.Size;
        Click(pointer);
        Click(pointer);
        m_map.Game.Seconds(2);
        Assert.Equal([Control.MinZoom, Control.MapHeight / 2], new[] { afterFirst, Camera.Main.Size }.Order().Select(static one => MathF.Round(one)));
    }

    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1536, 768)]
    public void In_a_wide_window_the_wheel_scrolls_the_map_both_ways(int width, int height)
    {
        Screen.Resize(width, height);
        m_map.Game.Frame();
        Control.ScrollToPositionInWorld(Vector3.Zero, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
        Vector2 start = Center;
        Input.MovePointer(Screen.Size * 0.3f);

        Input.TurnWheel(1);
        m_map.Game.Seconds(1);
        Assert.InRange(Center.Y, start.Y + 60, start.Y + 200);

        Input.TurnWheel(-1);
        m_map.Game.Seconds(1);
        Assert.Equal(start.X, Center.X, 0.1f);
        Assert.Equal(start.Y, Center.Y, 1f);
    }

    [Fact]
    public void The_wheel_works_after_a_press_that_led_the_view_away()
    {
        Screen.Resize(1366, 768);
        Hand.Press(Screen.Size * 0.3f);
        m_map.Game.Seconds(0.1);
        Control.ScrollToPositionInWorld(Vector3.Zero, animated: true, 0.5f, null, ZoomState.Def, doNotForceZoom: true);
        m_map.Game.Seconds(0.1);
        Hand.Release();
        m_map.Game.Seconds(1);
        Vector2 start = Center;

        Input.TurnWheel(1);
        m_map.Game.Seconds(1);
        Assert.InRange(Center.Y, start.Y + 60, start.Y + 200);
    }

    /// <summary>Near the edge of the land the view still moves away from it while the hand is down.</summary>
    [Fact]
    public void A_click_counts_although_the_wheel_has_just_been_turned()
    {
        m_map.Win("1");
        m_map.FinishRoad();
        LevelButton level = MapController.GetLevelButton("2")!;
        Control.ScrollToPositionInWorld(level.Host.Position, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
        Input.MovePointer(Screen.Size * 0.9f);
        Input.TurnWheel(-3);
        m_map.Game.Seconds(0.1);

        Hand.Press(Camera.Main.ToScreen(level.Host.Position));
        m_map.Game.Seconds(0.1);
        Hand.Release();

        Assert.Equal(1, DialogsController.Instance.GetCountDialogs());
    }

    /// <summary>A slow machine hears several turns in one frame.</summary>
    [Fact]
    public void Each_notch_of_the_wheel_zooms()
    {
        Control.ScrollToPositionInWorld(Vector3.Zero, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
        float size = Camera.Main.Size;

        Input.TurnWheel(-1);
        Input.TurnWheel(-1);
        m_map.Game.Seconds(1);

        Assert.Equal(size + 120, Camera.Main.Size, 3f);
    }

    [Fact]
    public void Each_turn_of_the_wheel_zooms_around_the_place_where_the_pointer_is_now()
    {
        Control.ScrollToPositionInWorld(Vector3.Zero, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
        Input.MovePointer(Screen.Size * 0.3f);
        Input.TurnWheel(-1);
        m_map.Game.Seconds(0.1);
        Click(Screen.Size * 0.3f);
        m_map.Game.Seconds(1);
        Vector2 pointer = Screen.Size * 0.6f;
        Input.MovePointer(pointer);
        m_map.Game.Frame();
        Vector3 under = Camera.Main.ToWorld(pointer);

        Input.TurnWheel(-1);
        m_map.Game.Seconds(0.5);

        Assert.True(Vector3.Distance(under, Camera.Main.ToWorld(pointer)) < 2);
    }

    [Fact]
    public void The_wheel_goes_on_from_where_a_click_has_stopped_the_zoom()
    {
        Vector2 middle = Screen.Size / 2;
        Click(middle);
        Click(middle);
        m_map.Game.Seconds(0.7);
        Click(middle);
        m_map.Game.Seconds(0.5);
        float stopped = Camera.Main.Size;
        Assert.InRange(stopped, Control.MinZoom + 100, Control.MapHeight / 2 - 100);

        Input.TurnWheel(1);
        m_map.Game.Seconds(0.5);

        Assert.Equal(stopped - 60, Camera.Main.Size, 3f);
    }

    [Fact]
    public void A_wide_window_shows_nothing_beyond_the_map_while_the_camera_is_led()
    {
        Screen.Resize(1920, 1080);
        Control.ScrollToPositionInWorld(new Vector3(900, 900, 0), animated: true, 1, null, ZoomState.Min, doNotForceZoom: false);
        for (int i = 0; i < 60; i++)
        {
            m_map.Game.Frame();
            AssertInsideLand();
        }
    }

    [Fact]
    public void The_last_of_several_scrolls_leads_and_a_new_shape_of_the_window_shows_nothing_beyond_the_map()
    {
        Control.ScrollToPositionInWorld(new Vector3(0, 900, 0), animated: true, 3, null, ZoomState.Max, doNotForceZoom: false);
        m_map.Game.Seconds(0.2);
        Control.ScrollToPositionInWorld(new Vector3(-900, -900, 0), animated: true, 1, null, ZoomState.Def, doNotForceZoom: false);
        for (int i = 0; i < 120; i++)
        {
            Screen.Resize(600, i % 40 < 20 ? 960 : 1200);
            m_map.Game.Frame();
            AssertInsideLand();
        }
        Assert.False(Control.IsAutoFocus);
        Assert.Equal(640, Camera.Main.ViewSize.X, 0.1f);
        Assert.Equal(new Vector2(-Control.MapWidth / 2 - Control.RoomForTasks, -Control.MapHeight / 2), Center - Camera.Main.ViewSize / 2);

        Control.Enabled = false;
        Screen.Resize(600, 960);
        m_map.Game.Frame();
        Assert.Equal(640, Camera.Main.ViewSize.X, 0.1f);
    }

    [Theory]
    [InlineData(90, 0.5)]
    [InlineData(720, 2)]
    public void A_scroll_takes_as_long_as_its_way(float distance, double seconds)
    {
        Control.ScrollToPositionInWorld(new Vector3(0, -360, 0), animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);

        Control.ScrollToPositionInWorld(new Vector3(0, distance - 360, 0), animated: true, 0, null, ZoomState.Def, doNotForceZoom: true);

        Assert.Equal(seconds, m_map.Game.Until(static () => !Control.IsAutoFocus), 0.05);
        Assert.Equal(distance - 360, Center.Y, 0.01f);
    }

    [Fact]
    public void Whoever_makes_the_window_narrower_still_sees_the_hero()
    {
        m_map.Win("1");
        m_map.FinishRoad();
        Vector3 hero = TestMap.Map.PlayerAvatar.Host.Position;
        Screen.Resize(1920, 1080);
        m_map.Game.Frame();
        Control.ScrollToPositionInWorld(hero + new Vector3(700, 0, 0), animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
        m_map.Game.Frame();

        Screen.Resize(576, 1024);
        m_map.Game.Frame();

        Assert.True(Rect.Around(Center, Camera.Main.ViewSize).Contains(new Vector2(hero.X, hero.Y)), $"{hero} is outside of the view around {Center}");
    }

    private static void AssertInsideLand()
    {
        Rect land = new Rect(-Control.MapWidth / 2 - Control.RoomForTasks, -Control.MapHeight / 2, Control.MapWidth + Control.RoomForTasks, Control.MapHeight).Grow(0.01f);
        Rect view = Rect.Around(Center, Camera.Main.ViewSize);
        Assert.True(land.Contains(new(view.X, view.Y)) && land.Contains(new(view.Right, view.Top)), $"{view} is outside {land}");
    }

    private void Click(Vector2 at)
    {
        Hand.Click(at);
        m_map.Game.Seconds(0.05);
    }
}

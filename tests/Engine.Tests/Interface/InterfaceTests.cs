namespace TavinWendle.Tests;

public class InterfaceTests
{
    [Theory]
    [InlineData(300, 30)]
    [InlineData(40, 20)]
    public void Corners_of_a_sliced_picture_shrink_only_when_they_must(float width, float corner)
    {
        using Studio studio = new();
        Image image = Studio.Box<Image>(Studio.Canvas().Host, width, width);
        image.Sprite = studio.Paint(Color.White, 100, new Borders(30, 30, 30, 30));
        image.Kind = ImageKind.Sliced;
        studio.Game.Frame();

        Quads quads = image.Item.In(Camera.Main.Slot).Quads;
        float pixels = quads.Vertices[1].At.X - quads.Vertices[0].At.X;
        Assert.Equal(corner, pixels / quads.PixelsPerUnit, 0.01f);
    }

    [Fact]
    public void A_wide_bubble_keeps_the_point_at_its_lower_edge()
    {
        using Studio studio = new();
        Image image = Studio.Box<Image>(Studio.Canvas().Host, 300, 100);
        image.Sprite = studio.Paint(Color.White, 100, new Borders(20, 20, 20, 40)) with { Pivot = new Vector2(0.5f, 0.05f) };
        image.Kind = ImageKind.Sliced;
        studio.Game.Frame();

        Quads quads = image.Item.In(Camera.Main.Slot).Quads;
        float[] edges = [.. quads.Vertices.Take(quads.Count * 4).Select(vertex => vertex.At.X / quads.PixelsPerUnit).Distinct().Order()];
        Assert.Equal([20, 115, 30, 115, 20], edges.Zip(edges.Skip(1), (from, to) => MathF.Round(to - from)).Where(width => width > 0));
    }

    /// <summary>Too much of it on a few pixels would blur into what lies beside the picture.</summary>
    [Fact]
    public void A_nearly_empty_bar_shows_only_a_little_of_its_middle()
    {
        using Studio studio = new();
        Image bar = Studio.Box<Image>(Studio.Canvas().Host, 400, 100);
        bar.Sprite = studio.Paint(Color.White, 100, new Borders(20, 0, 20, 0));
        bar.Kind = ImageKind.FilledFromLeft;
        bar.Fill = 0.11f;
        studio.Game.Frame();

        Vertex[] middle = bar.Item.In(Camera.Main.Slot).Quads.Vertices[4..8];
        Assert.Equal(0.08f, middle.Max(static vertex => vertex.Uv.X) - middle.Min(static vertex => vertex.Uv.X), 0.001f);
    }

    [Fact]
    public void A_row_leaves_out_what_is_ignored()
    {
        using Studio studio = new();
        Row row = Studio.Box<Row>(Studio.Canvas().Host, 10, 50);
        row.Spacing = -12;
        row.Padding = new Padding(5);
        row.Host.Add<FitContent>().Height = false;
        Image first = Studio.Box<Image>(row.Host, 40, 20);
        Studio.Box<LayoutItem>(row.Host, 30, 20).Ignore = true;
        Image last = Studio.Box<Image>(row.Host, 60, 20);

        Layout.Now(row.Host.Rect!);

        Assert.Equal(98, row.Host.Rect!.FullSize.X);
        Assert.Equal(-49 + 5 + 20, first.Host.LocalPosition.X);
        Assert.Equal(49 - 5 - 30, last.Host.LocalPosition.X);
    }

    [Fact]
    public void A_bubble_grows_with_its_text()
    {
        using Studio studio = new();
        Column bubble = Studio.Box<Column>(Studio.Canvas().Host, 10, 10);
        bubble.Padding = new Padding(20);
        bubble.Host.Add<FitContent>();
        Text text = Studio.Box<Text>(bubble.Host, 10, 10);
        text.Host.Add<FitContent>().MaxWidth = 200;
        text.Value = "No coins, no roofs.";
        studio.Game.Frame();
        Vector2 small = bubble.Host.Rect!.FullSize;
        text.Value = "No coins, no roofs. Light it up, and be quick about it!";
        studio.Game.Frame();

        Vector2 large = bubble.Host.Rect!.FullSize;
        Assert.True(large.Y > small.Y + 20, $"{small} {large}");
        Assert.InRange(large.X, 100, 240);
        Assert.Equal(text.PreferredSize.Y + 40, large.Y, 0.1f);
    }

    [Fact]
    public void A_box_follows_its_parent_and_its_own_moves()
    {
        using Studio studio = new();
        Image panel = Studio.Box<Image>(Studio.Canvas().Host, 400, 200);
        Image close = Studio.Box<Image>(panel.Host, 20, 20);
        close.Rect.AnchorMin = close.Rect.AnchorMax = Vector2.One;
        close.Rect.AnchoredPosition = new Vector2(-10, -10);
        Assert.Equal(new Vector3(190, 90, 0), close.Host.LocalPosition);

        close.Host.LocalPosition += new Vector3(0, 5, 0);
        panel.Rect.Size = new Vector2(500, 200);
        Assert.Equal(new Vector2(-10, -5), close.Rect.AnchoredPosition);
        Assert.Equal(new Vector3(240, 95, 0), close.Host.LocalPosition);

        Image copy = panel.Host.Copy(panel.Host.Parent).GetComponent<Image>()!;
        Assert.Equal(new Vector3(240, 95, 0), copy.Host.Children[0].LocalPosition);
    }

    [Fact]
    public void A_toggle_calls_for_changes_only_and_one_of_a_group_is_on()
    {
        using Studio studio = new();
        SceneObject canvas = Studio.Canvas().Host;
        ToggleGroup group = canvas.Add<ToggleGroup>();
        Toggle toggle = Studio.Box<Toggle>(canvas, 10, 10);
        List<bool> heard = [];
        toggle.Changed.Add(heard.Add);
        toggle.IsOn = true;
        toggle.IsOn = true;
        toggle.IsOn = false;
        Assert.Equal([true, false], heard);

        Toggle other = Studio.Box<Toggle>(canvas, 10, 10);
        toggle.Group = other.Group = group;
        toggle.IsOn = true;
        toggle.IsOn = false;
        Assert.True(toggle.IsOn);
        other.IsOn = true;
        Assert.False(toggle.IsOn);
        Assert.True(other.IsOn);
    }

    [Fact]
    public void A_button_is_clicked_by_the_pointer_where_nothing_covers_it()
    {
        using Studio studio = new();
        SceneObject canvas = Studio.Canvas().Host;
        CanvasGroup group = canvas.Add<CanvasGroup>();
        Button button = Studio.Box<Image>(canvas, 100, 100).Host.Add<Button>();
        int clicks = 0;
        button.Clicked.Add(() => clicks++);

        Click(studio, 0, 0);
        Click(studio, 200, 0);
        Assert.Equal(1, clicks);

        Image cover = Studio.Box<Image>(canvas, 50, 50);
        Click(studio, 0, 0);
        Assert.Equal(2, clicks);
        cover.TakesPointer = true;
        Click(studio, 0, 0);
        Assert.Equal(2, clicks);

        group.Interactable = false;
        Click(studio, 40, 40);
        button.Press();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_button_gives_way_in_the_frame_in_which_it_is_pressed()
    {
        using Studio studio = new();
        Button button = Studio.Box<Image>(Studio.Canvas().Host, 100, 100).Host.Add<Button>();
        studio.Game.Frame();
        new PlayerHand(studio.Game).Press(At(0, 0));
        Assert.InRange(button.Squeeze, 0.9f, 0.99f);
    }

    [Fact]
    public void Touch_areas_hear_the_drag_to_its_end_and_lie_below_the_interface()
    {
        using Studio studio = new();
        Ear far = Area(0);
        Ear near = Area(-8.3f);
        PlayerHand hand = new(studio.Game);
        hand.Press(At(0, 0));
        hand.Move(At(250, 0));
        hand.Release();
        studio.Game.Frame();
        Assert.Equal(["pressed 0", "dragged 250", "released 250"], near.Heard);
        Assert.Empty(far.Heard);

        Studio.Box<Touchable>(Studio.Canvas().Host, 50, 50);
        Click(studio, 0, 0);
        Assert.Equal(3, near.Heard.Count);
    }

    [Fact]
    public void Pieces_in_a_drawer_are_touched_where_the_drawer_shows_them()
    {
        using Studio studio = new();
        ScrollView drawer = Studio.Box<Touchable>(Studio.Canvas().Host, 100, 100).Host.Add<ScrollView>();
        drawer.Host.Add<Crop>();
        UiRect content = Studio.Box<UiRect>(drawer.Host, 500, 100);
        drawer.Content = content;
        drawer.Horizontal = true;
        (Ear shown, Ear hidden) = (Area(0), Area(0));
        shown.Host.SetParent(content.Host, keepPlace: false);
        hidden.Host.SetParent(content.Host, keepPlace: false);
        hidden.Host.Position = new Vector3(200, 0, 0);

        PlayerHand hand = new(studio.Game);
        hand.Press(At(0, 0));
        hand.Move(At(30, 0));
        hand.Release();
        Click(studio, 200, 0);

        Assert.Equal(["pressed 0", "dragged 30", "released 30"], shown.Heard);
        Assert.Empty(hidden.Heard);
        Assert.True(content.Host.LocalPosition.X > 20);
    }

    [Fact]
    public void Dragging_a_list_scrolls_it_and_is_no_click()
    {
        using Studio studio = new();
        ScrollView scroll = Studio.Box<ScrollView>(Studio.Canvas().Host, 200, 200);
        Image content = Studio.Box<Image>(scroll.Host, 200, 600);
        scroll.Content = content.Rect;
        Button button = content.Host.Add<Button>();
        int clicks = 0;
        button.Clicked.Add(() => clicks++);
        scroll.Position = Vector2.One;
        Assert.Equal(100, content.Host.LocalPosition.Y + 300);

        PlayerHand hand = new(studio.Game);
        hand.Press(At(0, -50));
        hand.Move(At(0, 50));
        studio.Game.Seconds(0.2);
        hand.Release();
        studio.Game.Seconds(1);
        Assert.Equal(0, clicks);
        Assert.InRange(scroll.Position.Y, 0.01f, 0.8f);

        scroll.Position = Vector2.Zero;
        hand.Press(At(0, -50));
        hand.Move(At(0, 50));
        Assert.True(scroll.Position.Y < 0);
        hand.Release();
        studio.Game.Seconds(2);
        Assert.Equal(0, scroll.Position.Y, 0.001f);
    }

    /// <summary>The player has let go of nothing himself.</summary>
    [Fact]
    public void A_window_that_loses_the_focus_clicks_nothing()
    {
        using Studio studio = new();
        Button button = Studio.Box<Button>(Studio.Canvas().Host, 100, 100);
        button.Host.Add<Image>();
        Ear ear = button.Host.Add<Ear>();
        int clicks = 0;
        button.Clicked.Add(() => clicks++);

        new PlayerHand(studio.Game).Press(At(0, 0));
        RunningGame.Single<InputState>().LetGo();
        studio.Game.Frame();
        studio.Game.Frame();
        Assert.Equal((0, ControlState.Highlighted), (clicks, button.State));
        Assert.Equal(["pressed 0"], ear.Heard);

        Click(studio, 0, 0);
        Assert.Equal(1, clicks);
    }

    private static Ear Area(float z)
    {
        SceneObject thing = Studio.Node("area", null, 0, 0, z);
        thing.Add<TouchArea>();
        return thing.Add<Ear>();
    }

    private static Vector2 At(float x, float y) => Camera.Main.ToScreen(new Vector3(x, y, 0));

    private static void Click(Studio studio, float x, float y) => new PlayerHand(studio.Game).Click(At(x, y));

    private sealed class Ear : Component, ITouched
    {
        public List<string> Heard { get; } = [];

        public void OnPressed(Vector3 at) => Heard.Add($"pressed {at.X:0}");

        public void OnDragged(Vector3 at) => Heard.Add($"dragged {at.X:0}");

        public void OnReleased(Vector3 at) => Heard.Add($"released {at.X:0}");
    }
}

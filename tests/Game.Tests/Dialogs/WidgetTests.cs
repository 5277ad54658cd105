namespace TavinWendle.Tests.Dialogs;

public class WidgetTests
{
    [Fact]
    public void Labels_of_a_group_share_the_size_of_the_longest_text()
    {
        using TestDialogs dialogs = new();
        SceneObject host = new("group");
        Text[] labels = [Label("Coins", host, 100), Label("A very long name for a few coins", host, 100), Label("Off", host, 100)];
        Array.ForEach(labels, static label => (label.AutoSize, label.MinSize) = (true, 5));
        labels[2].Host.Active = false;
        float smallest = labels[1].ShownSize;
        LabelGroup group = host.Add<LabelGroup>();
        group.Labels = [labels[0], null, labels[1], labels[2]];
        dialogs.Game.Frame();
        group.UpdateSize();

        Assert.InRange(smallest, 1, 39);
        Assert.Equal(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"<size={smallest}>Coins</size>"), labels[0].Value);
        Assert.Equal("Off", labels[2].Value);
    }

    [Theory]
    [InlineData("Ox", 300, "Ox", false)]
    [InlineData("Chapel", 60, null, true)]
    [InlineData("Chapel", 1, "...", true)]
    public void A_text_that_is_too_wide_is_cut_or_marked(string text, float width, string? shown, bool isMarked)
    {
        using TestDialogs dialogs = new();
        dialogs.Game.ExpectsErrors = true;
        SceneObject host = new("box");
        host.Add<UiRect>().Size = new Vector2(width, 40);
        SceneObject mark = new("mark", host);
        TextOverflowEllipsis overflow = host.Add<TextOverflowEllipsis>();
        overflow.TextObject = Label(text, host, width);
        overflow.Ellipsis = mark;
        Text cut = Label(text, host, width);
        cut.Host.Add<TextTruncExt>();
        float wanted = overflow.TextObject.PreferredSize.X;
        dialogs.Game.Frame();

        Assert.Equal(isMarked, mark.Active);
        Assert.Equal(isMarked ? wanted / 2 : 0, mark.LocalPosition.X);
        Assert.Equal(shown ?? cut.Value, cut.Value);
        Assert.EndsWith(isMarked ? "..." : text, cut.Value);
        Assert.True(cut.PreferredSize.X <= width || cut.Value == "...");
        Assert.Equal(isMarked, dialogs.Game.TakeErrors().Count > 0);
    }

    [Theory]
    [InlineData(1366, 768, true)]
    [InlineData(576, 1024, false)]
    public void A_panel_is_larger_in_a_wide_window_and_waits_out_of_view(int width, int height, bool isLarger)
    {
        using TestDialogs dialogs = new();
        Screen.Resize(width, height);
        SceneObject panel = DialogGeneric2.CreateCanvasAndCreateDialog("Dialogs/DialogCredits");
        float top = panel.Parent!.Rect!.FullSize.Y / 2;
        float half = panel.Rect!.FullSize.Y * panel.Scale.Y / 2;

        Assert.Equal(isLarger, panel.Scale.Y > 1);
        Assert.InRange(half, 0, top);
        Assert.True(panel.LocalPosition.Y - half > top);
        dialogs.Game.Seconds(2);
        Assert.Equal(0, panel.LocalPosition.Y, 0.5f);
    }

    [Fact]
    public void A_list_brings_an_entry_into_view_until_the_finger_stops_it()
    {
        using TestDialogs dialogs = new();
        SceneObject view = new("list");
        view.Add<UiRect>().Size = new Vector2(400, 300);
        UiRect content = Box("content", view, 400, 1000);
        content.Pivot = new Vector2(0.5f, 1);
        ScrollView scroll = view.Add<ScrollView>();
        scroll.Content = content;
        UiRect[] entries = [.. Enumerable.Range(0, 3).Select(place => Box($"{place}", content.Host, 400, 100))];
        for (int i = 0; i < 3; i++)
        {
            entries[i].Host.LocalPosition = new Vector3(0, -50 - 400 * i, 0);
        }
        TKScrollToTargetController target = view.Add<TKScrollToTargetController>();

        target.ForceCenterOnItem(entries[0], new Vector2(0, -150));
        Assert.Equal(0, content.AnchoredPosition.Y);
        target.CenterOnItem(entries[1], new Vector2(0, -150), isAnimate: true, delay: 0.2f, duration: 1);
        dialogs.Game.Seconds(0.4);
        scroll.DragStarted.Call();
        float stopped = content.AnchoredPosition.Y;
        dialogs.Game.Frame();
        Assert.InRange(stopped, 1, 299);
        Assert.Equal(stopped, content.AnchoredPosition.Y);
    }

    [Fact]
    public void A_strip_follows_the_finger_glides_on_and_stays_within_its_bounds()
    {
        using TestDialogs dialogs = new();
        SceneObject host = new("view");
        host.Add<UiRect>().Size = new Vector2(300, 200);
        host.Add<Image>().TakesPointer = true;
        SelectedScrollView view = host.Add<SelectedScrollView>();
        view.Container = Box("strip", host, 1000, 200).Host;
        SelectedScrollItemView[] entries = [.. Enumerable.Range(0, 5).Select(place =>
        {
            SelectedScrollItemView entry = Box($"{place}", view.Container, 200, 200).Host.Add<SelectedScrollItemView>();
            entry.Host.LocalPosition = new Vector3(200 * (place - 2), 0, 0);
            entry.View = new SceneObject("picture", entry.Host);
            entry.Init(view);
            return entry;
        })];
        view.Init(entries[2]);
        dialogs.Game.Frame();
        Assert.Equal([false, true, true, false, false], entries.Select(static entry => entry.View.Active));

        Drag(dialogs, from: 0, to: -90);
        float released = view.Container.LocalPosition.X;
        dialogs.Game.Seconds(1);
        Assert.InRange(released, -115, -90);
        Assert.InRange(view.Container.LocalPosition.X, -499, -100);

        Drag(dialogs, from: 140, to: -140);
        Drag(dialogs, from: 140, to: -140);
        dialogs.Game.Seconds(1);
        Assert.InRange(view.Container.LocalPosition.X, -500, -400);
        Assert.True(entries[4].View.Active);
    }

    [Fact]
    public void Pictures_in_a_dialog_are_sorted_with_its_canvas()
    {
        using TestDialogs dialogs = new();
        TestDialogs.Box();
        DialogMessageBox box = TestDialogs.Box();
        dialogs.Game.Seconds(1.2);
        SceneObject top = new("top");
        SpriteRenderer below = new SceneObject("below", top).Add<SpriteRenderer>();
        SortingLayerOffsetRootCanvas sorting = top.Add<SortingLayerOffsetRootCanvas>();
        sorting.SortingOffset = 3;
        sorting.IsRecursive = true;
        dialogs.Game.Frame();
        Assert.Equal(0, below.Order);

        top.SetParent(box.Host, keepPlace: false);
        dialogs.Game.Frame();

        Assert.Equal((223, "Dialogs"), (below.Order, below.Layer));
    }

    private static void Drag(TestDialogs dialogs, float from, float to) => new Mouse(dialogs.Game).Drag(new Vector3(from, 0, 0), new Vector3(to, 0, 0));

    private static UiRect Box(string name, SceneObject parent, float width, float height)
    {
        UiRect box = new SceneObject(name, parent).Add<UiRect>();
        box.Size = new Vector2(width, height);
        return box;
    }

    private static Text Label(string words, SceneObject parent, float width)
    {
        SceneObject host = new("label", parent);
        host.Add<UiRect>().Size = new Vector2(width, 50);
        Text label = host.Add<Text>();
        label.FontSize = 40;
        label.Value = words;
        return label;
    }
}

namespace TavinWendle.Tests;

public class LifeTests
{
    private sealed class Diary : Component
    {
        public static List<string> Lines { get; } = [];

        protected override void OnCreated() => Lines.Add($"created {Host.Name}");

        protected override void OnEnabled() => Lines.Add($"enabled {Host.Name}");

        protected override void OnStarted() => Lines.Add($"started {Host.Name}");

        protected override void OnFrame() => Lines.Add($"frame {Host.Name}");

        protected override void OnDisabled() => Lines.Add($"disabled {Host.Name}");

        protected override void OnDestroyed() => Lines.Add($"destroyed {Host.Name}");
    }

    private sealed class TwoDiaries : ISceneSource, ISceneWork
    {
        public float Progress => 1;

        public ISceneWork? Open(string name) => name == "Two" ? this : null;

        public IReadOnlyList<SceneObject> Build() => [.. new[] { "A", "B" }.Select(name =>
        {
            SceneObject draft = SceneObject.Draft(name);
            draft.Add<Diary>();
            return draft;
        })];
    }

    [Fact]
    public void Hooks_come_in_rounds_and_in_the_order_of_the_tree()
    {
        using HeadlessGame game = new();
        Diary.Lines.Clear();
        Scene.Source = new TwoDiaries();
        Scene.Loaded += _ => Diary.Lines.Add("loaded");

        Scene.Load("Two");
        game.Frame();
        game.Frame();

        Assert.Equal(
            ["created A", "created B", "enabled A", "enabled B", "loaded", "started A", "started B", "frame A", "frame B"],
            Diary.Lines);

        Diary.Lines.Clear();
        Scene.Find("A")!.Destroy();
        Assert.Null(Scene.Find("A"));
        Assert.Equal(["disabled A"], Diary.Lines);
        game.Frame();
        Assert.Equal(["disabled A", "frame B", "destroyed A"], Diary.Lines);
    }

    [Fact]
    public void What_a_long_frame_makes_has_started_before_its_first_delayed_call()
    {
        using HeadlessGame game = new();
        Diary.Lines.Clear();
        Tweens.After(0.05f, static () => new SceneObject("dialog").Add<Diary>().Later(0, static () => Diary.Lines.Add("shown")));

        game.Frame(0.4);

        Assert.Equal(["created dialog", "enabled dialog", "started dialog", "shown"], Diary.Lines);
    }

    private sealed class ShortLived : Component
    {
        protected override void OnCreated() => Host.Destroy();

        protected override void OnEnabled() => throw new InvalidOperationException("it is gone");

        protected override void OnStarted() => throw new InvalidOperationException("it is gone");
    }

    [Fact]
    public void What_destroys_itself_at_once_is_never_seen()
    {
        using HeadlessGame game = new();
        SceneObject thing = new("second controller");
        thing.Add<ShortLived>();
        Assert.Null(Scene.Find<ShortLived>());
        Assert.False(thing.Exists());
        game.Frame();
    }

    [Fact]
    public void An_object_that_was_never_active_never_lived()
    {
        using HeadlessGame game = new();
        Diary.Lines.Clear();
        SceneObject draft = SceneObject.Draft("sleeper");
        draft.Active = false;
        draft.Add<Diary>();
        draft.ComeAlive();
        game.Frame();
        draft.Destroy();
        game.Frame();
        Assert.Empty(Diary.Lines);
    }

    private sealed class Card : Component
    {
        [Doc("Its own label.")] public SceneObject? Label { get; set; }
        [Doc("An icon that all cards share.")] public SceneObject? Icon { get; set; }
        [Doc("Its rows.")] public List<SceneObject> Rows { get; set; } = [];
        [Doc("What it costs.")] public int Price { get; set; }
        public int Clicks { get; set; }
    }

    [Fact]
    public void A_copy_points_to_its_own_parts_and_looks_like_the_original_now()
    {
        using HeadlessGame game = new();
        SceneObject icon = new("icon");
        SceneObject card = new("Card") { LocalPosition = new Vector3(3, 4, 5) };
        SceneObject label = new("label", card) { Active = false };
        Card part = card.Add<Card>();
        (part.Label, part.Icon, part.Price, part.Clicks) = (label, icon, 60, 7);
        part.Rows.Add(label);
        part.Enabled = false;

        SceneObject copy = card.Copy();
        Card made = copy.GetComponent<Card>()!;
        Assert.Equal(("Card(Clone)", 60, 0, false), (copy.Name, made.Price, made.Clicks, made.Enabled));
        Assert.Same(icon, made.Icon);
        Assert.Same(copy.Children[0], made.Label);
        Assert.Same(copy.Children[0], Assert.Single(made.Rows));
        Assert.False(made.Label!.Active);
        Assert.Equal(card.Position, copy.Position);
    }

    [Fact]
    public void A_new_parent_keeps_the_place_in_the_world_or_the_local_values()
    {
        using HeadlessGame game = new();
        SceneObject parent = new("parent") { Position = new Vector3(100, 50, 0), Scale = new Vector3(2, 2, 1), Rotation = new Vector3(0, 0, 90) };
        SceneObject child = new("child") { Position = new Vector3(10, 20, 1) };
        child.SetParent(parent, keepPlace: true);
        Assert.True(Vector3.Distance(new Vector3(10, 20, 1), child.Position) < 0.001f);
        Assert.Equal(0.5f, child.Scale.X, 0.001f);
        child.LocalPosition = new Vector3(10, 0, 0);
        Assert.True(Vector3.Distance(new Vector3(100, 70, 0), child.Position) < 0.001f);
        child.SetParent(null, keepPlace: false);
        Assert.Equal(new Vector3(10, 0, 0), child.Position);
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        private void Pause() => Heard.Add("pause");

        private void Show(int stage) => Heard.Add($"stage {stage}");
    }

    [Fact]
    public void Operations_are_called_by_their_name()
    {
        using HeadlessGame game = new();
        SceneObject thing = new("thing");
        Listener first = thing.Add<Listener>();
        Listener second = thing.Add<Listener>();
        Assert.True(thing.Send("Pause"));
        Assert.True(thing.Send("Show", "2"));
        Assert.False(thing.Send("Sing"));
        Assert.Equal(["pause", "stage 2"], first.Heard);
        Assert.Equal(first.Heard, second.Heard);
    }
}

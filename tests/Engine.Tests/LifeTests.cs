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
}

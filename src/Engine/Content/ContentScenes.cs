namespace TavinWendle.Engine;

/// <summary>Scenes from the loaded content.</summary>
public sealed class ContentScenes(Library library) : ISceneSource
{
    public ISceneWork? Open(string name) => library.HasScene(name) ? new Work(library, name) : null;

    private sealed class Work(Library library, string name) : ISceneWork
    {
        public float Progress => 1;

        public IReadOnlyList<SceneObject> Build() => library.BuildScene(name) ?? [];
    }
}

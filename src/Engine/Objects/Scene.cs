namespace TavinWendle.Engine;

/// <summary>The objects of the present scene and the way to the next one.</summary>
public static class Scene
{
    private static SceneTree Tree => RunningGame.Current.Tree;

    /// <summary>The name of the present scene.</summary>
    public static string Name => Tree.SceneName;

    /// <summary>Where scenes come from.</summary>
    public static ISceneSource? Source
    {
        get => Tree.Source;
        set => Tree.Source = value;
    }

    /// <summary>A new scene stands: its components are created and enabled, but not yet started.</summary>
    public static event Action<string> Loaded
    {
        add => Tree.LoadedListeners.Add(value);
        remove => Tree.LoadedListeners.Remove(value);
    }

    /// <summary>Changes with every change of the tree: whoever keeps a list of its objects asks it first.</summary>
    public static int Version => Tree.Version;

    /// <summary>The top objects of the scene, then the kept ones.</summary>
    public static IReadOnlyList<SceneObject> Tops => Tree.Tops.ToArray();

    /// <summary>The first active object of that name. "A/B" is the first active object A, then its child B.</summary>
    public static SceneObject? Find(string path)
    {
        string[] names = path.Split('/');
        SceneObject? found = All().FirstOrDefault(thing => thing.Name == names[0]);
        for (int i = 1; i < names.Length && found is not null; i++)
        {
            found = found.Children.FirstOrDefault(child => child.Active && child.Name == names[i]);
        }
        return found;
    }

    /// <summary>The first object of that name or path, inactive ones included.</summary>
    internal static SceneObject? FindAnywhere(string path)
    {
        string[] names = path.Split('/');
        SceneObject? found = Tree.Tops.Select(top => top.Find(names[0])).FirstOrDefault(static thing => thing is not null);
        for (int i = 1; i < names.Length && found is not null; i++)
        {
            found = found.Children.FirstOrDefault(child => child.Name == names[i]);
        }
        return found;
    }

    public static SceneObject? FindTagged(string tag) => All().FirstOrDefault(thing => thing.Tag == tag);

    public static IReadOnlyList<SceneObject> FindAllTagged(string tag) => All().Where(thing => thing.Tag == tag).ToArray();

    public static T? Find<T>() where T : class =>
        Tree.Tops.Select(static top => top.Find<T>()).FirstOrDefault(static found => found is not null);

    public static IReadOnlyList<T> FindAll<T>() where T : class
    {
        List<T> found = [];
        foreach (SceneObject top in Tree.Tops)
        {
            top.Collect(found, inactive: false);
        }
        return found;
    }

    /// <summary>Replaces the present scene once the new one is loaded and may be activated.</summary>
    public static SceneLoad Load(string name) => Tree.Load(name);

    private static IEnumerable<SceneObject> All() => Tree.Tops.SelectMany(ActiveBelow);

    private static IEnumerable<SceneObject> ActiveBelow(SceneObject thing) =>
        thing.Active ? thing.Children.SelectMany(ActiveBelow).Prepend(thing) : [];
}

/// <summary>Makes scenes by their names.</summary>
public interface ISceneSource
{
    /// <summary>Begins to load a scene, or answers nothing if there is none of that name.</summary>
    ISceneWork? Open(string name);
}

/// <summary>A scene on its way.</summary>
public interface ISceneWork
{
    /// <summary>From 0 to 1; with 1 it can be built.</summary>
    float Progress { get; }

    /// <summary>Once a frame, while it is not ready: does a part of the work.</summary>
    void GoOn()
    {
    }

    /// <summary>The top objects of the scene as drafts.</summary>
    IReadOnlyList<SceneObject> Build();
}

/// <summary>A scene change. Awaited by a routine, it ends when the new scene stands.</summary>
public sealed class SceneLoad : Wait
{
    private readonly ISceneWork? m_work;

    internal SceneLoad(string name, ISceneWork? work)
    {
        Name = name;
        m_work = work;
    }

    public string Name { get; }

    /// <summary>From 0 to 1.</summary>
    public float Progress => Done ? 1 : m_work?.Progress ?? 0;

    public bool Done { get; private set; }

    /// <summary>There is no scene of this name, or it could not be built.</summary>
    public bool Failed { get; private set; }

    /// <summary>Another scene was asked for before this one stood. That counts as failed too.</summary>
    public bool IsReplaced { get; private set; }

    /// <summary>While false, the loaded scene waits and the old one stays.</summary>
    public bool MayActivate { get; set; } = true;

    internal bool IsReady => m_work is not null && m_work.Progress >= 1 && MayActivate;

    internal override bool IsOver => Done || Failed;

    internal void GoOn()
    {
        if (m_work is { Progress: < 1 })
        {
            m_work.GoOn();
        }
    }

    internal IReadOnlyList<SceneObject> Build() => m_work!.Build();

    internal void Finish() => Done = true;

    internal void Fail() => Failed = true;

    internal void Replace() => Failed = IsReplaced = true;
}

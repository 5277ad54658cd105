namespace TavinWendle.Engine;

// The change from one scene to the next.
internal sealed partial class SceneTree
{
    private SceneLoad? m_load;

    public string SceneName { get; private set; } = "";
    public ISceneSource? Source { get; set; }
    public List<Action<string>> LoadedListeners { get; } = [];

    public SceneLoad Load(string name)
    {
        ISceneWork? work = null;
        try
        {
            work = Source?.Open(name);
        }
        catch (Exception error)
        {
            Log.Failure(error, Source, "Open");
        }
        SceneLoad load = new(name, work);
        if (work is null)
        {
            Log.Error($"there is no scene \"{name}\"");
            load.Fail();
            return load;
        }
        m_load?.Replace();
        m_load = load;
        return load;
    }

    /// <summary>True when the scene may take its place.</summary>
    private bool GoOn(SceneLoad load)
    {
        try
        {
            load.GoOn();
            return load.IsReady;
        }
        catch (Exception error)
        {
            Log.Failure(error, null, $"building the scene \"{load.Name}\"");
            m_load = null;
            load.Fail();
            return false;
        }
    }

    /// <summary>At the end of a frame: the old objects are gone before the new ones are built.</summary>
    public void SwapScene()
    {
        if (m_load is not { } load || !GoOn(load))
        {
            return;
        }
        m_load = null;
        while (m_scene.Count > 0)
        {
            m_scene[^1].Destroy();
        }
        BuryDestroyed();
        SceneName = load.Name;
        try
        {
            SceneObject.ComeAliveTogether(load.Build());
            load.Finish();
        }
        catch (Exception error)
        {
            Log.Failure(error, null, $"building the scene \"{load.Name}\"");
            load.Fail();
        }
        foreach (Action<string> listener in LoadedListeners.ToArray())
        {
            Guard.Run(listener, load.Name, null, "Loaded");
        }
    }
}

using System.Collections.Concurrent;
using System.Reflection;

namespace TavinWendle.Engine;

/// <summary>All living objects of one running game, and the lists by which their components are called.</summary>
internal sealed partial class SceneTree
{
    private readonly List<SceneObject> m_scene = [];
    private readonly List<SceneObject> m_kept = [];
    private readonly List<Component?> m_frames = [];
    private readonly List<Component?> m_lateFrames = [];
    private readonly List<Component> m_all = [];
    private readonly List<Component> m_toStart = [];
    private readonly Queue<Component> m_toBury = new();

    /// <summary>Changes with every change of the tree, of switches and of components.</summary>
    public int Version { get; private set; }

    public Routines Routines { get; } = new();

    /// <summary>The top objects: those of the scene first, then the kept ones.</summary>
    public IEnumerable<SceneObject> Tops => m_scene.Concat(m_kept);

    public List<SceneObject> TopOf(bool kept) => kept ? m_kept : m_scene;

    public void Changed() => Version++;

    public void Add(Component component)
    {
        m_all.Add(component);
        if (Overrides.Has(component, "OnFrame"))
        {
            m_frames.Add(component);
        }
        if (Overrides.Has(component, "OnLateFrame"))
        {
            m_lateFrames.Add(component);
        }
    }

    public void StartLater(Component component) => m_toStart.Add(component);

    public void StartAll()
    {
        // What a starting component makes starts too, until nothing is left.
        for (int i = 0; i < m_toStart.Count; i++)
        {
            m_toStart[i].Start();
        }
        m_toStart.Clear();
    }

    public void CallFrames() => CallEach(m_frames, Hook.Frame);

    public void CallLateFrames() => CallEach(m_lateFrames, Hook.LateFrame);

    public void CallPaused(bool paused) => CallAll(paused ? Hook.Paused : Hook.Resumed);

    public void CallQuit() => CallAll(Hook.Quit);

    public void BuryLater(Component component) => m_toBury.Enqueue(component);

    public void BuryDestroyed()
    {
        bool any = m_toBury.Count > 0;
        while (m_toBury.TryDequeue(out Component? component))
        {
            component.Call(Hook.Destroyed);
        }
        if (any)
        {
            m_all.RemoveAll(static component => component.IsGone);
        }
    }

    // What joins during the round is called from the next frame on.
    private static void CallEach(List<Component?> components, Hook hook)
    {
        int count = components.Count;
        bool hasGaps = false;
        for (int i = 0; i < count; i++)
        {
            Component component = components[i]!;
            if (component.IsGone)
            {
                components[i] = null;
                hasGaps = true;
            }
            else if (component.IsActive && component.IsStarted)
            {
                component.Call(hook);
            }
        }
        if (hasGaps)
        {
            components.RemoveAll(static component => component is null);
        }
    }

    // Only a component whose object was active once has ever lived, and so hears of pause and quit.
    private void CallAll(Hook hook)
    {
        foreach (Component component in m_all.ToArray())
        {
            if (!component.IsGone)
            {
                component.Call(hook);
            }
        }
    }

    /// <summary>Which classes have a frame hook of their own: the others are never called.</summary>
    private static class Overrides
    {
        private static readonly ConcurrentDictionary<(Type, string), bool> s_known = new();

        public static bool Has(Component component, string hook) =>
            s_known.GetOrAdd((component.GetType(), hook), static key =>
                key.Item1.GetMethod(key.Item2, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component));
    }
}

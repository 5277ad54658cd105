using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// Copies of one template that are used again and again. What is taken looks new, whatever was done to it before.
/// Pools and all their items end with the scene.
/// </summary>
public sealed class Pool
{
    private readonly Stack<SceneObject> m_parked = [];
    private readonly HashSet<SceneObject> m_taken = [];
    private readonly SceneObject m_host;
    private SceneObject? m_fresh;

    private Pool(SceneObject template)
    {
        Template = template;
        m_host = new SceneObject($"Pool {template.Name}", PoolHouse.Current.Host);
        m_host.Add(new PoolEnd(this));
    }

    public SceneObject Template { get; }

    /// <summary>How many copies wait to be taken.</summary>
    public int ParkedCount => m_parked.Count;

    /// <summary>The one pool of a template, made when it is first asked for.</summary>
    public static Pool Of(SceneObject template)
    {
        Dictionary<SceneObject, Pool> pools = PoolHouse.Current.Pools;
        if (!pools.TryGetValue(template, out Pool? pool))
        {
            pools[template] = pool = new Pool(template);
        }
        return pool;
    }

    /// <summary>Gives an item back to the pool that it came from.</summary>
    public static void GiveBack(SceneObject item)
    {
        if (PoolHouse.Current.Owners.TryGetValue(item, out Pool? owner))
        {
            owner.Return(item);
        }
        else if (item.Exists())
        {
            Log.Warning("given back to a pool, but it came from none", item.Path);
        }
    }

    /// <summary>Destroys all pools and everything that came from them.</summary>
    public static void DestroyAll()
    {
        foreach (Pool pool in PoolHouse.Current.Pools.Values.ToArray())
        {
            pool.Destroy();
        }
    }

    /// <summary>Makes copies in advance until so many are parked.</summary>
    public void Warm(int count)
    {
        while (m_parked.Count < count)
        {
            m_parked.Push(Make());
        }
    }

    /// <summary>The place is that below the parent, or in the world without one.</summary>
    public SceneObject Take(SceneObject? parent = null, Vector3 at = default)
    {
        SceneObject? item = null;
        while (item is null && m_parked.TryPop(out SceneObject? parked))
        {
            item = parked.OrNone();
        }
        item ??= Make();
        m_taken.Add(item);
        if (m_fresh is not null)
        {
            FreshLook.Restore(m_fresh, item);
        }
        item.SetParent(parent, keepPlace: false);
        item.LocalPosition = at;
        item.Active = true;
        m_fresh ??= item.CopyDraft();
        foreach (IPoolItem part in item.FindAll<IPoolItem>(inactive: true))
        {
            Guard.Run(part.OnFastInstantiate, part, nameof(IPoolItem.OnFastInstantiate));
        }
        return item;
    }

    public void Return(SceneObject item)
    {
        if (Forget(item))
        {
            m_taken.Remove(item);
            return;
        }
        if (!m_taken.Contains(item))
        {
            if (PoolHouse.Current.Owners.TryGetValue(item, out Pool? owner) && owner != this)
            {
                owner.Return(item);
                return;
            }
            Log.Warning("given back to its pool, but not taken from it", item.Path);
            return;
        }
        m_taken.Remove(item);
        foreach (IPoolItem part in item.FindAll<IPoolItem>(inactive: true))
        {
            if (FindOwnerOfGuest(part, item) is null)
            {
                Guard.Run(part.OnFastDestroy, part, nameof(IPoolItem.OnFastDestroy));
            }
        }
        // A light that was hung on it, for instance, would shine on whoever takes it next.
        foreach (IPoolItem part in item.FindAll<IPoolItem>(inactive: true).ToArray())
        {
            FindOwnerOfGuest(part, item)?.Return(((Component)part).Host);
        }
        item.Active = false;
        item.SetParent(m_host, keepPlace: false);
        m_parked.Push(item);
    }

    /// <summary>Ends the pool and everything that came from it.</summary>
    public void Destroy() => m_host.Destroy();

    /// <summary>For what hangs on an item and comes from another pool.</summary>
    private static Pool? FindOwnerOfGuest(IPoolItem part, SceneObject item) =>
        part is Component { Host: var host } && host != item && PoolHouse.Current.Owners.TryGetValue(host, out Pool? owner) && owner.m_taken.Contains(host) ? owner : null;

    private SceneObject Make()
    {
        // Whoever had some of them may be gone with them, such as a window.
        m_taken.RemoveWhere(Forget);
        SceneObject item = Template.CopyDraft();
        item.Active = false;
        item.ComeAlive(m_host);
        PoolHouse.Current.Owners[item] = this;
        return item;
    }

    private static bool Forget(SceneObject item)
    {
        if (item.Exists())
        {
            return false;
        }
        PoolHouse.Current.Owners.Remove(item);
        return true;
    }

    private void End()
    {
        PoolHouse house = PoolHouse.Current;
        if (house.Pools.GetValueOrDefault(Template) == this)
        {
            house.Pools.Remove(Template);
        }
        foreach (SceneObject item in m_taken.Concat(m_parked))
        {
            house.Owners.Remove(item);
            item.Destroy();
        }
        m_taken.Clear();
        m_parked.Clear();
    }

    /// <summary>Ends its pool together with the scene.</summary>
    private sealed class PoolEnd(Pool pool) : Component
    {
        protected override void OnDisabled() => pool.End();
    }
}

/// <summary>All pools of the present scene.</summary>
internal sealed class PoolHouse
{
    private SceneObject? m_host;

    public static PoolHouse Current => RunningGame.Single<PoolHouse>();

    public Dictionary<SceneObject, Pool> Pools { get; } = [];

    public Dictionary<SceneObject, Pool> Owners { get; } = [];

    public SceneObject Host => m_host.Exists() ? m_host : m_host = new SceneObject("Pools");
}

/*
 * Turns a list of links into a dictionary at the first lookup or replacement. Links is the source
 * and Cache is what lookups read, so a later change to Links shows only after UpdateCache. That
 * rebuilds from Links alone and drops whatever AddOrReplace had put in.
 */
namespace TavinWendle;

/// <summary>One key and what it stands for.</summary>
public class TKResourceLinker<TKey, TResource>
    where TKey : notnull
{
    public required TKey CurrentType { get; set; }
    public required TResource Resource { get; set; }
}

/// <summary>Finds things by their keys.</summary>
public class TKResourceContainer<TKey, TResource, TLinker>
    where TKey : notnull
    where TLinker : TKResourceLinker<TKey, TResource>
{
    public List<TLinker> Links { get; set; } = [];

    /// <summary>Nothing until it is first needed.</summary>
    public Dictionary<TKey, TResource>? Cache { get; set; }

    public TResource? GetResourceByType(TKey key) => Filled().GetValueOrDefault(key);

    /// <summary>
    /// Goes through Filled so that the links are in the cache before the new entry, which then wins
    /// over a link of the same key.
    /// </summary>
    public void AddOrReplace(TKey key, TResource resource) => Filled()[key] = resource;

    /// <summary>Fails at the second link of a key.</summary>
    public void UpdateCache()
    {
        Cache = [];
        for (int i = 0; i < Links.Count; i++)
        {
            if (Cache.ContainsKey(Links[i].CurrentType))
            {
                // Logged before Add throws, because the exception doesn't tell the index of the
                // link.
                Log.Error($"ICON MANAGER ContainsKey: {i} {Links[i].CurrentType}");
            }
            Cache.Add(Links[i].CurrentType, Links[i].Resource);
        }
    }

    private Dictionary<TKey, TResource> Filled()
    {
        if (Cache is null)
        {
            UpdateCache();
        }
        return Cache!;
    }
}

public sealed class IconSpriteLinker : TKResourceLinker<string, Sprite>;

public sealed class IconSpriteLinkerContainer : TKResourceContainer<string, Sprite, IconSpriteLinker>;

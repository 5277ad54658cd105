namespace TavinWendle;

/// <summary>
/// A table of resources by id, and what was loaded by it since the last scene change.
/// </summary>
public sealed class ResourceTable<TRecord, TResource>(Func<TRecord, string> idOf, Func<TRecord, TResource?> find)
    where TRecord : class
    where TResource : class
{
    private Dictionary<string, TRecord> m_index = [];

    public List<TRecord> Records { get; private set; } = [];
    public IReadOnlyDictionary<string, TRecord> Index => m_index;

    /// <summary>In the order in which they were loaded.</summary>
    public Dictionary<string, TResource> Cache { get; private set; } = [];

    /// <summary>Replaces the table. After an error the old one stays.</summary>
    public void Load(IDataMapper<List<TRecord>> mapper, string warning) => mapper.LoadData((records, error) =>
    {
        if (!string.IsNullOrEmpty(error))
        {
            Log.Warning(warning);
            return;
        }
        Records = records ?? [];
        m_index = Records.ToDictionary(idOf);
    });

    /// <summary>The resource of this id. What can't be found now is looked for again the next time.</summary>
    public TResource? Get(string id, string unknown)
    {
        if (!m_index.TryGetValue(id, out TRecord? record))
        {
            Log.Once(LogLevel.Warning, unknown + id);
            return null;
        }
        if (!Cache.TryGetValue(id, out TResource? resource) && find(record) is { } found)
        {
            Cache.Add(id, resource = found);
        }
        return resource;
    }

    public void ClearCache() => Cache = [];
}

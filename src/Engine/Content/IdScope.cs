namespace TavinWendle.Engine;

/// <summary>The ids of one file, as one copy of its objects knows them.</summary>
internal sealed class IdScope
{
    private readonly Dictionary<string, List<SceneObject>> m_objects = [];

    /// <summary>The copies of other templates in this file, with their own ids.</summary>
    public List<(SceneObject Root, IdScope Scope)> Copies { get; } = [];

    private readonly Dictionary<string, int> m_texts = [];

    public IEnumerable<string> Ids => m_objects.Keys;

    public void Add(string id, SceneObject thing)
    {
        if (!m_objects.TryGetValue(id, out List<SceneObject>? same))
        {
            m_objects[id] = same = [];
        }
        same.Add(thing);
    }

    /// <summary>The first text of a state is called like it, further ones get numbers.</summary>
    public string NextText(string key)
    {
        int count = m_texts[key] = m_texts.GetValueOrDefault(key) + 1;
        return count == 1 ? key : $"{key}.{count}";
    }

    public IReadOnlyList<SceneObject> Here(string id) => m_objects.GetValueOrDefault(id) ?? [];

    /// <summary>The objects of this id in the copies that this file holds, at any depth.</summary>
    public IEnumerable<SceneObject> Inside(string id) =>
        Copies.SelectMany(copy => copy.Scope.Here(id).Concat(copy.Scope.Inside(id)));

    /// <summary>Here, or with a dot inside the named copy: <c>john.headLoader</c>.</summary>
    public IReadOnlyList<SceneObject> Find(string path)
    {
        int dot = path.IndexOf('.');
        if (dot < 0)
        {
            return Here(path);
        }
        IReadOnlyList<SceneObject> roots = Here(path[..dot]);
        return [.. Copies.Where(copy => roots.Contains(copy.Root)).SelectMany(copy => copy.Scope.Find(path[(dot + 1)..]))];
    }
}

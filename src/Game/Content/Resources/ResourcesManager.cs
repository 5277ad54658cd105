namespace TavinWendle;

/// <summary>
/// Finds stored things in all loaded packs by the last part of their path, and keeps them until the next scene.
/// Templates are asked for as <see cref="SceneObject"/>; what is shown are copies of them.
/// </summary>
public sealed class ResourcesManager
{
    private readonly Dictionary<string, object> m_resources = [];

    public static ResourcesManager Instance => RunningGame.Single<ResourcesManager>();

    public T? Load<T>(string? path, bool allowCache = true) where T : class => Load<T>(path, null, allowCache);

    /// <summary>Looks first in the pack of this name.</summary>
    public T? Load<T>(string? path, string? bundleName, bool allowCache = true) where T : class
    {
        if (path is null)
        {
            return null;
        }
        string name = path[(path.LastIndexOf('/') + 1)..];
        if (allowCache && m_resources.TryGetValue(name, out object? known) && known is T same)
        {
            return same;
        }
        object? found = (bundleName is null ? null : Find(typeof(T), name, VariantLoader.Instance?.GetBundle(bundleName))) ?? Find(typeof(T), name);
        if (allowCache && found is not null)
        {
            m_resources.TryAdd(name, found);
        }
        return (T?)found;
    }

    public void Clear() => m_resources.Clear();

    private static object? Find(Type type, string name, Pack? pack) =>
        pack is null ? null
        : type == typeof(SceneObject) ? pack.Find(name) is null ? null : Library.Current.Template(name)
        : type == typeof(Sprite) ? pack.Sprite(name)
        : type == typeof(SoundClip) ? pack.Sound(name)
        : pack.Text(name);

    private static object? Find(Type type, string name) =>
        type == typeof(SceneObject) ? Library.Current.Template(name)
        : type == typeof(Sprite) ? Library.Current.FindSprite(name)
        : type == typeof(SoundClip) ? Library.Current.Sound(name)
        : Library.Current.Text(name);
}

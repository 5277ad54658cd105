using System.Numerics;
using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>A shelf's content before it is packed: enough of it to build every template.</summary>
internal sealed class ShelfSource : IContentSource
{
    private static readonly Page s_noPage = new(1, 1);

    private readonly Dictionary<string, XElement> m_things = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<string> m_pictures = [];
    private readonly HashSet<string> m_sounds = [];

    public ShelfSource(IEnumerable<ShelfFile> files)
    {
        foreach (ShelfFile file in files)
        {
            switch (file.Kind)
            {
                case FileKind.Picture:
                    m_pictures.UnionWith(file.Names);
                    break;
                case FileKind.Sound:
                    m_sounds.UnionWith(file.Names);
                    break;
                default:
                    IEnumerable<XElement> elements = file.IsShared ? file.Root!.Elements() : [file.Root!];
                    foreach ((string name, XElement element) in file.Names.Zip(elements))
                    {
                        m_things.TryAdd(name, element);
                    }
                    break;
            }
        }
    }

    public IEnumerable<string> Names => m_things.Keys;
    public IEnumerable<string> SpriteIds => m_pictures;

    public XElement? Find(string name) => m_things.GetValueOrDefault(name);

    public Sprite? Sprite(string id) =>
        m_pictures.Contains(id) ? new Sprite(id, Vector2.One, new Vector2(0.5f), default, s_noPage, new Rect(0, 0, 1, 1)) : null;

    public SoundClip? Sound(string id) => m_sounds.Contains(id) ? new SoundClip(id, 1, [0]) : null;
}

/// <summary>Levels and tables as they will be in the packs.</summary>
internal sealed class StoredData(IEnumerable<CheckedData> data) : IContentSource
{
    private readonly Dictionary<string, CheckedData> m_data =
        data.DistinctBy(static file => file.Name, StringComparer.OrdinalIgnoreCase).ToDictionary(static file => file.Name, StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Names => [];

    public XElement? Find(string name) => null;

    public string? Text(string name) => m_data.TryGetValue(name, out CheckedData? file) ? CipherUtility.Encrypt(file.Stored) : null;
}

using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>All content that is loaded now, by name. What is missing is reported once and never ends the game.</summary>
public sealed class Library
{
    private readonly List<IContentSource> m_sources = [];
    private readonly Dictionary<string, SceneObject?> m_templates = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<(Type, string), object?> m_things = [];

    public static Library Current => RunningGame.Single<Library>();

    /// <summary>Hears of every fault that is met while content is read. Without a listener they go to the log.</summary>
    public Action<ContentFault> Report { get; set; } =
        static fault => Log.Once(fault.IsMissingThing ? LogLevel.Warning : LogLevel.Error, fault.Text, fault.Place.ToString());

    /// <summary>Hears of every English text that stands in templates, with its key. The build asks for them.</summary>
    public Action<string, string> TellWords { get; set; } = static (_, _) => { };

    public IEnumerable<string> Names => m_sources.SelectMany(static source => source.Names);

    /// <summary>The pack of this file, if it is open.</summary>
    internal Pack? PackAt(string path) => m_sources.OfType<Pack>().FirstOrDefault(pack => pack.Path == path);

    public void Add(IContentSource source)
    {
        m_sources.Add(source);
        Forget();
    }

    public void Remove(IContentSource source)
    {
        m_sources.Remove(source);
        Forget();
    }

    /// <summary>The template of this name, whatever its case and folder. It never lives; copies of it do.</summary>
    public SceneObject? Template(string name)
    {
        name = LastPart(name);
        if (m_templates.TryGetValue(name, out SceneObject? known))
        {
            return known;
        }
        if (Find(name) is not { } element || !TemplateBuilder.IsObject(element))
        {
            return m_templates[name] = null;
        }
        // Templates may refer to each other, so one can be asked for while it is still being built.
        return new TemplateBuilder(this).BuildTemplate(element, made => m_templates[name] = made);
    }

    /// <summary>Reads a file that describes an animator or the like; false if the name stands for objects.</summary>
    public bool CheckThing(string name)
    {
        if (Find(name) is not { } element || Described.Find(element.Name.LocalName) is not { } type)
        {
            return false;
        }
        Thing(type, name);
        return true;
    }

    public bool HasScene(string name) => Find(name) is { } element && TemplateBuilder.IsScene(element);

    /// <summary>The top objects of a scene as drafts; null if there is no scene of this name.</summary>
    public IReadOnlyList<SceneObject>? BuildScene(string name) => BeginScene(name) is { } tops ? [.. tops] : null;

    /// <summary>The same, one after the other as they are taken.</summary>
    internal IEnumerable<SceneObject>? BeginScene(string name) => HasScene(name) ? new TemplateBuilder(this).BuildScene(Find(name)!) : null;

    /// <summary>The picture of this icon id; one that everybody sees is wrong if there is none.</summary>
    public Sprite Sprite(string id)
    {
        if (FindSprite(id) is { } sprite)
        {
            return sprite;
        }
        Log.Once(LogLevel.Warning, $"there is no picture \"{id}\"");
        return MissingSprite.Get();
    }

    public Sprite? FindSprite(string id) => First(id, static (source, id) => source.Sprite(id));

    /// <summary>The picture that texts show under this name. Any other one has its id there.</summary>
    public Sprite? TextSprite(string name) => First(name, static (source, name) => source.TextSprite(name)) ?? FindSprite(name);

    public SoundClip? Sound(string id) => First(id, static (source, id) => source.Sound(id));

    /// <summary>The stored text of a data file; null if no source has it.</summary>
    public string? Text(string name) => First(LastPart(name), static (source, name) => source.Text(name));

    internal IEnumerable<string> SpriteIds => m_sources.SelectMany(static source => source.SpriteIds);

    /// <summary>Something that a file of this name describes, read when it is first asked for.</summary>
    internal object? Thing(Type type, string name)
    {
        name = LastPart(name);
        if (!m_things.TryGetValue((type, name), out object? thing))
        {
            thing = Find(name) is { } element ? Read(type, element) : null;
            m_things[(type, name)] = thing;
        }
        return thing;
    }

    internal object? Read(Type type, XElement element)
    {
        try
        {
            return Described.Read(type, element);
        }
        catch (FormatException error)
        {
            Report(new ContentFault(ContentFile.PlaceOf(element), error.Message));
            return null;
        }
    }

    internal XElement? Find(string name) => First(LastPart(name), static (source, name) => source.Find(name));

    private T? First<T>(string name, Func<IContentSource, string, T?> find) where T : class
    {
        foreach (IContentSource source in m_sources)
        {
            if (find(source, name) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    private static string LastPart(string path) => path[(path.LastIndexOf('/') + 1)..];

    private void Forget()
    {
        m_templates.Clear();
        m_things.Clear();
    }
}

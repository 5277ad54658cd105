using System.Text;
using System.Xml.Linq;
using TavinWendle;

namespace Config;

/// <summary>
/// A tree of named, typed values, addressed by names or by paths such as "Map/IsIntroCompleted".
/// Every change is told to the container's own subscribers and to the whole game. Nothing is converted on reading.
/// </summary>
public sealed partial class Container : IConfigDeserializableFromXmlItem, IConfigSerializableItem
{
    private const int MostLevels = 64;

    // The runtime's dictionary gives the place of a removed item to the next one that is added. Saved files keep that order.
    private Dictionary<string, IConfigSerializableItem> m_paramsDictionary = [];

    /// <summary>Hears the name or path of every change made on this container.</summary>
    public event Action<string>? OnContainerContentChanged;

    /// <summary>The live items by name. Changes made here are told to nobody.</summary>
    public Dictionary<string, IConfigSerializableItem> ParamsDictionary
    {
        get => m_paramsDictionary;
        set => m_paramsDictionary = value;
    }

    public List<string> KeysAsList => [.. m_paramsDictionary.Keys];

    public List<IConfigSerializableItem> ValuesAsList => [.. m_paramsDictionary.Values];

    public T GetValue<T>(string path)
    {
        Container owner = this;
        ReadOnlySpan<char> name = path;
        for (int end; (end = name.IndexOf('/')) >= 0; name = name[(end + 1)..])
        {
            owner = Read<Container>(owner.Find(name[..end]), name[..end]);
        }
        return Read<T>(owner.Find(name), name);
    }

    /// <summary>The default is only for what is missing: an item of another kind is still an error.</summary>
    public T GetValue<T>(string name, T defaultValue) =>
        FindByPath(name, out ReadOnlySpan<char> last) is { } item ? Read<T>(item, last) : defaultValue;

    public bool IsValueExists(string path) => FindByPath(path, out _) is not null;

    /// <summary>
    /// Stores a value and makes the containers on its way. Only if asked to, a change deeper in the tree
    /// is told to the subscribers of this container too.
    /// </summary>
    public void SetValue<T>(string path, T value, bool isCallOnContainerContentChanged = true)
    {
        int slash = path.LastIndexOf('/');
        if (slash < 0)
        {
            SetValueInternal(path, value);
            return;
        }
        Container owner = this;
        ReadOnlySpan<char> way = path.AsSpan(0, slash);
        foreach (Range part in way.Split('/'))
        {
            ReadOnlySpan<char> name = way[part];
            if (owner.Find(name) is null)
            {
                owner.SetValueInternal(name.ToString(), new Container());
            }
            owner = Read<Container>(owner.Find(name), name);
        }
        string leaf = path[(slash + 1)..];
        owner.SetValueInternal(leaf, value);
        if (isCallOnContainerContentChanged)
        {
            Announce(leaf);
        }
    }

    public void ShiftValue(string name, int amount) => Shift(name, unchecked(GetValue(name, 0) + amount));

    public void ShiftValue(string name, long amount) => Shift(name, unchecked(GetValue(name, 0L) + amount));

    public void ShiftValue(string name, CounterInt amount) => Shift<CounterInt>(name, unchecked(GetValue(name, default(CounterInt)) + (int)amount));

    public void ShiftValue(string name, CounterLong amount) => Shift<CounterLong>(name, unchecked(GetValue(name, default(CounterLong)) + (long)amount));

    public bool Remove(string path)
    {
        Container owner = this;
        ReadOnlySpan<char> name = path;
        for (int end; (end = name.IndexOf('/')) >= 0; name = name[(end + 1)..])
        {
            if (owner.Find(name[..end]) is not { } next)
            {
                return false;
            }
            owner = Read<Container>(next, name[..end]);
        }
        string leaf = name.ToString();
        if (!owner.m_paramsDictionary.Remove(leaf))
        {
            return false;
        }
        owner.Announce(leaf);
        if (leaf.Length < path.Length)
        {
            Announce(path);
        }
        return true;
    }

    /// <summary>Removes all items without a word.</summary>
    public void Clear() => m_paramsDictionary.Clear();

    /// <summary>The direct values of one kind by name, or nothing if there is an item of another kind.</summary>
    public Dictionary<string, T>? ValuesAsDictionary<T>()
    {
        Dictionary<string, T> values = [];
        foreach ((string name, IConfigSerializableItem item) in m_paramsDictionary)
        {
            if (item is not Value<T> leaf)
            {
                Log.Error("Container.ValuesAsDictionary failed! " + Mismatch<T>(item, name).Message);
                return null;
            }
            values.Add(name, leaf.GetValue());
        }
        return values;
    }

    /// <summary>A deep copy, as exact as the text form: times lose what is below a second.</summary>
    public Container CloneContainer()
    {
        Container clone = new();
        clone.Deserialize(XmlText.Parse(Serialize("clonedContainer")));
        return clone;
    }

    public string Serialize(string name)
    {
        StringBuilder text = new();
        Write(text, name);
        return text.ToString();
    }

    /// <summary>Adds the items of an element. What was read before a fault stays.</summary>
    public void Deserialize(XElement element)
    {
        if (element.Ancestors().Skip(MostLevels).Any())
        {
            throw new FormatException("the items are nested too deeply");
        }
        foreach (XElement child in element.Elements("item"))
        {
            string? name = (string?)child.Attribute("name");
            if (string.IsNullOrEmpty(name))
            {
                throw new FormatException("Item has null or empty name");
            }
            IConfigSerializableItem item = Factory.Read(child);
            if (!m_paramsDictionary.TryAdd(name, item))
            {
                Log.Error($"Duplicate key on Deserialize: {name}");
                throw new ArgumentException($"there are two items \"{name}\"");
            }
        }
    }

    private void Write(StringBuilder text, string name)
    {
        text.Append("<item name=\"").Append(XmlText.Escape(name)).Append("\" >");
        foreach ((string key, IConfigSerializableItem item) in m_paramsDictionary)
        {
            if (item is Container container)
            {
                container.Write(text, key);
            }
            else
            {
                text.Append(item.Serialize(key));
            }
        }
        text.Append("</item>");
    }

    private void Shift<T>(string name, T value)
    {
        SetValue(name, value);
        Announce(name);
    }

    private void Announce(string key)
    {
        OnContainerContentChanged?.Invoke(key);
        EventDispatcher.Instance.Raise(new ContainerContentChangedEvent { Key = key });
    }
}

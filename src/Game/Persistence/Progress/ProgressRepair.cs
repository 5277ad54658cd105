using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using TavinWendle;
using TavinWendle.Engine;

namespace Config;

/// <summary>Saves what can be saved of a progress that was damaged: one bad entry costs that entry, not the game.</summary>
internal static partial class ProgressRepair
{
    private const int OldestVersion = 4;
    private const string EndTag = "/item";
    private const int MostLevels = 64;

    /// <summary>Reads the newest text, and from each older one what is missing by then.</summary>
    public static Container ReadAll(params ReadOnlySpan<string> texts)
    {
        Container all = new();
        foreach (string text in texts)
        {
            Container one = Read(text);
            RemoveMisfits(one);
            if (all.KeysAsList.Count == 0 || IsOfSameVersion(all, one))
            {
                Fill(all, one);
            }
        }
        return all;
    }

    /// <summary>Reads each entry by itself and leaves out those that make no sense.</summary>
    public static Container Read(string text)
    {
        Container tree = new();
        Stack<Container> open = new([tree]);
        bool isRoot = true;

        // Cut behind its name, an entry would look like a container, and hide the one in an older text.
        text = text[..(text.LastIndexOf('>') + 1)];
        foreach (string tag in text.Split('<', '>').Select(static part => part.Trim()).Where(static part => part.Length > 0))
        {
            if (tag.Length <= EndTag.Length)
            {
                // The end of a container; a stray one ends nothing.
                if (open.Count > 1)
                {
                    open.Pop();
                }
            }
            else if (isRoot)
            {
                isRoot = false;
            }
            else if (tag.Count(static sign => sign == '"') != 2)
            {
                Add(open.Peek(), tag);
            }
            else
            {
                // Without a name the container is lost, but what follows it is not.
                Container inner = new();
                if (open.Count < MostLevels && Name().Match(tag) is { Success: true } match)
                {
                    open.Peek().ParamsDictionary.TryAdd(match.Groups[1].Value, inner);
                }
                open.Push(inner);
            }
        }
        return tree;
    }

    /// <summary>Nothing that every progress has is missing, and nothing is of the wrong kind. Older games had other kinds.</summary>
    public static bool IsSound(Container progress) => progress.KeysAsList.Count == 0
        || (progress.IsValueExists(UMFields.FIRST_RUN) && progress.IsValueExists(UMFields.VERSION)
            && (progress.ParamsDictionary[UMFields.VERSION.Path] is IntValue { CurrentValue: >= OldestVersion and not Versions.USER_PROGRESS } || RemoveMisfits(progress) == 0));

    /// <summary>Looks at nothing else: what a later game writes may be new from there on.</summary>
    public static bool IsOfLaterGame(string text) =>
        int.TryParse(SavedVersion().Match(text).Groups[1].ValueSpan, CultureInfo.InvariantCulture, out int version) && version > Versions.USER_PROGRESS;

    /// <summary>Removes entries of the wrong kind, which their readers could not bear, and answers how many there were.</summary>
    public static int RemoveMisfits(Container progress)
    {
        int removed = 0;
        if (progress.ParamsDictionary.GetValueOrDefault(UMFields.VERSION.Path) is IntValue { CurrentValue: < OldestVersion })
        {
            progress.ParamsDictionary.Remove(UMFields.VERSION.Path);
            removed++;
        }
        foreach (FieldInfo field in typeof(UMFields).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            if (field.GetValue(null) is IKey key)
            {
                removed += Check(progress, key.Path, key.Kind);
            }
        }
        foreach (CurrencyType currency in EnumUtils.GetValues<CurrencyType>())
        {
            removed += Check(progress, $"{currency}", typeof(CounterInt));
        }
        return removed;
    }

    /// <summary>Another version gives other meanings to the same names.</summary>
    private static bool IsOfSameVersion(Container one, Container other) =>
        one.GetValue(UMFields.VERSION, Versions.USER_PROGRESS) == other.GetValue(UMFields.VERSION, Versions.USER_PROGRESS);

    private static void Fill(Container newer, Container older)
    {
        foreach ((string name, IConfigSerializableItem item) in older.ParamsDictionary)
        {
            if (!newer.ParamsDictionary.TryAdd(name, item) && newer.ParamsDictionary[name] is Container inner && item is Container olderInner)
            {
                Fill(inner, olderInner);
            }
        }
    }

    private static int Check(Container progress, string path, Type kind)
    {
        Container owner = progress;
        string[] names = path.Split('/');
        foreach (string name in names[..^1])
        {
            if (!owner.ParamsDictionary.TryGetValue(name, out IConfigSerializableItem? next))
            {
                return 0;
            }
            if (next is not Container inner)
            {
                owner.ParamsDictionary.Remove(name);
                return 1;
            }
            owner = inner;
        }
        if (!owner.ParamsDictionary.TryGetValue(names[^1], out IConfigSerializableItem? item) || KindOf(item) == kind)
        {
            return 0;
        }
        Log.Warning($"the progress holds {KindOf(item).Name} for \"{path}\", not {kind.Name}: the entry is dropped");
        owner.ParamsDictionary.Remove(names[^1]);
        return 1;
    }

    private static Type KindOf(IConfigSerializableItem item) => item is IValueType leaf ? leaf.CurrentValueType : typeof(Container);

    private static void Add(Container owner, string tag)
    {
        try
        {
            XElement element = XmlText.Parse($"<{tag.TrimEnd('/')}/>");
            if ((string?)element.Attribute("name") is { Length: > 0 } name && element.Attribute("type") is not null)
            {
                owner.ParamsDictionary.TryAdd(name, Factory.Read(element));
            }
        }
        catch (Exception error) when (error is XmlException or FormatException or OverflowException or ArgumentException or KeyNotFoundException or InvalidCastException)
        {
            Log.Warning($"an entry of the saved progress can't be read and is dropped: {tag} ({error.Message})");
        }
    }

    [GeneratedRegex("name=\"Version\" value=\"([0-9]+)\"")]
    private static partial Regex SavedVersion();

    [GeneratedRegex("name=\"([^\"]+)\"")]
    private static partial Regex Name();
}

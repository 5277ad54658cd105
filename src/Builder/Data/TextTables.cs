using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>The words of all languages, from lines of the form <c>key = words</c>.</summary>
internal sealed class TextTables
{
    public const string Main = "en-US";

    private readonly Dictionary<string, Dictionary<string, string>> m_languages = [];

    private readonly Dictionary<(string Language, string Key), ContentPlace> m_places = [];

    private readonly List<(string Language, string Key, ContentPlace Place)> m_lines = [];

    private readonly Dictionary<string, SortedDictionary<string, string>> m_whole = [];

    /// <summary>Keys that other languages still lack; they show the English words.</summary>
    public Dictionary<string, List<string>> Missing { get; } = [];

    /// <summary>A player can choose all of them, so each gets a table.</summary>
    public IEnumerable<string> Languages => Localizator.GetSupportedLanguages();

    /// <summary>Every line that gives words to a key.</summary>
    public IReadOnlyList<(string Language, string Key, ContentPlace Place)> Lines => m_lines;

    public void Add(SourceFile file, Action<ContentFault> report)
    {
        string language = file.Name.Split('/')[1];
        if (!m_languages.TryGetValue(language, out Dictionary<string, string>? table))
        {
            m_languages[language] = table = [];
            if (!Languages.Contains(language))
            {
                report(new ContentFault(new ContentPlace(file.Path, 1), $"the game has no language \"{language}\"{Nearest.Hint(language, Languages)}; they stand in Localizator.Languages.cs"));
            }
        }
        int number = 0;
        foreach (string line in file.Text.Split('\n'))
        {
            number++;
            if (line.Trim().Length == 0 || line[0] == '#')
            {
                continue;
            }
            int equals = line.IndexOf('=');
            if (equals < 1)
            {
                report(new ContentFault(new ContentPlace(file.Path, number), "a line should read: key = words"));
            }
            else
            {
                string key = line[..equals].Trim();
                table.TryAdd(key, line[(equals + 1)..].Trim());
                m_places.TryAdd((language, key), new ContentPlace(file.Path, number));
                m_lines.Add((language, key, new ContentPlace(file.Path, number)));
            }
        }
    }

    /// <summary>Words that stand in other content, in English.</summary>
    public void Add(string key, string words)
    {
        m_languages.TryAdd(Main, []);
        m_languages[Main][key] = words;
        m_whole.Clear();
    }

    public bool Has(string key) => m_languages.GetValueOrDefault(Main)?.ContainsKey(key) ?? false;

    public IReadOnlyCollection<string> Keys => m_languages.GetValueOrDefault(Main)?.Keys ?? (IReadOnlyCollection<string>)[];

    /// <summary>The line that gives a language its words; nothing for words that stand in other content.</summary>
    public ContentPlace? PlaceOf(string language, string key) => m_places.TryGetValue((language, key), out ContentPlace place) ? place : null;

    /// <summary>The whole table of a language: what it lacks is English.</summary>
    public SortedDictionary<string, string> Of(string language)
    {
        if (m_whole.TryGetValue(language, out SortedDictionary<string, string>? table))
        {
            return table;
        }
        m_whole[language] = table = new(m_languages.GetValueOrDefault(language) ?? [], StringComparer.Ordinal);
        List<string> missing = [];
        foreach ((string key, string words) in m_languages.GetValueOrDefault(Main) ?? [])
        {
            if (table.TryAdd(key, words))
            {
                missing.Add(key);
            }
        }
        Missing[language] = missing;
        return table;
    }
}

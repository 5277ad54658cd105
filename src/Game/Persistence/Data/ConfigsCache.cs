using Config;

namespace TavinWendle;

/// <summary>
/// Finds the game's read-only data by name: levels, balance, texts, maps. A downloaded update comes before what the packs hold.
/// Each file is read once; the trees are shared by all who ask.
/// </summary>
public sealed class ConfigsCache : IRemembersProgress
{
    public const string UpdatesFolder = "Updates";

    private readonly Dictionary<string, string?> m_fileCache = [];
    private readonly Dictionary<string, ConfigHandler> m_configCache = [];

    public static ConfigsCache Instance => RunningGame.Single<ConfigsCache>();

    /// <summary>The text of a file. The first question decides for all later ones whether it is unscrambled.</summary>
    public string? GetFileText(string fileName, bool isDecrypt)
    {
        if (!m_fileCache.TryGetValue(fileName, out string? text))
        {
            text = Load(fileName);
            text = isDecrypt && text is not null ? CipherUtility.Decrypt(text) : text;
            m_fileCache.Add(fileName, text);
        }
        return text;
    }

    /// <summary>The tree that a file holds; an empty one if it is missing or damaged.</summary>
    public Container GetConfigData(string fileName)
    {
        if (!m_configCache.TryGetValue(fileName, out ConfigHandler? handler))
        {
            handler = new ConfigHandler(encoded: false, AutoSaveMode.Disabled);
            if (GetFileText(fileName, isDecrypt: true) is { } text && !handler.LoadFromString(text))
            {
                Log.Warning($"the data file \"{fileName}\" can't be read");
            }
            m_configCache.Add(fileName, handler);
        }
        return handler.Data;
    }

    /// <summary>The text as it is stored.</summary>
    public string? Load(string name)
    {
        try
        {
            return Files.ReadText($"{UpdatesFolder}/{name}.bytes") ?? Library.Current.Text(name.Replace('\\', '/'));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"the data file \"{name}\" can't be read: {error.Message}");
            return null;
        }
    }

    public void Clear()
    {
        m_fileCache.Clear();
        m_configCache.Clear();
    }

    void IRemembersProgress.Forget() => Clear();
}

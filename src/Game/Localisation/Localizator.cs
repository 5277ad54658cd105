using Config;

namespace TavinWendle;

/// <summary>A language was chosen or its texts were read again.</summary>
public sealed class LocalizationChangedEvent : GameEvent
{
    public string Language = "";
}

/// <summary>Knows the player's language and has every text of it by key.</summary>
public sealed partial class Localizator : IRemembersProgress
{
    private ConfigHandler m_config = new(encoded: false, AutoSaveMode.Disabled);
    private bool m_isCurrentLocaleLoaded;
    private string m_currentLanguage = "";

    public static Localizator Instance => RunningGame.Single<Localizator>();

    /// <summary>
    /// The player's choice, else the language of the device, else English. Setting it takes effect with the next text. Without a font
    /// for its letters, a language is replaced by English.
    /// </summary>
    public string CurrentLanguage
    {
        get => m_currentLanguage.Length > 0 ? m_currentLanguage : m_currentLanguage = Readable(DecideLanguage());
        set
        {
            if (value == CurrentLanguage)
            {
                return;
            }
            if (!s_supportedLanguages.Contains(value))
            {
                throw new ArgumentException($"Localizator: CurrentLanguage: Set: language '{value}' not listed in s_supportedLanguages!");
            }
            UserManager.Instance.SetValue(UMFields.LANGUAGE, value);
            m_currentLanguage = Readable(value);
            m_isCurrentLocaleLoaded = false;
        }
    }

    public bool IsAsian => CurrentLanguage is JA_LANG or KR_LANG or CN_LANG;

    /// <summary>Forgets the texts and the choice, which is then read again.</summary>
    public static void Destroy() => RunningGame.ForgetSingle<Localizator>();

    void IRemembersProgress.Forget() => Destroy();

    public void LoadCurrentLanguageFromFile()
    {
        if (m_isCurrentLocaleLoaded)
        {
            return;
        }
        string language = CurrentLanguage;
        Lettering.Language = language.Split(REGION_DELIMITER)[0];
        m_isCurrentLocaleLoaded = true;
        m_config = new ConfigHandler(encoded: false, AutoSaveMode.Disabled);
        string? text = ConfigsCache.Instance.GetFileText(language, isDecrypt: true);
        if (text is null)
        {
            Log.Once(LogLevel.Warning, $"Localization file '{language}' not found!");
        }
        else if (!m_config.LoadFromString(text))
        {
            Log.Warning($"Localization file '{language}' is broken! Check xml syntax and duplicate keys");
        }
        EventDispatcher.Instance.Raise(new LocalizationChangedEvent { Language = language });
    }

    /// <summary>The next language that this machine can show, and after the last the first.</summary>
    public void LoadNextLanguage()
    {
        int next = Array.IndexOf(s_supportedLanguages, CurrentLanguage) + 1;
        CurrentLanguage = s_supportedLanguages.Skip(next).Concat(s_supportedLanguages).First(CanShow);
        LoadCurrentLanguageFromFile();
    }

    /// <summary>The text, or an empty one if there is none.</summary>
    public string Get(string key)
    {
        if (!TryGet(key, out string value))
        {
            Log.Missing($"Localizator: Translation not found for key: '{key}'");
        }
        return value;
    }

    public bool TryGet(string key, out string value)
    {
        LoadCurrentLanguageFromFile();
        string stored = m_config.Data.GetValue(key.StartsWith(MACROS_START, StringComparison.Ordinal) ? key[1..] : key, "");
        value = stored.Replace("\r", "").Replace("\\n", "\n").Replace("&quot;", "\"").Replace("&amp;", "&");
        return stored.Length > 0;
    }

    public bool IsKeyExists(string key) => m_config.Data.IsValueExists(key);

    /// <summary>
    /// Replaces every text that is a key by its translation, or all texts by that of one key.
    /// </summary>
    public void LocalizeGameObject(SceneObject target, bool recursive, string customLocalizationId)
    {
        bool hasOwnKey = customLocalizationId.Length > 0;
        foreach (IText text in recursive && !hasOwnKey ? target.FindAll<IText>(inactive: true) : target.GetComponents<IText>())
        {
            if (hasOwnKey || text.Value.StartsWith(MACROS_START, StringComparison.Ordinal))
            {
                text.Value = Get(hasOwnKey ? customLocalizationId : text.Value);
            }
        }
    }

    private static string Readable(string language) => CanShow(language) ? language : DEFAULT_LANG;

    private static string DecideLanguage()
    {
        string chosen = UserManager.Instance.GetValue(UMFields.LANGUAGE, "");
        if (chosen.Length > 0)
        {
            return chosen;
        }
        GetSystemLocale(out string lang, out string region);
        string own = Array.Find(s_supportedLanguages, language => language == lang + REGION_DELIMITER + region)
            ?? Array.Find(s_supportedLanguages, language => language.StartsWith(lang + REGION_DELIMITER, StringComparison.Ordinal))
            ?? DEFAULT_LANG;
        UserManager.Instance.SetValue(UMFields.LANGUAGE, own);
        return own;
    }
}

namespace TavinWendle;

/// <summary>The languages of the game.</summary>
public sealed partial class Localizator
{
    public const string US_LANG = "en-US";
    public const string FR_LANG = "fr-FR";
    public const string DE_LANG = "de-DE";
    public const string IT_LANG = "it-IT";
    public const string RU_LANG = "ru-RU";
    public const string ES_LANG = "es-ES";
    public const string BR_LANG = "pt-BR";
    public const string JA_LANG = "ja-JA";
    public const string NL_LANG = "nl-NL";
    public const string KR_LANG = "ko-KR";
    public const string CN_LANG = "zh-CN";
    public const string DEFAULT_LANG = US_LANG;
    public const string REGION_DELIMITER = "-";

    /// <summary>A text that begins so is a key.</summary>
    public const string MACROS_START = "$";

    /// <summary>Of each language: its code, the words for it on players' devices, and a letter that not every machine has.</summary>
    private static readonly (string Code, string OnDevices, string Letter)[] s_languages =
    [
        (US_LANG, "en", ""),
        (FR_LANG, "fr", ""),
        (DE_LANG, "de", ""),
        (IT_LANG, "it", ""),
        (RU_LANG, "ru be", ""),
        (ES_LANG, "es", ""),
        (BR_LANG, "pt", ""),
        (JA_LANG, "ja", "語"),
        (NL_LANG, "nl", ""),
        (KR_LANG, "ko", "한"),
        (CN_LANG, "zh", "简"),
    ];

    private static readonly string[] s_supportedLanguages = [.. s_languages.Select(static language => language.Code)];

    public static List<string> GetSupportedLanguages() => [.. s_supportedLanguages];

    /// <summary>
    /// Not every machine has the letters of every language, and a saved game may name one that this version doesn't have yet.
    /// </summary>
    public static bool CanShow(string language) =>
        Array.Find(s_languages, one => one.Code == language).Letter is { } letter && !Lettering.MissingIn(letter).Any();

    /// <summary>The language of the game for one of the device, such as "fr-CA".</summary>
    public static string ConvertPlinthLanguageToString(string deviceLanguage)
    {
        string word = deviceLanguage.Split('-')[0].ToLowerInvariant();
        return Array.Find(s_languages, one => one.OnDevices.Split(' ').Contains(word)).Code ?? DEFAULT_LANG;
    }

    public static void GetSystemLocale(out string lang, out string region)
    {
        string[] parts = ConvertPlinthLanguageToString(Device.Language).Split(REGION_DELIMITER);
        (lang, region) = (parts[0], parts[1]);
    }
}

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

    private static readonly string[] s_supportedLanguages =
        [US_LANG, FR_LANG, DE_LANG, IT_LANG, RU_LANG, ES_LANG, BR_LANG, JA_LANG, NL_LANG, KR_LANG, CN_LANG];

    public static List<string> GetSupportedLanguages() => [.. s_supportedLanguages];

    /// <summary>Not every machine has the letters of every language.</summary>
    public static bool CanShow(string language) => !Lettering.MissingIn(language switch
    {
        JA_LANG => "語",
        KR_LANG => "한",
        CN_LANG => "简",
        _ => "",
    }).Any();

    /// <summary>The language of the game for one of the device, such as "fr-CA".</summary>
    public static string ConvertPlinthLanguageToString(string deviceLanguage) => deviceLanguage.Split('-')[0].ToLowerInvariant() switch
    {
        "it" => IT_LANG,
        "ja" => JA_LANG,
        "ko" => KR_LANG,
        "pt" => BR_LANG,
        "ru" or "be" => RU_LANG,
        "nl" => NL_LANG,
        "fr" => FR_LANG,
        "de" => DE_LANG,
        "zh" => CN_LANG,
        "es" => ES_LANG,
        _ => DEFAULT_LANG,
    };

    public static void GetSystemLocale(out string lang, out string region)
    {
        string[] parts = ConvertPlinthLanguageToString(Device.Language).Split(REGION_DELIMITER);
        (lang, region) = (parts[0], parts[1]);
    }
}

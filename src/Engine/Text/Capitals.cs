using System.Text;

namespace TavinWendle.Engine;

/// <summary>Small letters as capitals, by the rules of each language. The program's own culture has none.</summary>
internal static class Capitals
{
    private const string GreekAccented = "άέήίόύώΐΰΆΈΉΊΌΎΏ";
    private const string GreekPlain = "ΑΕΗΙΟΥΩΪΫΑΕΗΙΟΥΩ";

    public static string Of(Rune sign, string language) => sign.Value switch
    {
        'ß' => "SS",
        'ı' => "I",
        // Few fonts have Georgian capitals.
        >= 'ა' and <= 'ჿ' => sign.ToString(),
        'i' when language is "tr" or "az" => "İ",
        _ when language == "el" && GreekAccented.IndexOf(sign.ToString(), StringComparison.Ordinal) is var accented and >= 0 => GreekPlain[accented].ToString(),
        _ => Rune.ToUpperInvariant(sign).ToString(),
    };
}

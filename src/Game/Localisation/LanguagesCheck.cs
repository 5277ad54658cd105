/*
 * Compares the flags in the two templates where a language is chosen with the languages that
 * Localizator supports. Check finds each template and collects its flags, inactive ones too;
 * CheckFlags then reports flags without a language, languages without a flag and flags without a
 * picture.
 */
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Whoever speaks a language of the game finds its flag on the start screen and in the settings.</summary>
public sealed class LanguagesCheck : IContentCheck
{
    private static readonly string[] s_choices = ["MainSettings", nameof(DialogSetting)];

    public void Check(CheckedContent content)
    {
        foreach ((string name, XElement choice) in content.Things.Where(static thing => s_choices.Contains(thing.Key)))
        {
            if (content.Library.Template(name) is { } template)
            {
                CheckFlags(content, choice, [.. template.FindAll<LanguageFlag>(inactive: true).Select(static flag => flag.Language)]);
            }
        }
    }

    private static void CheckFlags(CheckedContent content, XElement choice, HashSet<string> flags)
    {
        List<string> languages = Localizator.GetSupportedLanguages();
        foreach (string language in flags.Except(languages))
        {
            content.Fault(choice, $"there is no language \"{language}\"{Nearest.Hint(language, languages)}; they stand in Localizator.Languages.cs", language);
        }
        // Missing flags are reported only if no flag is unknown. Otherwise one misspelt flag, such
        // as "fr-FF" for "fr-FR", would give two faults.
        foreach (string language in languages.Except(flags).Where(_ => flags.IsSubsetOf(languages)))
        {
            content.Fault(choice, $"\"{language}\" has no flag here, so nobody can choose it");
        }
        // Without any flag it is a part of the content that comes without pictures.
        (string Language, string Flag)[] unseen =
        [
            .. from language in languages
               from isRound in (bool[])[true, false]
               let flag = DialogSetting.FlagOf(language, isRound)
               where content.Library.FindSprite(flag) is null
               select (language, flag),
        ];
        // Each language has two pictures, round and not, so 11 languages need 22. If all 22 are
        // missing nothing is reported; if 21 are, each of them is.
        foreach ((string language, string flag) in unseen.Where(_ => unseen.Length < 2 * languages.Count))
        {
            content.Fault(choice, $"there is no picture \"{flag}\" for the flag of \"{language}\"", language);
        }
    }
}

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
        foreach (string language in languages.Except(flags).Where(_ => flags.IsSubsetOf(languages)))
        {
            content.Fault(choice, $"\"{language}\" has no flag here, so nobody can choose it");
        }
        // Without any flag it is a part of the content that comes without pictures.
        string[] unseen = [.. languages.Where(language => content.Library.FindSprite(DialogSetting.FlagOf(language)) is null)];
        foreach (string language in unseen.Where(_ => unseen.Length < languages.Count))
        {
            content.Fault(choice, $"there is no picture \"{DialogSetting.FlagOf(language)}\" for the flag of \"{language}\"", language);
        }
    }
}

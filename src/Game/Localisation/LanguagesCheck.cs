using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Whoever speaks a language of the game finds its flag in the settings.</summary>
public sealed class LanguagesCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        XElement? settings = content.Things.FirstOrDefault(static thing => thing.Key == nameof(DialogSetting)).Value;
        if (settings is null || content.Library.Template(nameof(DialogSetting)) is not { } dialog)
        {
            return;
        }
        List<string> languages = Localizator.GetSupportedLanguages();
        HashSet<string> flags = [.. dialog.FindAll<LanguageFlag>(inactive: true).Select(static flag => flag.Language)];
        foreach (string language in flags.Except(languages))
        {
            content.Fault(settings, $"there is no language \"{language}\"{Nearest.Hint(language, languages)}; they stand in Localizator.Languages.cs", language);
        }
        foreach (string language in languages.Except(flags).Where(_ => flags.IsSubsetOf(languages)))
        {
            content.Fault(settings, $"\"{language}\" has no flag here, so nobody can choose it");
        }
        // Without any flag it is a part of the content that comes without pictures.
        string[] unseen = [.. languages.Where(language => content.Library.FindSprite(DialogSetting.FlagOf(language)) is null)];
        foreach (string language in unseen.Where(_ => unseen.Length < languages.Count))
        {
            content.Fault(settings, $"there is no picture \"{DialogSetting.FlagOf(language)}\" for the flag of \"{language}\"", language);
        }
    }
}

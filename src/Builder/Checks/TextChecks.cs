using System.Text.RegularExpressions;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Sees to it that every language can be read: its letters exist, and its words fit their boxes.</summary>
internal sealed partial class TextChecks(GameContent content, BuildLog log)
{
    /// <summary>A little more than the box still looks right.</summary>
    private const float Tolerance = 1.02f;

    /// <summary>Of a button's width, free on both sides of its words.</summary>
    private const float MarginShare = 0.12f;
    private const float LargestMargin = 28;

    public void Letters()
    {
        foreach (string language in content.Texts.Languages.Where(Localizator.CanShow))
        {
            foreach ((string key, string words) in content.Texts.Of(language))
            {
                string missing = string.Concat(Lettering.MissingIn(words));
                if (missing.Length > 0)
                {
                    log.Add(Path.Combine(content.Source.Path, "texts", language), $"no font has \"{missing}\" of \"{key}\"");
                }
            }
        }
    }

    /// <summary>What the game fills in has the same sign in every language: {0}, {icon} ...</summary>
    public void Gaps()
    {
        SortedDictionary<string, string> english = content.Texts.Of(TextTables.Main);
        foreach (string language in content.Texts.Languages)
        {
            foreach ((string key, string words) in content.Texts.Of(language))
            {
                if (!english.ContainsKey(key))
                {
                    if (content.Texts.PlaceOf(language, key) is { } line)
                    {
                        log.Add(new ContentFault(line, $"no English text is called \"{key}\"{Nearest.Hint(key, english.Keys)}"));
                    }
                    continue;
                }
                HashSet<string> gaps = GapsOf(english[key]);
                gaps.SymmetricExceptWith(GapsOf(words));
                if (gaps.Count > 0 && content.Texts.PlaceOf(language, key) is { } place)
                {
                    log.Add(new ContentFault(place, $"\"{key}\" differs from the English words in {string.Join(", ", gaps)}"));
                }
            }
        }
    }

    /// <summary>Words that come near a button's round ends look squeezed in, so their boxes end before.</summary>
    public void Margins(ShelfFile file, SceneObject template)
    {
        foreach (Image button in template.FindAll<Image>(inactive: true).Where(static image => image.Sprite?.Name.StartsWith("Dialog/btn", StringComparison.Ordinal) == true))
        {
            float width = button.Rect.FullSize.X;
            float margin = MathF.Min(width * MarginShare, LargestMargin);
            foreach (Text text in button.Host.FindAll<Text>(inactive: true).Where(text => width > 1 && text.Rect.FullSize.X < width))
            {
                Corners box = text.Rect.WorldCorners();
                float left = button.Host.ToOwn(box.BottomLeft).X - button.Rect.Box.X;
                float right = button.Rect.Box.Right - button.Host.ToOwn(box.TopRight).X;
                float least = MathF.Min(left, right);

                // What reaches beyond the button is a badge on it.
                if (least >= 0 && least < margin - 0.1f)
                {
                    log.Add(ContentFault.Missing(new ContentPlace(file.File.Path, 1),
                        $"the words of \"{button.Host.Name}\" in \"{template.Name}\" come to {least:0} units from its edge, the least is {margin:0.#}"));
                }
            }
        }
    }

    /// <summary>Puts the words of all languages into the texts of a template, one after the other.</summary>
    public void Fits(ShelfFile file, SceneObject template)
    {
        foreach (Text text in template.FindAll<Text>(inactive: true))
        {
            if (text.Value.Length < 2 || text.Value[0] != '$' || text.Host.Rect is not { FullSize.X: > 0 } rect)
            {
                continue;
            }
            string key = text.Value[1..];

            // Such a box grows with its words.
            FitContent? fit = text.GetComponent<FitContent>();
            foreach (string language in content.Texts.Languages)
            {
                if (content.Texts.Of(language).TryGetValue(key, out string? words))
                {
                    text.Value = words.Replace("\\n", "\n", StringComparison.Ordinal);
                    System.Numerics.Vector2 needed = text.PreferredSize;
                    if ((needed.X > rect.FullSize.X * Tolerance && fit is not { Width: true }) || (needed.Y > rect.FullSize.Y * Tolerance && fit is not { Height: true }))
                    {
                        log.Add(ContentFault.Missing(new ContentPlace(file.File.Path, 1),
                            $"\"{key}\" needs {needed.X:0} x {needed.Y:0} units in {language}, its box has {rect.FullSize.X:0} x {rect.FullSize.Y:0}"));
                    }
                }
            }
            text.Value = "$" + key;
        }
    }

    private static HashSet<string> GapsOf(string words) => [.. Gap().Matches(words).Select(static gap => gap.Value)];

    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Gap();
}

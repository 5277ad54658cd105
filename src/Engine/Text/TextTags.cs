/*
 * Turns a string with tags into a flat list of signs, each carrying the whole style that holds at
 * its place, so that a reader of the list need know nothing of tags. Read walks the string once
 * and hands what stands between a '<' and the next '>' to Apply; if that refuses it, the '<' goes
 * on as an ordinary letter. Apply changes the running style and puts the one before it on a stack,
 * where Close looks up what the tag had replaced. Styles are immutable, so signs already listed
 * keep theirs.
 */
using System.Globalization;
using System.Text;

namespace TavinWendle.Engine;

/// <summary>One sign of a text with everything that tags say about it. A size of 0 is that of the text.</summary>
internal readonly record struct TextSign(int Sign, Sprite? Sprite, TextStyle Style);

/// <summary>What tags change: values that are not set leave it to the text.</summary>
internal sealed record TextStyle(float Size, float Share, bool IsBold, Color? Color, float Width, Align? Align)
{
    /// <summary>
    /// Share is 1, not 0, because the size of the text is multiplied by it. Close falls back on
    /// these values when a closing tag has no opening one.
    /// </summary>
    public static TextStyle Plain { get; } = new(0, 1, false, null, 0, null);
}

/// <summary>Splits a text into signs and reads its tags. What is no tag is shown as written.</summary>
internal static class TextTags
{
    /// <summary>With a language, all letters become its capitals.</summary>
    public static void Read(string text, List<TextSign> signs, bool hasTags = true, string? capitalsOf = null)
    {
        signs.Clear();
        Stack<(string Name, TextStyle Before)> open = [];
        TextStyle style = TextStyle.Plain;
        for (int i = 0; i < text.Length;)
        {
            if (hasTags && text[i] == '<' && text.IndexOf('>', i) is var end and > 0 && Apply(text[(i + 1)..end], ref style, open, signs))
            {
                i = end + 1;
                continue;
            }
            // A surrogate pair is one sign and moves i by 2. A lone surrogate becomes the
            // replacement sign and moves it by 1, so the loop still ends.
            Rune.DecodeFromUtf16(text.AsSpan(i), out Rune sign, out int length);
            ReadOnlySpan<char> letters = capitalsOf is null ? text.AsSpan(i, length) : Capitals.Of(sign, capitalsOf);
            foreach (Rune letter in letters.EnumerateRunes())
            {
                // Windows line ends thus leave a single '\n', which the layout takes as one line
                // break.
                if (letter.Value != '\r')
                {
                    signs.Add(new TextSign(letter.Value, null, style));
                }
            }
            i += length;
        }
    }

    private static bool Apply(string tag, ref TextStyle style, Stack<(string Name, TextStyle Before)> open, List<TextSign> signs)
    {
        if (tag.StartsWith('/'))
        {
            return tag[1..] is "size" or "b" or "color" or "mspace" or "align" && Close(tag[1..], ref style, open);
        }
        (string name, string value) = Split(tag);
        if (name == "sprite")
        {
            if (Library.Current.TextSprite(value) is not { } sprite)
            {
                return false;
            }
            // A picture has no letter, hence sign 0. Nothing goes on the stack, as it has no
            // closing tag.
            signs.Add(new TextSign(0, sprite, style));
            return true;
        }
        if (Change(style, name, value) is not { } changed)
        {
            return false;
        }
        open.Push((name, style));
        style = changed;
        return true;
    }

    // Tags may cross: what was opened inside and is still open stays as it is.
    private static bool Close(string name, ref TextStyle style, Stack<(string Name, TextStyle Before)> open)
    {
        TextStyle? before = null;
        // A stack is walked from the top, so the innermost tag of that name counts.
        foreach ((string opened, TextStyle earlier) in open)
        {
            if (opened == name)
            {
                before = earlier;
                break;
            }
        }
        before ??= TextStyle.Plain;
        // In "<b><size=20>x</b>y</size>" the end of b puts back IsBold alone, so y is still 20 in
        // size.
        style = name switch
        {
            "size" => style with { Size = before.Size, Share = before.Share },
            "b" => style with { IsBold = before.IsBold },
            "color" => style with { Color = before.Color },
            "mspace" => style with { Width = before.Width },
            _ => style with { Align = before.Align },
        };
        if (open.Count > 0 && open.Peek().Name == name)
        {
            open.Pop();
        }
        return true;
    }

    private static (string Name, string Value) Split(string tag)
    {
        int equals = tag.IndexOf('=');
        if (equals < 0)
        {
            return (tag, "");
        }
        string name = tag[..equals].Trim();
        string value = tag[(equals + 1)..].Trim().Trim('"', '\'');
        // <sprite name=x>
        return name == "sprite name" ? ("sprite", value) : (name, value);
    }

    private static TextStyle? Change(TextStyle style, string name, string value)
    {
        switch (name)
        {
            case "b" when value.Length == 0:
                return style with { IsBold = true };
            // "150%" gives a Share of 1.5. Size must go back to 0, because the layout prefers any
            // Size above 0 to the share.
            case "size" when value.EndsWith('%') && Number(value[..^1]) is { } percent:
                return style with { Size = 0, Share = percent / 100 };
            case "size" when Number(value) is { } size:
                return style with { Size = size };
            case "color" when Color.TryParse(value, out Color color):
                return style with { Color = color };
            case "mspace" when value.EndsWith("em", StringComparison.Ordinal) && Number(value[..^2]) is { } width:
                return style with { Width = width };
            case "align" when Enum.TryParse(value, ignoreCase: true, out Align align):
                return style with { Align = align };
            default:
                return null;
        }
    }

    /// <summary>
    /// Zero, negative and unreadable numbers give null, so Change refuses the tag and
    /// "&lt;size=0&gt;" stays visible in the text.
    /// </summary>
    private static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && number > 0 ? number : null;
}

using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>One letter or picture in its place: left end on the base line, in units from the text's upper left corner.</summary>
internal readonly record struct PlacedSign(Letter? Letter, Sprite? Sprite, Vector2 At, float Size, float Advance, Color? Color);

/// <summary>Breaks signs into lines and gives each its place. Everything is measured in em, so no size is rounded.</summary>
internal sealed partial class TextLayout
{
    private const float LineHeight = 1.2f;
    private const float BaseLine = 0.94f;
    private const float SpriteHeight = 2;
    private const float Tolerance = 0.01f;
    private const float LeastForPhrases = 0.82f;
    private const float SmallestForPhrases = 1.2f;
    private const string Marks = "、。，！？：；）」』】…";
    private const string EasternNumbers = "一二三四五六七八九十百千两";
    private const string EndsOfCounters = "目間所室分月段钟时币";
    private static readonly List<string> s_koreanNumbers = ["한", "두", "세", "네", "다섯", "여섯", "일곱", "여덟", "아홉", "열", "스무", "예순"];

    private readonly List<TextSign> m_signs = [];
    private readonly List<PlacedSign> m_placed = [];
    private readonly List<Line> m_lines = [];
    private string? m_text;
    private bool m_hasTags;
    private string? m_capitalsOf;
    private bool m_keepsBlanks;
    private bool m_keepsPhrases;
    private bool m_hasLinesForPhrases;

    private readonly record struct Line(int First, int End, float Width, float Height, float Size, Align? Align);

    public List<PlacedSign> Placed => m_placed;
    public Vector2 Size { get; private set; }
    public FontFace Face { get; set; }
    public float LineSpacing { get; set; }

    public void Read(string text, bool hasTags = true, string? capitalsOf = null)
    {
        if (m_text != text || m_hasTags != hasTags || m_capitalsOf != capitalsOf)
        {
            (m_text, m_hasTags, m_capitalsOf) = (text, hasTags, capitalsOf);
            TextTags.Read(text, m_signs, hasTags, capitalsOf);
        }
    }

    /// <summary>The size of the text in letters of this size, in lines of this width at most; answers whether no word is too long.</summary>
    public bool Measure(float fontSize, float width, out Vector2 size, bool keepsBlanks = false)
    {
        m_keepsBlanks = keepsBlanks;
        m_lines.Clear();
        bool fits = true;
        for (int first = 0; first < m_signs.Count || m_lines.Count == 0;)
        {
            Line line = TakeLine(first, fontSize, width);
            fits &= line.Width <= width + Tolerance;
            m_lines.Add(line);
            first = line.End;
            if (first == m_signs.Count && first > 0 && m_signs[first - 1].Sign == '\n')
            {
                m_lines.Add(new Line(first, first, 0, fontSize * LineHeight, fontSize, null));
                break;
            }
        }
        size = new Vector2(0, (m_lines.Count - 1) * LineSpacing);
        foreach (Line line in m_lines)
        {
            size = new Vector2(MathF.Max(size.X, line.Width), size.Y + line.Height);
        }
        return fits;
    }

    /// <summary>
    /// The largest size, in steps of a half, at which the text fits the box. A little less, or one line more, if all lines then end with
    /// a phrase.
    /// </summary>
    public float FindSize(float smallest, float largest, Vector2 box, bool wrap)
    {
        m_hasLinesForPhrases = false;
        int low = 0;
        int high = (int)MathF.Max(0, (largest - smallest) * 2);
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            float size = smallest + middle / 2f;
            bool fits = Measure(size, wrap ? box.X : float.MaxValue, out Vector2 needed)
                && needed.X <= box.X + Tolerance && needed.Y <= box.Y + Tolerance;
            (low, high) = fits ? (middle, high) : (low, middle - 1);
        }
        float found = smallest + low / 2f;
        float least = MathF.Max(smallest * SmallestForPhrases, found * LeastForPhrases);
        for (float size = found; wrap && size >= least; size -= 0.5f)
        {
            Measure(size, box.X, out _);
            if (Balance(size, box.X))
            {
                return size;
            }
        }
        for (float size = found; wrap && size >= least; size -= 0.5f)
        {
            if (MeasurePhrases(size, box.X, out Vector2 needed) && needed.Y <= box.Y + Tolerance)
            {
                m_hasLinesForPhrases = true;
                return size;
            }
        }
        return found;
    }

    private bool MeasurePhrases(float fontSize, float width, out Vector2 size)
    {
        m_keepsPhrases = true;
        bool fits = Measure(fontSize, width, out size);
        m_keepsPhrases = false;
        return fits;
    }

    /// <summary>Gives every sign its place in a box whose upper left corner is the origin.</summary>
    public void Place(float fontSize, Vector2 box, bool wrap, Align align)
    {
        Vector2 size;
        if (wrap && m_hasLinesForPhrases)
        {
            MeasurePhrases(fontSize, box.X, out size);
        }
        else
        {
            Measure(fontSize, wrap ? box.X : float.MaxValue, out size);
        }
        if (wrap && m_lines.Count > 1)
        {
            Balance(fontSize, box.X);
            size.X = m_lines.Max(static line => line.Width);
        }
        Size = size;
        m_placed.Clear();
        float y = (size.Y - box.Y) * (1 - align.ToShare().Y);
        foreach (Line line in m_lines)
        {
            float x = (box.X - line.Width) * (line.Align ?? align).ToShare().X;
            PlaceLine(line, fontSize, x, y - (line.Height - line.Size * LineHeight) / 2 - line.Size * BaseLine);
            y -= line.Height + LineSpacing;
        }
    }

    private void PlaceLine(in Line line, float fontSize, float x, float baseLine)
    {
        Letter? before = null;
        for (int i = line.First; i < line.End; i++)
        {
            TextSign sign = m_signs[i];
            float size = SizeOf(sign, fontSize);
            float advance = Advance(sign, size, before, out Letter? letter);
            float kerning = letter is not null && before is not null && sign.Style.Width == 0 ? Kern(before, letter) * size : 0;
            float inCell = sign.Style.Width > 0 && letter is not null ? (advance - letter.Advance * size) / 2 : kerning;
            if (letter is not null || sign.Sprite is not null)
            {
                m_placed.Add(new PlacedSign(letter, sign.Sprite, new Vector2(x + inCell, baseLine), size, advance, sign.Style.Color));
            }
            x += advance;
            before = letter;
        }
    }

    private Line TakeLine(int first, float fontSize, float width, int last = int.MaxValue)
    {
        float x = 0;
        float visible = 0;
        float tallest = 0;
        Letter? before = null;
        (int End, float Width, float Tallest) atBreak = (-1, 0, 0);
        Align? align = first < m_signs.Count ? m_signs[first].Style.Align : null;
        int i = first;
        for (; i < Math.Min(last, m_signs.Count); i++)
        {
            TextSign sign = m_signs[i];
            float size = SizeOf(sign, fontSize);
            if (sign.Sign == '\n')
            {
                i++;
                break;
            }
            float advance = Advance(sign, size, before, out Letter? letter);
            before = letter;
            bool isBlank = sign.Sign == ' ';
            if (!isBlank && x + advance > width + Tolerance && atBreak.End > first)
            {
                return MakeLine(first, atBreak.End, atBreak.Width, atBreak.Tallest, fontSize, align);
            }
            x += advance;
            tallest = MathF.Max(tallest, size);
            visible = isBlank && !m_keepsBlanks ? visible : x;
            if ((isBlank || (StandsAlone(sign.Sign) && (!m_keepsPhrases || EndsPhrase(i))) || sign.Sprite is not null) && !Clings(i, i + 1))
            {
                atBreak = (i + 1, visible, tallest);
            }
        }
        return MakeLine(first, i, visible, tallest, fontSize, align);
    }

    private static Line MakeLine(int first, int end, float width, float tallest, float fontSize, Align? align)
    {
        float size = tallest == 0 ? fontSize : tallest;
        return new Line(first, end, width, size * LineHeight, size, align);
    }

    private float Advance(in TextSign sign, float size, Letter? before, out Letter? letter)
    {
        letter = null;
        if (sign.Sprite is { } sprite)
        {
            return SpriteHeight * size * sprite.Size.X / sprite.Size.Y;
        }
        if (sign.Sign < ' ')
        {
            return 0;
        }
        FontFace face = sign.Style.IsBold && Face < FontFace.Bold ? FontFace.Bold : sign.Style.IsBold ? FontFace.Black : Face;
        letter = RunningGame.Single<Fonts>().Find(face, sign.Sign);
        if (sign.Style.Width > 0)
        {
            return sign.Style.Width * size;
        }
        return (letter.Advance + (before is null ? 0 : Kern(before, letter))) * size;
    }

    private static float Kern(Letter before, Letter letter) => RunningGame.Single<Fonts>().Kerning(before, letter);

    private static float SizeOf(in TextSign sign, float fontSize) =>
        sign.Style.Size > 0 ? sign.Style.Size : fontSize * sign.Style.Share;

    /// <summary>Japanese and Chinese signs: a line may end after any of them. Korean has blanks.</summary>
    private static bool StandsAlone(int sign) => sign is >= 0x2e80 and < 0xac00 or >= 0xf900 and < 0xfb00 or >= 0xff00 and < 0xffef;

    /// <summary>
    /// After a mark, where the round letters end in which Japanese words end, and after the first of them if it tells what a noun does.
    /// </summary>
    private bool EndsPhrase(int index)
    {
        char sign = SignAt(index);
        char before = SignAt(index - 1);
        char next = SignAt(index + 1);
        return Marks.Contains(sign)
            || (IsRound(sign) && !IsRound(next) && !"おごっ".Contains(sign) && !(sign == 'の' && IsShortWord(index + 1)))
            || ("をはにへが".Contains(sign) && before > ' ' && !IsRound(before) && !Marks.Contains(before) && !"はもるりらっ".Contains(next));
    }

    private char SignAt(int index) => index >= 0 && index < m_signs.Count ? (char)m_signs[index].Sign : '\n';

    private static bool IsRound(int sign) => sign is >= 0x3041 and < 0x30a0;

    /// <summary>One sign and what it does in the sentence, as in "the oak" or "in the village": too short to begin a line.</summary>
    private bool IsShortWord(int index) => !IsAngular(SignAt(index)) && (IsRound(SignAt(index + 1)) || Marks.Contains(SignAt(index + 1)));

    private static bool IsAngular(int sign) => sign is >= 0x30a1 and < 0x30fb or 'ー';

    /// <summary>
    /// No line begins with a closing mark, a small letter or the round end of a word, or ends with an opening mark. Words of angular letters
    /// stay whole, with their number, and so does a trade, as "tinker" or "baker", or a way, as "side road". In every language a number stays
    /// with the word before it, as in "level 12", unless that ends a part of the sentence.
    /// </summary>
    private bool Clings(int index, int next)
    {
        if (next >= m_signs.Count)
        {
            return false;
        }
        (char before, char after) = (SignAt(index), SignAt(next));
        return "、。，．・！？：；）」』】》〉”»…〜々ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ,.!?:;)%·".Contains(after) || "（「『【《〈“第".Contains(before)
            || after == ' '
            || (before == ' ' && (SignAt(index - 1) == '«' || (char.IsAsciiDigit(after) && !",.!?;…".Contains(SignAt(index - 1)))))
            || (IsAngular(before) && (IsAngular(after) || char.IsAsciiDigit(after)))
            || (IsRound(after) && StandsAlone(before) && !IsRound(before) && !"、。，！？：；…　".Contains(before))
            || (after is '屋' or '道' && IsRound(before))
            || Counts(index, next);
    }

    /// <summary>
    /// A number stays with what it counts by: "the third", "five places", "stage 2". Where that has two signs, they stay together; in
    /// Korean a blank stands before it.
    /// </summary>
    private bool Counts(int index, int next)
    {
        (char before, char after) = (SignAt(index), SignAt(next));
        return (EasternNumbers.Contains(before) && StandsAlone(after))
            || (EndsOfCounters.Contains(after) && IsNumber(SignAt(index - 1)))
            || (before == ' ' && IsHangul(after) && s_koreanNumbers.Exists(number => IsWord(number, index)));
    }

    private static bool IsNumber(char sign) => char.IsAsciiDigit(sign) || EasternNumbers.Contains(sign);

    private bool IsWord(string word, int end)
    {
        int first = end - word.Length;
        return SignAt(first - 1) is ' ' or '\n' && Enumerable.Range(0, word.Length).All(i => SignAt(first + i) == word[i]);
    }
}

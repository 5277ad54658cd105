namespace TavinWendle.Engine;

// Where the lines of a text end.
internal sealed partial class TextLayout
{
    private const int MostWordsToSpread = 60;
    private const float GainOfSentence = 0.06f;
    private const float LossOfShortWord = 0.12f;

    private readonly List<Word> m_words = [];

    /// <summary>The signs from one place where a line may begin to the next, and where they lie in an endless line.</summary>
    private readonly record struct Word(int First, float Start, float End);

    /// <summary>
    /// Makes the lines of each paragraph about equally long, so that no last word stands alone. Eastern ones end with a phrase if that
    /// takes no further line. Answers whether all do, and no Korean word is torn from the next.
    /// </summary>
    private bool Balance(float fontSize, float width)
    {
        const float unevenness = 1.35f;
        bool keepsAll = true;
        for (int first = 0, end; first < m_lines.Count; first = end)
        {
            end = first + 1;
            while (end < m_lines.Count && m_signs[m_lines[end - 1].End - 1].Sign != '\n')
            {
                end++;
            }
            if (end - first > 1)
            {
                float enough = FindWidth(first, end, fontSize, width);
                float room = m_hasLinesForPhrases ? width : MathF.Min(width, enough * unevenness);
                if (Spread(first, end, fontSize, room))
                {
                    keepsAll &= !m_lines[first..(end - 1)].Exists(EndsTorn);
                    continue;
                }
                m_keepsPhrases = true;
                m_keepsPhrases = Breaks(first, end, fontSize, room, keep: false);
                Breaks(first, end, fontSize, m_keepsPhrases ? FindWidth(first, end, fontSize, room) : enough, keep: true);
                keepsAll &= m_keepsPhrases;
                m_keepsPhrases = false;
            }
        }
        return keepsAll;
    }

    /// <summary>The narrowest width in which these lines stay as many.</summary>
    private float FindWidth(int first, int end, float fontSize, float enough)
    {
        const int steps = 7;
        float tooNarrow = 0;
        for (int i = 0; i < steps; i++)
        {
            float middle = (tooNarrow + enough) / 2;
            (tooNarrow, enough) = Breaks(first, end, fontSize, middle, keep: false) ? (tooNarrow, middle) : (middle, enough);
        }
        return enough;
    }

    /// <summary>Whether the signs of these lines fit into as many lines of this width.</summary>
    private bool Breaks(int first, int end, float fontSize, float width, bool keep)
    {
        int sign = m_lines[first].First;
        int last = m_lines[end - 1].End;
        for (int i = first; i < end; i++)
        {
            Line line = TakeLine(sign, fontSize, width);
            if (line.Width > width + Tolerance)
            {
                return false;
            }
            sign = line.End;
            if (keep)
            {
                m_lines[i] = line;
            }
        }
        return sign == last;
    }

    /// <summary>
    /// Chooses among all ways to break these lines of words: they are about equally long, end with a sentence if one ends near
    /// by, and no word of one sign stands beside a break, nor a number before one. Answers whether they can be broken so; eastern signs have
    /// their own way.
    /// </summary>
    private bool Spread(int first, int end, float fontSize, float width)
    {
        int lines = end - first;
        int last = m_lines[end - 1].End;
        if (!ReadWords(m_lines[first].First, last, fontSize) || m_words.Count > MostWordsToSpread)
        {
            return false;
        }
        int words = m_words.Count;
        float mean = 0;
        for (int i = first; i < end; i++)
        {
            mean += m_lines[i].Width / lines;
        }
        // The least cost of so many lines up to each word, and where the last of them begins.
        float[,] costs = new float[lines + 1, words + 1];
        int[,] begins = new int[lines + 1, words + 1];
        for (int line = 0; line <= lines; line++)
        {
            for (int to = 0; to <= words; to++)
            {
                costs[line, to] = line == 0 && to == 0 ? 0 : float.MaxValue;
                for (int from = 0; line > 0 && from < to; from++)
                {
                    float length = m_words[to - 1].End - m_words[from].Start;
                    if (costs[line - 1, from] == float.MaxValue || length > width + Tolerance)
                    {
                        continue;
                    }
                    float uneven = (length - mean) / mean;
                    float cost = costs[line - 1, from] + uneven * uneven + (to < words ? CostOfBreak(to) : 0);
                    if (cost < costs[line, to])
                    {
                        (costs[line, to], begins[line, to]) = (cost, from);
                    }
                }
            }
        }
        if (costs[lines, words] == float.MaxValue)
        {
            return false;
        }
        for (int line = lines, to = words; line > 0; line--)
        {
            int from = begins[line, to];
            m_lines[first + line - 1] = TakeLine(m_words[from].First, fontSize, float.MaxValue, to < words ? m_words[to].First : last);
            to = from;
        }
        return true;
    }

    /// <summary>Answers whether all of them are divided by blanks.</summary>
    private bool ReadWords(int first, int last, float fontSize)
    {
        m_words.Clear();
        float x = 0;
        (int First, float Start, float End) word = (first, 0, 0);
        Letter? before = null;
        for (int i = first; i < last; i++)
        {
            TextSign sign = m_signs[i];
            if (sign.Sprite is not null || StandsAlone(sign.Sign))
            {
                return false;
            }
            x += Advance(sign, SizeOf(sign, fontSize), before, out before);
            if (sign.Sign != ' ')
            {
                word.End = x;
            }
            else if (i + 1 < last && !Clings(i, i + 1))
            {
                m_words.Add(new Word(word.First, word.Start, word.End));
                word = (i + 1, x, x);
            }
        }
        m_words.Add(new Word(word.First, word.Start, word.End));
        return true;
    }

    /// <summary>A Korean word of one sign belongs to the next one.</summary>
    private bool EndsTorn(Line line) => IsHangul(SignAt(line.End - 2)) && (line.End - 2 == line.First || SignAt(line.End - 3) == ' ');

    private static bool IsHangul(int sign) => sign is >= 0xac00 and < 0xd7a4;

    private float CostOfBreak(int word)
    {
        int next = m_words[word].First;
        char mark = SignAt(next - 2);
        if (mark is '.' or '!' or '?')
        {
            return -GainOfSentence;
        }
        bool isAfterShort = char.IsAsciiDigit(mark) || next - m_words[word - 1].First == 2;
        bool isBeforeShort = SignAt(next + 1) is ' ' && IsHangul(SignAt(next));
        return (isAfterShort ? LossOfShortWord : 0) + (isBeforeShort ? LossOfShortWord / 4 : 0);
    }
}

namespace TavinWendle.Engine;

/// <summary>Grows a letter's coverage under a round brush, for outlines without gaps and jags.</summary>
internal static class LetterGrowth
{
    /// <summary>The result has a margin on all sides. The lower side reaches further down by the drop.</summary>
    public static byte[] Grow(byte[] letter, ref int width, ref int height, float radius, float drop, out int margin)
    {
        int reach = (int)MathF.Ceiling(radius);
        margin = reach + (int)MathF.Ceiling(drop);
        (int wide, int high) = (width + 2 * margin, height + 2 * margin);
        byte[] source = new byte[wide * high];
        for (int y = 0; y < height; y++)
        {
            Array.Copy(letter, y * width, source, (y + margin) * wide + margin, width);
        }
        byte[][] rows = WidenRows(source, wide, reach + 1);
        byte[] grown = new byte[source.Length];
        for (int dy = -reach; dy <= reach; dy++)
        {
            float half = radius * radius - dy * dy;
            if (half < 0)
            {
                continue;
            }
            half = MathF.Sqrt(half);
            int whole = (int)half;
            int part = (int)((half - whole) * 256);
            Lay(rows[whole], rows[whole + 1], part, grown, wide, high, dy);
        }
        if (drop > 0)
        {
            Drop(grown, wide, high, drop);
        }
        (width, height) = (wide, high);
        return grown;
    }

    /// <summary>For each half width the largest coverage within it, along the rows.</summary>
    private static byte[][] WidenRows(byte[] source, int wide, int widest)
    {
        byte[][] rows = new byte[widest + 1][];
        rows[0] = source;
        for (int half = 1; half <= widest; half++)
        {
            byte[] before = rows[half - 1];
            byte[] now = rows[half] = (byte[])before.Clone();
            for (int i = 0; i < now.Length; i++)
            {
                int x = i % wide;
                byte left = x >= half ? source[i - half] : (byte)0;
                byte right = x + half < wide ? source[i + half] : (byte)0;
                now[i] = Math.Max(now[i], Math.Max(left, right));
            }
        }
        return rows;
    }

    private static void Lay(byte[] narrow, byte[] broad, int part, byte[] grown, int wide, int high, int dy)
    {
        int first = Math.Max(0, dy);
        int last = Math.Min(high, high + dy);
        for (int i = first * wide, from = (first - dy) * wide; i < last * wide; i++, from++)
        {
            int covered = narrow[from] + ((broad[from] - narrow[from]) * part >> 8);
            if (covered > grown[i])
            {
                grown[i] = (byte)covered;
            }
        }
    }

    private static void Drop(byte[] grown, int wide, int high, float drop)
    {
        int whole = (int)drop;
        float part = drop - whole;
        // From below upwards, so that each row still finds the rows above as they were.
        for (int y = high - 1; y > 0; y--)
        {
            for (int x = 0; x < wide; x++)
            {
                int most = grown[y * wide + x];
                for (int up = 1; up <= whole && up <= y; up++)
                {
                    most = Math.Max(most, grown[(y - up) * wide + x]);
                }
                if (y > whole)
                {
                    most = Math.Max(most, (int)(grown[(y - whole - 1) * wide + x] * part));
                }
                grown[y * wide + x] = (byte)most;
            }
        }
    }
}

/*
 * Thickens a letter's coverage by giving each pixel the largest coverage that a disc around it
 * touches. Grow pads the letter, WidenRows spreads it sideways once for each whole half width, and
 * Lay merges one blend of two such pictures for each row of the disc, shifted up or down. Taking
 * the maximum makes the order of these rows indifferent. Drop comes last, as it smears the grown
 * shape downwards.
 */
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Grows a letter's coverage under a round brush, for outlines without gaps and jags.</summary>
internal static class LetterGrowth
{
    /// <summary>The result has a margin on all sides. The lower side reaches further down by the drop.</summary>
    public static byte[] Grow(byte[] letter, ref int width, ref int height, float radius, float drop, out int margin)
    {
        int reach = (int)MathF.Ceiling(radius);
        // Both are rounded up so that disc and drop stay inside: radius 1.5 and drop 2.5 give 2 +
        // 3 = 5 on each side.
        margin = reach + (int)MathF.Ceiling(drop);
        (int wide, int high) = (width + 2 * margin, height + 2 * margin);
        byte[] source = new byte[wide * high];
        for (int y = 0; y < height; y++)
        {
            Array.Copy(letter, y * width, source, (y + margin) * wide + margin, width);
        }
        // Lay also reads the next broader picture: radius 2 needs rows[3] at dy 0, though with
        // part 0.
        byte[][] rows = WidenRows(source, reach + 1);
        byte[] grown = new byte[source.Length];
        for (int dy = -reach; dy <= reach; dy++)
        {
            float half = radius * radius - dy * dy;
            if (half < 0)
            {
                continue;
            }
            // Half the disc's width in this row, its fraction in 256ths: radius 1.5 at dy 1 gives
            // 1.118, so whole is 1 and part 30.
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

    /// <summary>For each half width the largest coverage within it, along the rows. The margins keep rows apart.</summary>
    private static byte[][] WidenRows(byte[] source, int widest)
    {
        byte[][] rows = new byte[widest + 1][];
        rows[0] = source;
        for (int half = 1; half <= widest; half++)
        {
            byte[] now = rows[half] = (byte[])rows[half - 1].Clone();
            // The narrower picture already holds the nearer pixels, so only the two at exactly
            // this distance are added.
            TakeLarger(now.AsSpan(half), source);
            TakeLarger(now, source.AsSpan(half));
        }
        return rows;
    }

    private static void Lay(byte[] narrow, byte[] broad, int part, byte[] grown, int wide, int high, int dy)
    {
        int count = (high - Math.Abs(dy)) * wide;
        Span<byte> target = grown.AsSpan(Math.Max(0, dy) * wide, count);
        ReadOnlySpan<byte> inner = narrow.AsSpan(Math.Max(0, -dy) * wide, count);
        ReadOnlySpan<byte> outer = broad.AsSpan(Math.Max(0, -dy) * wide, count);
        int i = 0;
        for (; i + Vector<byte>.Count <= count; i += Vector<byte>.Count)
        {
            Vector<byte> small = new(inner[i..]);
            // The broad picture is nowhere below the narrow one, so the difference cannot wrap,
            // and 16 bits hold the largest product, 255 * 255.
            Vector.Widen(new Vector<byte>(outer[i..]) - small, out Vector<ushort> low, out Vector<ushort> upper);
            Vector<byte> more = Vector.Narrow(low * (ushort)part >> 8, upper * (ushort)part >> 8);
            Vector.Max(new Vector<byte>(target[i..]), small + more).CopyTo(target[i..]);
        }
        for (; i < count; i++)
        {
            target[i] = Math.Max(target[i], (byte)(inner[i] + ((outer[i] - inner[i]) * part >> 8)));
        }
    }

    private static void Drop(byte[] grown, int wide, int high, float drop)
    {
        int whole = (int)drop;
        float part = drop - whole;
        byte[] faint = new byte[wide];
        // From below upwards, so that each row still finds the rows above as they were.
        for (int y = high - 1; y > 0; y--)
        {
            Span<byte> row = grown.AsSpan(y * wide, wide);
            for (int up = 1; up <= whole && up <= y; up++)
            {
                TakeLarger(row, grown.AsSpan((y - up) * wide, wide));
            }
            // A drop of 2.5 takes two rows above in full and the third at half; the topmost rows
            // have no such row.
            if (y > whole)
            {
                ReadOnlySpan<byte> last = grown.AsSpan((y - whole - 1) * wide, wide);
                for (int x = 0; x < wide; x++)
                {
                    faint[x] = (byte)(last[x] * part);
                }
                TakeLarger(row, faint);
            }
        }
    }

    private static void TakeLarger(Span<byte> target, ReadOnlySpan<byte> other)
    {
        int count = Math.Min(target.Length, other.Length);
        int i = 0;
        for (; i + Vector<byte>.Count <= count; i += Vector<byte>.Count)
        {
            Vector.Max(new Vector<byte>(target[i..]), new Vector<byte>(other[i..])).CopyTo(target[i..]);
        }
        for (; i < count; i++)
        {
            target[i] = Math.Max(target[i], other[i]);
        }
    }
}

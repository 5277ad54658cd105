namespace TavinWendle.Builder;

/// <summary>The pixels of one sheet: red, green, blue and alpha, premultiplied.</summary>
internal sealed class SheetPixels(int width, int height)
{
    private readonly byte[] m_pixels = new byte[width * height * 4];

    /// <summary>Puts a picture down and repeats its edge around it.</summary>
    public void Put(byte[] picture, int pictureWidth, int pictureHeight, int left, int top)
    {
        for (int y = -Atlas.Edge; y < pictureHeight + Atlas.Edge; y++)
        {
            int from = Math.Clamp(y, 0, pictureHeight - 1) * pictureWidth * 4;
            int to = ((top + y) * width + left) * 4;
            picture.AsSpan(from, pictureWidth * 4).CopyTo(m_pixels.AsSpan(to));
            for (int x = 1; x <= Atlas.Edge; x++)
            {
                m_pixels.AsSpan(to, 4).CopyTo(m_pixels.AsSpan(to - x * 4));
                m_pixels.AsSpan(to + (pictureWidth - 1) * 4, 4).CopyTo(m_pixels.AsSpan(to + (pictureWidth - 1 + x) * 4));
            }
        }
    }

    /// <summary>All levels behind each other, down to a single pixel.</summary>
    public byte[] WithSmallerLevels()
    {
        using MemoryStream all = new(m_pixels.Length * 4 / 3 + 64);
        byte[] level = m_pixels;
        (int wide, int high) = (width, height);
        all.Write(level);
        while (wide > 1 || high > 1)
        {
            level = Halve(level, ref wide, ref high);
            all.Write(level);
        }
        return all.ToArray();
    }

    private static byte[] Halve(byte[] large, ref int width, ref int height)
    {
        (int oldWidth, int oldHeight) = (width, height);
        (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        byte[] small = new byte[width * height * 4];
        int right = oldWidth > 1 ? 4 : 0;
        int below = oldHeight > 1 ? oldWidth * 4 : 0;
        for (int y = 0; y < height; y++)
        {
            int from = Math.Min(2 * y, oldHeight - 1) * oldWidth * 4;
            int to = y * width * 4;
            for (int x = 0; x < width; x++, from += right * 2, to += 4)
            {
                for (int channel = 0; channel < 4; channel++)
                {
                    int at = from + channel;
                    small[to + channel] = (byte)((large[at] + large[at + right] + large[at + below] + large[at + below + right] + 2) / 4);
                }
            }
        }
        return small;
    }
}

using System.Buffers.Binary;
using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>Reads PNG files with 8 bits a channel, as they are sent over the network.</summary>
public static partial class Png
{
    private const int LargestSide = 4096;

    /// <summary>Premultiplied pixels, rows down from the upper left corner; nothing if the bytes are no such picture.</summary>
    public static (int Width, int Height, byte[] Pixels)? Read(ReadOnlySpan<byte> file)
    {
        try
        {
            return file.StartsWith((ReadOnlySpan<byte>)[0x89, (byte)'P', (byte)'N', (byte)'G']) ? ReadChunks(file[8..]) : null;
        }
        catch (Exception error) when (error is InvalidDataException or ArgumentOutOfRangeException or IOException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    private static (int, int, byte[])? ReadChunks(ReadOnlySpan<byte> chunks)
    {
        (int width, int height, int kind) = (0, 0, -1);
        byte[] colors = [];
        byte[] alphas = [];
        using MemoryStream packed = new();
        while (chunks.Length >= 12)
        {
            int length = BinaryPrimitives.ReadInt32BigEndian(chunks);
            ReadOnlySpan<byte> name = chunks.Slice(4, 4);
            ReadOnlySpan<byte> data = chunks.Slice(8, length);
            if (name.SequenceEqual("IHDR"u8))
            {
                (width, height, kind) = (BinaryPrimitives.ReadInt32BigEndian(data), BinaryPrimitives.ReadInt32BigEndian(data[4..]), data[9]);
                bool isKnown = data[8] == 8 && data[12] == 0 && width is > 0 and <= LargestSide && height is > 0 and <= LargestSide;
                if (!isKnown)
                {
                    return null;
                }
            }
            else if (name.SequenceEqual("PLTE"u8))
            {
                colors = data.ToArray();
            }
            else if (name.SequenceEqual("tRNS"u8))
            {
                alphas = data.ToArray();
            }
            else if (name.SequenceEqual("IDAT"u8))
            {
                packed.Write(data);
            }
            chunks = chunks[(length + 12)..];
        }
        int channels = kind switch { 0 or 3 => 1, 2 => 3, 4 => 2, 6 => 4, _ => 0 };
        if (channels == 0)
        {
            return null;
        }
        packed.Position = 0;
        byte[] samples = Unfilter(packed, width * channels, height, channels);
        return (width, height, ToPixels(samples, kind, channels, colors, alphas));
    }

    /// <summary>Each row is stored as the difference to its neighbours, in a way that its first byte names.</summary>
    private static byte[] Unfilter(Stream packed, int rowLength, int height, int channels)
    {
        using ZLibStream zip = new(packed, CompressionMode.Decompress);
        byte[] samples = new byte[rowLength * height];
        byte[] above = new byte[rowLength];
        byte[] stored = new byte[rowLength + 1];
        for (int y = 0; y < height; y++)
        {
            zip.ReadExactly(stored);
            Span<byte> row = samples.AsSpan(y * rowLength, rowLength);
            for (int x = 0; x < rowLength; x++)
            {
                int left = x >= channels ? row[x - channels] : 0;
                int upperLeft = x >= channels ? above[x - channels] : 0;
                int guess = stored[0] switch
                {
                    1 => left,
                    2 => above[x],
                    3 => (left + above[x]) / 2,
                    4 => Nearest(left, above[x], upperLeft),
                    _ => 0,
                };
                row[x] = (byte)(stored[x + 1] + guess);
            }
            row.CopyTo(above);
        }
        return samples;
    }

    private static int Nearest(int left, int above, int upperLeft)
    {
        int guess = left + above - upperLeft;
        int toLeft = Math.Abs(guess - left);
        int toAbove = Math.Abs(guess - above);
        int toUpperLeft = Math.Abs(guess - upperLeft);
        return toLeft <= toAbove && toLeft <= toUpperLeft ? left : toAbove <= toUpperLeft ? above : upperLeft;
    }

    private static byte[] ToPixels(byte[] samples, int kind, int channels, byte[] colors, byte[] alphas)
    {
        byte[] pixels = new byte[samples.Length / channels * 4];
        for (int from = 0, to = 0; from < samples.Length; from += channels, to += 4)
        {
            int color = kind == 3 ? samples[from] * 3 : from;
            byte[] source = kind == 3 ? colors : samples;
            int step = kind is 0 or 4 ? 0 : 1;
            int alpha = kind switch
            {
                3 => samples[from] < alphas.Length ? alphas[samples[from]] : 255,
                4 => samples[from + 1],
                6 => samples[from + 3],
                _ => 255,
            };
            for (int channel = 0; channel < 3; channel++)
            {
                pixels[to + channel] = (byte)((source[color + channel * step] * alpha + 127) / 255);
            }
            pixels[to + 3] = (byte)alpha;
        }
        return pixels;
    }
}

using System.Buffers.Binary;
using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>Writes pictures as PNG files.</summary>
public static partial class Png
{
    /// <summary>Takes premultiplied red, green, blue, alpha; rows go down from the upper left corner.</summary>
    public static void Write(Stream output, int width, int height, ReadOnlySpan<byte> pixels)
    {
        output.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        byte[] header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        const byte bitsPerChannel = 8;
        const byte colorWithAlpha = 6;
        (header[8], header[9]) = (bitsPerChannel, colorWithAlpha);
        WriteChunk(output, "IHDR"u8, header);
        using MemoryStream packed = new();
        using (ZLibStream zip = new(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            byte[] row = new byte[1 + width * 4];
            for (int y = 0; y < height; y++)
            {
                Straighten(pixels.Slice(y * width * 4, width * 4), row.AsSpan(1));
                zip.Write(row);
            }
        }
        WriteChunk(output, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        WriteChunk(output, "IEND"u8, []);
    }

    public static void Write(string file, int width, int height, ReadOnlySpan<byte> pixels)
    {
        using FileStream output = File.Create(file);
        Write(output, width, height, pixels);
    }

    private static void Straighten(ReadOnlySpan<byte> premultiplied, Span<byte> straight)
    {
        for (int i = 0; i < premultiplied.Length; i += 4)
        {
            int alpha = premultiplied[i + 3];
            for (int channel = 0; channel < 3; channel++)
            {
                int value = premultiplied[i + channel];
                straight[i + channel] = (byte)(alpha is 0 or 255 ? value : Math.Min(255, (value * 255 + alpha / 2) / alpha));
            }
            straight[i + 3] = (byte)alpha;
        }
    }

    private static void WriteChunk(Stream output, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        output.Write(number);
        output.Write(kind);
        output.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(kind, data));
        output.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> kind, ReadOnlySpan<byte> data)
    {
        uint sum = uint.MaxValue;
        foreach (byte value in kind)
        {
            sum = Step(sum, value);
        }
        foreach (byte value in data)
        {
            sum = Step(sum, value);
        }
        return ~sum;
    }

    private static uint Step(uint sum, byte value)
    {
        sum ^= value;
        for (int bit = 0; bit < 8; bit++)
        {
            sum = (sum & 1) != 0 ? sum >> 1 ^ 0xedb88320 : sum >> 1;
        }
        return sum;
    }
}

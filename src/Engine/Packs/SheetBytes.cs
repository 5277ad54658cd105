using System.IO.Compression;
using System.IO.Hashing;
using K4os.Compression.LZ4;

namespace TavinWendle.Engine;

/// <summary>The form in which packs hold the pixels of a sheet.</summary>
public static class SheetBytes
{
    /// <summary>Packs the levels so that they unpack as fast as they can be uploaded.</summary>
    public static byte[] Pack(byte[] levels)
    {
        byte[] packed = new byte[LZ4Codec.MaximumOutputSize(levels.Length)];
        return packed[..LZ4Codec.Encode(levels, packed, LZ4Level.L09_HC)];
    }

    /// <summary>May run on any thread that has the file for itself.</summary>
    public static UnpackedSheet Unpack(ZipArchive file, PackedPage page)
    {
        ZipArchiveEntry entry = file.GetEntry(page.Entry) ?? throw new InvalidDataException($"\"{page.Entry}\" is missing");
        int length = (int)entry.Length;
        byte[] packed = SheetMemory.Take(length);
        UnpackedSheet sheet = new(page.Width, page.Height);
        try
        {
            using (Stream stream = entry.Open())
            {
                stream.ReadExactly(packed, 0, length);
            }
            if (Crc32.HashToUInt32(packed.AsSpan(0, length)) != entry.Crc32 || LZ4Codec.Decode(packed.AsSpan(0, length), sheet.Pixels.AsSpan(0, sheet.Length)) != sheet.Length)
            {
                throw new InvalidDataException($"\"{page.Entry}\" is damaged");
            }
            return sheet;
        }
        catch
        {
            sheet.Dispose();
            throw;
        }
        finally
        {
            SheetMemory.GiveBack(packed);
        }
    }
}

/// <summary>The pixels of a sheet, all levels behind each other, the largest first. Their memory is used again.</summary>
public sealed class UnpackedSheet : IDisposable
{
    private byte[]? m_pixels;

    internal UnpackedSheet(int width, int height)
    {
        for (int level = 0; ; level++)
        {
            (int wide, int high) = (Math.Max(1, width >> level), Math.Max(1, height >> level));
            Levels.Add((Length, wide, high));
            Length += wide * high * 4;
            if (wide == 1 && high == 1)
            {
                break;
            }
        }
        m_pixels = SheetMemory.Take(Length);
    }

    public byte[] Pixels => m_pixels ?? throw new ObjectDisposedException(nameof(UnpackedSheet));

    public int Length { get; }

    /// <summary>Where each level begins, and its size.</summary>
    public List<(int Start, int Width, int Height)> Levels { get; } = [];

    public void Dispose()
    {
        if (Interlocked.Exchange(ref m_pixels, null) is { } pixels)
        {
            SheetMemory.GiveBack(pixels);
        }
    }
}

using System.IO.Compression;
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

    /// <summary>All levels, the largest first. May run on any thread that has the file for itself.</summary>
    public static byte[][] Unpack(ZipArchive file, PackedPage page)
    {
        ZipArchiveEntry entry = file.GetEntry(page.Entry) ?? throw new InvalidDataException($"\"{page.Entry}\" is missing");
        byte[] packed = GC.AllocateUninitializedArray<byte>((int)entry.Length);
        using (Stream stream = entry.Open())
        {
            stream.ReadExactly(packed);
        }
        (int Width, int Height)[] sizes = [.. Levels(page.Width, page.Height)];
        byte[] all = GC.AllocateUninitializedArray<byte>(sizes.Sum(static size => size.Width * size.Height * 4));
        if (LZ4Codec.Decode(packed, all) != all.Length)
        {
            throw new InvalidDataException($"\"{page.Entry}\" is damaged");
        }
        byte[][] levels = new byte[sizes.Length][];
        int start = 0;
        for (int i = 0; i < sizes.Length; i++)
        {
            int length = sizes[i].Width * sizes[i].Height * 4;
            levels[i] = all[start..(start + length)];
            start += length;
        }
        return levels;
    }

    private static IEnumerable<(int Width, int Height)> Levels(int width, int height)
    {
        yield return (width, height);
        while (width > 1 || height > 1)
        {
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            yield return (width, height);
        }
    }
}

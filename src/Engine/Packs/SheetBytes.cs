using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>
/// The form in which packs hold the pixels of a sheet: its three largest levels one by one, so that each can stay packed,
/// and all smaller ones together.
/// </summary>
public static class SheetBytes
{
    /// <summary>The first of the levels that lie together.</summary>
    internal const int SmallLevel = 3;

    /// <summary>A harder squeeze would take several times as long, for little.</summary>
    private static readonly ZLibCompressionOptions s_squeezing = new() { CompressionLevel = 7, CompressionStrategy = ZLibCompressionStrategy.Filtered };

    /// <summary>Each part has its entry.</summary>
    public static IEnumerable<(string Entry, byte[] Levels)> Split(string entry, int width, int height, byte[] levels) =>
        PartsOf(LevelsOf(width, height)).Select((part, i) => (NameOf(entry, i), levels[part.Start..(part.Start + part.Length)]));

    public static byte[] Pack(byte[] levels)
    {
        using MemoryStream packed = new();
        using (ZLibStream squeezed = new(packed, s_squeezing))
        {
            squeezed.Write(PixelSteps.From(levels));
        }
        return packed.ToArray();
    }

    /// <summary>The pixels from this level on. May run on any thread that has the file for itself.</summary>
    public static UnpackedSheet Unpack(ZipArchive file, PackedPage page, int firstLevel)
    {
        UnpackedSheet sheet = new(page.Width, page.Height, firstLevel);
        try
        {
            List<(int Start, int Length)> parts = PartsOf(sheet.Levels);
            for (int i = sheet.FirstLevel; i < parts.Count; i++)
            {
                Unpack(file.Find(NameOf(page.Entry, i)).Open(), sheet.Pixels.Slice(parts[i].Start, parts[i].Length));
            }
            return sheet;
        }
        catch
        {
            sheet.Dispose();
            throw;
        }
    }

    /// <summary>Where each level begins, and its size.</summary>
    internal static List<(int Start, int Width, int Height)> LevelsOf(int width, int height, int firstLevel = 0)
    {
        List<(int Start, int Width, int Height)> levels = [];
        int start = 0;
        for (int level = 0; ; level++)
        {
            (int wide, int high) = (Math.Max(1, width >> level), Math.Max(1, height >> level));
            levels.Add((start, wide, high));
            if (wide == 1 && high == 1)
            {
                return levels;
            }
            start += level < firstLevel ? 0 : wide * high * 4;
        }
    }

    internal static int LengthOf(List<(int Start, int Width, int Height)> levels) => levels[^1].Start + 4;

    private static string NameOf(string entry, int part) => $"{entry}/{part}";

    private static List<(int Start, int Length)> PartsOf(List<(int Start, int Width, int Height)> levels)
    {
        int large = Math.Min(SmallLevel, levels.Count - 1);
        return
        [
            .. levels.Take(large).Select(static level => (level.Start, level.Width * level.Height * 4)),
            (levels[large].Start, LengthOf(levels) - levels[large].Start),
        ];
    }

    /// <summary>The reverse of <see cref="Pack"/>. Throws if anything is not as it was packed.</summary>
    internal static void Unpack(Stream packed, Span<byte> pixels)
    {
        using ZLibStream steps = new(packed, CompressionMode.Decompress);
        PixelSteps.Read(steps, pixels);
        // The sum of all bytes is looked at behind the last one.
        if (steps.ReadByte() >= 0)
        {
            throw new InvalidDataException("a sheet is damaged");
        }
    }
}

/// <summary>The pixels of a sheet from one of its levels on, the largest first.</summary>
public sealed class UnpackedSheet : IDisposable
{
    private readonly SheetMemory m_memory;

    internal UnpackedSheet(int width, int height, int firstLevel)
    {
        Levels = SheetBytes.LevelsOf(width, height, firstLevel);
        FirstLevel = Math.Min(firstLevel, Levels.Count - 1);
        m_memory = new SheetMemory(SheetBytes.LengthOf(Levels));
    }

    public Span<byte> Pixels => m_memory.Bytes;

    /// <summary>The largest level that is here.</summary>
    public int FirstLevel { get; }

    /// <summary>Where each level begins, and its size.</summary>
    public List<(int Start, int Width, int Height)> Levels { get; }

    public void Dispose() => m_memory.Dispose();
}

using System.Buffers.Binary;

namespace TavinWendle.Engine;

/// <summary>Reads what a font file says of itself.</summary>
internal static class FontTables
{
    private const uint Collection = 0x74746366;
    private const int DirectoryHead = 12;
    private const int DirectoryLine = 16;

    /// <summary>Puts one font of a collection to the front, as if it were alone. All its places count from there anyway.</summary>
    public static void Choose(byte[] file, int number)
    {
        const int firstPlace = 12;
        if (BinaryPrimitives.ReadUInt32BigEndian(file) == Collection)
        {
            int at = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(firstPlace + 4 * number));
            file.AsSpan(at, DirectoryHead + CountTables(file, at) * DirectoryLine).CopyTo(file);
        }
    }

    /// <summary>From the highest to the lowest line of a text.</summary>
    public static float LinesPerEm(byte[] font)
    {
        const int unitsPerEm = 18;
        ReadOnlySpan<byte> lines = Find(font, "hhea"u8)[4..];
        return (float)(BinaryPrimitives.ReadInt16BigEndian(lines) - BinaryPrimitives.ReadInt16BigEndian(lines[2..]))
            / BinaryPrimitives.ReadUInt16BigEndian(Find(font, "head"u8)[unitsPerEm..]);
    }

    /// <summary>400 is normal, 700 bold.</summary>
    public static int Weight(byte[] font) => BinaryPrimitives.ReadUInt16BigEndian(Find(font, "OS/2"u8)[4..]);

    private static int CountTables(byte[] file, int directory) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(directory + 4));

    private static ReadOnlySpan<byte> Find(byte[] font, ReadOnlySpan<byte> name)
    {
        for (int i = 0; i < CountTables(font, 0); i++)
        {
            ReadOnlySpan<byte> line = font.AsSpan(DirectoryHead + i * DirectoryLine, DirectoryLine);
            if (line[..4].SequenceEqual(name))
            {
                return font.AsSpan(BinaryPrimitives.ReadInt32BigEndian(line[8..]));
            }
        }
        throw new InvalidDataException("the font lacks a table");
    }
}

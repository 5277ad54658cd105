using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>What every reader of a pack asks of it and of its entries.</summary>
internal static class PackEntries
{
    /// <summary>Nothing can be packed into less than one part of so many.</summary>
    private const long MostSqueezed = 1100;

    public static ZipArchive Open(string path)
    {
        FileStream file = OpenFile(path);
        try
        {
            return new ZipArchive(file);
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    /// <summary>Downloads can be forgotten while their pictures are still seen. Windows asks all who read a file whether it may go.</summary>
    public static FileStream OpenFile(string path) => new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);

    public static ZipArchiveEntry Find(this ZipArchive file, string name) =>
        file.GetEntry(name) ?? throw new InvalidDataException($"\"{name}\" is missing");

    /// <summary>The room that an entry needs. A damaged one may ask for more than there is.</summary>
    public static int SafeLength(this ZipArchiveEntry entry) =>
        entry.Length <= Math.Min(int.MaxValue, entry.CompressedLength * MostSqueezed) ? (int)entry.Length : throw entry.Damaged();

    public static InvalidDataException Damaged(this ZipArchiveEntry entry) => new($"\"{entry.FullName}\" is damaged");
}

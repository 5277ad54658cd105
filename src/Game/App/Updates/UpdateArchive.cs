using System.IO.Compression;
using System.IO.Hashing;
using System.Text;
using System.Text.Json;
using Config;

namespace TavinWendle;

/// <summary>An archive of data files, as an update brings it.</summary>
internal static class UpdateArchive
{
    private const int LargestFile = 16 << 20;
    private const int MostFiles = 5000;

    /// <summary>All data files of the game together have about a tenth of it.</summary>
    private const long LargestWhole = 64 << 20;

    /// <summary>Unpacks the files and scrambles them like those of the packs. Whatever is wrong with one of them refuses the whole archive.</summary>
    public static bool Unzip(string zipPath, string toPath)
    {
        try
        {
            using ZipArchive archive = new(new MemoryStream(Files.ReadBytes(zipPath)));
            if (archive.Entries.Count > MostFiles)
            {
                throw new InvalidDataException("it holds more files than the game has");
            }
            long size = 0;
            foreach (ZipArchiveEntry entry in archive.Entries.Where(static entry => entry.Name.Length > 0))
            {
                string target = Files.PathIn(toPath, entry.FullName)
                    ?? throw new InvalidDataException($"\"{entry.FullName}\" lies outside the archive's folder");
                string text = Read(entry);
                size += text.Length;
                if (size > LargestWhole)
                {
                    throw new InvalidDataException("it is larger than the game");
                }
                Files.WriteBytes(Path.ChangeExtension(target, UpdatesManager.Extension), Encoding.UTF8.GetBytes(CipherUtility.Encrypt(text)));
            }
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or System.Xml.XmlException or JsonException
            or NotSupportedException or ArgumentException)
        {
            Log.Warning($"the update can't be unpacked: {error.Message}", zipPath);
            return false;
        }
    }

    /// <summary>The game must be able to begin with what was installed, so a file that can't be read is found out here.</summary>
    private static string Read(ZipArchiveEntry entry)
    {
        using MemoryStream bytes = new();
        using (Stream stream = entry.Open())
        {
            byte[] part = new byte[64 * 1024];
            while (stream.Read(part) is int count and > 0)
            {
                bytes.Write(part, 0, count);
                if (bytes.Length > LargestFile)
                {
                    throw new InvalidDataException($"\"{entry.FullName}\" is larger than any file of the game");
                }
            }
        }
        if (Crc32.HashToUInt32(bytes.GetBuffer().AsSpan(0, (int)bytes.Length)) != entry.Crc32)
        {
            throw new InvalidDataException($"\"{entry.FullName}\" is damaged");
        }
        bytes.Position = 0;
        using StreamReader reader = new(bytes);
        string text = reader.ReadToEnd();
        // Lists of tasks are JSON, whatever their files are called.
        if (text.AsSpan().TrimStart() is ['[' or '{', ..])
        {
            using (JsonDocument.Parse(text))
            {
            }
        }
        else
        {
            XmlText.Parse(text);
        }
        return text;
    }
}

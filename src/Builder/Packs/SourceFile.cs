using System.Text.Unicode;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>A file of the content folder.</summary>
/// <param name="Name">Its path below the content folder, with slashes.</param>
internal sealed record SourceFile(string Path, string Name, string Hash)
{
    public string Text => File.ReadAllText(Path);

    /// <summary>False if letters are lost, since it was saved in an encoding that nobody can tell.</summary>
    public bool IsReadable { get; init; } = true;

    /// <summary>The first folders of the name, as many as given.</summary>
    public bool IsIn(string folder) => Name.StartsWith(folder + "/", StringComparison.Ordinal);
}

/// <summary>The content folder as it was when the build began.</summary>
internal sealed class SourceFolder
{
    private readonly Dictionary<string, string> m_hashes = [];

    public SourceFolder(string path)
    {
        Path = System.IO.Path.GetFullPath(path);
        string[] files = Directory.Exists(Path) ? Directory.GetFiles(Path, "*", SearchOption.AllDirectories) : [];
        Files = [.. files.AsParallel()
            .Where(ContentFile.IsMeant)
            .Select(Read)
            // What was copied comes before its copy.
            .OrderBy(static file => System.IO.Path.ChangeExtension(file.Name, null), StringComparer.Ordinal).ThenBy(static file => file.Name, StringComparer.Ordinal)];
        foreach (SourceFile file in Files)
        {
            m_hashes[file.Path] = file.Hash;
        }
    }

    public string Path { get; }
    public IReadOnlyList<SourceFile> Files { get; }

    /// <summary>Changes with every change of a file's name, length or time. Quick to ask for.</summary>
    public static string Stamp(string path)
    {
        DirectoryInfo folder = new(path);
        return !folder.Exists ? "" : BuildCache.Hash(folder.EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(static file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}")
            .Order(StringComparer.Ordinal));
    }

    private SourceFile Read(string path)
    {
        byte[] bytes = File.ReadAllBytes(path);
        bool isMarkedAsWide = bytes is [0xFF, 0xFE, ..] or [0xFE, 0xFF, ..];
        return new SourceFile(path, System.IO.Path.GetRelativePath(Path, path).Replace('\\', '/'), BuildCache.Hash(bytes))
        {
            IsReadable = isMarkedAsWide || (Utf8.IsValid(bytes) && !bytes.Contains((byte)0) && bytes.AsSpan().IndexOf("\uFFFD"u8) < 0),
        };
    }

    public string? HashOf(string path)
    {
        lock (m_hashes)
        {
            if (!m_hashes.TryGetValue(path, out string? hash))
            {
                hash = File.Exists(path) ? BuildCache.Hash(File.ReadAllBytes(path)) : null;
                m_hashes[path] = hash ?? "";
            }
            return string.IsNullOrEmpty(hash) ? null : hash;
        }
    }
}

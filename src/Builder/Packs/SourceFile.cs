namespace TavinWendle.Builder;

/// <summary>A file of the content folder.</summary>
/// <param name="Name">Its path below the content folder, with slashes.</param>
internal sealed record SourceFile(string Path, string Name, string Hash)
{
    public string Text => File.ReadAllText(Path);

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
            .Where(static file => !System.IO.Path.GetFileName(file).StartsWith('.'))
            .Select(file => new SourceFile(file, System.IO.Path.GetRelativePath(Path, file).Replace('\\', '/'), BuildCache.Hash(File.ReadAllBytes(file))))
            .OrderBy(static file => file.Name, StringComparer.Ordinal)];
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

using System.Security.Cryptography;
using System.Text;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Results of earlier builds, under the hash of all that they were made from. Builds may share one.</summary>
internal sealed class BuildCache(string folder)
{
    /// <summary>All checkouts of one clone share the cache of the first, so that no sprite is drawn for each of them.</summary>
    public static string UsualFolder(string root)
    {
        if (Environment.GetEnvironmentVariable("TAVIN_BUILD_CACHE") is { Length: > 0 } chosen)
        {
            return chosen;
        }
        string link = Path.Combine(root, ".git");
        const string Start = "gitdir: ";
        if (File.Exists(link) && File.ReadAllText(link).Trim() is { } text && text.StartsWith(Start, StringComparison.Ordinal))
        {
            string folder = text[Start.Length..].Replace('\\', '/');
            int end = folder.IndexOf("/.git/worktrees/", StringComparison.Ordinal);
            root = end > 0 && Directory.Exists(folder[..end]) ? folder[..end] : root;
        }
        return Path.Combine(root, "artifacts", "cache");
    }

    public static string Hash(params IEnumerable<string> parts) => Hash(Encoding.UTF8.GetBytes(string.Join('\n', parts)));

    public static string Hash(byte[] bytes) => Shorten(SHA256.HashData(bytes));

    /// <summary>That of its bytes, without holding them all.</summary>
    public static string HashOfFile(string path)
    {
        using FileStream file = Files.TakeTurns(() => File.OpenRead(path), path);
        return Shorten(SHA256.HashData(file));
    }

    public byte[]? Find(string key) => File.Exists(PathOf(key)) ? MadeFiles.Read(PathOf(key)) : null;

    public bool Has(string key) => File.Exists(PathOf(key));

    public void Keep(string key, byte[] result) => MadeFiles.Write(PathOf(key), result);

    /// <summary>Forgets what no build has made or asked for in this time.</summary>
    public void ForgetAfter(TimeSpan age)
    {
        if (!Directory.Exists(folder))
        {
            return;
        }
        DateTime oldest = DateTime.UtcNow - age;
        foreach (FileInfo file in Directory.CreateDirectory(folder).EnumerateFiles("*", SearchOption.AllDirectories))
        {
            if (file.LastWriteTimeUtc < oldest && file.LastAccessTimeUtc < oldest)
            {
                MadeFiles.Delete(file.FullName);
            }
        }
    }

    private static string Shorten(byte[] hash) => Convert.ToHexStringLower(hash.AsSpan(0, 16));

    private string PathOf(string key) => Path.Combine(folder, key[..2], key);
}

using System.Text;

namespace TavinWendle.Builder;

/// <summary>A pack as it was made: from what, with which content, and its file below the folder of packs.</summary>
internal sealed record BuiltPack(string Pack, string FullName, string Key, string Hash, string File);

/// <summary>The list of all packs that stand, kept beside them for the next build.</summary>
internal sealed class BuiltPacks
{
    private const string FileName = "packs.txt";

    private readonly Dictionary<string, BuiltPack> m_packs = [];
    private readonly string m_folder;

    public BuiltPacks(string folder)
    {
        m_folder = folder;
        string path = Path.Combine(folder, FileName);
        foreach (string[] parts in (File.Exists(path) ? File.ReadAllLines(path) : []).Select(static line => line.Split(' ')))
        {
            if (parts.Length == 5 && File.Exists(Path.Combine(folder, parts[4])))
            {
                m_packs[parts[1]] = new BuiltPack(parts[0], parts[1], parts[2], parts[3], parts[4]);
            }
        }
    }

    /// <summary>Nothing if the file is another one than the list says: it may have been copied from elsewhere, or damaged.</summary>
    public BuiltPack? Find(string fullName, string key) =>
        m_packs.GetValueOrDefault(fullName) is { } pack && pack.Key == key && BuildCache.HashOfFile(Path.Combine(m_folder, pack.File)) == pack.Hash ? pack : null;

    /// <summary>As a new file, like the packs: where folders share their files, the list of another one stays true.</summary>
    public static void Write(string folder, IEnumerable<BuiltPack> packs) => MadeFiles.Write(Path.Combine(folder, FileName),
        Encoding.UTF8.GetBytes(string.Join('\n', packs.Select(static pack => string.Join(' ', pack.Pack, pack.FullName, pack.Key, pack.Hash, pack.File)))));
}

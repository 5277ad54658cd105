namespace TavinWendle.Builder;

/// <summary>A pack as it was made: from what, with which content, and its file below the folder of packs.</summary>
internal sealed record BuiltPack(string Pack, string FullName, string Key, string Hash, string File);

/// <summary>The list of all packs that stand, kept beside them for the next build.</summary>
internal sealed class BuiltPacks
{
    private const string FileName = "packs.txt";

    private readonly Dictionary<string, BuiltPack> m_packs = [];

    public BuiltPacks(string folder)
    {
        string path = Path.Combine(folder, FileName);
        foreach (string[] parts in (File.Exists(path) ? File.ReadAllLines(path) : []).Select(static line => line.Split(' ')))
        {
            if (parts.Length == 5 && File.Exists(Path.Combine(folder, parts[4])))
            {
                m_packs[parts[1]] = new BuiltPack(parts[0], parts[1], parts[2], parts[3], parts[4]);
            }
        }
    }

    public BuiltPack? Find(string fullName, string key) =>
        m_packs.GetValueOrDefault(fullName) is { } pack && pack.Key == key ? pack : null;

    public static void Write(string folder, IEnumerable<BuiltPack> packs) => File.WriteAllLines(Path.Combine(folder, FileName),
        packs.Select(static pack => string.Join(' ', pack.Pack, pack.FullName, pack.Key, pack.Hash, pack.File)));
}

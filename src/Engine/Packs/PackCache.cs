using System.Security.Cryptography;
using System.Text;

namespace TavinWendle.Engine;

/// <summary>
/// Loads packs by their address. A path is a pack on this machine. What comes from elsewhere is kept under its address
/// and version; packs that came with the program count as kept already.
/// </summary>
public sealed class PackCache
{
    private readonly Dictionary<string, string> m_reissued = [];
    private readonly HashSet<string> m_damaged = [];
    private string? m_folder;

    public static PackCache Current => RunningGame.Single<PackCache>();

    /// <summary>Where downloads are kept: beside the player's other files, unless another place is chosen.</summary>
    public string Folder
    {
        get => m_folder ?? Files.FullPath("packs") ?? Path.Combine(Path.GetTempPath(), "TavinWendle", "packs");
        set => m_folder = value;
    }

    /// <summary>Packs that came with the program, named like the last part of their address and their version.</summary>
    public string? Shipped { get; set; }

    /// <summary>Something that came with the program can't be read. Nothing but the player can mend that.</summary>
    public bool IsProgramDamaged => m_damaged.Count > 0;

    /// <summary>Hears once the name of each pack that came with the program and can't be read, or something in it.</summary>
    public Action<string>? TellDamaged { get; set; }

    public PackLoad Load(string address, string version)
    {
        PackLoad load = new(address) { Damaged = Report, SavesMemory = FullOf(address) != address };
        if (FindKept(address, version) is { } path)
        {
            load.Open(path);
        }
        else if (IsRemote(address))
        {
            load.Download(PathOf(address, version));
        }
        else
        {
            load.Fail($"there is no pack \"{address}\"");
        }
        return load;
    }

    public bool IsKept(string address, string version) => FindKept(address, version) is not null;

    /// <summary>Hands out what came with the program as a new version. Downloads of the old one count no more.</summary>
    public void Reissue(string version, string newVersion) => m_reissued[newVersion] = m_reissued.GetValueOrDefault(version, version);

    /// <summary>Forgets all downloads. What came with the program stays.</summary>
    public void Clear()
    {
        try
        {
            Directory.Delete(Folder, recursive: true);
        }
        catch (DirectoryNotFoundException)
        {
            // Nothing was kept.
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"the kept packs stay: {error.Message}", Folder);
        }
    }

    /// <summary>The name that a pack has among those that came with the program.</summary>
    public static string ShippedName(string address, string version) => $"{address[(address.LastIndexOf('/') + 1)..]}.{version}";

    /// <summary>
    /// Stands beside a download in which something is damaged. The file itself stays until a new one takes its place: whoever uses it still
    /// reads what is whole in it.
    /// </summary>
    internal static string MarkOf(string kept) => $"{kept}.damaged";

    /// <summary>Something in this pack is damaged. A download is fetched anew next time; nothing but the player can mend the program.</summary>
    internal void Report(string path)
    {
        if (Path.GetDirectoryName(path) == Folder)
        {
            Guard.Run(static mark => File.WriteAllText(mark, ""), MarkOf(path), null, "marking a damaged pack");
        }
        else if (m_damaged.Add(path))
        {
            TellDamaged?.Invoke(Path.GetFileName(path));
        }
    }

    /// <summary>Where the full pack is at hand, it serves machines with little memory as well.</summary>
    private string? FindKept(string address, string version) => Find(FullOf(address), version) ?? Find(address, version);

    private string? Find(string address, string version)
    {
        if (!IsRemote(address))
        {
            return File.Exists(address) ? address : null;
        }
        string? shipped = Shipped is null ? null : Path.Combine(Shipped, ShippedName(address, m_reissued.GetValueOrDefault(version, version)));
        string kept = PathOf(address, version);
        return File.Exists(shipped) ? shipped : File.Exists(kept) && (!File.Exists(MarkOf(kept)) || Library.Current.PackAt(kept) is not null) ? kept : null;
    }

    private static string FullOf(string address)
    {
        int name = address.LastIndexOf('/') + 1;
        return address[..name] + address[name..].Replace(".hd", ".fhd", StringComparison.Ordinal);
    }

    private static bool IsRemote(string address) => address.Contains("://", StringComparison.Ordinal);

    private string PathOf(string address, string version) =>
        Path.Combine(Folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{address}\n{version}")).AsSpan(0, 16)));
}

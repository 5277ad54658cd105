namespace TavinWendle;

/// <summary>One pack of a group.</summary>
public sealed class BundleDef(string name)
{
    public string Name { get; } = name;

    /// <summary>Bytes to download; -1 while unknown.</summary>
    public long Size { get; set; } = -1;

    /// <summary>The load that is running.</summary>
    public PackLoad? Loader { get; set; }
}

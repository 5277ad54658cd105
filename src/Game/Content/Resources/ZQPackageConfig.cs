namespace TavinWendle;

/// <summary>Name and version of one package of the library.</summary>
public sealed class ZQPackageConfig
{
    public string? Version { get; set; }
    public string? PackageName { get; set; }
}

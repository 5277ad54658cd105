namespace TavinWendle;

/// <summary>Where the picture of an icon id is found.</summary>
public sealed class IconData : IEquatable<IconData>
{
    public string Uid { get; set; } = "";
    public string? SpriteName { get; set; }
    public string? BundleName { get; set; }
    public string? AssetPath { get; set; }
    public string? SpriteSheetName { get; set; }
    public string? SpriteSheetPath { get; set; }

    public bool Equals(IconData? other) => other?.Uid == Uid;

    public override bool Equals(object? obj) => Equals(obj as IconData);

    public override int GetHashCode() => Uid.GetHashCode();
}

/// <summary>Where the clip of a sound id is found, and the scenes that want it at once.</summary>
public sealed class TKAudioData : IEquatable<TKAudioData>
{
    public string Uid { get; set; } = "";
    public string? AssetPath { get; set; }
    public string? BundleName { get; set; }
    public string? ClipName { get; set; }
    public List<string> CacheForScenes { get; set; } = [];

    public bool Equals(TKAudioData? other) => other?.Uid == Uid;

    public override bool Equals(object? obj) => Equals(obj as TKAudioData);

    public override int GetHashCode() => Uid.GetHashCode();

    public override string ToString() => "[TKAudioData]";
}

/// <summary>What the build knows of a sheet of sprites.</summary>
public sealed class SpriteSheetData
{
    public Dictionary<string, string> Hashes { get; set; } = [];
    public bool IsAllowAlphaSplitting { get; set; }
    public string? SpriteSheetName { get; set; }
    public string? PathToSpriteSheetSettings { get; set; }
    public List<string> PathesToSource { get; set; } = [];
    public string? PathToProcessedPack { get; set; }
}

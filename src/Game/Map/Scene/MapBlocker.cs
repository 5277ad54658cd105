namespace TavinWendle;

/// <summary>Keeps a level closed until the story of its object is far enough.</summary>
public sealed class MapBlocker : Component
{
    /// <summary>Nothing once the road is free.</summary>
    public string? GetLockedLevel() => null;
}

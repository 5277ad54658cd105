namespace TavinWendle;

/// <summary>The piggy bank that stands on a map.</summary>
public sealed class PiggyOnMap : Component
{
    /// <summary>The player sees all of it at the moment.</summary>
    public bool IsFullyVisible { get; private set; }
}

namespace TavinWendle;

/// <summary>Fireworks over the map, in volleys.</summary>
public class MapSpawnFireworks : Component
{
    /// <summary>Called when a volley has ended.</summary>
    public Action? CloseCallback { get; set; }

    public void SpawnFireworks() => CloseCallback?.Invoke();
}

/// <summary>The fireworks of a finished world.</summary>
public sealed class CompleteSpawnFireworks : MapSpawnFireworks
{
    /// <summary>Volleys without end, with pauses.</summary>
    public bool Lag { get; set; }
}

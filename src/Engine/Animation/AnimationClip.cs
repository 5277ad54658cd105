namespace TavinWendle.Engine;

/// <summary>Calls an operation of the animator's object at a time of the clip.</summary>
public sealed record ClipEvent(float At, string Operation, string? Argument = null);

/// <summary>A short animation: how values of some objects change over its length.</summary>
public sealed class AnimationClip(
    string name, float length, IReadOnlyList<Track> tracks, IReadOnlyList<ClipEvent> events, bool loops = false)
{
    public string Name { get; } = name;
    public float Length { get; } = length;
    public bool Loops { get; } = loops;
    public Track[] Tracks { get; } = [.. tracks];

    /// <summary>The clip only breathes, nods or waves: whoever plays it stays where he is.</summary>
    public bool StaysInPlace { get; } = tracks.All(static track => track.StaysInPlace);

    /// <summary>In order of their time.</summary>
    public ClipEvent[] Events { get; } = [.. events.OrderBy(static one => one.At)];
}

namespace TavinWendle.Builder;

/// <summary>All notes of a sound and how they are put together.</summary>
internal sealed class Recipe
{
    public required IReadOnlyList<Note> Notes { get; init; }
    public bool Loops { get; init; }

    /// <summary>Seconds of one round of a loop.</summary>
    public double Length { get; init; }

    /// <summary>The loudest sample in dB below full scale.</summary>
    public float Peak { get; init; } = -6;

    /// <summary>How much of the room is heard.</summary>
    public float Room { get; init; }
    public float Variation { get; init; }
    public float ClimbWithin { get; init; }
    public int ClimbSteps { get; init; }
}

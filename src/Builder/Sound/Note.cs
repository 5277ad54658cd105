namespace TavinWendle.Builder;

/// <summary>One note of one instrument, as a recipe asks for it. Times are seconds, pitches Hz.</summary>
internal sealed record Note
{
    public required Instrument Instrument { get; init; }
    public double At { get; init; }
    public float Length { get; init; }

    /// <summary>How long it dies away at its end.</summary>
    public float Fade { get; init; }

    /// <summary>How long it grows at its beginning.</summary>
    public float Rise { get; init; }
    public float Volume { get; init; } = 1;
    public float From { get; init; }
    public float To { get; init; }

    /// <summary>Upper end of a noise, at its beginning and at its end.</summary>
    public float HighFrom { get; init; }
    public float HighTo { get; init; }

    /// <summary>What a throat says: vowels, one after another.</summary>
    public string Mouth { get; init; } = "a";

    /// <summary>How much it growls, 0 to 1.</summary>
    public float Rough { get; init; }

    public float PitchAt(float share) => From == To ? From : From * MathF.Pow(To / From, share);
}

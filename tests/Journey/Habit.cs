namespace TavinWendle.Journey;

/// <summary>How somebody's hand clicks.</summary>
public sealed record Habit(string Name)
{
    /// <summary>Never seen on a living person.</summary>
    public static Habit Still { get; } = new("still") { ShortestSlip = 0, FarthestSlip = 0 };

    /// <summary>Slips by some pixels.</summary>
    public static Habit Usual { get; } = new("usual");

    /// <summary>Slips by as much as a click may.</summary>
    public static Habit Trembling { get; } = new("trembling") { Trembles = true, LongestClick = 0.25 };

    /// <summary>Clicks twice wherever one click would do, and trembles.</summary>
    public static Habit Double { get; } = new("double") { Trembles = true, LongestClick = 0.12, ClicksTwice = true };

    /// <summary>Presses, and thinks before he lets go.</summary>
    public static Habit Long { get; } = new("long") { LongestClick = 1.5 };

    public static IReadOnlyList<Habit> All { get; } = [Still, Usual, Trembling, Double, Long];

    public static Habit? Find(string? name) => All.FirstOrDefault(one => one.Name == name);

    public float ShortestSlip { get; private init; } = 1;

    /// <summary>In pixels, from the press to the release.</summary>
    public float FarthestSlip { get; private init; } = 6;

    /// <summary>Slips as far as still is a click.</summary>
    public bool Trembles { get; private init; }

    /// <summary>In seconds; 0 if it takes as few frames as it can.</summary>
    public double LongestClick { get; private init; }

    public bool ClicksTwice { get; private init; }

    /// <summary>The way from a press to its release.</summary>
    public Vector2 Slip(Random chance)
    {
        const float ShareOfPicture = 0.025f;
        const float LeastOfAnyPicture = 10;
        float farthest = Trembles ? Math.Max(LeastOfAnyPicture, ShareOfPicture * Math.Min(Screen.Size.X, Screen.Size.Y)) : FarthestSlip;
        float way = ShortestSlip + (chance.NextSingle() * (farthest - ShortestSlip));
        (float sine, float cosine) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
        return new Vector2(cosine, sine) * way;
    }
}

namespace TavinWendle.Journey;

/// <summary>How a player takes what comes.</summary>
public sealed record Temper(string Name)
{
    /// <summary>Closes every offer, says no first, and looks on until all has landed before the next move.</summary>
    public static Temper Wary { get; } = new("wary") { SaysNoFirst = true, LooksOn = true, SecondsToRead = 0.5 };

    /// <summary>Taps on at once, agrees to everything, and presses Esc at odd moments.</summary>
    public static Temper Hasty { get; } = new("hasty") { SecondsToRead = 0.25, SecondsBetweenWhims = 9 };

    /// <summary>Opens every button that he sees for the first time in a land.</summary>
    public static Temper Curious { get; } = new("curious") { SecondsToRead = 0.5, OpensEverything = true };

    /// <summary>Reads what is said, agrees, and wants to play: with him the ways from one level to the next are measured.</summary>
    public static Temper Keen { get; } = new("keen") { SecondsToRead = 1.2, OnlyPlays = true };

    /// <summary>Plays without a plan, loses, tries again, and takes what the game then offers.</summary>
    public static Temper Careless { get; } = new("careless") { SecondsToRead = 0.25, LossesBeforeCare = 7 };

    /// <summary>Knows his next move before the last one has been shown, and clicks at once.</summary>
    public static Temper Eager { get; } = new("eager") { SecondsToRead = 0.25, PlansAhead = true };

    public static IReadOnlyList<Temper> All { get; } = [Wary, Hasty, Curious, Keen, Careless, Eager];

    public bool SaysNoFirst { get; private init; }

    /// <summary>Waits until all has landed before the next move.</summary>
    public bool LooksOn { get; private init; }

    public bool OpensEverything { get; private init; }

    /// <summary>Looks for nothing else on his way, and lets go by itself what does.</summary>
    public bool OnlyPlays { get; private init; }

    /// <summary>Makes his next move while the last one is still shown.</summary>
    public bool PlansAhead { get; private init; }

    public double SecondsToRead { get; private init; }

    /// <summary>So often he loses a level before he begins to think.</summary>
    public int LossesBeforeCare { get; private init; }

    /// <summary>On average; 0 if he has none.</summary>
    public double SecondsBetweenWhims { get; private init; }

    /// <summary>Which of so many answers he gives to a question that he has met so often before; the first one closes.</summary>
    public int Choose(int answers, int met) => (met + (SaysNoFirst ? 0 : answers - 1)) % answers;

    /// <summary>Whether he agrees to go on.</summary>
    public bool SaysYes(int met) => !SaysNoFirst || met > 0;

    /// <summary>Whether he pays for help, after so many losses of the same level.</summary>
    public bool BuysHelp(int losses) => losses >= (SaysNoFirst ? 1 : LossesBeforeCare);
}

namespace TavinWendle;

/// <summary>One coming piece.</summary>
public class SequenceEntry
{
    public PieceType PieceType { get; set; }

    /// <summary>What a gift box is made of.</summary>
    public Config.Container? PieceContainer { get; set; }

    /// <summary>A soul that travels with the piece.</summary>
    public PieceSoul? PieceSoul { get; set; }
}

/// <summary>Where the second sequence of a level cuts into the first, and for how many pieces.</summary>
public readonly record struct DropSequenceSwitch(int Move, int Lenght);

namespace TavinWendle;

/// <summary>The pieces that grow, numbered along their chains: the village first, then the trolls of stone.</summary>
internal static class PieceRanks
{
    public const int None = -1;
    public const int FirstTroll = 10;
    public const int Count = 15;

    /// <summary>The tallest piece of a village outside of events.</summary>
    private const int Castle = 5;

    private static readonly PieceType[] s_pieces = [.. PieceTypeUtils.APieces, .. PieceTypeUtils.BPieces.Skip(1)];
    private static readonly int[] s_ranks = [.. Enumerable.Range(0, Enum.GetValues<PieceType>().Length).Select(static type => Array.IndexOf(s_pieces, (PieceType)type))];

    public static int Of(PieceType piece) => s_ranks[(int)piece];

    public static PieceType At(int rank) => s_pieces[rank];

    /// <summary>What three of them make, or none.</summary>
    public static int Next(int rank) => rank is Castle ? NextOfCastle() : rank is None or FirstTroll - 1 or Count - 1 ? None : rank + 1;

    private static int NextOfCastle() =>
        PieceFactory.Instance.GetPieceAsPiece(PieceType.A6) is { NextType: not PieceType.None } castle ? Of(castle.NextType) : None;
}

namespace TavinWendle;

/// <summary>What the templates of the pieces say about their types.</summary>
internal static class PieceKinds
{
    /// <summary>What three of them merge into.</summary>
    public static PieceType NextOf(PieceType type) => Of(type)?.NextType ?? PieceType.None;

    public static PieceBehaviour BehaviourOf(PieceType type) => Of(type)?.Behaviour ?? PieceBehaviour.Unknown;

    public static int ScoreOf(PieceType type) => Of(type)?.Score ?? 0;

    public static bool IsFloating(PieceType type) => Of(type)?.Levitation == true;

    private static Piece? Of(PieceType type) => PieceFactory.Instance.GetPieceAsPiece(type);
}

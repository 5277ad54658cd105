namespace TavinWendle;

/// <summary>A piece has come onto the board: placed, merged or made by something else.</summary>
public sealed class PieceBuildedEvent : GameEvent
{
    public PieceBuildedEvent(PieceType pieceType, PieceSoul? pieceSoul, PieceDragSource pieceDragSource, CellPoint point, int matchStep)
    {
        PieceType = pieceType;
        PieceSoul = pieceSoul;
        PieceDragSource = pieceDragSource;
        Point = point;
        MatchStep = matchStep;
    }

    public PieceBuildedEvent(PieceType pieceType, PieceSoul? pieceSoul, Vector3 spawnPosition, int matchStep)
    {
        PieceType = pieceType;
        PieceSoul = pieceSoul;
        CustomSpawnPosition = spawnPosition;
        MatchStep = matchStep;
    }

    public PieceType PieceType { get; set; }
    public CellPoint? Point { get; set; }

    /// <summary>The merge of the move that made it; 0 for pieces that no merge made.</summary>
    public int MatchStep { get; set; }

    /// <summary>Where its flight starts if it did not come from a cell.</summary>
    public Vector3? CustomSpawnPosition { get; set; }
    public PieceDragSource PieceDragSource;
    public PieceSoul? PieceSoul;
}

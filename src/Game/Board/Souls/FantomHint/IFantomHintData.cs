namespace TavinWendle;

/// <summary>A cell on which a crystal would do well.</summary>
public interface IFantomHintData
{
    PieceType PieceType { get; }

    CellPoint Point { get; }

    /// <summary>The cells whose pieces the proposed merge takes in.</summary>
    List<CellPoint> AffectedPoints { get; }

    bool IsUsed { get; set; }

    HashSet<PieceType> AffectedPieceTypes { get; set; }
}

public class FantomHintData(PieceType pieceType, CellPoint point, List<CellPoint> affectedPoints, HashSet<PieceType> affectedPieceTypes) : IFantomHintData
{
    public PieceType PieceType { get; set; } = pieceType;

    public CellPoint Point { get; set; } = point;

    public List<CellPoint> AffectedPoints { get; set; } = affectedPoints;

    public bool IsUsed { get; set; }

    public HashSet<PieceType> AffectedPieceTypes { get; set; } = affectedPieceTypes;
}

namespace TavinWendle;

/// <summary>One merge of a step.</summary>
public sealed class MatchStepDef
{
    /// <summary>What the merge made.</summary>
    public PieceType newPiece;

    /// <summary>What stood on the drop cell when the merge was found.</summary>
    public PieceType droppedPieceType;

    /// <summary>The piece that the player dragged, for the first merge of a move.</summary>
    public Piece? droppedPiece;
    public PieceSoul? droppedPieceSoul;

    /// <summary>The other cells that merged.</summary>
    public Dictionary<CellPoint, PieceSoul?> matchedPieces = [];
    public List<BonusDef> spawnedBonuses = [];

    /// <summary>Where the new piece lands: the drop cell.</summary>
    public CellPoint matchPoint;
    public int EarnedScore;

    /// <summary>The second or a later merge of its chain.</summary>
    public bool IsKomboMatch;

    /// <summary>More than three pieces merged.</summary>
    public bool IsSuperMatch;

    /// <summary>The better merges have a look of their own.</summary>
    public int SkinOfNewPiece => IsSuperMatch || IsKomboMatch ? 1 : 0;
}

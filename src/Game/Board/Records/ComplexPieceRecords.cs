namespace TavinWendle;

/// <summary>What a recipe piece made on its cell, or the box that it came out of.</summary>
public class GameBoardComplexPieceSpawnAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    public bool IsSpawnedFromBox { get; set; }
}

public class GameBoardBoosterSpawnAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    public PieceType PieceType { get; set; }

    public bool IsSpawnedFromBox { get; set; }
}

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

public class GameBoardE2SpawnAnimation : GameBoardAnimation;

public class GameBoardE3SpawnAnimation : GameBoardAnimation;

/// <summary>A box bursts and leaves a piece or a structure.</summary>
public class GameBoardComplexPieceBoxOpenAnimation : GameBoardAnimation;

/// <summary>A box bursts and a booster flies to its slot.</summary>
public class GameBoardComplexBoosterBoxOpenAnimation : GameBoardAnimation;

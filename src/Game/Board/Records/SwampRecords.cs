/*
 * Carries the data for showing a swamp destroyed or spreading.
 */
namespace TavinWendle;

public class GameBoardSwampDestroyAnimationData : GameBoardAnimationData
{
    public PieceType AttackerPiece { get; set; }

    public CellPoint Point { get; set; }

    public SwampBlockerCellModifierSoul? Soul { get; set; }
}

public class GameBoardSwampSpawnAnimationData : GameBoardAnimationData
{
    public bool IsSpawnedFromRespawn;
    public bool IsSpawnedFromBox;

    /// <summary>The cell from which the swamp spreads.</summary>
    public CellPoint Point { get; set; }

    /// <summary>
    /// The cell that gets the swamp, as against Point, from which it comes.
    /// </summary>
    public CellPoint SpawnAtPoint { get; set; }

    public PieceSoul? Soul { get; set; }
}

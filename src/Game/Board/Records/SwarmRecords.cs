/*
 * Carries the data for showing a swarm destroyed on its cell or moving from Point to MoveToPoint.
 */
namespace TavinWendle;

public class GameBoardSwarmDestroyAnimationData : GameBoardAnimationData
{
    public PieceType AttackerPiece { get; set; }

    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }
}

public class GameBoardSwarmMoveAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public CellPoint MoveToPoint { get; set; }

    public PieceSoul? Soul { get; set; }
}

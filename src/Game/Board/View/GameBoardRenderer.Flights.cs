namespace TavinWendle;

// Copies of pieces that fly to the goals.
public partial class GameBoardRenderer
{
    private void OnAnimateMissionDestroyPieceEvent(AnimateMissionDestroyPieceEvent e)
    {
    }

    private void OnAnimatePieceFlyEvent(AnimatePieceFlyEvent e)
    {
    }
}

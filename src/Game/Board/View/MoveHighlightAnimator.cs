namespace TavinWendle;

/// <summary>Shows what a drop on the cell under the finger would merge, and its score.</summary>
public partial class MoveHighlightAnimator
{
    private readonly GameBoard m_gameBoard;
    private readonly GameBoardRenderer m_gameboardRenderer;

    public MoveHighlightAnimator(GameBoard gameBoard, GameBoardRenderer renderer)
    {
        m_gameBoard = gameBoard;
        m_gameboardRenderer = renderer;
    }

    public CellPoint LastPoint { get; private set; } = new(-1, -1);

    public CellPoint CurrentAnimationCell { get; private set; } = new(-1, -1);

    public void SubscribeEvents(UserInput input)
    {
    }

    public void CleanupEventsSubscribtion()
    {
    }

    public void Animate(CellPoint point, Piece draggingObject)
    {
    }

    public float StopCurrentAnimation(bool forceMove) => 0.12f;

    public void StopCurrentAnimationHint()
    {
    }

    public void ResetPoints()
    {
    }
}

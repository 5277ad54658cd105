namespace TavinWendle;

/// <summary>Shows the board: its cells, pieces and souls, and what the rules have done.</summary>
public partial class GameBoardRenderer : Component
{
    /// <summary>What waits to be shown, step by step.</summary>
    public Dictionary<StepDef, Queue<GameBoardAnimation>> AnimationQueue { get; } = [];
    public int CurrentlyPlaingAnimationsCount { get; private set; }

    public void AddAnimationToQueue(GameBoardAnimation anim, StepDef stepDef)
    {
        if (!AnimationQueue.TryGetValue(stepDef, out Queue<GameBoardAnimation>? queue))
        {
            AnimationQueue.Add(stepDef, queue = new Queue<GameBoardAnimation>());
        }
        queue.Enqueue(anim);
    }

    /// <summary>Shows one record at once.</summary>
    public virtual void RunBoardAnimation(GameBoardAnimation anim)
    {
    }

    public void AnimateAll(bool allowFastForward, StepDef? stepDef)
    {
    }

    /// <summary>Builds the view anew from the rules.</summary>
    public void SyncLogicAndView(bool isFastForward)
    {
    }

    public float GetZOrderForCell(CellPoint point) => 0;

    /// <summary>The view of a special event on this level.</summary>
    public SpecialEventViewController? CurrentSpecialEventViewController { get; set; }

    public Piece? GetPieceAt(CellPoint point) => null;

    public Vector2 GetCellWorldPositionInUnits(CellPoint point) => default;

    public void AddSoulRelatedGraphics(Piece piece, PieceSoul soul)
    {
    }

    public void ShowParticleAtCell(CellPoint point, string particleName)
    {
    }

    public void RemovePieceFromBoardAnimated(CellPoint point, float delay, Action? onComplete)
    {
    }

    public void SwapPieceOnBoard(CellPoint point, PieceType type, bool allowRemoveFilledCell, int skin)
    {
    }

    public void RemovePieceFromBoard(CellPoint point, bool destroy)
    {
    }

    public void UpdateSoulGraphicsForPiece(Piece? piece)
    {
    }
}

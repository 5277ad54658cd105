namespace TavinWendle;

/// <summary>
/// Shows what a drop on the cell under the finger would do: the pieces that would merge lean towards it, and the score of
/// the whole chain floats over the dragged piece.
/// </summary>
public partial class MoveHighlightAnimator
{
    private const float SecondsToReturn = 0.12f;

    private static readonly CellPoint s_nowhere = new(-1, -1);

    private readonly GameBoard m_gameBoard;
    private readonly GameBoardRenderer m_gameboardRenderer;
    private readonly Dictionary<CellPoint, Preview> m_cache = [];
    private UserInput? m_input;
    private PieceDragSource m_prevSource;
    private PieceType m_prevPieceType;
    private int m_score;

    public MoveHighlightAnimator(GameBoard gameBoard, GameBoardRenderer renderer)
    {
        LeakWatcher.Watch(this);
        m_gameBoard = gameBoard;
        m_gameboardRenderer = renderer;
        Hint?.Alpha = 0;
        m_scoreText = Hint?.Host.Find<IText>(inactive: true);
        EventDispatcher events = EventDispatcher.Instance;
        events.AddListener<PieceDragDropEvent>(OnPieceDragDrop);
        events.AddListener<MoveMadeEvent>(OnMoveMade);
        events.AddListener<PieceDragStartEvent>(OnPieceDragStart);
    }

    /// <summary>The last cell that was looked at.</summary>
    public CellPoint LastPoint { get; private set; } = s_nowhere;

    /// <summary>The cell towards which pieces lean, or soon will.</summary>
    public CellPoint CurrentAnimationCell { get; private set; } = s_nowhere;

    public void SubscribeEvents(UserInput input)
    {
        m_input = input;
        input.OnGameBoardHoverLeave += OnGameBoardHoverLeave;
    }

    public void CleanupEventsSubscribtion()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.RemoveListener<PieceDragDropEvent>(OnPieceDragDrop);
        events.RemoveListener<MoveMadeEvent>(OnMoveMade);
        events.RemoveListener<PieceDragStartEvent>(OnPieceDragStart);
        m_input?.OnGameBoardHoverLeave -= OnGameBoardHoverLeave;
        IsAnimate = false;
    }

    /// <summary>Looks at the cell once in each drag, and begins or ends the preview.</summary>
    public void Animate(CellPoint point, Piece draggingObject)
    {
        if (point == LastPoint)
        {
            return;
        }
        List<CellPoint>? merging = null;
        if (Look(point, draggingObject.CurrentType) is { } preview)
        {
            merging = preview.Merging;
            m_score = preview.Score;
        }
        else
        {
            m_score = 0;
        }
        if (m_score != 0)
        {
            m_scoreText?.Value = $"+{m_score}";
            AnimateHint(draggingObject);
        }
        else
        {
            StopCurrentAnimationHint();
        }
        Sway(merging, point, isProposal: false);
    }

    /// <summary>For a piece that isn't dragged. The player may only be looking, so the others hardly move, and nothing sounds.</summary>
    public void Propose(CellPoint point, Piece piece, PieceDragSource source)
    {
        KnowOnly(source, piece.CurrentType);
        Sway(Look(point, piece.CurrentType)?.Merging, point, isProposal: true);
    }

    public void EndProposal()
    {
        StopCurrentAnimation(false);
        ResetPoints();
    }

    public void ResetPoints()
    {
        LastPoint = s_nowhere;
        CurrentAnimationCell = s_nowhere;
    }

    /// <summary>The board or the piece in hand has changed.</summary>
    public void Reinit()
    {
        m_cache.Clear();
        ResetPoints();
    }

    private void Sway(List<CellPoint>? merging, CellPoint point, bool isProposal)
    {
        StopCurrentAnimation(false);
        CurrentAnimationCell = merging is null ? s_nowhere : point;
        if (merging is not null)
        {
            m_start = Tweens.After(SecondsToReturn, () => StartAnimation(merging, point, isProposal));
        }
        LastPoint = point;
    }

    /// <summary>Drops the piece on a copy of the board. Nothing for a crystal that finds no merge there.</summary>
    private Preview? Look(CellPoint point, PieceType type)
    {
        if (m_cache.TryGetValue(point, out Preview? known))
        {
            return known;
        }
        LogicProcessor rules = m_gameBoard.LogicProcessor;
        PieceType[,] matrix = m_gameBoard.GetLogicMatrixClone();
        Dictionary<object, PieceSoul> souls = m_gameBoard.GetSoulsDictionaryClone();
        if (type == PieceType.Crystal)
        {
            if (!rules.IsCanMatchUsingCrystalAtPoint(point, matrix, m_gameBoard.ModifiersMatrix, souls))
            {
                return null;
            }
            type = rules.FindBestMatchForCrystal(point, matrix, souls);
        }
        if (type == PieceType.None)
        {
            return null;
        }
        bool isMerge = rules.FindMatches(true, matrix, souls, point, type, out _, out _, out List<CellPoint> merging, out _, out _, out int score);
        return m_cache[point] = new Preview(isMerge ? merging : null, score);
    }

    private void OnPieceDragStart(PieceDragStartEvent e) => KnowOnly(e.source, e.piece?.CurrentType ?? PieceType.None);

    /// <summary>What was found out for another piece no longer counts.</summary>
    private void KnowOnly(PieceDragSource source, PieceType type)
    {
        if (source != m_prevSource || type != m_prevPieceType)
        {
            m_prevSource = source;
            m_prevPieceType = type;
            StopCurrentAnimation(false);
            Reinit();
        }
    }

    private void OnGameBoardHoverLeave()
    {
        Stop();
        LastPoint = s_nowhere;
    }

    private void OnPieceDragDrop(PieceDragDropEvent e)
    {
        Stop();
        ResetPoints();
    }

    private void OnMoveMade(MoveMadeEvent e)
    {
        Stop();
        Reinit();
    }

    private void Stop()
    {
        StopCurrentAnimation(false);
        StopCurrentAnimationHint();
    }

    /// <param name="Merging">The cells whose pieces would merge, or nothing.</param>
    private sealed record Preview(List<CellPoint>? Merging, int Score);
}

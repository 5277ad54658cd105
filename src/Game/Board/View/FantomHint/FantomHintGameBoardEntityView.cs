namespace TavinWendle;

/// <summary>
/// A ghost of a crystal shows where one would merge best, and a button puts it there. The hint ends with the next move,
/// or when it is no longer true.
/// </summary>
public partial class FantomHintGameBoardEntityView : GameBoardEntityView
{
    private const float LOCK_ON_SPAWN_TIME = 1;
    private const float SecondsBeforeDimming = 0.5f;

    private readonly string ANIMATION_ID = UniqueAnimationId.Get();
    private readonly string ANIMATION_DELAYED_HIDE = UniqueAnimationId.Get();
    private readonly string MOVE_HIGHLIGHT_ANIMATION_ID = UniqueAnimationId.Get();
    private readonly List<IDisposable> m_heard = [];

    private IFantomHintData? m_fantomHintData;
    private bool m_skipNextMoveMade;
    private bool m_isWaitingForBoard;
    private bool m_dragMoveHandled;
    private IDisposable? m_wait;
    private InputLocks? m_locks;

    [Required, Doc("Fades with the hint.")]
    public CanvasGroup UiCanvasGroup { get; set; } = null!;

    [Required, Doc("Uses a crystal, or offers one.")]
    public SceneObject Button { get; set; } = null!;

    [Required, Doc("Shown while no crystal is in stock.")]
    public SceneObject Sale { get; set; } = null!;

    [Required, Doc("Light under the ghost.")]
    public SceneObject PieceHighlightPrefab { get; set; } = null!;

    [Doc("Frames the cells. Without one, the usual frame.")]
    public SceneObject? TutorialCellPrefab { get; set; }

    public IFantomHintData? FantomHintData { get => m_fantomHintData; set => m_fantomHintData = value; }

    private InputLocks Locks => m_locks ??= new InputLocks(this);

    private bool IsUsed => m_fantomHintData?.IsUsed != false;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static GameBoardRenderer View => GameManager.Instance.GameBoardRenderer;

    private static InventoryItem? CrystalSlot => Board.GetInventoryItem(PieceType.Crystal);

    public static void Show(IFantomHintData hint, GameBoardRenderer board)
    {
        SceneObject template = ResourcesManager.Instance.Load<SceneObject>("Modifiers/FantomHint")!;
        SceneObject made = Pool.Of(template).Take(board.Host, new Vector3(board.GetCellPositionInUnits(hint.Point), board.GetZOrderForCell(hint.Point)));
        made.Name = $"FantomHint{hint.Point}";
        FantomHintGameBoardEntityView view = made.GetComponent<FantomHintGameBoardEntityView>()!;
        view.FantomHintData = hint;
        view.Create();
    }

    /// <summary>A hint that a level itself describes.</summary>
    public override void Create(PieceSoul soul)
    {
        base.Create(soul);
        m_fantomHintData = (IFantomHintData)soul;
        m_skipNextMoveMade = true;
        Create();
    }

    /// <summary>Waits until the board rests. Until the hint is seen the player must not go on.</summary>
    public void Create()
    {
        m_isWaitingForBoard = true;
        m_wait = this.HearWhileOn<GameboardAnimationsCompletedEvent>(OnGameboardAnimationsCompletedEvent);
        m_heard.Add(m_wait);
        ToggleRegions(false, true);
        Hide(false, false);
        AnalyticsEvents.SendGameboardFantomCrEvent("show");
    }

    public void MarkAsUsedAndHide()
    {
        if (IsUsed)
        {
            return;
        }
        if (m_isWaitingForBoard)
        {
            m_isWaitingForBoard = false;
            ToggleRegions(true, true);
        }
        Unsubscribe();
        Tweens.Kill(ANIMATION_ID);
        m_hideAnimationInprogress = false;
        Hide(true, false);
        m_fantomHintData!.IsUsed = true;
    }

    protected override void OnEnabled()
    {
        m_heard.Add(this.HearWhileOn<PieceDragStartEvent>(OnPieceDragStartEvent));
        m_heard.Add(this.HearWhileOn<PieceDragMoveEvent>(OnPieceDragMoveEvent));
        m_heard.Add(this.HearWhileOn<PieceDragDropEvent>(OnPieceDragDropEvent));
        m_heard.Add(this.HearWhileOn<PieceDragCancelEvent>(OnPieceDragCancelEvent));
        m_heard.Add(this.HearWhileOn<MoveMadeEvent>(OnMoveMadeEvent));
        m_heard.Add(this.HearWhileOn<TapGameBoardWhenPieceSelectedEvent>(OnTapGameBoardWhenPieceSelectedEvent, ListnerPriority.Low));
        m_heard.Add(this.HearWhileOn<UpdateResourceValueEvent>(OnUpdateResourceValueEvent));
        m_heard.Add(this.HearWhileOn<UpdateRespawnPieceEvent>(OnUpdateRespawnPieceEvent, ListnerPriority.Low));
    }

    protected override void OnDisabled() => Unsubscribe();

    /// <summary>The pieces that lean towards it stay on the board.</summary>
    protected override void OnDestroyed() => Tweens.Kill(MOVE_HIGHLIGHT_ANIMATION_ID);

    private void Unsubscribe()
    {
        m_heard.ForEach(static heard => heard.Dispose());
        m_heard.Clear();
    }

    private void OnGameboardAnimationsCompletedEvent(GameboardAnimationsCompletedEvent e)
    {
        if (View.CurrentlyPlaingAnimationsCount > 0)
        {
            return;
        }
        m_wait?.Dispose();
        if (m_fantomHintData is not FantomHintSoul && !Board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(m_fantomHintData!.Point))
        {
            // One of its pieces has burnt in the same move.
            MarkAsUsedAndHide();
            return;
        }
        m_isWaitingForBoard = false;
        ToggleRegions(false, false);
        Later(LOCK_ON_SPAWN_TIME, () => ToggleRegions(true, true));
        InitGraphics();
        Show(false);
        Hide(false, false);
        Show(true);
    }

    /// <summary>The wait for the board and the first sight each take the lock once, and both are given back together.</summary>
    private void ToggleRegions(bool enabled, bool animated)
    {
        if (!BoostersUtils.IsBooster(Board.Respawn.OrNone()?.GetContainedPieceType() ?? PieceType.None))
        {
            EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent
            {
                Enabled = enabled,
                Animated = animated,
                Sources = [PieceDragSource.Storage, PieceDragSource.Helipad, PieceDragSource.Respawn, PieceDragSource.Inventory],
            });
        }
        if (enabled)
        {
            Locks.GiveBackAll();
        }
        else
        {
            Locks.Take();
        }
    }

    private void OnPieceDragStartEvent(PieceDragStartEvent e)
    {
        m_dragMoveHandled = false;
        Tweens.Kill(ANIMATION_DELAYED_HIDE);
        Later(SecondsBeforeDimming, () => Hide(true, true)).Id(ANIMATION_DELAYED_HIDE);
    }

    private void OnPieceDragMoveEvent(PieceDragMoveEvent e)
    {
        if (!m_dragMoveHandled && e.Piece?.CurrentType == PieceType.Crystal)
        {
            StopFantomMoveAnimation(true);
            m_dragMoveHandled = true;
        }
    }

    private void OnPieceDragDropEvent(PieceDragDropEvent e) => Show(true);

    private void OnPieceDragCancelEvent(PieceDragCancelEvent e) => Show(true);

    private void OnTapGameBoardWhenPieceSelectedEvent(TapGameBoardWhenPieceSelectedEvent e)
    {
        if (e.IsPiecePlaced && !m_isWaitingForBoard)
        {
            Hide(true, false);
            Unsubscribe();
        }
    }

    private void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (m_skipNextMoveMade)
        {
            m_skipNextMoveMade = false;
            return;
        }
        MarkAsUsedAndHide();
    }

    private void OnUpdateResourceValueEvent(UpdateResourceValueEvent e)
    {
        if (!IsUsed && e.Currency == CurrencyHelper.PieceToCurrency(m_fantomHintData!.PieceType))
        {
            MarkAsUsedAndHide();
        }
    }

    private void OnUpdateRespawnPieceEvent(UpdateRespawnPieceEvent e)
    {
        // A soul doesn't know what would come out of the merge.
        if (!IsUsed && m_fantomHintData is not FantomHintSoul
            && Board.Respawn?.GetContainedPieceType() is { } next && m_fantomHintData!.AffectedPieceTypes.Contains(next))
        {
            MarkAsUsedAndHide();
        }
    }
}

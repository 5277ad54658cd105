namespace TavinWendle;

/// <summary>Points at a piece source until the player uses it.</summary>
public sealed class UberArrowRegionItems
{
    private const float SecondsBeforeArrow = 0.3f;
    private const float SecondsToHide = 0.3f;
    private const float ArrowBelow = 40;
    private const float ArrowScale = 1.5f;

    private readonly string m_uniqId = UniqueAnimationId.Get();
    private TutorialArrow? m_arrow;

    /// <summary>Selects the source's piece and points at it.</summary>
    public void Flash(RegionForPiece target)
    {
        StopFlash();
        EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = target.DragSource });
        GameManager.Instance.GameBoardRenderer.OrNone()?.TutorialCellsController?.ClearAllCrystalCells();
        Tweens.After(SecondsBeforeArrow, () => Point(target)).Id(m_uniqId);
    }

    public void StopFlash()
    {
        Tweens.Kill(m_uniqId);
        if (m_arrow is null)
        {
            return;
        }
        m_arrow.OrNone()?.Hide(SecondsToHide, 0);
        m_arrow = null;
        EventDispatcher.Instance.RemoveListener<PieceDragStartEvent>(OnPieceDragStart);
        EventDispatcher.Instance.RemoveListener<TapGameBoardWhenPieceSelectedEvent>(OnTapGameBoard);
        EventDispatcher.Instance.RemoveListener<PiecePlacedToStorageEvent>(OnPiecePlacedToStorage);
    }

    public void Destroy() => StopFlash();

    private void Point(RegionForPiece target)
    {
        if (!target.Exists())
        {
            return;
        }
        m_arrow = TutorialArrow.CreateAndShow(Direction.Up, target.Host, new Vector2(0, -ArrowBelow), target.Host);
        m_arrow.Host.Rotation = new Vector3(0, 0, 180);
        m_arrow.Host.Scale = new Vector3(ArrowScale);
        EventDispatcher.Instance.AddListener<PieceDragStartEvent>(OnPieceDragStart);
        EventDispatcher.Instance.AddListener<TapGameBoardWhenPieceSelectedEvent>(OnTapGameBoard);
        EventDispatcher.Instance.AddListener<PiecePlacedToStorageEvent>(OnPiecePlacedToStorage);
    }

    private void OnPieceDragStart(PieceDragStartEvent e) => StopFlash();

    private void OnTapGameBoard(TapGameBoardWhenPieceSelectedEvent e) => StopFlash();

    private void OnPiecePlacedToStorage(PiecePlacedToStorageEvent e) => StopFlash();
}

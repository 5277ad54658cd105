namespace TavinWendle;

// While a merged piece floats, the slot goes to it and offers it in place of the next piece.
public partial class Respawn
{
    private const float FloatingDepth = -8.3f;
    private const float SideOfFloatingTouchArea = 95;
    private const float SecondsBeforeLanding = 1.5f;

    private LevitationDef m_levitationDef;
    private Vector2 m_touchSize;
    private Vector2 m_touchOffset;

    [Doc("The slot's own picture. It stays away while the piece floats.")]
    public SpriteRenderer? Place { get; set; }

    [Doc("Hovers over the board while a piece floats, and the slot follows it.")]
    public SceneObject? FollowOnLevitation { get; set; }

    /// <summary>The cell on which a floating piece would land.</summary>
    public CellPoint? FloatsOver => m_levitationDef.Enabled ? m_levitationDef.Point : null;

    /// <summary>
    /// The cells beside it that draw it, the one on which it makes the most first. Without any it lies on its cell as if it had landed, and
    /// can only be dragged.
    /// </summary>
    public List<CellPoint> DrawingCells => FloatsOver is not { } home ? [] : [.. Board.LogicProcessor.FindFreeCellsNearPoint(home, Board.LogicMatrix)
        .Where(IsDrawnTo)
        .OrderByDescending(cell => Board.LogicProcessor.GetMatchCountIfPlacePiece(GetContainedPieceType(), m_dragSource, cell))
        .ThenByDescending(cell => Board.LogicProcessor.GetMatchPointsIfPlacePiece(GetContainedPieceType(), m_dragSource, cell).Count)];

    /// <summary>It waits in the air for the player to say where it goes.</summary>
    public bool IsHovering => DrawingCells.Count > 0;

    /// <summary>
    /// A tap moves the floating piece only to a cell where it merges with what can be seen. Where a lesson closes its home, every open cell will do.
    /// </summary>
    public bool IsDrawnTo(CellPoint cell) => CouldMoveTo(cell) && (Board.IsCellLocked(FloatsOver!.Value) || HasFriendsInSight(cell));

    /// <summary>The player can drag it there.</summary>
    private bool CouldMoveTo(CellPoint cell) => FloatsOver is { } home && cell != home
        && Board.CheckCanPlacePiece(m_piece!, new PieceDragSourceDef(m_dragSource, Tag), cell);

    private SceneObject? FloatingHost => FollowOnLevitation?.Parent?.Parent;

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (!m_levitationDef.Enabled || m_isDragInProgress || !m_isTouchEnabled || !InputController.Instance.InputEnabled)
        {
            base.OnTouchEnded(touchPosition);
            return;
        }
        EventDispatcher.Instance.Raise(new TapGameBoardWhenPieceSelectedEvent
        {
            Piece = m_piece,
            Point = m_levitationDef.Point,
            Source = new PieceDragSourceDef(m_dragSource, Tag),
        });
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        StayOverCell();
    }

    /// <summary>As large as what stands on the board, which may have moved since: the player can change the window's size at any time.</summary>
    private void StayOverCell()
    {
        if (!m_levitationDef.Enabled || FollowOnLevitation is not { } marker || FloatingHost is not { } host)
        {
            return;
        }
        host.Position = new Vector3(Board.GameBoardRenderer!.GetCellWorldPositionInUnits(m_levitationDef.Point), FloatingDepth);
        host.Scale = Vector3.One / host.Parent!.WorldScale;
        Host.Position = marker.Position;
        Host.Scale = Vector3.One / Host.Parent!.WorldScale / PieceScale;
        // The finger finds the piece over its cell, not where it bobs.
        m_boxCollider?.Offset = Host.ToOwn(host.Position).AsVector2();
    }

    private void OnLevitatePieceEvent(LevitatePieceEvent e)
    {
        m_dragSource = PieceDragSource.RespawnLevitation;
        PreserveQueue(Board.Souls);
        Toggle(true, false);
        SetPiece(e.PieceType, GetDefaultSpritePosition(), e.PieceSkin, false);
        m_isDragInProgress = true;
        m_isNeedToSelectPieceAfterReset = true;
        ResetState(false);
        IsDragInProgress = false;
        m_levitationDef = new LevitationDef(true, Host.LocalPosition, e.Point);
        Host.Position = new Vector3(e.Pos.X, e.Pos.Y, FloatingDepth);
        Place?.Host.Active = false;
        if (m_boxCollider is not null)
        {
            m_touchSize = m_boxCollider.Size;
            m_touchOffset = m_boxCollider.Offset;
            m_boxCollider.Size = new Vector2(SideOfFloatingTouchArea * PieceScale);
        }
        InputController.Instance.Levitation = true;
        HideShine(false);
        if (IsHovering)
        {
            FloatingHost?.Find<Animator>()?.SetTrigger("Levitation");
        }
        StayOverCell();
        LandByItself(m_levitationDef);
    }

    /// <summary>Without moves left, or while a lesson waits for it, it lands by itself, unless the player could still merge it.</summary>
    private void LandByItself(LevitationDef floating) => Later(SecondsBeforeLanding, () =>
    {
        if (m_levitationDef != floating || IsHovering
            || !(Board.CheckMissionFailed() || GameManager.Instance.TutorialController?.GetCurrentTutorial() is { IsWaitingForLanding: true }))
        {
            return;
        }
        if (m_isDragInProgress || !m_isTouchEnabled || !InputController.Instance.InputEnabled)
        {
            LandByItself(floating);
            return;
        }
        OnTouchEnded(Host.Position);
    });

    private bool HasFriendsInSight(CellPoint cell) =>
        Board.LogicProcessor.FindMatchesFast(Board.LogicMatrix, Board.Souls, cell, GetContainedPieceType())
            .Exists(static friend => !Board.GetCellModifiers(friend).Has(CellModifierType.FogOfWar));

    private void OnForcePlaceFlyingPiece(ForcePlaceFlyingPiece e)
    {
        if (m_levitationDef.Enabled)
        {
            OnTouchEnded(Host.Position);
        }
    }

    private void EndLevitatation()
    {
        if (!m_levitationDef.Enabled)
        {
            return;
        }
        InputController.Instance.Levitation = false;
        m_dragSource = PieceDragSource.Respawn;
        FloatingHost?.Find<Animator>()?.SetTrigger("Idle");
        Host.LocalPosition = m_levitationDef.StartPosition;
        Host.Scale = Vector3.One;
        m_levitationDef = default;
        Place?.Host.Active = true;
        if (m_boxCollider is not null)
        {
            m_boxCollider.Size = m_touchSize;
            m_boxCollider.Offset = m_touchOffset;
        }
        Toggle(false, false);
        EventDispatcher.Instance.Raise(new EndPieceLevitation());
        if (GameManager.Instance.IsShopOpened)
        {
            Toggle(false, false);
        }
        else if (!Board.LogicProcessor.DefaultStepFlags.Has(StepFlags.SkipShowPanelAfterLevitation))
        {
            Toggle(true, true);
        }
    }

    private readonly record struct LevitationDef(bool Enabled, Vector3 StartPosition, CellPoint Point);
}

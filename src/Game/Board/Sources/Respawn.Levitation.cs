namespace TavinWendle;

// While a merged piece floats, the slot goes to it and offers it in place of the next piece.
public partial class Respawn
{
    private const float FloatingDepth = -8.3f;
    private const float SideOfFloatingTouchArea = 95;

    private LevitationDef m_levitationDef;
    private Vector2 m_touchSize;
    private Vector2 m_touchOffset;
    private IDisposable? m_floating;

    // By then the player has seen the next piece, which lies beside the one that floats, however often that merges.
    private double? m_besideSince;

    [Doc("The slot's own picture. It stays away while the piece floats.")]
    public SpriteRenderer? Place { get; set; }

    [Doc("Hovers over the board while a piece floats, and the slot follows it.")]
    public SceneObject? FollowOnLevitation { get; set; }

    /// <summary>The cell on which a floating piece would land.</summary>
    public CellPoint? FloatsOver => m_levitationDef.Enabled ? m_levitationDef.Point : null;

    private SceneObject? FloatingHost => FollowOnLevitation?.Parent?.Parent;

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (!m_levitationDef.Enabled || m_isDragInProgress || !m_isTouchEnabled || !InputController.Instance.InputEnabled)
        {
            base.OnTouchEnded(touchPosition);
            return;
        }
        if (Board.GetComponent<UserInput>() is { TapThroughWindow.IsTooMany: true })
        {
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
        m_besideSince ??= m_piece is null ? Clock.RealTime + Sight.OfLight : m_knownSince;
        PreserveQueue(Board.LogicProcessor.PresentSouls);
        Toggle(true, false);
        SetPiece(e.PieceType, GetDefaultSpritePosition(), e.PieceSkin, false);
        m_levitationDef = new LevitationDef(true, Host.LocalPosition, e.Point);
        m_isDragInProgress = true;
        m_isNeedToSelectPieceAfterReset = true;
        ResetState(false);
        IsDragInProgress = false;
        Host.Position = new Vector3(e.Pos.X, e.Pos.Y, FloatingDepth);
        Place?.Host.Active = false;
        if (m_boxCollider is not null)
        {
            m_touchSize = m_boxCollider.Size;
            m_touchOffset = m_boxCollider.Offset;
            m_boxCollider.Size = new Vector2(SideOfFloatingTouchArea * PieceScale);
        }
        InputController.Instance.Levitation = true;
        m_floating = UntilGone(static () => InputController.Instance.Levitation = false);
        HideShine(false);
        FloatingHost?.Find<Animator>()?.SetTrigger("Levitation");
        StayOverCell();
    }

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
        m_floating?.Dispose();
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

using Tarnwick.Core;

namespace TavinWendle;

// While a merged piece floats, the slot follows it and offers it in place of the next piece.
public partial class Respawn
{
    private const float FloatingDepth = -8.3f;

    private LevitationDef m_levitationDef;

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (!m_isTouchEnabled || !InputController.Instance.InputEnabled)
        {
            return;
        }
        if (!m_levitationDef.Enabled || m_isDragInProgress)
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

    private void OnLevitatePieceEvent(LevitatePieceEvent e)
    {
        m_dragSource = PieceDragSource.RespawnLevitation;
        PreserveQueue(Board.Souls);
        Toggle(true, false);
        SetPiece(e.PieceType, DEFAULT_PIECE_POSITION, e.PieceSkin, false);
        m_isDragInProgress = true;
        m_isNeedToSelectPieceAfterReset = true;
        IsMoveToPositionInProgress = true;
        ResetState(false);
        if (!m_isReturnToPositionInProgress)
        {
            m_isDragInProgress = false;
            IsMoveToPositionInProgress = false;
        }
        m_levitationDef = new LevitationDef(true, Host.Position, new Vector3(e.Pos.X, e.Pos.Y, FloatingDepth), e.Point);
        Host.Position = m_levitationDef.NewPosition;
        SetPieceSkin(e.PieceSkin);
        InputController.Instance.Levitation = true;
        HideShine(false);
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
        InputController.Instance.Levitation = false;
        m_dragSource = PieceDragSource.Respawn;
        Host.Position = m_levitationDef.StartPosition;
        m_levitationDef = default;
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

    private readonly record struct LevitationDef(bool Enabled, Vector3 StartPosition, Vector3 NewPosition, CellPoint Point);
}

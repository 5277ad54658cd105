namespace TavinWendle;

// Dragging: the piece hangs above the finger until it is let go on the board, or flies home.
public partial class RegionForPiece
{
    /// <summary>So far a dragged piece hangs above the finger, as a share of its height.</summary>
    public const float HeightAboveFinger = 0.7f;

    private const float DURATION_MOVE_HOME = 0.3f;
    private const int OrderInHand = 15;
    private const int OrderAtHome = 2;
    private const float ScaleInHand = 1.25f;

    protected Vector3 m_touchMoveStartPos;
    protected bool m_isTouchEnabled = true;
    protected bool m_isDragInProgress;
    protected bool m_isNeedToSelectPieceAfterReset;
    protected bool m_isReturnToPositionInProgress;

    private bool m_isTouchBeganCalled;
    private bool m_isMoveToPositionInProgress;
    private bool m_isPieceInHand;
    private Tween? m_return;

    /// <summary>Switched off, it also lets go of a piece that is being dragged.</summary>
    public bool IsTouchEnabled
    {
        get => m_isTouchEnabled;
        set
        {
            m_isTouchEnabled = value;
            if (!value)
            {
                IsDragInProgress = false;
                m_isTouchBeganCalled = false;
            }
        }
    }

    /// <summary>The finger that has pressed it is still down, whether it drags or not.</summary>
    internal bool IsHeld => m_isTouchBeganCalled;

    public bool IsDragInProgress
    {
        get => m_isDragInProgress;
        protected set
        {
            if (value || !m_isReturnToPositionInProgress)
            {
                m_isDragInProgress = value;
                m_isPieceInHand &= value;
                IsMoveToPositionInProgress = value;
            }
        }
    }

    public bool IsReturnToPositionInProgress => m_isReturnToPositionInProgress;

    /// <summary>The piece is under way in the hand or to a cell, with sparks behind it.</summary>
    public bool IsMoveToPositionInProgress
    {
        get => m_isMoveToPositionInProgress;
        set
        {
            if (m_isMoveToPositionInProgress != value)
            {
                m_isMoveToPositionInProgress = value;
                if (m_dragSource != PieceDragSource.Shop)
                {
                    GameManager.Instance.GameBoardRenderer.OrNone()?.AnimateTrail(m_piece, value);
                }
            }
        }
    }

    public override void OnTouchBegan(Vector3 touchPosition)
    {
        if (!InputController.Instance.InputEnabled)
        {
            return;
        }
        if (!m_isTouchEnabled)
        {
            // A lesson wants something else first.
            GameManager.Instance.GameBoardRenderer.OrNone()?.TutorialCellsController?.Call();
            return;
        }
        // One that the player has tapped too early must not come into the hand after this one.
        EarlyTap.Forget<TapOnSource>();
        m_isKnownInHand = m_isPieceSelected && m_selection.WasSeen(Sight.OfThing);
        m_isTouchBeganCalled = true;
        IsDragInProgress = false;
        // That waits for a piece which still flies home from a drag. A tap on it takes it all the same.
        m_isDragInProgress = m_isPieceInHand = false;
        m_touchMoveStartPos = touchPosition;
        if (m_piece is not null)
        {
            EventDispatcher.Instance.Raise(new PieceDragStartEvent { piece = m_piece, source = m_dragSource });
        }
    }

    public override void OnTouchMoved(Vector3 touchPosition)
    {
        if (!m_isTouchBeganCalled || !m_isTouchEnabled || !InputController.Instance.InputEnabled || m_piece is not { } piece)
        {
            return;
        }
        if (!EventSystem.Pointer.HasOnlySlipped)
        {
            // A piece that is caught on its way home is in the hand at once.
            StopReturn();
            piece.Host.Scale = Vector3.One;
            m_isPieceInHand = true;
            IsDragInProgress = true;
            Tweens.Kill(ANIMATION_ID_CANT_PLACE);
            EventDispatcher.Instance.Raise(new DeselectAllPiecesEvent { Reason = PieceDeselectReason.DeselectAll });
            // One that was only pressed must not come into the hand at the next refusal.
            m_isNeedToSelectPieceAfterReset = true;

            Vector3 target = new Vector3(touchPosition.X, touchPosition.Y + (HeightAboveFinger * piece.GetHeight()), 0) + piece.GameBoardPositionOffset;
            piece.Host.LocalPosition = Host.ToOwn(target) with { Z = piece.Host.LocalPosition.Z };
            EventDispatcher.Instance.Raise(new PieceDragMoveEvent { Piece = piece, Source = m_dragSource });
        }
        if (m_isDragInProgress)
        {
            UpdateSortingLayer(true);
        }
    }

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (!m_isTouchEnabled || !InputController.Instance.InputEnabled)
        {
            RefuseTouch();
            return;
        }
        m_isTouchBeganCalled = false;
        if (m_piece is not null && m_isDragInProgress)
        {
            IsMoveToPositionInProgress = false;
            // While something passed, the board has looked after no hand.
            m_gameboard?.GetComponent<UserInput>()?.FollowHand();
            EventDispatcher.Instance.Raise(new PieceDragDropEvent { Piece = m_piece, Source = new PieceDragSourceDef(m_dragSource, Tag) });
        }
        if (!m_isDragInProgress)
        {
            bool wasInHand = m_isPieceSelected;
            EventDispatcher.Instance.Raise(new PieceDragCancelEvent { Source = m_dragSource });
            SelectPiece();
            if (wasInHand && m_isPieceSelected)
            {
                AnswerTapInHand();
            }
        }
        IsDragInProgress = false;
        UpdateSortingLayer(false);
    }

    /// <summary>What has made way for the piece comes back, also if it never left its place.</summary>
    public override void OnTouchCanceled(Vector3 touchPosition)
    {
        m_isTouchBeganCalled = false;
        EventDispatcher.Instance.Raise(new PieceDragCancelEvent { Source = m_dragSource });
        if (m_isDragInProgress && !m_isReturnToPositionInProgress)
        {
            ResetState(true);
            UpdateSortingLayer(false);
        }
    }

    /// <summary>Sends the piece home. After a drag it rises there, because it is selected again.</summary>
    public virtual void ResetState(bool animated)
    {
        if (m_piece is { } piece)
        {
            piece.Host.Scale = new Vector3(PieceScale);
            if (animated)
            {
                FlyHome(piece, m_isDragInProgress ? OffsetOnSelect : 0);
            }
            else
            {
                StopReturn();
                piece.Host.LocalPosition = m_startPiecePosition;
                IsMoveToPositionInProgress = false;
            }
            if (m_isNeedToSelectPieceAfterReset)
            {
                SelectPiece();
            }
        }
        m_isNeedToSelectPieceAfterReset = false;
    }

    /// <summary>In the hand a piece lies over everything on the board, and over the words of a lesson.</summary>
    public void UpdateSortingLayer(bool dragMode)
    {
        if (m_piece is null)
        {
            return;
        }
        if (dragMode && GameManager.Instance.TutorialController?.IsLockShop() == true)
        {
            if (DialogsController.Instance.GetFirstDialogOfType(typeof(TutorialMessage)) is TutorialMessage message)
            {
                m_piece.SetSortingOrder(message.DialogCanvas.Order + 1);
                m_piece.SetSortingLayer(message.DialogCanvas.Layer);
            }
            return;
        }
        m_piece.SetSortingOrder(dragMode ? OrderInHand : OrderAtHome);
        UpdateDragScale(dragMode);
    }

    protected virtual void UpdateDragScale(bool dragMode) => m_piece!.Host.Scale = new Vector3(PieceScale * (dragMode ? ScaleInHand : 1));

    private void FlyHome(Piece piece, float lift)
    {
        StopReturn();
        m_isReturnToPositionInProgress = true;
        m_return = Tweens.Sequence()
            .Then(piece.Host.MoveLocalTo(m_startPiecePosition + new Vector3(0, lift, 0), DURATION_MOVE_HOME))
            .OnEnd(() =>
            {
                m_isReturnToPositionInProgress = false;
                IsDragInProgress = false;
            });
    }

    private void StopReturn()
    {
        if (m_isReturnToPositionInProgress)
        {
            m_return!.Kill();
            m_isReturnToPositionInProgress = false;
        }
    }

    /// <summary>
    /// A release can be missed: input was locked, or the region was switched off in the middle of a drag. The piece then
    /// flies home by itself.
    /// </summary>
    private void EndLostTouch()
    {
        if (!m_isTouchBeganCalled || Input.Touches.Count > 0)
        {
            return;
        }
        m_isTouchBeganCalled = false;
        if (m_isDragInProgress && !m_isReturnToPositionInProgress)
        {
            OnTouchCanceled(m_touchMoveStartPos);
        }
    }
}

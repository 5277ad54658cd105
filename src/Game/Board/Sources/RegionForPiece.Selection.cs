namespace TavinWendle;

// Tapping: a tap selects the piece, which rises and shines; a tap on a cell then sends it there.
public partial class RegionForPiece
{
    private const float SecondsToShine = 0.15f;
    private const float SecondsToDim = 0.3f;
    private const float SecondsHomeAfterShake = 0.03f;
    private const float ScaleOfNod = 1.3f;
    private const float SecondsOfNod = 0.3f;

    protected readonly string ANIMATION_ID_SHINE = UniqueAnimationId.Get();
    private readonly string ANIMATION_ID_CANT_PLACE = UniqueAnimationId.Get();

    private bool m_isPieceSelected;
    private readonly Sight m_selection = new();

    // It was in hand when it was tapped, and the player knew. So he may put it back.
    private bool m_isKnownInHand;

    public bool IsPieceSelected => m_isPieceSelected;

    /// <summary>A tap on the piece in hand puts it back.</summary>
    protected virtual bool CanBePutBack => false;

    public virtual void SelectPiece()
    {
        if (!IsTapModeEnabled || m_piece is not { } piece)
        {
            return;
        }
        if (!m_isPieceInHand)
        {
            StopReturn();
            piece.Host.LocalPosition = m_startPiecePosition + new Vector3(0, OffsetOnSelect, 0);
        }
        if (!m_isPieceSelected)
        {
            m_selection.Begin();
        }
        m_isPieceSelected = true;
        ShowShine();
        EventDispatcher.Instance.Raise(new PieceSelectedEvent(piece, m_dragSource, Tag));
    }

    /// <summary>The player himself wants to have it in his hand.</summary>
    internal virtual void TakeUp() => SelectPiece();

    public virtual void DeselectPiece(PieceDeselectReason reason)
    {
        if (!IsTapModeEnabled)
        {
            return;
        }
        bool wasSelected = m_isPieceSelected;
        m_isPieceSelected = false;
        if (wasSelected)
        {
            EventDispatcher.Instance.Raise(new PieceDeselectedEvent { Source = m_dragSource, Reason = reason });
            if (m_piece is { } piece)
            {
                if (m_isReturnToPositionInProgress)
                {
                    FlyHome(piece, 0);
                }
                else
                {
                    piece.Host.LocalPosition -= new Vector3(0, OffsetOnSelect, 0);
                }
            }
        }
        m_isNeedToSelectPieceAfterReset = false;
        HideShine(true);
    }

    public virtual void ShowShine()
    {
        if (Shine is null || m_isToggleAnimated)
        {
            return;
        }
        Tweens.Kill(ANIMATION_ID_SHINE);
        Shine.Host.Active = true;
        Shine.FadeTo(1, SecondsToShine).Id(ANIMATION_ID_SHINE);
    }

    public void HideShine() => HideShine(false);

    public virtual void HideShine(bool animated)
    {
        if (Shine is not { } shine)
        {
            return;
        }
        Tweens.Kill(ANIMATION_ID_SHINE);
        if (animated)
        {
            shine.FadeTo(0, SecondsToDim).Id(ANIMATION_ID_SHINE).OnEnd(() => shine.Host.Active = false);
        }
        else
        {
            shine.Alpha = 0;
            shine.Host.Active = false;
        }
    }

    /// <summary>Flies the selected piece to a place in the world.</summary>
    public void MoveSelectedPieceToPosition(Vector2 position, float seconds)
    {
        SceneObject flying = m_piece!.Host;
        flying.Scale = Vector3.One;
        IsMoveToPositionInProgress = true;
        UpdateSortingLayer(true);
        DeselectPiece(PieceDeselectReason.MovePiece);
        StopReturn();
        Tweens.Kill(ANIMATION_ID_CANT_PLACE);
        Tweens.Sequence()
            .Then(flying.MoveTo(new Vector3(position, flying.Position.Z), seconds, Axes.Plane).Ease(Ease.InOutQuint))
            .OnEnd(() =>
            {
                IsMoveToPositionInProgress = false;
                UpdateSortingLayer(false);
            });
    }

    /// <summary>Shakes a selected piece to say no.</summary>
    protected virtual void AnimateCantPlaceIfSelected()
    {
        if (m_piece is { } piece && m_isPieceSelected && !m_isReturnToPositionInProgress)
        {
            Shake(piece);
        }
    }

    protected virtual void PutBack() => EventDispatcher.Instance.Raise(new DeselectAllPiecesEvent { Reason = PieceDeselectReason.DeselectAll });

    /// <summary>The player has tapped the piece that he has in hand already.</summary>
    private void AnswerTapInHand()
    {
        if (m_isKnownInHand && CanBePutBack)
        {
            PutBack();
            GameSoundManager.PlayButtonClickEffect();
        }
        else
        {
            Confirm();
        }
    }

    /// <summary>He has tapped for what he has already, and sees that he has it.</summary>
    protected virtual void Confirm()
    {
        if (!CanBePutBack)
        {
            m_selection.Begin();
        }
        Nod();
    }

    /// <summary>Swells for a moment: the piece is in hand. Or the empty place does: there is none yet.</summary>
    internal void Nod()
    {
        if (m_piece is { Alpha: > 0 } piece)
        {
            Tweens.Kill(ANIMATION_ID_CANT_PLACE);
            Tweens.Sequence(ANIMATION_ID_CANT_PLACE)
                .Then(piece.Host.ScaleTo(PieceScale * ScaleOfNod, SecondsOfNod / 2))
                .Then(piece.Host.ScaleTo(PieceScale, SecondsOfNod / 2));
        }
        else if (!Tweens.IsRunning(Host))
        {
            Host.Punch(new Vector3(ScaleOfNod - 1), SecondsOfNod, swings: 2).Id(Host);
        }
    }

    /// <summary>While a lesson keeps the source closed, a tap on it is answered all the same.</summary>
    private void RefuseTouch()
    {
        if (!m_isDragInProgress && InputController.Instance.InputEnabled && m_piece is { } piece && GameManager.Instance.TutorialController?.GetCurrentTutorial() is { IsWorks: true })
        {
            Shake(piece);
            GameSoundManager.PlayIncorrectEffect();
        }
    }

    internal void Shake(Piece piece)
    {
        Tweens.Kill(ANIMATION_ID_CANT_PLACE);
        Vector3 home = m_startPiecePosition;
        PieceBounce.SayNo(piece, home, ANIMATION_ID_CANT_PLACE)
            .OnEnd(() => piece.Host.MoveLocalTo(home, SecondsHomeAfterShake, Axes.X).Id(ANIMATION_ID_CANT_PLACE));
    }

    protected virtual void OnMoveSelectedPieceToPositionEvent(MoveSelectedPieceToPositionEvent e)
    {
        if (IsTapModeEnabled && m_isPieceSelected && e.Source == new PieceDragSourceDef(m_dragSource, Tag))
        {
            MoveSelectedPieceToPosition(e.Position, e.Dt);
        }
    }

    private void OnResetDragSourcesEvent(ResetDragSourcesEvent e)
    {
        if (!m_isPieceSelected)
        {
            ResetState(true);
        }
        else if (e.IsShakeAllowed)
        {
            AnimateCantPlaceIfSelected();
        }
    }

    private void OnPieceSelectedEvent(PieceSelectedEvent e)
    {
        if (m_isPieceSelected && (e.Source != m_dragSource || e.Tag != Tag))
        {
            DeselectPiece(PieceDeselectReason.AnotherRegionSelected);
        }
    }

    /// <summary>Below the open bag nothing comes into the hand by itself: the player couldn't see what he lays.</summary>
    private void OnSelectPieceInRegionEvent(SelectPieceInRegionEvent e)
    {
        if (e.Source == m_dragSource && e.Tag == Tag && !(m_isOff && GameManager.Instance.IsShopOpened))
        {
            SelectPiece();
        }
    }

    private void OnDeselectAllPiecesEvent(DeselectAllPiecesEvent e) => DeselectPiece(PieceDeselectReason.DeselectAll);
}

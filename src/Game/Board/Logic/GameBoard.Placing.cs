namespace TavinWendle;

// A move: one piece put on one cell.
public partial class GameBoard
{
    private const float UnitsPerSecondAfterTap = 2000;
    private const float UnitsPerSecondByItself = 900;
    private const float ShakeWidth = 7;
    private const float ShakeSeconds = 0.06f;
    private const int Shakes = 6;

    private readonly string ANIMATION_ID_CANT_PLACE = UniqueAnimationId.Get();

    private CellPoint? m_flyingTo;
    private Vector3? m_keptTap;

    /// <summary>Makes the move and looks whether the level goes on.</summary>
    public void PlacePiece(Piece piece, PieceDragSourceDef source, CellPoint point)
    {
        if (Piece.IsPieceIsBooster(piece.CurrentType))
        {
            TaskService.Current?.UpdateTask("UseBooster", 1, piece.CurrentType);
        }
        else
        {
            GameBoardRenderer?.ShowParticleAtCell(point, ParticleNames.PieceEstablish);
            GameSoundManager.PlayInstallationFiguresEffect();
        }
        EventDispatcher.Instance.Raise(new ClearClearAllTutorialCellsEvent());
        EventDispatcher.Instance.Raise(new ClearAllLevitationCellsEvent());
        UnlockAllCells();
        RunStep(new StepDef
        {
            Point = point,
            PieceDragSourceDef = source,
            StepPieceType = piece.CurrentType,
            StepPieceSkinIndex = piece.CurrentSkinIndex,
            StepPiece = piece,
            StepStepFlags = LogicProcessor.DefaultStepFlags,
        });
        if (!IsLevitationOnLastStep)
        {
            Watch.AfterMove();
        }
        CurrentStep++;
        CheckAndProcessSituationOnField();
        ComeToRest();
    }

    /// <summary>Places a piece of this type without asking whether it may go there.</summary>
    public void ForcedPlacePiece(PieceType type, PieceDragSourceDef source, CellPoint point) =>
        PlacePiece(PieceFactory.Instance.GetPieceAsPiece(type)!, source, point);

    public void ForcePlaceLevitatingPiece()
    {
        EventDispatcher.Instance.Raise(new ForcePlaceFlyingPiece());
        GameSoundManager.PlayButtonClickEffect();
    }

    /// <summary>Runs a step of the rules outside of a move.</summary>
    public void ForceStep(StepDef stepDef)
    {
        RunStep(stepDef);
        ComeToRest();
    }

    public bool IsCanUseSawAtCell(CellPoint point) => LogicProcessor.IsCanUseSawAtCell(point, LogicMatrix, m_modifiersMatrix, m_souls);

    /// <summary>A tap on a cell while a piece is selected. True when the piece flies there, or the cell took the tap itself.</summary>
    public bool TapGameBoardWhenPieceSelectedEvent(Piece piece, CellPoint? point, PieceDragSourceDef source, bool isTriggeredByUser)
    {
        if (point is not { } cell)
        {
            if (PutsDown(source, null))
            {
                return true;
            }
            Refuse(isShakeAllowed: true);
            return false;
        }
        bool isHandled = IsTapHandledAt(cell);
        if (!isHandled && CheckCanPlacePiece(piece, source, cell))
        {
            FlyToCell(piece, source, cell, isTriggeredByUser);
            return true;
        }
        if (!isHandled && PutsDown(source, cell))
        {
            return true;
        }
        if (LogicProcessor.GetSoulAtByType<CarouselSoul>(cell, m_souls) is null
            && GameBoardRenderer?.GetPieceAt(cell) is { CurrentType: not PieceType.B1 } shown)
        {
            AnimateCantPlaceIfSelected(shown);
        }
        ResetSources(isShakeAllowed: false);
        if (!isHandled)
        {
            GameSoundManager.PlayIncorrectEffect();
        }
        return isHandled;
    }

    /// <summary>Shakes a piece to say no.</summary>
    public virtual void AnimateCantPlaceIfSelected(Piece? piece)
    {
        if (!piece.Exists())
        {
            return;
        }
        Tweens.Complete(ANIMATION_ID_CANT_PLACE);
        SceneObject shaken = piece.Host;
        Vector3 home = shaken.LocalPosition;
        Tweens.Sequence(ANIMATION_ID_CANT_PLACE)
            .Then(shaken.MoveLocalTo(home with { X = home.X - ShakeWidth }, ShakeSeconds))
            .Then(shaken.MoveLocalTo(home with { X = home.X + ShakeWidth }, ShakeSeconds))
            .Loops(Shakes)
            .OnEnd(() => shaken.LocalPosition = home);
    }

    private void RunStep(StepDef stepDef) => LogicProcessor.Step(stepDef, ref m_logicMatrix!, ref m_modifiersMatrix, ref m_souls);

    /// <summary>Where nobody looks on, all that follows from a step arrives at once.</summary>
    private void ComeToRest()
    {
        if (GameBoardRenderer is null)
        {
            LogicProcessor.Records.LandAll();
            EventDispatcher.Instance.Raise(new GameboardAnimationsCompletedEvent());
        }
    }

    /// <summary>A tap while a piece flies waits until it has landed. A second one on the same cell means the same piece.</summary>
    public void KeepTap(CellPoint cell, Vector3 place)
    {
        if (m_flyingTo is { } target && target != cell)
        {
            m_keptTap = place;
        }
    }

    private void FlyToCell(Piece piece, PieceDragSourceDef source, CellPoint cell, bool isTriggeredByUser)
    {
        m_flyingTo = cell;
        m_keptTap = null;
        float seconds = 0;
        Vector2 target = default;
        if (GameBoardRenderer is { } view)
        {
            Vector3 offset = piece.GameBoardPositionOffset;
            target = view.GetCellWorldPositionInUnits(cell) + new Vector2(offset.X, offset.Y);
            Vector3 from = piece.Host.Position;
            seconds = Vector2.Distance(new Vector2(from.X, from.Y), target) / (isTriggeredByUser ? UnitsPerSecondAfterTap : UnitsPerSecondByItself);
        }
        EventDispatcher.Instance.Raise(new MoveSelectedPieceToPositionEvent { Position = target, Dt = seconds, Source = source });
        IDisposable flight = this.HoldInput();
        Tweens.After(seconds, () =>
        {
            flight.Dispose();
            m_flyingTo = null;
            if (!this.Exists())
            {
                return;
            }
            if (isTriggeredByUser)
            {
                AnalyticsEvents.TapAmount++;
            }
            PlacePiece(piece, source, cell);
            if (m_keptTap is { } tap)
            {
                m_keptTap = null;
                m_userInput?.TouchEnded(tap);
            }
        });
    }

    /// <summary>A floating piece comes down on its own cell when the player taps where it can't go.</summary>
    private bool PutsDown(PieceDragSourceDef source, CellPoint? tapped)
    {
        if (source.Id != PieceDragSource.RespawnLevitation || Respawn?.FloatsOver is not { } own || own == tapped)
        {
            return false;
        }
        ForcePlaceLevitatingPiece();
        return true;
    }

    private bool IsTapHandledAt(CellPoint cell) =>
        LogicProcessor.GetLogicProcessesByType<ITouchListenerProcess>(cell, m_souls).Exists(listener => listener.OnTap(cell));

    private void OnPieceDragDropEvent(PieceDragDropEvent e)
    {
        if (m_userInput is not { IsGameBoardHover: true, HoveredCell: { } cell } || e.Piece is not { } piece)
        {
            ResetSources(isShakeAllowed: true);
        }
        else if (CheckCanPlacePiece(piece, e.Source, cell))
        {
            AnalyticsEvents.DragAmount++;
            PlacePiece(piece, e.Source, cell);
        }
        else
        {
            Refuse(isShakeAllowed: true);
        }
    }

    private void OnTapGameBoardWhenPieceSelectedEvent(TapGameBoardWhenPieceSelectedEvent e) =>
        e.IsPiecePlaced |= TapGameBoardWhenPieceSelectedEvent(e.Piece!, e.Point, e.Source, true);

    private void OnTapGameBoardWhenNoPieceSelectedEvent(TapGameBoardWhenNoPieceSelectedEvent e)
    {
        if (e.Point is { } cell)
        {
            IsTapHandledAt(cell);
        }
    }

    /// <summary>A press on a full chest opens it: what it holds comes out as a move on its cell.</summary>
    private void OnPieceReleaseEvent(PieceReleaseEvent e)
    {
        if (PieceFactory.Instance.GetPieceAsPiece(GetPieceAtCell(e.Point)) is { Behaviour: PieceBehaviour.Growing } chest && IsOpenChest(e.Point))
        {
            PlacePiece(chest, new PieceDragSourceDef(PieceDragSource.OpenChest, 0), e.Point);
        }
    }

    private void OnPieceBuildedEvent(PieceBuildedEvent e)
    {
        TaskService.Current?.UpdateTask("BuildPiece", 1, e.PieceType);
        Watch.CountForBombs(e);
    }

    private static void Refuse(bool isShakeAllowed)
    {
        ResetSources(isShakeAllowed);
        GameSoundManager.PlayIncorrectEffect();
    }

    private static void ResetSources(bool isShakeAllowed) => EventDispatcher.Instance.Raise(new ResetDragSourcesEvent { IsShakeAllowed = isShakeAllowed });
}

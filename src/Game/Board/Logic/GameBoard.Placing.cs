namespace TavinWendle;

// A move: one piece put on one cell.
public partial class GameBoard
{
    private const float ShakeWidth = 7;
    private const float ShakeSeconds = 0.06f;
    private const int Shakes = 6;

    private readonly string ANIMATION_ID_CANT_PLACE = UniqueAnimationId.Get();

    private TapFlight? m_flight;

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
            m_flight = new TapFlight(this, piece, source, cell);
            m_flight.Begin(isTriggeredByUser);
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

    /// <summary>A tap while a piece flies waits until it has landed.</summary>
    public void KeepTap(CellPoint cell, Vector3 place) => m_flight?.KeepTap(cell, place);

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

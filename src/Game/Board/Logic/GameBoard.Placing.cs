namespace TavinWendle;

// A move: one piece put on one cell.
public partial class GameBoard
{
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
            m_watch.AfterMove();
        }
        CurrentStep++;
        if (Piece.IsPieceIsBooster(piece.CurrentType))
        {
            // It was paid before it worked. Whoever is thrown out of the game now finds both, or neither.
            LevelUtils.SaveCurrentLevelProgress(isForceSave: true);
        }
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
    public bool TapGameBoardWhenPieceSelectedEvent(Piece piece, CellPoint? point, PieceDragSourceDef source, bool isTriggeredByUser) =>
        m_taps.TapGameBoardWhenPieceSelectedEvent(piece, point, source, isTriggeredByUser);

    /// <summary>Shakes a piece to say no.</summary>
    public virtual void AnimateCantPlaceIfSelected(Piece? piece) => m_taps.AnimateCantPlaceIfSelected(piece);

    /// <summary>Pieces of the shop and of the booster slots are paid by asking, so ask once, just before the move.</summary>
    public bool CheckCanPlacePiece(Piece piece, PieceDragSourceDef source, CellPoint point) =>
        m_placingRules.CheckCanPlacePiece(piece, source, point);

    /// <summary>The same without paying, as often as you like.</summary>
    public bool Fits(Piece piece, CellPoint point) => m_placingRules.Fits(piece, point);

    internal bool IsOpenChest(CellPoint point) => m_placingRules.IsOpenChest(point);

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

    private void OnPieceBuildedEvent(PieceBuildedEvent e)
    {
        TaskService.Current?.UpdateTask("BuildPiece", 1, e.PieceType);
        m_watch.CountForBombs(e);
    }
}

namespace TavinWendle;

// Setting up the board from a level, or from the save of one.
public partial class GameBoard
{
    /// <summary>Sets the board up for play, or only to show it.</summary>
    public void Init(bool previewMode, bool unitTestMode)
    {
        IsPreviewMode = previewMode;
        FindNeighbours();
        GameManager.Instance.GameBoard = this;
        GameManager.Instance.GameBoardRenderer = GameBoardRenderer!;
        if (!previewMode)
        {
            CreateInventory();
        }
        FillGameBoard(Level.FieldIndex);
        LevelConfig config = Level.LevelConfig!;
        if (config.CellsKillerDef is not null)
        {
            CreateCellsKiller();
        }
        IsCurrentLevelWithBombs |= LogicProcessor.IsAnyPieceWithTypeOnBoard(PieceType.TimeBomb, LogicMatrix);

        EventDispatcher events = EventDispatcher.Instance;
        events.Raise(new RespawnSetSpawnSequence
        {
            FirstDropSequence = config.FirstDropSequence,
            SecondDropSequence = config.SecondDropSequence,
            SequenceSwitch = config.DropSequenceSwitch,
            CustomDropWeights = config.CustomDropWeights,
        });
        if (!unitTestMode)
        {
            events.Raise(new UpdateRespawnPieceEvent());
        }
        events.Raise(new GameBoardInitEvent { CurrentGameBoard = this });
        if (!previewMode && LevelsController.Instance.CurrentWorldName != nameof(Scenes.Infinite))
        {
            ReportLevelStart();
        }
    }

    public void FillGameBoard(int fieldIndex)
    {
        LevelConfig config = Level.LevelConfig!;
        m_modifiersMatrix = config.CellModifiers;
        m_logicMatrix = config.Fields[fieldIndex];
        m_souls = [];
        new BoardSetup(this).Run(config);
        LogicProcessorUtils.PrintLogicMatrix(LogicMatrix, "FillGameBoard", false, false);
        GameBoardRenderer?.SyncLogicAndView(false);
        m_watch.Look();
    }

    public void CreateCellsKiller()
    {
        CellsKiller = Host.Add<CellsKiller>();
        CellsKiller.Init(Level.LevelConfig!.CellsKillerDef!, CellsKillerView?.GetComponent<ICellsKillerView>());
        if (CellsKillerView is not null)
        {
            CellsKillerView.Host.Active = true;
        }
    }

    /// <summary>Boards have 3 to 6 cells a side.</summary>
    public virtual bool ValidateMatrixSize() => LogicMatrix.GetLength(0) is >= 3 and <= 6 && LogicMatrix.GetLength(1) is >= 3 and <= 6;

    /// <summary>Chests and blockers need their own soul, and no other piece may have one of these.</summary>
    public virtual bool ValidateMatrix() => !FindLostSouls().Any();

    /// <summary>The cells whose soul belongs to another piece than the one that stands there, with the piece that it wants.</summary>
    public IEnumerable<(CellPoint Cell, PieceType? Wanted)> FindLostSouls()
    {
        foreach ((object key, PieceSoul soul) in m_souls)
        {
            if (key is not CellPoint point)
            {
                continue;
            }
            PieceType type = GetPieceAtCell(point);
            List<PieceType?> owners = soul.GetSoulsList().ConvertAll(OwnerOf).FindAll(static owner => owner is not null);
            foreach (PieceType? owner in owners.Where(owner => owner != type))
            {
                yield return (point, owner);
            }
            if (owners.Count == 0 && type is PieceType.E1 or PieceType.E2 or PieceType.E3 or PieceType.E4)
            {
                yield return (point, null);
            }
        }

        static PieceType? OwnerOf(PieceSoul soul) => soul is ChestSoul ? PieceType.E1 : (soul as PieceBlockerSoul)?.StandsOn;
    }

    private static void ReportLevelStart()
    {
        GameManager course = GameManager.Instance;
        AnalyticsEvents.SendLevelStart(course.CurrentLevel, course.CurrentStage, AnalyticsDetails3.Start);
        SignalpostEvents.SendLevelStart();
    }
}

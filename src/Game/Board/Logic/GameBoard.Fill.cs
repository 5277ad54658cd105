namespace TavinWendle;

// Setting up the board from a level, or from the save of one.
public partial class GameBoard
{
    private const int FirstCarouselLayer = 3;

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
        if (config.LevelConfigSaveDef is { } save)
        {
            Restore(save);
        }
        else
        {
            AddSoulsOfLevel(config);
        }
        AutoFill(config.AutoFillPercent);
        MarkRidingPieces();
        LogicProcessorUtils.PrintLogicMatrix(LogicMatrix, "FillGameBoard", false, false);
        GameBoardRenderer?.SyncLogicAndView(false);
        Watch.Look();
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
    public virtual bool ValidateMatrix()
    {
        foreach ((object key, PieceSoul soul) in m_souls)
        {
            if (key is not CellPoint point)
            {
                continue;
            }
            PieceType type = GetPieceAtCell(point);
            if (soul.IsHasType<ChestSoul>() != (type == PieceType.E1)
                || soul.IsHasType<WallBlockerSoul>() != (type == PieceType.E2)
                || soul.IsHasType<IceBlockerBonusedSoul>() != (type == PieceType.E3)
                || soul.IsHasType<SproutSoul>() != (type == PieceType.E4))
            {
                return false;
            }
        }
        return true;
    }

    private void AddSoulsOfLevel(LevelConfig config)
    {
        foreach ((object key, Config.Container container) in config.Souls)
        {
            AddSoulFromContainer(container, key);
        }
        foreach (SoulGroupContainer group in config.SoulsGroups)
        {
            foreach (Config.Container container in group.SoulContainers)
            {
                AddSoulFromContainer(container, group.Point);
            }
        }
        foreach ((int layer, CarouselDef?[,] belts) in config.CarouselDef)
        {
            AddCarousel(belts, layer + FirstCarouselLayer);
        }
    }

    private void AddCarousel(CarouselDef?[,] belts, int layer)
    {
        List<CarouselSoul> souls = [];
        for (int x = 0; x < belts.GetLength(0); x++)
        {
            for (int y = 0; y < belts.GetLength(1); y++)
            {
                CellPoint point = new(x, y);
                if (belts[x, y] is not { } belt
                    || CarouselDef.GetNextPoint(point, belt.Direction, Settings.FieldWidth, Settings.FieldHeight) is not { IsValid: true } next)
                {
                    continue;
                }
                Config.Container container = new();
                container.SetValue("type", typeof(CarouselSoul), false);
                container.SetValue("toPoint", next, false);
                container.SetValue("layerIndex", layer, false);
                CarouselSoul soul = LogicProcessor.CreateSoul<CarouselSoul>(container, point, layer, m_souls)!;
                soul.CurrentPoint = point;
                souls.Add(soul);
            }
        }
        foreach (CarouselSoul soul in souls)
        {
            if (souls.Find(other => other.GetNextPoint() == soul.CurrentPoint) is { } before)
            {
                soul.FromPoint = before.CurrentPoint;
            }
        }
    }

    private void MarkRidingPieces()
    {
        foreach (CellPoint cell in m_souls.Where(static entry => entry.Value.IsHasType<CarouselSoul>()).Select(static entry => entry.Key).OfType<CellPoint>().ToArray())
        {
            CarouselPieceSoul rider = new();
            rider.Init(new Config.Container(), new GameBoardEntity());
            AddSoulToPiece(cell, rider, false);
        }
    }

    private void Restore(LevelConfigSaveDef save)
    {
        foreach (SoulSaveDef saved in save.SoulSaveDef)
        {
            AddSoulFromContainer(saved.CurrentSoul, saved.SoulPosition);
        }
        foreach (Mission mission in GameManager.Instance.GameBoardMissionController.GetAllMissionsWithFilter(null))
        {
            if (save.GetMissionSaveDefByType(mission.MissionType, MissionPath.GameBoard, mission.Name) is { } saved)
            {
                mission.CurrentValue = saved.CurrentValue;
            }
        }
        if (save.StorageSaveDef?.StoragePieceSave is { PieceType: not PieceType.None } piece)
        {
            Storage?.ForceSetPiece(piece.PieceType, piece.PieceSkinIndex, false);
        }
        foreach (CurrencyType booster in save.FreeBoostersSaveDef?.ActiveFreeBoosters ?? [])
        {
            if (GetInventoryItem(booster) is { } slot)
            {
                slot.IsFree = true;
                slot.ForceSetPiece(CurrencyHelper.CurrencyToPiece(booster), 0, false);
            }
        }
    }

    private void AutoFill(int percent)
    {
        List<CellPoint> free = LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free, LogicMatrix);
        int count = Math.Min((int)(percent / 100f * free.Count), free.Count);
        for (int i = 0; i < count; i++)
        {
            int index = RandomUtils.IntRangeWithFixedSeed(0, free.Count);
            AddPieceToBoard(m_randomPiece!.GetRandomPieceTypeForFillGameBoard(), free[index]);
            free.RemoveAt(index);
        }
    }

    private static void ReportLevelStart()
    {
        GameManager course = GameManager.Instance;
        AnalyticsEvents.SendLevelStart(course.CurrentLevel, course.CurrentStage, AnalyticsDetails3.Start);
        SignalpostEvents.SendLevelStart();
    }
}

namespace TavinWendle;

/// <summary>Puts souls, belts and first pieces on a board whose cells are there: as its level says, or as a save has kept them.</summary>
internal sealed class BoardSetup(GameBoard board)
{
    private const int FirstCarouselLayer = 3;

    public void Run(LevelConfig config)
    {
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
    }

    private void AddSoulsOfLevel(LevelConfig config)
    {
        foreach ((object key, Config.Container container) in config.Souls)
        {
            board.AddSoulFromContainer(container, key);
        }
        foreach (SoulGroupContainer group in config.SoulsGroups)
        {
            foreach (Config.Container container in group.SoulContainers)
            {
                board.AddSoulFromContainer(container, group.Point);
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
                    || CarouselDef.GetNextPoint(point, belt.Direction, board.Settings.FieldWidth, board.Settings.FieldHeight) is not { IsValid: true } next)
                {
                    continue;
                }
                Config.Container container = new();
                container.SetValue("type", typeof(CarouselSoul), false);
                container.SetValue("toPoint", next, false);
                container.SetValue("layerIndex", layer, false);
                CarouselSoul soul = board.LogicProcessor.CreateSoul<CarouselSoul>(container, point, layer, board.Souls)!;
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
        foreach (CellPoint cell in board.Souls.Where(static entry => entry.Value.IsHasType<CarouselSoul>()).Select(static entry => entry.Key).OfType<CellPoint>().ToArray())
        {
            CarouselPieceSoul rider = new();
            rider.Init(new Config.Container(), new GameBoardEntity());
            board.AddSoul(cell, rider);
        }
    }

    private void Restore(LevelConfigSaveDef save)
    {
        foreach (SoulSaveDef saved in save.SoulSaveDef)
        {
            board.AddSoulFromContainer(saved.CurrentSoul, saved.SoulPosition);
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
            board.Storage?.ForceSetPiece(piece.PieceType, piece.PieceSkinIndex, false);
        }
        foreach (CurrencyType booster in save.FreeBoostersSaveDef?.ActiveFreeBoosters ?? [])
        {
            if (board.GetInventoryItem(booster) is { } slot)
            {
                slot.AdditionalFreeBooster = slot.IsFree;
                slot.IsFree = true;
                slot.ForceSetPiece(CurrencyHelper.CurrencyToPiece(booster), 0, false);
            }
        }
    }

    private void AutoFill(int percent)
    {
        List<CellPoint> free = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free, board.LogicMatrix);
        int count = Math.Min((int)(percent / 100f * free.Count), free.Count);
        // The small board that shows a level before it is played draws no pieces otherwise.
        RandomPiece? chance = count > 0 ? board.GetComponent<RandomPiece>() ?? board.Host.Add<RandomPiece>() : null;
        for (int i = 0; i < count; i++)
        {
            int index = RandomUtils.IntRangeWithFixedSeed(0, free.Count);
            board.AddPieceToBoard(chance!.GetRandomPieceTypeForFillGameBoard(), free[index]);
            free.RemoveAt(index);
        }
    }
}

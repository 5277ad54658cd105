namespace TavinWendle;

/// <summary>Gift boxes: lets each take part in the step, and finds the cell for a new one.</summary>
public class GboxLogicBehaviour : ILogicBehaviour
{
    /// <summary>With fewer free cells in sight the board is too full for a box.</summary>
    private const int MinFreeCells = 3;

    private const int DefaultDurability = 2;

    private readonly List<List<CellPoint>> m_forcedPoints = [];

    /// <summary>A box opened in the present move.</summary>
    public bool IsOpenOnCurrentStep { get; set; }

    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        if (!stepDef.IsSubStep)
        {
            IsOpenOnCurrentStep = false;
        }
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (IGboxLogicProcess process in logicProcessor.GetLogicProcessesByType<IGboxLogicProcess>(cell))
            {
                process.ProcessGboxStep(logicProcessor, stepDef, levitation, cell);
            }
        }
    }

    /// <summary>The next box goes to the last of these cells that is free.</summary>
    public virtual void AddNextSpawnerPoints(List<CellPoint> points) => m_forcedPoints.Add(points);

    /// <summary>Puts a box on the board: in a step that follows the present one, or at once. Without room there is none.</summary>
    public void SpawnBox(SequenceEntry entry)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        LogicProcessor processor = board.LogicProcessor;
        bool isStepInProgress = processor.IsStepInProgress;
        if (!isStepInProgress)
        {
            processor.ForceCopyMatrix(board.LogicMatrix, board.ModifiersMatrix, board.Souls);
        }
        // The cell is drawn even if a tutorial has named one: the numbers that follow must not depend on it.
        CellPoint drawn = GetBestPointForSpawn(processor);
        CellPoint cell = TakeForcedPoint(processor) ?? drawn;
        if (!cell.IsValid)
        {
            return;
        }
        processor.CreateSoul<GboxSoul>(entry.PieceContainer ?? MakeDefaultBox(), cell, 0, isStepInProgress ? processor.Souls : board.Souls);
        StepDef step = new()
        {
            StepPieceType = PieceType.G1,
            IsSubStep = true,
            Point = cell,
            StepPiece = PieceFactory.Instance.GetPieceAsPiece(PieceType.G1),
        };
        if (isStepInProgress)
        {
            processor.AddToStepQueue(step);
        }
        else
        {
            board.ForceStep(step);
        }
    }

    /// <summary>A free cell, if possible one where a crystal could not merge; (-1, -1) if the board is too full.</summary>
    public CellPoint GetBestPointForSpawn(LogicProcessor logicProcessor)
    {
        PieceType[,] matrix = logicProcessor.LogicMatrix;
        List<CellPoint> cells = FindFreeCells(logicProcessor);
        cells.RemoveAll(logicProcessor.IsHeldForPiece);
        if (cells.FindAll(cell => !IsFogged(logicProcessor, cell)).Count < MinFreeCells)
        {
            return new CellPoint(-1, -1);
        }
        List<CellPoint> quiet = cells.FindAll(cell =>
            !logicProcessor.IsCanMatchUsingCrystalAtPoint(cell, matrix, logicProcessor.ModifiersMatrix, logicProcessor.Souls));
        List<CellPoint> best = quiet.Count > 0 ? quiet : cells;
        return best[RandomUtils.IntRangeWithFixedSeed(0, best.Count)];
    }

    private static List<CellPoint> FindFreeCells(LogicProcessor logicProcessor)
    {
        List<CellPoint> cells = logicProcessor.FindAllCellWithObjectOfType(PieceType.Free, logicProcessor.LogicMatrix);
        cells.RemoveAll(cell => logicProcessor.GetLogicProcessesByType<ICellBlockProcess>(cell)
            .Exists(static process => process is not CarouselSoul));
        // A belt takes a box even where something else blocks the cell.
        foreach (CellPoint cell in logicProcessor.GetPointsWithSouls<CarouselSoul>())
        {
            if (logicProcessor.LogicMatrix[cell.x, cell.y] == PieceType.Free && !cells.Contains(cell))
            {
                cells.Add(cell);
            }
        }
        return cells;
    }

    private static bool IsFogged(LogicProcessor logicProcessor, CellPoint cell) =>
        logicProcessor.ModifiersMatrix[cell.x, cell.y].HasFlag(CellModifierType.FogOfWar);

    private static Config.Container MakeDefaultBox()
    {
        Config.Container box = new();
        box.SetValue("type", typeof(GboxSoul), false);
        box.SetValue("durability", DefaultDurability, false);
        box.SetValue("reward", new Price(CurrencyType.A5, 1), false);
        return box;
    }

    private CellPoint? TakeForcedPoint(LogicProcessor logicProcessor)
    {
        if (m_forcedPoints.Count == 0)
        {
            return null;
        }
        List<CellPoint> points = m_forcedPoints[0];
        m_forcedPoints.RemoveAt(0);
        int last = points.FindLastIndex(cell => logicProcessor.LogicMatrix[cell.x, cell.y] == PieceType.Free);
        return last >= 0 ? points[last] : null;
    }
}

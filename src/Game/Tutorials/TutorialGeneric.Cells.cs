namespace TavinWendle;

// Which cells take the next piece, how they are marked, and where the hand points.
public abstract partial class TutorialGeneric
{
    private const int OrderOfHand = 11;

    protected TutorialCellsController Marks => m_gameboardRenderer.TutorialCellsController!;

    /// <summary>Width and height of a cell.</summary>
    protected Vector2 Cell => m_gameboard.Settings.SizeOfOneCell;

    /// <summary>The next-piece slot.</summary>
    protected Vector2 Source => PlaceOf(m_respawn);

    protected Vector2 GetWorldPositionByCell(CellPoint point, Vector2 offset) => m_gameboardRenderer.GetCellWorldPositionInUnits(point) + offset;

    protected Vector2 GetWorldPositionByCell(CellPoint point, float offsetX, float offsetY) => GetWorldPositionByCell(point, new Vector2(offsetX, offsetY));

    /// <summary>The cell moved by shares of a cell. It needn't lie on the board.</summary>
    protected Vector2 At(int x, int y, float cellsRight = 0, float cellsUp = 0) =>
        GetWorldPositionByCell(new CellPoint(x, y), new Vector2(cellsRight, cellsUp) * Cell);

    protected void ClearHighlight() => Marks.ClearAllTutorialCells();

    protected void HighlightPoint(CellPoint point) => HighlightPoint(point, hideFilling: false);

    protected void HighlightAndPointCell(CellPoint point) => HighlightAndPointCell(point, hideFilling: false);

    protected void HighlightAndPointCell(CellPoint point, bool hideFilling)
    {
        HighlightPoint(point, hideFilling);
        PointHandToCell(point);
    }

    /// <summary>The hand points at the first. Where there is nothing to point at, the player goes on by himself.</summary>
    protected void HighlightAndPointCells(List<CellPoint> points)
    {
        points.ForEach(HighlightPoint);
        if (points.Count > 0)
        {
            PointHandToCell(points[0]);
        }
    }

    protected void HandFromUnlockCell(CellPoint point)
    {
        m_gameboard.UnlockCell(point);
        PointHandToCell(point);
    }

    protected void HighlightFreeCellsNearPoint(CellPoint p) => HighlightFreeCellsNearPoints([p]);

    protected void HighlightFreeCellsNearPoints(List<CellPoint> points)
    {
        ClearHighlight();
        FreeCellsNear(points).ForEach(HighlightPoint);
    }

    /// <summary>Only free cells beside these take the next piece. Answers where the hand points; nothing if there is none.</summary>
    protected CellPoint? HighlightFreeCellsNearPointsAndShowHand(List<CellPoint> points, CellPoint? handTarget = null)
    {
        if (points.Count == 0)
        {
            return null;
        }
        m_gameboard.LockAllCells();
        ClearHighlight();
        List<CellPoint> free = FreeCellsNear(points);
        free.ForEach(HighlightPoint);
        CellPoint? target = handTarget ?? (free.Count > 0 ? free[0] : null);
        if (target is { } cell)
        {
            SetHandStartToRespawn();
            m_tutorialHandController.Enable();
            PointHandToCell(cell);
        }
        return target;
    }

    protected void HighlightCellsNearType(PieceType type) => FreeCellsNear(m_logicProcessor.FindAllCellWithObjectOfType(type)).ForEach(HighlightPoint);

    /// <summary>False if there is no such cell, nor a target.</summary>
    protected bool HighlightCellsNearTypeAndShowHand(PieceType type, CellPoint? handTarget = null)
    {
        List<CellPoint> free = FreeCellsNear(m_logicProcessor.FindAllCellWithObjectOfType(type));
        free.ForEach(HighlightPoint);
        if ((handTarget ?? (free.Count > 0 ? free[0] : null)) is not { } target)
        {
            return false;
        }
        PointHandToCell(target);
        return true;
    }

    /// <summary>The cells on which a crystal would merge.</summary>
    protected List<CellPoint> FindMatchCells(List<CellPoint> cells) => cells.FindAll(cell =>
        m_gameboard.GetPieceAtCell(cell) == PieceType.Free
        && m_logicProcessor.IsCanMatchUsingCrystalAtPoint(
            cell, m_gameboard.GetLogicMatrixClone(), m_gameboard.GetModifiersMatrixClone(), m_gameboard.GetSoulsDictionaryClone()));

    protected void SetHandStartToRespawn() => m_tutorialHandController.StartPoint = Source;

    protected void SetHandStartToStorge()
    {
        Log.Check(m_storage is not null, "TutorialGeneric::SetHandStartToStorge() - m_storage = null");
        m_tutorialHandController.StartPoint = PlaceOf(m_storage!);
    }

    protected void SetHandStartToInventory(CurrencyType type) => m_tutorialHandController.StartPoint = PlaceOf(m_gameboard.GetInventoryItem(type)!);

    protected void PointHandToCell(CellPoint point)
    {
        m_tutorialHandController.FinishPoint = m_gameboardRenderer.GetCellWorldPositionInUnits(point);
        m_tutorialHandController.ShowHand();
    }

    protected void PointHandFromTo(Vector2 from, Vector2 to)
    {
        m_tutorialHandController.StartPoint = from;
        m_tutorialHandController.FinishPoint = to;
        m_tutorialHandController.ShowHand();
    }

    protected void PointHandFromTo(CellPoint from, CellPoint to)
    {
        PointHandFromTo(m_gameboardRenderer.GetCellWorldPositionInUnits(from), m_gameboardRenderer.GetCellWorldPositionInUnits(to));
        m_gameboard.UnlockCell(to);
    }

    protected void PointHandToStorage()
    {
        m_tutorialHandController.FinishPoint = PlaceOf(m_storage!);
        m_tutorialHandController.ShowHand();
    }

    /// <summary>The hand lies over the board, or over the words of the lesson.</summary>
    protected void OverrideHandSortingOrder(bool isStandart)
    {
        if (isStandart)
        {
            m_tutorialHandController.OverrideLaer(Layers.Default, OrderOfHand);
        }
        else if (TutorialMessage.FindOpen() is { DialogCanvas: { } canvas })
        {
            m_tutorialHandController.OverrideLaer(canvas.Layer, canvas.Order + 1);
        }
    }

    /// <summary>The hand drags from the next-piece slot, over the words of the lesson.</summary>
    protected void TakeHandToSource()
    {
        SetHandStartToRespawn();
        m_tutorialHandController.Enable();
        OverrideHandSortingOrder(false);
    }

    protected static Vector2 PlaceOf(Component thing) => new(thing.Host.Position.X, thing.Host.Position.Y);

    protected void HighlightPoint(CellPoint point, bool hideFilling)
    {
        m_gameboard.UnlockCell(point);
        Marks.HighlightTutorialCell(point, hideFilling);
    }

    protected List<CellPoint> FreeCellsNear(List<CellPoint> points) => [.. points.SelectMany(point => m_logicProcessor.FindFreeCellsNearPoint(point)).Distinct()];
}

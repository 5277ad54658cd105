namespace TavinWendle;

// Cells that take no piece for now.
public partial class GameBoard
{
    private readonly HashSet<CellPoint> m_lockedCells = [];

    public bool IsCellLocked(CellPoint point) => m_lockedCells.Contains(point);

    public void LockCell(CellPoint point) => m_lockedCells.Add(point);

    public void UnlockCell(CellPoint point) => m_lockedCells.Remove(point);

    public void LockAllCells()
    {
        for (int x = 0; x < Settings.FieldWidth; x++)
        {
            for (int y = 0; y < Settings.FieldHeight; y++)
            {
                LockCell(new CellPoint(x, y));
            }
        }
    }

    public void UnlockCells(List<CellPoint> cells) => m_lockedCells.ExceptWith(cells);

    public void UnlockAllCells() => m_lockedCells.Clear();

    public int GetLockedCellsCount() => m_lockedCells.Count;

    private void OnUnlockGameboarCellsEvent(UnlockGameboarCellsEvent e)
    {
        if (e.LockOtherCells)
        {
            LockAllCells();
        }
        UnlockCells(e.Cells);
    }
}

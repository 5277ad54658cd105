namespace TavinWendle;

/// <summary>Tutorials lift the fog from cells, one after another in any order.</summary>
internal sealed class FogLifting(GameBoard board)
{
    private const float SecondsBetweenClouds = 0.1f;

    public void ClearAllFog(float delayBeforeAnimation, Action? onComplete)
    {
        List<CellPoint> cells = [];
        for (int x = 0; x < board.Settings.FieldWidth; x++)
        {
            for (int y = 0; y < board.Settings.FieldHeight; y++)
            {
                cells.Add(new CellPoint(x, y));
            }
        }
        ClearFogAtCells(cells, delayBeforeAnimation, onComplete);
    }

    public void ClearFogAtCells(List<CellPoint> cells, float delayBeforeAnimation, Action? onComplete)
    {
        List<CellPoint> fogged = cells.FindAll(cell => board.GetCellModifiers(cell).Has(CellModifierType.FogOfWar));
        if (fogged.Count == 0)
        {
            onComplete?.Invoke();
            return;
        }
        List<float> delays = [.. Enumerable.Range(0, fogged.Count).Select(static i => i * SecondsBetweenClouds)];
        foreach (CellPoint cell in fogged)
        {
            board.ModifiersMatrix[cell.x, cell.y] = board.GetCellModifiers(cell).Remove(CellModifierType.FogOfWar);
            int index = RandomUtils.IntRangeWithFixedSeed(0, delays.Count);
            GameBoardClearFogAnimationData data = new() { CustomOnCompleteCallback = (cell == fogged[^1] ? onComplete : null) ?? (static () => { }) };
            data.Points.Add(cell);
            Tweens.After(delays[index] + delayBeforeAnimation, () => ShowClearing(data));
            delays.RemoveAt(index);
        }
    }

    private void ShowClearing(GameBoardClearFogAnimationData data)
    {
        if (board.GameBoardRenderer is { } view)
        {
            GameBoardClearFogAnimation clearing = new();
            clearing.Init(data);
            clearing.Animate(view);
        }
        else
        {
            data.CustomOnCompleteCallback?.Invoke();
        }
    }
}

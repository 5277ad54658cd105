using Tarnwick.Core;

namespace TavinWendle;

// Tutorials lift the fog from cells, one after another in any order.
public partial class GameBoard
{
    private const float SecondsBetweenClouds = 0.1f;

    public void ClearAllFog(float delayBeforeAnimation, Action? onComplete)
    {
        List<CellPoint> cells = [];
        for (int x = 0; x < Settings.FieldWidth; x++)
        {
            for (int y = 0; y < Settings.FieldHeight; y++)
            {
                cells.Add(new CellPoint(x, y));
            }
        }
        ClearFogAtCells(cells, delayBeforeAnimation, onComplete);
    }

    /// <summary>The rules see the cells free at once. The call comes when the last cell of the list is clear.</summary>
    public void ClearFogAtCells(List<CellPoint> cells, float delayBeforeAnimation, Action? onComplete)
    {
        List<CellPoint> fogged = cells.FindAll(cell => GetCellModifiers(cell).Has(CellModifierType.FogOfWar));
        if (fogged.Count == 0)
        {
            onComplete?.Invoke();
            return;
        }
        List<float> delays = [.. Enumerable.Range(0, fogged.Count).Select(static i => i * SecondsBetweenClouds)];
        for (int i = 0; i < fogged.Count; i++)
        {
            CellPoint cell = fogged[i];
            m_modifiersMatrix[cell.x, cell.y] = GetCellModifiers(cell).Remove(CellModifierType.FogOfWar);
            GameBoardClearFogAnimationData data = new() { CustomOnCompleteCallback = i == fogged.Count - 1 ? onComplete : static () => { } };
            data.Points.Add(cell);
            int index = RandomUtils.IntRangeWithFixedSeed(0, delays.Count);
            Tweens.After(delays[index] + delayBeforeAnimation, () => ShowClearing(data));
            delays.RemoveAt(index);
        }
    }

    private void ShowClearing(GameBoardClearFogAnimationData data)
    {
        if (GameBoardRenderer is { } view)
        {
            view.RunBoardAnimation(new GameBoardClearFogAnimation().Init(data));
        }
        else
        {
            data.CustomOnCompleteCallback?.Invoke();
        }
    }
}

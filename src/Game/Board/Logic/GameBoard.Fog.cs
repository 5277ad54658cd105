namespace TavinWendle;

// Tutorials lift the fog from cells, one after another in any order.
public partial class GameBoard
{
    public void ClearAllFog(float delayBeforeAnimation, Action? onComplete) => m_fog.ClearAllFog(delayBeforeAnimation, onComplete);

    /// <summary>The rules see the cells free at once. The call comes when the last of them is clear.</summary>
    public void ClearFogAtCells(List<CellPoint> cells, float delayBeforeAnimation, Action? onComplete) =>
        m_fog.ClearFogAtCells(cells, delayBeforeAnimation, onComplete);
}

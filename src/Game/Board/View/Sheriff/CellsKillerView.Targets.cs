namespace TavinWendle;

// What flies between the sheriff and the board.
public partial class CellsKillerView
{
    private const float SecondsBetween = 0.25f;
    private const float SecondsOfFlight = 0.5f;
    private const float SecondsBeforeHit = 0.1f;
    private const float DepthOfTarget = -2;
    private const float DepthOfBomb = -3;
    private const float OutOfSight = 100000;

    private readonly Dictionary<CellPoint, CellsKillerTarget> m_targets = [];

    private static GameBoardRenderer Board => GameManager.Instance.GameBoardRenderer;

    public void MarkTargets(IReadOnlyList<CellPoint> cells, Action onMarked)
    {
        int count = 0;
        foreach (CellPoint cell in cells)
        {
            if (m_targets.ContainsKey(cell))
            {
                Log.Info("Exception in m_targets.Add");
                continue;
            }
            CellsKillerTarget target = Throw<CellsKillerTarget>(cell, DepthOfTarget);
            m_targets.Add(cell, target);
            target.AnimateSpawn(count++ * SecondsBetween, Sherif.Host, SecondsOfFlight, null);
        }
        Tweens.After((count * SecondsBetween) + SecondsOfFlight, onMarked);
    }

    public void DrawAttentionToTargets()
    {
        foreach (CellsKillerTarget target in m_targets.Values)
        {
            target.AnimateAttention();
        }
        StartAngerShine();
        GameSoundManager.PlayHintForSheriff();
    }

    public void HideTargets()
    {
        foreach (CellsKillerTarget target in m_targets.Values)
        {
            target.AnimateHideAndDestroy(SecondsBeforeHit, false, null);
        }
        GameSoundManager.PlaysheriffHideEffect();
        m_targets.Clear();
    }

    void ICellsKillerView.Bomb(IReadOnlyList<CellPoint> cells, Action<CellPoint> onHit, Action onEnd)
    {
        if (cells.Count == 0)
        {
            onEnd();
        }
        for (int i = 0; i < cells.Count; i++)
        {
            CellPoint cell = cells[i];
            bool isLast = i == cells.Count - 1;
            m_targets.Remove(cell, out CellsKillerTarget? target);
            CellsKillerBomb bomb = Throw<CellsKillerBomb>(cell, DepthOfBomb);
            bomb.AnimateSpawn(i * SecondsBetween, Bomb, SecondsOfFlight, () =>
            {
                Board.Shake.OrNone()?.ShakeCamera();
                target?.AnimateHideAndDestroy(SecondsBeforeHit, true, null);
                bomb.AnimateHideAndDestroy(SecondsBeforeHit, true, () =>
                {
                    Sink(cell);
                    onHit(cell);
                    Board.DrawEdges();
                    Board.RemoveFilledCell(cell, animated: false);
                    if (isLast)
                    {
                        onEnd();
                    }
                });
            });
        }
        m_targets.Clear();
    }

    private static T Throw<T>(CellPoint cell, float depth) where T : CellsKillerMowItem
    {
        T thrown = CellsKillerMowItem.Create<T>(new Vector3(Board.GetCellWorldPositionInUnits(cell), Board.GetZOrderForCell(cell) + depth));
        thrown.Host.SetParent(Board.Host, keepPlace: true);
        return thrown;
    }

    /// <summary>The ground of the cell is gone with it.</summary>
    private static void Sink(CellPoint cell)
    {
        foreach (CellBack ground in Scene.FindAll<CellBack>())
        {
            if (ground.CellPoint == cell)
            {
                ground.Host.Position += new Vector3(OutOfSight);
            }
        }
    }
}

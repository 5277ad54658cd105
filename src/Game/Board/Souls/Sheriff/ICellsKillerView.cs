namespace TavinWendle;

/// <summary>What the sheriff needs to be seen and heard. Without it he acts at once, and nobody buys his moves.</summary>
public interface ICellsKillerView
{
    /// <summary>Clouds hide him, after he was paid.</summary>
    bool IsLock { set; }

    /// <summary>The fuse: 1 is long, 0 burnt down.</summary>
    void SetPosition(float value);

    void SetMessage(string text, bool isLock);

    void StartAngerShine();

    void ShowDialog(int movesCount, Action onClose, Action onBuy);

    void AddBtnGiveUp();

    /// <summary>Puts a target on each cell, one after the other, and calls back when all are there.</summary>
    void MarkTargets(IReadOnlyList<CellPoint> cells, Action onMarked);

    void DrawAttentionToTargets();

    void HideTargets();

    /// <summary>Throws a bomb at each cell, and tells of each one that hits, and of the end.</summary>
    void Bomb(IReadOnlyList<CellPoint> cells, Action<CellPoint> onHit, Action onEnd);
}

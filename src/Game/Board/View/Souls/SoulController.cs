namespace TavinWendle;

/// <summary>The view of a soul that follows a piece. It reads the soul whenever it needs it and keeps none itself.</summary>
public abstract class SoulController : Component
{
    private DrawnParts? m_parts;

    /// <summary>The piece that it serves.</summary>
    public Piece? CurrentPiece { get; set; }

    /// <summary>The soul on the cell of the piece. A piece that a source holds has the soul of that source.</summary>
    public virtual T? GetCurrentSoul<T>() where T : class
    {
        if (!CurrentPiece.Exists())
        {
            return null;
        }
        object? key = CurrentPiece.Host.FindParent<RegionForPiece>() is { } source ? source.DragSource : FindCell(CurrentPiece);
        return key is null ? null : GameManager.Instance.GameBoard.Souls.GetValueOrDefault(key)?.GetSoulForType<T>();
    }

    public virtual void Init(Piece piece) => piece.RegisterSoulController(this);

    public virtual void SetAlpha(float alpha) => m_parts?.Alpha = alpha;

    public virtual float GetAlpha() => m_parts?.Alpha ?? 1;

    public virtual void SetOrder(int order) => m_parts?.SetOrder(order);

    public virtual void SetLayer(string layer) => m_parts?.SetLayer(layer);

    protected override void OnCreated() => m_parts = new DrawnParts(Host);

    private static CellPoint? FindCell(Piece piece)
    {
        GameBoardRenderer view = GameManager.Instance.GameBoardRenderer;
        foreach (CellPoint cell in BoardCells.Of(GameManager.Instance.GameBoard.LogicMatrix))
        {
            if (view.GetPieceAt(cell) == piece)
            {
                return cell;
            }
        }
        return null;
    }
}

namespace TavinWendle;

/// <summary>The view of a soul that follows a piece. It reads the soul whenever it needs it and keeps none itself.</summary>
public abstract class SoulController : Component
{
    private readonly List<Renderer> m_renderers = [];
    private readonly List<CanvasGroup> m_canvasGroups = [];
    private readonly List<Canvas> m_canvases = [];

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

    public virtual void SetAlpha(float alpha)
    {
        foreach (Renderer renderer in m_renderers)
        {
            renderer.Alpha = alpha;
        }
        foreach (CanvasGroup group in m_canvasGroups)
        {
            group.Alpha = alpha;
        }
    }

    public virtual float GetAlpha() =>
        m_renderers.Count > 0 ? m_renderers[0].Alpha : m_canvasGroups.Count > 0 ? m_canvasGroups[0].Alpha : 1;

    public virtual void SetOrder(int order)
    {
        foreach (Renderer renderer in m_renderers)
        {
            renderer.Order = order;
        }
        foreach (Canvas canvas in m_canvases)
        {
            canvas.Order = order;
        }
    }

    public virtual void SetLayer(string layer)
    {
        foreach (Renderer renderer in m_renderers)
        {
            renderer.Layer = layer;
        }
        foreach (Canvas canvas in m_canvases)
        {
            canvas.Layer = layer;
        }
    }

    protected override void OnCreated()
    {
        m_renderers.AddRange(Host.FindAll<Renderer>(inactive: true));
        m_canvasGroups.AddRange(Host.FindAll<CanvasGroup>(inactive: true));
        m_canvases.AddRange(Host.FindAll<Canvas>(inactive: true));
    }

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

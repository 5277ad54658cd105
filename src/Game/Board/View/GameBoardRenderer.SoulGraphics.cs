namespace TavinWendle;

// The views of souls that live on cells, by the ids of the souls.
public partial class GameBoardRenderer
{
    private readonly Dictionary<string, GameBoardEntityView> m_entityViews = [];

    public virtual GameBoardEntityView? AddSoulGraphics(CellPoint point, PieceSoul soul)
    {
        string? uid = soul.GetSoulGraphicsUid();
        if (string.IsNullOrEmpty(uid))
        {
            return null;
        }
        Vector3 position = new(GetCellPositionInUnits(point), soul.GetZPosition(point));
        SceneObject made = Pool.Of(Template(uid)).Take(Host, position);
        made.Name = $"{soul}{point}";
        GameBoardEntityView? view = made.GetComponent<GameBoardEntityView>();
        if (m_entityViews.ContainsKey(soul.Id))
        {
            Log.Error($"Try to add soul graphics twice at the same point and layer: {soul.Id}");
            return view;
        }
        if (view is not null)
        {
            m_entityViews.Add(soul.Id, view);
            view.Create(soul);
            if (PreviewMode)
            {
                (view as IPiecePreview)?.EnablePreviewMode();
            }
        }
        return view;
    }

    public virtual void SetSoulGraphicsAt(CellPoint point, PieceSoul soul, GameBoardEntityView view) => m_entityViews[soul.Id] = view;

    public virtual GameBoardEntityView? GetSoulGraphics(CellPoint point, PieceSoul soul) => m_entityViews.GetValueOrDefault(soul.Id);

    /// <summary>The view belongs to the soul's new cell from now on; whoever calls moves its object there.</summary>
    public virtual bool MoveSoulGraphics(PieceSoul soul, CellPoint source, CellPoint target)
    {
        string old = PieceSoul.GenerateUid(soul, source);
        if (m_entityViews.ContainsKey(soul.Id) || !m_entityViews.Remove(old, out GameBoardEntityView? view))
        {
            return false;
        }
        m_entityViews.Add(soul.Id, view);
        return true;
    }

    /// <summary>Forgets the view without destroying it.</summary>
    public virtual GameBoardEntityView? RemoveSoulGraphicsFromMatrix(CellPoint point, PieceSoul soul)
    {
        if (m_entityViews.GetValueOrDefault(soul.Id) is { } view)
        {
            view.Remove(soul);
            m_entityViews.Remove(soul.Id);
            return view;
        }
        return null;
    }

    /// <summary>Gives the object of a forgotten view back.</summary>
    public virtual bool DestroySoulGraphics(PieceSoul soul, GameBoardEntityView view)
    {
        if (string.IsNullOrEmpty(soul.GetSoulGraphicsUid()))
        {
            return false;
        }
        Pool.GiveBack(view.Host);
        return true;
    }

    public virtual bool RemoveSoulGraphics(CellPoint point, PieceSoul soul)
    {
        if (m_entityViews.GetValueOrDefault(soul.Id) is not { } view || !DestroySoulGraphics(soul, view))
        {
            return false;
        }
        view.Remove(soul);
        m_entityViews.Remove(soul.Id);
        return true;
    }

    /// <summary>Shows how cargo changes its carrier.</summary>
    public void FlyCargo(CellPoint from, CellPoint to)
    {
        if (GetPieceAt(to) is { } carrier && GetPieceAt(from)?.Host.Find<PieceCargo>() is { } cargo)
        {
            cargo.Process(carrier);
        }
    }

    /// <summary>The views of all souls of a class that lie on that layer, by their cells.</summary>
    public virtual Dictionary<CellPoint, GameBoardEntityView> GetSoulsGraphicsForSoulType<T>(int layer) where T : PieceSoul
    {
        Dictionary<CellPoint, GameBoardEntityView> found = [];
        foreach ((object key, PieceSoul soul) in CurrentGameBoard.Souls)
        {
            if (key is CellPoint point && soul.GetSoulForType<T>() is { } wanted && wanted.GetLayerIndex() == layer
                && m_entityViews.TryGetValue(wanted.Id, out GameBoardEntityView? view))
            {
                found.Add(point, view);
            }
        }
        return found;
    }

    public virtual List<GameBoardEntityView> GetSoulsGraphicsByType<T>() => [];
}

namespace TavinWendle;

/// <summary>The views of souls that live on cells, by the ids of the souls.</summary>
internal sealed class SoulViews(GameBoardRenderer board)
{
    private readonly Dictionary<string, GameBoardEntityView> m_entityViews = [];

    public GameBoardEntityView? AddSoulGraphics(CellPoint point, PieceSoul soul)
    {
        string? uid = soul.GetSoulGraphicsUid();
        if (string.IsNullOrEmpty(uid))
        {
            return null;
        }
        Vector3 position = new(board.GetCellPositionInUnits(point), soul.GetZPosition(point));
        SceneObject made = Pool.Of(GameBoardRenderer.Template(uid)).Take(board.Host, position);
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
            if (board.PreviewMode)
            {
                (view as IPiecePreview)?.EnablePreviewMode();
            }
        }
        return view;
    }

    public void SetSoulGraphicsAt(CellPoint point, PieceSoul soul, GameBoardEntityView view) => m_entityViews[soul.Id] = view;

    public GameBoardEntityView? GetSoulGraphics(CellPoint point, PieceSoul soul) => m_entityViews.GetValueOrDefault(soul.Id);

    public bool MoveSoulGraphics(PieceSoul soul, CellPoint source, CellPoint target)
    {
        string old = PieceSoul.GenerateUid(soul, source);
        if (m_entityViews.ContainsKey(soul.Id) || !m_entityViews.Remove(old, out GameBoardEntityView? view))
        {
            return false;
        }
        m_entityViews.Add(soul.Id, view);
        return true;
    }

    public GameBoardEntityView? RemoveSoulGraphicsFromMatrix(CellPoint point, PieceSoul soul)
    {
        if (m_entityViews.GetValueOrDefault(soul.Id) is { } view)
        {
            view.Remove(soul);
            m_entityViews.Remove(soul.Id);
            return view;
        }
        return null;
    }

    public bool DestroySoulGraphics(PieceSoul soul, GameBoardEntityView view)
    {
        if (string.IsNullOrEmpty(soul.GetSoulGraphicsUid()))
        {
            return false;
        }
        Pool.GiveBack(view.Host);
        return true;
    }

    public bool RemoveSoulGraphics(CellPoint point, PieceSoul soul)
    {
        if (m_entityViews.GetValueOrDefault(soul.Id) is not { } view || !DestroySoulGraphics(soul, view))
        {
            return false;
        }
        view.Remove(soul);
        m_entityViews.Remove(soul.Id);
        return true;
    }

    public void FlyCargo(CellPoint from, CellPoint to)
    {
        if (board.GetPieceAt(to) is { } carrier && board.GetPieceAt(from)?.Host.Find<PieceCargo>() is { } cargo)
        {
            cargo.Process(carrier);
        }
    }

    public Dictionary<CellPoint, GameBoardEntityView> GetSoulsGraphicsForSoulType<T>(int layer) where T : PieceSoul
    {
        Dictionary<CellPoint, GameBoardEntityView> found = [];
        foreach ((object key, PieceSoul soul) in board.CurrentGameBoard.Souls)
        {
            if (key is CellPoint point && soul.GetSoulForType<T>() is { } wanted && wanted.GetLayerIndex() == layer
                && m_entityViews.TryGetValue(wanted.Id, out GameBoardEntityView? view))
            {
                found.Add(point, view);
            }
        }
        return found;
    }

    public List<GameBoardEntityView> GetSoulsGraphicsByType<T>() => [];
}

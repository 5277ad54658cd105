namespace TavinWendle;

// Souls on the live board, and the things to which they belong.
public partial class GameBoard
{
    /// <summary>Several souls under one key lie in a stack.</summary>
    public bool AddSoul(object key, PieceSoul soul)
    {
        if (!m_souls.TryGetValue(key, out PieceSoul? present))
        {
            m_souls.Add(key, soul);
            return true;
        }
        if (present.GetSoulForType<MultiSoul>() is not { } stack)
        {
            stack = new MultiSoul();
            stack.AddSoul(present);
            m_souls[key] = stack;
        }
        return stack.AddSoul(soul);
    }

    /// <summary>Only where a piece stands.</summary>
    public virtual bool AddSoulToPiece(CellPoint point, PieceSoul soul, bool updateRender)
    {
        if (!HasPiece(point) || !AddSoul(point, soul))
        {
            return false;
        }
        UpdateSoulGraphics(point, updateRender);
        m_watch.Look();
        return true;
    }

    public virtual bool RemoveSoulFromPiece(CellPoint point, PieceSoul soul, bool updateRender)
    {
        if (!HasPiece(point))
        {
            return false;
        }
        bool isRemoved = LogicProcessor.RemoveSoul(soul, point, m_souls);
        UpdateSoulGraphics(point, updateRender);
        return isRemoved;
    }

    /// <summary>Makes the soul that a level file describes.</summary>
    public void AddSoulFromContainer(Config.Container container, object key)
    {
        PieceSoul soul = (PieceSoul)Activator.CreateInstance(container.GetValue<Type>("type"))!;
        soul.Init(container, null);
        Settle(soul, key);
    }

    /// <summary>Puts a saved soul back.</summary>
    public void AddSoulFromContainer(PieceSoul soul, object key)
    {
        soul.Init(soul.Def, null);
        Settle(soul, key);
    }

    /// <summary>The thing on this cell and layer: the same one for all its souls.</summary>
    public virtual GameBoardEntity RegisterGameBoardEntity(object point, int layerIndex)
    {
        string uid = GameBoardEntity.GenerateUid(point, layerIndex);
        if (!GameBoardEntities.TryGetValue(uid, out GameBoardEntity? entity))
        {
            entity = new GameBoardEntity();
            entity.Init(point, layerIndex);
            GameBoardEntities.Add(uid, entity);
        }
        return entity;
    }

    public virtual GameBoardEntity? GetGameBoardEntityByUid(string uid) => GameBoardEntities.GetValueOrDefault(uid);

    public virtual bool UnregisterGameBoardEntity(GameBoardEntity? entity) => entity is not null && GameBoardEntities.Remove(entity.Uid);

    private void Settle(PieceSoul soul, object key)
    {
        soul.Entity = RegisterGameBoardEntity(key, soul.GetLayerIndex());
        AddSoul(key, soul);
        soul.Create(this, key);
    }

    /// <summary>What reaches over several cells stays as long as one of them is left.</summary>
    private void RemoveSoulsOfCell(CellPoint point)
    {
        foreach (PieceSoul soul in GetSoulForCellPoint(point)?.GetSoulsList() ?? [])
        {
            if (soul is not (ChainMasterSoul or BlizzardMasterSoul))
            {
                GameBoardRenderer?.RemoveSoulGraphics(point, soul);
                LogicProcessor.RemoveSoul(soul, point, m_souls);
                UnregisterGameBoardEntity(soul.Entity);
            }
        }
    }

    private bool HasPiece(CellPoint point) => GetPieceAtCell(point) is not (PieceType.None or PieceType.Free or PieceType.Wall);

    private void UpdateSoulGraphics(CellPoint point, bool updateRender)
    {
        if (updateRender && GameBoardRenderer is { } view)
        {
            view.UpdateSoulGraphicsForPiece(view.GetPieceAt(point));
        }
    }
}

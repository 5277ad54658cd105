namespace TavinWendle;

// The souls of the step. An operation without a dictionary acts on the step's own souls.
public partial class LogicProcessor
{
    /// <summary>Moves the souls that travel with a piece, or those that stay, from one key to another.</summary>
    public virtual bool RenameSoulKeyByDependency(SoulDependency dependency, object source, object target, Dictionary<object, PieceSoul>? souls = null)
    {
        foreach (PieceSoul soul in MembersAt(source, souls))
        {
            if (soul.Dependency != dependency)
            {
                continue;
            }
            RemoveSoul(soul, source, souls);
            UnRegisterGameBoardEntity(soul.Entity);
            AddSoul(target, soul, souls);
            RegisterGameBoardEntity(target, soul.GetLayerIndex());
        }
        return true;
    }

    public virtual bool RemoveSoulByDependency(SoulDependency dependency, object point, Dictionary<object, PieceSoul>? souls = null)
    {
        bool isRemoved = false;
        foreach (PieceSoul soul in GetSoulByDependency(dependency, point, souls))
        {
            if (RemoveSoul(soul, point, souls))
            {
                UnRegisterGameBoardEntity(soul.Entity);
                isRemoved = true;
            }
        }
        return isRemoved;
    }

    /// <summary>Puts these souls in the place of those with the dependency.</summary>
    public virtual bool SetSoulsByDependency(SoulDependency dependency, object point, List<PieceSoul> newSouls, Dictionary<object, PieceSoul>? souls = null)
    {
        bool isRemoved = RemoveSoulByDependency(dependency, point, souls);
        foreach (PieceSoul soul in newSouls)
        {
            AddSoul(point, soul, souls);
            RegisterGameBoardEntity(point, soul.GetLayerIndex());
        }
        return isRemoved;
    }

    public virtual List<PieceSoul> GetSoulByDependency(SoulDependency dependency, object point, Dictionary<object, PieceSoul>? souls = null) =>
        MembersAt(point, souls).FindAll(soul => soul.IsHasDependency(dependency));

    /// <summary>The cells with a soul of this class, column by column.</summary>
    public virtual List<CellPoint> GetPointsWithSouls<T>(Dictionary<object, PieceSoul>? souls = null)
    {
        List<CellPoint> points = [];
        for (int x = 0; x < LogicMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < LogicMatrix.GetLength(1); y++)
            {
                CellPoint point = new(x, y);
                if (GetSoulAt(point, souls)?.IsHasType<T>() == true)
                {
                    points.Add(point);
                }
            }
        }
        return points;
    }

    /// <summary>Removes the soul of this class from the key. Where several souls lay, their stack stays, even empty.</summary>
    public virtual bool RemoveSoul(PieceSoul soul, object point, Dictionary<object, PieceSoul>? souls = null)
    {
        Dictionary<object, PieceSoul> all = OrDefault(souls);
        if (!all.TryGetValue(point, out PieceSoul? present))
        {
            return false;
        }
        if (present is MultiSoul stack)
        {
            return stack.RemoveSoul(soul);
        }
        return present.Equals(soul) && all.Remove(point);
    }

    /// <summary>Removes the soul together with all that belong to the same thing on the board.</summary>
    public virtual bool RemoveSoulWithEntity(PieceSoul soul, object point, Dictionary<object, PieceSoul>? souls = null)
    {
        foreach (PieceSoul companion in GetSoulsForEntity(point, soul.Entity, souls))
        {
            RemoveSoul(companion, point, souls);
        }
        UnRegisterGameBoardEntity(soul.Entity);
        return true;
    }

    /// <summary>The soul of a cell or of the piece in a source; several lie in a <see cref="MultiSoul"/>.</summary>
    public virtual PieceSoul? GetSoulAt(object point, Dictionary<object, PieceSoul>? souls = null) => OrDefault(souls).GetValueOrDefault(point);

    /// <summary>Looks at the entries themselves, not into stacks.</summary>
    public virtual List<T> GetAllSoulsOfType<T>(Dictionary<object, PieceSoul>? souls = null) => [.. OrDefault(souls).Values.OfType<T>()];

    public virtual bool IsAnySoulWithTypeExists<T>(Dictionary<object, PieceSoul>? souls = null) => OrDefault(souls).Values.Any(soul => soul is T);

    public virtual T? GetSoulAtByType<T>(object point, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        GetSoulAt(point, souls) is { } soul && soul.IsHasType<T>() ? soul.GetSoulForType<T>() : null;

    public virtual T? GetSoulAtByTypeForEntity<T>(object point, GameBoardEntity entity, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        GetSoulsForEntity(point, entity, souls).OfType<T>().FirstOrDefault();

    public virtual List<PieceSoul> GetSoulsForEntity(object point, GameBoardEntity entity, Dictionary<object, PieceSoul>? souls = null) =>
        MembersAt(point, souls).FindAll(soul => soul.Entity.Uid == entity.Uid);

    public virtual bool MoveSoulsAndEntity(GameBoardEntity entity, object target, Dictionary<object, PieceSoul>? souls = null)
    {
        object source = entity.DefaultPoint;
        List<PieceSoul> moving = GetSoulsForEntity(source, entity, souls);
        UnRegisterGameBoardEntity(entity);
        GameBoardEntity newEntity = RegisterGameBoardEntity(target, entity.LayerIndex);
        foreach (PieceSoul soul in moving)
        {
            RemoveSoul(soul, source, souls);
            AddSoul(target, soul, souls);
            soul.Entity = newEntity;
        }
        return true;
    }

    public virtual GameBoardEntity RegisterGameBoardEntity(object point, int layerIndex) => CurrentGameBoard.RegisterGameBoardEntity(point, layerIndex);

    public virtual bool UnRegisterGameBoardEntity(GameBoardEntity entity) => CurrentGameBoard.UnregisterGameBoardEntity(entity);

    /// <summary>Several souls on one key lie in a stack, at most one of each class.</summary>
    public virtual bool AddSoul(object point, PieceSoul soul, Dictionary<object, PieceSoul>? souls = null)
    {
        if (soul is MultiSoul several)
        {
            bool isLastAdded = false;
            foreach (PieceSoul member in several.GetSoulsList())
            {
                isLastAdded = AddSoul(point, member, souls);
            }
            return isLastAdded;
        }
        Dictionary<object, PieceSoul> all = OrDefault(souls);
        if (!all.TryGetValue(point, out PieceSoul? present))
        {
            all.Add(point, soul);
            return true;
        }
        if (present is not MultiSoul stack)
        {
            stack = new MultiSoul();
            stack.AddSoul(present);
            all[point] = stack;
        }
        return stack.AddSoul(soul);
    }

    /// <summary>Makes a soul that needs no definition.</summary>
    public virtual T CreateSoul<T>(CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null) where T : PieceSoul, new()
    {
        T soul = new();
        soul.Init(new Config.Container(), RegisterGameBoardEntity(targetPoint, layer));
        soul.SetLayerIndex(layer);
        Settle(soul, targetPoint, souls);
        return soul;
    }

    /// <summary>Makes the soul whose class the definition names. It works on a copy of the definition.</summary>
    public virtual T? CreateSoul<T>(Config.Container soulDef, CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null) where T : PieceSoul
    {
        PieceSoul soul = (PieceSoul)Activator.CreateInstance(soulDef.GetValue("type", typeof(PieceSoul)))!;
        soul.Init(soulDef.CloneContainer(), RegisterGameBoardEntity(targetPoint, layer));
        Settle(soul, targetPoint, souls);
        return soul as T;
    }

    /// <summary>Copies a soul to another cell, with all that belong to the same thing on the board.</summary>
    public virtual T? CreateSoulFromClone<T>(PieceSoul baseSoul, CellPoint currentPoint, CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null)
        where T : PieceSoul
    {
        List<PieceSoul> companions = GetSoulsForEntity(currentPoint, baseSoul.Entity, souls);
        PieceSoul copy = CopyTo(baseSoul, targetPoint, layer, souls);
        foreach (PieceSoul companion in companions)
        {
            if (!ReferenceEquals(companion, baseSoul))
            {
                CopyTo(companion, targetPoint, layer, souls);
            }
        }
        return copy as T;
    }

    public virtual List<T> GetLogicProcessesByType<T>(object point, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        GetSoulAt(point, souls)?.GetLogicProcessesByType<T>() ?? [];

    public virtual List<T> GetAllLogicProcessesByType<T>(Dictionary<object, PieceSoul>? souls = null) where T : class =>
        [.. OrDefault(souls).Values.SelectMany(soul => soul.GetLogicProcessesByType<T>())];

    /// <summary>After a step: a cell without a piece has no piece's entity, and every soul has its number.</summary>
    public virtual void CheckGameBoardEntities()
    {
        for (int x = 0; x < LogicMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < LogicMatrix.GetLength(1); y++)
            {
                CellPoint point = new(x, y);
                if (LogicMatrix[x, y] is PieceType.None or PieceType.Free or PieceType.Wall
                    && CurrentGameBoard.GetGameBoardEntityByUid(GameBoardEntity.GenerateUid(point, 0)) is { } entity)
                {
                    UnRegisterGameBoardEntity(entity);
                }
                foreach (PieceSoul soul in MembersAt(point, null))
                {
                    _ = soul.Uid;
                }
            }
        }
    }

    /// <summary>The souls on cells by their numbers.</summary>
    public static Dictionary<int, (CellPoint Point, PieceSoul Soul)> GetSoulsMapWithUids(Dictionary<object, PieceSoul> souls)
    {
        Dictionary<int, (CellPoint, PieceSoul)> map = [];
        foreach ((object key, PieceSoul entry) in souls)
        {
            if (key is not CellPoint point)
            {
                continue;
            }
            foreach (PieceSoul soul in entry.GetSoulsList())
            {
                map.TryAdd(soul.Uid, (point, soul));
            }
        }
        return map;
    }

    /// <summary>The souls that were on cells before and are nowhere now.</summary>
    public static Dictionary<CellPoint, List<PieceSoul>> DiffSoulsMatrix(Dictionary<object, PieceSoul> prev, Dictionary<object, PieceSoul> current)
    {
        Dictionary<int, (CellPoint Point, PieceSoul Soul)> present = GetSoulsMapWithUids(current);
        Dictionary<CellPoint, List<PieceSoul>> gone = [];
        foreach ((int uid, (CellPoint point, PieceSoul soul)) in GetSoulsMapWithUids(prev))
        {
            if (present.ContainsKey(uid))
            {
                continue;
            }
            if (!gone.TryGetValue(point, out List<PieceSoul>? atPoint))
            {
                gone[point] = atPoint = [];
            }
            atPoint.Add(soul);
        }
        return gone;
    }

    private Dictionary<object, PieceSoul> OrDefault(Dictionary<object, PieceSoul>? souls) => souls ?? m_souls ?? CurrentGameBoard.Souls;

    private List<PieceSoul> MembersAt(object point, Dictionary<object, PieceSoul>? souls) => GetSoulAt(point, souls)?.GetSoulsList() ?? [];

    private void Settle(PieceSoul soul, CellPoint point, Dictionary<object, PieceSoul>? souls)
    {
        AddSoul(point, soul, souls);
        soul.Create(CurrentGameBoard, point);
        soul.Reset();
    }

    private PieceSoul CopyTo(PieceSoul soul, CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls)
    {
        PieceSoul copy = soul.Clone();
        copy.Init(soul.Def?.CloneContainer(), RegisterGameBoardEntity(targetPoint, layer));
        Settle(copy, targetPoint, souls);
        return copy;
    }
}

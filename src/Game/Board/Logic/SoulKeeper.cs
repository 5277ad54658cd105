namespace TavinWendle;

/// <summary>The souls of a step, by cell or by the source of a piece that waits. Without a dictionary the step's own are meant.</summary>
internal sealed class SoulKeeper(LogicProcessor rules)
{
    public bool RenameSoulKeyByDependency(SoulDependency dependency, object source, object target, Dictionary<object, PieceSoul>? souls = null)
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

    public bool RemoveSoulByDependency(SoulDependency dependency, object point, Dictionary<object, PieceSoul>? souls = null)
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

    public bool SetSoulsByDependency(SoulDependency dependency, object point, List<PieceSoul> newSouls, Dictionary<object, PieceSoul>? souls = null)
    {
        bool isRemoved = RemoveSoulByDependency(dependency, point, souls);
        foreach (PieceSoul soul in newSouls)
        {
            AddSoul(point, soul, souls);
            RegisterGameBoardEntity(point, soul.GetLayerIndex());
        }
        return isRemoved;
    }

    public List<PieceSoul> GetSoulByDependency(SoulDependency dependency, object point, Dictionary<object, PieceSoul>? souls = null) =>
        MembersAt(point, souls).FindAll(soul => soul.IsHasDependency(dependency));

    public List<CellPoint> GetPointsWithSouls<T>(Dictionary<object, PieceSoul>? souls = null)
    {
        List<CellPoint> points = [];
        for (int x = 0; x < rules.LogicMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < rules.LogicMatrix.GetLength(1); y++)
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

    public bool RemoveSoul(PieceSoul soul, object point, Dictionary<object, PieceSoul>? souls = null)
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

    public bool RemoveSoulWithEntity(PieceSoul soul, object point, Dictionary<object, PieceSoul>? souls = null)
    {
        foreach (PieceSoul companion in GetSoulsForEntity(point, soul.Entity, souls))
        {
            RemoveSoul(companion, point, souls);
        }
        UnRegisterGameBoardEntity(soul.Entity);
        return true;
    }

    public PieceSoul? GetSoulAt(object point, Dictionary<object, PieceSoul>? souls = null) => OrDefault(souls).GetValueOrDefault(point);

    public List<T> GetAllSoulsOfType<T>(Dictionary<object, PieceSoul>? souls = null) => [.. OrDefault(souls).Values.OfType<T>()];

    public bool IsAnySoulWithTypeExists<T>(Dictionary<object, PieceSoul>? souls = null) => OrDefault(souls).Values.Any(soul => soul is T);

    public T? GetSoulAtByType<T>(object point, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        GetSoulAt(point, souls) is { } soul && soul.IsHasType<T>() ? soul.GetSoulForType<T>() : null;

    public T? GetSoulAtByTypeForEntity<T>(object point, GameBoardEntity entity, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        GetSoulsForEntity(point, entity, souls).OfType<T>().FirstOrDefault();

    public List<PieceSoul> GetSoulsForEntity(object point, GameBoardEntity entity, Dictionary<object, PieceSoul>? souls = null) =>
        MembersAt(point, souls).FindAll(soul => soul.Entity.Uid == entity.Uid);

    public bool MoveSoulsAndEntity(GameBoardEntity entity, object target, Dictionary<object, PieceSoul>? souls = null)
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

    public GameBoardEntity RegisterGameBoardEntity(object point, int layerIndex) => rules.CurrentGameBoard.RegisterGameBoardEntity(point, layerIndex);

    public bool UnRegisterGameBoardEntity(GameBoardEntity entity) => rules.CurrentGameBoard.UnregisterGameBoardEntity(entity);

    public bool AddSoul(object point, PieceSoul soul, Dictionary<object, PieceSoul>? souls = null)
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

    public T CreateSoul<T>(CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null) where T : PieceSoul, new()
    {
        T soul = new();
        soul.Init(new Config.Container(), RegisterGameBoardEntity(targetPoint, layer));
        soul.SetLayerIndex(layer);
        Settle(soul, targetPoint, souls);
        return soul;
    }

    public T? CreateSoul<T>(Config.Container soulDef, CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null) where T : PieceSoul
    {
        PieceSoul soul = (PieceSoul)Activator.CreateInstance(soulDef.GetValue("type", typeof(PieceSoul)))!;
        soul.Init(soulDef.CloneContainer(), RegisterGameBoardEntity(targetPoint, layer));
        Settle(soul, targetPoint, souls);
        return soul as T;
    }

    public T? CreateSoulFromClone<T>(PieceSoul baseSoul, CellPoint currentPoint, CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null)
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

    public List<T> GetLogicProcessesByType<T>(object point, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        GetSoulAt(point, souls)?.GetLogicProcessesByType<T>() ?? [];

    public List<T> GetAllLogicProcessesByType<T>(Dictionary<object, PieceSoul>? souls = null) where T : class =>
        [.. OrDefault(souls).Values.SelectMany(soul => soul.GetLogicProcessesByType<T>())];

    public void CheckGameBoardEntities()
    {
        for (int x = 0; x < rules.LogicMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < rules.LogicMatrix.GetLength(1); y++)
            {
                CellPoint point = new(x, y);
                if (rules.LogicMatrix[x, y] is PieceType.None or PieceType.Free or PieceType.Wall
                    && rules.CurrentGameBoard.GetGameBoardEntityByUid(GameBoardEntity.GenerateUid(point, 0)) is { } entity)
                {
                    UnRegisterGameBoardEntity(entity);
                }
                foreach (PieceSoul soul in MembersAt(point, null))
                {
                    // Asked for its number, a soul without one takes the next.
                    _ = soul.Uid;
                }
            }
        }
    }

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

    private Dictionary<object, PieceSoul> OrDefault(Dictionary<object, PieceSoul>? souls) => souls ?? rules.Souls ?? rules.CurrentGameBoard.Souls;

    private List<PieceSoul> MembersAt(object point, Dictionary<object, PieceSoul>? souls) => GetSoulAt(point, souls)?.GetSoulsList() ?? [];

    private void Settle(PieceSoul soul, CellPoint point, Dictionary<object, PieceSoul>? souls)
    {
        AddSoul(point, soul, souls);
        soul.Create(rules.CurrentGameBoard, point);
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

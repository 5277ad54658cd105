namespace TavinWendle;

/// <summary>Makes in advance what a level shows many times, so that the first merge or win creates nothing.</summary>
public static class PoolsInitializer
{
    private const int RunesAtOnce = 5;

    private static readonly PieceType[] s_pieces =
    [
        PieceType.A3, PieceType.A4, PieceType.A5, PieceType.A6, PieceType.B1, PieceType.B2, PieceType.B3,
        PieceType.Saw, PieceType.Crystal, PieceType.Helicopter, PieceType.E1, PieceType.E2,
    ];

    private static Groups Pools => RunningGame.Single<Groups>();

    /// <summary>The pools of a scene find their place when the first of them is made.</summary>
    public static void CreatePoolManagerInstanceIfNeeded()
    {
    }

    public static void InitPiecesAndCells(int preWarm)
    {
        List<Pool> pools = Pools.PiecesAndCells;
        CleanPools(pools);
        AddPiece(pools, PieceType.A1, preWarm);
        AddPiece(pools, PieceType.A2, preWarm);
        foreach (PieceType type in s_pieces)
        {
            AddPiece(pools, type, 0);
        }
        Add(pools, "GameBoard/CellGreen", 0);
        Add(pools, "GameBoard/SelectCell", 0);
        AddPiece(pools, PieceType.G1, preWarm);
    }

    public static void InitBonusesAndPopups()
    {
        List<Pool> pools = Pools.BonusesAndPopups;
        CleanPools(pools);
        Add(pools, "Bonuses/Bonus", 5);
        Add(pools, "UI/EarnPopup", 5);
        Add(pools, "UI/TextEarnPopup", 2);
    }

    public static void InitOtherGameBoardObjects()
    {
        List<Pool> pools = Pools.OtherGameBoardObjects;
        CleanPools(pools);
        Add(pools, VazaOverlay.PREFAB_PATH, 5);
        Add(pools, RaysHost.PREFAB_PATH, 1);
        Add(pools, SpriteShadow.PREFAB_PATH, 1);
        Add(pools, "GameBoard/WinScene/WinSceneCoinGame", 50);
    }

    public static void InitGameBoardParticles()
    {
        List<Pool> pools = Pools.GameBoardParticles;
        CleanPools(pools);
        foreach (string name in ParticleNames.All)
        {
            if (ParticleFactory.Instance.Load(name) is { } template)
            {
                Add(pools, template, name == ParticleNames.Rune ? RunesAtOnce : 1);
            }
            else
            {
                Log.Error($"PoolsInitializer::InitGameBoardParticles() - particle name = {name} not found");
            }
        }
    }

    public static void InitObjectsOnMap()
    {
        List<Pool> pools = Pools.ObjectsOnMap;
        CleanPools(pools);
        Add(pools, "System/EmptyImage", 5);
        Add(pools, "GameBoard/WinScene/WinSceneCoin", 5);
    }

    public static void CleanPools(List<Pool> pools)
    {
        foreach (Pool pool in pools)
        {
            pool.Destroy();
        }
        pools.Clear();
    }

    public static void ClearAll()
    {
        Groups pools = Pools;
        foreach (List<Pool> group in (List<Pool>[])
            [pools.PiecesAndCells, pools.BonusesAndPopups, pools.OtherGameBoardObjects, pools.GameBoardParticles, pools.ObjectsOnMap])
        {
            CleanPools(group);
        }
        Pool.DestroyAll();
    }

    private static void AddPiece(List<Pool> pools, PieceType type, int preWarm)
    {
        if (PieceFactory.Instance.GetPiece(type) is { } template)
        {
            Add(pools, template, preWarm);
        }
    }

    private static void Add(List<Pool> pools, string path, int preWarm)
    {
        if (ResourcesManager.Instance.Load<SceneObject>(path) is { } template)
        {
            Add(pools, template, preWarm);
        }
        else
        {
            Log.Error($"there is no template \"{path}\" to prepare");
        }
    }

    private static void Add(List<Pool> pools, SceneObject template, int preWarm)
    {
        Pool pool = Pool.Of(template);
        pool.Warm(preWarm);
        pools.Add(pool);
    }

    private sealed class Groups
    {
        public List<Pool> PiecesAndCells { get; } = [];
        public List<Pool> BonusesAndPopups { get; } = [];
        public List<Pool> OtherGameBoardObjects { get; } = [];
        public List<Pool> GameBoardParticles { get; } = [];
        public List<Pool> ObjectsOnMap { get; } = [];
    }
}

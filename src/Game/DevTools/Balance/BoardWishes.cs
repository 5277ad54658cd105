namespace TavinWendle;

/// <summary>What a player would like to happen on the board at present, and how much.</summary>
internal sealed class BoardWishes
{
    private const float WorthOfNextRank = 4.5f;
    private const float WorthOfTroll = 1.5f;
    private const float MoreForWanted = 0.6f;
    private const float WantedObstacle = 25;
    private const float OtherObstacle = 7;
    private const float Fog = 3;
    private const float Cargo = 20;
    private const float Fire = 8;
    private const float WantedGone = 4;
    private const float Coins = 25;
    private const float ShareOfReady = 0.5f;
    private const float Score = 0.12f;
    private const float Hurry = 60;

    private readonly float[] m_standing = new float[PieceRanks.Count];
    private readonly float[] m_made = new float[PieceRanks.Count];
    private readonly float[] m_merged = new float[PieceRanks.Count];
    private readonly float[] m_coins = new float[PieceRanks.Count];
    private ulong m_wantedObstacles;
    private ulong m_otherObstacles;
    private ulong m_wantedClouds;
    private ulong m_fog;
    private ulong m_cargo;
    private ulong m_fires;
    private ulong m_stones;

    private BoardWishes(LevelGoals goals)
    {
        Tallest = goals.FindTallestWanted();
        AreCoinsWanted = goals.AreCoinsWanted();
        for (int rank = 0; rank < PieceRanks.Count; rank++)
        {
            bool isTroll = rank >= PieceRanks.FirstTroll;
            float worth = isTroll
                ? MathF.Pow(WorthOfNextRank, rank - PieceRanks.FirstTroll) * WorthOfTroll
                : MathF.Pow(WorthOfNextRank, Math.Min(rank, Tallest)) * (1 + Math.Max(0, rank - Tallest));
            m_standing[rank] = worth;
            m_made[rank] = (goals.IsWantedBuilt(rank) ? worth * MoreForWanted : 0)
                + (goals.IsOpen(MissionName.Score) ? PieceScore(rank) * Score : 0);
            m_coins[rank] = AreCoinsWanted ? Coins * CountCoins(PieceRanks.At(rank)) : 0;
            m_merged[rank] = goals.IsWantedGone(PieceRanks.At(rank)) ? WantedGone : 0;
        }
    }

    /// <summary>Pieces above it are of no use.</summary>
    public int Tallest { get; }

    public bool AreCoinsWanted { get; }

    /// <summary>Something in the player's way that lightning clears.</summary>
    public ulong Obstacles => m_wantedObstacles | m_otherObstacles;

    public static BoardWishes Of(GameBoard board, LevelGoals goals, ulong fog)
    {
        BoardWishes wishes = new(goals) { m_fog = fog };
        foreach ((object key, PieceSoul soul) in board.Souls)
        {
            if (key is CellPoint cell)
            {
                wishes.Add(soul, CellBits.Of(cell), goals);
            }
        }
        foreach (CellPoint cell in board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Obstacle, board.LogicMatrix))
        {
            wishes.m_stones |= CellBits.Of(cell);
        }
        return wishes;
    }

    public float Standing(int rank) => m_standing[rank];

    /// <summary>How good it is that such a piece comes onto the board.</summary>
    public float OfMade(int rank) => m_made[rank];

    /// <summary>How good it is that these pieces merge and make that one.</summary>
    public float OfMerge(int rank, int made, ulong region, ulong around) =>
        m_made[made]
        + m_coins[made]
        + (AreCoinsWanted ? Coins * CoinsOfMore(CellBits.Count(region)) : 0)
        + (m_merged[rank] * CellBits.Count(region))
        + (WantedObstacle * CellBits.Count(around & m_wantedObstacles))
        + (OtherObstacle * CellBits.Count(around & m_otherObstacles))
        + (Fog * CellBits.Count(around & m_fog))
        + (Cargo * CellBits.Count(region & m_cargo))
        + (Fire * CellBits.Count(region & m_fires));

    /// <summary>How good it is that so many equal pieces wait around one open cell.</summary>
    public static float OfReady(int pieces) => Coins * ShareOfReady * CoinsOfMore(pieces + 1);

    /// <summary>How good it is that lightning strikes there.</summary>
    public float OfLightning(ulong cell) =>
        ((cell & (m_wantedObstacles | m_wantedClouds)) != 0 ? WantedObstacle * 2 : 0) + ((cell & (m_otherObstacles | m_stones)) != 0 ? OtherObstacle * 2 : 0);

    private static float CoinsOfMore(int merged) => GameData.Instanse.ComboMatchBonus * Math.Max(0, merged - BoardSight.EnoughForMerge);

    /// <summary>What a merge into this piece throws on average.</summary>
    private static float CountCoins(PieceType piece) => GameData.Instanse.ResourceDrops.Find(drops => drops.Key == piece)?.Variants
        .Where(static drop => drop.ResourceType == CurrencyType.Coin)
        .Sum(static drop => drop.Probability / 100f * (drop.AmountFrom + Math.Max(drop.AmountFrom, drop.AmountTo - 1)) / 2) ?? 0;

    private static float PieceScore(int rank) => PieceFactory.Instance.GetPieceAsPiece(PieceRanks.At(rank))?.Score ?? 0;

    private void Add(PieceSoul soul, ulong cell, LevelGoals goals)
    {
        m_cargo |= soul.IsHasType<PieceWithCargoSoul>() ? cell : 0;
        m_fires |= soul.IsHasType<FireBuffSoul>() ? cell : 0;
        if (soul.GetSoulForType<TimeBombBuffSoul>() is { } bomb && PieceRanks.Of(bomb.TargetPieceType) is var rank and >= 0)
        {
            m_made[rank] += Hurry / Math.Max(1, bomb.RemainMoves) * bomb.TargetAmountToDefuse;
        }
        if (soul.GetSoulForType<BlockerSoul>() is not { } obstacle || obstacle.IsOpened())
        {
            return;
        }
        if (obstacle is SwarmBlockerCellModifierSoul)
        {
            // Only lightning strikes them.
            m_wantedClouds |= goals.IsWantedGone(GameBoardEntityType.Swarm) ? cell : 0;
            return;
        }
        GameBoardEntityType kind = obstacle is BlizzardBlockerSoul ? GameBoardEntityType.Blizzard
            : (obstacle as IMasterSoul)?.EntityType ?? GameBoardEntityType.Undefine;
        if (goals.IsWantedGone(kind) || (kind == GameBoardEntityType.Sprout && goals.ArePlantsWanted()))
        {
            m_wantedObstacles |= cell;
        }
        else
        {
            m_otherObstacles |= cell;
        }
    }
}

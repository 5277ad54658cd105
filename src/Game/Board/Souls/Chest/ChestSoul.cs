/*
 * Holds the level and the rewards of a chest on a cell. Init reads the rewards from the
 * definition, and ChestLogicProcess raises the level and hands the rewards out.
 */
namespace TavinWendle;

/// <summary>A chest that merges beside it fill with keys. Full, it waits for the player's tap.</summary>
public class ChestSoul : BlockerSoul, IMasterSoul
{
    private ChestLogicProcess? m_logicProcess;

    public PieceType RewardItem { get; private set; }

    public List<Price> RewardResources { get; private set; } = [];

    public override SoulDependency Dependency => SoulDependency.Piece;

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.ChestBlock;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        // The definition is required here; null would throw.
        RewardItem = def!.GetValue<PieceType>("rewardItem");
        Config.Container resources = def.GetValue<Config.Container>("rewardResources");
        // Each key is the name of a currency and its value the amount, so one entry becomes one
        // Price.
        RewardResources = [.. resources.KeysAsList.Select(name => new Price(EnumUtils.ParseEnum<CurrencyType>(name), resources.GetValue<int>(name)))];
    }

    public override PieceSoul Clone() => CloneWithLevel(new ChestSoul());

    public override void CreateGraphicsForPiece(Piece? piece)
    {
        if (SoulBadge.Init<ChestPiece>(piece) is { } view)
        {
            view.MaxLevel = MaxLevel;
            view.CurrentLevel = CurrentLevel;
        }
    }

    /// <summary>
    /// Made at the first request and then kept; it can be reused because it stores nothing.
    /// </summary>
    public override ILogicProcess GetLogicProcess() => m_logicProcess ??= new ChestLogicProcess();
}

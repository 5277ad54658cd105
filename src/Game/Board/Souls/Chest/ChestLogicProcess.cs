/*
 * Fills a chest and pays it out. Hit adds the hits of a step to the level of the chest and tells
 * whether it is full; Open empties a full one when the player taps it. The process has no state of
 * its own: both methods look up the soul by its cell.
 */
namespace TavinWendle;

/// <summary>The rules of a chest.</summary>
public class ChestLogicProcess : IBlockerLogicProcess, ILogicProcess, ICellBlockProcess, ICellMatchProcess
{
    public virtual bool IsCellBlocked(PieceType placePieceType) => true;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation)
    {
        // The point must be a key of the dictionary and hold a BlockerSoul, otherwise this throws.
        List<int> hits = listOfAffectedGrowing[blockerPoint];
        BlockerSoul chest = logicProcessor.GetSoulAtByType<BlockerSoul>(blockerPoint)!;
        // The hits of all match steps count at once: 1 and 2 raise the level by 3. If the level
        // does not change, nothing is animated.
        if (!chest.IncLevel(hits.Sum()))
        {
            return false;
        }

        logicProcessor.AddAnimationToQueue(new GameBoardChestAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            CountByMatchSteps = hits,
        }));
        return chest.IsOpened();
    }

    public virtual void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        if (logicProcessor.GetSoulAtByType<ChestSoul>(blockerPoint) is not { } chest || !chest.IsOpened())
        {
            return;
        }

        // Set for a full chest even without a tap, hence before the tap is tested.
        logicProcessor.IsChestUnlocked = true;
        // A tap arrives as a drop of its own source on the chest's own cell; a drop elsewhere
        // leaves the chest standing.
        bool isTapped = pieceDragSource == PieceDragSource.OpenChest && dropPoint == blockerPoint && !levitation;
        if (!isTapped)
        {
            return;
        }

        logicProcessor.LogicMatrix[blockerPoint.x, blockerPoint.y] = PieceType.Free;
        logicProcessor.RemoveSoulWithEntity(chest, blockerPoint);
        List<BonusDef> prizes = chest.RewardResources.ConvertAll(static reward => new BonusDef { CurrencyType = reward.Currency, Amount = reward.Amount });
        logicProcessor.CurrentStepBonuses.AddRange(prizes);

        logicProcessor.CurrentStepFlags |= StepFlags.SkipSpawnNewPieceInRespawn;
        logicProcessor.AddAnimationToQueue(new GameBoardChestAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            Open = true,
            Bonuses = prizes,
            RewardItem = chest.RewardItem,
        }));
        EventDispatcher.Instance.Raise(new OpenChestStartEvent());
        EventDispatcher.Instance.Raise(new RespawnSetNoneEvent { PreserveQueue = true, Souls = logicProcessor.Souls });
    }
}

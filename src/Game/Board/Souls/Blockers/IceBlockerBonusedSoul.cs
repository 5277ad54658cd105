/*
 * Holds a frozen piece or booster until enough hits, or a saw, have melted the ice. Hits and saw
 * only raise the level; Open then does the change on the board, and does nothing while the level
 * is too low. An ordinary piece takes the cell at once. A booster leaves the cell free and is
 * handed over, but if a piece is floating the opened block stays until a later Open without
 * levitation.
 */
namespace TavinWendle;

/// <summary>An ice block on an E3 piece with a piece inside. Molten, it leaves the piece on the cell, or hands over the booster.</summary>
public class IceBlockerBonusedSoul : PieceBlockerSoul
{
    /// <summary>
    /// Set when a booster had to wait for a floating piece; it tells HandOverBooster that the
    /// destruction was already announced.
    /// </summary>
    private bool m_isWaitingForLevitation;

    public PieceType RewardItem { get; private set; }

    public override GameBoardEntityType EntityType => GameBoardEntityType.IceBlock;

    public override PieceType StandsOn => PieceType.E3;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        RewardItem = def!.GetValue<PieceType>("rewardItem");
    }

    public override PieceSoul Clone()
    {
        IceBlockerBonusedSoul copy = CloneWithLevel(new IceBlockerBonusedSoul());
        // The wait spans more than one step, so a copy without this flag would announce the
        // destruction as if for the first time.
        copy.m_isWaitingForLevitation = m_isWaitingForLevitation;
        return copy;
    }

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Init<IceBlockerBonusedSoulPiece>(piece);

    public override void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        if (!IsOpened())
        {
            return;
        }

        bool isBooster = BoostersUtils.IsBooster(RewardItem);
        if (levitation && isBooster)
        {
            // The next-piece slot holds the floating piece; the booster comes out with the next step.
            m_isWaitingForLevitation = true;
            // Announced now, although the block and its E3 piece stay on the board until the
            // booster is handed over.
            RaiseDestroyed(logicProcessor, blockerPoint, isOnlySkipProcess: false);
            return;
        }

        GameBoardBlockerAnimationData data = new()
        {
            Point = blockerPoint,
            Open = true,
            DropedPieceType = logicProcessor.CurrentStepDef.StepPieceType,
            IsUpdateRespawn = !logicProcessor.CurrentStepDef.IsSubStep,
            RewardItem = RewardItem,
        };
        // The E3 piece and the block leave together: the matrix gets the reward, or a free cell
        // for a booster, and the soul is removed right after.
        logicProcessor.LogicMatrix[blockerPoint.x, blockerPoint.y] = isBooster ? PieceType.Free : RewardItem;
        logicProcessor.RemoveSoulWithEntity(this, blockerPoint);
        if (isBooster)
        {
            HandOverBooster(logicProcessor, blockerPoint, data);
        }
        else
        {
            logicProcessor.AddAnimationToQueue(new GameBoardIceBlockerPieceAnimation().Init(data));
        }
    }

    /// <summary>
    /// This only fills the level, which IncLevel caps at MaxLevel; the reward comes out when Open
    /// runs.
    /// </summary>
    public override bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) =>
        SawStrike.OpenAtOnce(this, logicProcessor, dropPoint, PieceType.E3);

    protected override GameBoardAnimation CreateHitAnimation() => new GameBoardIceBlockerHitAnimation();

    private static void RaiseDestroyed(LogicProcessor logicProcessor, CellPoint point, bool isOnlySkipProcess) =>
        EventDispatcher.Instance.Raise(new LogicDestroyPieceEvent
        {
            CurrentLogicProcessor = logicProcessor,
            CurrentCellPoint = point,
            CurrentPieceType = PieceType.E3,
            IsOnlySkipProcess = isOnlySkipProcess,
        });

    private void HandOverBooster(LogicProcessor logicProcessor, CellPoint blockerPoint, GameBoardBlockerAnimationData data)
    {
        logicProcessor.CurrentStepFlags |= StepFlags.SkipSpawnNewPieceInRespawnAndNotPreserveQueue;
        List<GameBoardIceBlockerBonusedAnimation> earlier = logicProcessor.GetCurrentAnimationsInQueueByType<GameBoardIceBlockerBonusedAnimation>();
        // Several boosters may come out in one step. Only the newest animation stays final, and
        // each starts later by the number queued before it: the third gets a delay of 2.
        foreach (GameBoardIceBlockerBonusedAnimation animation in earlier)
        {
            ((GameBoardBlockerAnimationData)animation.AnimationData!).IsFinalAnimation = false;
        }

        data.StartDelay = earlier.Count;
        data.IsFinalAnimation = true;
        logicProcessor.AddAnimationToQueue(new GameBoardIceBlockerBonusedAnimation().Init(data));
        if (m_isWaitingForLevitation)
        {
            m_isWaitingForLevitation = false;
            // The second announcement for the same block, marked as skip only because Open raised
            // the full one while the piece floated.
            RaiseDestroyed(logicProcessor, blockerPoint, isOnlySkipProcess: true);
        }

        EventDispatcher.Instance.Raise(new OpenChestStartEvent());
    }
}

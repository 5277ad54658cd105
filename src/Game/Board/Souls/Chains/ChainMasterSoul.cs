/*
 * Locks a rectangle of cells until a mission of its own succeeds. Create puts a ChainBlockerSoul
 * on each cell and starts the mission. After each step ProcessEndOfStep reads the mission: success
 * removes blockers and master together, while a changed value just queues a progress animation.
 * ProcessWinStep removes them whatever the mission says. Cells derives the rectangle from
 * FromPoint and ToPoint each time, so both must stay unchanged between placing and clearing.
 */
namespace TavinWendle;

/// <summary>Chains over a rectangle of cells, from its own cell to the opposite corner. They fall when their own goal is met.</summary>
public class ChainMasterSoul : PieceSoul, ILogicProcess, ICellBlockProcess, ICellMatchProcess, ISawUsable, IMasterSoul, IEndOfStepProcess, IWinStepProcess
{
    private const int BlockerLayer = 2;

    /// <summary>
    /// Null when the entity's default point is not a CellPoint; then there are no cells to lock and
    /// the step methods do nothing.
    /// </summary>
    public CellPoint? FromPoint => Entity.DefaultPoint as CellPoint?;

    public CellPoint ToPoint { get; set; }

    public Mission? TargetMission { get; private set; }

    /// <summary>What the goal stood at when the player was last shown its progress.</summary>
    public int CachedMissionValue { get; set; }

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.Chains;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        ToPoint = def?.GetValue("toPoint", default(CellPoint)) ?? default;
    }

    public override void Create(GameBoard gameBoard, object atPoint)
    {
        base.Create(gameBoard, atPoint);
        ValidateConfig();
        CreateBlockers(gameBoard);
        ParseMission();
    }

    public override PieceSoul Clone()
    {
        ChainMasterSoul copy = CloneAs(new ChainMasterSoul());
        // The copy holds the same Mission object, so its progress carries over. As it is set,
        // ParseMission will not start another one.
        copy.TargetMission = TargetMission;
        copy.CachedMissionValue = CachedMissionValue;
        return copy;
    }

    public override ILogicProcess GetLogicProcess() => this;

    public override string GetSoulGraphicsUid() => "Modifiers/Chains";

    /// <summary>
    /// Reports without correcting. The far corner must be greater in both directions, so a strip
    /// one cell wide, such as (2,3) to (2,5), is logged as wrong.
    /// </summary>
    public bool ValidateConfig()
    {
        bool isValid = FromPoint is { } from && from.x < ToPoint.x && from.y < ToPoint.y;
        if (!isValid)
        {
            Log.Error("[ChainMasterSoul]: wrong position of chain");
        }

        return isValid;
    }

    /// <summary>
    /// Lets a saw pass for this soul alone; the ChainBlockerSoul on the same cell answers true for
    /// every type.
    /// </summary>
    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType != PieceType.Saw;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCanUseSaw() => false;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) => false;

    public virtual void ProcessEndOfStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        if (TargetMission is null || FromPoint is not { } from)
        {
            return;
        }

        // Tested before the progress, so the step that completes the goal shows the unlocking and
        // not one more update.
        if (TargetMission.GetStatus() == MissionStatus.Success)
        {
            // The blockers must be gone before levitation is processed, so that it works on the
            // opened cells.
            Fall(logicProcessor, from);
            logicProcessor.ProcessLevitation(logicProcessor.IndexOfMatchWithLevitation, levitation);
            QueueAnimation(logicProcessor, new GameBoardChainUnlockAnimation(), GameBoardChainUnlockAnimationType.Unlock, from);
        }
        else if (TargetMission.CurrentValue != CachedMissionValue)
        {
            // Remembered so that steps without progress queue no animation.
            CachedMissionValue = TargetMission.CurrentValue;
            QueueAnimation(logicProcessor, new GameBoardChainUpdateAnimation(), GameBoardChainUnlockAnimationType.Update, from);
        }
    }

    public virtual void ProcessWinStep(LogicProcessor logicProcessor, CellPoint point)
    {
        if (FromPoint is { } from)
        {
            Fall(logicProcessor, from);
            QueueAnimation(logicProcessor, new GameBoardChainUnlockAnimation(), GameBoardChainUnlockAnimationType.Win, from);
        }
    }

    public virtual void CreateBlockers(GameBoard gameBoard)
    {
        foreach (CellPoint cell in Cells())
        {
            gameBoard.LogicProcessor.CreateSoul<ChainBlockerSoul>(cell, BlockerLayer, gameBoard.Souls);
        }
    }

    public virtual void ClearBlockers(LogicProcessor logicProcessor)
    {
        foreach (CellPoint cell in Cells())
        {
            // A cell whose blocker is already gone is passed over, so clearing twice does no more
            // than clearing once.
            if (logicProcessor.GetSoulAtByType<ChainBlockerSoul>(cell) is { } blocker)
            {
                logicProcessor.RemoveSoulWithEntity(blocker, cell);
            }
        }
    }

    private void ParseMission()
    {
        // Uses the first mission of the list and ignores the rest. If the list is empty or starts
        // with something else, TargetMission stays null and the chains fall on a win step alone.
        // The definition must exist unless a mission is already set.
        if (TargetMission is not null || Def!.GetValue<Config.Container>("missions").ValuesAsList is not [MissionValue value, ..])
        {
            return;
        }

        TargetMission = value.CurrentValue;
        GameManager.Instance.GameBoardMissionController.StartMission(TargetMission);
    }

    private void Fall(LogicProcessor logicProcessor, CellPoint from)
    {
        ClearBlockers(logicProcessor);
        logicProcessor.RemoveSoulWithEntity(this, from);
    }

    /// <summary>
    /// A win animation gets no mission, as the chains then fall without regard to progress.
    /// </summary>
    private void QueueAnimation(LogicProcessor logicProcessor, GameBoardAnimation animation, GameBoardChainUnlockAnimationType type, CellPoint from) =>
        logicProcessor.AddAnimationToQueue(animation.Init(new GameBoardChainUnlockAnimationData(type)
        {
            Point = from,
            Soul = this,
            MatchSteps = logicProcessor.CurrentStepMatches,
            TargetMission = type == GameBoardChainUnlockAnimationType.Win ? null : TargetMission,
        }));

    private IEnumerable<CellPoint> Cells()
    {
        if (FromPoint is not { } from)
        {
            yield break;
        }

        // Both corners belong to the rectangle: (1,1) to (3,2) gives 3 times 2, six cells. A far
        // corner below the start yields none.
        for (int x = from.x; x <= ToPoint.x; x++)
        {
            for (int y = from.y; y <= ToPoint.y; y++)
            {
                yield return new CellPoint(x, y);
            }
        }
    }
}

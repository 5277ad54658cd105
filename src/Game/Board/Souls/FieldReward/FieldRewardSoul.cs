/*
 * Holds a reward on a cell until ProcessFieldReward passes it to FieldRewardBehaviour. The first
 * call records the step counter, and later calls compare against it to tell the step of appearance
 * from a later move. A tap or a win sets the claim flag and requests a visit to the cell, so these
 * claims run through the same method.
 */
namespace TavinWendle;

/// <summary>Coins or moves that lie on a cell. The next move takes them, or a tap, or a piece dropped there.</summary>
public class FieldRewardSoul : PieceSoul, ILogicProcess, IHintable, IMasterSoul, ISawUsable, ICellBlockProcess, IFieldRewardLogicProcess, ICellMatchProcess, ITouchListenerProcess, ICarouselMoveable
{
    private const int NotSeenYet = -1;

    /// <summary>
    /// Lets a sub-step claim the reward; without it sub-steps leave the reward alone.
    /// </summary>
    private bool m_isReadyForClaim;

    public Price Reward { get; private set; }

    public int SpawnStepIndex { get; private set; } = NotSeenYet;

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.FieldReward;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        Reward = def!.GetValue<Price>("reward");
    }

    /// <summary>
    /// Reward needs no copying because Init reads it from the shared definition; the other two
    /// values exist only in the soul.
    /// </summary>
    public override PieceSoul Clone()
    {
        FieldRewardSoul copy = CloneAs(new FieldRewardSoul());
        copy.SpawnStepIndex = SpawnStepIndex;
        copy.m_isReadyForClaim = m_isReadyForClaim;
        return copy;
    }

    public override ILogicProcess GetLogicProcess() => this;

    public override string GetSoulGraphicsUid() => $"Modifiers/FieldReward_{Reward.Currency}";

    public virtual string GetHintId() => $"FieldReward_{Reward.Currency}";

    public virtual bool IsCanUseSaw() => false;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) => false;

    public virtual bool IsCellBlocked(PieceType placePieceType) => false;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual void ProcessFieldReward(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, CellPoint point)
    {
        if (SpawnStepIndex < 0)
        {
            SpawnStepIndex = logicProcessor.StepCounter;
            if (logicProcessor.IsWinOnCurrentStep)
            {
                // There will be no next move.
                m_isReadyForClaim = true;
                logicProcessor.AddToStepQueue(SubSteps.VisitCell(point));
                return;
            }
        }

        if (stepDef.IsSubStep && !m_isReadyForClaim)
        {
            return;
        }

        // With a reward first seen at step 7, a move on another cell during step 7 leaves it,
        // while a move on this cell, or a move anywhere at step 8, claims it.
        if (stepDef.Point == point || SpawnStepIndex != logicProcessor.StepCounter)
        {
            logicProcessor.FieldRewardBehaviour.ClaimAt(logicProcessor, point);
        }
    }

    public virtual bool OnTap(CellPoint point)
    {
        // The flag must be set before the step is forced, or the visit would be turned away as a
        // sub-step.
        m_isReadyForClaim = true;
        GameManager.Instance.GameBoard.ForceStep(SubSteps.VisitCell(point));
        return true;
    }
}

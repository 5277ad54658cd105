/*
 * Listens for earned points from StartMission to EndMission and adds them to the goal. It can also
 * tell beforehand whether the points of a planned move would complete it.
 */
namespace TavinWendle;

/// <summary>Adds up the points that merges earn.</summary>
public class ScoreMissionBehaviour(Mission missionData, IMissionController missionController)
    : MissionBehaviour(missionData, missionController)
{
    public override void StartMission() => EventDispatcher.Instance.AddListener<ScoreEarnedEvent>(OnScoreEarnedEvent);

    public override void EndMission() => EventDispatcher.Instance.RemoveListener<ScoreEarnedEvent>(OnScoreEarnedEvent);

    /// <summary>
    /// Only the points count here; the pieces and bonuses are ignored. Without a current mission
    /// the answer is IsMissionCompleted alone.
    /// </summary>
    public override bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses) =>
        CurrentMission?.IsCompletedOnNextMoveIfAdd(scoreToAdd) == true || IsMissionCompleted;

    protected virtual void OnScoreEarnedEvent(ScoreEarnedEvent e)
    {
        if (CurrentMission is not null)
        {
            // Added first, so an override of CreateAnimation finds the new total.
            Add(e.amount);
            CreateAnimation(e);
        }
    }

    protected virtual void CreateAnimation(ScoreEarnedEvent e)
    {
    }
}

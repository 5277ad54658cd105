/*
 * Finds vanished obstacles by comparing a snapshot of the souls with the current ones. The
 * snapshot is taken at the start of a step; the stop and the final event both go through
 * CountRemoved, which counts the differences and renews the snapshot, so the final event finds
 * only what fell after the last stop. The forecast in IsCompleteOnNextMove uses the same
 * FindRemoved, but leaves the snapshot and the goal as they are.
 */
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Counts the obstacles of one kind that a move removes: it compares the souls before and after each step.</summary>
public class DestroySoulMissionBehaviour(Mission missionData, IMissionController missionController)
    : MissionBehaviour(missionData, missionController)
{
    private Dictionary<object, PieceSoul> m_prevSoulsMatrix = [];

    public override void StartMission()
    {
        EventDispatcher.Instance.AddListener<LogicStepStartEvent>(OnLogicStepStartEvent);
        EventDispatcher.Instance.AddListener<LogicStepStopEvent>(OnLogicStepStopEvent);
        EventDispatcher.Instance.AddListener<LogicStepFinalEvent>(OnLogicStepFinalEvent);
    }

    public override void EndMission()
    {
        EventDispatcher.Instance.RemoveListener<LogicStepStartEvent>(OnLogicStepStartEvent);
        EventDispatcher.Instance.RemoveListener<LogicStepStopEvent>(OnLogicStepStopEvent);
        EventDispatcher.Instance.RemoveListener<LogicStepFinalEvent>(OnLogicStepFinalEvent);
    }

    public override bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses)
    {
        // Souls already gone since the snapshot are added to chains that would fall. The second
        // number is 0 unless the goal is for Chains; a chain adds 1 when its own goal has a
        // running behaviour that answers true to the same forecast.
        int count = FindRemoved(logicProcessor).Count
            + CountFallingChains(logicProcessor, scoreToAdd, pieceTypes, destroyedPiecesMap, bonuses);
        // With 1 of 3 done, one chain removed and one about to fall give 1 + 2 = 3, which meets
        // the goal. A count of 0 leaves only the question whether it is met already.
        return (count > 0 && CurrentMission!.IsCompletedOnNextMoveIfAdd(count)) || IsMissionCompleted;
    }

    protected virtual void OnLogicStepStartEvent(LogicStepStartEvent e) =>
        m_prevSoulsMatrix = e.CurrentLogicProcessor.Souls.Clone();

    protected virtual void OnLogicStepStopEvent(LogicStepStopEvent e) => CountRemoved(e.CurrentLogicProcessor);

    /// <summary>Chains fall when all else is done.</summary>
    protected virtual void OnLogicStepFinalEvent(LogicStepFinalEvent e) => CountRemoved(e.CurrentLogicProcessor);

    /// <summary>Flies the obstacle's icon to the widget of the goal.</summary>
    protected virtual void CreateAnimation(GameBoardEntityType entityType, CellPoint changedPoint) =>
        Show(new DestroySoulMissionAnimation(), new DestroySoulMissionAnimationData
        {
            TargetMission = CurrentMission!,
            SourcePoint = changedPoint,
            IconPath = $"icon_{entityType}",
        });

    private void CountRemoved(LogicProcessor processor)
    {
        foreach ((CellPoint cell, GameBoardEntityType entity) in FindRemoved(processor))
        {
            Add(1);
            CreateAnimation(entity, cell);
        }
        // Renewed after the count; otherwise the final event would count the same obstacles again.
        m_prevSoulsMatrix = processor.Souls.Clone();
    }

    /// <summary>Chains still lie there when a move may win, but their own goal tells whether they will.</summary>
    private int CountFallingChains(
        LogicProcessor processor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses) =>
        GameBoardEntityUtils.FromAbbreviation(CurrentMission?.NamePart(1) ?? "") != GameBoardEntityType.Chains ? 0
        : processor.Souls.Values.SelectMany(static soul => soul.GetSoulsList()).OfType<ChainMasterSoul>().Count(chains =>
            chains.TargetMission is { } goal
            && GameManager.Instance.GameBoardMissionController.GetMissionBehaviour(goal)
                ?.IsCompleteOnNextMove(processor, scoreToAdd, pieceTypes, destroyedPiecesMap, bonuses) == true);

    private List<(CellPoint Cell, GameBoardEntityType Entity)> FindRemoved(LogicProcessor processor)
    {
        List<(CellPoint, GameBoardEntityType)> removed = [];
        foreach ((CellPoint cell, List<PieceSoul> souls) in LogicProcessor.DiffSoulsMatrix(m_prevSoulsMatrix, processor.Souls))
        {
            foreach (PieceSoul soul in souls)
            {
                // Only master souls count, so other souls in the same cell add nothing. Without a
                // mission the result stays empty.
                if (soul is not IMasterSoul master || CurrentMission is not { } mission)
                {
                    continue;
                }
                // DestroySoul_IceBlock gives IceBlock here. A name without an underscore has no
                // second part: that is logged for each master soul found, and nothing is counted.
                if (mission.NamePart(1) is not { } name)
                {
                    Log.Error("Wrong format for DestorySoul mission");
                }
                else if (GameBoardEntityUtils.FromAbbreviation(name) == master.EntityType)
                {
                    removed.Add((cell, master.EntityType));
                }
            }
        }
        return removed;
    }
}

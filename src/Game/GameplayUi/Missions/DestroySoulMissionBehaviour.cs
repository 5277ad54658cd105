/*
 * Counts removed obstacles towards a goal by comparing the souls at the start and at the stop of a
 * logic step. StartMission subscribes to both events; the first keeps a copy, the second adds one
 * for each match and sends an icon off. IsCompleteOnNextMove makes the same comparison against the
 * last copy, but adds nothing. EndMission has to follow, or later steps go on counting.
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
    }

    public override void EndMission()
    {
        EventDispatcher.Instance.RemoveListener<LogicStepStartEvent>(OnLogicStepStartEvent);
        EventDispatcher.Instance.RemoveListener<LogicStepStopEvent>(OnLogicStepStopEvent);
    }

    public override bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses)
    {
        int count = FindRemoved(logicProcessor).Count;
        // A goal already reached answers true even when nothing is removed; otherwise at least one
        // removal is needed.
        return (count > 0 && CurrentMission!.IsCompletedOnNextMoveIfAdd(count)) || IsMissionCompleted;
    }

    /// <summary>
    /// A clone, because the processor's own souls change during the step, and comparing them with
    /// themselves would show no difference.
    /// </summary>
    protected virtual void OnLogicStepStartEvent(LogicStepStartEvent e) =>
        m_prevSoulsMatrix = e.CurrentLogicProcessor.Souls.Clone();

    protected virtual void OnLogicStepStopEvent(LogicStepStopEvent e)
    {
        foreach ((CellPoint cell, GameBoardEntityType entity) in FindRemoved(e.CurrentLogicProcessor))
        {
            Add(1);
            CreateAnimation(entity, cell);
        }
    }

    /// <summary>Flies the obstacle's icon to the widget of the goal.</summary>
    protected virtual void CreateAnimation(GameBoardEntityType entityType, CellPoint changedPoint) =>
        Show(new DestroySoulMissionAnimation(), new DestroySoulMissionAnimationData
        {
            TargetMission = CurrentMission!,
            SourcePoint = changedPoint,
            IconPath = $"icon_{entityType}",
        });

    private List<(CellPoint Cell, GameBoardEntityType Entity)> FindRemoved(LogicProcessor processor)
    {
        List<(CellPoint, GameBoardEntityType)> removed = [];
        foreach ((CellPoint cell, List<PieceSoul> souls) in LogicProcessor.DiffSoulsMatrix(m_prevSoulsMatrix, processor.Souls))
        {
            foreach (PieceSoul soul in souls)
            {
                // Souls that are not masters are passed over, so what is counted is masters, not
                // every soul that vanished.
                if (soul is not IMasterSoul master || CurrentMission is not { } mission)
                {
                    continue;
                }
                // This part of the goal's name holds the abbreviation of the obstacle that counts.
                // If it is absent, each removed master is logged and left out, and the goal does
                // not advance.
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

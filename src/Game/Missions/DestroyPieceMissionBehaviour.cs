/*
 * Follows the board through its logic steps and turns vanished pieces into progress of one goal.
 * The start of a step stores a copy of the matrix, destruction events count during the step and
 * note their cells, and the stop compares the copy with the current matrix for what is left. Both
 * routes meet in Count, which raises the goal before it announces the flight.
 */
namespace TavinWendle;

/// <summary>
/// Counts the pieces of one kind that a move removes, by whatever: it compares the board before and after each step.
/// A destruction that was reported during the step is counted at once, and not again at the end.
/// </summary>
public class DestroyPieceMissionBehaviour(Mission missionData, IMissionController missionController)
    : MissionBehaviour(missionData, missionController)
{
    public readonly List<CellPoint> skipedPointsOnCurrentStep = [];

    private PieceType[,] m_cachedLogicMatrix = new PieceType[0, 0];

    public override void StartMission()
    {
        EventDispatcher.Instance.AddListener<LogicStepStartEvent>(OnLogicStepStartEvent);
        EventDispatcher.Instance.AddListener<LogicStepStopEvent>(OnLogicStepStopEvent);
        EventDispatcher.Instance.AddListener<LogicDestroyPieceEvent>(OnLogicDestroyPieceEvent);
    }

    public override void EndMission()
    {
        EventDispatcher.Instance.RemoveListener<LogicStepStartEvent>(OnLogicStepStartEvent);
        EventDispatcher.Instance.RemoveListener<LogicStepStopEvent>(OnLogicStepStopEvent);
        EventDispatcher.Instance.RemoveListener<LogicDestroyPieceEvent>(OnLogicDestroyPieceEvent);
    }

    public override bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses)
    {
        int count = 0;
        foreach (PieceType previous in destroyedPiecesMap.Values)
        {
            count += IsMeant(previous) ? 1 : 0;
        }
        // With 3 of 5 done and 2 meant pieces, 3 + 2 reaches the target and the answer is true.
        // Without a mission IsMeant is false, so count stays 0 and the forced access is not
        // reached.
        return (count > 0 && CurrentMission!.IsCompletedOnNextMoveIfAdd(count)) || IsMissionCompleted;
    }

    protected virtual void OnLogicStepStartEvent(LogicStepStartEvent e) => Remember(e.CurrentLogicProcessor);

    protected virtual void OnLogicDestroyPieceEvent(LogicDestroyPieceEvent e)
    {
        // Noted before the test, so an event that is only a skip, or a piece of another kind, also
        // keeps its cell out of the comparison at the stop.
        skipedPointsOnCurrentStep.Add(e.CurrentCellPoint);
        if (!e.IsOnlySkipProcess && IsMeant(e.CurrentPieceType))
        {
            Count(e.CurrentLogicProcessor, e.CurrentPieceType, e.CurrentCellPoint, e.DelayBeforeAnimate);
        }
    }

    protected virtual void OnLogicStepStopEvent(LogicStepStopEvent e)
    {
        LogicProcessor processor = e.CurrentLogicProcessor;
        foreach ((CellPoint cell, PieceType previous) in LogicProcessor.DiffLogicMatrix(m_cachedLogicMatrix, processor.LogicMatrix))
        {
            if (!skipedPointsOnCurrentStep.Contains(cell) && IsMeant(previous))
            {
                Count(processor, previous, cell, 0);
            }
        }
        // A cell left in the list would hide another piece that vanishes there in the next step.
        skipedPointsOnCurrentStep.Clear();
        Remember(processor);
    }

    protected virtual void CreateAnimation(
        PieceType changedPiece, CellPoint changedPoint, bool isAlreadyCompleted, int stepNumber, float delay) =>
        EventDispatcher.Instance.Raise(new AnimateMissionDestroyPieceEvent
        {
            PieceType = changedPiece,
            SourcePoint = changedPoint,
            IsAlreadyCompleted = isAlreadyCompleted,
            StepNumber = stepNumber,
            DelayBeforeAnimate = delay,
        });

    private void Count(LogicProcessor processor, PieceType piece, CellPoint cell, float delay)
    {
        // Read before Add: the piece that brings 4 to 5 of 5 still flies as not completed, the
        // next one as completed.
        bool wasCompleted = IsMissionCompleted;
        Add(1);
        CreateAnimation(piece, cell, wasCompleted, processor.CurrentStepMatches.Count, delay);
    }

    /// <summary>
    /// The copy matters: with the same array on both sides the comparison could find no difference.
    /// </summary>
    private void Remember(LogicProcessor processor) => m_cachedLogicMatrix = (PieceType[,])processor.LogicMatrix.Clone();

    /// <summary>
    /// The whole name must match. Mission.Name turns DestroyPiece_E1 to DestroyPiece_E4 into soul
    /// goals, so a goal with such a name matches no piece here.
    /// </summary>
    private bool IsMeant(PieceType type) => CurrentMission?.Name == $"{MissionName.DestroyPiece}_{type}";
}

using Tarnwick.Core;
using static TavinWendle.PieceKinds;

namespace TavinWendle;

// Some merged pieces float: the player puts them down on the merge cell or beside it, and the next piece waits.
public partial class LogicProcessor
{
    /// <summary>Decides whether a merge of this step floats, and announces all others.</summary>
    public virtual void ProcessMatchLevitation(StepDef stepDef, out bool levitation, out bool isWin)
    {
        // Steps that follow from a move must not make the board forget the piece that still floats.
        if (!stepDef.IsSubStep)
        {
            CurrentGameBoard.IsLevitationOnLastStep = false;
        }
        levitation = false;
        isWin = false;
        if (CurrentStepMatches.Count == 0)
        {
            return;
        }
        levitation = !m_stepFlags.Has(StepFlags.SkipLevitation) && FindFloatingMatch();
        if (levitation && IsWonWith(CurrentStepMatches.ConvertAll(static match => match.newPiece), []))
        {
            isWin = true;
            levitation = false;
            IsWinOnCurrentStep = true;
        }
        if (!levitation || !TryLift(IndexOfMatchWithLevitation))
        {
            // Other pieces may have taken every cell beside the merge: then nothing floats.
            levitation = false;
            IndexOfMatchWithLevitation = -1;
        }
        for (int i = 0; i < CurrentStepMatches.Count; i++)
        {
            if (i != IndexOfMatchWithLevitation)
            {
                MatchStepDef match = CurrentStepMatches[i];
                EventDispatcher.Instance.Raise(new PieceBuildedEvent(match.newPiece, null, stepDef.PieceDragSourceDef.Id, match.matchPoint, i + 1));
            }
        }
    }

    /// <summary>Lifts the piece of a merge. Called again when a cell beside it becomes free in the same step.</summary>
    public void ProcessLevitation(int indexOfMatchWithLevitation, bool currentLevitation)
    {
        if (currentLevitation)
        {
            TryLift(indexOfMatchWithLevitation);
        }
    }

    private bool TryLift(int indexOfMatchWithLevitation)
    {
        CellPoint point = CurrentStepMatches[indexOfMatchWithLevitation].matchPoint;
        bool isAlreadyLifted = LogicMatrix[point.x, point.y] == PieceType.Free;
        if (!isAlreadyLifted)
        {
            m_cachedLevitationPiece = LogicMatrix[point.x, point.y];
            LogicMatrix[point.x, point.y] = PieceType.Free;
        }
        List<CellPoint> cells = FindCellsForFloating(point);
        if (cells.Count > 1)
        {
            RenameSoulKeyByDependency(SoulDependency.Piece, point, PieceDragSource.RespawnLevitation);
            EventDispatcher.Instance.Raise(new UnlockGameboarCellsEvent { LockOtherCells = true, Cells = cells });
            ShowFloating(point, true, cells);
            CurrentGameBoard.IsLevitationOnLastStep = true;
            return true;
        }
        if (!isAlreadyLifted)
        {
            LogicMatrix[point.x, point.y] = m_cachedLevitationPiece;
        }
        return false;
    }

    /// <summary>Puts the lifted piece back, because the move wins.</summary>
    public void ResetLevitation(int indexOfMatchWithLevitation, bool currentLevitation)
    {
        CellPoint point = CurrentStepMatches[indexOfMatchWithLevitation].matchPoint;
        LogicMatrix[point.x, point.y] = m_cachedLevitationPiece;
        if (FindCellsForFloating(point).Count < 2)
        {
            return;
        }
        RemoveSoulByDependency(SoulDependency.Piece, point);
        ShowFloating(point, false, []);
        CurrentGameBoard.IsLevitationOnLastStep = false;
    }

    /// <summary>The last cell on which the step left a floating type; with one cell, only its last merge counts.</summary>
    private bool FindFloatingMatch()
    {
        List<MatchStepDef> matches = CurrentStepMatches;
        IndexOfMatchWithLevitation = matches.Count - 1;
        if (matches.TrueForAll(match => match.matchPoint == matches[0].matchPoint))
        {
            return IsFloating(matches[^1].newPiece);
        }
        bool isFound = false;
        for (int i = 0; i < matches.Count; i++)
        {
            MatchStepDef match = matches[i];
            bool isLastOnCell = matches.FindLastIndex(other => other.matchPoint == match.matchPoint) == i;
            if (isLastOnCell && IsFloating(match.newPiece))
            {
                isFound = true;
                IndexOfMatchWithLevitation = matches.FindIndex(other => other.matchPoint == match.matchPoint && other.newPiece == match.newPiece);
            }
        }
        return isFound;
    }

    private List<CellPoint> FindCellsForFloating(CellPoint point)
    {
        List<CellPoint> cells = FindFreeCellsNearPoint(point, LogicMatrix);
        cells.Add(point);
        return cells;
    }

    private void ShowFloating(CellPoint point, bool isAllowed, List<CellPoint> cells)
    {
        if (m_matchAnimations?.Find(animation => animation.ListOfMatchSteps[0].matchPoint == point) is { } animation)
        {
            animation.AllowLevitation = isAllowed;
            animation.CellsToHighlightForLevitation = cells;
        }
    }
}

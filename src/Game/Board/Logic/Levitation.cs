using static TavinWendle.PieceKinds;

namespace TavinWendle;

/// <summary>Some merged pieces float: the player puts them down on the merge cell or beside it, and the next piece waits.</summary>
internal sealed class Levitation(LogicProcessor rules)
{
    private PieceType m_lifted = PieceType.Free;
    private CellPoint m_home;

    public (PieceType Type, CellPoint Home)? Floating => rules.CurrentGameBoard.IsLevitationOnLastStep ? (m_lifted, m_home) : null;

    public void ProcessMatchLevitation(StepDef stepDef, out bool levitation, out bool isWin)
    {
        // Steps that follow from a move must not make the board forget the piece that still floats.
        if (!stepDef.IsSubStep)
        {
            rules.CurrentGameBoard.IsLevitationOnLastStep = false;
        }
        levitation = false;
        isWin = false;
        if (rules.CurrentStepMatches.Count == 0)
        {
            return;
        }
        levitation = !rules.CurrentStepFlags.Has(StepFlags.SkipLevitation) && FindFloatingMatch();
        if (levitation && rules.IsWonWith(rules.CurrentStepMatches.ConvertAll(static match => match.newPiece), []))
        {
            isWin = true;
            levitation = false;
            rules.IsWinOnCurrentStep = true;
        }
        if (!levitation || !TryLift(rules.IndexOfMatchWithLevitation))
        {
            // Other pieces may have taken every cell beside the merge: then nothing floats.
            levitation = false;
            rules.IndexOfMatchWithLevitation = -1;
        }
        // What floats counts when it is put down.
        for (int i = 0; i < rules.CurrentStepMatches.Count; i++)
        {
            if (i != rules.IndexOfMatchWithLevitation)
            {
                MatchStepDef match = rules.CurrentStepMatches[i];
                EventDispatcher.Instance.Raise(new PieceBuildedEvent(match.newPiece, null, stepDef.PieceDragSourceDef.Id, match.matchPoint, i + 1));
            }
        }
    }

    public void ProcessLevitation(int indexOfMatchWithLevitation, bool currentLevitation)
    {
        if (currentLevitation)
        {
            TryLift(indexOfMatchWithLevitation);
        }
    }

    public void ResetLevitation(int indexOfMatchWithLevitation, bool currentLevitation)
    {
        CellPoint point = rules.CurrentStepMatches[indexOfMatchWithLevitation].matchPoint;
        rules.LogicMatrix[point.x, point.y] = m_lifted;
        if (FindCellsForFloating(point).Count < 2)
        {
            return;
        }
        rules.RemoveSoulByDependency(SoulDependency.Piece, point);
        ShowFloating(point, false, []);
        rules.CurrentGameBoard.IsLevitationOnLastStep = false;
    }

    private bool TryLift(int indexOfMatchWithLevitation)
    {
        CellPoint point = rules.CurrentStepMatches[indexOfMatchWithLevitation].matchPoint;
        bool isAlreadyLifted = rules.LogicMatrix[point.x, point.y] == PieceType.Free;
        if (!isAlreadyLifted)
        {
            m_lifted = rules.LogicMatrix[point.x, point.y];
            rules.LogicMatrix[point.x, point.y] = PieceType.Free;
        }
        List<CellPoint> cells = FindCellsForFloating(point);
        if (cells.Count > 1)
        {
            rules.RenameSoulKeyByDependency(SoulDependency.Piece, point, PieceDragSource.RespawnLevitation);
            EventDispatcher.Instance.Raise(new UnlockGameboarCellsEvent { LockOtherCells = true, Cells = cells });
            ShowFloating(point, true, cells);
            m_home = point;
            rules.CurrentGameBoard.IsLevitationOnLastStep = true;
            return true;
        }
        if (!isAlreadyLifted)
        {
            rules.LogicMatrix[point.x, point.y] = m_lifted;
        }
        return false;
    }

    /// <summary>The last cell on which the step left a floating type; with one cell, only its last merge counts.</summary>
    private bool FindFloatingMatch()
    {
        List<MatchStepDef> matches = rules.CurrentStepMatches;
        rules.IndexOfMatchWithLevitation = matches.Count - 1;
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
                rules.IndexOfMatchWithLevitation = matches.FindIndex(other => other.matchPoint == match.matchPoint && other.newPiece == match.newPiece);
            }
        }
        return isFound;
    }

    private List<CellPoint> FindCellsForFloating(CellPoint point)
    {
        List<CellPoint> cells = rules.FindFreeCellsNearPoint(point, rules.LogicMatrix);
        cells.Add(point);
        return cells;
    }

    private void ShowFloating(CellPoint point, bool isAllowed, List<CellPoint> cells)
    {
        if (rules.MergesOfStep.Find(animation => animation.ListOfMatchSteps[0].matchPoint == point) is { } animation)
        {
            animation.AllowLevitation = isAllowed;
            animation.CellsToHighlightForLevitation = cells;
        }
    }
}

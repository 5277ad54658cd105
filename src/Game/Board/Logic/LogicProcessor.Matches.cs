namespace TavinWendle;

// Three or more equal pieces merge on the drop cell, and what they make merges on as long as it can.
public partial class LogicProcessor
{
    public const int PIECE_COUNT_FOR_MATCH = 3;

    /// <summary>
    /// Announces the piece on the drop cell and merges it. In upgrade mode it came there without being placed.
    /// </summary>
    public bool PlacePieceAndCheckMatches(PieceType droppedPieceType, PieceDragSource pieceDragSource, CellPoint dropPoint, bool upgradeMode)
    {
        if (!upgradeMode)
        {
            EventDispatcher.Instance.Raise(new PieceBuildedEvent(droppedPieceType, GetSoulAt(dropPoint), pieceDragSource, dropPoint, 0));
        }
        bool isMatch = FindMatches(
            false, LogicMatrix, Souls, dropPoint, droppedPieceType,
            out m_logicMatrix, out m_souls, out _, out _, out List<MatchStepDef> steps, out int score);
        if (!isMatch)
        {
            AddAnimationToQueue(new GameBoardAnimationSpawn
            {
                PieceType = droppedPieceType,
                Point = dropPoint,
                Skin = CurrentStepDef.StepPieceSkinIndex,
                Soul = GetSoulAt(dropPoint),
            });
            return false;
        }

        CurrentStepMatches.AddRange(steps);
        EventDispatcher.Instance.Raise(new ScoreEarnedEvent { amount = score, MatchPoint = dropPoint });
        if (!upgradeMode)
        {
            if (CurrentStepDef.StepPieceType == droppedPieceType)
            {
                steps[0].droppedPiece = CurrentStepDef.StepPiece;
            }
            else if (CurrentStepDef.StepPieceType != PieceType.BX)
            {
                // What comes out of a box is not what was dropped.
                Log.Error("LogicProcessor: PlacePieceAndCheckMatches: It must never happens. Check the case!");
            }
        }
        GameBoardAnimationMatch animation = new() { ListOfMatchSteps = steps, CurrentStepDef = CurrentStepDef };
        MergesOfStep.Add(animation);
        AddAnimationToQueue(animation);
        return true;
    }

    /// <summary>
    /// All merges that the piece sets off. The given board stays as it is; without a merge it is also the result.
    /// </summary>
    public bool FindMatches(
        bool testMode, PieceType[,] currentMatrix, Dictionary<object, PieceSoul> currentSouls, CellPoint dropPoint, PieceType droppedPieceType,
        out PieceType[,] resultMatrix, out Dictionary<object, PieceSoul> resultSouls, out List<CellPoint> listOfMatchedPieces,
        out PieceType resultPieceType, out List<MatchStepDef> stepsList, out int score)
    {
        MergeChain chain = m_merges.Find(currentMatrix, currentSouls, dropPoint, droppedPieceType);
        resultMatrix = chain.Matrix;
        resultSouls = chain.Souls;
        listOfMatchedPieces = chain.Merged;
        resultPieceType = chain.Result;
        stepsList = chain.Links;
        score = chain.Score;
        if (!testMode)
        {
            CurrentStepBonuses.AddRange(chain.Prizes);
            if (stepsList.Exists(static step => step.IsKomboMatch))
            {
                TaskService.Current?.UpdateTask("Combo", 1, null);
            }
        }
        return stepsList.Count > 0;
    }

    /// <summary>The cells that the first merge would take, without the drop cell.</summary>
    public List<CellPoint> FindMatchesFast(PieceType[,] matrix, Dictionary<object, PieceSoul> souls, CellPoint dropPoint, PieceType droppedPieceType) =>
        m_merges.FindRegion(droppedPieceType, dropPoint, matrix, souls, out PieceType next) is { } region && next != PieceType.Free ? region : [];

    public int GetMatchCountIfPlacePiece(PieceType droppedPieceType, PieceDragSource pieceDragSource, CellPoint dropPoint) =>
        TryMatch(droppedPieceType, dropPoint).Links.Count;

    public List<CellPoint> GetMatchPointsIfPlacePiece(PieceType droppedPieceType, PieceDragSource pieceDragSource, CellPoint dropPoint) =>
        TryMatch(droppedPieceType, dropPoint).Merged;

    /// <summary>The piece meets the same there on both fields, and merges with the same pieces.</summary>
    internal bool IsSameMove(PieceType piece, CellPoint cell, FieldState one, FieldState other) =>
        one.At(cell) == other.At(cell)
        && IsCellIsBlockedFor(cell, PieceType.None, one.Souls) == IsCellIsBlockedFor(cell, PieceType.None, other.Souls)
        && FindMerged(piece, cell, one).ToHashSet().SetEquals(FindMerged(piece, cell, other));

    /// <summary>The cells whose pieces merge with this one if it is laid there.</summary>
    internal List<CellPoint> FindMerged(PieceType piece, CellPoint cell, FieldState field)
    {
        PieceType laid = piece switch
        {
            PieceType.Crystal => FindBestMatchForCrystal(cell, field.Pieces, field.Souls),
            PieceType.BoosterLevelUp => PieceKinds.NextOf(field.At(cell)),
            _ => piece,
        };
        return m_merges.Find(field.Pieces, field.Souls, cell, laid).Merged;
    }

    private MergeChain TryMatch(PieceType type, CellPoint dropPoint) =>
        m_merges.Find(m_logicMatrix ?? CurrentGameBoard.LogicMatrix, m_souls ?? CurrentGameBoard.Souls, dropPoint, type);
}

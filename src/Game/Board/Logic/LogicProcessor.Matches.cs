namespace TavinWendle;

// Three or more equal pieces merge on the drop cell, and what they make merges on as long as it can.
public partial class LogicProcessor
{
    private const int PIECE_COUNT_FOR_MATCH = 3;
    private const float KomboBonus = 0.2f;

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
            else
            {
                Logger.LogError("LogicProcessor: PlacePieceAndCheckMatches: It must never happens. Check the case!");
            }
        }
        GameBoardAnimationMatch animation = new() { ListOfMatchSteps = steps, CurrentStepDef = CurrentStepDef };
        (m_matchAnimations ??= []).Add(animation);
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
        resultMatrix = currentMatrix;
        resultSouls = currentSouls;
        listOfMatchedPieces = [];
        stepsList = [];
        score = 0;
        resultPieceType = droppedPieceType;
        while (FindMatchRegion(resultPieceType, dropPoint, resultMatrix, resultSouls, out PieceType nextType) is { } region)
        {
            if (stepsList.Count == 0)
            {
                resultMatrix = Copy(currentMatrix);
                resultSouls = currentSouls.Clone();
            }
            MatchStepDef step = DescribeMatch(region, dropPoint, resultPieceType, nextType, resultSouls);
            stepsList.Add(step);
            if (!testMode)
            {
                CurrentStepBonuses.AddRange(step.spawnedBonuses);
            }
            Merge(region, dropPoint, nextType, resultMatrix, resultSouls);
            listOfMatchedPieces.AddRange(region);
            resultPieceType = nextType;
        }
        if (stepsList.Count == 0)
        {
            resultPieceType = PieceType.Free;
            return false;
        }

        score = ScoreChain(stepsList);
        List<MatchBonusData> superBonuses = GameData.Instanse.SuperMatchBonuses;
        if (superBonuses.Count > 0 && stepsList.Count >= superBonuses[0].MatchCount)
        {
            stepsList[^1].spawnedBonuses.AddRange(GetBonusesForSuperMatch(stepsList.Count));
        }
        if (!testMode && stepsList.Exists(static step => step.IsKomboMatch))
        {
            TaskService.Current?.UpdateTask("Combo", 1, null);
        }
        return true;
    }

    /// <summary>The cells that the first merge would take, without the drop cell.</summary>
    public List<CellPoint> FindMatchesFast(PieceType[,] matrix, Dictionary<object, PieceSoul> souls, CellPoint dropPoint, PieceType droppedPieceType) =>
        FindMatchRegion(droppedPieceType, dropPoint, matrix, souls, out PieceType next) is { } region && next != PieceType.Free ? region : [];

    public int GetMatchCountIfPlacePiece(PieceType droppedPieceType, PieceDragSource pieceDragSource, CellPoint dropPoint)
    {
        TryMatch(droppedPieceType, dropPoint, out List<MatchStepDef> steps, out _);
        return steps.Count;
    }

    public List<CellPoint> GetMatchPointsIfPlacePiece(PieceType droppedPieceType, PieceDragSource pieceDragSource, CellPoint dropPoint)
    {
        TryMatch(droppedPieceType, dropPoint, out _, out List<CellPoint> matched);
        return matched;
    }

    private void TryMatch(PieceType type, CellPoint dropPoint, out List<MatchStepDef> steps, out List<CellPoint> matched) =>
        FindMatches(
            true, m_logicMatrix ?? CurrentGameBoard.LogicMatrix, m_souls ?? CurrentGameBoard.Souls, dropPoint, type,
            out _, out _, out matched, out _, out steps, out _);

    /// <summary>Enough equal pieces beside the drop cell to merge there; null if there are not.</summary>
    private List<CellPoint>? FindMatchRegion(
        PieceType type, CellPoint dropPoint, PieceType[,] matrix, Dictionary<object, PieceSoul> souls, out PieceType nextType)
    {
        nextType = NextOf(type);
        if (nextType == PieceType.None || BehaviourOf(type) is PieceBehaviour.Walking or PieceBehaviour.Teleporting)
        {
            return null;
        }
        List<CellPoint> region = FindRegionFilled(dropPoint, type, matrix, souls, false, false);
        return region.Count >= PIECE_COUNT_FOR_MATCH - 1 ? region : null;
    }

    private MatchStepDef DescribeMatch(
        List<CellPoint> region, CellPoint dropPoint, PieceType type, PieceType nextType, Dictionary<object, PieceSoul> souls)
    {
        MatchStepDef step = new()
        {
            matchPoint = dropPoint,
            newPiece = nextType,
            droppedPieceType = type,
            droppedPieceSoul = GetSoulAt(dropPoint, souls),
        };
        foreach (CellPoint cell in region)
        {
            step.matchedPieces.Add(cell, GetSoulAt(cell, souls));
        }
        step.spawnedBonuses = GetBonusesForMatch(step);
        return step;
    }

    private void Merge(List<CellPoint> region, CellPoint dropPoint, PieceType nextType, PieceType[,] matrix, Dictionary<object, PieceSoul> souls)
    {
        matrix[dropPoint.x, dropPoint.y] = nextType;
        RemoveSoulByDependency(SoulDependency.Piece, dropPoint, souls);
        foreach (CellPoint cell in region)
        {
            matrix[cell.x, cell.y] = PieceType.Free;
            RemoveSoulByDependency(SoulDependency.Piece, cell, souls);
        }
    }

    /// <summary>Later merges of a chain and pieces beyond three score more. Single precision decides on which side a half falls.</summary>
    private static int ScoreChain(List<MatchStepDef> steps)
    {
        int sum = 0;
        for (int i = 0; i < steps.Count; i++)
        {
            MatchStepDef step = steps[i];
            float multiplier = 1f + (KomboBonus * i);
            float score = ScoreOf(step.newPiece);
            float extra = score / 3f * (step.matchedPieces.Count - 2);
            float value = multiplier * (score + extra) / 10f;
            step.EarnedScore = (int)MathF.Round(value) * 10;
            step.IsSuperMatch = extra > 0.1f;
            step.IsKomboMatch = multiplier > 1.01f;
            sum += step.EarnedScore;
        }
        return sum;
    }

    private static PieceType NextOf(PieceType type) => PieceFactory.Instance.GetPieceAsPiece(type)?.NextType ?? PieceType.None;

    private static PieceBehaviour BehaviourOf(PieceType type) => PieceFactory.Instance.GetPieceAsPiece(type)?.Behaviour ?? PieceBehaviour.Unknown;

    private static int ScoreOf(PieceType type) => PieceFactory.Instance.GetPieceAsPiece(type)?.Score ?? 0;
}

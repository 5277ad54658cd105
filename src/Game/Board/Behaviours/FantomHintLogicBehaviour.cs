namespace TavinWendle;

/// <summary>
/// Once in a level, after a suitable move, proposes the cell where a crystal would start the best merge. The rules of
/// the board are not touched.
/// </summary>
public class FantomHintLogicBehaviour : ILogicBehaviour
{
    private static readonly PieceType[] s_allowedPieceTypes = [PieceType.A4, PieceType.A5, PieceType.A6];

    private bool m_isInitialized;
    private FantomHintDef? m_fantomHintDef;
    private bool m_isSuitableAttempt;
    private bool m_timeBombExistsOnLevel;
    private BlackKnightController? m_blackKnight;
    private Mission? m_missionMoves;

    private readonly record struct BestMatchDef(CellPoint Point, int Score, PieceType PieceType);

    /// <summary>What was proposed. It stays for the rest of the level, and there is no second one.</summary>
    public IFantomHintData? Hint { get; private set; }

    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        if (!m_isInitialized)
        {
            Init(logicProcessor);
        }
        if (m_fantomHintDef is not { } def || !m_isSuitableAttempt)
        {
            return;
        }
        if (Hint is not null)
        {
            return;
        }
        if (stepDef.PieceDragSourceDef.Id == PieceDragSource.OpenChest
            || logicProcessor.StepsQueue.Count > 0
            || logicProcessor.IsWinOnCurrentStep
            || levitation
            || !IsQuiet(logicProcessor, def)
            || FindBest(logicProcessor) is not { } best)
        {
            return;
        }
        if (logicProcessor.FindMatches(
            true, logicProcessor.LogicMatrix, logicProcessor.Souls, best.Point, best.PieceType,
            out _, out _, out List<CellPoint> matched, out _, out List<MatchStepDef> steps, out _))
        {
            CreateSoulAndAnimation(best.Point, matched, steps);
        }
        else
        {
            Log.Warning($"the hint found no match for {best.PieceType} at {best.Point}, though it had chosen that cell");
        }
    }

    protected virtual void CreateSoulAndAnimation(
        CellPoint selectedPoint, List<CellPoint> affectedPoints, List<MatchStepDef> listOfMatchSteps)
    {
        Hint = new FantomHintData(
            PieceType.Crystal, selectedPoint, affectedPoints, [.. listOfMatchSteps.Select(static step => step.droppedPieceType)]);
        if (GameManager.Instance.GameBoardRenderer.OrNone() is { } renderer)
        {
            FantomHintGameBoardEntityView.Show(Hint, renderer);
        }
    }

    private void Init(LogicProcessor logicProcessor)
    {
        m_isInitialized = true;
        LevelConfig level = logicProcessor.CurrentGameBoard.Level.LevelConfig;
        if (level.FantomHintDef is not { } def || IsSwitchedOffByTest())
        {
            return;
        }
        m_fantomHintDef = def;
        m_timeBombExistsOnLevel = logicProcessor.GetPointsWithSouls<TimeBombBuffSoul>().Count > 0;
        m_isSuitableAttempt = CheckAttempts(def, level);
        m_blackKnight = Scene.Find<BlackKnightController>();
    }

    private static bool IsSwitchedOffByTest() =>
        Config.UserManager.Instance.GetValue(UMFields.ABTestName, "") == "Phantom" && Config.UserManager.Instance.GetValue(UMFields.ABTestGroup, "") == "B";

    private static bool CheckAttempts(FantomHintDef def, LevelConfig level)
    {
        if (def.Attempts is not { Count: > 0 } attempts)
        {
            Log.Error("FantomHintLogicBehaviour: ProcessStep: Error: 'Attempts' field is not defined");
            return false;
        }
        return attempts.Contains(LevelsController.Instance.GetStageAttempts(level.Id, level.Stage));
    }

    /// <summary>The goals stand as the level wants it, and nothing more urgent is going on.</summary>
    private bool IsQuiet(LogicProcessor logicProcessor, FantomHintDef def) =>
        m_blackKnight.OrNone()?.IsReady != true
        && CheckMovesMission(def)
        && CheckMissions(def)
        && CheckTimeBombs(logicProcessor)
        && !logicProcessor.GboxLogicBehaviour.IsOpenOnCurrentStep;

    private bool CheckMovesMission(FantomHintDef def)
    {
        if (def.Moves < 1)
        {
            return true;
        }
        m_missionMoves ??= GameManager.Instance.MissionController.GetFirstMissionByName(nameof(MissionName.MovesLimit));
        if (m_missionMoves is not { } moves)
        {
            Log.Error("FantomHintLogicBehaviour: Error: MovesLimit condition set but no MovesLimit mission detected!");
            return false;
        }
        return def.Moves >= moves.CurrentValue;
    }

    private static bool CheckMissions(FantomHintDef def)
    {
        foreach ((string name, int percent) in def.Missions ?? [])
        {
            if (percent < 1)
            {
                continue;
            }
            if (GameManager.Instance.MissionController.GetFirstMissionByName(name) is not { } mission)
            {
                Log.Error($"FantomHintLogicBehaviour: Error: No mission with name '{name}' found on current level!");
                return false;
            }
            if (percent > (float)mission.CurrentValue / mission.TargetValue * 100)
            {
                return false;
            }
        }
        return true;
    }

    private bool CheckTimeBombs(LogicProcessor logicProcessor)
    {
        if (!m_timeBombExistsOnLevel)
        {
            return true;
        }
        List<CellPoint> bombs = logicProcessor.GetPointsWithSouls<TimeBombBuffSoul>();
        m_timeBombExistsOnLevel = bombs.Count > 0;
        return !bombs.Exists(cell => logicProcessor.GetSoulAtByType<TimeBombBuffSoul>(cell)!.IsReadyToDetonate());
    }

    private static BestMatchDef? FindBest(LogicProcessor logicProcessor)
    {
        List<CellPoint> candidates = FindCandidates(logicProcessor);
        GameBoard board = logicProcessor.CurrentGameBoard;
        PieceType nextPiece = board.Respawn.OrNone()?.GetContainedPieceType() ?? PieceType.None;
        PieceType storedPiece = board.Storage.OrNone()?.GetContainedPieceType() ?? PieceType.None;
        if (candidates.Count == 0 || BoostersUtils.IsBooster(nextPiece))
        {
            return null;
        }
        List<BestMatchDef> accepted = [];
        int highestRejected = 0;
        int highest = 0;
        foreach (CellPoint cell in candidates)
        {
            PieceType type = logicProcessor.FindBestMatchForCrystal(
                cell, logicProcessor.LogicMatrix, logicProcessor.Souls, out int score, out PieceType final, out List<MatchStepDef> steps);
            if (final == PieceType.None)
            {
                continue;
            }
            if (score < highestRejected)
            {
                continue;
            }
            // A merge that the player could make with a piece at hand needs no crystal.
            if (steps.Exists(step => step.droppedPieceType == nextPiece || step.droppedPieceType == storedPiece)
                || !steps.Exists(static step => s_allowedPieceTypes.Contains(step.droppedPieceType)))
            {
                highestRejected = score;
            }
            else
            {
                accepted.Add(new BestMatchDef(cell, score, type));
                highest = Math.Max(highest, score);
            }
        }
        accepted.RemoveAll(match => match.Score < highestRejected || match.Score < highest);
        return accepted.Count > 0 ? FindNearestToCentre(accepted, logicProcessor.LogicMatrix) : null;
    }

    private static List<CellPoint> FindCandidates(LogicProcessor logicProcessor)
    {
        PieceType[,] matrix = logicProcessor.LogicMatrix;
        List<CellPoint> cells = logicProcessor.FindAllCellsWithType(PieceType.Free);
        cells.RemoveAll(cell => !logicProcessor.IsCanMatchUsingCrystalAtPoint(
            cell, matrix, logicProcessor.ModifiersMatrix, logicProcessor.Souls));
        cells.RemoveAll(cell => !logicProcessor.GetNeighborsTypes(cell, true, matrix).Any(s_allowedPieceTypes.Contains));
        return cells;
    }

    private static BestMatchDef FindNearestToCentre(List<BestMatchDef> matches, PieceType[,] matrix)
    {
        List<BestMatchDef> shuffled = matches.Shuffle(RandomUtils.Rand);
        CellPoint centre = new(matrix.GetLength(0) / 2, matrix.GetLength(1) / 2);
        BestMatchDef nearest = shuffled[0];
        foreach (BestMatchDef match in shuffled)
        {
            if (CellPoint.SqrMagnitude(match.Point, centre) < CellPoint.SqrMagnitude(nearest.Point, centre))
            {
                nearest = match;
            }
        }
        return nearest;
    }
}

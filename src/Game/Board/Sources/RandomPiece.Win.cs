namespace TavinWendle;

// The pieces that come with bought moves: they help with the goal.
public partial class RandomPiece
{
    private const int BONUS_COUNT = 1;
    private const int RANDOM_A_COUNT = 3;
    private const int RANDOM_B_COUNT = 3;
    private const int BoosterWeight = 500;
    private const int UrgentSawWeight = 1000;

    public List<PieceType> GenerateWinSequenceOfRandomPieces()
    {
        Mission? build = GameManager.Instance.MissionController.GetCurrentBuildMission();
        PieceType target = FindHelpfulPiece(build);
        List<RandomPieceWeight> weights = [Weigh(PieceType.A1, 500), Weigh(PieceType.A2, 1000), Weigh(PieceType.A3, 1000)];
        weights.RemoveAll(weight => weight.PieceType > target);
        List<PieceType> pieces = GeneratePieceTypeListOfRandomPieces(GameData.Instanse.InstantMovesCount, Total(weights), weights);

        List<PieceType> boosters = [];
        List<RandomPieceWeight> boosterWeights = WeighBoosters();
        if (BoostersUtils.IsBoosterUnlockedAtLevel(CurrencyType.VazaCrystal))
        {
            boosters = GeneratePieceTypeListOfRandomPieces(BONUS_COUNT, Total(boosterWeights), boosterWeights);
        }

        int missing = CountNeeded(target, build) - pieces.Count(type => type == target);
        for (int i = 0; i < missing; i++)
        {
            pieces[pieces.FindIndex(type => type != target)] = target;
        }
        return [.. ((List<PieceType>)[.. pieces, .. boosters]).Shuffle(RandomUtils.Rand)];
    }

    /// <summary>The low piece from which the wanted one is merged.</summary>
    private static PieceType FindHelpfulPiece(Mission? build)
    {
        PieceType wanted = build is null ? PieceType.A3 : EnumUtils.ParseEnum<PieceType>(build.NamePart(1) ?? "");
        return wanted switch
        {
            <= PieceType.A3 => wanted,
            >= PieceType.B1 and <= PieceType.C1 => PieceType.B1,
            _ => PieceType.A3,
        };
    }

    private static int CountNeeded(PieceType target, Mission? build)
    {
        if (target != PieceType.B1)
        {
            return RANDOM_A_COUNT;
        }
        return build?.GetStatus() == MissionStatus.InProgress ? Math.Min(RANDOM_B_COUNT, build.TargetValue - build.CurrentValue) : 0;
    }

    private static List<RandomPieceWeight> WeighBoosters()
    {
        int saw = WeighBooster(CurrencyType.VazaSaw);
        if (saw > 0 && IsSawUrgent())
        {
            saw = UrgentSawWeight;
        }
        return
        [
            Weigh(PieceType.Crystal, WeighBooster(CurrencyType.VazaCrystal)),
            Weigh(PieceType.Saw, saw),
            Weigh(PieceType.Helicopter, WeighBooster(CurrencyType.VazaJohn)),
        ];
    }

    /// <summary>Something on the board can only be sawn.</summary>
    private static bool IsSawUrgent()
    {
        GameBoard board = GameManager.Instance.GameBoard;
        List<CellPoint> cells = board.LogicProcessor.GetBoosterBehaviourByType(PieceType.Saw)
            ?.GetPointsCanUseBooster(board.LogicProcessor, board.LogicMatrix, board.ModifiersMatrix, board.Souls) ?? [];
        return cells.Exists(cell => !PieceTypeUtils.PieceIsSimple(board.GetPieceAtCell(cell)));
    }

    private static int WeighBooster(CurrencyType booster) => BoostersUtils.IsBoosterUnlockedAtLevel(booster) ? BoosterWeight : 0;

    private static RandomPieceWeight Weigh(PieceType type, int weight) => new() { PieceType = type, Weight = weight };

    private static int Total(List<RandomPieceWeight> weights) => weights.Sum(static weight => weight.Weight);
}

namespace TavinWendle;

/// <summary>What a level asks for, as a player understands it.</summary>
public sealed class LevelGoals
{
    private const int TallestPiece = 4;

    private readonly List<Goal> m_goals = [];

    public LevelGoals()
    {
        GameManager course = GameManager.Instance;
        foreach (Mission mission in course.MissionController.GetAllMissionsWithFilter([nameof(MissionName.MovesLimit)])
            .Concat(course.GameBoardMissionController.GetAllMissionsWithFilter(null)))
        {
            string target = mission.NamePart(1) ?? "";
            int rank = Enum.TryParse(target, out PieceType piece) ? PieceRanks.Of(piece) : PieceRanks.None;
            m_goals.Add(new Goal(mission, mission.MissionType, piece, rank, target));
        }
    }

    /// <summary>Everything else that was asked for is done.</summary>
    public bool ArePointsLeftOver() => m_goals.Count > 1 && IsOpen(MissionName.Score) && !m_goals.Exists(static goal => goal.IsOpen && goal.Kind != MissionName.Score);

    /// <summary>All that is left to do is to build one piece of each of these ranks.</summary>
    /// <param name="ranks">A bit for each.</param>
    internal bool AreMetBy(int ranks) => ranks != 0 && m_goals.TrueForAll(goal =>
        !goal.IsOpen || (goal.Kind == MissionName.Build && goal.Rank >= 0 && (ranks >> goal.Rank & 1) != 0 && goal.Mission.TargetValue - goal.Mission.CurrentValue <= 1));

    /// <summary>The tallest piece that still has to be built; without one, as tall as is good for anything.</summary>
    internal int FindTallestWanted()
    {
        int tallest = PieceRanks.None;
        foreach (Goal goal in m_goals)
        {
            if (goal is { Kind: MissionName.Build, Rank: >= 0 and < PieceRanks.FirstTroll, IsOpen: true })
            {
                tallest = Math.Max(tallest, goal.Rank);
            }
        }
        return tallest >= 0 ? tallest : TallestPiece;
    }

    internal bool IsWantedBuilt(int rank) => m_goals.Exists(goal => goal.Kind == MissionName.Build && goal.Rank == rank && goal.IsOpen);

    internal bool IsWantedGone(PieceType piece) => m_goals.Exists(goal => goal.Kind == MissionName.DestroyPiece && goal.Piece == piece && goal.IsOpen);

    internal bool IsWantedGone(GameBoardEntityType obstacle) => m_goals.Exists(goal =>
        goal.Kind == MissionName.DestroySoul && GameBoardEntityUtils.FromAbbreviation(goal.Target) == obstacle && goal.IsOpen);

    internal bool IsOpen(MissionName kind) => m_goals.Exists(goal => goal.Kind == kind && goal.IsOpen);

    internal bool AreCoinsWanted() => m_goals.Exists(static goal => goal is { Kind: MissionName.Collect, Target: nameof(CurrencyType.Coin), IsOpen: true });

    internal bool ArePlantsWanted() => m_goals.Exists(static goal => goal is { Kind: MissionName.Build, Piece: PieceType.E4, IsOpen: true });

    private sealed record Goal(Mission Mission, MissionName Kind, PieceType Piece, int Rank, string Target)
    {
        public bool IsOpen => Mission.GetStatus() == MissionStatus.InProgress;
    }
}

namespace TavinWendle;

/// <summary>The flights to the view that shows a goal. A goal without a view has none.</summary>
internal static class GoalFlight
{
    private const float SecondsBeforePlacedPiece = 0.4f;
    private const float SecondsOfMerge = 0.9f;

    public static void OfBuiltPiece(GameBoardRenderer board, Mission goal, PieceBuildedEvent built, Action<MissionView> landed)
    {
        if (FindView(board, goal) is { } view)
        {
            new PieceFlight(board, built.Point ?? default, built.PieceType) { SparksBeforeStart = false }
                .From(built.CustomSpawnPosition)
                .To(view.TargetView!, SecondsBefore(built.MatchStep), () => Tell(view, landed));
        }
    }

    private static float SecondsBefore(int merge) => merge == 0 ? SecondsBeforePlacedPiece : merge * SecondsOfMerge;

    public static void OfObstacle(GameBoardRenderer board, Mission goal, CellPoint cell, string icon, Action<MissionView> landed)
    {
        if (FindView(board, goal) is { } view)
        {
            new PieceFlight(board, cell, PieceType.None)
                .Showing(icon)
                .To(view.TargetView!, MatchAnimator.STEP_TIME, () => Tell(view, landed));
        }
    }

    public static MissionView? FindView(GameBoardRenderer board, Mission goal) =>
        board.MissionsGameBoardRenderer.GetMissionViewByMission(goal) is { TargetView: not null } view && view.Exists() ? view : null;

    public static void Tell(MissionView view, Action<MissionView> landed)
    {
        if (view.Exists())
        {
            landed(view);
        }
    }
}

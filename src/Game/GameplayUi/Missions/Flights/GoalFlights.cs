namespace TavinWendle;

// What the goals of a level have counted flies to their widgets above the board.

public sealed class PieceFlyToTargetMissionAnimationData : GameBoardAnimationData
{
    public required Mission TargetMission { get; init; }
    public required PieceBuildedEvent PieceBuildedEvent { get; init; }
}

/// <summary>A piece that was built.</summary>
public class PieceFlyToTargetMissionAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is PieceFlyToTargetMissionAnimationData data)
        {
            GoalFlight.OfBuiltPiece(context, data.TargetMission, data.PieceBuildedEvent, _ =>
                EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent { CurrentMission = data.TargetMission, MissionName = MissionName.Build }));
        }
    }
}

public sealed class DestroySoulMissionAnimationData : GameBoardAnimationData
{
    public required Mission TargetMission { get; init; }
    public CellPoint SourcePoint { get; init; }
    public required string IconPath { get; init; }
}

/// <summary>An obstacle that is gone.</summary>
public class DestroySoulMissionAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is DestroySoulMissionAnimationData data)
        {
            GoalFlight.OfObstacle(context, data.TargetMission, data.SourcePoint, data.IconPath, _ =>
                EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent { CurrentMission = data.TargetMission, MissionName = MissionName.DestroySoul }));
        }
    }
}

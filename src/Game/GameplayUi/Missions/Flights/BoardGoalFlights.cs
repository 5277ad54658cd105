/*
 * Shows progress on the board's goals in their views, in most cases after something has flown
 * there from a cell. Each animation has its own data class, and Animate does nothing when
 * AnimationData is of another kind. It then flies a ball itself, hands the way to GoalFlight or
 * PieceFlight, or just waits a moment, and UpdateView comes last. Views can vanish while a timer
 * or flight runs, so delayed steps here look again before they use one.
 */
namespace TavinWendle;

// The same for the goals of things on the board, such as chains: their views are told directly.

public sealed class GameBoardScoreMissionAnimationData : GameBoardAnimationData
{
    public required Mission TargetMission { get; init; }
    public CellPoint MatchAnchorPosition { get; init; }
}

/// <summary>Points as a glowing ball.</summary>
public class GameBoardScoreMissionAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsBefore = 1;
    private const float SecondsToFly = 0.8f;
    private const float SecondsBeforePuff = 0.05f;

    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardScoreMissionAnimationData data && GoalFlight.FindView(context, data.TargetMission) is { } view)
        {
            // Worked out before the wait, so the ball starts where the cell was when the points
            // were made.
            Vector3 from = new(context.GetCellWorldPositionInUnits(data.MatchAnchorPosition), 0);
            // The view shows the new points after about 1.8 seconds: one of waiting and 0.8 of
            // flight.
            Tweens.After(SecondsBefore, () => Fly(view, data.TargetMission, from));
        }
    }

    private static void Fly(MissionView view, Mission goal, Vector3 from)
    {
        ParticleFactory particles = ParticleFactory.Instance;
        // The view was there a second ago, but may have gone since. Without it the ball has no
        // target, so none is taken.
        if (!view.Exists() || particles.Play(ParticleNames.FlareBall, from, false, false) is not { } ball)
        {
            return;
        }
        // Position is read when the timer fires. The flight starts slowly (InExpo), so after 0.05
        // seconds the puff still appears close to the cell.
        Tweens.After(SecondsBeforePuff, () => particles.Play(ParticleNames.AbsorbScore, ball.Position, true, false));
        ball.MoveTo(view.TargetView!.Position, SecondsToFly).Ease(Ease.InExpo).OnEnd(() =>
        {
            if (ball.Exists())
            {
                // The explosion needs the ball's place, so it comes before the ball goes back to
                // the pool. The update of the view stands outside this check: the points show even
                // if the ball is gone.
                particles.Play(ParticleNames.FlareBallExplosion, ball.Position, true, false);
                Pool.GiveBack(ball);
            }
            view.OrNone()?.UpdateView(goal);
        });
    }
}

public sealed class GameBoardBuildMissionAnimationData : GameBoardAnimationData
{
    public required Mission TargetMission { get; init; }
    public required PieceBuildedEvent PieceBuildedEvent { get; init; }
}

public class GameBoardBuildMissionAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardBuildMissionAnimationData data)
        {
            // No view is looked up here, unlike for the points: GoalFlight finds it and passes it
            // to the callback.
            GoalFlight.OfBuiltPiece(context, data.TargetMission, data.PieceBuildedEvent, view => view.UpdateView(data.TargetMission));
        }
    }
}

public sealed class GameBoardDestroyPieceMissionAnimationData : GameBoardAnimationData
{
    public required Mission TargetMission { get; init; }
    public PieceType ChangedPiece { get; init; }
    public CellPoint ChangedPoint { get; init; }
    public bool IsAlreadyCompleted { get; init; }
    public float DelayBeforAnimate { get; init; }
}

public class GameBoardDestroyPieceMissionAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is not GameBoardDestroyPieceMissionAnimationData data || GoalFlight.FindView(context, data.TargetMission) is not { } view)
        {
            return;
        }
        Tweens.After(data.DelayBeforAnimate, () =>
        {
            // Both are checked after the delay: the flight starts from the board and needs the
            // view's target. The view is checked once more on arrival, as the flight takes
            // STEP_TIME.
            if (context.Exists() && view.Exists())
            {
                new PieceFlight(context, data.ChangedPoint, data.ChangedPiece)
                    .To(view.TargetView!, MatchAnimator.STEP_TIME, () => view.OrNone()?.UpdateView(data.TargetMission));
            }
        });
    }
}

public sealed class GameBoardDestroySoulMissionAnimationData : GameBoardAnimationData
{
    public required Mission TargetMission { get; init; }
    public CellPoint SourcePoint { get; init; }
    public required string IconPath { get; init; }
}

public class GameBoardDestroySoulMissionAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardDestroySoulMissionAnimationData data)
        {
            // As with a built piece, GoalFlight supplies the view; the icon's path comes
            // ready-made in the data.
            GoalFlight.OfObstacle(context, data.TargetMission, data.SourcePoint, data.IconPath, view => view.UpdateView(data.TargetMission));
        }
    }
}

public sealed class InfiniteGameEnergyMissionAnimationData : GameBoardAnimationData
{
    public required Mission TargetMission { get; init; }
}

/// <summary>Nothing flies; the view only shows the new energy.</summary>
public class InfiniteGameEnergyMissionAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsBefore = 0.1f;

    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is InfiniteGameEnergyMissionAnimationData data && GoalFlight.FindView(context, data.TargetMission) is { } view)
        {
            // If the view disappears within this tenth of a second, OrNone yields null and the
            // update is dropped.
            Tweens.After(SecondsBefore, () => view.OrNone()?.UpdateView(data.TargetMission));
        }
    }
}

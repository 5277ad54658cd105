/*
 * Moves the riders of all belts by one cell each. Animate waits until changes and merges have been
 * seen; then Turn lifts every rider, lets AnimatePath set each one down in its new cell and add
 * its tweens to one shared sequence, and ends with Settle and the merges of StartSteps. The
 * records in Path carry the state: Lift writes the lifted piece or soul view and the two belt
 * views into them, and AnimatePath and CoverFor read these, so no record may be animated before it
 * is lifted.
 */
namespace TavinWendle;

/// <summary>All belts of one step, moving together.</summary>
public class GameBoardCarouselMoveAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsBefore = 0.2f;

    private readonly float moveDuration = 0.5f;
    private readonly float timeBeforeEnd = 0.2f;

    public List<GameBoardCarouselMoveAnimationData> Path { get; } = [];

    public virtual void Animate(GameBoardRenderer context)
    {
        // A piece that merges, freezes or melts on a belt rides on when that has been seen.
        float delay = Math.Max(SecondsBefore, Math.Max(context.SecondsOfCellChanges, context.MatchAnimator?.SecondsLeft ?? 0));
        context.Changes.Show(delay, [.. Path.SelectMany<GameBoardCarouselMoveAnimationData, CellPoint>(static data => [data.Point, data.MoveToPoint])]);
        context.After(delay, () => Turn(context));
        // At the shortest delay this is 0.2 + 0.5 + 0.2 = 0.9 seconds; merges started at the end
        // of the turn are not counted in.
        OnComplete(context, delay + moveDuration + timeBeforeEnd);
    }

    public virtual void AddPath(GameBoardCarouselMoveAnimationData data) => Path.Add(data);

    public virtual bool RemovePath(GameBoardCarouselMoveAnimationData data) => Path.Remove(data);

    public virtual void AnimatePath(GameBoardRenderer context, GameBoardCarouselMoveAnimationData data, Sequence moves)
    {
        Vector3 target;
        SceneObject thing;
        if (data.Affector is { } piece)
        {
            context.SetPieceAt(data.MoveToPoint, piece);
            target = context.GetPositionForPieceTypeInCell(data.MoveToPoint, piece);
            thing = piece.Host;
        }
        else if (data.AffectorSoulView is { } rider)
        {
            context.SetSoulGraphicsAt(data.MoveToPoint, data.AffectorSoul!, rider);
            target = context.GetPositionForPieceTypeInCell(data.MoveToPoint, null);
            thing = rider.Host;
        }
        else
        {
            return;
        }
        Vector3 wrap = WrapOf(data) * new Vector3(context.CurrentGameBoardSettings.SizeOfOneCell, 0);
        // The scale is read here, before any tween shrinks the rider, and is what it grows back to
        // after a wrap.
        Move(moves, thing, target, wrap, thing.Scale);
        if (CoverFor(data) is { } ice)
        {
            Move(moves, ice, target, wrap, Vector3.One);
        }
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);

    private void Turn(GameBoardRenderer context)
    {
        // Everything leaves its cell before anything arrives, so that a closed belt can turn.
        foreach (GameBoardCarouselMoveAnimationData data in Path)
        {
            Lift(context, data);
        }
        Sequence moves = context.Timeline();
        foreach (GameBoardCarouselMoveAnimationData data in Path)
        {
            AnimatePath(context, data, moves);
        }
        moves.At(moveDuration, () => Settle(context));
        StepDef[] merges = [.. Path.Where(static data => data.StartNextStepDef is not null).OrderBy(static data => data.PlaceOfMerge).Select(static data => data.StartNextStepDef!)];
        moves.Then(() => StartSteps(context, merges));
        GameSoundManager.PlayCarouselMechanics();
    }

    /// <summary>Who was changed on the way, or lost his seat, stands right all the same.</summary>
    private void Settle(GameBoardRenderer context)
    {
        // Looks up who is in the cell now rather than who was lifted, so a piece swapped in during
        // the move is also put in place; soul views are left alone.
        foreach (CellPoint cell in Path.Select(static data => data.MoveToPoint))
        {
            if (context.Exists() && context.GetPieceAt(cell) is { } rider)
            {
                rider.Host.LocalPosition = context.GetPositionForPieceTypeInCell(cell, rider);
            }
        }
    }

    private void Move(Sequence moves, SceneObject thing, Vector3 target, Vector3 wrap, Vector3 size)
    {
        if (wrap == Vector3.Zero)
        {
            moves.At(0, thing.MoveLocalTo(target, moveDuration).Ease(Ease.InOutSine));
            return;
        }
        // Away over one edge of the board, and in again over the opposite one.
        float half = moveDuration / 2;
        // Each half takes 0.25 seconds. On cells of 100, a rider going from x = 600 to 0 shrinks
        // on its way to 700, jumps unseen to -100 and grows while sliding to 0.
        moves.At(0, thing.ScaleTo(0, half))
            .At(0, thing.MoveLocalTo(thing.LocalPosition + wrap, half))
            .At(half, thing.MoveLocalTo(target - wrap, 0))
            .At(half, thing.ScaleTo(size, half))
            .At(half, thing.MoveLocalTo(target, half));
    }

    private static SceneObject? CoverFor(GameBoardCarouselMoveAnimationData data)
    {
        data.FromSoulView?.IceView.Active = false;
        if (data.ToSoulView is not { } view)
        {
            return null;
        }
        view.IceView.Active = false;
        if (data.FromSoulView is { } from)
        {
            // The ice of the target cell starts where that of the source cell lies, so it travels
            // together with the rider.
            view.IceView.Position = from.IceView.Position;
        }
        return view.IceView;
    }

    /// <summary>The side over which the belt leaves the board, if it does.</summary>
    private static Vector3 WrapOf(GameBoardCarouselMoveAnimationData data)
    {
        // Neighbouring cells differ by 1, so a difference of 2 or more means that the belt closes
        // over an edge: from x = 6 to 0 gives 6, whose sign points right.
        int x = data.Point.x - data.MoveToPoint.x;
        int y = data.Point.y - data.MoveToPoint.y;
        return Math.Abs(x) >= 2 ? new Vector3(Math.Sign(x), 0, 0) : Math.Abs(y) >= 2 ? new Vector3(0, Math.Sign(y), 0) : Vector3.Zero;
    }

    /// <summary>One after the other: a merge may take what the one before has made.</summary>
    private static void StartSteps(GameBoardRenderer context, StepDef[] steps)
    {
        if (steps.Length == 0 || !context.Exists())
        {
            return;
        }
        // A step that is no longer queued is passed over, and the ones behind it still get their
        // turn.
        if (context.AnimationQueue.ContainsKey(steps[0]))
        {
            context.AnimateAll(false, steps[0]);
        }
        if (steps.Length > 1)
        {
            // SecondsLeft is read after the first merge was started, so the wait covers it; each
            // call drops one step until none are left.
            context.After(context.MatchAnimator?.SecondsLeft ?? 0, () => StartSteps(context, steps[1..]));
        }
    }

    private static void Lift(GameBoardRenderer context, GameBoardCarouselMoveAnimationData data)
    {
        // A soul is lifted only where no piece lies, so at most one of the two is set, and an
        // empty cell leaves both null, which AnimatePath skips.
        data.Affector = context.IsHasPieceAt(data.Point) ? context.RemovePieceAt(data.Point) : null;
        data.AffectorSoulView = data.Affector is null && data.AffectorSoul is { } rider ? context.RemoveSoulGraphicsFromMatrix(data.Point, rider) : null;
        if (data.Affector is not null || data.AffectorSoulView is not null)
        {
            data.FromSoulView = ViewOf(data.Soul, data.Point);
            data.ToSoulView = ViewOf(data.ToSoul, data.MoveToPoint);
            context.RemoveFilledCell(data.Point, animated: false);
        }

        CarouselGameBoardEntityView? ViewOf(PieceSoul? soul, CellPoint point) =>
            soul is null ? null : context.GetSoulGraphics(point, soul) as CarouselGameBoardEntityView;
    }
}

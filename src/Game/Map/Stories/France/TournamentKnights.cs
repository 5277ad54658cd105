using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>He stands until his fight, and sits after it.</summary>
public class TournamentKnightGraphics : MapWellObjectGraphics
{
    [Required, Doc("The knight.")]
    public Animator Animator { get; set; } = null!;

    [Required, Doc("All of him.")]
    public SceneObject Knight { get; set; } = null!;

    [Required, Doc("His place before the fight.")]
    public SceneObject KnightBrokenPoint { get; set; } = null!;

    [Required, Doc("His place after it.")]
    public SceneObject KnightFixedPoint { get; set; } = null!;

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        Place(TournamentKnightState.AfterFight, KnightFixedPoint);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        Place(TournamentKnightState.BeforeFightMap, KnightBrokenPoint);
    }

    /// <summary>Wherever he stands, he looks the same way.</summary>
    private void Place(TournamentKnightState state, SceneObject point)
    {
        Animator.SetTrigger($"{state}");
        Knight.SetParent(point, keepPlace: false);
        (Knight.LocalPosition, Knight.Scale) = (Vector3.Zero, Vector3.Abs(Knight.Scale));
    }
}

/// <summary>The last fight before the great one is paid at once.</summary>
public sealed class TournamentKnight3Logic : MapWellObjectLogic
{
    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        base.ChangeState(isLoading, transition);
        if (transition is { } way && way.StateTo == FsmStateTournamentKnight3.DropReward)
        {
            Perform(HandOverReward());
        }
    }

    private IEnumerable<Wait> HandOverReward()
    {
        using (this.HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        yield return GiveReward();
        Next(FsmStateTournamentKnight3.Disabled);
    }
}

/// <summary>The black knight takes this one's place on the ground.</summary>
[Forces("DropReward>Disabled")]
public sealed class TournamentKnight3Graphics : TournamentKnightGraphics
{
    [Required, Doc("All that is seen of him.")]
    public SceneObject KnightRoot { get; set; } = null!;
}

/// <summary>The shields hang on the fence as soon as the first knight has heard of the hero.</summary>
public sealed class TournamentShieldsBatch : Component
{
    [Required, Doc("The shields.")]
    public SceneObject ShieldsSprite { get; set; } = null!;

    private static bool IsTournamentOpen => IsWon("w2-40");

    protected override void OnCreated()
    {
        this.Hear<BatchStartEvent>(_ => Bake(ShieldsSprite, IsTournamentOpen));
        this.Hear<BatchEndEvent>(_ => ShieldsSprite.Active = IsTournamentOpen);
    }
}

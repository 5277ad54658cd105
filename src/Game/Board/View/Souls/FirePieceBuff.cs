/*
 * Shows a burning piece with a count of moves. Init reads the FireBuffSoul and either plays the
 * arrival of the arrow or goes straight to idle; Process then brings the count up to date after
 * moves and revivals. Without a FireBuffSoul neither touches the animator or the count.
 */
namespace TavinWendle;

/// <summary>A piece burns. A burning arrow brought the fire, and a number says when only ash is left.</summary>
public class FirePieceBuff : PieceBuff
{
    private const float MostTilt = 25;
    private const float DistanceOfMostTilt = 650;
    private const float SecondsUntilItHits = 0.5f;

    private static readonly Vector3 s_offset = new(-25, -29, -1);

    [Required, Doc("Counts the moves.")]
    public TargetUIObjectBuffDuration Duration { get; set; } = null!;

    [Required, Doc("Has the triggers Apply, Idle and Complete.")]
    public Animator Animator { get; set; } = null!;

    [Required, Doc("Turned to where the arrow came from.")]
    public SceneObject ArrowAnchor { get; set; } = null!;

    public override void Init(Piece piece)
    {
        base.Init(piece);
        Host.LocalPosition += SoulBadge.FromMiddleOfCell(piece, s_offset);
        if (GetCurrentSoul<FireBuffSoul>() is not { } fire)
        {
            return;
        }
        // The arrow arrives just for a fire in state Apply; a fire met in another state is already
        // burning.
        if (fire.CurrentState == BuffSoulState.Apply)
        {
            Spawn();
            Duration.Init(fire.TargetDuration - fire.RemainMoves, fire.TargetDuration);
        }
        else
        {
            Idle();
        }
        // A Complete fire goes idle, but its count is not refreshed here.
        if (fire.CurrentState != BuffSoulState.Complete)
        {
            Process();
        }
    }

    public override void Process()
    {
        base.Process();
        if (GetCurrentSoul<FireBuffSoul>() is not { } fire)
        {
            return;
        }
        // Counts up: 5 moves in all with 3 left is passed on as 2 of 5.
        Duration.UpdateProgress(fire.TargetDuration - fire.RemainMoves, fire.TargetDuration);
    }

    public virtual void Idle() => Animator.SetTrigger("Idle");

    public virtual void Spawn()
    {
        // Without a knight in the scene the arrow keeps its rotation.
        if (Scene.Find<BlackKnightView>() is { } knight)
        {
            float way = Host.Position.X - knight.Root.Position.X;
            // The tilt grows with the distance and stops at 25 degrees: 325 to the right of the
            // knight gives 12.5, 1000 to the left gives -25.
            float tilt = MostTilt * Math.Clamp(MathF.Abs(way) / DistanceOfMostTilt, 0, 1) * MathF.Sign(way);
            ArrowAnchor.Rotation = ArrowAnchor.Rotation with { Z = tilt };
        }
        Animator.SetTrigger("Apply");
        Tweens.After(SecondsUntilItHits, GameSoundManager.PlayTorchEffect);
    }

    protected override void OnEnabled()
    {
        // After the cargo, which must see its carrier before it is ash.
        this.HearWhileOn<MoveMadeEvent>(OnMoveMade, ListnerPriority.Low);
        this.HearWhileOn<ReviveEvent>(OnRevive, ListnerPriority.Low);
    }

    private void OnMoveMade(MoveMadeEvent e)
    {
        if (!e.LevitationStarted)
        {
            Process();
        }
    }

    private void OnRevive(ReviveEvent e) => Process();
}

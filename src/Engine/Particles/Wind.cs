using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Pushes all particles that react to wind along its forward axis.</summary>
public sealed class Wind : Component
{
    [Doc("Push in units per second, each second.")]
    public float Strength { get; set; } = 100;

    /// <summary>What all active winds do together.</summary>
    internal static Vector2 Push
    {
        get
        {
            Vector2 push = Vector2.Zero;
            foreach (Wind wind in RunningGame.Single<List<Wind>>())
            {
                push += wind.Forward * wind.Strength;
            }
            return push;
        }
    }

    private Vector2 Forward
    {
        get
        {
            Vector3 turn = Host.Rotation * (MathF.PI / 180);
            return new Vector2(MathF.Sin(turn.Y) * MathF.Cos(turn.X), -MathF.Sin(turn.X));
        }
    }

    protected override void OnEnabled() => RunningGame.Single<List<Wind>>().Add(this);

    protected override void OnDisabled() => RunningGame.Single<List<Wind>>().Remove(this);
}

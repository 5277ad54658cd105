namespace TavinWendle;

/// <summary>Counts the shots of the knight: he shoots on until none is left.</summary>
public sealed class BlackKnightGameboardShootAnimationController : Component
{
    private const string ShootsRemaining = "ShootsRemaining";

    /// <summary>Called by the animator whenever a shot begins.</summary>
    public void OnShot()
    {
        Animator knight = GetComponent<Animator>()!;
        if (knight.Get(ShootsRemaining) is > 0 and float left)
        {
            knight.Set(ShootsRemaining, left - 1);
        }
    }
}

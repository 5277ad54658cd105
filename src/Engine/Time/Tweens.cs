using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Waits, changing values and sequences. A key finds tweens with that id and tweens whose target it is.</summary>
public static class Tweens
{
    private static TweenRunner Runner => RunningGame.Current.Tweens;

    /// <summary>Calls after so many seconds of game time, never inside this call.</summary>
    public static Tween After(float seconds, Action call) => Runner.Add(new WaitTween(seconds)).OnEnd(call);

    public static Sequence Sequence(object? id = null) => (Sequence)Runner.Add(new Sequence()).Id(id);

    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        To(null, () => from, to, seconds, static (a, b, share) => a + (b - a) * share, set);

    public static Tween Value(Vector2 from, Vector2 to, float seconds, Action<Vector2> set) =>
        To(null, () => from, to, seconds, Vector2.Lerp, set);

    /// <summary>Whole numbers, cut towards the start. The setter hears changes only, and the end value once.</summary>
    public static Tween Value(int from, int to, float seconds, Action<int> set)
    {
        int last = from;
        return To(null, () => from, to, seconds, static (a, b, share) => a + (int)((b - a) * share), value =>
        {
            if (value != last)
            {
                last = value;
                set(value);
            }
        });
    }

    /// <summary>From what is read at the first step to the end value. Steps on a destroyed target are skipped.</summary>
    public static Tween To<T>(object? target, Func<T> read, T to, float seconds, Func<T, T, float, T> mix, Action<T> set) =>
        Runner.Add(new ToTween<T>(target, seconds, read, to, mix, set));

    /// <summary>Stops where it stands, without calls. Answers how many were stopped.</summary>
    public static int Kill(object key) => Runner.Kill(key);

    /// <summary>Stops everything, for games without a view that are played one after the other.</summary>
    public static void KillAll() => Runner.KillAll();

    /// <summary>Jumps to the end. Calls not yet due are left out, unless asked for; the end call runs.</summary>
    public static int Complete(object key, bool runCalls = false) => Runner.Complete(key, runCalls);

    public static bool IsRunning(object key) => Runner.IsRunning(key);

    internal static Sequence Sequence(Component owner, object? id) => (Sequence)Runner.Add(new Sequence { Owner = owner }).Id(id);

    internal static Tween Later(Component owner, float seconds, Action call) =>
        Runner.Add(new WaitTween(seconds) { Owner = owner }).OnEnd(call);

    internal static Tween By<T>(
        object target, float seconds, Func<int, float, T> path, Func<T> read, Action<T> write,
        Func<T, T, T> add, Func<T, T, T> subtract) =>
        Runner.Add(new ByTween<T>(target, seconds, path, read, write, add, subtract));
}

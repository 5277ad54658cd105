using System.Collections.Concurrent;

namespace TavinWendle.Engine;

/// <summary>The places in a frame where a part of the engine can do its own work.</summary>
public enum FrameStage
{
    Pointer,
    Animation,

    /// <summary>Between the animations and the late hooks.</summary>
    Late,
    Layout,
    Drawing,
}

/// <summary>
/// Everything that one run of the game holds: its objects, clocks, tweens, log and single instances.
/// A test begins with a new one. Each thread has its own, so tests can run side by side.
/// </summary>
public sealed partial class RunningGame
{
    [ThreadStatic] private static RunningGame? s_current;

    private readonly ConcurrentQueue<Action> m_answers = new();
    private readonly List<Action<float>>[] m_stages = [[], [], [], [], []];
    private readonly Dictionary<Type, object> m_singles = [];

    private RunningGame()
    {
        During(FrameStage.Pointer, static _ => Single<ShakeList>().TakeOff());
        During(FrameStage.Pointer, static _ => Single<PointerRouter>().Run());
        During(FrameStage.Late, static _ => Single<ShakeList>().PutOn());
        During(FrameStage.Layout, static _ =>
        {
            DrawOrder order = Single<DrawOrder>();
            order.Collect();
            Layout.Run(order.Layouts);
        });
        During(FrameStage.Drawing, static _ => Single<Painter>().DrawFrame());
    }

    public static RunningGame Current => s_current ??= new RunningGame();

    internal LogBook LogBook { get; } = new();
    internal ClockState Time { get; } = new();
    internal TweenRunner Tweens { get; } = new();
    internal SceneTree Tree { get; } = new();

    /// <summary>Where chance begins. It falls in the same way in all runs with the same number, and in any way without one.</summary>
    public int? Seed { get; set; }

    /// <summary>Set while everything takes longer than it should, by chance.</summary>
    internal Random? Strain { get; set; }

    /// <summary>What is due now comes in a later frame.</summary>
    internal bool IsLate => Strain?.Next(3) > 0;

    /// <summary>Throws the present run away and begins a new one.</summary>
    public static RunningGame Begin() => s_current = new RunningGame();

    /// <summary>The one instance of a class in this run, made when it is first asked for.</summary>
    public static T Single<T>() where T : class, new()
    {
        Dictionary<Type, object> singles = Current.m_singles;
        if (!singles.TryGetValue(typeof(T), out object? one))
        {
            one = new T();
            // The constructor may have set the instance itself.
            if (!singles.TryAdd(typeof(T), one))
            {
                one = singles[typeof(T)];
            }
        }
        return (T)one;
    }

    public static bool HasSingle<T>() where T : class => Current.m_singles.ContainsKey(typeof(T));

    /// <summary>All instances of this kind that were made so far.</summary>
    public static IReadOnlyList<T> Singles<T>() => [.. Current.m_singles.Values.OfType<T>()];

    public static void SetSingle<T>(T one) where T : class => Current.m_singles[typeof(T)] = one;

    /// <summary>Drops the instance, so that the next question makes a new one.</summary>
    public static void ForgetSingle<T>() where T : class => Current.m_singles.Remove(typeof(T));

    /// <summary>Calls back on the game thread at the start of a later frame. May be used from any thread.</summary>
    public void Answer(Action call) => m_answers.Enqueue(call);

    /// <summary>Adds work to every frame; it gets the seconds of game time that have passed.</summary>
    public void During(FrameStage stage, Action<float> work) => m_stages[(int)stage].Add(work);

    private void RunAnswers()
    {
        if (IsLate)
        {
            return;
        }
        // What an answer asks for is answered in the next frame at the earliest.
        for (int left = m_answers.Count; left > 0 && m_answers.TryDequeue(out Action? answer); left--)
        {
            Guard.Run(answer, null, "answer");
        }
    }

    private void RunStage(FrameStage stage, float seconds)
    {
        List<Action<float>> works = m_stages[(int)stage];
        for (int i = 0; i < works.Count; i++)
        {
            try
            {
                works[i](seconds);
            }
            catch (Exception error)
            {
                Log.Failure(error, works[i].Target, stage.ToString());
            }
        }
    }
}

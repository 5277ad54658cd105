namespace TavinWendle;

/// <summary>Runs work at its next frame for whoever may be gone by then. It outlives every scene.</summary>
public sealed class CoroutineExecuter : Component
{
    private const float ShortestDelay = 0.001f;

    private readonly List<Action> m_tasks = [];

    public static CoroutineExecuter Instance => RunningGame.Single<Holder>().Executer;

    public static void Execute(Action? action) => Execute(action, 0);

    public static void Execute(Action? action, float delay) => Instance.ExecuteInUI(action, delay);

    public static void Execute(IEnumerable<Wait> routine)
    {
        CoroutineExecuter executer = Instance;
        executer.m_tasks.Add(() => executer.Run(routine));
    }

    public void ExecuteInUI(Action? action, float delay) => m_tasks.Add(() => Run(ExecuteAsCoroutine(action, delay)));

    public static IEnumerable<Wait> ExecuteAsCoroutine(Action? action, float delay)
    {
        if (delay > ShortestDelay)
        {
            yield return Wait.Seconds(delay);
        }
        action?.Invoke();
    }

    protected override void OnCreated() => Host.Keep();

    protected override void OnFrame()
    {
        // What a task adds runs in the same pass. A task that fails stops none of the others.
        for (int i = 0; i < m_tasks.Count; i++)
        {
            Guard.Run(m_tasks[i], this, "task");
        }
        m_tasks.Clear();
    }

    private sealed class Holder
    {
        public CoroutineExecuter Executer { get; } = new SceneObject("Executer").Add<CoroutineExecuter>();
    }
}

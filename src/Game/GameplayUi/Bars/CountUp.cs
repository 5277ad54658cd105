namespace TavinWendle;

/// <summary>Lets a label count to a new value, the larger the value the larger the steps. A newer value ends the count to an older one.</summary>
internal sealed class CountUp
{
    private int m_runs;

    /// <summary>Before the label shows something else.</summary>
    public void Stop() => m_runs++;

    public void Run(Component label, int from, int to, float delay, Action<int> show)
    {
        float slowness = to > 0 ? (from != 0 ? from * 100f : 100) / to : 0;
        int step = to > 0 ? (int)MathF.Ceiling(to / slowness) : 0;
        float pause = to > 0 ? slowness * 0.03f * step / to : 0;
        int shown = from;
        int run = ++m_runs;
        Tweens.After(delay, Tick);

        void Tick()
        {
            if (!label.Exists() || shown < 0 || run != m_runs)
            {
                return;
            }
            shown = Math.Min(shown + step, to);
            show(shown);
            if (shown < to)
            {
                Tweens.After(pause, Tick);
            }
        }
    }
}

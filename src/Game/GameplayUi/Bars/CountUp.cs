namespace TavinWendle;

/// <summary>Lets a label count to a new value, the larger the value the larger the steps.</summary>
internal static class CountUp
{
    public static void Run(Component label, int from, int to, float delay, Action<int> show)
    {
        float slowness = to > 0 ? (from != 0 ? from * 100f : 100) / to : 0;
        int step = to > 0 ? (int)MathF.Ceiling(to / slowness) : 0;
        float pause = to > 0 ? slowness * 0.03f * step / to : 0;
        int shown = from;
        Tweens.After(delay, Tick);

        void Tick()
        {
            if (!label.Exists() || shown < 0)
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

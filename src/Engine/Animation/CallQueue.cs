namespace TavinWendle.Engine;

/// <summary>Operations that clips and states name. They run when the pose stands, so that they may change anything.</summary>
internal sealed class CallQueue
{
    private readonly List<(string Operation, string? Argument)> m_calls = [];

    public void Add(string? operation, string? argument = null)
    {
        if (operation is not null)
        {
            m_calls.Add((operation, argument));
        }
    }

    /// <summary>Events from the old time on and before the new one; the very end of a clip counts with its round.</summary>
    public void AddEvents(AnimationClip clip, double from, double to)
    {
        double length = clip.Length;
        int first = length > 0 ? (int)(from / length) : 0;
        int last = length > 0 ? (int)(to / length) : 0;
        for (int round = first; round <= last; round++)
        {
            foreach (ClipEvent one in clip.Events)
            {
                double at = round * length + one.At;
                if (one.At >= length ? at > from && at <= to : at >= from && at < to)
                {
                    Add(one.Operation, one.Argument);
                }
            }
        }
    }

    public void Run(SceneObject host)
    {
        if (m_calls.Count == 0)
        {
            return;
        }
        (string Operation, string? Argument)[] calls = [.. m_calls];
        m_calls.Clear();
        foreach ((string operation, string? argument) in calls)
        {
            if (host.Exists())
            {
                host.Send(operation, argument);
            }
        }
    }
}

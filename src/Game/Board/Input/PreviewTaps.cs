namespace TavinWendle;

/// <summary>While a level loads, its field is to be seen already, and who can't wait taps the cells of his first pieces. The field hears of them once it is there.</summary>
internal sealed class PreviewTaps
{
    /// <summary>Whoever taps on and on means the last ones.</summary>
    private const int Most = 2;
    private const double LongestWait = 3;

    private readonly Queue<(Vector2 Pixel, double Time)> m_all = [];

    /// <summary>Once a frame, while the picture of the field is shown.</summary>
    public void Watch()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Began } touch, ..])
        {
            m_all.Enqueue((touch.Position, Input.DecidedAt));
            if (m_all.Count > Most)
            {
                m_all.Dequeue();
            }
        }
    }

    public IEnumerable<(Vector2 Pixel, double Time)> Take()
    {
        while (m_all.TryDequeue(out (Vector2 Pixel, double Time) tap))
        {
            if (Clock.RealTime - tap.Time < LongestWait)
            {
                yield return tap;
            }
        }
    }
}

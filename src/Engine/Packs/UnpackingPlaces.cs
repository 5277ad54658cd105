namespace TavinWendle.Engine;

/// <summary>
/// So many can work in the background at once. Who comes last gets the next free place: a land that was just opened asks for
/// all its sheets, and then somebody wants to see the loading screen.
/// </summary>
internal sealed class UnpackingPlaces(int count)
{
    private readonly Stack<Action> m_waiting = new();
    private int m_free = count;

    /// <summary>Runs the work once there is a place, which it must leave in the end.</summary>
    public void Take(Action work)
    {
        lock (m_waiting)
        {
            if (m_free == 0)
            {
                m_waiting.Push(work);
                return;
            }
            m_free--;
        }
        Begin(work);
    }

    public void Leave()
    {
        Action? next;
        lock (m_waiting)
        {
            if (!m_waiting.TryPop(out next))
            {
                m_free++;
                return;
            }
        }
        Begin(next);
    }

    private static void Begin(Action work) => ThreadPool.QueueUserWorkItem(static work => work(), work, preferLocal: false);
}

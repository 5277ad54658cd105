using System.Text;

namespace TavinWendle;

/// <summary>
/// Tells the game's parts what happened. A message is heard at once: by the handlers of its exact class,
/// first those of high priority, then normal, then low, and last by those who hear everything.
/// </summary>
public sealed class EventDispatcher
{
    private static readonly ListnerPriority[] s_priorities = [ListnerPriority.High, ListnerPriority.Normal, ListnerPriority.Low];

    private readonly SimpleEventDispatcher[] m_dispatchers = [new(), new(), new()];
    private readonly List<IBroadcastEventListner> m_broadcastListners = [];

    public EventDispatcher() => LeakWatcher.Watch(this);

    public static EventDispatcher Instance => RunningGame.Single<EventDispatcher>();

    /// <summary>Forgets the bus with all who listen.</summary>
    public static void Destroy() => RunningGame.ForgetSingle<EventDispatcher>();

    public void AddListener<T>(EventDelegate<T> del, ListnerPriority priority = ListnerPriority.Normal) where T : GameEvent =>
        m_dispatchers[(int)priority].AddListener(del);

    public void RemoveListener<T>(EventDelegate<T> del, ListnerPriority priority = ListnerPriority.Normal) where T : GameEvent =>
        m_dispatchers[(int)priority].RemoveListener(del);

    public void Raise(GameEvent e)
    {
        foreach (SimpleEventDispatcher dispatcher in m_dispatchers)
        {
            dispatcher.Raise(e);
        }
        if (m_broadcastListners.Count > 0)
        {
            BroadcastEvent broadcast = new() { Event = e };
            for (int i = 0; i < m_broadcastListners.Count; i++)
            {
                m_broadcastListners[i].OnBroadcastEvent(broadcast);
            }
        }
    }

    public void AddBroadcastListner(IBroadcastEventListner listner)
    {
        if (m_broadcastListners.Contains(listner))
        {
            Log.Error("AddBroadcastListner: duplicate entry!");
            return;
        }
        m_broadcastListners.Add(listner);
    }

    public void RemoveBroadcastListner(IBroadcastEventListner listner) => m_broadcastListners.Remove(listner);

    /// <summary>Who hears what, for a look while searching a fault.</summary>
    public override string ToString()
    {
        StringBuilder text = new();
        foreach (ListnerPriority priority in s_priorities)
        {
            text.Append($"\n{priority}:\n{m_dispatchers[(int)priority]}");
        }
        return text.ToString();
    }
}

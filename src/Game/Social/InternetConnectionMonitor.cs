using TavinWendle;

namespace SocialModule;

public enum InternetConnectionState
{
    Unknown = 0,
    Available = 1,
    NotAvailable = 2,
}

/// <summary>The connection was lost, or is back.</summary>
public sealed class InternetConnectionStateChangedEvent : GameEvent
{
    public InternetConnectionState CurrentState;
}

/// <summary>Looks once a second whether the backend can be reached, and tells of each change.</summary>
public sealed class InternetConnectionMonitor
{
    private const float CHECK_INTERVAL = 1;

    private readonly Func<bool> m_checkFunction;
    private InternetConnectionState m_state;

    private InternetConnectionMonitor(Func<bool> checkFunction)
    {
        m_checkFunction = checkFunction;
        Tweens.Sequence().Then(Check).Delay(CHECK_INTERVAL).Loops(Tween.Endless);
    }

    public static bool IsRunning => RunningGame.Single<Holder>().Monitor is not null;

    /// <summary>There is one for the whole run.</summary>
    public static void Run(Func<bool> checkFunction)
    {
        Holder holder = RunningGame.Single<Holder>();
        if (holder.Monitor is not null)
        {
            Log.Error("InternetConnectionMonitor: Run: Already runned!");
            return;
        }
        holder.Monitor = new InternetConnectionMonitor(checkFunction);
    }

    /// <summary>The first look tells nobody anything.</summary>
    private void Check()
    {
        InternetConnectionState before = m_state;
        m_state = m_checkFunction() ? InternetConnectionState.Available : InternetConnectionState.NotAvailable;
        if (before != InternetConnectionState.Unknown && before != m_state)
        {
            Log.Info($"InternetConnectionMonitor: State changed: {before} => {m_state}");
            EventDispatcher.Instance.Raise(new InternetConnectionStateChangedEvent { CurrentState = m_state });
        }
    }

    private sealed class Holder
    {
        public InternetConnectionMonitor? Monitor { get; set; }
    }
}

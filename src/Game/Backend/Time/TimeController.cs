namespace TavinWendle;

public delegate void ServerUtcNowCallback(bool isOk, DateTime serverUtcDateTime);

/// <summary>
/// Knows the time of the device and of the backend. Every answer of the backend brings its time along; for a minute
/// it is reckoned on from there, then the backend is asked.
/// </summary>
public sealed class TimeController
{
    public const int SECONDS_IN_DAY = 86400;

    private const double ServerTimeExpirationTimeout = 60;
    private const int TimeRequestTimeout = 10;

    private readonly List<ServerUtcNowCallback> m_pendingRequests = [];
    private DateTime m_lastRecievedServerUtcTime;
    private DateTime m_deviceUtcTimeWhenRecievedServerTime;
    private bool m_isTimeRequestInProgress;

    public TimeController() => LeakWatcher.Watch(this);

    public static TimeController Instance => RunningGame.Single<TimeController>();

    public DateTime UtcNow => Clock.UtcNow;

    public DateTime LocalNow => Clock.LocalNow;

    /// <summary>The last time heard is too old to reckon from.</summary>
    public bool IsServerTimeExpired => SinceServerTime.TotalSeconds > ServerTimeExpirationTimeout;

    private TimeSpan SinceServerTime => UtcNow - m_deviceUtcTimeWhenRecievedServerTime;

    /// <summary>Every answer of the backend comes by here before its own receiver hears of it.</summary>
    public void ServerTimeRecieved(DateTime serverUtcTime)
    {
        m_lastRecievedServerUtcTime = serverUtcTime;
        m_deviceUtcTimeWhenRecievedServerTime = UtcNow;
        try
        {
            EventDispatcher.Instance.Raise(new ServerTimeRecievedEvent(serverUtcTime));
        }
        catch (Exception error)
        {
            Log.Error($"somebody failed on hearing the time: {error}", nameof(TimeController));
        }
    }

    public bool TryGetServerTimeWithoutServer(out DateTime result)
    {
        bool isKnown = !IsServerTimeExpired;
        result = isKnown
            ? UtcNow.AddRoundedSeconds((m_lastRecievedServerUtcTime - m_deviceUtcTimeWhenRecievedServerTime).TotalSeconds)
            : DateTime.MinValue;
        return isKnown;
    }

    /// <summary>Calls back with the backend's time: at once if it is known, else when the backend has answered.</summary>
    public void GetServerUtcNow(ServerUtcNowCallback callback)
    {
        if (TryGetServerTimeWithoutServer(out DateTime now))
        {
            callback(true, now);
        }
        else if (!NetworkUtils.Instance.CheckInternetConnection())
        {
            callback(false, DateTime.MinValue);
        }
        else
        {
            m_pendingRequests.Add(callback);
            if (!m_isTimeRequestInProgress)
            {
                m_isTimeRequestInProgress = true;
                NetworkUtils.Instance.RequestToBackend("tools/time", null, null, OnTimeAnswered, TimeRequestTimeout, RequestMethod.Get);
            }
        }
    }

    private void OnTimeAnswered(BackendResponse response)
    {
        DateTime answer = response.IsOk ? m_lastRecievedServerUtcTime : DateTime.MinValue;

        // Whoever asks again from inside an answer is answered in this round too.
        for (int i = 0; i < m_pendingRequests.Count; i++)
        {
            try
            {
                m_pendingRequests[i](response.IsOk, answer);
            }
            catch (Exception error)
            {
                Log.Error($"somebody failed on hearing the time: {error}", nameof(TimeController));
            }
        }
        m_pendingRequests.Clear();
        m_isTimeRequestInProgress = false;
    }
}

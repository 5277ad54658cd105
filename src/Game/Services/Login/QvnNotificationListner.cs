/*
 * Turns the notifications that end a sign-in, connect or profile screen into callbacks. Each
 * listener keeps its callbacks and a ScreenAnswer in a State that belongs to the running game.
 * Process stores the callbacks and starts observing, and the caller opens the screen after that.
 * The first answer stops the observing, clears the callbacks and only then calls the fitting one.
 * ScreenAnswer knows the names to observe and reads the error out of an answer.
 */
using System.Text.Json;
using QVNSDK;

namespace TavinWendle;

/// <summary>Hears how the sign-in screen ended. The first answer counts.</summary>
public static class QvnNotificationListnerRaveLogin
{
    private static State Waiting => RunningGame.Single<State>();

    public static void Process(Action onOk, Action<string?> onError, Action onCancel)
    {
        // A second call before an answer overwrites these, and the earlier callbacks are then not
        // called.
        Waiting.OnOk = onOk;
        Waiting.OnError = onError;
        Waiting.OnCancel = onCancel;
        Waiting.Screen.Observe();
    }

    /// <summary>
    /// Leaves the callbacks stored; ResetCallbacks drops them.
    /// </summary>
    public static void RemoveObservers() => Waiting.Screen.Forget();

    public static void ResetCallbacks() => (Waiting.OnOk, Waiting.OnError, Waiting.OnCancel) = (null, null, null);

    private static void OnOk(string arg) => End(Waiting.OnOk);

    private static void OnError(string arg)
    {
        // Kept in a local because End clears the stored callbacks before it runs the lambda, which
        // would otherwise find null and tell nobody.
        Action<string?>? onError = Waiting.OnError;
        End(() => onError?.Invoke(Waiting.Screen.ErrorOf(arg)));
    }

    private static void OnCancel(string arg) => End(Waiting.OnCancel);

    private static void End(Action? callback)
    {
        // Cleaning up comes before the call, so a callback that starts another sign-in keeps the
        // observers and callbacks it has just set.
        RemoveObservers();
        ResetCallbacks();
        callback?.Invoke();
    }

    private sealed class State
    {
        /// <summary>
        /// Two kinds of failure share OnError; whichever comes first also unhooks the other names.
        /// </summary>
        public ScreenAnswer Screen { get; } = new(
            nameof(QvnNotificationListnerRaveLogin),
            (QvnNotificationListnerRaveLogin.OnOk, qvnCommon.QVN_RAVE_SIGN_IN_SUCCEEDED),
            (QvnNotificationListnerRaveLogin.OnError, qvnCommon.QVN_RAVE_SIGN_IN_FAILED_WITH_ERROR),
            (QvnNotificationListnerRaveLogin.OnError, qvnCommon.QVN_RAVE_USER_LOGIN_ERROR),
            (QvnNotificationListnerRaveLogin.OnCancel, qvnCommon.QVN_RAVE_SIGN_IN_CANCELLED));

        public Action? OnOk { get; set; }
        public Action<string?>? OnError { get; set; }
        public Action? OnCancel { get; set; }
    }
}

/// <summary>Hears whether the account was joined with the network of friends.</summary>
public static class QvnNotificationListnerFacebookConnect
{
    private static State Waiting => RunningGame.Single<State>();

    /// <summary>Without an error it has worked.</summary>
    public static void Process(Action<string?> onComplete)
    {
        Waiting.OnComplete = onComplete;
        Waiting.Screen.Observe();
    }

    public static void RemoveObservers() => Waiting.Screen.Forget();

    private static void OnCallback(string arg)
    {
        RemoveObservers();
        Action<string?>? onComplete = Waiting.OnComplete;
        // Cleared before the call, so that a callback may call Process again without losing its
        // new one.
        Waiting.OnComplete = null;
        onComplete?.Invoke(Waiting.Screen.ErrorOf(arg));
    }

    private sealed class State
    {
        /// <summary>
        /// One notification tells of success and failure alike; only ErrorOf keeps them apart.
        /// </summary>
        public ScreenAnswer Screen { get; } = new(nameof(QvnNotificationListnerFacebookConnect), (OnCallback, "QVN_RAVE_FACEBOOK_CONNECT"));
        public Action<string?>? OnComplete { get; set; }
    }
}

/// <summary>Hears that the profile screen was closed, however it ended.</summary>
public static class QvnNotificationListnerManageProfile
{
    private static State Waiting => RunningGame.Single<State>();

    public static void Process(Action onComplete)
    {
        Waiting.OnComplete = onComplete;
        Waiting.Screen.Observe();
    }

    public static void RemoveObservers() => Waiting.Screen.Forget();

    private static void OnCallback(string arg)
    {
        RemoveObservers();
        Action? onComplete = Waiting.OnComplete;
        Waiting.OnComplete = null;
        onComplete?.Invoke();
    }

    private sealed class State
    {
        /// <summary>
        /// All three endings lead to the same handler, which ignores the argument.
        /// </summary>
        public ScreenAnswer Screen { get; } = new(
            nameof(QvnNotificationListnerManageProfile),
            (OnCallback, qvnCommon.QVN_RAVE_PROFILE_FAILED_WITH_ERROR),
            (OnCallback, qvnCommon.QVN_RAVE_PROFILE_SUCCEEDED),
            (OnCallback, qvnCommon.QVN_RAVE_PROFILE_CANCELLED));

        public Action? OnComplete { get; set; }
    }
}

/// <summary>The notifications with which a screen of the device can end.</summary>
internal sealed class ScreenAnswer(string owner, params (NotificationHandler Handler, string Name)[] endings)
{
    /// <summary>
    /// True from Observe to Forget. It only serves the log: a second Observe complains but still
    /// adds its observers.
    /// </summary>
    private bool m_inProgress;

    /// <summary>The error that an answer carries, or nothing. What can't be read counts as a whole.</summary>
    public string? ErrorOf(string arg)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(arg);
            // {"error":"x"} gives x, while {} or a JSON array gives null. An error that is JSON
            // null becomes an empty string, so callers have to test for both. Text that is no JSON
            // comes back unchanged from the catch.
            return document.RootElement.ValueKind == JsonValueKind.Object && document.RootElement.TryGetProperty("error", out JsonElement error)
                ? $"{error}" : null;
        }
        catch (JsonException)
        {
            return arg;
        }
    }

    public void Observe()
    {
        if (m_inProgress)
        {
            Log.Error($"{owner}: Listner added, but previous one still active!");
        }
        foreach ((NotificationHandler handler, string name) in endings)
        {
            NotificationCenter.Instance.AddObserver(handler, name);
        }
        m_inProgress = true;
    }

    public void Forget()
    {
        // Removes every name, not only the one that answered, since a screen ends in just one of
        // these ways.
        foreach ((NotificationHandler handler, string name) in endings)
        {
            NotificationCenter.Instance.RemoveObserver(handler, name);
        }
        m_inProgress = false;
    }
}

/*
 * Carries notifications from the device to the game's handlers. A JSON message is split into a
 * name and an argument text, and the handlers registered under that name run in the order they
 * were added. The dictionary of handler sets also decides what the device is told: the first
 * handler for a name registers it there, and the removal of the last one withdraws it. A message
 * for a name without handlers is logged and dropped.
 */
using System.Text;
using System.Text.Json;
using TavinWendle;
using TavinWendle.Engine;

namespace QVNSDK;

/// <summary>Takes the argument text of a notification.</summary>
public delegate void NotificationHandler(string arg);

/// <summary>Gives the device's named notifications to whoever observes their names.</summary>
public sealed class NotificationCenter
{
    public const string QVN_NOTIFICATION_APP_RESUME = "QVN_APP_RESUME";
    public const string QVN_NOTIFICATION_APP_PAUSE = "QVN_APP_PAUSE";
    public const string QVN_NOTIFICATION_APP_STOP = "QVN_APP_STOP";

    private const string Device = "com.quorvanegames.qvnplinthandroid.NotificationCenterPlinthWrapper";
    private const string Receipt = "NOTIFICATION_PURCHASE_SUCCEEDED_WITH_RECEIPT";

    public static NotificationCenter Instance => RunningGame.Single<NotificationCenter>();

    /// <summary>
    /// A name is kept here while it has at least one handler, so an entry means that the device was
    /// told of it.
    /// </summary>
    internal Dictionary<string, NotificationHandlerSet> HandlerSetPerNotification { get; } = [];

    /// <summary>The device hears of a name when it gets its first handler.</summary>
    public void AddObserver(NotificationHandler handler, string notificationName)
    {
        if (!HandlerSetPerNotification.TryGetValue(notificationName, out NotificationHandlerSet? handlers))
        {
            DeviceBridge.Call(Device, "AddObserver", notificationName);
            HandlerSetPerNotification[notificationName] = handlers = new NotificationHandlerSet();
        }
        // Delegates are equal when target and method are equal, so adding the same method twice
        // still gives one call per notification.
        if (!handlers.HandlerList.Contains(handler))
        {
            handlers.AddHandler(handler);
        }
    }

    public void RemoveObserver(NotificationHandler handler, string notificationName)
    {
        if (!HandlerSetHasObserver(handler, notificationName))
        {
            return;
        }
        NotificationHandlerSet handlers = HandlerSetPerNotification[notificationName];
        handlers.RemoveHandler(handler);
        if (handlers.IsEmpty)
        {
            DeviceBridge.Call(Device, "RemoveObserver", notificationName);
            HandlerSetPerNotification.Remove(notificationName);
        }
    }

    public bool HandlerSetHasObserver(NotificationHandler handler, string notificationName) =>
        HandlerSetPerNotification.TryGetValue(notificationName, out NotificationHandlerSet? handlers) && handlers.HandlerList.Contains(handler);

    public void RaiseNativeMessageToHandlerSet(string message)
    {
        (string? name, string arg) = GetStringAndArgFromJson(message);
        if (name is not null && HandlerSetPerNotification.TryGetValue(name, out NotificationHandlerSet? handlers))
        {
            handlers.RaiseAllHandlers(arg);
            return;
        }
        Log.Info($"NotificationCenter. Notification: \"{name}\" does not have an observer added yet. This notification is going to be cleared.");
    }

    internal static (string? Name, string Arg) GetStringAndArgFromJson(string message)
    {
        using JsonDocument document = JsonDocument.Parse(message);
        string name = TextOf(document.RootElement, "name");
        string arg = TextOf(document.RootElement, "arg");
        // An argument that is an object isn't a string and arrives here as empty text, so it is
        // cut from the raw message: {"name":"a","arg":{"n":1}} gives {"n":1}. With no object
        // either, the argument stays empty.
        if (arg.Length == 0)
        {
            arg = JsonHelper.GetJsonObject(message, "arg") ?? "";
        }
        else if (name == Receipt)
        {
            // Handlers of this one notification get the decoded receipt; text that isn't Base64
            // throws.
            arg = Encoding.UTF8.GetString(Convert.FromBase64String(arg));
        }
        // An empty or missing name becomes null, which the caller logs instead of looking up.
        return (name.Length == 0 ? null : name, arg);
    }

    /// <summary>
    /// A missing member and one that isn't a string both give empty text, so the caller needs no
    /// null check.
    /// </summary>
    private static string TextOf(JsonElement message, string member) =>
        message.TryGetProperty(member, out JsonElement value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";
}

/// <summary>The handlers of one notification, in the order in which they came.</summary>
public sealed class NotificationHandlerSet
{
    private readonly List<NotificationHandler> m_handlerList = [];

    public IReadOnlyList<NotificationHandler> HandlerList => m_handlerList;

    public bool IsEmpty => m_handlerList.Count == 0;

    public void AddHandler(NotificationHandler h) => m_handlerList.Add(h);

    public void RemoveHandler(NotificationHandler h) => m_handlerList.Remove(h);

    /// <summary>A handler may remove itself while it runs; a failure stops none of the others.</summary>
    public void RaiseAllHandlers(string arg)
    {
        // The copy fixes who is called: a handler removed during the round is still called in it,
        // and one added waits for the next notification.
        foreach (NotificationHandler handler in m_handlerList.ToArray())
        {
            try
            {
                handler(arg);
            }
            catch (Exception error)
            {
                Log.Error($"HandlerSet:  Raise.  Handler threw: {error}");
            }
        }
    }
}

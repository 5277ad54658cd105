using System.Text.Json;

namespace TavinWendle;

/// <summary>Keeps what the device has to tell until the game asks for it, so nothing is answered inside a call.</summary>
internal sealed class DeviceNotifications
{
    private readonly Queue<string> m_waiting = new();
    private readonly Queue<(string Receiver, string Operation, string Text)> m_messages = new();
    private string? m_receiver;

    /// <summary>The game wants to hear of this name from now on.</summary>
    public event Action<string>? Wanted;

    public void Send(string name, string arg = "") =>
        m_waiting.Enqueue(JsonSerializer.Serialize(new Dictionary<string, string> { ["name"] = name, ["arg"] = arg }));

    /// <summary>For those who have named an object and an operation to hear the answer.</summary>
    public void SendTo(string receiver, string operation, string text) => m_messages.Enqueue((receiver, operation, text));

    public void AddObserver(string name) => Wanted?.Invoke(name);

    public void RemoveObserver(string name)
    {
    }

    public void setPlinthMessageHandlerObjectName(string name) => m_receiver = name;

    public bool FlushNotificationQueue()
    {
        bool any = m_waiting.Count > 0;
        for (int count = m_waiting.Count; count > 0; count--)
        {
            string message = m_waiting.Dequeue();
            if (m_receiver is not null)
            {
                Scene.Find(m_receiver)?.Send("HandleNativeMessage", message);
            }
        }
        return any;
    }

    public bool FlushMessageQueue()
    {
        bool any = m_messages.Count > 0;
        for (int count = m_messages.Count; count > 0; count--)
        {
            (string receiver, string operation, string text) = m_messages.Dequeue();
            Scene.Find(receiver)?.Send(operation, text);
        }
        return any;
    }
}

using TavinWendle;
using TavinWendle.Engine;

namespace QVNSDK;

/// <summary>Asks the device once a frame for its waiting notifications; it sends them here by the name of this object.</summary>
public sealed class PlinthMessageHandler : Component
{
    private const string NotificationQueue = "com.quorvanegames.qvnplinthandroid.NotificationQueueRunner";
    private const string MessageQueue = "com.quorvanegames.qvnplinthandroid.PlinthMessageQueueRunner";

    public void HandleNativeMessage(string message) => NotificationCenter.Instance.RaiseNativeMessageToHandlerSet(message);

    protected override void OnStarted() => DeviceBridge.Call(NotificationQueue, "setPlinthMessageHandlerObjectName", Host.Name);

    protected override void OnFrame()
    {
        DeviceBridge.Call(NotificationQueue, "FlushNotificationQueue");
        DeviceBridge.Call(MessageQueue, "FlushMessageQueue");
    }
}

/*
 * Schedules and cancels notifications by handing each request to a wrapper class on the device.
 * Nothing is remembered here, so a caller who wants to cancel later must keep the id himself.
 */
using TavinWendle;

namespace QVNSDK;

/// <summary>Reminders by the publisher's own list.</summary>
public static class qvnLocalNotificationManager
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnLocalNotificationManagerPlinthWrapper";

    public static void cancelNotification(long notificationId) => DeviceBridge.Call(Device, "cancelNotification", notificationId);

    /// <summary>
    /// The id to replace stands before the time, and both are long, so the compiler doesn't catch
    /// them swapped. The shorter overload sends no id at all.
    /// </summary>
    public static long scheduleNotification(
        string title, string content, int iconResourceId, long replaceNotificationId, long epochTimeInMilliseconds, bool autoDismiss) =>
        DeviceBridge.Call<long>(
            Device, "scheduleNotification", title, content, iconResourceId, replaceNotificationId, epochTimeInMilliseconds, autoDismiss);

    public static long scheduleNotification(string title, string content, int iconResourceId, long epochTimeInMilliseconds, bool autoDismiss) =>
        DeviceBridge.Call<long>(Device, "scheduleNotification", title, content, iconResourceId, epochTimeInMilliseconds, autoDismiss);
}

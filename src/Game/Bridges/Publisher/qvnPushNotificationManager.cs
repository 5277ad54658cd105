namespace QVNSDK;

/// <summary>Push notifications are for other platforms: asking for them fails at once.</summary>
public static class qvnPushNotificationManager
{
    public static void registerForPushNotifications() => throw new NotImplementedException();

    public static void setIconBadgeNumber(int badgeNumber) => throw new NotImplementedException();
}

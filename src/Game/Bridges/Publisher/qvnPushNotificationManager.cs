namespace QVNSDK;

/// <summary>No phone, no push notifications.</summary>
public static class qvnPushNotificationManager
{
    public static void registerForPushNotifications() => throw new NotImplementedException();

    public static void setIconBadgeNumber(int badgeNumber) => throw new NotImplementedException();
}

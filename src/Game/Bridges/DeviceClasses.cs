namespace TavinWendle;

/// <summary>The game's own classes behind the device seam, by the names that it calls them by.</summary>
internal static class DeviceClasses
{
    private const string Publisher = "com.quorvanegames.qvnplinthandroid.";

    public static Dictionary<string, object> All()
    {
        DeviceNotifications notifications = new();
        SocialAccount account = new(notifications);
        SocialPlatform platform = new(account, notifications);
        PublisherDesk publisher = new(notifications);
        return new Dictionary<string, object>
        {
            [Publisher + "NotificationCenterPlinthWrapper"] = notifications,
            [Publisher + "NotificationQueueRunner"] = notifications,
            [Publisher + "PlinthMessageQueueRunner"] = notifications,
            [Publisher + "qvnManagerPlinthWrapper"] = publisher,
            [Publisher + "qvnAgeGatePlinthWrapper"] = publisher,
            [Publisher + "qvnRatingPlinthWrapper"] = publisher,
            [Publisher + "qvnDiskUtilsPlinthWrapper"] = publisher,
            [Publisher + "qvnSettingsPlinthWrapper"] = new PublisherSettings(),
            [Publisher + "qvnLocalNotificationManagerPlinthWrapper"] = RunningGame.Single<ReminderList>(),
            [Publisher + "qvnReportingPlinthWrapper"] = platform,
            [Publisher + "qvnUtilsPlinthWrapper"] = new DeviceNumber(),
            [Publisher + "qvnGameReportingPlinthWrapper"] = new EventDiary(publisher),
            [Publisher + "qvnRavePlinthWrapper"] = account,
            [Publisher + "qvnRavePlinthWrapperTavinWendle"] = account,
            [Publisher + "CustomRaveSocialStatics"] = platform,
            ["co.ravesocial.plinth.QuorvaneStatics"] = platform,
            [Publisher + "qvnPurchasePlinthWrapper"] = new VillageStore(notifications),
            ["com.quorvanegames.adverts.RewardedVideo"] = new VillageTheatre(),
            ["com.quorvanegames.achievements.AchievementBoard"] = new AchievementBoard(),
            [Publisher + "localNotificationsHack.LocalNotificationHelper"] = RunningGame.Single<ReminderList>(),
            ["tarnwick.core.common.FileSharer"] = new SharedFolder(),
            ["tarnwick.core.common.NativeTools"] = RunningGame.Single<ReminderList>(),
        };
    }
}

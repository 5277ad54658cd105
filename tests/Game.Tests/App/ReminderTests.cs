namespace TavinWendle.Tests.App;

public class ReminderTests
{
    [Fact]
    public void All_old_reminders_go_though_the_device_fails()
    {
        using HeadlessGame game = new();
        List<object?> cancelled = [];
        DeviceBridge.Recorder = (string _, string method, object?[] arguments, out object? result) =>
        {
            result = null;
            if (method != "cancelNotification")
            {
                return true;
            }
            cancelled.Add(arguments[0]);
            throw new InvalidOperationException("the device is busy");
        };
        Config.UserManager.Instance.SetValue(UMFields.SCHEDULE_KEY, "12__34_x");

        LocalNotificationsController.UnscheduleAll();

        Assert.Equal([12L, 34L], cancelled);
        Assert.False(Config.UserManager.Instance.IsValueExists(UMFields.SCHEDULE_KEY));
    }
}

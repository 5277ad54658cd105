using Config;

namespace TavinWendle;

/// <summary>Where the reminder manager is registered.</summary>
public sealed class NotificationReminderService : ZQService<NotificationReminderService, NotificationReminderManager>
{
    public static NotificationReminderManager? Current => Instance.Manager;
}

/// <summary>Could ask the player to switch reminders on. Its rule says that it never does by itself.</summary>
public class NotificationReminderManager
{
    public void Show()
    {
        if (Check())
        {
            ShowWindow();
        }
    }

    public virtual void ShowWindow() => StandardDialogsFactory.ShowWithTitleMessageAndTwoButtons(
        Translate("dialog.notificationsReminder.title"), Translate("dialog.notificationsReminder.message"),
        Translate("dialog.notificationsReminder.button.ok"), Translate("dialog.notificationsReminder.button.later"),
        static () => UserManager.Instance.SetValue(UMFields.NOTIFICATION, true), null);

    public virtual bool Check() => false;
}

using System.Globalization;
using System.Text;

namespace TavinWendle;

/// <summary>
/// Reminders while the game is minimised: when one is due, the window's title tells it. Nobody is woken at night.
/// </summary>
public sealed class ReminderList
{
    private const int NightBegins = 22;
    private const int MorningBegins = 10;
    private const int TestDaySeconds = 15;
    private const int DaySeconds = 86400;

    private readonly List<Reminder> m_due = [];
    private readonly List<Row> m_rows = [];
    private long m_lastId;

    /// <summary>The reminders that are due by now, taken off the list.</summary>
    public IReadOnlyList<string> TakeDue(DateTime now)
    {
        string[] texts = [.. m_due.Where(reminder => reminder.At <= now).OrderBy(static reminder => reminder.At).Select(static reminder => reminder.Text)];
        m_due.RemoveAll(reminder => reminder.At <= now);
        return texts;
    }

    public void Init(string list)
    {
        m_rows.Clear();
        foreach (string row in list.Split("@@@@@"))
        {
            string[] fields = row.Split("@@@");
            if (fields.Length >= 5 && int.TryParse(fields[1], CultureInfo.InvariantCulture, out int delay))
            {
                m_rows.Add(new Row(fields[0], delay, Decode(fields[2]), Decode(fields[3]), fields[4] == "1"));
            }
            else
            {
                Log.Warning($"a reminder makes no sense: {row}");
            }
        }
    }

    public void ScheduleLifes(int seconds)
    {
        foreach (Row row in m_rows.Where(static row => row.Type == "Life"))
        {
            Add(row, seconds);
        }
    }

    public void ScheduleDays()
    {
        int seconds = 0;
        foreach (Row row in m_rows.Where(static row => row.Type != "Life"))
        {
            seconds += row.IsTest ? row.Delay / DaySeconds * TestDaySeconds : row.Delay;
            Add(row, seconds);
        }
    }

    public void UnscheduleAll() => m_due.Clear();

    public long scheduleNotification(
        string title, string content, int iconResourceId, long replaceNotificationId, long epochTimeInMilliseconds, bool autoDismiss)
    {
        cancelNotification(replaceNotificationId);
        return scheduleNotification(title, content, iconResourceId, epochTimeInMilliseconds, autoDismiss);
    }

    public long scheduleNotification(string title, string content, int iconResourceId, long epochTimeInMilliseconds, bool autoDismiss)
    {
        DateTime at = TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddMilliseconds(epochTimeInMilliseconds), Clock.Zone);
        m_due.Add(new Reminder(at, $"{title} {content}", ++m_lastId));
        return m_lastId;
    }

    public void cancelNotification(long notificationId) => m_due.RemoveAll(reminder => reminder.Id == notificationId);

    public bool IsLocalNotificationsEnabledAtAndroidLevel() => true;

    public void OpenAndroidNotificationsSettingPage()
    {
    }

    private void Add(Row row, int seconds)
    {
        DateTime at = Clock.LocalNow.AddSeconds(seconds);
        if (!row.IsTest && at.Hour >= NightBegins)
        {
            at = at.Date.AddDays(1).AddHours(MorningBegins);
        }
        else if (!row.IsTest && at.Hour < MorningBegins)
        {
            at = at.Date.AddHours(MorningBegins);
        }
        m_due.Add(new Reminder(at, $"{row.Title} {row.Message}"));
    }

    private static string Decode(string text) => Encoding.UTF8.GetString(Convert.FromBase64String(text));

    private sealed record Row(string Type, int Delay, string Title, string Message, bool IsTest);

    private sealed record Reminder(DateTime At, string Text, long? Id = null);
}

using Config;

namespace TavinWendle;

/// <summary>How long the pack for new players is still sold. It begins when the player first sees it, and goes on while the game is closed.</summary>
public sealed class StarterPackTimer
{
    private readonly TimeSpan m_delay;
    private DateTime m_then;

    public StarterPackTimer(TimeSpan delay)
    {
        m_delay = delay;
        Init();
    }

    /// <summary>The two largest units of the time that is left.</summary>
    public string Time
    {
        get
        {
            TimeSpan left = Update();
            return left.TotalDays > 1 ? Units((int)left.TotalDays, "day", left.Hours, "hour")
                : left.TotalHours >= 1 ? Units(left.Hours, "hour", left.Minutes, "minute")
                : Units(left.Minutes, "minute", left.Seconds, "second");
        }
    }

    private static Container Progress => UserManager.Instance;

    public void Init()
    {
        if (!Progress.IsValueExists(UMFields.STARTER_PACK_TIMESTAMP))
        {
            Progress.SetValue(UMFields.STARTER_PACK_TIMESTAMP, TimeController.Instance.UtcNow);
        }
        m_then = Progress.GetValue(UMFields.STARTER_PACK_TIMESTAMP);
    }

    /// <summary>The time that is left. Without any the offer ends.</summary>
    public TimeSpan Update()
    {
        TimeSpan left = m_delay - (TimeController.Instance.UtcNow - m_then);
        if (left <= TimeSpan.Zero && !Progress.IsValueExists(UMFields.STARTER_PACK_FINISH))
        {
            Finish();
        }
        return left;
    }

    public bool IsActive() =>
        !Progress.IsValueExists(UMFields.STARTER_PACK_FINISH) && Progress.IsValueExists(UMFields.STARTER_PACK_TIMESTAMP) && Update() > TimeSpan.Zero;

    /// <summary>For good.</summary>
    public void Finish() => Progress.SetValue(UMFields.STARTER_PACK_FINISH, true);

    /// <summary>The format takes days, hours, minutes and seconds.</summary>
    public string GetTime(string format)
    {
        TimeSpan left = Update();
        return string.Format(System.Globalization.CultureInfo.InvariantCulture, format, left.Days, left.Hours, left.Minutes, left.Seconds);
    }

    public static string Format(int value) => $"{value}";

    private static string Units(int large, string largeName, int small, string smallName) =>
        $"{Format(large)}{Name(largeName)} {Format(small)}{Name(smallName)} ";

    private static string Name(string unit) => Translate($"common.abbr.{unit}");
}

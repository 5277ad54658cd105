using System.Globalization;

namespace TavinWendle;

/// <summary>Says how much time is left, in its two largest units.</summary>
public class BaseTimerFormatter
{
    public virtual string Get(TimeSpan time)
    {
        string minute = Unit("minute");
        string second = Unit("second");
        return time.TotalDays >= 1 ? $"{time.Days}{Unit("day")} {Format(time.Hours)}{Unit("hour")} "
            : time.TotalHours >= 1 ? $"{Format(time.Hours)}{Unit("hour")} {Format(time.Minutes)}{minute} "
            : time.TotalMinutes >= 1 ? $"{Format(time.Minutes)}{minute} {Format(time.Seconds)}{second} "
            : time.TotalSeconds >= 1 ? $"{Format(time.Seconds)}{second} "
            : $"0{minute} 0{second} ";
    }

    public virtual string Format(int value) => value.ToString(value < 10 ? "00" : "0", CultureInfo.InvariantCulture);

    private static string Unit(string name) => Translate($"common.abbr.{name}");
}

namespace TavinWendle;

public static class DateTimeExtentions
{
    /// <summary>Midnight of the same day.</summary>
    public static DateTime TruncDateTimeToDays(this DateTime date) => new(date.Year, date.Month, date.Day);

    /// <summary>The start of the local day.</summary>
    public static DateTime ConvertUtcToLocalAndTruncDateTimeToDays(this DateTime utc)
    {
        DateTime local = DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Clock.Zone), DateTimeKind.Local);
        return local.AddHours(-local.Hour).AddMinutes(-local.Minute).AddSeconds(-local.Second).AddMilliseconds(-local.Millisecond);
    }

    /// <summary>Adds seconds, rounded to whole milliseconds. What would lie outside the calendar stays at its edge.</summary>
    public static DateTime AddRoundedSeconds(this DateTime date, double seconds)
    {
        TimeSpan added = TimeSpan.FromMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
        return added < DateTime.MinValue - date ? DateTime.SpecifyKind(DateTime.MinValue, date.Kind)
            : added > DateTime.MaxValue - date ? DateTime.SpecifyKind(DateTime.MaxValue, date.Kind)
            : date + added;
    }
}

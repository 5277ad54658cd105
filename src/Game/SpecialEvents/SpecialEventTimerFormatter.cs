using System.Globalization;

namespace TavinWendle;

/// <summary>The time until an event ends, in its two largest units, with room between them.</summary>
public sealed class SpecialEventTimerFormatter : BaseTimerFormatter
{
    public override string Get(TimeSpan time) => time switch
    {
        { Days: >= 1 } => $"{Format(time.Days)} {Unit("day")} {Format(time.Hours)} {Unit("hour")} ",
        { Hours: >= 1 } => $"{Format(time.Hours)} {Unit("hour")} {Format(time.Minutes)} {Unit("minute")} ",
        { Minutes: >= 1 } => $"{Format(time.Minutes)} {Unit("minute")} {Format(time.Seconds)} {Unit("second")} ",
        { Seconds: > 0 } => $"{Format(time.Seconds)} {Unit("second")} ",
        _ => $"0 {Unit("minute")} 0 {Unit("second")} ",
    };

    public override string Format(int value) => value.ToString(CultureInfo.InvariantCulture);

    private static string Unit(string name) => Translate($"eventgame.abbr.{name}");
}

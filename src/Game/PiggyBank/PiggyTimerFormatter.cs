namespace TavinWendle;

/// <summary>Writes what is left like a clock: 05:07, or 1:02:03 from an hour on.</summary>
public sealed class PiggyTimerFormatter : BaseTimerFormatter
{
    public override string Get(TimeSpan time) =>
        time.Hours < 1 ? $"{Format(time.Minutes)}:{Format(time.Seconds)}" : $"{time.Hours}:{Format(time.Minutes)}:{Format(time.Seconds)}";

    public override string Format(int value) => value < 10 ? $"0{value}" : $"{value}";
}

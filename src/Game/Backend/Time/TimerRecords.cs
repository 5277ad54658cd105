using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace TavinWendle;

/// <summary>A timer as it is kept in the progress.</summary>
public class ServerTimerDef
{
    public DateTime EndUtcTimeLocal { get; set; }
    public DateTime EndUtcTimeServer { get; set; }
    public string Name { get; set; } = "";
    public string? Payload { get; set; }
    public bool IsTriggered { get; set; }
    public bool IsValidated { get; set; }
    [JsonConverter(typeof(PointedNumberConverter))] public double DelayInSeconds { get; set; }
    public bool NoVaildation { get; set; }
}

public sealed class SegmentTimerDef : ServerTimerDef
{
    public bool SyncedWithServer { get; set; }
}

/// <summary>Whole numbers are written with ".0", as they always were.</summary>
internal sealed class PointedNumberConverter : JsonConverter<double>
{
    public override double Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.GetDouble();

    public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options)
    {
        string text = value.ToString("R", CultureInfo.InvariantCulture);
        writer.WriteRawValue(text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text);
    }
}

using System.Text.Json;
using System.Text.Json.Serialization;
using Config;

namespace TavinWendle;

/// <summary>A counter in JSON: {"_v":3}.</summary>
public sealed class ObscuredIntJsonConverter : JsonConverter<CounterInt>
{
    public override CounterInt Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        int value = 0;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool isValue = reader.ValueTextEquals("_v");
            reader.Read();
            if (isValue)
            {
                value = reader.GetInt32();
            }
            else
            {
                reader.Skip();
            }
        }
        return value;
    }

    public override void Write(Utf8JsonWriter writer, CounterInt value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteNumber("_v", value.Value);
        writer.WriteEndObject();
    }
}

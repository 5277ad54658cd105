using System.Text.Json;
using System.Text.Json.Serialization;
using Config;

namespace TavinWendle;

/// <summary>A price in JSON: {"Currency":1,"Amount":{"_v":25}}. In lists that people write, "Coin:25" says the same.</summary>
public sealed class PriceJsonConverter : JsonConverter<Price>
{
    public override Price Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.String)
        {
            return Price.Parse(reader.GetString()!);
        }
        StoredPrice stored = JsonSerializer.Deserialize<StoredPrice>(ref reader, options);
        return new Price(stored.Currency, stored.Amount);
    }

    public override void Write(Utf8JsonWriter writer, Price value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, new StoredPrice(value.Currency, value.Amount), options);

    private readonly record struct StoredPrice(CurrencyType Currency, CounterInt Amount);
}

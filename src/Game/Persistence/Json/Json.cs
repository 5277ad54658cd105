using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Unicode;

namespace TavinWendle;

/// <summary>
/// How the game writes and reads JSON. Some texts lie in places where double quotes are a nuisance,
/// so they are stored with single ones.
/// </summary>
public static class Json
{
    // Apostrophes inside words are written as references, so the exchange of quotes never meets them.
    public static readonly JsonSerializerOptions Options = new()
    {
        Encoder = JavaScriptEncoder.Create(UnicodeRanges.All),
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        Converters = { new ObscuredIntJsonConverter(), new PriceJsonConverter(), new ContainerJsonConverter() },
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    /// <summary>For people to read.</summary>
    public static string WriteIndented<T>(T value) => JsonSerializer.Serialize(value, new JsonSerializerOptions(Options) { WriteIndented = true });

    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options);

    public static string WriteWithSingleQuotes<T>(T value) => Write(value).Replace('"', '\'');

    public static T? ReadWithSingleQuotes<T>(string text) => Read<T>(text.Replace('\'', '"'));
}

using System.Text.Json;
using System.Text.Json.Serialization;
using Config;

namespace TavinWendle;

/// <summary>
/// A tree in JSON: {"_d":{...}} with an entry for each item. A leaf is {"_v":5,"_t":"Config.IntValue"}.
/// The text can come from outside, so only classes that saved trees may name are ever made.
/// </summary>
public sealed class ContainerJsonConverter : JsonConverter<Container>
{
    public override Container Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        using JsonDocument document = JsonDocument.ParseValue(ref reader);
        return ParseContainer(document.RootElement, options);
    }

    public override void Write(Utf8JsonWriter writer, Container value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteStartObject("_d");
        foreach ((string name, IConfigSerializableItem item) in value.ParamsDictionary)
        {
            writer.WritePropertyName(name);
            if (item is Container container)
            {
                Write(writer, container, options);
            }
            else
            {
                WriteLeaf(writer, item, options);
            }
        }
        writer.WriteEndObject();
        writer.WriteEndObject();
    }

    /// <summary>A new tree of these entries.</summary>
    public static Container ParseContainerFromJson(IEnumerable<KeyValuePair<string, JsonElement>> map, JsonSerializerOptions options)
    {
        Container tree = new();
        foreach ((string name, JsonElement entry) in map)
        {
            tree.ParamsDictionary.Add(name, entry.TryGetProperty("_d", out _) ? ParseContainer(entry, options) : ParseLeaf(name, entry, options));
        }
        return tree;
    }

    private static Container ParseContainer(JsonElement tree, JsonSerializerOptions options) => tree.TryGetProperty("_d", out JsonElement entries)
        ? ParseContainerFromJson(entries.EnumerateObject().Select(entry => KeyValuePair.Create(entry.Name, entry.Value)), options)
        : new Container();

    private static IConfigSerializableItem ParseLeaf(string name, JsonElement entry, JsonSerializerOptions options)
    {
        object leaf = Factory.CreateByHandlerType(FindClass(entry.GetProperty("_t").GetString()!));
        JsonElement value = entry.GetProperty("_v");
        Type held = ((IValueType)leaf).CurrentValueType;
        object? read = held == typeof(Type)
            ? value.GetString() is { Length: > 0 } typeName ? FindClass(typeName) : null
            : value.Deserialize(held, options);
        ((IValueSetable)leaf).SetValueObject(read);
        return (IConfigSerializableItem)leaf;
    }

    /// <summary>The name may be followed by a comma and the program's module.</summary>
    private static Type FindClass(string name) =>
        Factory.FindClass(name.Split(',')[0].Trim()) ?? throw new JsonException($"no class \"{name}\" may stand in a saved tree");

    private static void WriteLeaf(Utf8JsonWriter writer, IConfigSerializableItem item, JsonSerializerOptions options)
    {
        object? value = ((IGetValueAsObject)item).GetValueAsObject();
        writer.WriteStartObject();
        writer.WritePropertyName("_v");
        if (value is Type type)
        {
            writer.WriteStringValue(Factory.NameOf(type));
        }
        else
        {
            JsonSerializer.Serialize(writer, value, ((IValueType)item).CurrentValueType == typeof(Type) ? typeof(string) : ((IValueType)item).CurrentValueType, options);
        }
        writer.WriteString("_t", Factory.NameOf(item.GetType()));
        writer.WriteEndObject();
    }
}

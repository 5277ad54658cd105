using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Config;

namespace TavinWendle;

/// <summary>
/// A level left in the middle as text: JSON in Base64. The text can come from outside, so it may name no class but souls.
/// </summary>
public static class LevelSaveJson
{
    private static readonly JsonSerializerOptions s_options = new(Json.Options)
    {
        Converters = { new GridConverter<PieceType>(), new GridConverter<CellModifierType>(), new CellPointConverter(), new SoulConverter(), new SoulSaveConverter() },
    };

    public static string Write(LevelConfigSaveDef save) => Convert.ToBase64String(Encoding.UTF8.GetBytes(JsonSerializer.Serialize(save, s_options)));

    /// <summary>Nothing if the text is damaged.</summary>
    public static LevelConfigSaveDef? Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<LevelConfigSaveDef>(Convert.FromBase64String(text), s_options);
        }
        catch (Exception error) when (error is FormatException or JsonException or InvalidCastException or KeyNotFoundException or InvalidOperationException or ArgumentException)
        {
            Log.Warning($"a saved level can't be read and is dropped: {error.Message}");
            return null;
        }
    }

    /// <summary>The public state of a soul on one line.</summary>
    public static string Write(PieceSoul soul) => JsonSerializer.Serialize(soul, s_options);

    /// <summary>By column, then by row.</summary>
    private sealed class GridConverter<T> : JsonConverter<T[,]> where T : struct, Enum
    {
        public override T[,] Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            T[][] columns = JsonSerializer.Deserialize<T[][]>(ref reader, options) ?? [];
            int height = columns is [{ } first, ..] ? first.Length : 0;
            T[,] grid = new T[columns.Length, height];
            for (int x = 0; x < columns.Length; x++)
            {
                if (columns[x]?.Length != height)
                {
                    throw new JsonException("a grid has columns of different lengths");
                }
                for (int y = 0; y < height; y++)
                {
                    grid[x, y] = columns[x][y];
                }
            }
            return grid;
        }

        public override void Write(Utf8JsonWriter writer, T[,] value, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            for (int x = 0; x < value.GetLength(0); x++)
            {
                writer.WriteStartArray();
                for (int y = 0; y < value.GetLength(1); y++)
                {
                    writer.WriteNumberValue(Convert.ToInt32(value[x, y]));
                }
                writer.WriteEndArray();
            }
            writer.WriteEndArray();
        }
    }

    private sealed class CellPointConverter : JsonConverter<CellPoint>
    {
        public override CellPoint Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using JsonDocument point = JsonDocument.ParseValue(ref reader);
            return new CellPoint(point.RootElement.GetProperty("x").GetInt32(), point.RootElement.GetProperty("y").GetInt32());
        }

        public override void Write(Utf8JsonWriter writer, CellPoint value, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            writer.WriteNumber("x", value.x);
            writer.WriteNumber("y", value.y);
            writer.WriteEndObject();
        }
    }

    /// <summary>The class, the definition, and what the class keeps beside it.</summary>
    private sealed class SoulConverter : JsonConverter<PieceSoul>
    {
        private static readonly string[] s_notSaved = [nameof(PieceSoul.Def), nameof(PieceSoul.Uid), nameof(PieceSoul.Entity), nameof(FantomHintSoul.AffectedPieceTypes)];

        public override bool CanConvert(Type typeToConvert) => typeToConvert.IsAssignableTo(typeof(PieceSoul));

        public override PieceSoul Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using JsonDocument document = JsonDocument.ParseValue(ref reader);
            JsonElement saved = document.RootElement;
            string name = saved.GetProperty("CurrentType").GetString() ?? "";
            if (Factory.FindClass(name) is not { IsAbstract: false } type || !type.IsAssignableTo(typeof(PieceSoul)))
            {
                throw new JsonException($"\"{name}\" is no soul");
            }
            PieceSoul soul = (PieceSoul)Activator.CreateInstance(type)!;
            soul.Def = saved.GetProperty("Def").Deserialize<Container>(options);
            foreach (PropertyInfo state in StateOf(type))
            {
                if (saved.TryGetProperty(state.Name, out JsonElement value))
                {
                    state.SetValue(soul, value.Deserialize(state.PropertyType, options));
                }
            }
            return soul;
        }

        public override void Write(Utf8JsonWriter writer, PieceSoul value, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            writer.WriteString("CurrentType", value.GetType().Name);
            writer.WritePropertyName("Def");
            JsonSerializer.Serialize(writer, value.GetDefForSave(), options);
            foreach (PropertyInfo state in StateOf(value.GetType()))
            {
                writer.WritePropertyName(state.Name);
                JsonSerializer.Serialize(writer, state.GetValue(value), state.PropertyType, options);
            }
            writer.WriteEndObject();
        }

        private static IEnumerable<PropertyInfo> StateOf(Type type) => type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(static property => property.GetSetMethod() is not null && !s_notSaved.Contains(property.Name));
    }

    private sealed class SoulSaveConverter : JsonConverter<SoulSaveDef>
    {
        public override SoulSaveDef Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using JsonDocument document = JsonDocument.ParseValue(ref reader);
            JsonElement position = document.RootElement.GetProperty("SoulPosition");
            return new SoulSaveDef
            {
                CurrentSoul = document.RootElement.GetProperty("CurrentSoul").Deserialize<PieceSoul>(options)!,
                SoulPosition = document.RootElement.GetProperty("SoulPositionType").GetString() switch
                {
                    nameof(CellPoint) => position.Deserialize<CellPoint>(options),
                    nameof(PieceDragSource) => position.Deserialize<PieceDragSource>(options),
                    { } other => throw new JsonException($"a soul stands on \"{other}\""),
                    null => throw new JsonException("a soul stands nowhere"),
                },
            };
        }

        public override void Write(Utf8JsonWriter writer, SoulSaveDef value, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            writer.WritePropertyName("CurrentSoul");
            JsonSerializer.Serialize(writer, value.CurrentSoul, options);
            writer.WritePropertyName("SoulPosition");
            JsonSerializer.Serialize(writer, value.SoulPosition, value.SoulPosition.GetType(), options);
            writer.WriteString("SoulPositionType", value.SoulPosition.GetType().Name);
            writer.WriteEndObject();
        }
    }
}

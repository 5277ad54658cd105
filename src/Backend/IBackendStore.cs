using System.Text.Encodings.Web;
using System.Text.Json;

namespace TavinWendle.BackendService;

/// <summary>
/// Keeps texts by kind and id. A text is written whole or not at all; what can't be written throws an <see cref="IOException"/>.
/// </summary>
public interface IBackendStore
{
    string? Read(string kind, string id);

    void Write(string kind, string id, string text);

    /// <summary>What is written meanwhile is kept as a whole or not at all, if the store can do that.</summary>
    void Together(Action work) => work();
}

internal static class Records
{
    // A saved game is full of signs that only a web page would have to fear.
    private static readonly JsonSerializerOptions s_short = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>A record that a broken disk has damaged is none.</summary>
    public static T? Find<T>(this IBackendStore store, string kind, string id) where T : class
    {
        try
        {
            return store.Read(kind, id) is { } text ? JsonSerializer.Deserialize<T>(text) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static void Keep<T>(this IBackendStore store, string kind, string id, T record) =>
        store.Write(kind, id, JsonSerializer.Serialize(record, s_short));
}

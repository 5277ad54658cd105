namespace TavinWendle.BackendService;

/// <summary>One question of a game.</summary>
public sealed record BackendCall(string Endpoint, IReadOnlyDictionary<string, string> Fields)
{
    /// <summary>Who says that he asks, and what proves it.</summary>
    public string UserId { get; init; } = "";
    public string Token { get; init; } = "";

    /// <summary>The machine that asks. Whoever has not logged in yet is counted by it.</summary>
    public string Caller { get; init; } = "";

    public string this[string field] => Fields.GetValueOrDefault(field, "");
}

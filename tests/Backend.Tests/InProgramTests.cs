using System.Text.Json.Nodes;

namespace TavinWendle.Tests;

/// <summary>The backend as it runs inside the game.</summary>
public sealed class InProgramTests : BackendRules
{
    private readonly GameBackend m_backend;

    public InProgramTests() => m_backend = new GameBackend(new Memory(), Time);

    protected override JsonNode Ask(BackendCall call) => JsonNode.Parse($"{m_backend.Answer(call)}")!;
}

/// <summary>Keeps everything as long as the test runs.</summary>
internal sealed class Memory : IBackendStore
{
    private readonly Dictionary<(string, string), string> m_texts = [];

    public string? Read(string kind, string id) => m_texts.GetValueOrDefault((kind, id));

    public void Write(string kind, string id, string text) => m_texts[(kind, id)] = text;
}

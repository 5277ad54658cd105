using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using TavinWendle.Server;

namespace TavinWendle.Tests;

/// <summary>The backend as a program of its own, asked through its address.</summary>
public sealed class OverNetworkTests : BackendRules, IAsyncLifetime
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tavin");
    private readonly HttpClient m_client = new();
    private readonly SqliteStore m_store;
    private readonly WebApplication m_server;

    public OverNetworkTests()
    {
        m_store = new SqliteStore(Path.Combine(m_folder.FullName, "players.db"));
        m_server = BackendServer.Build(["--urls", "http://127.0.0.1:0"], m_store, Time);
    }

    public async ValueTask InitializeAsync() => await m_server.StartAsync();

    public async ValueTask DisposeAsync()
    {
        await m_server.DisposeAsync();
        m_client.Dispose();
        m_store.Dispose();
        m_folder.Delete(recursive: true);
    }

    protected override JsonNode Ask(BackendCall call)
    {
        using HttpRequestMessage question = new(HttpMethod.Post, $"{m_server.Urls.Single()}/v2/{call.Endpoint}");
        question.Headers.TryAddWithoutValidation("X-User-Id", call.UserId);
        question.Headers.TryAddWithoutValidation("X-User-Token", call.Token);
        question.Content = new FormUrlEncodedContent(call.Fields);
        using HttpResponseMessage answer = m_client.Send(question);
        Assert.Single(answer.Headers.GetValues("date"));
        using StreamReader text = new(answer.Content.ReadAsStream());
        return JsonNode.Parse(text.ReadToEnd())!;
    }
}

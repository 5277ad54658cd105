using System.Net.Http.Headers;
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

    [Fact]
    public async Task Another_program_may_write_into_the_file_at_any_time()
    {
        using SqliteStore other = new(Path.Combine(m_folder.FullName, "players.db"));
        Task repair = Task.CompletedTask;
        m_store.Together(() =>
        {
            m_store.Read("repairs", "anna");
            repair = Task.Run(() => other.Write("repairs", "anna", "{}"));
            repair.Wait(TimeSpan.FromMilliseconds(300));
            m_store.Write("positions", "anna", "{}");
        });
        await repair;
        Assert.Equal(("{}", "{}"), (m_store.Read("repairs", "anna"), m_store.Read("positions", "anna")));
    }

    [Fact]
    public async Task One_home_is_one_caller_however_many_addresses_it_has()
    {
        List<string> answers = [];
        for (int i = 0; i < 30; i++)
        {
            answers.Add(await Login($"guest{i}", $"2001:db8:1:2::{i:x}"));
        }
        Assert.InRange(answers.Count(static answer => answer.Contains("\"code\":429", StringComparison.Ordinal)), 1, 29);
        Assert.Contains("backendToken", await Login("neighbour", "2001:db8:1:3::1"), StringComparison.Ordinal);
    }

    [Fact]
    public async Task A_form_in_signs_that_nobody_reads_is_refused() =>
        Assert.Contains("\"code\":413", await Login("guest", "2001:db8:1:2::1", "utf-7"), StringComparison.Ordinal);

    [Fact]
    public async Task A_form_that_breaks_off_is_refused()
    {
        using StringContent form = new("--x\r\nContent-Disposition: form-data; name=\"user_id\"\r\n\r\nanna");
        form.Headers.ContentType = MediaTypeHeaderValue.Parse("multipart/form-data; boundary=x");
        using HttpResponseMessage answer = await m_client.PostAsync($"{m_server.Urls.Single()}/v2/tools/time", form);
        Assert.Contains("\"code\":413", await answer.Content.ReadAsStringAsync(), StringComparison.Ordinal);
    }

    private async Task<string> Login(string id, string address, string signs = "utf-8")
    {
        using HttpRequestMessage question = new(HttpMethod.Post, $"{m_server.Urls.Single()}/v2/user/create-or-update");
        question.Headers.Add("X-Forwarded-For", address);
        question.Headers.Add("X-Forwarded-Proto", "https");
        question.Content = new FormUrlEncodedContent([new("user_id", id), new("social_token", new('k', 40))]);
        question.Content.Headers.ContentType!.CharSet = signs;
        using HttpResponseMessage answer = await m_client.SendAsync(question);
        return await answer.Content.ReadAsStringAsync();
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

/*
 * Starts a server on a store in a temporary folder and asks it over HTTP as 4000 players. Run goes
 * through the measurements in a fixed order: logins come first because they fill m_tokens, which
 * Ask sends along, and gifts come before the mailboxes that hold them. Measure times one question
 * per player, 64 at once. The last two measurements run beside BeNuisance, which keeps asking long
 * questions as player 0 until it is cancelled.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using TavinWendle.Server;

namespace TavinWendle.Benchmarks;

/// <summary>
/// A crowd of players at the server, each with an address of his own: they log in, save their games, and send each other gifts. It
/// tells how many of each one machine answers in a second, and how long the slowest of a hundred waits, while one of them sends
/// the worst that is allowed. Crowd and server share this machine and its disk.
/// </summary>
internal sealed class CrowdTimes : IDisposable
{
    private const int Players = 4000;
    private const int AtOnce = 64;

    // As long as the saved game of somebody in the third land.
    private const int LengthOfGame = 60_000;

    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tavin");
    /// <summary>
    /// As many connections as Measure asks at once; the nuisance has to share them.
    /// </summary>
    private readonly HttpClient m_client = new(new SocketsHttpHandler { MaxConnectionsPerServer = AtOnce });
    private readonly string[] m_tokens = new string[Players];
    private readonly SqliteStore m_store;
    private readonly WebApplication m_server;

    public CrowdTimes()
    {
        m_store = new SqliteStore(Path.Combine(m_folder.FullName, "players.db"));
        // Port 0 lets the system pick a free one. Ask reads the real address from Urls, which is
        // known only once the server has started.
        m_server = BackendServer.Build(["--urls", "http://127.0.0.1:0", "--Logging:LogLevel:Default=Warning"], m_store, TimeProvider.System);
    }

    public async Task Run()
    {
        await m_server.StartAsync();
        // The element is 53 characters long, so 60000 / 53 = 1132 copies make a text of 59996.
        string game = string.Concat(Enumerable.Repeat("<item name=\"w3-14\" value=\"2\" type=\"Config.IntValue\"/>", LengthOfGame / 53));
        await Measure("logins", LogIn);
        await Measure("saved games", player => Ask(player, "cloud-string/set", ("install_id", "one"), ("key", "progress"), ("force", "false"), ("body", game)));
        // Each player gives to the next and the last one to player 0, so one gift is sent to each
        // mailbox.
        await Measure("gifts", player => Ask(player, "gift/send", ("payload", $$"""
            [{"social_id_to":"{{NameOf((player + 1) % Players)}}","item_type":"Life","amount":1,"is_request":false,"is_can_back":true}]
            """)));
        await Measure("opened mailboxes", player => Ask(player, "gift/get"));
        using CancellationTokenSource enough = new();
        Task nuisance = BeNuisance(enough.Token);
        await Measure("mailboxes beside a nuisance", player => Ask(player, "gift/get"));
        await Measure("saved games beside a nuisance", player => Ask(player, "cloud-string/set", ("install_id", "one"), ("key", "progress"), ("force", "false"), ("body", game)));
        await enough.CancelAsync();
        // Awaited before the server stops, so that the last question is still answered and an
        // error in it comes out here.
        await nuisance;
        await m_server.StopAsync();
    }

    public void Dispose()
    {
        m_client.Dispose();
        // The store's file lies in the folder, so the store closes before the folder goes.
        m_store.Dispose();
        m_folder.Delete(recursive: true);
    }

    /// <summary>The longest questions, as often as the server takes them from one player.</summary>
    private async Task BeNuisance(CancellationToken enough)
    {
        const int CallsPerSecond = 4;
        const int Strangers = 150_000;
        // The numbers 0 to 149999 with commas between them, about 939000 characters.
        string many = string.Join(',', Enumerable.Range(0, Strangers));
        string parcels = $"[{string.Join(',', Enumerable.Range(1, 100).Select(static player => $$"""{"social_id_to":"{{NameOf(player)}}","item_type":"MerryPoint","amount":1,"is_request":false,"is_can_back":true}"""))}]";
        (string, (string, string))[] worst =
        [
            ("user/validate-friends", ("ids", many)), ("user-position/get", ("friends_ids", many)), ("gift/send", ("payload", parcels)), ("gift/consume", ("ids", many)),
        ];
        for (int i = 0; !enough.IsCancellationRequested; i++)
        {
            (string endpoint, (string, string) field) = worst[i % worst.Length];
            await Ask(0, endpoint, field);
            // Waits a quarter of a second after each answer, so at most four questions go out in a
            // second. The wait is not cancelled, so the loop ends by its condition and not by an
            // exception.
            await Task.Delay(1000 / CallsPerSecond, CancellationToken.None);
        }
    }

    private static string NameOf(int player) => $"player{player}";

    private async Task LogIn(int player)
    {
        string answer = await Ask(player, "user/create-or-update", ("user_id", NameOf(player)), ("social_token", NameOf(player).PadLeft(32, '0')), ("name", "Somebody"));
        // Takes what stands between the marker and the next quote; an answer without the marker
        // ends in an index error. Each player writes a slot of his own, so parallel logins need no
        // lock.
        m_tokens[player] = answer.Split("\"backendToken\":\"")[1].Split('"')[0];
    }

    private async Task<string> Ask(int player, string endpoint, params (string Name, string Value)[] fields)
    {
        using HttpRequestMessage question = new(HttpMethod.Post, $"{m_server.Urls.Single()}/v2/{endpoint}");
        // The last number stays between 1 and 250 and the third grows with each 250 players:
        // player 3999 ends in 15 and 250.
        question.Headers.Add("X-Forwarded-For", $"10.0.{player / 250}.{player % 250 + 1}");
        question.Headers.Add("X-Forwarded-Proto", "https");
        question.Headers.Add("X-User-Id", NameOf(player));
        question.Headers.Add("X-User-Token", m_tokens[player] ?? "");
        question.Content = FormOf(fields);
        using HttpResponseMessage answer = await m_client.SendAsync(question);
        string text = await answer.Content.ReadAsStringAsync();
        // A failure is told by the text, and it throws so that a refused question cannot count as
        // a fast one.
        return text.Contains("\"error\"", StringComparison.Ordinal) ? throw new InvalidOperationException($"{endpoint}: {text}") : text;
    }

    /// <summary>A game sends its long texts in parts.</summary>
    private static HttpContent FormOf((string Name, string Value)[] fields)
    {
        if (!Array.Exists(fields, static field => field.Name == "body"))
        {
            return new FormUrlEncodedContent(fields.Select(static field => new KeyValuePair<string, string>(field.Name, field.Value)));
        }
        MultipartFormDataContent form = [];
        Array.ForEach(fields, field => form.Add(new StringContent(field.Value), field.Name));
        return form;
    }

    private static async Task Measure(string what, Func<int, Task> ask)
    {
        ConcurrentBag<double> waits = [];
        Stopwatch all = Stopwatch.StartNew();
        await Parallel.ForEachAsync(Enumerable.Range(0, Players), new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, async (player, _) =>
        {
            long begin = Stopwatch.GetTimestamp();
            await ask(player);
            waits.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
        });
        // 4000 * 99 / 100 = 3960, counted from 0, so 39 waits come after the one shown.
        double slowest = waits.Order().ElementAt(Players * 99 / 100);
        Console.WriteLine($"{Players / all.Elapsed.TotalSeconds,7:0} {what} a second; the slowest of a hundred takes {slowest:0} ms");
    }
}

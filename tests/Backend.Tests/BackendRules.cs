using System.Globalization;
using System.Text.Json.Nodes;

namespace TavinWendle.Tests;

/// <summary>What the backend promises, wherever it runs.</summary>
public abstract class BackendRules
{
    private const string Anna = "anna";
    private const string Bert = "bert";

    protected TestTime Time { get; } = new();

    protected abstract JsonNode Ask(BackendCall call);

    [Fact]
    public void Another_installation_never_writes_over_a_copy_without_a_question()
    {
        (string, string) anna = LogIn(Anna);
        (string, string) bert = LogIn(Bert);
        Assert.Equal("ok empty", Status(anna, "get", "A"));
        Assert.Equal("ok created", Status(anna, "set", "A", "first"));
        Assert.Equal("ok updated", Status(anna, "set", "A", "second"));
        Assert.Equal("ok same", Status(anna, "get", "A"));
        string second = MarkSeen(anna);
        Assert.Equal("ok updated", Status(anna, "set", "A", "third"));
        Time.Pass(TimeSpan.FromMinutes(61));

        Assert.Equal("ok available 3660 third", Status(anna, "get", "B"));
        Assert.Equal("conflict 3660 third", Status(anna, "set", "B", "other"));
        Assert.Equal("ok same", Status(anna, "get", "A"));

        // His answer was to the copy that he has seen. Older games don't tell which one that was.
        Assert.Equal("conflict 3660 third", Status(anna, "set", "B", "other", force: true, seen: second));
        Assert.Equal("ok updated", Status(anna, "set", "B", "other", force: true, seen: MarkSeen(anna)));
        Assert.Equal("conflict 0 other", Status(anna, "set", "A", "fourth"));
        Assert.Equal("ok updated", Status(anna, "set", "A", "fourth", force: true));
        Assert.Equal("ok empty", Status(bert, "get", "A"));
    }

    /// <summary>Both have copied one data folder, or an answer was lost, or the server has an older copy back, or its clock was set right.</summary>
    [Fact]
    public void Nobody_writes_over_a_copy_that_his_game_does_not_know()
    {
        (string, string) anna = LogIn(Anna);
        Assert.Equal("ok created", Status(anna, "set", "A", "both"));
        string both = MarkSeen(anna);
        Time.Pass(TimeSpan.FromHours(-1));
        Assert.Equal("ok updated", Status(anna, "set", "A", "first's", seen: both, sending: "one"));
        Assert.Equal("ok same", Status(anna, "get", "A", seen: both, sending: "one"));
        Assert.Equal("ok updated", Status(anna, "set", "A", "first's next", seen: both, sending: "one three"));

        Assert.Equal("ok available 0 first's next", Status(anna, "get", "A", seen: both, sending: "one"));
        Assert.Equal("conflict 0 first's next", Status(anna, "set", "A", "second's", seen: both, sending: "one two"));
        Assert.Equal("ok updated", Status(anna, "set", "A", "after a newer one", seen: $"{long.MaxValue}", sending: "two"));
    }

    [Fact]
    public void Who_gets_a_newer_game_goes_on_from_the_copy_that_his_older_one_has_sent()
    {
        (string, string) anna = LogIn(Anna);
        Assert.Equal("ok created", Status(anna, "set", "A", "older"));
        Assert.Equal("ok same", Status(anna, "get", "A", seen: "0"));
        Assert.Equal("ok updated", Status(anna, "set", "A", "newer", seen: "0", sending: "one"));

        // He opens the older one once more.
        string newer = MarkSeen(anna);
        Assert.Equal("ok updated", Status(anna, "set", "A", "older again"));
        Assert.Equal("ok same", Status(anna, "get", "A", seen: newer));
        Assert.Equal("ok available 0 older again", Status(anna, "get", "B", seen: "0"));
        Assert.Equal("conflict 0 older again", Status(anna, "set", "B", "other", force: true, seen: newer));
    }

    [Fact]
    public void Only_who_has_logged_in_is_answered()
    {
        (string id, string token) = LogIn(Anna);
        LogIn(Bert);
        foreach (string endpoint in (string[])["cloud-string/get", "cloud-string/set", "client-support/get"])
        {
            foreach ((string, string) stranger in ((string, string)[])[("", ""), (id, ""), (id, token[..^1]), (Bert, token), ("../accounts/anna", token), ("' OR 1=1 --", token)])
            {
                Assert.Equal(BackendAnswer.NotLoggedIn, Fault(Send(stranger, endpoint, Progress("A", "mine"))));
            }
        }
        Assert.Equal(BackendAnswer.NotLoggedIn, Fault(Send(("", ""), "user/create-or-update", Login(Anna, KeyOf(Bert)))));
        Assert.Equal(BackendAnswer.BadRequest, Fault(Send(("", ""), "user/create-or-update", Login("../anna", KeyOf(Anna)))));
        Assert.Equal(BackendAnswer.BadRequest, Fault(Send(("", ""), "user/create-or-update", Login("carl", "short"))));
        Assert.Equal("ok empty", Status((id, token), "get", "A"));
        Assert.NotNull(Send(("", ""), "tools/time", [])["result"]);
    }

    [Fact]
    public void Each_machine_of_a_player_stays_logged_in()
    {
        (string, string) first = LogIn(Anna);
        (string, string) second = LogIn(Anna);
        Assert.NotEqual(first, second);
        Assert.Equal(("ok empty", "ok empty"), (Status(first, "get", "A"), Status(second, "get", "B")));
    }

    [Fact]
    public void A_word_opens_the_account_for_another_machine_once()
    {
        (string, string) anna = LogIn(Anna);
        string mine = KeyOf("a second machine");
        int Take(string code) => Send(("", ""), "user/take-code", new() { ["code"] = code, ["social_token"] = mine }) is { } answer
            && answer["error"] is not null ? Fault(answer) : 0;
        string late = $"{Message(anna, "user/give-code")["code"]}";
        Time.Pass(TimeSpan.FromMinutes(11));
        string old = $"{Message(anna, "user/give-code")["code"]}";
        string code = $"{Message(anna, "user/give-code")["code"]}";
        Assert.Equal(
            [BackendAnswer.NotFound, BackendAnswer.NotFound, BackendAnswer.NotFound, 0, BackendAnswer.NotFound],
            new[] { "", late, old, code.ToLowerInvariant(), code }.Select(Take));
        Assert.NotNull(Send(("", ""), "user/create-or-update", Login(Anna, mine))["result"]);
        Assert.Equal(BackendAnswer.NotLoggedIn, Fault(Send(("", ""), "user/give-code", [])));
        LogIn(Anna);
    }

    [Fact]
    public void Whoever_brings_his_account_to_a_machine_again_and_again_shuts_out_none_of_the_others()
    {
        (string, string) anna = LogIn(Anna);
        foreach (string machine in Enumerable.Repeat("second", 8).Prepend("first"))
        {
            Send(("", ""), "user/take-code", new() { ["code"] = $"{Message(anna, "user/give-code")["code"]}", ["social_token"] = KeyOf(machine) });
        }
        Assert.NotNull(Send(("", ""), "user/create-or-update", Login(Anna, KeyOf("first")))["result"]);
    }

    [Fact]
    public void Too_much_is_refused_for_a_while()
    {
        (string, string) anna = LogIn(Anna);
        (string, string) bert = LogIn(Bert);
        Assert.Equal(BackendAnswer.TooLong, Fault(Send(anna, "cloud-string/set", Progress("A", new string('x', GameBackend.LongestCall)))));
        int refused = 0;
        for (int i = 0; i < 30; i++)
        {
            refused += Send(("", ""), "user/create-or-update", Login(Anna, KeyOf(Bert)))["error"]!["code"]!.GetValue<int>() == BackendAnswer.TooMany ? 1 : 0;
        }
        Assert.InRange(refused, 1, 29);

        // A busy player is no reason to send away the others of his house.
        while (Send(anna, "gift/get", [])["error"] is null)
        {
        }
        Assert.NotNull(Send(bert, "gift/get", [])["result"]);
        Time.Pass(TimeSpan.FromMinutes(1));
        LogIn(Anna);
    }

    /// <summary>While the backend looks up hundreds of friends, everybody else waits.</summary>
    [Fact]
    public void Who_asks_for_hundreds_at_once_is_sent_away_sooner()
    {
        (string, string) anna = LogIn(Anna);
        int Answered(string endpoint, string field, string text)
        {
            Time.Pass(TimeSpan.FromMinutes(1));
            return Enumerable.Range(0, 30).Count(_ => Send(anna, endpoint, new(Progress("A", "")) { [field] = text })["result"] is not null);
        }
        string neighbours = string.Join(',', Neighbours.All.Select(static one => one.Id));
        Assert.Equal(30, Answered("user-position/get", "friends_ids", neighbours));
        Assert.Equal(30, Answered("cloud-string/set", "body", new string(',', 100_000)));
        Assert.InRange(Answered("user-position/get", "friends_ids", string.Join(',', Enumerable.Range(0, 500))), 1, 5);
        Assert.InRange(Answered("cloud-string/set", "body", new string('x', 1_000_000)), 1, 12);
        Assert.Equal(BackendAnswer.TooMany, Fault(Send(anna, "gift/send", new() { ["payload"] = $"[{string.Join(',', Enumerable.Repeat("{}", 300_000))}]" })));
        Assert.NotNull(Send(anna, "gift/get", [])["result"]);
    }

    [Fact]
    public void A_home_full_of_newcomers_waits_a_day_and_shuts_out_none_of_its_players()
    {
        LogIn(Anna);
        int NewcomersOfADay() => Enumerable.Range(0, 300).Count(i =>
        {
            Time.Pass(TimeSpan.FromSeconds(4));
            return Send(("", ""), "user/create-or-update", Login($"{Time.GetUtcNow().Ticks}", KeyOf(Bert)))["result"] is not null;
        });
        Assert.Equal(199, NewcomersOfADay());
        LogIn(Anna);
        Time.Pass(TimeSpan.FromDays(1));
        Assert.Equal(200, NewcomersOfADay());
    }

    [Fact]
    public void A_friend_gets_one_present_of_a_kind_a_day_and_can_take_it_once()
    {
        (string, string) anna = LogIn(Anna);
        (string, string) bert = LogIn(Bert);
        Assert.Equal(3, Message(anna, "gift/get").AsArray().Count);
        Assert.Equal("ok created", Give(anna, Bert, "Life", 1));
        Assert.Equal("ok cooldown", Give(anna, Bert, "Life", 1));
        Assert.Equal("ok created", Give(anna, Bert, "MerryPoint", 10));
        foreach ((string to, string item, int amount) in ((string, string, int)[])[
            (Bert, "Coin", 1), (Bert, "Life", 2), (Bert, "MerryPoint", 11), (Bert, "MerryPoint", -5), (Anna, "Life", 1), ("nobody", "Life", 1), ("../anna", "Life", 1)])
        {
            Assert.Equal("error", Give(anna, to, item, amount));
        }
        Time.Pass(TimeSpan.FromHours(24));
        Assert.Equal("ok created", Give(anna, Bert, "Life", 1));

        string[] gifts = [.. Message(bert, "gift/get").AsArray().Where(static gift => $"{gift!["facebook_id_from"]}" == Anna).Select(static gift => $"{gift!["id"]}")];
        Assert.Equal(3, gifts.Length);
        Assert.Equal(0, Consume(anna, gifts));
        Assert.Equal(3, Consume(bert, gifts));
        Assert.Equal(0, Consume(bert, gifts));
    }

    [Fact]
    public void Friends_play_on_write_and_answer()
    {
        (string, string) anna = LogIn(Anna);
        (string, string) bert = LogIn(Bert);
        string all = string.Join(',', Neighbours.All.Select(static one => one.Id).Append(Bert).Append("nobody"));
        Assert.Equal("ok created", Status(bert, "user-position/set", ("world", "2"), ("level", "w2-14")));
        Assert.Equal("ok updated", Status(bert, "user-position/set", ("world", "2"), ("level", "w2-15")));
        JsonArray Friends() => Message(anna, "user-position/get", ("friends_ids", all)).AsArray();
        Assert.Equal(Neighbours.All.Take(13).Select(static one => $"{one.Start}"), Friends().Take(13).Select(static one => $"{one!["level"]}"));
        Assert.Equal(Neighbours.All.Count, Friends().Count);
        Message(bert, "user-position/get", ("friends_ids", Anna));
        JsonArray before = Friends();
        Assert.Equal(("w2-15", Neighbours.All.Count + 1), ($"{before[^1]!["level"]}", before.Count));
        Assert.Equal("nobody", $"{Assert.Single(Message(anna, "user/validate-friends", ("ids", all))["bad_ids"]!.AsArray())}");

        Neighbours.All.ToList().ForEach(one => Give(anna, one.Id, "Life", 1));
        int letters = Message(anna, "gift/get").AsArray().Count;
        Time.Pass(TimeSpan.FromDays(2));
        Assert.InRange(Message(anna, "gift/get").AsArray().Count, letters + 5, letters + 30);
        JsonArray after = Friends();
        Assert.All(Enumerable.Range(0, 3), i => Assert.NotEqual($"{before[i]!["level"]}", $"{after[i]!["level"]}"));
        Time.Pass(TimeSpan.FromDays(10_000));
        Assert.All(Friends().SkipLast(1), static one => Assert.Equal("w7-45", $"{one!["level"]}"));
    }

    [Fact]
    public void Friends_write_on_though_the_clock_was_far_ahead_for_a_visit()
    {
        (string, string) anna = LogIn(Anna);
        LogIn(Bert);
        TimeSpan ahead = TimeSpan.FromDays(365);
        Time.Pass(ahead);
        string[] letters = Letters();
        Assert.Equal(1, Consume(anna, letters[..1]));
        Assert.Equal("ok created", Give(anna, Bert, "Life", 1));
        Time.Pass(-ahead);
        Assert.Equal(letters[1..], Letters());
        Assert.Equal("ok created", Give(anna, Bert, "Life", 1));
        Consume(anna, letters);
        Time.Pass(TimeSpan.FromDays(1));
        Assert.NotEmpty(Letters());

        // Who turns his clock to and fro finds the letters of the far day twice, but not again and again.
        List<int> gained = [];
        for (int turn = 0; turn < 9; turn++)
        {
            Time.Pass(turn % 2 == 0 ? ahead : -ahead);
            gained.Add(Consume(anna, Letters()));
        }
        Assert.All(gained.Skip(3), static letters => Assert.Equal(0, letters));

        string[] Letters() => [.. Message(anna, "gift/get").AsArray().Select(static gift => $"{gift!["id"]}")];
    }

    /// <summary>A battery was empty, or somebody has set the clock on twice, each time less far.</summary>
    [Theory]
    [InlineData(-4000, 4000)]
    [InlineData(730, -365, -365)]
    public void A_visit_with_a_wrong_clock_takes_friends_nowhere(params int[] days)
    {
        (string, string) anna = LogIn(Anna);
        string before = Friends();
        foreach (int turn in days)
        {
            Time.Pass(TimeSpan.FromDays(turn));
            Consume(anna, Letters());
        }
        Assert.Equal(before, Friends());
        Time.Pass(TimeSpan.FromDays(1));
        Assert.NotEmpty(Letters());

        string Friends() => Message(anna, "user-position/get", ("friends_ids", string.Join(',', Neighbours.All.Select(static one => one.Id)))).ToJsonString();

        string[] Letters() => [.. Message(anna, "gift/get").AsArray().Select(static gift => $"{gift!["id"]}")];
    }

    private static int Fault(JsonNode answer) => answer["error"]!["code"]!.GetValue<int>();

    private static string KeyOf(string id) => id.PadRight(32, '0');

    private static Dictionary<string, string> Login(string id, string key) => new() { ["user_id"] = id, ["social_token"] = key, ["name"] = "Somebody" };

    private static Dictionary<string, string> Progress(string installation, string text) =>
        new() { ["install_id"] = installation, ["key"] = "progress", ["force"] = "false", ["body"] = text };

    private (string Id, string Token) LogIn(string id)
    {
        JsonNode answer = Send(("", ""), "user/create-or-update", Login(id, KeyOf(id)))["result"]!["message"]!;
        Assert.True(long.Parse($"{answer["supportId"]}", CultureInfo.InvariantCulture) > 0);
        return (id, $"{answer["backendToken"]}");
    }

    /// <summary>The status word, with the age and the text of a copy if one came.</summary>
    private string Status((string, string) user, string what, string installation, string text = "", bool force = false, string seen = "", string sending = "")
    {
        Dictionary<string, string> fields = Progress(installation, text);
        fields["force"] = force ? "true" : "false";
        fields["seen"] = seen;
        fields["sending"] = sending;
        JsonNode answer = Send(user, $"cloud-string/{what}", fields)["result"]!["message"]!;
        return $"{answer["status"]} {answer["timestamp"]} {answer["data"]}".Trim();
    }

    /// <summary>What another installation is told of the copy that lies there.</summary>
    private string MarkSeen((string, string) user) => $"{Message(user, "cloud-string/get", [.. Progress("C", "").Select(static field => (field.Key, field.Value))])["mark"]}";

    private JsonNode Message((string, string) user, string endpoint, params (string, string)[] fields) =>
        Send(user, endpoint, fields.ToDictionary())["result"]!["message"]!;

    private string Status((string, string) user, string endpoint, params (string, string)[] fields) => $"{Message(user, endpoint, fields)["status"]}";

    private string Give((string, string) from, string to, string item, int amount) => $"{Message(from, "gift/send", ("payload", $$"""
        [{"social_id_to":"{{to}}","item_type":"{{item}}","amount":{{amount}},"is_request":false,"is_can_back":true}]
        """))[0]!["value"]!["result"]}";

    private int Consume((string, string) user, string[] gifts) => Message(user, "gift/consume", ("ids", string.Join(',', gifts)))["message"]!["consumed"]!.GetValue<int>();

    private JsonNode Send((string Id, string Token) user, string endpoint, Dictionary<string, string> fields) =>
        Ask(new BackendCall(endpoint, fields) { UserId = user.Id, Token = user.Token, Caller = "test" });
}

public sealed class TestTime : TimeProvider
{
    private DateTimeOffset m_now = new(2026, 5, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Whoever looks twice sees that time goes on.</summary>
    public override DateTimeOffset GetUtcNow() => m_now += TimeSpan.FromTicks(1);

    public void Pass(TimeSpan time) => m_now += time;
}

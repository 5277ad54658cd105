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
        Time.Pass(TimeSpan.FromMinutes(61));

        Assert.Equal("ok available 3660 second", Status(anna, "get", "B"));
        Assert.Equal("conflict 3660 second", Status(anna, "set", "B", "other"));
        Assert.Equal("ok same", Status(anna, "get", "A"));
        Assert.Equal("ok updated", Status(anna, "set", "B", "other", force: true));
        Assert.Equal("conflict 0 other", Status(anna, "set", "A", "third"));
        Assert.Equal("ok empty", Status(bert, "get", "A"));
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
    public void Too_much_is_refused_for_a_while()
    {
        (string, string) anna = LogIn(Anna);
        Assert.Equal(BackendAnswer.TooLong, Fault(Send(anna, "cloud-string/set", Progress("A", new string('x', GameBackend.LongestCall)))));
        int refused = 0;
        for (int i = 0; i < 30; i++)
        {
            refused += Send(("", ""), "user/create-or-update", Login(Anna, KeyOf(Bert)))["error"]!["code"]!.GetValue<int>() == BackendAnswer.TooMany ? 1 : 0;
        }
        Assert.InRange(refused, 1, 29);
        Time.Pass(TimeSpan.FromMinutes(1));
        LogIn(Anna);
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
    private string Status((string, string) user, string what, string installation, string text = "", bool force = false)
    {
        Dictionary<string, string> fields = Progress(installation, text);
        fields["force"] = force ? "true" : "false";
        JsonNode answer = Send(user, $"cloud-string/{what}", fields)["result"]!["message"]!;
        return $"{answer["status"]} {answer["timestamp"]} {answer["data"]}".Trim();
    }

    private JsonNode Send((string Id, string Token) user, string endpoint, Dictionary<string, string> fields) =>
        Ask(new BackendCall(endpoint, fields) { UserId = user.Id, Token = user.Token, Caller = "test" });
}

public sealed class TestTime : TimeProvider
{
    private DateTimeOffset m_now = new(2026, 5, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => m_now;

    public void Pass(TimeSpan time) => m_now += time;
}

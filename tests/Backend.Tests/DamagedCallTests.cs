using System.Text.Json.Nodes;

namespace TavinWendle.Tests;

/// <summary>Whatever a broken line or a bad guest makes of a question, the backend answers it and gives nothing away.</summary>
public sealed class DamagedCallTests
{
    private const int Calls = 10_000;
    private const string Key = "0123456789abcdef0123456789abcdef";

    private static readonly string[] s_endpoints =
    [
        "user/create-or-update", "user/take-code", "user/give-code", "user/validate-friends", "gift/get", "gift/consume", "gift/send", "user-position/get",
        "user-position/set", "cloud-string/get", "cloud-string/set", "client-support/get", "client-support/consume", "tools/time", "",
    ];

    private static readonly string[] s_fields =
        ["user_id", "social_token", "name", "code", "ids", "payload", "body", "world", "level", "friends_ids", "install_id", "key", "force", "seen", "sending", "client_support_id"];

    private static readonly string[] s_values =
    [
        "", "anna", "progress", "true", "1", "-1", "99999999999999999999", "w2-14", "../../etc/passwd", "' OR 1=1 --", "\0\uFFFF\uD800", "village.ada", Key, "[]", "[null]", "{}", "[[[[",
        "[{\"social_id_to\":\"anna\",\"item_type\":\"Life\",\"amount\":1}]", "[{\"social_id_to\":null,\"amount\":\"x\"}]",
        "[{\"social_id_to\":\"anna\",\"item_type\":\"Life\",\"amount\":1000000,\"is_can_back\":true}]", new('x', 5000),
    ];

    [Fact]
    public void Ten_thousand_damaged_questions_do_no_harm()
    {
        TestTime time = new();
        GameBackend backend = new(new Memory(), time);
        string token = Login(backend);
        Random random = new(7);
        for (int i = 0; i < Calls; i++)
        {
            Dictionary<string, string> fields = Enumerable.Range(0, random.Next(6)).Select(_ => (Pick(s_fields), Pick(s_values))).DistinctBy(static field => field.Item1).ToDictionary();
            BackendCall call = new(Pick(s_endpoints), fields) { UserId = random.Next(3) > 0 ? "bert" : Pick(s_values), Token = random.Next(3) > 0 ? token : Pick(s_values), Caller = $"{i}" };
            JsonNode answer = JsonNode.Parse($"{backend.Answer(call)}")!;
            Assert.True(answer["result"] is null != answer["error"] is null);
            time.Pass(TimeSpan.FromSeconds(1));
        }
        JsonArray gifts = Ask(backend, token, "gift/get").AsArray();
        Assert.All(gifts, static gift => Assert.InRange(gift!["amount"]!.GetValue<int>(), 1, 10));

        string Pick(string[] from) => from[random.Next(from.Length)];
    }

    private static string Login(GameBackend backend) =>
        $"{Ask(backend, "", "user/create-or-update", ("user_id", "bert"), ("social_token", Key))["backendToken"]}";

    private static JsonNode Ask(GameBackend backend, string token, string endpoint, params (string, string)[] fields) =>
        JsonNode.Parse($"{backend.Answer(new BackendCall(endpoint, fields.ToDictionary()) { UserId = "bert", Token = token, Caller = "test" })}")!["result"]!["message"]!;
}

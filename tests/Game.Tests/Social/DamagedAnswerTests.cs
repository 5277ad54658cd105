using System.Text;
using System.Text.Json.Nodes;
using Backend;
using Social;
using SocialModule;

namespace TavinWendle.Tests.Social;

/// <summary>Whatever a broken line makes of an answer, the game goes on, and nobody is paid by mistake.</summary>
public sealed class DamagedAnswerTests : IDisposable
{
    private const int Answers = 10_000;
    private const string Address = "game://broken";
    private const string Gifts = """[{"id":"a","facebook_id_from":"village.ada","item_type":"Life","amount":1,"is_request":0,"is_can_back":0,"is_used":0}]""";

    private static readonly string[] s_values =
        ["null", "\"\"", "-1", "0", "2147483648", "1e300", "true", "[]", "{}", "[null]", "\"Coin\"", "\"MerryPoint\"", "\"ok same\"", "\"ok available\"", "\"conflict\"", "\"<config/>\"", "\"w9-x\"", "1000000"];

    private static readonly string[] s_dates = ["", "yesterday", "Fri, 31 Dec 9999 23:59:59 GMT", "Mon, 01 Jan 0001 00:00:00 GMT", "Fri, 01 May 2026 12:00:00 GMT, Fri, 01 May 2026 12:00:00 GMT"];

    private readonly TestInstallation m_disk = new();
    private readonly HeadlessGame m_game;
    private readonly Random m_random = new(11);
    private int m_answered;

    public DamagedAnswerTests()
    {
        m_game = m_disk.Start();
        Preferences.SetBool("Publisher/Consent", true);
        FirstScene.Open();
        m_game.Until(static () => SocialUtils.IsInitilized && VariantLoader.Instance is { IsCommonLoaded: true });
        SocialUtils.LoginOnlyRave("test");
        m_game.Seconds(0.5);
        Scene.Find<AccountPanel>()!.OnAccept();
        m_game.Seconds(2);
    }

    /// <summary>Each question, with an answer that would be right.</summary>
    private Dictionary<string, (string Answer, Action Ask)> Questions => new()
    {
        ["tools/time"] = ("\"now\"", () => NetworkUtils.Instance.RequestToBackend("tools/time", null, null, _ => TimeController.Instance.GetServerUtcNow((_, _) => m_answered++), 10, RequestMethod.Get)),
        ["user/create-or-update"] = ("""{"backendToken":"t","socialToken":"","supportId":"123456789"}""", () => SocialUtils.LoginToBackendAgain(_ => m_answered++)),
        ["user/validate-friends"] = ("""{"status":"fail","bad_ids":["a","b"]}""", () => SocialService.Backend.ValidateFriendsRequestAsync(new(SocialNetworks.Facebook, ["a"]), _ => m_answered++)),
        ["gift/get"] = (Gifts, () => SocialService.Backend.GiftGetRequestAsync(new(SocialNetworks.Facebook), answer => Take(answer.Items))),
        ["gift/consume"] = ($$$"""{"status":"ok","message":{"consumed":1,"items":{{{Gifts}}}}}""", () => SocialService.Backend.GiftConsumeRequestAsync(new(["a"], SocialNetworks.Facebook), answer => Take(answer.Items))),
        ["gift/send"] = ("""[{"value":{"social_id_to":"a","item_type":"Life","is_request":0,"is_can_back":1,"result":"ok created"}}]""", () => SocialService.Backend.GiftSendRequestAsync(new(SocialNetworks.Facebook, []), _ => m_answered++)),
        ["user-position/get"] = ("""[{"facebook_id":"a","world":2,"level":"w2-14"}]""", () => SocialService.Backend.UserPositionGetRequestAsync(new(1, ["a"], SocialNetworks.Facebook), _ => m_answered++)),
        ["user-position/set"] = ("""{"status":"ok created"}""", () => SocialService.Backend.UserPositionSetRequestAsync(new(1, "5"), _ => m_answered++)),
        ["client-update/get-updates-list"] = ("""{"updates":[{"id":"1","url":"https://example"}]}""", () => ClientUpdate.GetUpdatesList(null, _ => m_answered++)),
        ["forced-update/get"] = ("""{"min_version":"0","last_version":"0","soft_message":"","forced_message":""}""", () => ForcedUpdate.Get(_ => m_answered++)),
        ["client-support/get"] = ("""{"id":"1","data":{"configUpdate":{"startMessage":"","endMessage":"","method":"fields","version":"*"}}}""", () => ClientSupport.Get("me", _ => m_answered++)),
        ["client-support/consume"] = ("\"ok\"", () => ClientSupport.Consume(new ClientSupportDef { Id = "1" }, _ => m_answered++)),
        ["cloud-string/get"] = ("""{"status":"ok available","timestamp":60,"data":"<config></config>"}""", () => SyncController.Instance.DownloadProgress((_, copy) => Offer(copy))),
        ["cloud-string/set"] = ("""{"status":"ok updated"}""", SendGame),
    };

    public void Dispose()
    {
        m_game.Dispose();
        m_disk.Dispose();
    }

    [Fact]
    public void Ten_thousand_damaged_answers_do_no_harm()
    {
        Dictionary<string, (string Answer, Action Ask)> questions = Questions;
        Request.Serve(Address, request => Damage(questions[request.Address[(Address.Length + 4)..]].Answer));
        NetworkUtils.Instance.Init(new BackendSettings { Host = Address, Protocol = Versions.PROTOCOL });
        string[] names = [.. questions.Keys];
        string before = Purse();
        for (int i = 0; i < Answers; i++)
        {
            string name = names[i % names.Length];
            questions[name].Ask();
            Clock.Set(Clock.UtcNow.AddSeconds(61));
            for (int frames = 0; m_answered <= i; frames++)
            {
                Assert.True(frames < 10, $"nobody hears what became of {name}");
                m_game.Frame(0.001);
            }
            Assert.Equal(i + 1, m_answered);
        }
        m_game.Seconds(1);
        Assert.Equal(before, Purse());
        Assert.NotEqual(SyncStatus.Loading, SyncController.Instance.GetSyncStatus());
    }

    private static string Purse() =>
        string.Join(' ', Enum.GetValues<CurrencyType>().Select(static one => CurrencyHelper.GetResourceAmount(one)));

    /// <summary>A gift is what a friend can send: one life, or a few notes.</summary>
    private void Take(List<GiftItem> gifts)
    {
        Assert.All(gifts, static gift => Assert.InRange(gift.Amount, 1, gift.ItemType == "Life" ? 1 : gift.ItemType == "MerryPoint" ? 10 : 0));
        m_answered++;
    }

    private void Offer(PendingProgress copy)
    {
        Assert.False(DialogSync.CheckServerConfig(new DialogSyncDef { PendingProgress = copy }, doNotShowErrorMessagebox: true));
        m_answered++;
    }

    private void SendGame()
    {
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_answered++;
    }

    private Answer Damage(string message)
    {
        JsonNode answer = JsonNode.Parse($$$"""{"result":{"message":{{{message}}},"code":0}}""")!;
        if (m_random.Next(3) > 0)
        {
            Swap(answer);
        }
        StringBuilder text = new(answer.ToJsonString());
        if (m_random.Next(3) == 0)
        {
            text[m_random.Next(text.Length)] = (char)m_random.Next(0, 0x3000);
            text.Length = m_random.Next(text.Length + 1);
        }
        Dictionary<string, string> headers = new() { ["date"] = m_random.Next(6) == 0 ? s_dates[m_random.Next(s_dates.Length)] : "Fri, 01 May 2026 12:00:00 GMT" };
        return m_random.Next(20) == 0 ? Answer.Failed("lost") : Answer.Ok($"{text}", headers);
    }

    /// <summary>Puts something else in the place of one value.</summary>
    private void Swap(JsonNode node)
    {
        List<JsonNode> values = [];
        void Collect(JsonNode? one)
        {
            IEnumerable<JsonNode?> parts = one is JsonObject box ? box.Select(static pair => pair.Value) : one is JsonArray list ? list : [];
            foreach (JsonNode? part in parts.Where(static part => part is not null))
            {
                values.Add(part!);
                Collect(part);
            }
        }
        Collect(node);
        values[m_random.Next(values.Count)].ReplaceWith(JsonNode.Parse(s_values[m_random.Next(s_values.Length)]));
    }
}

using System.Text.Json;
using System.Text.Json.Serialization;

namespace TavinWendle.BackendService;

/// <summary>
/// One copy of each player's progress, with the installation that sent it. Another installation writes over it only by
/// force, which a game uses after it has asked its player, and only while it is the copy that he was shown: he may have
/// played on elsewhere before he answered.
/// </summary>
internal sealed class CloudCopies(IBackendStore store, TimeProvider time)
{
    private const string OnlyKey = "progress";
    private const int LongestInstallId = 64;

    public BackendAnswer Get(BackendCall call) => !IsValid(call) ? Refused
        : Find(call.UserId) is not { } copy ? new BackendAnswer(new { status = "ok empty" })
        : copy.InstallId == call["install_id"] ? new BackendAnswer(new { status = "ok same" })
        : Show("ok available", copy);

    public BackendAnswer Set(BackendCall call)
    {
        if (!IsValid(call) || call["body"].Length == 0)
        {
            return Refused;
        }
        Copy? copy = Find(call.UserId);
        if (copy is not null && copy.InstallId != call["install_id"] && (call["force"] != "true" || !copy.IsSeen(call["seen"])))
        {
            return Show("conflict", copy);
        }
        Copy next = new(call["install_id"], time.GetUtcNow());
        store.Write(OnlyKey, call.UserId, $"{JsonSerializer.Serialize(next)}\n{call["body"]}");
        return new BackendAnswer(new { status = copy is null ? "ok created" : "ok updated" });
    }

    private static BackendAnswer Refused => new("this is no progress", BackendAnswer.BadRequest);

    private static bool IsValid(BackendCall call) => call["key"] == OnlyKey && call["install_id"].Length is > 0 and <= LongestInstallId;

    private BackendAnswer Show(string status, Copy copy)
    {
        int age = (int)Math.Clamp((time.GetUtcNow() - copy.Time).TotalSeconds, 0, int.MaxValue);
        return new BackendAnswer(new { status, timestamp = age, mark = copy.Mark, data = copy.Text });
    }

    /// <summary>The first line tells of the copy, and the rest is the copy as it came.</summary>
    private Copy? Find(string userId)
    {
        if (store.Read(OnlyKey, userId) is not { } all || all.Split('\n', 2) is not [string about, string text])
        {
            return null;
        }
        try
        {
            return JsonSerializer.Deserialize<Copy>(about) is { } copy ? copy with { Text = text } : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record Copy(string InstallId, DateTimeOffset Time)
    {
        [JsonIgnore]
        public string Text { get; init; } = "";

        [JsonIgnore]
        public string Mark => $"{Time.UtcTicks}";

        /// <summary>Older games don't tell what they have shown.</summary>
        public bool IsSeen(string mark) => mark.Length == 0 || mark == Mark;
    }
}

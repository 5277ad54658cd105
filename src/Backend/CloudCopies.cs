using System.Text.Json;
using System.Text.Json.Serialization;

namespace TavinWendle.BackendService;

/// <summary>
/// One copy of each player's progress, with the installation that sent it. Another installation writes over it only by
/// force, which a game uses after it has asked its player. Nobody writes over a copy that his game doesn't know: the player
/// may have played on elsewhere before he answered, or with the same data folder on a second computer.
/// </summary>
internal sealed class CloudCopies(IBackendStore store, TimeProvider time)
{
    private const string OnlyKey = "progress";
    private const int LongestId = 64;
    private const int LongestNames = 1000;

    public BackendAnswer Get(BackendCall call) => !IsValid(call) ? Refused
        : Find(call.UserId) is not { } copy ? new BackendAnswer(new { status = "ok empty" })
        : copy.InstallId == call["install_id"] && copy.IsKnownTo(call) ? new BackendAnswer(new { status = "ok same", mark = copy.Mark })
        : Show("ok available", copy);

    public BackendAnswer Set(BackendCall call)
    {
        if (!IsValid(call) || call["body"].Length == 0)
        {
            return Refused;
        }
        Copy? copy = Find(call.UserId);
        if (copy is not null && !(copy.IsKnownTo(call) && (copy.InstallId == call["install_id"] || call["force"] == "true")))
        {
            return Show("conflict", copy);
        }

        // Marks only grow, also when the server's clock was set back.
        DateTimeOffset now = time.GetUtcNow();
        Copy next = new(call["install_id"], copy is null || copy.Time < now ? now : copy.Time.AddTicks(1), NamesIn(call)[^1]);
        store.Write(OnlyKey, call.UserId, $"{JsonSerializer.Serialize(next)}\n{call["body"]}");
        return new BackendAnswer(new { status = copy is null ? "ok created" : "ok updated", mark = next.Mark });
    }

    private static BackendAnswer Refused => new("this is no progress", BackendAnswer.BadRequest);

    private static bool IsValid(BackendCall call) =>
        call["key"] == OnlyKey && call["install_id"].Length is > 0 and <= LongestId && call["sending"].Length <= LongestNames;

    /// <summary>Of all that a game has sent without an answer, the newest last.</summary>
    private static string[] NamesIn(BackendCall call) => call["sending"].Split(' ');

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

    private sealed record Copy(string InstallId, DateTimeOffset Time, string Sending = "")
    {
        [JsonIgnore]
        public string Text { get; init; } = "";

        [JsonIgnore]
        public string Mark => $"{Time.UtcTicks}";

        /// <summary>
        /// Older games neither tell what they have seen nor name what they send: that copy belongs to the installation, also once its game is
        /// newer. Whoever never heard that his copy has arrived still knows its name. And what is older than the copy that he has seen was
        /// brought back by the server's operator.
        /// </summary>
        public bool IsKnownTo(BackendCall call) => call["seen"].Length == 0
            || (Sending.Length > 0 ? NamesIn(call).Contains(Sending) : InstallId == call["install_id"])
            || (long.TryParse(call["seen"], out long seen) && seen >= Time.UtcTicks);
    }
}

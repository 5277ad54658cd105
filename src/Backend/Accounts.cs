using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;

namespace TavinWendle.BackendService;

/// <summary>
/// The players. Whoever logs in first with an id owns it by the key that he brings; each login hands out a token of its
/// own. Keys and tokens are long random texts, so a plain hash is all that is kept of them.
/// </summary>
internal sealed class Accounts(IBackendStore store, TimeProvider time)
{
    private const string Kind = "accounts";
    private const int LongestId = 64;
    private const int ShortestKey = 32;
    private const int LongestKey = 128;
    private const int LongestName = 100;
    private const int TokenBytes = 32;
    private const int MostFriends = 500;

    // So many machines of one player stay logged in; the one that was there first has to log in again.
    private const int MostTokens = 8;

    // No sign looks like another one.
    private const string SignsOfCode = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int LengthOfCode = 8;
    private static readonly TimeSpan s_lifeOfCode = TimeSpan.FromMinutes(10);

    private readonly Dictionary<string, (string UserId, DateTimeOffset End)> m_codes = [];

    public BackendAnswer LogIn(BackendCall call)
    {
        string id = call["user_id"];
        string key = call["social_token"];
        if (!IsId(id) || key.Length is < ShortestKey or > LongestKey || call["name"].Length > LongestName)
        {
            return new BackendAnswer("this is no account", BackendAnswer.BadRequest);
        }
        Account account = Find(id) ?? new Account(HashOf(key), NewSupportId(), []);
        if (!account.Keys.Any(known => IsSame(known, HashOf(key))))
        {
            return new BackendAnswer("this account belongs to somebody else", BackendAnswer.NotLoggedIn);
        }
        string token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(TokenBytes));
        string[] tokens = [.. account.TokenHashes.TakeLast(MostTokens - 1), HashOf(token)];
        store.Keep(Kind, id, account with { TokenHashes = tokens, Name = call["name"] });
        return new BackendAnswer(new { backendToken = token, socialToken = "", supportId = $"{account.SupportId}" });
    }

    /// <summary>A word for the player to type on his other machine, within some minutes.</summary>
    public BackendAnswer GiveCode(BackendCall call)
    {
        string code = RandomNumberGenerator.GetString(SignsOfCode, LengthOfCode);
        foreach (string old in m_codes.Where(pair => pair.Value.UserId == call.UserId || pair.Value.End < time.GetUtcNow()).Select(static pair => pair.Key).ToArray())
        {
            m_codes.Remove(old);
        }
        m_codes[code] = (call.UserId, time.GetUtcNow() + s_lifeOfCode);
        if (call["name"].Length is > 0 and <= LongestName && Find(call.UserId) is { } account)
        {
            store.Keep(Kind, call.UserId, account with { Name = call["name"] });
        }
        return new BackendAnswer(new { code });
    }

    /// <summary>Whoever has the word may bring a key of his own to the account. It opens once.</summary>
    public BackendAnswer TakeCode(BackendCall call)
    {
        string key = call["social_token"];
        if (!m_codes.Remove(call["code"].Trim().ToUpperInvariant(), out (string UserId, DateTimeOffset End) known) || known.End < time.GetUtcNow()
            || key.Length is < ShortestKey or > LongestKey || Find(known.UserId) is not { } account)
        {
            return new BackendAnswer("nobody has given this code", BackendAnswer.NotFound);
        }
        string hash = HashOf(key);
        store.Keep(Kind, known.UserId, account with { OtherKeyHashes = [.. account.Keys.Skip(1).Except([hash]).TakeLast(MostTokens - 1), hash] });
        return new BackendAnswer(new { user_id = known.UserId, name = account.Name });
    }

    public bool IsLoggedIn(BackendCall call)
    {
        string hash = HashOf(call.Token);
        return IsId(call.UserId) && Find(call.UserId) is { } account && account.TokenHashes.Any(known => IsSame(known, hash));
    }

    public bool Exists(string id) => IsId(id) && Find(id) is not null;

    /// <summary>Tells a game which of its player's friends play here.</summary>
    public BackendAnswer ValidateFriends(BackendCall call)
    {
        string[] strangers = [.. call["ids"].Split(',').Distinct().Take(MostFriends).Where(id => Neighbours.Find(id) is null && !Exists(id))];
        return new BackendAnswer(new { status = strangers.Length == 0 ? "ok" : "fail", bad_ids = strangers });
    }

    /// <summary>Ids become names of files and rows.</summary>
    public static bool IsId(string id) =>
        id.Length is > 0 and <= LongestId && id.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign is '-' or '_');

    private static string HashOf(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    private static bool IsSame(string hash, string other) =>
        CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(hash), Encoding.ASCII.GetBytes(other));

    // Short enough to be read out to somebody.
    private static long NewSupportId() => RandomNumberGenerator.GetInt32(100_000_000, int.MaxValue);

    private Account? Find(string id) => store.Find<Account>(Kind, id);

    /// <summary>A key for each machine that he plays on.</summary>
    private sealed record Account(string KeyHash, long SupportId, string[] TokenHashes, string[]? OtherKeyHashes = null, string Name = "")
    {
        [JsonIgnore]
        public IEnumerable<string> Keys => [KeyHash, .. OtherKeyHashes ?? []];
    }
}

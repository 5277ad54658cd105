using System.Security.Cryptography;
using System.Text;

namespace TavinWendle.BackendService;

/// <summary>
/// The players. Whoever logs in first with an id owns it by the key that he brings; each login hands out a token of its
/// own. Keys and tokens are long random texts, so a plain hash is all that is kept of them.
/// </summary>
internal sealed class Accounts(IBackendStore store)
{
    private const string Kind = "accounts";
    private const int LongestId = 64;
    private const int ShortestKey = 32;
    private const int LongestKey = 128;
    private const int LongestName = 100;
    private const int TokenBytes = 32;

    // So many machines of one player stay logged in; the one that was there first has to log in again.
    private const int MostTokens = 8;

    public BackendAnswer LogIn(BackendCall call)
    {
        string id = call["user_id"];
        string key = call["social_token"];
        if (!IsId(id) || key.Length is < ShortestKey or > LongestKey || call["name"].Length > LongestName)
        {
            return new BackendAnswer("this is no account", BackendAnswer.BadRequest);
        }
        Account account = Find(id) ?? new Account(HashOf(key), NewSupportId(), []);
        if (!IsSame(account.KeyHash, HashOf(key)))
        {
            return new BackendAnswer("this account belongs to somebody else", BackendAnswer.NotLoggedIn);
        }
        string token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(TokenBytes));
        string[] tokens = [.. account.TokenHashes.TakeLast(MostTokens - 1), HashOf(token)];
        store.Keep(Kind, id, account with { TokenHashes = tokens });
        return new BackendAnswer(new { backendToken = token, socialToken = "", supportId = $"{account.SupportId}" });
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
        string[] strangers = [.. call["ids"].Split(',').Where(id => Neighbours.Find(id) is null && !Exists(id))];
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

    private sealed record Account(string KeyHash, long SupportId, string[] TokenHashes);
}

using System.Globalization;

namespace TavinWendle.BackendService;

/// <summary>
/// The backend of the game: who the players are, the copies of their progress, and what they and their friends send each
/// other. It runs inside the game or as a program of its own, and answers one question after the other.
/// </summary>
public sealed class GameBackend
{
    /// <summary>All that a question may hold, in signs. A whole progress has about a tenth of it.</summary>
    public const int LongestCall = 1 << 20;

    private const int MostLoginsPerMinute = 20;
    private const int MostCallsPerMinute = 240;

    // Everybody waits while hundreds of friends are looked up or a huge text is written, so such a question counts as many.
    private const int ListedInCall = 10;
    private const int SignsInCall = 50_000;
    private const string KeepProgress = "cloud-string/set";

    // Each may keep a progress here, so one home could fill the disk with them.
    private const int MostNewcomersPerDay = 200;

    private readonly Lock m_gate = new();
    private readonly IBackendStore m_store;
    private readonly Accounts m_accounts;
    private readonly RateLimit m_logins;
    private readonly RateLimit m_calls;
    private readonly RateLimit m_newcomers;

    // Asked before anybody has logged in.
    private readonly Dictionary<string, Func<BackendCall, BackendAnswer>> m_open;
    private readonly Dictionary<string, Func<BackendCall, BackendAnswer>> m_personal;

    public GameBackend(IBackendStore store, TimeProvider time)
    {
        m_store = store;
        CloudCopies copies = new(store, time);
        m_accounts = new Accounts(store, time);
        Repairs repairs = new(store);
        Mailboxes mailboxes = new(store, time, m_accounts);
        Positions positions = new(store, time, mailboxes);
        m_logins = new RateLimit(MostLoginsPerMinute, TimeSpan.FromMinutes(1), time);
        m_calls = new RateLimit(MostCallsPerMinute, TimeSpan.FromMinutes(1), time);
        m_newcomers = new RateLimit(MostNewcomersPerDay, TimeSpan.FromDays(1), time);
        m_open = new()
        {
            ["tools/time"] = _ => new BackendAnswer(time.GetUtcNow().ToString("u", CultureInfo.InvariantCulture)),
            ["client-update/get-updates-list"] = static _ => new BackendAnswer(new { updates = Array.Empty<object>() }),
            ["forced-update/get"] = static _ => new BackendAnswer(new { min_version = "0", last_version = "0", soft_message = "", forced_message = "" }),
            ["user/create-or-update"] = call => m_logins.Allows(call.Caller) && (m_accounts.Exists(call["user_id"]) || m_newcomers.Allows(call.Caller))
                ? m_accounts.LogIn(call) : TooMany,
            ["user/take-code"] = call => m_logins.Allows(call.Caller) ? m_accounts.TakeCode(call) : TooMany,
        };
        m_personal = new()
        {
            ["client-support/get"] = repairs.Get,
            ["client-support/consume"] = repairs.Consume,
            ["cloud-string/get"] = copies.Get,
            [KeepProgress] = copies.Set,
            ["user/give-code"] = m_accounts.GiveCode,
            ["user/validate-friends"] = m_accounts.ValidateFriends,
            ["gift/get"] = call => mailboxes.Get(call, MissingHearts()),
            ["gift/consume"] = mailboxes.Consume,
            ["gift/send"] = mailboxes.Send,
            ["user-position/get"] = positions.Get,
            ["user-position/set"] = positions.Set,
        };
    }

    /// <summary>
    /// How many hearts the player lacks: the neighbours bring no more than he can take. Where many play, nobody knows it of each.
    /// </summary>
    public Func<int> MissingHearts { get; init; } = static () => int.MaxValue;

    /// <summary>The disk is full, or worse.</summary>
    public static BackendAnswer Broken => new("nothing can be kept just now", BackendAnswer.Broken);

    public static BackendAnswer TooMany => new("too many questions, please wait a minute", BackendAnswer.TooMany);

    public BackendAnswer Answer(BackendCall call)
    {
        if (call.Fields.Sum(static field => (long)field.Key.Length + field.Value.Length) > LongestCall)
        {
            return new BackendAnswer("this is too long", BackendAnswer.TooLong);
        }
        int calls = 1 + (call.Endpoint == KeepProgress
            ? call["body"].Length / SignsInCall
            : call.Fields.Values.Sum(static value => value.AsSpan().Count(',')) / ListedInCall);
        lock (m_gate)
        {
            try
            {
                BackendAnswer answer = TooMany;
                m_store.Together(() =>
                {
                    // Many players may share one address, so each who is logged in is counted by himself.
                    bool isKnown = m_accounts.IsLoggedIn(call);
                    answer = m_calls.Allows(isKnown ? $"player {call.UserId}" : call.Caller, calls) ? AnswerAllowed(call, isKnown) : TooMany;
                });
                return answer;
            }
            catch (IOException)
            {
                return Broken;
            }
        }
    }

    private BackendAnswer AnswerAllowed(BackendCall call, bool isKnown) =>
        m_open.TryGetValue(call.Endpoint, out Func<BackendCall, BackendAnswer>? open) ? open(call)
            : !m_personal.TryGetValue(call.Endpoint, out Func<BackendCall, BackendAnswer>? personal) ? new BackendAnswer("nobody answers this", BackendAnswer.NotFound)
            : isKnown ? personal(call)
            : new BackendAnswer("please log in", BackendAnswer.NotLoggedIn);
}

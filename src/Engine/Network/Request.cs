using System.Text;

namespace TavinWendle.Engine;

public enum RequestMethod { Get, Head, Post }

/// <summary>
/// A question to a web address, a file address or a server inside the program. It is answered exactly once, on the
/// game thread, at the start of a later frame.
/// </summary>
public sealed partial class Request : Wait
{
    private readonly CancellationTokenSource m_abort = new();
    private Action<Request>? m_answered;

    private Request(RequestMethod method, string address)
    {
        Method = method;
        Address = address;
    }

    public RequestMethod Method { get; }
    public string Address { get; }
    public float TimeoutSeconds { get; private set; } = 30;

    /// <summary>A longer answer is none.</summary>
    public long MostBytes { get; private set; } = 8 << 20;

    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>What a post sends as a form.</summary>
    public IReadOnlyList<KeyValuePair<string, string>> Fields { get; private set; } = [];

    /// <summary>Files that a post sends with the form, by field name.</summary>
    public IReadOnlyList<KeyValuePair<string, byte[]>> Files { get; private set; } = [];

    /// <summary>The form is sent in parts, as long fields and files need it.</summary>
    public bool IsMultipart { get; private set; }

    public bool IsDone { get; private set; }
    public bool IsOk => IsDone && Error is null;

    /// <summary>Why there is no answer, or nothing.</summary>
    public string? Error { get; private set; }

    /// <summary>The number that a web server gives, 200 for a file, 0 without an answer.</summary>
    public int Status { get; private set; }
    public byte[] Body { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Names in small letters.</summary>
    public IReadOnlyDictionary<string, string> AnswerHeaders { get; private set; } = new Dictionary<string, string>();

    public long ReceivedBytes => Interlocked.Read(ref m_received);

    /// <summary>-1 while nobody knows.</summary>
    public long TotalBytes => Interlocked.Read(ref m_total);

    /// <summary>From 0 to 1.</summary>
    public float Progress => IsDone ? 1 : TotalBytes > 0 ? (float)ReceivedBytes / TotalBytes : 0;

    /// <summary>How many questions that tell something wait for their answers.</summary>
    internal static int PostsUnderWay => RunningGame.Single<Posts>().UnderWay;

    internal override bool IsOver => IsDone;

    public static Request Get(string address) => new(RequestMethod.Get, address);

    public static Request Head(string address) => new(RequestMethod.Head, address);

    /// <summary>A list of files, even an empty one, has the form sent in parts.</summary>
    public static Request Post(
        string address, IEnumerable<KeyValuePair<string, string>> fields, IEnumerable<KeyValuePair<string, byte[]>>? files = null) =>
        new(RequestMethod.Post, address) { Fields = [.. fields], Files = [.. files ?? []], IsMultipart = files is not null };

    public Request Header(string name, string value)
    {
        Headers[name] = value;
        return this;
    }

    public Request Timeout(float seconds)
    {
        TimeoutSeconds = seconds;
        return this;
    }

    public Request AtMost(long bytes)
    {
        MostBytes = bytes;
        return this;
    }

    /// <summary>Asks for a fresh answer, whatever was kept on the way.</summary>
    public Request NoCache() => Header("Cache-Control", "no-cache").Header("Pragma", "no-cache");

    public Request Send(Action<Request>? answered = null)
    {
        m_answered = answered;
        RunningGame game = RunningGame.Current;
        RunningGame.Single<Posts>().UnderWay += Method == RequestMethod.Post ? 1 : 0;
        if (FindServer(Address) is { } server)
        {
            // The server runs on the game thread too, in a later frame, like everything that answers.
            game.Answer(() => Finish(AskServer(server)));
            return this;
        }
        _ = Task.Run(async () =>
        {
            Answer answer = await Ask();
            game.Answer(() => Finish(answer));
        });
        return this;
    }

    /// <summary>Gives up; the answer still comes, as an error.</summary>
    public void Abort() => m_abort.Cancel();

    private void Finish(Answer answer)
    {
        if (IsDone)
        {
            return;
        }
        Status = answer.Status;
        Body = answer.Body;
        AnswerHeaders = answer.Headers;
        Error = m_abort.IsCancellationRequested ? "aborted" : answer.Error;
        IsDone = true;
        RunningGame.Single<Posts>().UnderWay -= Method == RequestMethod.Post ? 1 : 0;
        if (m_answered is not null)
        {
            Guard.Run(m_answered, this, null, $"answer of {Address}");
        }
    }

    private sealed class Posts
    {
        public int UnderWay { get; set; }
    }

    private Answer AskServer(Func<Request, Answer> server)
    {
        try
        {
            return server(this);
        }
        catch (Exception error)
        {
            Log.Failure(error, server.Target, "server");
            return Answer.Failed(error.Message, 500);
        }
    }
}

/// <summary>What comes back.</summary>
public sealed record Answer(int Status, byte[] Body, IReadOnlyDictionary<string, string> Headers, string? Error = null)
{
    public static Answer Ok(string text, IReadOnlyDictionary<string, string>? headers = null) =>
        new(200, Encoding.UTF8.GetBytes(text), headers ?? new Dictionary<string, string>());

    public static Answer Failed(string error, int status = 0) => new(status, [], new Dictionary<string, string>(), error);
}

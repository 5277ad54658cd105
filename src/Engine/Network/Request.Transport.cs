/*
 * Takes a request to whoever answers it and brings back an Answer. Send asks FindServer first; if
 * no server inside the program matches, it runs Ask on a pool thread, which picks ReadFile or
 * AskWeb by the kind of address. AskWeb calls AskOnce for each hop, and both ways end in Read,
 * which collects the body. One stop token runs through all of them. Meanwhile the two counters are
 * the only state shared with the game thread; the finished Answer goes back through Send.
 */
namespace TavinWendle.Engine;

// How a question reaches whoever answers it.
public sealed partial class Request
{
    /// <summary>
    /// Shared by all requests so that connections are reused, and renewed after five minutes so
    /// that a changed name lookup is noticed. Redirects are off here because AskWeb must inspect
    /// each one before following it.
    /// </summary>
    private static readonly HttpClient s_client = new(new SocketsHttpHandler
    {
        PooledConnectionLifetime = TimeSpan.FromMinutes(5), AllowAutoRedirect = false,
    })
    {
        // The client's own limit would cut off requests with a longer TimeoutSeconds; Ask sets the
        // limit for each request instead.
        Timeout = System.Threading.Timeout.InfiniteTimeSpan,
    };

    /// <summary>
    /// Five redirects allow six questions, as the loop in AskWeb counts from 0 to 5.
    /// </summary>
    private const int MostRedirects = 5;

    /// <summary>
    /// Written on a pool thread while the game thread polls progress, hence Interlocked on both
    /// sides.
    /// </summary>
    private long m_received;
    /// <summary>
    /// Stays -1 if the web server names no length, and Progress then shows 0 until the end.
    /// </summary>
    private long m_total = -1;

    /// <summary>From now on this function answers all addresses that begin like this.</summary>
    public static void Serve(string beginning, Func<Request, Answer> server) =>
        RunningGame.Single<Servers>().ByBeginning[beginning] = server;

    /// <summary>Whether a server inside the program answers this address.</summary>
    public static bool IsServed(string address) => FindServer(address) is not null;

    /// <summary>
    /// Compares by exact case. Where several beginnings fit, the first one enumerated answers, not
    /// the longest.
    /// </summary>
    private static Func<Request, Answer>? FindServer(string address)
    {
        foreach ((string beginning, Func<Request, Answer> server) in RunningGame.Single<Servers>().ByBeginning)
        {
            if (address.StartsWith(beginning, StringComparison.Ordinal))
            {
                return server;
            }
        }
        return null;
    }

    private async Task<Answer> Ask()
    {
        using CancellationTokenSource stop = CancellationTokenSource.CreateLinkedTokenSource(m_abort.Token);
        // One span for the whole exchange: redirects and reading the body use up the same seconds.
        stop.CancelAfter(TimeSpan.FromSeconds(TimeoutSeconds));
        try
        {
            if (!Uri.TryCreate(Address, UriKind.Absolute, out Uri? uri))
            {
                return Answer.Failed("not an address");
            }
            // The await has to stay inside the try, or failures of the tasks would pass the
            // catches below.
            return uri.IsFile ? await ReadFile(uri.LocalPath, stop.Token) : await AskWeb(uri, stop.Token);
        }
        catch (OperationCanceledException)
        {
            // Abort ends here too, since the token is linked; Finish then replaces this text with
            // "aborted".
            return Answer.Failed("no answer in time");
        }
        catch (Exception error)
        {
            // Whatever went wrong, somebody waits for the answer.
            return Answer.Failed(error.Message);
        }
    }

    private async Task<Answer> ReadFile(string path, CancellationToken stop)
    {
        FileInfo file = new(path);
        if (!file.Exists)
        {
            return Answer.Failed("there is no such file", 404);
        }
        Dictionary<string, string> headers = new() { ["content-length"] = $"{file.Length}" };
        // Set before the first read, so that progress can be worked out while the file comes in.
        Interlocked.Exchange(ref m_total, file.Length);
        using FileStream stream = file.OpenRead();
        return new Answer(200, Method == RequestMethod.Head ? [] : await Read(stream, stop), headers);
    }

    /// <summary>Another address may answer, but another server learns nothing of what the player's own one is told.</summary>
    private async Task<Answer> AskWeb(Uri uri, CancellationToken stop)
    {
        for (int redirects = 0; redirects <= MostRedirects; redirects++)
        {
            Answer answer = await AskOnce(uri, stop);
            // A redirect without a usable location is returned as it is, with its status as the
            // error. A relative location is resolved against the current address.
            if (answer.Status is not (301 or 302 or 303 or 307 or 308) || !Uri.TryCreate(uri, answer.Headers.GetValueOrDefault("location"), out Uri? next))
            {
                return answer;
            }
            // Scheme, host and port count, so another port is already another server.
            bool isSameServer = Uri.Compare(uri, next, UriComponents.SchemeAndServer, UriFormat.Unescaped, StringComparison.OrdinalIgnoreCase) == 0;
            // Only a Get or Head without headers may change servers, and only within the same
            // scheme.
            if (!isSameServer && (Headers.Count > 0 || Method == RequestMethod.Post || next.Scheme != uri.Scheme))
            {
                return Answer.Failed($"{uri.Host} sends us to {next.Host}");
            }
            uri = next;
        }
        return Answer.Failed("it sends us in circles");
    }

    /// <summary>
    /// Builds a new message for each hop, because an HttpRequestMessage can't be sent twice.
    /// </summary>
    private async Task<Answer> AskOnce(Uri uri, CancellationToken stop)
    {
        using HttpRequestMessage message = new(new HttpMethod(Method.ToString().ToUpperInvariant()), uri);
        if (Method == RequestMethod.Post)
        {
            message.Content = !IsMultipart ? new FormUrlEncodedContent(Fields) : Multipart();
        }
        foreach ((string name, string value) in Headers)
        {
            message.Headers.TryAddWithoutValidation(name, value);
        }
        using HttpResponseMessage response = await s_client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, stop);
        // SendAsync returned after the headers, so the length is known before the body is read.
        Interlocked.Exchange(ref m_total, response.Content.Headers.ContentLength ?? -1);
        Dictionary<string, string> headers = [];
        foreach ((string name, IEnumerable<string> values) in response.Headers.Concat(response.Content.Headers))
        {
            // Small letters let AskWeb find "location" however the server spelled it.
            headers[name.ToLowerInvariant()] = string.Join(", ", values);
        }
        using Stream stream = await response.Content.ReadAsStreamAsync(stop);
        byte[] body = await Read(stream, stop);
        // A bad status keeps body and headers but also gets an error, such as "404 Not Found", so
        // IsOk is false.
        string? error = response.IsSuccessStatusCode ? null : $"{(int)response.StatusCode} {response.ReasonPhrase}";
        return new Answer((int)response.StatusCode, body, headers, error);
    }

    private MultipartFormDataContent Multipart()
    {
        MultipartFormDataContent content = [];
        foreach ((string name, string value) in Fields)
        {
            content.Add(new StringContent(value), name);
        }
        foreach ((string name, byte[] bytes) in Files)
        {
            content.Add(new ByteArrayContent(bytes), name, name);
        }
        return content;
    }

    private async Task<byte[]> Read(Stream stream, CancellationToken stop)
    {
        using MemoryStream all = new();
        byte[] part = new byte[64 * 1024];
        while (await stream.ReadAsync(part, stop) is int count and > 0)
        {
            // Checked before writing, so the buffer never exceeds MostBytes; exactly that many
            // still pass. The exception becomes a failed answer in Ask, and the part already read
            // is dropped.
            if (all.Length + count > MostBytes)
            {
                throw new IOException($"the answer is longer than {MostBytes} bytes");
            }
            all.Write(part, 0, count);
            Interlocked.Add(ref m_received, count);
        }
        return all.ToArray();
    }

    private sealed class Servers
    {
        public Dictionary<string, Func<Request, Answer>> ByBeginning { get; } = [];
    }
}

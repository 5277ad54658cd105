using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;

namespace TavinWendle.Tests;

/// <summary>A small web server on this machine. It keeps what was asked and answers with what a test has put up.</summary>
public sealed class LoopbackServer : IDisposable
{
    private readonly HttpListener m_listener = new();
    private readonly Dictionary<string, byte[]> m_files = [];
    private readonly List<string> m_asked = [];

    public LoopbackServer()
    {
        using (TcpListener free = new(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        m_listener.Prefixes.Add(Address);
        m_listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public string Address { get; }

    /// <summary>The questions so far: method, path, and what a form said.</summary>
    public IReadOnlyList<string> Asked
    {
        get
        {
            lock (m_asked)
            {
                return [.. m_asked];
            }
        }
    }

    public void Put(string path, byte[] bytes)
    {
        lock (m_asked)
        {
            m_files[path] = bytes;
        }
    }

    public void Put(string path, string text) => Put(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Another server that has everything now.</summary>
    public string? MovedTo { get; set; }

    /// <summary>While closed, answers stop in their middle.</summary>
    public ManualResetEventSlim Gate { get; } = new(initialState: true);

    /// <summary>The line breaks in the middle of an answer.</summary>
    public bool BreaksOff { get; set; }

    public void Dispose()
    {
        Gate.Set();
        m_listener.Close();
    }

    private void Serve()
    {
        try
        {
            while (true)
            {
                Answer(m_listener.GetContext());
            }
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or InvalidOperationException)
        {
            // Closed.
        }
    }

    private void Answer(HttpListenerContext context)
    {
        string path = context.Request.Url!.AbsolutePath[1..];
        string form = HttpUtility.UrlDecode(new StreamReader(context.Request.InputStream).ReadToEnd());
        byte[]? file;
        lock (m_asked)
        {
            m_asked.Add($"{context.Request.HttpMethod} {path} {form}".TrimEnd());
            m_files.TryGetValue(path, out file);
        }
        using HttpListenerResponse response = context.Response;
        response.StatusCode = file is null ? 404 : 200;
        if (MovedTo is { } other)
        {
            response.Redirect(other + path);
            return;
        }
        response.ContentLength64 = file?.Length ?? 0;
        if (file is not null && context.Request.HttpMethod != "HEAD")
        {
            response.OutputStream.Write(file, 0, file.Length / 2);
            response.OutputStream.Flush();
            Gate.Wait();
            if (BreaksOff)
            {
                response.Abort();
                return;
            }
            response.OutputStream.Write(file, file.Length / 2, file.Length - file.Length / 2);
        }
    }
}

using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;

namespace TavinWendle.Tests;

/// <summary>A small web server on this machine. It keeps what was asked and answers with what a test has put up.</summary>
public sealed class LoopbackServer : IDisposable
{
    private const string Date = "Tue, 14 May 2024 09:00:00 GMT";

    private readonly TcpListener m_listener = new(IPAddress.Loopback, 0);
    private readonly Dictionary<string, byte[]> m_files = [];
    private readonly List<string> m_asked = [];

    public LoopbackServer()
    {
        m_listener.Start();
        Address = $"http://{m_listener.LocalEndpoint}/";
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
        m_listener.Dispose();
    }

    private void Serve()
    {
        try
        {
            while (true)
            {
                TcpClient caller = m_listener.AcceptTcpClient();
                new Thread(() => Answer(caller)) { IsBackground = true }.Start();
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // Closed.
        }
    }

    private void Answer(TcpClient caller)
    {
        try
        {
            using NetworkStream line = caller.GetStream();
            using StreamReader question = new(line);
            // Some callers open a line and never use it.
            if (question.ReadLine()?.Split(' ') is [string method, string target, ..])
            {
                Answer(line, method, target[1..], ReadForm(question));
            }
        }
        catch (IOException)
        {
            // He waits no longer.
        }
    }

    private static string ReadForm(StreamReader question)
    {
        const string Length = "Content-Length:";
        char[] form = [];
        while (question.ReadLine() is { Length: > 0 } header)
        {
            if (header.StartsWith(Length, StringComparison.OrdinalIgnoreCase))
            {
                form = new char[int.Parse(header[Length.Length..])];
            }
        }
        question.ReadBlock(form);
        return HttpUtility.UrlDecode(new string(form));
    }

    private void Answer(NetworkStream line, string method, string path, string form)
    {
        byte[]? file;
        lock (m_asked)
        {
            m_asked.Add($"{method} {path} {form}".TrimEnd());
            m_files.TryGetValue(path, out file);
        }
        string state = MovedTo is { } other ? $"302 Found\r\nLocation: {other}{path}" : file is null ? "404 Not Found" : "200 OK";
        byte[] content = MovedTo is null && file is not null ? file : [];
        line.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {state}\r\nDate: {Date}\r\nContent-Length: {content.Length}\r\nConnection: close\r\n\r\n"));
        if (method != "HEAD")
        {
            line.Write(content.AsSpan(0, content.Length / 2));
            Gate.Wait();
            line.Write(content.AsSpan(content.Length / 2, BreaksOff ? 0 : content.Length - content.Length / 2));
        }
    }
}

using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>A pack on its way. A routine that waits for it goes on when the pack stands or the load has failed.</summary>
public sealed class PackLoad : Wait
{
    /// <summary>Whoever waits decides when it takes too long.</summary>
    private const float LongestDownload = 24 * 60 * 60;
    private const long LargestPack = 1L << 30;

    private readonly RunningGame m_game = RunningGame.Current;
    private Request? m_download;

    internal PackLoad(string address) => Address = address;

    public string Address { get; }

    /// <summary>From 0 to 1.</summary>
    public float Progress => IsDone ? 1 : m_download?.Progress ?? 0;

    public bool IsDone => Pack is not null || Error is not null;

    public Pack? Pack { get; private set; }

    /// <summary>Why there is no pack.</summary>
    public string? Error { get; private set; }

    internal override bool IsOver => IsDone;

    /// <summary>The pack shows no fine detail, even if it has some.</summary>
    internal bool SavesMemory { get; init; }

    /// <summary>Called if the file itself cannot be read.</summary>
    internal Action<string>? Damaged { get; init; }

    /// <summary>Gives up. What has arrived until then is forgotten.</summary>
    public void Abort()
    {
        m_download?.Abort();
        Fail("aborted");
    }

    internal void Fail(string error)
    {
        if (!IsDone)
        {
            Error = error;
        }
    }

    /// <summary>Fetches the pack, keeps it under the given path and opens it there.</summary>
    internal void Download(string path) => m_download = Request.Get(Address).Timeout(LongestDownload).AtMost(LargestPack).Send(answer =>
    {
        if (!answer.IsOk)
        {
            Fail(answer.Error ?? $"status {answer.Status}");
            return;
        }
        // The name is given last: a download that breaks off leaves no half pack.
        string part = path + ".part";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(part, answer.Body);
            Pack.Check(part);
            Files.Replace(path, by: part);
            string mark = PackCache.MarkOf(path);
            Files.TakeTurns(() => File.Delete(mark), mark);
            Open(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Fail(error.Message);

            // A full disk gets its room back.
            Guard.Run(static file => File.Delete(file), part, null, "forgetting half a pack");
        }
    });

    internal void Open(string path)
    {
        if (Library.Current.PackAt(path) is { } open)
        {
            m_game.Answer(() => Finish(path, () => open));
            return;
        }
        if (m_game.Time.IsVirtual || !Sheets.IsSeen)
        {
            // Virtual time waits for no thread.
            m_game.Answer(() => Finish(path, () => Pack.Open(path, SavesMemory)));
            return;
        }
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try
            {
                Read(path);
            }
            catch (Exception error)
            {
                m_game.Answer(() => Fail(path, error));
            }
        });
    }

    private void Read(string path)
    {
        PackIndex index;
        using (ZipArchive file = PackEntries.Open(path))
        {
            index = Pack.ReadIndex(file);
        }
        m_game.Answer(() => Finish(path, () => Pack.Join(path, index, SavesMemory)));
    }

    private void Fail(string path, Exception error)
    {
        Fail($"{path}: {error.Message}");
        if (error is IOException or InvalidDataException or FormatException)
        {
            Damaged?.Invoke(path);
        }
    }

    private void Finish(string path, Func<Pack> open)
    {
        if (IsDone)
        {
            return;
        }
        try
        {
            Pack = open();
        }
        catch (Exception error)
        {
            Fail(path, error);
        }
    }
}

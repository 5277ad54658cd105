using System.Collections.Concurrent;
using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>
/// The file from which the sheets of a pack come. A large pack lists thousands of parts, so whoever has read the list leaves
/// it to the next one; threads that read at the same time have one each.
/// </summary>
internal sealed class SheetFile(string path, bool savesMemory) : IDisposable
{
    private readonly ConcurrentBag<ZipArchive> m_free = [];
    private volatile bool m_isClosed;

    public string Path => path;

    /// <summary>Nobody asks for the fine detail, whatever the monitor shows.</summary>
    public bool SavesMemory => savesMemory;

    /// <summary>The pixels from this level on. May run on any thread.</summary>
    public UnpackedSheet Unpack(PackedPage page, int firstLevel)
    {
        if (!m_free.TryTake(out ZipArchive? file))
        {
            file = PackEntries.Open(path);
        }
        try
        {
            return SheetBytes.Unpack(file, page, firstLevel);
        }
        finally
        {
            m_free.Add(file);
            if (m_isClosed)
            {
                Dispose();
            }
        }
    }

    public void Dispose()
    {
        m_isClosed = true;
        while (m_free.TryTake(out ZipArchive? file))
        {
            file.Dispose();
        }
    }
}

using System.Runtime.InteropServices;

namespace TavinWendle.Engine;

/// <summary>
/// Memory through which a sheet passes on its way to the graphics card. The system gets it back at once, while the collector
/// would hold it for a while.
/// </summary>
internal sealed unsafe class SheetMemory(int length) : IDisposable
{
    private void* m_start = NativeMemory.Alloc((nuint)length);

    public Span<byte> Bytes => m_start is null ? throw new ObjectDisposedException(nameof(SheetMemory)) : new Span<byte>(m_start, length);

    public void Dispose()
    {
        NativeMemory.Free(m_start);
        m_start = null;
    }
}

using System.Runtime.InteropServices;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>
/// Linux ends a program at once when its screen refuses something, such as a context for OpenGL. Until this is disposed it doesn't:
/// those who asked notice by themselves, and the log tells it.
/// </summary>
internal sealed unsafe class ScreenRefusals : IDisposable
{
    private readonly delegate* unmanaged<nint, nint> m_setListener;
    private readonly nint m_usualListener;

    public ScreenRefusals()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out nint screen))
        {
            m_setListener = (delegate* unmanaged<nint, nint>)NativeLibrary.GetExport(screen, "XSetErrorHandler");
            m_usualListener = m_setListener((nint)(delegate* unmanaged<nint, Refusal*, int>)&Tell);
        }
    }

    public void Dispose()
    {
        if (m_setListener is not null)
        {
            m_setListener(m_usualListener);
        }
    }

    [UnmanagedCallersOnly]
    private static int Tell(nint screen, Refusal* refusal)
    {
        Log.Once(LogLevel.Warning, $"the screen refused request {refusal->Request}.{refusal->Detail} with error {refusal->Error}");
        return 0;
    }

    private readonly record struct Refusal(int Kind, nint Screen, nuint Thing, nuint Number, byte Error, byte Request, byte Detail);
}

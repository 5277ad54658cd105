using System.Runtime.InteropServices;

namespace TavinWendle.Desktop;

/// <summary>What the mouse does, told one by one and in its order. States that are asked for once a frame miss quick clicks.</summary>
internal sealed class MouseEvents : IDisposable
{
    private readonly Watcher m_watcher;

    public MouseEvents()
    {
        m_watcher = Take;
        Sdl.Watch(m_watcher, 0);
    }

    public delegate int Watcher(nint data, in MouseEvent news);

    public enum EventType : uint { Moved = 0x400, Down = 0x401, Up = 0x402, Wheel = 0x403 }

    /// <summary>Where the pointer is in the window.</summary>
    public event Action<int, int>? Moved;

    /// <summary>The left button went down or up, at that place.</summary>
    public event Action<bool, int, int>? Button;

    /// <summary>Notches away from the player.</summary>
    public event Action<int>? Wheel;

    public void Dispose() => Sdl.EndWatch(m_watcher, 0);

    private int Take(nint data, in MouseEvent news)
    {
        switch (news.Type)
        {
            case EventType.Moved:
                Moved?.Invoke(news.X, news.Y);
                break;
            case EventType.Down or EventType.Up when news.Button == 1:
                Button?.Invoke(news.Type == EventType.Down, news.X, news.Y);
                break;
            case EventType.Wheel:
                Wheel?.Invoke(news.WheelY);
                break;
        }
        return 0;
    }

    // The three kinds of news share their beginning.
    [StructLayout(LayoutKind.Explicit)]
    public readonly struct MouseEvent
    {
        [FieldOffset(0)] public readonly EventType Type;
        [FieldOffset(16)] public readonly byte Button;
        [FieldOffset(20)] public readonly int X;
        [FieldOffset(24)] public readonly int Y;
        [FieldOffset(20)] public readonly int WheelY;
    }
}

using System.Runtime.InteropServices;

namespace TavinWendle.Desktop;

/// <summary>
/// What the player does with mouse and keys, told one by one and in its order. States that are asked for once a frame miss quick
/// clicks, and MonoGame takes some keys for signs that they don't write.
/// </summary>
internal sealed unsafe class PlayerEvents : IDisposable
{
    internal const int Length = 56;

    private const int Alt = 0x300;

    private readonly Watcher m_watcher;
    private bool m_isComposing;

    public PlayerEvents()
    {
        m_watcher = Take;
        Sdl.Watch(m_watcher, 0);
    }

    public delegate int Watcher(nint data, in PlayerEvent news);

    public enum EventType : uint { Key = 0x300, Composed = 0x302, Typed = 0x303, Moved = 0x400, Down = 0x401, Up = 0x402, Wheel = 0x403 }

    /// <summary>Where the pointer is in the window.</summary>
    public event Action<int, int>? Moved;

    /// <summary>The left button went down or up, at that place.</summary>
    public event Action<bool, int, int>? Button;

    /// <summary>Notches away from the player, and parts of them from a trackpad.</summary>
    public event Action<float>? Wheel;

    /// <summary>Finished signs, or a control sign such as '\b'.</summary>
    public event Action<string>? Typed;

    /// <summary>Signs that the player still puts together, as for Chinese. Nothing if he has finished or given up.</summary>
    public event Action<string>? Composed;

    public void Dispose() => Sdl.EndWatch(m_watcher, 0);

    internal int Take(nint data, in PlayerEvent news)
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
                Wheel?.Invoke(news.PreciseWheelY);
                break;
            case EventType.Key when !m_isComposing && (news.Modifiers & Alt) == 0 && SignOf(news.Key) is { } sign:
                Typed?.Invoke(sign);
                break;
            case EventType.Typed:
                Typed?.Invoke(TextOf(news));
                break;
            case EventType.Composed:
                string text = TextOf(news);
                m_isComposing = text.Length > 0;
                Composed?.Invoke(text);
                break;
        }
        return 0;
    }

    private static string? SignOf(int key) => key switch
    {
        '\r' or 0x40000058 => "\r",
        '\b' => "\b",
        127 => "\u007f",
        _ => null,
    };

    private static string TextOf(in PlayerEvent news)
    {
        fixed (byte* text = &news.Text)
        {
            return Marshal.PtrToStringUTF8((nint)text) ?? "";
        }
    }

    // All kinds of news share their beginning. A text goes on to the end.
    [StructLayout(LayoutKind.Explicit, Size = Length)]
    public readonly struct PlayerEvent
    {
        [FieldOffset(0)] public readonly EventType Type;
        [FieldOffset(12)] public readonly byte Text;
        [FieldOffset(16)] public readonly byte Button;
        [FieldOffset(20)] public readonly int Key;
        [FieldOffset(20)] public readonly int X;
        [FieldOffset(24)] public readonly int Y;
        [FieldOffset(24)] public readonly ushort Modifiers;
        [FieldOffset(32)] public readonly float PreciseWheelY;
    }
}

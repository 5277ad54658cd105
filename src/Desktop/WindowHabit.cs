using System.Diagnostics;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>Lets the window open as the player left it: in its size, or filling the screen.</summary>
internal sealed class WindowHabit
{
    private const string Key = "Window";
    private const string Maximized = "maximized";
    private const string Full = "full";

    /// <summary>A window that grows to fill the screen has its new size a moment before it says so.</summary>
    private const double SecondsToSettle = 0.5;

    /// <summary>By then the system has framed the window, if it does.</summary>
    private const double SecondsToFrame = 5;

    private readonly nint m_window;
    private readonly Stopwatch m_sinceOpened = Stopwatch.StartNew();
    private readonly Stopwatch m_sinceChange = Stopwatch.StartNew();
    private WindowSize m_own;
    private WindowSize m_now;
    private bool m_isPlaced;

    /// <summary>Brings back the rest, once the window stands in its own size.</summary>
    public WindowHabit(nint window, WindowSize size)
    {
        m_window = window;
        m_own = m_now = size;
        switch (Last)
        {
            case [_, Maximized]:
                Sdl.Maximize(window);
                break;
            case [_, Full]:
                Sdl.SetFull(window, isFull: true);
                break;
        }
    }

    /// <summary>The size that the window had the last time while it did not fill the screen.</summary>
    public static WindowSize? LastSize => WindowSize.Parse(Last[0])?.Fit();

    private static string[] Last => Preferences.GetText(Key).Split(' ');

    public void Follow(WindowSize now)
    {
        m_isPlaced = m_isPlaced || Look.Length > 0 || m_sinceOpened.Elapsed.TotalSeconds > SecondsToFrame || Sdl.PutOnScreen(m_window);
        if (now != m_now)
        {
            m_now = now;
            m_sinceChange.Restart();
        }
        else if (m_now != m_own && m_sinceChange.Elapsed.TotalSeconds > SecondsToSettle && Look.Length == 0)
        {
            m_own = m_now;
        }
    }

    public void Keep()
    {
        string look = Look;
        Preferences.SetText(Key, look.Length == 0 ? $"{m_now}" : $"{m_own} {look}", isUrgent: false);
    }

    private string Look => Sdl.IsFull(m_window) ? Full : Sdl.IsMaximized(m_window) ? Maximized : "";
}

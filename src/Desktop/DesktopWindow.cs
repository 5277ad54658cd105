using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using TavinWendle.Engine;
using Color = Microsoft.Xna.Framework.Color;
using Screen = TavinWendle.Engine.Screen;

namespace TavinWendle.Desktop;

/// <summary>The window of the game. It feeds the running game with time and input, and shows what it draws.</summary>
internal sealed class DesktopWindow : Game
{
    public const string GameTitle = "Tavin Wendle Tales";
    private const double SecondsOfSleep = 60;

    private static readonly TimeSpan s_rest = TimeSpan.FromMilliseconds(50);

    private readonly GraphicsDeviceManager m_graphics;
    private readonly Action m_start;
    private InputFeed? m_input;
    private readonly Stopwatch m_clock = new();
    private DateTime m_lastFrame = Clock.UtcNow;
    private MonoGameDisplay? m_display;
    private Border? m_border;
    private volatile bool m_closesSoon;
    private bool m_isPaused;
    private Point m_size;
    private readonly WindowSize? m_wanted;
    private WindowHabit? m_habit;
    private readonly ScreenRefusals m_refusals;
    private bool m_isFullKeyDown;
    private long m_turnBegan;

    // The first update comes before the window can be seen. Until the splash stands, it would be black.
    private int m_framesAhead = 5;

    public DesktopWindow(WindowSize? wanted, Action start)
    {
        m_start = start;
        m_wanted = wanted;
        // The screen can be asked only once the window's own part of the system runs.
        WindowSize size = wanted ?? WindowHabit.LastSize ?? WindowSize.ForScreen();
        m_graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = size.Width,
            PreferredBackBufferHeight = size.Height,
            PreferredDepthStencilFormat = Microsoft.Xna.Framework.Graphics.DepthFormat.None,
            SynchronizeWithVerticalRetrace = false,
            GraphicsProfile = Microsoft.Xna.Framework.Graphics.GraphicsProfile.HiDef,
        };
        // Pictures may be drawn into pages in the middle of a frame; what surrounds the picture must outlast that.
        m_graphics.PreparingDeviceSettings += static (_, settings) =>
            settings.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage =
                Microsoft.Xna.Framework.Graphics.RenderTargetUsage.PreserveContents;
        IsFixedTimeStep = true;
        TargetElapsedTime = TimeSpan.FromSeconds(1.0 / 60);
        MaxElapsedTime = TargetElapsedTime;
        InactiveSleepTime = TimeSpan.Zero;
        IsMouseVisible = true;
        // The library below has its own listener since its start. A context for OpenGL is asked for when the game begins to run.
        m_refusals = new ScreenRefusals();
    }

    /// <summary>Closes the window in its next frame. May be called from any thread.</summary>
    public void CloseSoon() => m_closesSoon = true;

    protected override void Update(GameTime gameTime)
    {
        m_turnBegan = Stopwatch.GetTimestamp();
        if (m_closesSoon)
        {
            Exit();
        }
        base.Update(gameTime);
        for (; m_framesAhead > 0 && !m_closesSoon; m_framesAhead--)
        {
            BeginDraw();
            Draw(gameTime);
            EndDraw();
        }
    }

    protected override void Initialize()
    {
        base.Initialize();
        m_refusals.Dispose();
        Window.Title = GameTitle;
        Window.AllowUserResizing = true;
        Sdl.LetScreenSleep();
        Sdl.HearFirstClick();
        Window.KeyDown += (_, key) => Press(key.Key);
        Window.KeyUp += (_, key) => Release(key.Key);
        m_input = new InputFeed(new PlayerEvents());
        m_display = new MonoGameDisplay(GraphicsDevice);
        m_border = new Border(GraphicsDevice);
        Screen.Display = m_display;
        FollowSize();
        if (m_wanted is null)
        {
            m_habit = new WindowHabit(Window.Handle, new WindowSize(m_size.X, m_size.Y));
        }
        Device.Join(
            Exit, Sdl.ReadClipboard, Sdl.WriteClipboard, showWords: static sentence => Sdl.ShowError(GameTitle, sentence),
            keepPicture: static (name, png) => PlayersPictures.Keep(GameTitle, name, png),
            giveBackMemory: static () =>
            {
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
                SystemMemory.ReturnSmallPieces();
            },
            readLanguage: Sdl.ReadLanguage);
        m_start();
        m_clock.Start();
    }

    // All of a frame's work is one call, in the order that the game relies on; it ends with the drawing.
    protected override void Draw(GameTime gameTime)
    {
        FollowSleep();
        m_input!.FollowWindow(IsActive);
        if (FollowMinimized())
        {
            SuppressDraw();
            return;
        }
        FollowSize();
        GraphicsDevice.Clear(Color.Black);
        Rectangle window = new(0, 0, m_size.X, m_size.Y);
        if (Screen.Size != new System.Numerics.Vector2(m_size.X, m_size.Y))
        {
            GraphicsDevice.Viewport = new Microsoft.Xna.Framework.Graphics.Viewport(window);
            m_border!.Draw(window);
        }
        double seconds = m_clock.Elapsed.TotalSeconds;
        m_clock.Restart();
        RunningGame.Current.Frame(seconds);
    }

    /// <summary>
    /// MonoGame itself stays awake for the last two milliseconds before each frame. On Windows that is right: it wakes a sleeper up to a
    /// millisecond late, and nothing makes up for it. Elsewhere half of one is enough.
    /// </summary>
    protected override void EndDraw()
    {
        const double Late = 0.5;
        base.EndDraw();
        double left = (TargetElapsedTime - Stopwatch.GetElapsedTime(m_turnBegan)).TotalMilliseconds - Late;
        if (left >= 1 && !OperatingSystem.IsWindows())
        {
            Thread.Sleep((int)left);
        }
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        m_habit?.Keep();
        RunningGame.Current.Quit();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            m_input?.Dispose();
            m_border?.Dispose();
            m_display?.Dispose();
        }
        base.Dispose(disposing);
    }

    private void Press(Keys key)
    {
        if (key != Keys.F11 && !(key == Keys.Enter && Keyboard.GetState() is var held && (held.IsKeyDown(Keys.LeftAlt) || held.IsKeyDown(Keys.RightAlt))))
        {
            InputFeed.SetKey(key, isDown: true);
        }
        else if (!m_isFullKeyDown)
        {
            // A key that is held down repeats itself.
            m_isFullKeyDown = true;
            Sdl.SetFull(Window.Handle, !Sdl.IsFull(Window.Handle));
        }
    }

    private void Release(Keys key)
    {
        m_isFullKeyDown &= key is not (Keys.F11 or Keys.Enter);
        InputFeed.SetKey(key, isDown: false);
    }

    // Not every system's stopwatch goes on while the computer sleeps, but its clock does.
    private void FollowSleep()
    {
        DateTime now = Clock.UtcNow;
        if ((now - m_lastFrame).TotalSeconds > SecondsOfSleep)
        {
            RunningGame.Current.WakeUp(since: m_lastFrame);
        }
        m_lastFrame = now;
    }

    private bool FollowMinimized()
    {
        bool isMinimized = Sdl.IsMinimized(Window.Handle);
        if (isMinimized != m_isPaused)
        {
            m_isPaused = isMinimized;
            InactiveSleepTime = isMinimized ? s_rest : TimeSpan.Zero;
            RunningGame.Current.Pause(isMinimized);
            Window.Title = GameTitle;
        }
        if (isMinimized && m_clock.Elapsed.TotalSeconds >= 1)
        {
            m_clock.Restart();
            ShowReminder();
        }
        return isMinimized;
    }

    // The title is all that a minimised window can show.
    private void ShowReminder()
    {
        if (RunningGame.Single<ReminderList>().TakeDue(Clock.LocalNow) is [.., string last])
        {
            Window.Title = last;
        }
    }

    private void FollowSize()
    {
        Point size = new(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        if (size != m_size)
        {
            m_size = size;
            Screen.Resize(size.X, size.Y);
            m_display!.LookAtMonitor();
        }
        m_habit?.Follow(new WindowSize(size.X, size.Y));
    }
}

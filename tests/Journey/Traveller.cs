using Config;

namespace TavinWendle.Journey;

/// <summary>
/// Somebody who plays the whole game by its rules: he sees what lies open in the picture, uses the mouse and the Esc key, and
/// owns what he has earned. How he answers is up to his temper.
/// </summary>
public sealed partial class Traveller : IDisposable
{
    private const double LongestWait = 90;
    private const double SecondsOfPatience = 8;
    private const double LongestLevel = 1200;
    private const double LongestHold = 30;
    private const float MostSway = 4;

    private readonly string m_folder;
    private readonly Temper m_temper;
    private readonly Mouse m_mouse;
    private LevelByMouse m_level;
    private LessonByMouse m_lesson;
    private readonly SoftwareDisplay m_display = new() { IsAsleep = true };
    private readonly Action<string> m_tell;
    private readonly Random m_whims;
    private double m_lastAct;
    private double m_heldSince;
    private string m_holders = "";

    /// <param name="game">Keeps the saved game.</param>
    /// <param name="folder">Takes pictures of what isn't right.</param>
    /// <param name="pace">So many seconds each frame is long.</param>
    public Traveller(string game, string folder, Vector2 window, Temper temper, int seed, Action<string> tell, double pace = HeadlessGame.FrameLength)
    {
        (m_folder, m_temper, m_tell, m_whims) = (folder, temper, tell, new Random(seed));
        Game = new HeadlessGame { ExpectsErrors = true, Pace = pace };
        Mishaps.Told = Tell;
        Files.Use(game);
        Preferences.Use(Path.Combine(game, "preferences"));
        RandomUtils.Repeats = true;
        for (int i = 0; i < seed; i++)
        {
            _ = RandomUtils.Boolean();
        }
        UserManagerInitializer.Execute();
        Screen.Display = m_display;
        Screen.Resize((int)window.X, (int)window.Y);
        m_mouse = new Mouse(Game);
        m_level = new LevelByMouse(Game);
        m_lesson = new LessonByMouse(Game);
        FirstScene.Open();
    }

    public HeadlessGame Game { get; }

    /// <summary>What the game told of on the way.</summary>
    public List<LogEntry> Errors { get; } = [];

    /// <summary>How much didn't look right, though he could go on.</summary>
    public int Remarks { get; private set; }

    /// <summary>The number of the land whose map he has seen last.</summary>
    public int Land { get; private set; }

    /// <summary>The story of the last land is told, everybody sits at the table, and he has seen it.</summary>
    public bool IsAtSupper => InputController.Instance.InputEnabled && StoryVerbs.IsIn(FsmStateWorld7Cannon.Disabled) && Scene.Find<SupperTable>() is { Feast.Active: true };

    private bool WaitsInVain => Clock.RealTime - m_lastAct > SecondsOfPatience;

    private static bool IsCurtainOpen => SceneTransition.Instanse is null or { Panel.Active: false };

    public static DialogBase? Dialog => DialogsController.Instance.GetLastDialog();

    public static bool IsOnMap => MapController.Instance.Exists();

    /// <summary>Nobody speaks, and nothing keeps him from the next deed.</summary>
    public static bool IsOnQuietMap => IsOnMap && IsCurtainOpen && InputController.Instance.InputEnabled && Dialog is null && DialogRebuild.Open is null && DevicePanel.Top is null;

    public static bool IsOnBoard => ScenesManager.Instance.CurrentScene == Scenes.Game && Scene.Find<GameBoard>() is not null;

    /// <summary>Goes on until that is reached.</summary>
    public void PlayUntil(Func<bool> isReached)
    {
        m_lastAct = m_heldSince = m_progressAt = Clock.RealTime;
        while (!isReached())
        {
            WatchInput();
            StuckException.Unless(Clock.RealTime - m_lastAct < LongestWait, "nothing happens, and nothing can be done");
            HaveWhim();
            if (Act())
            {
                m_lastAct = Clock.RealTime;
            }
            else
            {
                Game.Frame();
            }
            foreach (LogEntry error in Game.TakeErrors())
            {
                Errors.Add(error);
                Tell($"ERROR {(IsOnBoard ? LevelName : "")} {error}");
            }
        }
    }

    /// <summary>Whatever is shown, it goes on, and the player is heard again.</summary>
    private void WatchInput()
    {
        string holders = string.Join(", ", InputController.Instance.InputBlockers.Select(static one => one.Name));
        // The last supper takes its time.
        if (InputController.Instance.InputEnabled || holders != m_holders || DevicePanel.Top is not null || StoryVerbs.IsIn(FsmStateWorld7Cannon.Disabled))
        {
            (m_holders, m_heldSince) = (holders, Clock.RealTime);
        }
        StuckException.Unless(Clock.RealTime - m_heldSince < LongestHold, $"input is held for {LongestHold} s by {holders}");
    }

    public void Picture(string file)
    {
        m_display.IsAsleep = false;
        Screen.Capture(file);
        Game.Frame();
        m_display.IsAsleep = true;
    }

    public void Dispose() => Game.Dispose();

    /// <summary>False while there is only something to look at.</summary>
    private bool Act()
    {
        Land = IsOnMap && MapUtils.GetMapInfo(ScenesManager.Instance.CurrentScene) is { } map ? map.Index : Land;
        if (DevicePanel.Top is { } panel)
        {
            return Answer(panel);
        }
        if (!IsCurtainOpen)
        {
            return false;
        }
        if (Scene.Find<MapBlockerRegion>() is { } dark)
        {
            // The view is still on its way there.
            if (!Rests(dark.TouchRegion) || !Mouse.IsInView(dark.TouchRegion.Host.Position))
            {
                return false;
            }
            Tell("taps the one bright place");
            m_mouse.Click(dark.TouchRegion);
            return true;
        }
        if (m_temper.PlansAhead && IsOnBoard && MoveAhead())
        {
            return true;
        }
        if (!InputController.Instance.InputEnabled)
        {
            if (Scene.Find<SpecialEventRewardBoxViewController>() is not null)
            {
                // A chest opens wherever he taps.
                m_mouse.Click(Screen.Size / 2);
                Pause();
            }
            return false;
        }
        if (m_temper.OpensEverything && OpenSomethingNew())
        {
            return true;
        }
        if (IsOnBoard)
        {
            return PlayLevel();
        }
        if (Dialog is { } dialog)
        {
            return Answer(dialog);
        }
        return IsOnMap ? GoOn() : Start();
    }

    /// <summary>The start screen.</summary>
    private bool Start()
    {
        if (Scene.Find<QvnAgeGate>() is { AgeGatePanel.Active: true } gate)
        {
            Keyboard.Type("25");
            Game.Frame();
            return Press(gate.AgeGateBtn!.GetComponent<Button>()!);
        }
        return Scene.Find("ButtonPlay")?.GetComponent<Button>() is { } button && Rests(button) && Press(button);
    }

    private bool Press(Button button)
    {
        if (!button.CanBeUsed || !CanReach(button))
        {
            return false;
        }
        int times = 0;
        bool isCounted = ClickWatch.Counts(button);
        Action hear = () => times += ClickWatch.WasTaken ? 1 : 0;
        button.Clicked.Add(hear);
        string path = button.Host.Path;
        m_mouse.Click(button);
        Pause();
        if (times == 0 && isCounted)
        {
            Mishaps.Add(Mishap.InVain, path);
        }
        button.Clicked.Remove(hear);
        return true;
    }

    /// <summary>As long as he takes to see what has changed.</summary>
    private void Pause()
    {
        Game.Frame();
        Game.Seconds(m_temper.SecondsToRead);
    }

    /// <summary>The view may still be on its way there. Whoever speaks on a ship sways with it.</summary>
    private bool Rests(Component thing)
    {
        Vector2 before = Camera.Main.ToScreen(thing.Host.Position);
        Pause();
        return thing.Exists() && Vector2.Distance(before, Camera.Main.ToScreen(thing.Host.Position)) < MostSway;
    }

    /// <summary>It lies open in the picture.</summary>
    public static bool CanReach(Component thing) => Mouse.Find(thing.Host.Position) is { } hit && (hit == thing.Host || hit.IsBelow(thing.Host));

    /// <summary>What can be pressed in it now.</summary>
    public static List<Button> ButtonsOf(SceneObject thing) => [.. thing.FindAll<Button>().Where(static one => one.CanBeUsed && CanReach(one))];
}

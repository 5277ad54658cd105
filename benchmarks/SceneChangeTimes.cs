/*
 * Drives the game through a fixed journey and times it. Run sets up a temporary folder and opens
 * the window, which is given Begin to start the game; from then on Frame runs once a frame,
 * measures the last frame's length and advances the iterator Play by one step. Play and its
 * helpers wait by yielding, so the game keeps running meanwhile. Listeners set m_isLifting and
 * m_isLifted, which Change clears and waits for. When Play ends the window closes, and Run prints
 * the collected lines.
 */
using System.Diagnostics;
using TavinWendle.Desktop;

namespace TavinWendle.Benchmarks;

/// <summary>
/// Plays from the start of the program to the map, into a level and back, and on to other lands, in the real window, and
/// tells how long the player waits. A map stands when the loading screen begins to lift. A long frame is a stutter only where
/// something moves before the player's eyes: not while the loading screen hides all else.
/// </summary>
internal sealed class SceneChangeTimes
{
    /// <summary>
    /// In seconds, while the two limits below are in milliseconds.
    /// </summary>
    private const double LongestWait = 60;
    private const double LongestFrame = 50;
    private const double LongestChange = 1000;

    /// <summary>Milliseconds in which the code of the first map is compiled.</summary>
    private const double FirstTime = 300;

    /// <summary>Milliseconds in which a level's window leaves and its field comes into view.</summary>
    private const double WayToField = 700;

    private readonly List<string> m_lines = [];
    private IEnumerator<bool>? m_steps;
    private DesktopWindow? m_window;
    private DateTime m_windowOpened;
    /// <summary>
    /// A Stopwatch timestamp; it is 0 until the first frame, which then counts as 0 ms long.
    /// </summary>
    private long m_frameBegan;
    private double m_longestFrame;
    private double m_longestHiddenFrame;
    private bool m_wasHidden;
    private bool m_isLifting;
    private bool m_isLifted;

    public void Run()
    {
        Rehearsal.Begin();
        string data = Directory.CreateTempSubdirectory("TavinWendle").FullName;
        try
        {
            // Preferences and files go to the temporary folder before the window opens, and the
            // folder is deleted even if the run fails.
            Preferences.Use(Path.Combine(data, "preferences"));
            Files.Use(data);
            using DesktopWindow window = new(WindowSize.Parse("576x1024"), Begin);
            m_window = window;
            window.Run();
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
        m_lines.ForEach(Console.WriteLine);
    }

    private void Begin()
    {
        m_windowOpened = DateTime.Now;
        Mixer.Current.Output = new SoundOutput();
        Log.Written += static entry =>
        {
            if (entry.Level == LogLevel.Error)
            {
                Console.WriteLine(entry);
            }
        };
        FirstScene.Open();
        // Nothing of Play runs yet: its code starts with the first MoveNext, in Frame.
        m_steps = Play().GetEnumerator();
        RunningGame.Current.During(FrameStage.Pointer, _ => Frame());
    }

    private void Frame()
    {
        long now = Stopwatch.GetTimestamp();
        double length = m_frameBegan == 0 ? 0 : Stopwatch.GetElapsedTime(m_frameBegan, now).TotalMilliseconds;
        bool isHidden = SceneTransition.Instanse is { Panel.IsActive: true } screen && screen.GetComponent<CanvasGroup>() is { Alpha: >= 1 };
        // A frame is hidden only if the loading screen covered everything both at its beginning
        // and at its end. Those in which the screen comes or goes count among the visible ones.
        if (isHidden && m_wasHidden)
        {
            m_longestHiddenFrame = Math.Max(m_longestHiddenFrame, length);
        }
        else
        {
            m_longestFrame = Math.Max(m_longestFrame, length);
        }
        (m_frameBegan, m_wasHidden) = (now, isHidden);
        // Comes after the measuring, so the work of a step falls into the length that the next
        // call finds.
        if (m_steps?.MoveNext() != true)
        {
            m_window!.CloseSoon();
        }
    }

    /// <summary>Each round is a frame.</summary>
    private IEnumerable<bool> Play()
    {
        DateTime began = Process.GetCurrentProcess().StartTime;
        while (Scene.Find<MainScreenController>() is null || ApplicationController.Instance is null)
        {
            yield return true;
        }
        double start = (DateTime.Now - began).TotalMilliseconds;
        // Half as long again as the way to the window, and a second more: a window after 800 ms
        // allows 800 * 1.5 + 1000 = 2200 ms.
        double allowed = (m_windowOpened - began).TotalMilliseconds * 1.5 + 1000;
        m_lines.Add($"program started -> start screen: {start:0} ms, allowed {allowed:0} ms{(start > allowed ? " TOO SLOW" : "")}");
        // Or-assigned, so a later event with another state does not clear the flag; only Change
        // does that.
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(e => m_isLifting |= e.State == SceneTransitionState.Hided);
        EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(e => m_isLifted |= e.State == SceneTransitionState.Hided);
        LevelsController.Instance.SetStageCompleted("1", 1, 0);
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        // Calling Wait runs nothing by itself; the loop passes each of its rounds on as a frame of
        // Play.
        foreach (bool wait in Wait(static () => VariantLoader.Instance is { IsCommonLoaded: true } packs && packs.IsLoadedPackForScene(Scenes.MapEngland)))
        {
            yield return wait;
        }
        m_lines.Add($"program started -> the first map can be opened: {(DateTime.Now - began).TotalMilliseconds:0} ms");
        foreach (bool wait in Rest())
        {
            yield return wait;
        }
        foreach (bool wait in Change("Play clicked -> map stands", static () => Scene.Find<MainScreenController>()!.OnBtnPlayClick(), FirstTime))
        {
            yield return wait;
        }
        for (int round = 1; round <= 3; round++)
        {
            foreach (bool wait in Change("map left -> level stands", static () => ScenesManager.Instance.LoadScene(Scenes.Game, new()
            {
                [GlobalParams.Level] = "2",
                [GlobalParams.Stage] = "1",
            })))
            {
                yield return wait;
            }
            foreach (bool wait in Change("level left -> map stands", static () => GameManager.Instance.ReturnToMapAfterLevelFailOrCancel()))
            {
                yield return wait;
            }
        }
        DialogLoadLevel window = DialogLoadLevel.CreateAndShow().SetLevel("2", 1);
        foreach (bool wait in Rest())
        {
            yield return wait;
        }
        // The dialog has been up for three seconds by now, and only the click and what follows are
        // timed. The time of the build-up, turned from seconds into milliseconds, is added to the
        // limit.
        foreach (bool wait in Change("level built up -> level stands", window.OnClickLoadLevel, WayToField + UISceneTransitionGameBoard.SecondsToBuild * 1000))
        {
            yield return wait;
        }
        foreach (bool wait in Change("level left -> map stands", static () => GameManager.Instance.ReturnToMapAfterLevelFailOrCancel()))
        {
            yield return wait;
        }
        // SelectMany is lazy, so a journey begins only when the one before has ended. The first
        // land comes last.
        foreach (bool wait in ((Scenes[])[Scenes.MapFrance, Scenes.MapWorld3, Scenes.MapWorld4, Scenes.MapWorld5, Scenes.MapWorld6, Scenes.MapWorld7, Scenes.MapEngland]).SelectMany(Travel))
        {
            yield return wait;
        }
    }

    /// <summary>With everything that ever stands there, and once from its lower end to the upper one.</summary>
    private IEnumerable<bool> Travel(Scenes map)
    {
        const float ScrollSeconds = 4;
        const float Far = 2000;
        foreach (bool wait in Change($"travel to {map}", () =>
        {
            ScenesManager.Instance.SetCurrentMapScene(map);
            LevelsController.ChangeLevelsEngine(map, isInitRewards: true, isInitSpecialEventRewards: true);
            // The scene is loaded only in the callback, so the wait for the packs counts in the
            // change.
            VariantLoader.Instance!.LoadBundlesForCurrentMap(map, isSilent: true, () =>
            {
                CheatSheetLevelsController.ForceUnlockLevel(LevelsController.Instance.GetLastLevel().Id);
                ScenesManager.Instance.LoadScene(map);
            });
        }))
        {
            yield return wait;
        }
        // An event that introduces itself would cover the map.
        while (Scene.Find<DialogBase>() is { } dialog)
        {
            dialog.OnButtonClose();
            foreach (bool wait in Rest())
            {
                yield return wait;
            }
        }
        MapController.Instance!.ScrollToPositionInWorld(new Vector3(0, -Far, 0), false, 0, null, ZoomState.Def);
        // Drops the frames of the change and of closed dialogs; Frame then gathers those of the
        // scroll.
        m_longestFrame = 0;
        int frames = 0;
        TimeSpan before = Process.GetCurrentProcess().TotalProcessorTime;
        double end = Clock.RealTime + ScrollSeconds;
        MapController.Instance.ScrollToPositionInWorld(new Vector3(0, Far, 0), true, ScrollSeconds, Ease.Linear, ZoomState.Def);
        foreach (bool wait in Wait(() => Clock.RealTime >= end))
        {
            frames++;
            yield return wait;
        }
        // Processor time of all threads of the process, shared among the frames: 1000 ms over 200
        // frames is 5.0 ms each, at 200 / 4 = 50 frames a second.
        double work = (Process.GetCurrentProcess().TotalProcessorTime - before).TotalMilliseconds / frames;
        m_lines.Add($"scroll over {map}: {frames / ScrollSeconds:0} frames a second, {work:0.0} ms of work each, longest frame {m_longestFrame:0} ms{(m_longestFrame > LongestFrame ? " STUTTERS" : "")}");
    }

    /// <summary>What the player is shown meanwhile may take its own time.</summary>
    private IEnumerable<bool> Change(string name, Action leave, double shown = 0)
    {
        (m_isLifting, m_isLifted, m_longestFrame, m_longestHiddenFrame) = (false, false, 0, 0);
        long left = Stopwatch.GetTimestamp();
        TimeSpan before = Process.GetCurrentProcess().TotalProcessorTime;
        // Comes after the flags are cleared, so an event raised during the call itself still
        // counts.
        leave();
        foreach (bool wait in Wait(() => m_isLifting))
        {
            yield return wait;
        }
        double stands = Stopwatch.GetElapsedTime(left).TotalMilliseconds;
        double work = (Process.GetCurrentProcess().TotalProcessorTime - before).TotalMilliseconds;
        foreach (bool wait in Wait(() => m_isLifted))
        {
            yield return wait;
        }
        double isGone = Stopwatch.GetElapsedTime(left).TotalMilliseconds;
        // Put aside and set back to 0, so that the frames of the rest that follows are told apart
        // from those of the change.
        double change = m_longestFrame;
        m_longestFrame = 0;
        foreach (bool wait in Rest())
        {
            yield return wait;
        }
        // TOO SLOW compares the time until the loading screen begins to lift with 1000 ms plus
        // what is shown: with 300 the limit is 1300. STUTTERS looks at the visible frames of both
        // spans, not at the hidden ones.
        m_lines.Add($"{name}: {stands:0} ms with {work:0} ms of work, loading screen gone {isGone:0} ms, longest frame {change:0} ms, behind it {m_longestHiddenFrame:0} ms, afterwards {m_longestFrame:0} ms"
            + (stands > LongestChange + shown ? " TOO SLOW" : "") + (Math.Max(change, m_longestFrame) > LongestFrame ? " STUTTERS" : ""));
    }

    private static IEnumerable<bool> Rest()
    {
        // Rest is not an iterator itself, so the three seconds count from the call and not from
        // the first round.
        double end = Clock.RealTime + 3;
        return Wait(() => Clock.RealTime >= end);
    }

    private static IEnumerable<bool> Wait(Func<bool> isOver)
    {
        // Asks before the first yield, so a condition already met costs no frame. After 60 seconds
        // it throws, which keeps this wait from lasting for ever.
        for (double end = Clock.RealTime + LongestWait; !isOver();)
        {
            if (Clock.RealTime > end)
            {
                throw new TimeoutException("the game hangs");
            }
            yield return true;
        }
    }
}

namespace TavinWendle.Engine;

public sealed partial class RunningGame
{
    /// <summary>The longest piece of game time in which tweens and animators advance at once.</summary>
    private const float LongestSlice = 0.1f;

    private const int MostMillisecondsOfFarewell = 1500;

    private volatile bool m_isPaused;

    /// <summary>The window is minimised. May be asked from any thread.</summary>
    public bool IsPaused => m_isPaused;

    /// <summary>Runs one frame after so many seconds of real time. The order of its steps is a promise to the game.</summary>
    public void Frame(double realSeconds)
    {
        RunAnswers();
        Time.Advance(realSeconds, isVirtual: Time.IsVirtual && Strain is null);
        float step = Time.Step;

        Single<InputState>().BeginFrame();
        RunStage(FrameStage.Pointer, step);
        Tree.StartAll();
        Tree.CallFrames();
        Tree.Routines.Advance();
        RunTime(step, (float)realSeconds);
        Tree.StartAll();
        RunStage(FrameStage.Late, step);
        Tree.CallLateFrames();

        Tweens.ShowInstant();
        RunStage(FrameStage.Layout, step);
        if (Tree.Routines.FinishFrame())
        {
            RunStage(FrameStage.Layout, step);
        }

        Tree.BuryDestroyed();
        RunStage(FrameStage.Drawing, step);
        Tree.SwapScene();
    }

    /// <summary>The window was minimised or restored. While it is paused, no frames run.</summary>
    public void Pause(bool paused)
    {
        if (m_isPaused != paused)
        {
            m_isPaused = paused;
            if (!paused)
            {
                Time.LookAtZone();
            }
            Tree.CallPaused(paused);
        }
    }

    /// <summary>The computer slept since then, and the window heard nothing of it. Whoever wakes it comes back as from a pause.</summary>
    public void WakeUp(DateTime since)
    {
        if (!m_isPaused)
        {
            Time.DoAsAt(since, () => Pause(true));
            Pause(false);
        }
    }

    /// <summary>The program ends: everybody hears it, nothing is destroyed. What they send then may still arrive, if that is quick.</summary>
    public void Quit()
    {
        Tree.CallQuit();
        for (long end = Environment.TickCount64 + MostMillisecondsOfFarewell; Request.PostsUnderWay > 0 && Environment.TickCount64 < end;)
        {
            RunAnswers();
            Thread.Sleep(1);
        }
    }

    // A long step is cut into slices, so that the calls of different sequences keep their order. What was made before a slice has
    // started when it begins, as between two frames: a thing that somebody opens with a tap knows itself before it moves.
    private void RunTime(float step, float realSeconds)
    {
        int slices = Math.Max(1, (int)MathF.Ceiling(step / LongestSlice - 0.001f));
        for (int i = 0; i < slices; i++)
        {
            Tree.StartAll();
            Tweens.Advance(step / slices, realSeconds / slices);
            RunStage(FrameStage.Animation, step / slices);
        }
    }
}

using System.Diagnostics;
using TavinWendle.Desktop;

namespace TavinWendle.Benchmarks;

/// <summary>
/// Taps on a map, a dialog and a board, and tells in which frame after the tap the player sees and hears something happen, and
/// how long the sound device takes to ask for a sound that has begun.
/// </summary>
internal sealed class TapTimes : IDisposable
{
    private const int MostFrames = 60;
    private const int AllowedFrames = 2;
    private const int FramesToListen = 30;
    private const int Sounds = 60;
    private const int MillisecondsToFindDevice = 2000;

    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };
    private readonly QuadRecorder m_display = new();

    public void Run()
    {
        Screen.Display = m_display;
        Screen.Resize(576, 1024);
        InstalledPacks.OpenAll();
        ResourceTables.Load();
        MapShortcut.Open(Scenes.MapEngland);
        CheatSheetLevelsController.ForceUnlockLevel("12");
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        MapShortcut.Open(Scenes.MapEngland);
        m_game.Seconds(20);
        Vector3 level = Scene.FindAll<LevelButton>().Select(static level => level.Host.Position).First(Sees);
        Tap("level on the map", level, level);
        m_game.Seconds(2);
        Vector3 button = Scene.Find<DialogBase>()!.Host.FindAll<Button>().Where(static button => button.CanBeUsed).Select(static button => button.Host.Position).First(Sees);
        Tap("button of a dialog", button, button);

        LevelShortcut.Open("3", 1);
        m_game.Until(static () => Scene.Find<GameBoard>() is { Respawn: { IsPieceSelected: true, IsTouchEnabled: true } } && InputController.Instance.InputEnabled);
        m_game.Seconds(3);
        GameBoard board = GameManager.Instance.GameBoard;
        CellPoint free = Enumerable.Range(0, 16).Select(static i => new CellPoint(i % 4, i / 4)).First(cell => board.GetPieceAtCell(cell) == PieceType.Free);
        Tap("free cell on the board", new Vector3(Scene.Find<GameBoardRenderer>()!.GetCellWorldPositionInUnits(free), 0), board.Respawn!.Host.Position);
        Listen();
    }

    public void Dispose() => m_game.Dispose();

    private static bool Sees(Vector3 place) => new Rect(20, 100, Screen.Size.X - 40, Screen.Size.Y - 300).Contains(Camera.Main.ToScreen(place));

    /// <summary>In real time, from the call that plays a sound to its first sample that the device takes.</summary>
    private static void Listen()
    {
        using SoundOutput device = new();
        device.Frame(Mixer.Current, 0);
        AudioSource source = new SceneObject("sound").Add<AudioSource>();
        source.Clip = new SoundClip("tap", Mixer.Rate, new short[Mixer.Rate]);
        source.Play();
        if (!SpinWait.SpinUntil(() => source.Time > 0, MillisecondsToFindDevice))
        {
            return;
        }
        double[] waits = new double[Sounds];
        for (int i = 0; i < Sounds; i++)
        {
            source.Stop();
            source.Time = 0;
            Thread.Sleep(40 + i % 20);
            long start = Stopwatch.GetTimestamp();
            source.Play();
            while (source.Time == 0)
            {
                Thread.Yield();
            }
            waits[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(waits);
        double frame = HeadlessGame.FrameLength * 1000;
        Console.WriteLine($"a sound reaches the device after {waits[Sounds / 2]:0} ms, at most {waits[^1]:0} ms");
        Console.WriteLine($"from a tap to its sound: {frame / 2 + waits[Sounds / 2]:0} ms, allowed {AllowedFrames * frame:0} ms");
    }

    private void Tap(string what, Vector3 place, Vector3 answer)
    {
        InputState input = RunningGame.Single<InputState>();
        input.MovePointer(Camera.Main.ToScreen(place));
        m_game.Seconds(1);
        Vector2 seen = Camera.Main.ToScreen(answer);
        (int pressSeen, int pressHeard) = FramesToChange(seen, () => input.SetButton(isDown: true));
        m_game.Seconds(0.2);
        (int letGoSeen, int letGoHeard) = FramesToChange(seen, () => input.SetButton(isDown: false));
        Console.WriteLine($"{what}: pressed, seen in frame {pressSeen}{Heard(pressHeard)}; let go, seen in frame {letGoSeen}{Heard(letGoHeard)}{(letGoSeen > AllowedFrames ? " TOO LATE" : "")}");
    }

    private static IEnumerable<AudioSource> Playing => Scene.FindAll<AudioSource>().Where(static source => source.IsPlaying);

    private static string Heard(int frame) => frame > 0 ? $", heard in frame {frame}" : "";

    private (int Seen, int Heard) FramesToChange(Vector2 pixel, Action act)
    {
        int before = Look(pixel);
        AudioSource[] playing = [.. Playing];
        (int seen, int heard) = (0, 0);
        act();
        for (int frame = 1; frame <= (seen > 0 ? FramesToListen : MostFrames) && (seen == 0 || heard == 0); frame++)
        {
            m_game.Frame();
            seen = seen == 0 && Look(pixel) != before ? frame : seen;
            heard = heard == 0 && Playing.Except(playing).Any() ? frame : heard;
        }
        return (seen, heard);
    }

    /// <summary>All that lies under the place, as one number.</summary>
    private int Look(Vector2 pixel)
    {
        HashCode seen = new();
        foreach (DrawCall call in m_display.Calls)
        {
            for (int quad = call.FirstQuad * 4; quad < (call.FirstQuad + call.Quads) * 4; quad += 4)
            {
                (Vector3 a, Vector3 b) = (m_display.Vertices[quad].At, m_display.Vertices[quad + 3].At);
                if (a.X <= pixel.X && pixel.X <= b.X && b.Y <= pixel.Y && pixel.Y <= a.Y)
                {
                    seen.Add((a, b, m_display.Vertices[quad].Color));
                }
            }
        }
        return seen.ToHashCode();
    }
}

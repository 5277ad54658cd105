using System.Diagnostics;

namespace TavinWendle.Engine;

/// <summary>
/// Sheets of sprites on their way from packs to the graphics card. They go in strips, as many in a frame as time allows,
/// so that what moves on the screen goes on moving.
/// </summary>
internal sealed class Sheets
{
    private const int StripBytes = 4 << 20;

    /// <summary>Milliseconds of a frame after which the rest waits.</summary>
    private const double Patience = 12;

    private readonly Queue<Action> m_waiting = new();
    private IEnumerator<Action>? m_strips;

    public Sheets() => RunningGame.Current.During(FrameStage.Drawing, _ => GoOn());

    /// <summary>Without a window nobody sees the sheets, so their pixels stay packed.</summary>
    public static bool IsSeen => Screen.Display is not NoDisplay;

    /// <summary>Runs after all that waits already.</summary>
    public static void Later(Action call) => RunningGame.Single<Sheets>().m_waiting.Enqueue(call);

    /// <summary>All of it at once.</summary>
    public static void Upload(Page sheet, UnpackedSheet pixels)
    {
        using (pixels)
        {
            foreach (Action strip in Strips(sheet, pixels))
            {
                strip();
            }
        }
    }

    /// <summary>Tells when all of the sheet has arrived. Whatever waits already goes first.</summary>
    public static void UploadLater(Page sheet, UnpackedSheet pixels, Action arrived) => Later(() =>
        RunningGame.Single<Sheets>().m_strips = Strips(sheet, pixels).Append(() =>
        {
            pixels.Dispose();
            arrived();
        }).GetEnumerator());

    /// <summary>Room for the sheet, which takes as long as a strip; the largest levels in parts; all small ones together.</summary>
    private static IEnumerable<Action> Strips(Page sheet, UnpackedSheet pixels)
    {
        yield return () => Screen.Display.WriteRows(sheet, 0, 0, 0, pixels.Pixels, 0);
        int level = 0;
        for (; level < pixels.Levels.Count; level++)
        {
            (int start, int width, int height) = pixels.Levels[level];
            int most = StripBytes / (width * 4);
            if (height <= most)
            {
                break;
            }
            int large = level;
            for (int row = 0; row < height; row += most)
            {
                int first = row;
                yield return () => Screen.Display.WriteRows(sheet, large, first, Math.Min(most, height - first), pixels.Pixels, start + first * width * 4);
            }
        }
        yield return () =>
        {
            for (int small = level; small < pixels.Levels.Count; small++)
            {
                (int start, _, int height) = pixels.Levels[small];
                Screen.Display.WriteRows(sheet, small, 0, height, pixels.Pixels, start);
            }
        };
    }

    private void GoOn()
    {
        long start = Stopwatch.GetTimestamp();
        while (Next() is { } next)
        {
            next();
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > Patience)
            {
                return;
            }
        }
    }

    private Action? Next()
    {
        if (m_strips?.MoveNext() == true)
        {
            return m_strips.Current;
        }
        m_strips = null;
        return m_waiting.TryDequeue(out Action? next) ? next : null;
    }
}

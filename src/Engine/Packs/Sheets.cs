using System.Diagnostics;

namespace TavinWendle.Engine;

/// <summary>
/// Sheets of sprites on their way from packs to the graphics card. They go in strips, as many in a frame as time allows,
/// so that what moves on the screen goes on moving.
/// </summary>
internal sealed class Sheets
{
    private const int StripBytes = 8 << 20;

    /// <summary>Milliseconds of a frame after which the rest waits.</summary>
    private const double Patience = 6;

    private readonly Queue<Action> m_waiting = new();
    private IEnumerator<Action>? m_strips;

    public Sheets() => RunningGame.Current.During(FrameStage.Drawing, _ => GoOn());

    /// <summary>Without a window nobody sees the sheets, so their pixels stay packed.</summary>
    public static bool IsSeen => Screen.Display is not NoDisplay;

    /// <summary>Runs after all that waits already.</summary>
    public static void Later(Action call) => RunningGame.Single<Sheets>().m_waiting.Enqueue(call);

    public static Page Upload(PackedPage page, byte[][] levels)
    {
        Page sheet = Screen.Display.NewSheet(page.Width, page.Height);
        foreach (Action strip in Strips(sheet, levels))
        {
            strip();
        }
        return sheet;
    }

    /// <summary>Hands the sheet over when all of it has arrived.</summary>
    public static void UploadLater(PackedPage page, byte[][] levels, Action<Page> arrived) => Later(() =>
    {
        // Making room for a sheet takes as long as a strip. Whatever waits already waits for the strips too.
        Page sheet = Screen.Display.NewSheet(page.Width, page.Height);
        RunningGame.Single<Sheets>().m_strips = Strips(sheet, levels).Append(() => arrived(sheet)).GetEnumerator();
    });

    /// <summary>The largest levels in parts, all small ones together.</summary>
    private static IEnumerable<Action> Strips(Page sheet, byte[][] levels)
    {
        int level = 0;
        for (; level < levels.Length && levels[level].Length > StripBytes; level++)
        {
            int large = level;
            int height = Math.Max(1, sheet.Height >> level);
            int most = Math.Max(1, (int)((long)height * StripBytes / levels[level].Length));
            for (int row = 0; row < height; row += most)
            {
                int first = row;
                yield return () => Screen.Display.WriteRows(sheet, large, first, Math.Min(most, height - first), levels[large]);
            }
        }
        yield return () =>
        {
            for (int small = level; small < levels.Length; small++)
            {
                Screen.Display.WriteRows(sheet, small, 0, Math.Max(1, sheet.Height >> small), levels[small]);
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

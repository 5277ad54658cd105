using System.Diagnostics;

namespace TavinWendle.Engine;

/// <summary>
/// Sheets of sprites on their way from packs to the graphics card. They go in strips, as many in a frame as time allows,
/// so that what moves on the screen goes on moving.
/// </summary>
internal sealed class Sheets
{
    private const int StripBytes = 1 << 20;

    /// <summary>Milliseconds of a frame after which the rest waits.</summary>
    private const double Patience = 12;

    /// <summary>After so long nobody seems to need a sheet.</summary>
    private const double SecondsToRest = 10;

    private const double SecondsBetweenLooks = 0.5;

    /// <summary>So many are unpacked at once or wait for the graphics card. Without their fine detail they are small.</summary>
    private static int MostUnderWay => Screen.Display.ShowsFineDetail ? 2 : 4;

    private readonly Queue<Action> m_waiting = new();
    private readonly List<Page> m_watched = [];
    private double m_nextLook;
    private double m_lastFrame;
    private bool m_areCovered;
    private bool m_makesRoom;
    private IEnumerator<Action>? m_strips;
    private Page? m_arriving;

    public Sheets() => RunningGame.Current.During(FrameStage.Drawing, _ => GoOn());

    /// <summary>Each sheet on its way holds one.</summary>
    public UnpackingPlaces Places { get; } = new(MostUnderWay);

    /// <summary>Without a window nobody sees the sheets, so their pixels stay packed.</summary>
    public static bool IsSeen => Screen.Display is not NoDisplay;

    /// <summary>A curtain hides whatever is drawn.</summary>
    public static bool AreCovered => RunningGame.Single<Sheets>().m_areCovered;

    /// <summary>
    /// Behind the curtain, where pictures are large, a sheet comes only once something on it is in view: a whole map at once
    /// would take more room than there is.
    /// </summary>
    public static bool SavesRoom => AreCovered && Screen.Display.ShowsFineDetail;

    /// <summary>Runs after all that waits already.</summary>
    public static void Later(Action call) => RunningGame.Single<Sheets>().m_waiting.Enqueue(call);

    /// <summary>Looks from time to time whether anybody still sees the sheet, as long as it is used.</summary>
    public static void Watch(Page page) => RunningGame.Single<Sheets>().m_watched.Add(page);

    /// <summary>Some strips of the sheet are here already.</summary>
    public static bool IsArriving(Page sheet) => RunningGame.Single<Sheets>().m_arriving == sheet;

    /// <summary>All of it at once.</summary>
    public static void UploadNow(Page sheet, UnpackedSheet pixels)
    {
        foreach (Action strip in Strips(sheet, pixels))
        {
            strip();
        }
    }

    /// <summary>Strip by strip, before all that waits. Tells when all of the sheet has arrived.</summary>
    public static void Upload(Page sheet, UnpackedSheet pixels, Action arrived)
    {
        Sheets sheets = RunningGame.Single<Sheets>();
        sheets.m_arriving = sheet;
        sheets.m_strips = Strips(sheet, pixels).Append(() =>
        {
            sheets.m_arriving = null;
            arrived();
        }).GetEnumerator();
    }

    /// <summary>If some strips of the sheet are here already, the others follow at once. Answers whether all of it is here now.</summary>
    public static bool Finish(Page sheet)
    {
        Sheets sheets = RunningGame.Single<Sheets>();
        if (sheets.m_arriving != sheet)
        {
            return false;
        }
        while (sheets.m_strips!.MoveNext())
        {
            sheets.m_strips.Current();
        }
        return true;
    }

    /// <summary>Room for the sheet, which takes as long as a strip; the largest levels in parts; all small ones together.</summary>
    private static IEnumerable<Action> Strips(Page sheet, UnpackedSheet pixels)
    {
        int level = pixels.FirstLevel;
        yield return () => Screen.Display.WriteRows(sheet, pixels.FirstLevel, 0, 0, []);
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
                yield return () => Screen.Display.WriteRows(sheet, large, first, Math.Min(most, height - first), pixels.Pixels[(start + first * width * 4)..]);
            }
        }
        yield return () =>
        {
            for (int small = level; small < pixels.Levels.Count; small++)
            {
                (int start, _, int height) = pixels.Levels[small];
                Screen.Display.WriteRows(sheet, small, 0, height, pixels.Pixels[start..]);
            }
        };
    }

    public void Cover() => m_areCovered = true;

    /// <summary>
    /// Where pictures are large, those that are no longer drawn make room before others come. Elsewhere there is room for all,
    /// and what is needed again need not come again.
    /// </summary>
    public void MakeRoom() => m_makesRoom = Screen.Display.ShowsFineDetail;

    /// <summary>
    /// What the last frame showed gets its full detail, until the frame's time is over; what only an earlier scene showed lets go of
    /// it before. Answers whether all is sharp.
    /// </summary>
    public bool Sharpen()
    {
        long start = Stopwatch.GetTimestamp();
        LetEarlierSceneGo();
        while (FindBlurred() is { } blurred)
        {
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > Patience)
            {
                return false;
            }
            blurred.BringAll();
        }
        return true;
    }

    /// <summary>The same at once, however long it takes.</summary>
    public void Uncover()
    {
        while (!Sharpen())
        {
        }
        m_areCovered = false;
    }

    /// <summary>Those that are unpacked go first: they make room for the next ones, on which other threads work meanwhile.</summary>
    private PackedSheet? FindBlurred()
    {
        PackedSheet? blurred = null;
        foreach (Page page in m_watched)
        {
            if (page.Sheet is { IsBlurred: true } sheet)
            {
                if (sheet.IsUnpacked)
                {
                    return sheet;
                }
                blurred ??= sheet;
            }
        }
        return blurred;
    }

    private void LetEarlierSceneGo()
    {
        if (m_areCovered)
        {
            m_watched.ForEach(page => page.Sheet?.RestIfUnseen(since: m_lastFrame));
        }
    }

    private void GoOn()
    {
        m_lastFrame = Clock.RealTime;
        if (m_makesRoom)
        {
            m_makesRoom = false;
            m_watched.ForEach(page => page.Sheet?.RestIfUnseen(since: m_lastFrame));
        }
        long start = Stopwatch.GetTimestamp();
        while (Next() is { } next)
        {
            next();
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > Patience)
            {
                return;
            }
        }
        LookForUnseen();
    }

    /// <summary>One sheet a frame lets go. How quickly the frames follow each other makes no difference.</summary>
    private void LookForUnseen()
    {
        if (Clock.RealTime < m_nextLook)
        {
            return;
        }
        m_watched.RemoveAll(static page => page.Sheet is null);
        foreach (Page page in m_watched)
        {
            if (page.Sheet!.RestIfUnseen(since: Clock.RealTime - SecondsToRest))
            {
                return;
            }
        }
        m_nextLook = Clock.RealTime + SecondsBetweenLooks;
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

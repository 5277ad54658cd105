using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>
/// What a sheet of a pack shows of itself. One whose pictures are seldom seen stays packed until somebody asks for one of
/// them; then it comes in the background, or at once if it must be drawn before. One that nobody has seen for a while keeps
/// only its small levels, and gets the others back when it is drawn again.
/// </summary>
internal sealed class PackedSheet
{
    /// <summary>Seconds after which nobody seems to need it.</summary>
    private const double Patience = 8;

    /// <summary>What was drawn so shortly ago is still in view, however slow the frames are.</summary>
    private const double SecondsInView = 0.5;

    private readonly string m_pack;
    private readonly PackedPage m_packed;
    private readonly Page m_page;
    private readonly int m_largestLevel;
    private double m_lastSeen = Clock.RealTime;
    private bool m_isWaking;

    private enum Shown { Nothing, Little, All }

    private Shown m_shown;

    private PackedSheet(string pack, PackedPage packed, Page page, Shown shown)
    {
        (m_pack, m_packed, m_page, m_shown) = (pack, packed, page, shown);
        m_largestLevel = LargestLevel(packed, Screen.Display.ShowsFineDetail);
    }

    /// <summary>Where fine detail is lost, nobody sees the largest level of a fine sheet, which takes three quarters of the memory.</summary>
    public static int LargestLevel(PackedPage packed, bool isFine) => packed.IsFine && !isFine ? 1 : 0;

    /// <summary>The page of a sheet: the one to which its pixels have come, or else one without pixels.</summary>
    public static Page PageOf(string pack, PackedPage packed, Page? arrived)
    {
        Page page = arrived ?? Screen.Display.NewPage(packed.Width, packed.Height, target: false);
        page.Sheet = new PackedSheet(pack, packed, page, arrived is null ? Shown.Nothing : Shown.All);
        Sheets.Watch(page);
        return page;
    }

    /// <summary>Somebody shows a picture of it, or will do so.</summary>
    public void Wake()
    {
        if (m_shown != Shown.All && !m_isWaking && !RunningGame.Current.Time.IsVirtual)
        {
            m_isWaking = true;
            Fetch(RunningGame.Current);
        }
    }

    /// <summary>It is about to be drawn: into a picture that stays, or into a frame, where the small levels do for a moment.</summary>
    public void See(bool stays)
    {
        m_lastSeen = Clock.RealTime;
        if (m_shown == Shown.Nothing || (m_shown == Shown.Little && stays))
        {
            BringAll();
        }
        Wake();
    }

    /// <summary>If it is seen with its small levels only, the others come at once.</summary>
    public void Sharpen()
    {
        if (m_shown == Shown.Little && Clock.RealTime - m_lastSeen < SecondsInView)
        {
            BringAll();
        }
    }

    /// <summary>Lets go of the large levels if they only take room.</summary>
    public void RestIfUnseen()
    {
        if (m_shown == Shown.All && Clock.RealTime - m_lastSeen > Patience)
        {
            Bring(SheetBytes.SmallLevel);
            (m_shown, m_isWaking) = (Shown.Little, false);
        }
    }

    private void Fetch(RunningGame game)
    {
        ThreadPool.QueueUserWorkItem(_ =>
        {
            SheetMemory.WaitForPlace();
            try
            {
                UnpackedSheet pixels = Unpack(m_largestLevel);
                game.Answer(() => Arrive(pixels));
            }
            catch (Exception error) when (error is IOException or InvalidDataException)
            {
                // Whoever must draw it tries again, and tells what is wrong.
                SheetMemory.LeavePlace();
            }
        });
    }

    private void BringAll()
    {
        Bring(m_largestLevel);
        m_shown = Shown.All;
    }

    private void Bring(int firstLevel)
    {
        try
        {
            Sheets.UploadNow(m_page, Unpack(firstLevel));
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Error($"cannot read \"{m_packed.Entry}\": {error.Message}", m_pack);
        }
    }

    private void Arrive(UnpackedSheet pixels)
    {
        if (m_shown == Shown.All)
        {
            pixels.Dispose();
            SheetMemory.LeavePlace();
            return;
        }
        Sheets.UploadLater(m_page, pixels, () =>
        {
            m_shown = Shown.All;
            SheetMemory.LeavePlace();
        });
    }

    private UnpackedSheet Unpack(int firstLevel)
    {
        using ZipArchive file = ZipFile.OpenRead(m_pack);
        return SheetBytes.Unpack(file, m_packed, firstLevel);
    }
}

namespace TavinWendle.Engine;

/// <summary>
/// What a sheet of a pack shows of itself. It stays packed until it seems to be needed; then it comes in the background, or
/// at once if it must be drawn before. One that nobody has seen for a while keeps only its small levels, and
/// gets the others back when it is drawn again.
/// </summary>
internal sealed class PackedSheet
{
    /// <summary>Seconds for which the small levels do where somebody sees them.</summary>
    private const double LongestBlur = 0.25;

    private readonly UnpackingPlaces m_places = RunningGame.Single<Sheets>().Places;
    private readonly SheetFile m_file;
    private readonly PackedPage m_packed;
    private readonly Page m_page;
    private double m_lastSeen = Clock.RealTime;
    private double m_wantedSince;
    private volatile bool m_isWanted;
    private bool m_isUnderWay;
    private UnpackedSheet? m_unpacked;

    private enum Shown { Nothing, Little, All }

    private Shown m_shown;

    /// <summary>The largest level that is here, once all were brought.</summary>
    private int m_largestHere;

    private PackedSheet(SheetFile file, PackedPage packed, Page page) => (m_file, m_packed, m_page) = (file, packed, page);

    /// <summary>
    /// Where fine detail is lost, nobody sees the largest level of a fine sheet, which takes three quarters of the memory. The
    /// window may go to another monitor.
    /// </summary>
    private int LargestLevel => m_packed.IsFine && (m_file.SavesMemory || !Screen.Display.ShowsFineDetail) ? 1 : 0;

    public static Page PageOf(SheetFile file, PackedPage packed)
    {
        if (!Sheets.IsSeen)
        {
            return new Page(packed.Width, packed.Height);
        }
        Page page = Screen.Display.NewPage(packed.Width, packed.Height, target: false);
        page.Sheet = new PackedSheet(file, packed, page);
        Sheets.Watch(page);
        if (!packed.IsSeldom && !Sheets.AreCovered && !Screen.Display.ShowsFineDetail)
        {
            // Nobody waits yet, so there is time. Large pictures would take more room than there is.
            page.Sheet.Wake();
        }
        return page;
    }

    /// <summary>All that it shows is on the graphics card.</summary>
    public bool IsHere => m_shown == Shown.All;

    /// <summary>Somebody shows a picture of it, or will do so.</summary>
    public void Wake()
    {
        m_lastSeen = Clock.RealTime;
        if ((m_shown == Shown.All && (m_largestHere == 0 || m_largestHere <= LargestLevel)) || RunningGame.Current.Time.IsVirtual)
        {
            return;
        }
        if (!m_isWanted)
        {
            (m_wantedSince, m_isWanted) = (Clock.RealTime, true);
        }
        if (!m_isUnderWay)
        {
            m_isUnderWay = true;
            Fetch(RunningGame.Current, LargestLevel);
        }
    }

    /// <summary>
    /// It is about to be drawn: into a picture that stays, or into a frame, where the small levels do for a moment. Behind a
    /// curtain they do from the beginning.
    /// </summary>
    public void See(bool stays)
    {
        if (!stays && Sheets.AreCovered)
        {
            if (m_shown == Shown.Nothing && !Sheets.Finish(m_page))
            {
                BringLittle();
            }
        }
        else if (m_shown == Shown.Nothing || (m_shown == Shown.Little && (stays || IsLate)))
        {
            BringAll();
        }
        Wake();
    }

    /// <summary>Somebody sees its small levels only.</summary>
    public bool IsBlurred => m_shown == Shown.Little && m_isWanted;

    /// <summary>It only has to go to the graphics card.</summary>
    public bool IsUnpacked => m_unpacked is not null;

    /// <summary>Lets go of the large levels if nobody has seen them since this time, and answers whether they were here.</summary>
    public bool RestIfUnseen(double since)
    {
        if (m_lastSeen >= since)
        {
            return false;
        }
        bool wasHere = IsHere;
        Rest();
        return wasHere && !IsHere;
    }

    /// <summary>Lets go of the large levels.</summary>
    public void Rest()
    {
        if (Sheets.IsArriving(m_page) || RunningGame.Current.Time.IsVirtual)
        {
            return;
        }
        m_isWanted = false;
        Release(TakeUnpacked());
        if (m_shown == Shown.All)
        {
            BringLittle();
        }
    }

    /// <summary>All of it, at once.</summary>
    public void BringAll()
    {
        if (Sheets.Finish(m_page))
        {
            return;
        }
        if (TakeUnpacked() is { } pixels)
        {
            Sheets.UploadNow(m_page, pixels);
            ShowAll(pixels.FirstLevel);
            Release(pixels);
        }
        else
        {
            int largest = LargestLevel;
            Bring(largest);
            ShowAll(largest);
        }
    }

    private bool IsLate => m_isWanted && Clock.RealTime > m_wantedSince + LongestBlur;

    private void Fetch(RunningGame game, int largestLevel) => m_places.Take(() =>
    {
        try
        {
            if (m_isWanted)
            {
                m_unpacked = m_file.Unpack(m_packed, largestLevel);
            }
            else
            {
                LeavePlace();
            }
            game.Answer(() => Sheets.Later(Arrive));
        }
        catch (Exception)
        {
            // Whoever must draw it tries again, and tells what is wrong.
            LeavePlace();
        }
    });

    private void Arrive()
    {
        UnpackedSheet? pixels = TakeUnpacked();
        if (pixels is null || !m_isWanted)
        {
            m_isUnderWay = false;
            Release(pixels);
            return;
        }
        Sheets.Upload(m_page, pixels, () =>
        {
            m_isUnderWay = false;
            ShowAll(pixels.FirstLevel);
            Release(pixels);
        });
    }

    private void ShowAll(int largestLevel) => (m_shown, m_largestHere, m_isWanted) = (Shown.All, largestLevel, false);

    private void BringLittle()
    {
        Bring(SheetBytes.SmallLevel);
        m_shown = Shown.Little;
    }

    private UnpackedSheet? TakeUnpacked() => Interlocked.Exchange(ref m_unpacked, null);

    private void Bring(int firstLevel)
    {
        try
        {
            using UnpackedSheet pixels = m_file.Unpack(m_packed, firstLevel);
            Sheets.UploadNow(m_page, pixels);
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Error($"cannot read \"{m_packed.Entry}\": {error.Message}", m_file.Path);
            PackCache.Current.Report(m_file.Path);
        }
    }

    private void Release(UnpackedSheet? pixels)
    {
        if (pixels is not null)
        {
            pixels.Dispose();
            LeavePlace();
        }
    }

    private void LeavePlace() => m_places.Leave();
}

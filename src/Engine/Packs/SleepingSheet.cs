using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>
/// A sheet whose pictures are seldom seen. It stays packed until somebody asks for one of them; then it comes in the
/// background, or at once if it must be drawn before.
/// </summary>
internal sealed class SleepingSheet(string pack, PackedPage packed, Page page)
{
    private bool m_isWaking;

    public static Page Make(string pack, PackedPage packed)
    {
        Page page = Screen.Display.NewSheet(packed.Width, packed.Height);
        page.Sleeping = new SleepingSheet(pack, packed, page);
        return page;
    }

    /// <summary>Somebody will show a picture of it.</summary>
    public void Wake()
    {
        RunningGame game = RunningGame.Current;
        if (m_isWaking || game.Time.IsVirtual)
        {
            return;
        }
        m_isWaking = true;
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try
            {
                UnpackedSheet pixels = Unpack();
                game.Answer(() => Arrive(pixels));
            }
            catch (Exception error) when (error is IOException or InvalidDataException)
            {
                // Whoever draws it tries again, and tells what is wrong.
            }
        });
    }

    /// <summary>It is about to be drawn.</summary>
    public void WakeNow()
    {
        page.Sleeping = null;
        try
        {
            Sheets.Upload(page, Unpack());
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Error($"cannot read \"{packed.Entry}\": {error.Message}", pack);
        }
    }

    private void Arrive(UnpackedSheet pixels)
    {
        if (page.Sleeping is null)
        {
            pixels.Dispose();
            return;
        }
        Sheets.UploadLater(page, pixels, () => page.Sleeping = null);
    }

    private UnpackedSheet Unpack()
    {
        using ZipArchive file = ZipFile.OpenRead(pack);
        return SheetBytes.Unpack(file, packed);
    }
}

using System.IO.Compression;

namespace TavinWendle.Engine;

/// <summary>Sheets of sprites on their way from packs to the graphics card: at most one a frame.</summary>
internal sealed class Sheets
{
    private readonly Queue<Action> m_waiting = new();

    public Sheets() => RunningGame.Current.During(FrameStage.Drawing, _ =>
    {
        if (m_waiting.TryDequeue(out Action? upload))
        {
            upload();
        }
    });

    /// <summary>Without a window nobody sees the sheets, so their pixels stay packed.</summary>
    public static bool IsSeen => Screen.Display is not NoDisplay;

    public static void UploadLater(Action upload) => RunningGame.Single<Sheets>().m_waiting.Enqueue(upload);

    /// <summary>The largest level first. May run on any thread that has the file for itself.</summary>
    public static byte[][] Unpack(ZipArchive file, PackedPage page)
    {
        ZipArchiveEntry entry = file.GetEntry(page.Entry) ?? throw new InvalidDataException($"\"{page.Entry}\" is missing");
        using Stream stream = entry.Open();
        List<byte[]> levels = [];
        (int width, int height) = (page.Width, page.Height);
        while (true)
        {
            byte[] level = GC.AllocateUninitializedArray<byte>(width * height * 4);
            stream.ReadExactly(level);
            levels.Add(level);
            if (width == 1 && height == 1)
            {
                return [.. levels];
            }
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
    }

    public static Page Upload(PackedPage page, byte[][] levels) => Screen.Display.NewSheet(page.Width, page.Height, levels);
}

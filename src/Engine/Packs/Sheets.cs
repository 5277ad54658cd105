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

    public static Page Upload(PackedPage page, byte[][] levels) => Screen.Display.NewSheet(page.Width, page.Height, levels);
}

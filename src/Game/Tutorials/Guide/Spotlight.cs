namespace TavinWendle;

/// <summary>Draws the board, or things beside it, with their counters, over the dimmed screen until it is disposed.</summary>
internal sealed class Spotlight : IDisposable
{
    private const string Layer = "Dialogs";

    private readonly List<(Renderer Thing, string Layer, int Order)> m_before = [];
    private readonly List<(Canvas Sheet, string Layer, int Order)> m_sheetsBefore = [];

    public Spotlight(int lowestOrder, params SceneObject[] things)
    {
        m_before.AddRange(things.SelectMany(static one => one.FindAll<Renderer>()).Select(static thing => (thing, thing.Layer, thing.Order)));
        m_sheetsBefore.AddRange(things.SelectMany(static one => one.FindAll<Canvas>()).Select(static sheet => (sheet, sheet.Layer, sheet.Order)));
        int offset = lowestOrder - m_before.Select(static one => one.Order).Concat(m_sheetsBefore.Select(static one => one.Order)).Min();
        foreach ((Renderer thing, _, int order) in m_before)
        {
            thing.IsInScale = true;
            thing.Layer = Layer;
            thing.Order = order + offset;
        }
        foreach ((Canvas sheet, _, int order) in m_sheetsBefore)
        {
            sheet.Layer = Layer;
            sheet.Order = order + offset;
        }
    }

    public void Dispose()
    {
        foreach ((Renderer thing, string layer, int order) in m_before)
        {
            if (thing.Exists())
            {
                thing.IsInScale = false;
                thing.Layer = layer;
                thing.Order = order;
            }
        }
        foreach ((Canvas sheet, string layer, int order) in m_sheetsBefore)
        {
            if (sheet.Exists())
            {
                sheet.Layer = layer;
                sheet.Order = order;
            }
        }
    }
}

namespace TavinWendle;

/// <summary>Draws the board, or things beside it, over the dimmed screen until it is disposed.</summary>
internal sealed class Spotlight : IDisposable
{
    private const string Layer = "Dialogs";

    private readonly List<(Renderer Thing, string Layer, int Order)> m_before = [];

    public Spotlight(int lowestOrder, params SceneObject[] things)
    {
        m_before.AddRange(things.SelectMany(static one => one.FindAll<Renderer>()).Select(static thing => (thing, thing.Layer, thing.Order)));
        int lowest = m_before.Min(static one => one.Order);
        foreach ((Renderer thing, _, int order) in m_before)
        {
            thing.IsInScale = true;
            thing.Layer = Layer;
            thing.Order = lowestOrder + order - lowest;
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
    }
}

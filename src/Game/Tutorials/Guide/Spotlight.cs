namespace TavinWendle;

/// <summary>Draws something of the board over the dimmed screen until it is disposed.</summary>
internal sealed class Spotlight : IDisposable
{
    private const string Layer = "Dialogs";
    private const int LowestOrder = 22;

    private readonly List<(Renderer Thing, string Layer, int Order)> m_before = [];

    public Spotlight(SceneObject host)
    {
        m_before.AddRange(host.FindAll<Renderer>().Select(static thing => (thing, thing.Layer, thing.Order)));
        int lowest = m_before.Min(static one => one.Order);
        foreach ((Renderer thing, _, int order) in m_before)
        {
            thing.Layer = Layer;
            thing.Order = LowestOrder + order - lowest;
        }
    }

    public void Dispose()
    {
        foreach ((Renderer thing, string layer, int order) in m_before)
        {
            if (thing.Exists())
            {
                thing.Layer = layer;
                thing.Order = order;
            }
        }
    }
}

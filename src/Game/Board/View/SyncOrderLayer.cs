namespace TavinWendle;

/// <summary>One place in the draw order for all that is drawn below its object.</summary>
public class SyncOrderLayer : Component
{
    private readonly List<Renderer> m_renderers = [];
    private int m_order;
    private string m_layer = Layers.Default;

    public int Order
    {
        get => m_order;
        set
        {
            if (m_order != value)
            {
                m_order = value;
                SetOrder();
            }
        }
    }

    [Doc("Applied when the layer or the order changes while the game runs.")]
    public string Layer
    {
        get => m_layer;
        set
        {
            if (m_layer != value)
            {
                m_layer = value;
                SetOrder();
            }
        }
    }

    public void UpdateOrder() => SetOrder();

    protected override void OnCreated()
    {
        m_renderers.AddRange(Host.FindAll<Renderer>());
        m_order = m_renderers.FirstOrDefault()?.Order ?? 0;
    }

    private void SetOrder()
    {
        foreach (Renderer renderer in m_renderers)
        {
            renderer.Order = m_order;
            renderer.Layer = m_layer;
        }
    }
}

namespace TavinWendle.Engine;

/// <summary>Something drawn in the world with a layer and an order of its own: sprites, world texts, particles.</summary>
public abstract class Renderer : Drawable
{
    private string m_layer = Layers.Default;
    private int m_order;
    private bool m_isInScale;

    [Doc("Layer of the one draw order.")]
    public string Layer
    {
        get => m_layer;
        set
        {
            if (m_layer != value)
            {
                m_layer = value;
                MarkChanged();
                DrawOrder.Changed();
            }
        }
    }

    [Doc("Place inside the layer, from -32768 to 32767; higher ones lie on top.")]
    public int Order
    {
        get => m_order;
        set
        {
            if (m_order != value)
            {
                m_order = value;
                DrawOrder.Changed();
            }
        }
    }

    /// <summary>Grows and shrinks with the view like all around it, also on the steady layer.</summary>
    public bool IsInScale
    {
        get => m_isInScale;
        set
        {
            if (m_isInScale != value)
            {
                m_isInScale = value;
                DrawOrder.Changed();
            }
        }
    }
}

/*
 * Collects the renderers, canvas groups and canvases of an object once, in the constructor, and
 * then applies each change of alpha, order or layer to the stored lists. Alpha goes to renderers
 * and canvas groups, order and layer to renderers and canvases.
 */
namespace TavinWendle;

/// <summary>Everything that is drawn on and below an object, to be faded and sorted as one.</summary>
public sealed class DrawnParts
{
    private readonly IReadOnlyList<Renderer> m_renderers;
    private readonly IReadOnlyList<CanvasGroup> m_canvasGroups;
    private readonly IReadOnlyList<Canvas> m_canvases;

    public DrawnParts(SceneObject root)
    {
        // Inactive parts are included, so one switched on later already has the right values.
        // Parts added later are not in the lists.
        m_renderers = root.FindAll<Renderer>(inactive: true);
        m_canvasGroups = root.FindAll<CanvasGroup>(inactive: true);
        m_canvases = root.FindAll<Canvas>(inactive: true);
    }

    /// <summary>That of the first part; 1 if there is none.</summary>
    public float Alpha
    {
        // Speaks for all parts, even if they differ: a first renderer at 0.3 gives 0.3 whatever
        // the groups have.
        get => m_renderers.Count > 0 ? m_renderers[0].Alpha : m_canvasGroups.Count > 0 ? m_canvasGroups[0].Alpha : 1;
        set
        {
            foreach (Renderer renderer in m_renderers)
            {
                renderer.Alpha = value;
            }
            foreach (CanvasGroup group in m_canvasGroups)
            {
                group.Alpha = value;
            }
        }
    }

    /// <summary>
    /// All parts get the same number, so differences between their orders are lost.
    /// </summary>
    public void SetOrder(int order)
    {
        foreach (Renderer renderer in m_renderers)
        {
            renderer.Order = order;
        }
        foreach (Canvas canvas in m_canvases)
        {
            canvas.Order = order;
        }
    }

    public void SetLayer(string layer)
    {
        foreach (Renderer renderer in m_renderers)
        {
            renderer.Layer = layer;
        }
        foreach (Canvas canvas in m_canvases)
        {
            canvas.Layer = layer;
        }
    }
}

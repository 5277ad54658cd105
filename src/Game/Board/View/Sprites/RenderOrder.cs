namespace TavinWendle;

/// <summary>A fixed place in the draw order for the picture on the same object.</summary>
public sealed class RendererOrder : Component
{
    private int m_sortingOrder;
    private string m_sortingLayerName = Layers.Default;

    [Doc("Place inside the layer.")]
    public int SortingOrder
    {
        get => m_sortingOrder;
        set
        {
            m_sortingOrder = value;
            UpdateOrder();
        }
    }

    [Doc("Layer of the one draw order.")]
    public string SortingLayerName
    {
        get => m_sortingLayerName;
        set
        {
            m_sortingLayerName = value;
            UpdateOrder();
        }
    }

    public void UpdateOrder() => SetOrder(Host);

    public void SetOrder(SceneObject? target)
    {
        if (target?.GetComponent<Renderer>() is { } renderer)
        {
            renderer.Order = m_sortingOrder;
            renderer.Layer = m_sortingLayerName;
        }
    }

    protected override void OnCreated() => UpdateOrder();
}

/// <summary>Remembers the order that a picture has by nature, so that a view can lift all its pictures and keep them sorted.</summary>
public sealed class RenderLayer : Component
{
    public int SortingOrderOffset { get; private set; }

    protected override void OnCreated() => SortingOrderOffset = GetComponent<Renderer>()?.Order ?? 0;
}

/// <summary>Switches an interface picture off while it lies outside the view that stood when it started.</summary>
public sealed class HideWhenNotRendered : Component
{
    private Image m_image = null!;
    private Vector2 m_imageSize;
    private Rect m_cameraRect;

    protected override void OnStarted()
    {
        m_image = GetComponent<Image>()!;
        m_imageSize = Host.Rect!.FullSize;
        Camera camera = Camera.Main;
        Vector2 corner = new Vector2(camera.Host.Position.X, camera.Host.Position.Y) - (camera.ViewSize / 2);
        m_cameraRect = new Rect(corner.X, corner.Y, camera.ViewSize.X, camera.ViewSize.Y);
    }

    protected override void OnFrame()
    {
        Vector2 corner = new Vector2(Host.Position.X, Host.Position.Y) - (m_imageSize * Host.Rect!.AnchorMin);
        m_image.Enabled = corner.X < m_cameraRect.Right && corner.X + m_imageSize.X > m_cameraRect.X
            && corner.Y < m_cameraRect.Top && corner.Y + m_imageSize.Y > m_cameraRect.Y;
    }
}

using System.Numerics;

namespace TavinWendle.Engine;

public enum CanvasMode
{
    /// <summary>Fills the view of its camera and is drawn by it alone.</summary>
    Screen,

    /// <summary>Lies in the scene like any other object.</summary>
    World,
}

/// <summary>
/// The sheet on which interface elements lie. One canvas inside another only sorts what is below it by its own
/// layer and order.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class Canvas : Component
{
    private CanvasMode m_mode;
    private Camera? m_camera;
    private Vector2 m_reference = new(640, 960);
    private float m_match;
    private bool m_sortsItself;
    private string m_layer = Layers.Default;
    private int m_order;
    private SceneObject? m_followed;

    [Doc("Whether it fills the view of its camera or lies in the scene.")]
    public CanvasMode Mode
    {
        get => m_mode;
        set
        {
            if (m_mode != value)
            {
                // Everything stays where it is.
                Matrix4x4? place = Host?.Placer?.Invoke();
                m_mode = value;
                DrawOrder.Changed();
                Fit();
                if (place is { } world && value == CanvasMode.World)
                {
                    Host!.World = world;
                }
            }
        }
    }

    [Doc("The camera whose view it fills. Without one, the main camera.")]
    public Camera? Camera
    {
        get => m_camera;
        set
        {
            m_camera = value;
            DrawOrder.Changed();
            Fit();
        }
    }

    [Doc("Size in units for which the interface is made.")]
    public Vector2 Reference
    {
        get => m_reference;
        set
        {
            m_reference = value;
            Fit();
        }
    }

    [Doc("0: the width of the view is that of the reference size; 1: the height is; between them a mixture.")]
    public float Match
    {
        get => m_match;
        set
        {
            m_match = value;
            Fit();
        }
    }

    [Doc("Whether what is below it is sorted by the layer and order of this canvas. The outermost canvas always does.")]
    public bool SortsItself { get => m_sortsItself; set => Sort(ref m_sortsItself, value); }

    [Doc("Layer of the one draw order.")]
    public string Layer { get => m_layer; set => Sort(ref m_layer, value); }

    [Doc("Place inside the layer, from -32768 to 32767; higher ones lie on top.")]
    public int Order { get => m_order; set => Sort(ref m_order, value); }

    [Doc("Whether anything below it can be touched.")]
    public bool TakesPointer { get; set; } = true;

    /// <summary>World units of one canvas unit.</summary>
    public float Scale => Host.World.M11;

    internal bool FillsView => m_mode == CanvasMode.Screen && Host.Parent?.FindParent<Canvas>() is null;

    /// <summary>The camera that draws it, if it fills a view.</summary>
    internal Camera ViewCamera => m_camera.OrNone() ?? Camera.Main;

    /// <summary>The only camera that shows it, as the draw order found it last. A canvas that stands in the world has none.</summary>
    internal Camera? SeenOnlyBy { get; private set; }

    /// <summary>Answers whether it is another camera than before.</summary>
    internal bool FindView(Camera main)
    {
        Camera? last = SeenOnlyBy;
        SeenOnlyBy = m_mode == CanvasMode.Screen ? m_camera.OrNone() ?? main : null;
        return SeenOnlyBy != last;
    }

    protected override void OnEnabled()
    {
        RunningGame.Single<CameraList>().Canvases.Add(this);
        Fit();
    }

    protected override void OnDisabled() => RunningGame.Single<CameraList>().Canvases.Remove(this);

    protected override void OnDestroyed() => Follow(null);

    /// <summary>Takes the size of the view that it fills.</summary>
    internal void Fit()
    {
        if (Host is null || !Host.IsAlive)
        {
            return;
        }
        if (!FillsView)
        {
            Host.Placer = null;
            Host.MarkMoved();
            return;
        }
        Follow(ViewCamera.Host);
        Host.Placer ??= PlaceInView;
        Host.MarkMoved();
        UiRect box = Host.Rect!;
        box.AnchorMin = box.AnchorMax = box.Pivot = new Vector2(0.5f);
        box.Size = Screen.Size / PixelsPerUnit;
    }

    private void Follow(SceneObject? camera)
    {
        if (m_followed != camera)
        {
            m_followed?.Followers?.Remove(Host);
            m_followed = camera;
            if (camera is not null)
            {
                (camera.Followers ??= []).Add(Host);
            }
        }
    }

    private float PixelsPerUnit =>
        MathF.Pow(Screen.UprightWidth / m_reference.X, 1 - m_match) * MathF.Pow(Screen.Size.Y / m_reference.Y, m_match);

    private Matrix4x4 PlaceInView()
    {
        Camera camera = ViewCamera;
        Vector3 center = camera.Host.Position;
        float scale = camera.ViewSize.Y / (Screen.Size.Y / PixelsPerUnit);
        return Matrix4x4.CreateScale(scale, scale, 1)
            * Matrix4x4.CreateTranslation(center.X, center.Y, Host.LocalPosition.Z);
    }

    private void Sort<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            DrawOrder.Changed();
        }
    }
}

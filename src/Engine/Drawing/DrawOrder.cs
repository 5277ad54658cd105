namespace TavinWendle.Engine;

/// <summary>
/// The one sorted list of everything that can be seen, the first drawn lowest: by layer, order, depth and place in
/// the tree. It lives on and is collected or sorted again only after a change.
/// </summary>
internal sealed class DrawOrder
{
    private readonly List<DrawItem> m_items = new(512);
    private readonly List<CanvasGroup> m_groups = [];
    private readonly List<Crop> m_crops = [];
    private List<DrawItem> m_lastMarked = new(512);
    private int m_treeVersion = -1;
    private bool m_isRanked;
    private Camera? m_mainCamera;

    /// <summary>Changes whenever other things stand in the list, or in another order, or show through other cameras or groups.</summary>
    public int Version { get; private set; }

    public List<DrawItem> Items => m_items;
    public List<Crop> Crops => m_crops;
    public List<Cutout> Cutouts { get; } = [];

    /// <summary>What may look other than in the last frame, or lie elsewhere in the list.</summary>
    public List<DrawItem> Marked { get; private set; } = new(512);

    /// <summary>Rows, columns and boxes that fit their content, parents first.</summary>
    public List<Component> Layouts { get; } = [];

    /// <summary>A layer or an order changed: the list is sorted again before it is used.</summary>
    public static void Changed() => RunningGame.Single<DrawOrder>().m_isRanked = false;

    /// <summary>Looks what there is, if the tree changed.</summary>
    public void Collect()
    {
        SceneTree tree = RunningGame.Current.Tree;
        if (m_treeVersion == tree.Version)
        {
            return;
        }
        m_treeVersion = tree.Version;
        foreach (DrawItem item in m_items)
        {
            item.Leave();
        }
        Marked.Clear();
        m_items.Clear();
        m_groups.Clear();
        m_crops.Clear();
        Cutouts.Clear();
        Layouts.Clear();
        Collect(tree.TopOf(false), default);
        Collect(tree.TopOf(true), default);
        m_isRanked = false;
    }

    public void Refresh()
    {
        Collect();
        bool isSorted = true;
        if (!m_isRanked)
        {
            m_isRanked = true;
            isSorted = false;
            MarkAll();
            foreach (DrawItem item in m_items)
            {
                item.Rank = RankOf(item);
                item.IsSteady = item.OuterCanvas is null && Layers.IsSteady(item.Layer) && item.Thing is not Renderer { IsInScale: true };
            }
        }
        bool isOther = false;
        foreach (CanvasGroup group in m_groups)
        {
            isOther |= group.FindAlpha();
        }
        CameraList cameras = RunningGame.Single<CameraList>();
        Camera main = cameras.Main;
        if (!isSorted || main != m_mainCamera)
        {
            m_mainCamera = main;
            foreach (Canvas canvas in cameras.Canvases)
            {
                isOther |= canvas.FindView(main);
            }
        }
        foreach (Cutout cutout in Cutouts)
        {
            cutout.ClaimHoles(isOtherOrder: !isSorted);
        }
        foreach (DrawItem item in Marked)
        {
            item.Fetch();
        }
        foreach (DrawItem item in Marked)
        {
            float depth = item.Deep.Depth;
            if (item.Depth != depth)
            {
                item.Depth = depth;
                isSorted = false;
            }
        }
        if (!isSorted)
        {
            m_items.Sort(DrawItem.Compare);
        }
        if (!isSorted || isOther)
        {
            Version++;
        }
    }

    public void MarkAll()
    {
        Marked.Clear();
        foreach (DrawItem item in m_items)
        {
            item.IsMarked = true;
            Marked.Add(item);
        }
    }

    /// <summary>What is marked from now on counts for the next frame.</summary>
    public List<DrawItem> TakeMarked()
    {
        (Marked, m_lastMarked) = (m_lastMarked, Marked);
        Marked.Clear();
        foreach (DrawItem item in m_lastMarked)
        {
            item.IsMarked = false;
            // An object whose place nobody has asked for does not tell of its next move.
            _ = item.Host.Depth;
        }
        return m_lastMarked;
    }

    private static int RankOf(DrawItem item)
    {
        (string layer, int order) = item.Thing is Renderer renderer ? (renderer.Layer, renderer.Order)
            : item.Canvas is { } canvas ? (canvas.Layer, canvas.Order) : (Layers.Default, 0);
        return Layers.IndexOf(layer) << 16 | Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue;
    }

    private void Collect(List<SceneObject> siblings, Surroundings above)
    {
        for (int i = 0; i < siblings.Count; i++)
        {
            if (siblings[i].Active)
            {
                Collect(siblings[i], above);
            }
        }
    }

    private void Collect(SceneObject thing, Surroundings around)
    {
        if (thing.CameraLayer != 0)
        {
            around.CameraLayer = thing.CameraLayer;
        }
        around.IsHidden |= thing.IsHidden;
        List<Component> components = thing.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            if (!component.IsActive)
            {
                continue;
            }
            switch (component)
            {
                case Canvas canvas:
                    around.Canvas = canvas.SortsItself || around.Canvas is null ? canvas : around.Canvas;
                    around.OuterCanvas ??= canvas;
                    break;
                case CanvasGroup group:
                    group.Above = around.Group;
                    around.Group = group;
                    m_groups.Add(group);
                    break;
                case Control control:
                    around.Control = control;
                    around.LacksPicture = !HasGraphic(components);
                    break;
                case Layout or FitContent:
                    Layouts.Add(component);
                    break;
            }
        }
        Crop? crop = null;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is Crop { IsActive: true } own)
            {
                crop = own;
            }
            else if (components[i] is Drawable { IsActive: true } drawable)
            {
                DrawItem item = drawable.Item;
                item.TreePlace = m_items.Count;
                item.CameraLayer = around.CameraLayer;
                item.IsHidden = around.IsHidden;
                item.Canvas = around.Canvas;
                item.OuterCanvas = around.OuterCanvas;
                item.Deep = drawable is Graphic && around.Canvas is not null ? around.Canvas.Host : thing;
                item.Group = around.Group;
                item.Crop = around.Crop;
                item.Control = around.Control;
                item.IsControl = around.Control is not null && (around.Control.Host == thing || around.LacksPicture);
                item.Join(this);
                m_items.Add(item);
                if (drawable is Cutout cutout)
                {
                    Cutouts.Add(cutout);
                }
            }
        }
        if (crop is not null)
        {
            crop.Above = around.Crop;
            crop.Canvas = around.Canvas;
            around.Crop = crop;
            m_crops.Add(crop);
        }
        Collect(thing.ChildList, around);
    }

    private static bool HasGraphic(List<Component> components)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is Graphic { IsActive: true })
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>What the things below an object take from above.</summary>
    private struct Surroundings
    {
        public int CameraLayer;
        public bool IsHidden;
        public Canvas? Canvas;
        public Canvas? OuterCanvas;
        public CanvasGroup? Group;
        public Crop? Crop;
        public Control? Control;

        /// <summary>The control has no picture of its own to be touched, so those below it stand in.</summary>
        public bool LacksPicture;
    }
}

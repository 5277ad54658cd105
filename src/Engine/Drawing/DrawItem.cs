using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>What the draw order knows about one thing: its place in the order and what it depends on.</summary>
internal sealed class DrawItem(Drawable thing)
{
    private Picture?[] m_pictures = new Picture?[1];
    private Picture? m_lastPicture;
    private DrawOrder? m_order;

    public Drawable Thing { get; } = thing;
    public SceneObject Host { get; } = thing.Host;

    /// <summary>That of the thing. Most that moves lies out of view, and is looked at here alone.</summary>
    public int LookVersion { get; private set; } = thing.LookVersion;

    /// <summary>Another one that is drawn of the same object.</summary>
    public DrawItem? Beside { get; private set; }

    /// <summary>An element of the interface fades with the groups above it.</summary>
    public bool IsGraphic { get; } = thing is Graphic;

    public Cutout? Cutout { get; } = thing as Cutout;

    /// <summary>The sheet in which it is an opening.</summary>
    public DrawItem? Opened { get; set; }

    /// <summary>What is as deep as it.</summary>
    public SceneObject Deep { get; set; } = thing.Host;

    /// <summary>Layer and order in one number.</summary>
    public int Rank { get; set; }
    public float Depth { get; set; }
    public int TreePlace { get; set; }

    public int Layer => Rank >> 16;

    /// <summary>The thing keeps its size on the screen, however far the camera is zoomed.</summary>
    public bool IsSteady { get; set; }

    public int CameraLayer { get; set; }

    /// <summary>By its own object or one above.</summary>
    public bool IsHidden { get; set; }

    /// <summary>The nearest canvas that sorts, and the outermost one.</summary>
    public Canvas? Canvas { get; set; }
    public Canvas? OuterCanvas { get; set; }
    public CanvasGroup? Group { get; set; }
    public Crop? Crop { get; set; }

    /// <summary>The control that it belongs to, and whether a touch of it is one of the control.</summary>
    public Control? Control { get; set; }
    public bool IsControl { get; set; }

    public void Join(DrawOrder order)
    {
        m_order = order;
        Beside = Host.Drawn;
        Host.Drawn = this;
    }

    public void Leave()
    {
        m_order = null;
        IsMarked = false;
        Host.Drawn = null;
    }

    /// <summary>Something may have changed on which its pictures or its place in the order depend.</summary>
    public bool IsMarked { get; set; }

    public void Mark()
    {
        if (!IsMarked && m_order is not null)
        {
            IsMarked = true;
            m_order.Marked.Add(this);
            Opened?.Mark();
        }
    }

    public void MarkLook(int version)
    {
        LookVersion = version;
        Mark();
    }

    /// <summary>Whether this camera shows it.</summary>
    public bool IsSeenBy(Camera camera) =>
        !IsHidden && (OuterCanvas?.SeenOnlyBy is { } only ? only == camera : (camera.Mask >> CameraLayer & 1) != 0);

    /// <summary>No canvas and no group above it refuses the pointer.</summary>
    public bool IsOpenToPointer
    {
        get
        {
            for (CanvasGroup? group = Group; group is not null; group = group.Above)
            {
                if (!group.TakesPointer)
                {
                    return false;
                }
            }
            return Canvas is not { TakesPointer: false } && OuterCanvas is not { TakesPointer: false };
        }
    }

    public bool IsInsideCrops(Vector3 at)
    {
        for (Crop? crop = Crop; crop is not null; crop = crop.Above)
        {
            if (!crop.Contains(at))
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>
    /// Reads a little of all that is needed to renew its picture. Asked for many things at a time, the memory brings them together;
    /// later each would be waited for.
    /// </summary>
    public void Fetch()
    {
        Deep.Fetch();
        m_lastPicture?.Fetch();
    }

    /// <summary>How it looks through one of the cameras.</summary>
    public Picture In(int slot)
    {
        if (m_lastPicture?.Slot == slot)
        {
            return m_lastPicture;
        }
        if (slot >= m_pictures.Length)
        {
            Array.Resize(ref m_pictures, slot + 1);
        }
        return m_lastPicture = m_pictures[slot] ??= new Picture(this, slot);
    }

    public static int Compare(DrawItem a, DrawItem b)
    {
        if (a.Rank != b.Rank)
        {
            return a.Rank < b.Rank ? -1 : 1;
        }
        if (a.Depth != b.Depth)
        {
            return a.Depth > b.Depth ? -1 : 1;
        }
        return a.TreePlace - b.TreePlace;
    }
}

/// <summary>The quads of one thing as one camera sees it, and what they were made from.</summary>
internal sealed class Picture(DrawItem item, int slot)
{
    private Matrix3x2 m_view;
    private Rect? m_box;
    private int m_placeVersion = -1;
    private int m_lookVersion = -1;
    private int m_boxVersion = -1;
    private int m_lettersVersion = -1;
    private float m_groupAlpha;
    private Quads? m_quads;

    public Quads Quads => m_quads ??= new Quads();

    /// <summary>That of the camera.</summary>
    public int Slot { get; } = slot;

    /// <summary>Where it stands in what the camera sees, unless it is empty.</summary>
    public int Place { get; set; }

    /// <summary>Nothing of it can be seen.</summary>
    public bool IsEmpty { get; private set; } = true;

    /// <summary>The thing has moved since the frame before, so it may come to rest in the next one.</summary>
    public bool IsMoving { get; private set; }

    public void Fetch()
    {
        _ = Volatile.Read(ref m_view.M32);
        m_quads?.Fetch();
    }

    /// <summary>Moves the quads or makes them anew if anything about them changed; answers whether it did.</summary>
    public bool Renew(in View view, int lettersVersion)
    {
        SceneObject host = item.Host;
        float alpha = item.IsGraphic ? item.Group?.FullAlpha ?? 1 : 1;
        int boxVersion = host.Rect?.BoxVersion ?? 0;
        bool isMoving = m_placeVersion != host.PlaceVersion || m_view != view.ToPixels;
        bool isSame = m_lookVersion == item.LookVersion && m_boxVersion == boxVersion
            && m_groupAlpha == alpha && m_lettersVersion == lettersVersion;
        if (!isMoving && !IsMoving && isSame)
        {
            return false;
        }
        // A thing that is drawn for the first time counts as resting.
        IsMoving = isMoving && m_placeVersion != -1;
        if (m_lookVersion != item.LookVersion)
        {
            m_lookVersion = item.LookVersion;
            m_box = item.Thing is SpriteRenderer { Outline: 0 } sprite ? sprite.OwnBounds : null;
        }
        m_boxVersion = boxVersion;
        m_groupAlpha = alpha;
        m_lettersVersion = lettersVersion;
        m_view = view.ToPixels;

        Matrix4x4 world = host.World;
        m_placeVersion = host.PlaceVersion;
        Matrix3x2 own = new(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        if (item.IsSteady)
        {
            float scale = view.SteadyScale;
            own = new Matrix3x2(own.M11 * scale, own.M12 * scale, own.M21 * scale, own.M22 * scale, own.M31, own.M32);
        }
        if (item.Control is { Squeeze: var squeeze and not 1 } control)
        {
            Vector3 center = control.Host.Position;
            own *= Matrix3x2.CreateScale(squeeze, new Vector2(center.X, center.Y));
        }
        own *= view.ToPixels;
        if (m_box is { } box && view.IsFarFrom(box, own))
        {
            // However it moves out there, the frame stays as it is.
            IsMoving = false;
            if (IsEmpty)
            {
                return false;
            }
            IsEmpty = true;
            Quads.Clear();
            return true;
        }
        if (isSame && !IsEmpty && Quads.Follow(own, isResting: !IsMoving))
        {
            return true;
        }
        Quads.IsResting = !IsMoving;
        item.Thing.MakeQuads(Quads, own, alpha);
        IsEmpty = Quads.Count == 0;
        return true;
    }
}

/// <summary>What one camera shows, in pixels of the picture or of a target.</summary>
internal readonly record struct View
{
    private const float SteadyWidth = 640;
    private const float Margin = 32;

    public View(Camera camera, Vector2 pixels)
    {
        float scale = pixels.Y / (2 * camera.Size);
        Vector3 center = camera.Host.Position;
        ToPixels = new Matrix3x2(scale, 0, 0, scale, pixels.X / 2 - center.X * scale, pixels.Y / 2 - center.Y * scale);
        Area = new Rect(0, 0, pixels.X, pixels.Y);
        SteadyScale = MathF.Min(pixels.X, pixels.Y / ScreenState.LowestUprightShape) / scale / SteadyWidth;
    }

    public Matrix3x2 ToPixels { get; }
    public float PixelsPerUnit => ToPixels.M11;
    public Rect Area { get; }

    /// <summary>How much larger than their units things are that keep their size on the screen.</summary>
    public float SteadyScale { get; }

    /// <summary>Whether a box lies so far outside that nothing of its picture can be seen.</summary>
    public bool IsFarFrom(Rect box, in Matrix3x2 toPixels)
    {
        Vector2 half = box.Size / 2;
        Vector2 reach = Vector2.Abs(new Vector2(toPixels.M11, toPixels.M12) * half.X) + Vector2.Abs(new Vector2(toPixels.M21, toPixels.M22) * half.Y)
            + new Vector2(Margin * PixelsPerUnit);
        Vector2 center = Vector2.Transform(new Vector2(box.X, box.Y) + half, toPixels);
        return center.X + reach.X < 0 || center.Y + reach.Y < 0 || center.X - reach.X > Area.Width || center.Y - reach.Y > Area.Height;
    }
}

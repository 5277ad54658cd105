using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Shows a part of the world in the whole picture. Cameras draw in ascending depth.</summary>
public sealed class Camera : Component
{
    private const int LoadingLayer = 20;

    private int? m_slot;
    private float m_size = FitSize(640, 960);

    [Doc("Half the height of what is seen, in units.")]
    public float Size
    {
        get => m_size;
        set
        {
            if (m_size != value)
            {
                m_size = value;
                Host?.MarkFollowersMoved();
            }
        }
    }

    [Doc("Cameras with a higher depth draw over those with a lower one.")]
    public float Depth
    {
        get;
        set
        {
            field = value;
            if (IsActive)
            {
                RunningGame.Single<CameraList>().Remove(this);
                RunningGame.Single<CameraList>().Add(this);
            }
        }
    }

    [Doc("One bit for each camera layer that it draws.")]
    public int Mask { get; set; } = ~(1 << LoadingLayer);

    [Doc("What the picture is filled with before the first camera draws.")]
    public Color Background { get; set; } = Color.Black;

    /// <summary>The first active camera tagged "MainCamera", else the active one that draws first.</summary>
    public static Camera Main => RunningGame.Single<CameraList>().Main;

    public Vector2 ViewSize => new(2 * Size * Screen.Size.X / Screen.Size.Y, 2 * Size);

    /// <summary>The smallest size that shows a box of w by h units around the camera.</summary>
    public static float FitSize(float w, float h) => MathF.Max(h, w * Screen.Size.Y / Screen.Size.X) / 2;

    public Vector3 ToWorld(Vector2 pixel)
    {
        Vector3 at = Host.Position;
        Vector2 fromCenter = (pixel / Screen.Size - new Vector2(0.5f)) * ViewSize;
        return new Vector3(at.X + fromCenter.X, at.Y + fromCenter.Y, 0);
    }

    public Vector2 ToScreen(Vector3 world)
    {
        Vector3 at = Host.Position;
        return (new Vector2(world.X - at.X, world.Y - at.Y) / ViewSize + new Vector2(0.5f)) * Screen.Size;
    }

    /// <summary>Draws at once into a page that was made as a target, also while the camera is off.</summary>
    public void DrawTo(Page target) => RunningGame.Single<Painter>().DrawTo(target, this);

    /// <summary>The camera's place among those that live at the same time.</summary>
    internal int Slot => m_slot ??= RunningGame.Single<CameraList>().TakeSlot(this);

    /// <summary>What has a picture in its view, in the order of drawing.</summary>
    internal List<SeenQuads> Seen { get; } = [];

    /// <summary>What it shows in this frame, and through which layers.</summary>
    internal (View View, int Mask) Shown { get; private set; }

    /// <summary>Looks where it stands now; answers whether it shows something else than in the last frame.</summary>
    internal bool FindView(Vector2 pixels)
    {
        (View View, int Mask) last = Shown;
        Shown = (new View(this, pixels), Mask);
        return Shown != last;
    }

    protected override void OnEnabled() => RunningGame.Single<CameraList>().Add(this);

    protected override void OnDisabled()
    {
        RunningGame.Single<CameraList>().Remove(this);
        Seen.Clear();
        Shown = default;
    }
}

internal sealed class CameraList
{
    private readonly List<Camera> m_slots = [];
    private Camera? m_spare;
    private List<Camera>? m_spareOnly;

    public List<Camera> Active { get; } = [];
    public List<Canvas> Canvases { get; } = [];

    public Camera Main
    {
        get
        {
            Camera? first = null;
            foreach (Camera camera in Active)
            {
                if (camera.Host.Tag == "MainCamera")
                {
                    return camera;
                }
                if (first is null || camera.Depth < first.Depth)
                {
                    first = camera;
                }
            }
            return first ?? Spare;
        }
    }

    /// <summary>The cameras that draw a frame: the spare one if there is no other.</summary>
    public List<Camera> Seeing => Active.Count > 0 ? Active : m_spareOnly ??= [Spare];

    /// <summary>Whether one of them shows this place or comes closer to it than so many units.</summary>
    public bool IsAnyNear(Vector3 place, float units)
    {
        foreach (Camera camera in Active)
        {
            Vector3 away = Vector3.Abs(place - camera.Host.Position);
            Vector2 reach = camera.ViewSize / 2 + new Vector2(units);
            if (away.X < reach.X && away.Y < reach.Y)
            {
                return true;
            }
        }
        return Active.Count == 0;
    }

    public int TakeSlot(Camera camera)
    {
        int free = m_slots.FindIndex(static taken => !taken.Exists());
        if (free < 0)
        {
            m_slots.Add(camera);
            return m_slots.Count - 1;
        }
        m_slots[free] = camera;
        return free;
    }

    public void Add(Camera camera)
    {
        int place = Active.FindIndex(other => other.Depth > camera.Depth);
        Active.Insert(place < 0 ? Active.Count : place, camera);
        FitCanvases();
    }

    public void Remove(Camera camera)
    {
        Active.Remove(camera);
        FitCanvases();
    }

    public void FitCanvases()
    {
        foreach (Canvas canvas in Canvases)
        {
            canvas.Fit();
        }
    }

    /// <summary>Stands in while a scene has no camera, so that sizes and places can always be asked for.</summary>
    private Camera Spare
    {
        get
        {
            if (m_spare is null)
            {
                m_spare = new Camera();
                SceneObject.Draft("Camera").Add(m_spare);
            }
            return m_spare;
        }
    }
}

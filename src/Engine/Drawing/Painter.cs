using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Draws each frame: every camera in its turn. While nothing changes, the last frame's quads are used again.</summary>
internal sealed class Painter
{
    private readonly FrameBuilder m_frame = new();
    private readonly FrameBuilder m_target = new();
    private int m_orderVersion = -1;
    private int m_cameraCount = -1;
    private int m_lettersVersion;
    private Vector2 m_size;

    /// <summary>The draw calls and quads of the last frame.</summary>
    public FrameBuilder Frame => m_frame;

    public void DrawFrame()
    {
        if (Screen.Display is NoDisplay)
        {
            return;
        }
        Letters letters = RunningGame.Single<Letters>();
        letters.MakeRoom();
        m_lettersVersion = letters.Version;
        DrawOrder order = RunningGame.Single<DrawOrder>();
        CameraList cameras = RunningGame.Single<CameraList>();
        order.Refresh();
        bool isNew = order.Version != m_orderVersion || cameras.Active.Count != m_cameraCount || Screen.Size != m_size;
        m_orderVersion = order.Version;
        m_cameraCount = cameras.Active.Count;
        m_size = Screen.Size;
        if (cameras.Active.Count == 0)
        {
            isNew |= Renew(order, cameras.Main, new View(cameras.Main, m_size));
        }
        foreach (Camera camera in cameras.Active)
        {
            isNew |= Renew(order, camera, new View(camera, m_size));
        }
        if (isNew)
        {
            m_frame.Clear();
            if (cameras.Active.Count == 0)
            {
                Gather(m_frame, order, cameras.Main, new View(cameras.Main, m_size));
            }
            foreach (Camera camera in cameras.Active)
            {
                Gather(m_frame, order, camera, new View(camera, m_size));
            }
            m_frame.Finish();
        }
        Screen.Display.Draw(null, m_frame.Vertices, m_frame.Calls);
    }

    public void DrawTo(Page target, Camera camera)
    {
        DrawOrder order = RunningGame.Single<DrawOrder>();
        order.Refresh();
        View view = new(camera, new Vector2(target.Width, target.Height));
        Renew(order, camera, view);
        m_target.Clear();
        Gather(m_target, order, camera, view);
        m_target.Finish();
        Screen.Display.Draw(target, m_target.Vertices, m_target.Calls);
        // Crops were found for the target's size, and quads too if the camera is on.
        m_orderVersion = -1;
    }

    private bool Renew(DrawOrder order, Camera camera, in View view)
    {
        bool isNew = false;
        foreach (Crop crop in order.Crops)
        {
            isNew |= crop.Renew(view);
        }
        foreach (DrawItem item in order.Items)
        {
            if (item.IsSeenBy(camera))
            {
                isNew |= item.In(camera.Slot).Renew(view, m_lettersVersion);
            }
        }
        return isNew;
    }

    private static void Gather(FrameBuilder frame, DrawOrder order, Camera camera, in View view)
    {
        foreach (Crop crop in order.Crops)
        {
            crop.Renew(view);
        }
        foreach (DrawItem item in order.Items)
        {
            if (item.IsSeenBy(camera) && item.In(camera.Slot).Quads is { Count: > 0 } quads)
            {
                frame.Add(quads, item.Crop is { } crop && crop.Cuts(item) ? crop.Area : view.Area);
            }
        }
    }
}

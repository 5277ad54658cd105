using System.Numerics;
using System.Runtime.InteropServices;

namespace TavinWendle.Engine;

/// <summary>Draws each frame: every camera in its turn. While nothing changes, the last frame's quads are used again.</summary>
internal sealed class Painter
{
    private readonly FrameBuilder m_frame = new();
    private readonly FrameBuilder m_target = new();
    private readonly Quads m_background = new();
    private readonly Quads m_directTexts = new();
    private int m_orderVersion = -1;
    private int m_cameraCount = -1;
    private int m_lettersVersion;
    private Vector2 m_size;
    private Color m_backgroundColor;

    public void DrawFrame()
    {
        ScreenState screen = RunningGame.Single<ScreenState>();
        if (screen.Display is NoDisplay or { IsAsleep: true })
        {
            m_orderVersion = -1;
            screen.Texts.Clear();
            return;
        }
        Letters letters = RunningGame.Single<Letters>();
        letters.MakeRoom();
        DrawOrder order = RunningGame.Single<DrawOrder>();
        order.Refresh();
        CameraList cameras = RunningGame.Single<CameraList>();
        List<Camera> active = cameras.Seeing;

        bool isNew = order.Version != m_orderVersion || letters.Version != m_lettersVersion || active.Count != m_cameraCount
            || Screen.Size != m_size || active[0].Background != m_backgroundColor;
        // If a picture fails, everything is looked at again in the next frame.
        m_orderVersion = -1;
        m_lettersVersion = letters.Version;
        m_cameraCount = active.Count;
        m_size = Screen.Size;
        m_backgroundColor = active[0].Background;
        foreach (Camera camera in active)
        {
            isNew |= camera.FindView(m_size);
        }
        if (isNew)
        {
            order.MarkAll();
        }
        isNew |= Renew(order, active, isOtherView: isNew);
        isNew |= MakeDirectTexts(screen.Texts);
        if (isNew)
        {
            m_frame.Clear();
            AddBackground(letters.Plain);
            foreach (Camera camera in active)
            {
                Gather(m_frame, order, camera);
            }
            m_frame.Add(m_directTexts, new Rect(0, 0, m_size.X, m_size.Y));
            m_frame.Finish();
        }
        m_orderVersion = order.Version;
        if (Sheets.AreCovered)
        {
            SharpenCurtain(active[^1]);
        }
        Draw(null, m_frame);
        Capture(screen);
    }

    public void DrawTo(Page target, Camera camera)
    {
        if (Find(target, camera) is { } frame)
        {
            Draw(target, frame);
        }
    }

    /// <summary>What the camera sees, for a page of this size, until somebody asks again. Nothing without a window.</summary>
    public FrameBuilder? Find(Page target, Camera camera)
    {
        if (Screen.Display is NoDisplay)
        {
            return null;
        }
        DrawOrder order = RunningGame.Single<DrawOrder>();
        order.Refresh();
        View view = new(camera, new Vector2(target.Width, target.Height));
        foreach (Crop crop in order.Crops)
        {
            crop.Renew(view);
        }
        m_target.Clear();
        foreach (DrawItem item in order.Items)
        {
            if (item.IsSeenBy(camera))
            {
                Picture picture = item.In(camera.Slot);
                Renew(item, picture, view);
                if (!picture.IsEmpty)
                {
                    m_target.Add(picture.Quads, CropOf(item)?.Area ?? view.Area);
                }
            }
        }
        m_target.Finish();
        // Crops were found for the target's size, and quads too if the camera is on.
        m_orderVersion = -1;
        return m_target;
    }

    /// <summary>The same quads as in the last frame.</summary>
    public void DrawAgain(Page target) => Screen.Display.Draw(target, m_frame.Vertices, m_frame.Calls);

    internal static void Draw(Page? target, FrameBuilder frame) => Draw(target, frame.Vertices, frame.Calls);

    internal static void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls)
    {
        foreach (DrawCall call in calls)
        {
            call.Page.Sheet?.See(stays: target is not null);
        }
        Screen.Display.Draw(target, vertices, calls);
    }

    /// <summary>What hides all else is drawn by the last camera.</summary>
    private static void SharpenCurtain(Camera camera)
    {
        foreach (SeenQuads quads in camera.Seen)
        {
            foreach (Quads.Run run in quads.Runs)
            {
                run.Page.Sheet?.See(stays: true);
            }
        }
    }

    /// <summary>Looks at everything that is marked; answers whether the frame changes.</summary>
    private bool Renew(DrawOrder order, List<Camera> cameras, bool isOtherView)
    {
        bool isNew = false;
        bool isOtherSeen = isOtherView;
        foreach (DrawItem item in order.TakeMarked())
        {
            foreach (Camera camera in cameras)
            {
                if (item.IsSeenBy(camera))
                {
                    Picture picture = item.In(camera.Slot);
                    bool wasEmpty = picture.IsEmpty;
                    bool isOther = Renew(item, picture, camera.Shown.View);
                    isNew |= isOther;
                    isOtherSeen |= wasEmpty != picture.IsEmpty;
                    if (isOther && !isOtherSeen && !picture.IsEmpty)
                    {
                        camera.Seen[picture.Place] = new SeenQuads(picture.Quads, CropOf(item));
                    }
                    if (picture.IsMoving)
                    {
                        item.Mark();
                    }
                }
            }
        }
        foreach (Camera camera in cameras)
        {
            if (isOtherSeen)
            {
                FindSeen(order, camera);
            }
            foreach (Crop crop in order.Crops)
            {
                isNew |= crop.Renew(camera.Shown.View);
            }
        }
        return isNew;
    }

    private static void FindSeen(DrawOrder order, Camera camera)
    {
        camera.Seen.Clear();
        foreach (DrawItem item in order.Items)
        {
            if (item.IsSeenBy(camera) && item.In(camera.Slot) is { IsEmpty: false } picture)
            {
                picture.Place = camera.Seen.Count;
                camera.Seen.Add(new SeenQuads(picture.Quads, CropOf(item)));
            }
        }
    }

    private static Crop? CropOf(DrawItem item) => item.Crop is { } crop && crop.Cuts(item) ? crop : null;

    private bool Renew(DrawItem item, Picture picture, in View view)
    {
        item.Cutout?.Renew(view.PixelsPerUnit * MathF.Abs(item.Thing.Host.WorldScale.Y));
        return picture.Renew(view, m_lettersVersion);
    }

    private static void Gather(FrameBuilder frame, DrawOrder order, Camera camera)
    {
        View view = camera.Shown.View;
        foreach (Crop crop in order.Crops)
        {
            crop.Renew(view);
        }
        foreach (ref readonly SeenQuads quads in CollectionsMarshal.AsSpan(camera.Seen))
        {
            frame.Add(quads, quads.Crop?.Area ?? view.Area);
        }
    }

    private void AddBackground(Sprite plain)
    {
        if (m_backgroundColor != Color.Black)
        {
            m_background.Begin(Matrix3x2.Identity, m_backgroundColor, 0, Color.White, isAdditive: false);
            m_background.Add(plain.Page, plain.Source, new Rect(0, 0, m_size.X, m_size.Y));
            m_frame.Add(m_background, new Rect(0, 0, m_size.X, m_size.Y));
        }
    }

    private bool MakeDirectTexts(List<DirectText> texts)
    {
        bool isNew = texts.Count > 0 || m_directTexts.Count > 0;
        if (isNew)
        {
            m_directTexts.Begin(Matrix3x2.Identity, Color.White, 0, Color.White, isAdditive: false);
            foreach (DirectText text in texts)
            {
                TextLayout layout = new() { Face = text.Face };
                layout.Read(text.Text);
                layout.Place(text.Size, text.Pixels.Size, wrap: true, text.Align);
                Vector2 corner = new(text.Pixels.X, m_size.Y - text.Pixels.Y);
                foreach (PlacedSign sign in layout.Placed)
                {
                    if (sign.Letter is not null && RunningGame.Single<Letters>().Find(sign.Letter, sign.Size) is { } patch)
                    {
                        m_directTexts.Paint(sign.Color ?? text.Color);
                        TextBlock.AddSharp(m_directTexts, patch, corner + sign.At);
                    }
                }
            }
            texts.Clear();
        }
        return isNew;
    }

    private static void Capture(ScreenState screen)
    {
        if (screen.CaptureTo is not { } file)
        {
            return;
        }
        screen.CaptureTo = null;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        Png.Write(file, (int)Screen.Size.X, (int)Screen.Size.Y, screen.Display.Read(null));
    }
}

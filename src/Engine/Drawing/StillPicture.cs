using System.Numerics;
using System.Runtime.InteropServices;

namespace TavinWendle.Engine;

/// <summary>
/// A page with what a camera saw, for things that stand still. It remembers what lies on it, and is drawn again only when
/// the camera sees something else.
/// </summary>
public sealed class StillPicture(int width, int height)
{
    private Vertex[] m_vertices = [];
    private List<DrawCall> m_calls = [];
    private bool m_isFilled;
    private bool m_isDue;
    private bool m_isDropped;

    public Page Page { get; private set; } = Screen.Display.NewPage(width, height, target: true);

    private IEnumerable<Page> Missing => Needed.Where(static page => !page.Sheet!.IsHere);

    private IEnumerable<Page> Needed => m_calls.Select(static call => call.Page).Where(static page => page.Sheet is not null).Distinct();

    /// <summary>
    /// Draws those that have changed. Pictures from the same sheets follow each other, and where there is little room a new
    /// sheet takes that of one that no other picture needs.
    /// </summary>
    public static void Draw(IEnumerable<StillPicture> pictures)
    {
        List<StillPicture> due = [.. pictures.Where(static picture => picture.m_isDue)];
        List<Page> done = [];
        while (due.MinBy(static picture => picture.Missing.Count()) is { } next)
        {
            due.Remove(next);
            next.m_isDue = false;
            if (Sheets.SavesRoom)
            {
                next.Missing.ToList().ForEach(sheet => MakeRoom(sheet, done));
            }
            Painter.Draw(next.Page, next.m_vertices, next.m_calls);
            next.SmoothLater();
            done.AddRange(next.Needed.Except(due.SelectMany(static picture => picture.Needed)));
        }
    }

    /// <summary>Takes another size. What lay on it will be drawn again, though no camera may see it any more.</summary>
    public void Resize(int width, int height)
    {
        Vector2 scale = new((float)width / Page.Width, (float)height / Page.Height);
        if (scale == Vector2.One)
        {
            return;
        }
        Screen.Display.Drop(Page);
        Page = Screen.Display.NewPage(width, height, target: true);
        m_vertices = Array.ConvertAll(m_vertices, corner => corner with { At = corner.At * new Vector3(scale, 1) });
        m_calls = m_calls.ConvertAll(call => call with { Crop = Rect.Around(call.Crop.Center * scale, call.Crop.Size * scale) });
        m_isDue = true;
    }

    /// <summary>What the camera sees now shall be on it.</summary>
    public void Look(Camera camera) => m_isDue |= RunningGame.Single<Painter>().Find(Page, camera) is { } frame && !Shows(frame);

    public void Drop()
    {
        m_isDropped = true;
        Screen.Display.Drop(Page);
    }

    private static void MakeRoom(Page sheet, List<Page> done)
    {
        if (done.Find(page => page.Width == sheet.Width && page.Height == sheet.Height) is { } old)
        {
            done.Remove(old);
            old.Sheet!.Rest();
        }
    }

    /// <summary>That takes as long as the drawing, so many pictures of one frame are smoothed in the next ones.</summary>
    private void SmoothLater() => Sheets.Later(() =>
    {
        if (!m_isDropped)
        {
            Screen.Display.Smooth(Page);
        }
    });

    /// <summary>Answers whether the page shows these quads already, and remembers them.</summary>
    private bool Shows(FrameBuilder frame)
    {
        ReadOnlySpan<Vertex> vertices = frame.Vertices.AsSpan(0, frame.QuadCount * 4);
        if (m_isFilled && frame.Calls.SequenceEqual(m_calls) && MemoryMarshal.AsBytes(vertices).SequenceEqual(MemoryMarshal.AsBytes(m_vertices.AsSpan())))
        {
            return true;
        }
        (m_vertices, m_calls, m_isFilled) = (vertices.ToArray(), [.. frame.Calls], true);
        return false;
    }
}

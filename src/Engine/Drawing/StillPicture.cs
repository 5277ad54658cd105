using System.Runtime.InteropServices;

namespace TavinWendle.Engine;

/// <summary>
/// A page with what a camera saw, for things that stand still. It remembers what lies on it, and is drawn again only when
/// the camera sees something else.
/// </summary>
public sealed class StillPicture(int width, int height)
{
    private Vertex[] m_vertices = [];
    private DrawCall[] m_calls = [];
    private bool m_isDrawn;
    private bool m_isDropped;

    public Page Page { get; } = Screen.Display.NewPage(width, height, target: true);

    public void Draw(Camera camera) => RunningGame.Single<Painter>().DrawTo(Page, camera, this);

    public void Drop()
    {
        m_isDropped = true;
        Screen.Display.Drop(Page);
    }

    /// <summary>That takes as long as the drawing, so many pictures of one frame are smoothed in the next ones.</summary>
    internal void SmoothLater() => Sheets.Later(() =>
    {
        if (!m_isDropped)
        {
            Screen.Display.Smooth(Page);
        }
    });

    /// <summary>Answers whether the page shows these quads already, and remembers them.</summary>
    internal bool Shows(FrameBuilder frame)
    {
        ReadOnlySpan<Vertex> vertices = frame.Vertices.AsSpan(0, frame.QuadCount * 4);
        ReadOnlySpan<DrawCall> calls = CollectionsMarshal.AsSpan(frame.Calls);
        if (m_isDrawn && calls.SequenceEqual(m_calls) && MemoryMarshal.AsBytes(vertices).SequenceEqual(MemoryMarshal.AsBytes(m_vertices.AsSpan())))
        {
            return true;
        }
        (m_vertices, m_calls, m_isDrawn) = (vertices.ToArray(), calls.ToArray(), true);
        return false;
    }
}

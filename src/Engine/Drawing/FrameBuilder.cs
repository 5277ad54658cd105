using System.Numerics;
using System.Runtime.InteropServices;

namespace TavinWendle.Engine;

/// <summary>
/// Gathers the quads of a frame into as few draw calls as possible. Something joins an earlier call of the same page
/// and crop if nothing that it touches lies in a later one.
/// </summary>
internal sealed class FrameBuilder
{
    private const int LookBack = 128;

    private readonly List<Part> m_parts = new(512);
    private readonly List<DrawCall> m_calls = new(32);
    private Vertex[] m_vertices = new Vertex[1024];

    public Vertex[] Vertices => m_vertices;
    public List<DrawCall> Calls => m_calls;
    public int QuadCount { get; private set; }

    private record struct Part(Vertex[] Source, int First, int Count, Rect Bounds, int Call, int LatestBefore);

    public void Clear()
    {
        m_parts.Clear();
        m_calls.Clear();
        QuadCount = 0;
    }

    public void Add(Quads quads, Rect crop, Blend blend = Blend.Normal)
    {
        Rect bounds = quads.Bounds;
        if (!bounds.Overlaps(crop))
        {
            return;
        }
        foreach (Quads.Run run in quads.Runs)
        {
            DrawCall wanted = new(run.Page, 0, 0, crop, blend, run.Flash);
            int call = FindCall(wanted, bounds);
            if (call < 0)
            {
                call = m_calls.Count;
                m_calls.Add(wanted);
            }
            m_calls[call] = m_calls[call] with { Quads = m_calls[call].Quads + run.Count };
            int latest = m_parts.Count == 0 ? -1 : Math.Max(m_parts[^1].LatestBefore, m_parts[^1].Call);
            m_parts.Add(new Part(quads.Vertices, run.First, run.Count, bounds, call, latest));
            QuadCount += run.Count;
        }
    }

    /// <summary>Puts all quads one after the other, call by call.</summary>
    public void Finish()
    {
        if (m_vertices.Length < QuadCount * 4)
        {
            m_vertices = new Vertex[Math.Max(QuadCount * 4, m_vertices.Length * 3 / 2)];
        }
        Span<DrawCall> calls = CollectionsMarshal.AsSpan(m_calls);
        int first = 0;
        foreach (ref DrawCall call in calls)
        {
            // The count is built up again while the quads are copied.
            (call, first) = (call with { FirstQuad = first, Quads = 0 }, first + call.Quads);
        }
        foreach (ref Part part in CollectionsMarshal.AsSpan(m_parts))
        {
            ref DrawCall call = ref calls[part.Call];
            Array.Copy(part.Source, part.First * 4, m_vertices, (call.FirstQuad + call.Quads) * 4, part.Count * 4);
            call = call with { Quads = call.Quads + part.Count };
        }
    }

    private int FindCall(in DrawCall wanted, Rect bounds)
    {
        int last = m_calls.Count - 1;
        if (last < 0 || Fits(m_calls[last], wanted))
        {
            return last;
        }
        int earliest = 0;
        Span<Part> parts = CollectionsMarshal.AsSpan(m_parts);
        int end = Math.Max(0, parts.Length - LookBack);
        for (int i = parts.Length - 1; i >= end; i--)
        {
            ref Part part = ref parts[i];
            if (part.Call > earliest && part.Bounds.Overlaps(bounds))
            {
                earliest = part.Call;
                if (earliest == last)
                {
                    return -1;
                }
            }
        }
        if (end > 0)
        {
            earliest = Math.Max(earliest, parts[end].LatestBefore);
        }
        for (int call = last - 1; call >= earliest; call--)
        {
            if (Fits(m_calls[call], wanted))
            {
                return call;
            }
        }
        return -1;
    }

    private static bool Fits(in DrawCall call, in DrawCall wanted) =>
        call.Page == wanted.Page && call.Blend == wanted.Blend && call.Flash == wanted.Flash && call.Crop == wanted.Crop;
}

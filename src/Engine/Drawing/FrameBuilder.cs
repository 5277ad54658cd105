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
    private readonly List<Gathering> m_gathered = new(32);
    private readonly List<DrawCall> m_calls = new(32);
    private Vertex[] m_vertices = new Vertex[1024];

    public Vertex[] Vertices => m_vertices;

    /// <summary>Known once the frame is finished.</summary>
    public List<DrawCall> Calls => m_calls;
    public int QuadCount { get; private set; }

    private readonly record struct Part(Vertex[] Source, int First, int Count, Rect Bounds, int Call, int LatestBefore);

    /// <summary>A call to come, how many quads it has so far, and where its next one is copied to.</summary>
    private struct Gathering
    {
        public DrawCall Call;
        public int Quads;
        public int Next;
    }

    public void Clear()
    {
        m_parts.Clear();
        m_gathered.Clear();
        m_calls.Clear();
        QuadCount = 0;
    }

    public void Add(Quads quads, Rect crop, Blend blend = Blend.Normal) => Add(new SeenQuads(quads), crop, blend);

    public void Add(in SeenQuads quads, Rect crop, Blend blend = Blend.Normal)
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
                call = m_gathered.Count;
                m_gathered.Add(new Gathering { Call = wanted });
            }
            CollectionsMarshal.AsSpan(m_gathered)[call].Quads += run.Count;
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
        Span<Gathering> gathered = CollectionsMarshal.AsSpan(m_gathered);
        int first = 0;
        foreach (ref Gathering one in gathered)
        {
            m_calls.Add(one.Call with { FirstQuad = first, Quads = one.Quads });
            one.Next = first;
            first += one.Quads;
        }
        foreach (ref readonly Part part in CollectionsMarshal.AsSpan(m_parts))
        {
            ref int next = ref gathered[part.Call].Next;
            part.Source.AsSpan(part.First * 4, part.Count * 4).CopyTo(m_vertices.AsSpan(next * 4));
            next += part.Count;
        }
    }

    private int FindCall(in DrawCall wanted, Rect bounds)
    {
        ReadOnlySpan<Gathering> gathered = CollectionsMarshal.AsSpan(m_gathered);
        int last = gathered.Length - 1;
        if (last < 0 || Fits(gathered[last].Call, wanted))
        {
            return last;
        }
        int call = last - 1;
        while (call >= 0 && !Fits(gathered[call].Call, wanted))
        {
            call--;
        }
        Span<Part> parts = CollectionsMarshal.AsSpan(m_parts);
        int end = Math.Max(0, parts.Length - LookBack);
        if (call < 0 || (end > 0 && parts[end].LatestBefore > call))
        {
            return -1;
        }
        for (int i = parts.Length - 1; i >= end; i--)
        {
            ref Part part = ref parts[i];
            if (part.Call > call && part.Bounds.Overlaps(bounds))
            {
                return -1;
            }
        }
        return call;
    }

    private static bool Fits(in DrawCall call, in DrawCall wanted) =>
        call.Page == wanted.Page && call.Blend == wanted.Blend && call.Flash == wanted.Flash && call.Crop == wanted.Crop;
}

/*
 * Measures a whole engine frame, idle or with the scene in play, against a loop that only copies
 * and shifts its vertices. MakeScene sets the recording display first, because the scene makes its
 * pages on it.
 */
using BenchmarkDotNet.Attributes;

namespace TavinWendle.Benchmarks;

/// <summary>A frame of the board without a graphics card. The bare loop copies the same quads.</summary>
[InProcess, MemoryDiagnoser]
public class FrameBenchmarks
{
    private HeadlessGame m_game = null!;
    private QuadRecorder m_display = null!;
    private BoardScene m_scene = null!;
    private Vertex[] m_copy = [];

    [GlobalSetup]
    public void MakeScene()
    {
        m_game = new HeadlessGame();
        Screen.Display = m_display = new QuadRecorder();
        m_scene = new BoardScene();
        // The frames run here fill the recorder; without them the copy below would have length 0.
        m_game.Seconds(0.1);
        m_copy = new Vertex[m_display.Vertices.Length];
    }

    [Benchmark(Baseline = true)]
    public float BareLoop()
    {
        Vector3 way = new(1, 0, 0);
        for (int i = 0; i < m_copy.Length; i++)
        {
            m_copy[i] = m_display.Vertices[i];
            m_copy[i].At += way;
        }
        // Returned so that the loop cannot be optimised away.
        return m_copy[0].At.X;
    }

    [Benchmark]
    public void IdleFrame() => m_game.Run.Frame(HeadlessGame.FrameLength);

    [Benchmark]
    public void PlayingFrame()
    {
        m_scene.Play();
        m_game.Run.Frame(HeadlessGame.FrameLength);
    }
}

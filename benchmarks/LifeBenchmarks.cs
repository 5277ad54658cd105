/*
 * Measures a frame with 1000 running tweens against 1000 bare interpolations, and the making and
 * destroying of 1000 copies of a template. The copies have a setup of their own, so these tweens
 * do not run beside them.
 */
using BenchmarkDotNet.Attributes;

namespace TavinWendle.Benchmarks;

/// <summary>A thousand of everything: running tweens, copies of a small template.</summary>
[InProcess, MemoryDiagnoser]
public class LifeBenchmarks
{
    private const int Many = 1000;

    private readonly Vector3[] m_places = new Vector3[Many];
    private HeadlessGame m_game = null!;
    private SceneObject m_template = null!;

    [GlobalSetup(Targets = [nameof(BareMoves), nameof(RunningTweens)])]
    public void StartTweens()
    {
        m_game = new HeadlessGame();
        for (int i = 0; i < Many; i++)
        {
            // Endless, so that as many tweens run in the last measured frame as in the first.
            new SceneObject("thing").MoveTo(new Vector3(100, 0, 0), 1).Loops(Tween.Endless, backAndForth: true);
        }
        // Run ahead of the measurements, so that the first frame after the start is not among
        // them.
        m_game.Frame();
    }

    [GlobalSetup(Target = nameof(Copies))]
    public void MakeTemplate()
    {
        m_game = new HeadlessGame();
        m_template = SceneObject.Draft("piece");
        m_template.Add<SpriteRenderer>();
        SceneObject label = SceneObject.Draft("label");
        label.Add<WorldText>().Value = "3";
        label.SetParent(m_template, keepPlace: false);
    }

    [Benchmark(Baseline = true)]
    public void BareMoves()
    {
        for (int i = 0; i < Many; i++)
        {
            // The cast comes before the division, which would otherwise give 0 for each i: 250
            // gives x = 25.
            m_places[i] = Vector3.Lerp(Vector3.Zero, new Vector3(100, 0, 0), (float)i / Many);
        }
    }

    [Benchmark]
    public void RunningTweens() => m_game.Run.Frame(HeadlessGame.FrameLength);

    [Benchmark]
    public void Copies()
    {
        for (int i = 0; i < Many; i++)
        {
            m_template.Copy().Destroy();
        }
        // This frame is measured too, with whatever it still has to do for the destroyed copies.
        m_game.Run.Frame(HeadlessGame.FrameLength);
    }
}

/*
 * Scales its object each frame by a sine of the clock, starting from the size taken at creation,
 * so that changes don't add up.
 */
namespace TavinWendle;

/// <summary>A picture that wobbles: it gets wider as it gets lower.</summary>
[Needs(typeof(SpriteRenderer))]
public sealed class SpriteDeformer : Component
{
    private SpriteRenderer? m_renderer;
    private Vector3 m_size;

    [Doc("Part of its size by which it changes.")]
    public float Strength { get; set; } = 0.08f;

    [Doc("Seconds of one wobble.")]
    public float Period { get; set; } = 0.5f;

    public Sprite? Sprite { get => Renderer.Sprite; set => Renderer.Sprite = value; }

    private SpriteRenderer Renderer => m_renderer ??= GetComponent<SpriteRenderer>()!;

    protected override void OnCreated() => m_size = Host.Scale;

    protected override void OnFrame()
    {
        // With strength 0.08 and period 0.5, the sine is 1 at 0.125 seconds: width 1.08, height
        // 0.92. At 0.375 seconds it is the reverse.
        float change = Strength * MathF.Sin((float)(Clock.Time / Period * Math.Tau));
        Host.Scale = m_size * new Vector3(1 + change, 1 - change, 1);
    }
}

/*
 * Lays a whole chain and its two halves over a rectangle of cells and plays their hits and their
 * breaking. Init works out length and angle from the size in cells, and Lay places the three
 * sprites. With IsDoubleChain, Init also makes a mirrored second chain, once, and lays it again on
 * later calls. ResetAnimator, Hit and Destroy pass on to it, Destroy after a delay.
 */
namespace TavinWendle;

/// <summary>One or two chains across a rectangle of cells, from corner to corner.</summary>
public class ChainViewController : Component
{
    private const float ShortestDiagonal = 2.82f;
    private const float FlattestAngle = 18.43f;

    private const float LengthOfLink = 60;
    private const float LinksOfShortest = 283 / LengthOfLink;

    private SceneObject? m_selfPrefab;
    private ChainViewController? m_secondChain;

    [Doc("A second chain crosses the first.")]
    public bool IsDoubleChain { get; set; }

    [Required, Doc("The whole chain.")]
    public SpriteRenderer MainChainRenderer { get; set; } = null!;

    [Required, Doc("The half that hangs from its beginning when it breaks.")]
    public SpriteRenderer LeftPartChainRenderer { get; set; } = null!;

    [Required, Doc("The half that hangs from its end.")]
    public SpriteRenderer RightPartChainRenderer { get; set; } = null!;

    [Required, Doc("Has the state Idle and the triggers Hit and Destroy.")]
    public Animator ChainAnimator { get; set; } = null!;

    [Doc("What bursts when it breaks.")]
    public SceneObject? DestroyEffectRoot { get; set; }

    public virtual void Init(int sizeX, int sizeY, float cellSizeX, float cellSizeY, float correctionCoefScale, float correctionCoefAngle)
    {
        // The template is copied before anything is laid and before it becomes a child itself, so
        // the second chain starts from an untouched object.
        if (m_selfPrefab is null)
        {
            m_selfPrefab = Host.Copy(Host);
            m_selfPrefab.LocalPosition = Vector3.Zero;
            m_selfPrefab.Active = false;
        }
        float diagonal = MathF.Sqrt((sizeX * sizeX) + (sizeY * sizeY));
        // Degrees away from the y axis: 2 by 2 gives 45, and 2 by 6 gives 18.43, where slope is 1.
        float angle = MathF.Atan((float)sizeX / sizeY) * 180 / MathF.PI;
        float length = diagonal * Between(0.35f, correctionCoefScale, (diagonal - ShortestDiagonal) / 8.48f);
        float slope = Between(1, 0, (angle - FlattestAngle) / 52.09f);
        // With correctionCoefAngle 2 the tilt goes from -2 degrees at 18.43, through about 0 at
        // 45, to 1.5 at 70.52 and beyond.
        float tilt = angle > 45
            ? Between(correctionCoefAngle - 0.5f, 0.5f - correctionCoefAngle, slope)
            : Between(correctionCoefAngle, -correctionCoefAngle, slope);
        Vector3 end = new(-sizeX * cellSizeX, sizeY * cellSizeY, 0);

        Lay(MainChainRenderer, angle + tilt, length);
        Lay(LeftPartChainRenderer, angle + tilt, length / 2);
        // Twice the middle is the far end. The right half starts there and is turned by 180
        // degrees to run back, so the main chain must be laid first.
        RightPartChainRenderer.Host.Parent!.LocalPosition = MainChainRenderer.Host.LocalPosition * 2;
        Lay(RightPartChainRenderer, angle + tilt + 180, length / 2);
        DestroyEffectRoot?.LocalPosition = end / 2;
        ChainAnimator.Set("BlendIdle", Between(0, 1, (diagonal - ShortestDiagonal) / 3.504f));
        ChainAnimator.Set("BlendDestroy", slope);

        if (IsDoubleChain)
        {
            m_secondChain ??= MakeSecond(m_selfPrefab);
            m_secondChain.Host.LocalPosition = new Vector3(0, sizeY * cellSizeY, 0);
            m_secondChain.Host.Rotation = Vector3.Zero;
            // Mirrored in y and moved by the full height, it runs along the other diagonal.
            m_secondChain.Host.Scale = new Vector3(1, -1, 1);
            m_secondChain.Init(sizeX, sizeY, cellSizeX, cellSizeY, correctionCoefScale, correctionCoefAngle);
        }
    }

    public virtual void ResetAnimator()
    {
        ChainAnimator.Rebind();
        m_secondChain?.ResetAnimator();
    }

    public virtual void Hit()
    {
        ChainAnimator.SetTrigger("Hit");
        m_secondChain?.Hit();
    }

    public virtual void Destroy(float delayBeforeNextChain)
    {
        Tweens.Kill(this);
        ChainAnimator.SetTrigger("Destroy");
        DestroyEffectRoot?.Active = true;
        if (m_secondChain is { } second)
        {
            Tweens.After(delayBeforeNextChain, () =>
            {
                if (second.Exists() && second.ChainAnimator.IsReady)
                {
                    second.Destroy(0);
                }
            }).Id(this);
        }
    }

    /// <summary>The links keep their size, however long the chain is.</summary>
    private static void Lay(SpriteRenderer chain, float angle, float length)
    {
        // For 2 by 2 the length is about 0.99, so 4.67 links of 60 make 280. Scale and tiles get
        // the same number, one tile for each unit of scale, so no link is stretched.
        float links = length * LinksOfShortest;
        (float sin, float cos) = MathF.SinCos(angle * MathF.PI / 180);
        SceneObject thing = chain.Host;
        // The sprite is placed by its middle, half its length from the start along the turned y
        // axis.
        thing.LocalPosition = new Vector3(-sin, cos, 0) * (links * LengthOfLink / 2);
        thing.Rotation = new Vector3(0, 0, angle);
        thing.Scale = new Vector3(1, links, 1);
        chain.Tiles = new Vector2(1, links);
    }

    private ChainViewController MakeSecond(SceneObject template)
    {
        SceneObject second = template.Copy(Host);
        second.Active = true;
        ChainViewController chain = second.GetComponent<ChainViewController>()!;
        // A copy that kept the flag would make a second chain of its own in Init, and that one
        // another.
        chain.IsDoubleChain = false;
        return chain;
    }

    private static float Between(float from, float to, float share) => from + ((to - from) * Math.Clamp(share, 0, 1));
}

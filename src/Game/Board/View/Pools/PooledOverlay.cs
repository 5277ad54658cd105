namespace TavinWendle;

/// <summary>A light or shadow that is laid over or under a piece for a moment, and comes from a pool.</summary>
public abstract class PooledOverlay : Component, IPoolItem
{
    public void FastDestroy() => Pool.GiveBack(Host);

    public virtual void OnFastInstantiate() { }

    public virtual void OnFastDestroy() { }

    private protected static T Take<T>(string path) where T : PooledOverlay =>
        Pool.Of(ResourcesManager.Instance.Load<SceneObject>(path)!).Take().GetComponent<T>()!;
}

/// <summary>A glow over a piece that merges.</summary>
public sealed class VazaOverlay : PooledOverlay
{
    public const string PREFAB_PATH = "GameBoard/VazaOverlay";

    private const float Strength = 112f / 255;

    public static VazaOverlay FastInstantiate() => Take<VazaOverlay>(PREFAB_PATH);

    public override void OnFastInstantiate() => GetComponent<SpriteRenderer>().SetAlpha(Strength);

    /// <summary>Whatever it was about to do, the next piece doesn't want it.</summary>
    public override void OnFastDestroy() => Tweens.Kill(GetComponent<SpriteRenderer>()!);
}

/// <summary>Rays behind a piece that moves to the inventory.</summary>
public sealed class RaysHost : PooledOverlay
{
    public const string PREFAB_PATH = "GameBoard/RaysHost";

    public IReadOnlyList<SpriteRenderer> Renders { get; private set; } = [];

    public static RaysHost FastInstantiate() => Take<RaysHost>(PREFAB_PATH);

    public void AnimationRays(bool enable, float duration)
    {
        foreach (SpriteRenderer render in Renders)
        {
            Tweens.Kill(render);
            render.FadeTo(enable ? 1 : 0, duration);
        }
    }

    public override void OnFastInstantiate() => AnimationRays(false, 0);

    public override void OnFastDestroy() => AnimationRays(false, 0);

    protected override void OnCreated()
    {
        Renders = Host.FindAll<SpriteRenderer>(inactive: true);
        AnimationRays(false, 0);
    }
}

/// <summary>The shadow under a piece that moves to the inventory.</summary>
public sealed class SpriteShadow : PooledOverlay
{
    public const string PREFAB_PATH = "GameBoard/SpriteShadowHost";

    private float m_maxAlpha;

    public SpriteRenderer? Shadow { get; private set; }

    public static SpriteShadow FastInstantiate() => Take<SpriteShadow>(PREFAB_PATH);

    public void Animation(bool enable, float duration)
    {
        if (Shadow is not null)
        {
            Tweens.Kill(Shadow);
            Shadow.FadeTo(enable ? m_maxAlpha : 0, duration);
        }
    }

    public override void OnFastInstantiate() => Animation(false, 0);

    public override void OnFastDestroy() => Animation(false, 0);

    protected override void OnCreated()
    {
        Shadow = Host.Find<SpriteRenderer>(inactive: true);
        m_maxAlpha = Shadow.GetAlpha();
        Animation(false, 0);
    }
}

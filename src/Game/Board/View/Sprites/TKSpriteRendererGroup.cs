namespace TavinWendle;

/// <summary>Fades everything that is drawn below its object as one, or draws it in another way and back.</summary>
public class TKSpriteRendererGroup : Component
{
    private const float NoticedDifference = 0.0001f;

    private readonly Dictionary<Renderer, Look> m_cachedMaterials = [];
    private float m_alpha = 1;
    private float m_lastProcessedAlpha = -1;

    [Doc("Remembers its pictures as soon as it is created.")]
    public bool IsCacheOnStart { get; set; }

    [Doc("An animation changes its alpha.")]
    public bool IsUsedInAnimation { get; set; }

    [Doc("Pictures that are half transparent by nature become as visible as the others.")]
    public bool IsIgnoreDefaultAlpha { get; set; }

    [Doc("Others recolour its pictures, so it writes its alpha in every frame.")]
    public bool ForceUpdateEveryFrame { get; set; }

    [Doc("How much can be seen, 0 to 1.")]
    public float Alpha
    {
        get => m_alpha;
        set
        {
            m_alpha = Math.Clamp(value, 0, 1);
            UpdateAlpha();
        }
    }

    /// <summary>Each picture with the alpha that it has by nature.</summary>
    public Dictionary<Renderer, float> CachedRenderers { get; } = [];

    public bool IsCached { get; private set; }

    public virtual void UpdateAlpha()
    {
        foreach ((Renderer renderer, float natural) in CachedRenderers)
        {
            if (renderer.Exists())
            {
                renderer.Alpha = IsIgnoreDefaultAlpha ? m_alpha : Math.Min(m_alpha, natural);
            }
        }
    }

    /// <summary>Draws all pictures in that look; with a list, only those that now have one of these looks.</summary>
    public virtual void SetCustomMaterial(Look material, IReadOnlyCollection<Look>? insteadOf = null)
    {
        foreach (Renderer renderer in m_cachedMaterials.Keys)
        {
            if (renderer.Exists() && insteadOf?.Contains(renderer.Look) != false)
            {
                renderer.Look = material;
            }
        }
    }

    public virtual void ResetCustomMaterials()
    {
        foreach ((Renderer renderer, Look natural) in m_cachedMaterials)
        {
            if (renderer.Exists())
            {
                renderer.Look = natural;
            }
        }
        IsCached = false;
    }

    /// <summary>Back to how everything was, then looks anew at what there is.</summary>
    public virtual void Reset()
    {
        foreach ((Renderer renderer, float natural) in CachedRenderers)
        {
            if (renderer.Exists())
            {
                renderer.Alpha = natural;
            }
        }
        ResetCustomMaterials();
        Cache();
    }

    public virtual void Cache()
    {
        CachedRenderers.Clear();
        m_cachedMaterials.Clear();
        foreach (Renderer renderer in Host.FindAll<Renderer>(inactive: true))
        {
            CachedRenderers.Add(renderer, renderer.Alpha);
            m_cachedMaterials.Add(renderer, renderer.Look);
        }
        IsCached = true;
    }

    public virtual void ClearCache()
    {
        CachedRenderers.Clear();
        m_cachedMaterials.Clear();
        IsCached = false;
    }

    protected override void OnCreated()
    {
        if (IsCacheOnStart)
        {
            Cache();
        }
    }

    protected override void OnLateFrame()
    {
        if (ForceUpdateEveryFrame || (IsUsedInAnimation && MathF.Abs(m_alpha - m_lastProcessedAlpha) > NoticedDifference))
        {
            m_lastProcessedAlpha = m_alpha;
            UpdateAlpha();
        }
    }
}

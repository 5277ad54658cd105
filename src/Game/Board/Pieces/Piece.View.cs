namespace TavinWendle;

// How the piece is shown: its place in the draw order, its colour, its picture and its size.
public partial class Piece : IPoolItem
{
    private IReadOnlyList<PiecePartRenderer> m_piecePartRenderers = [];
    private SyncOrderLayer? m_syncOrderLayer;
    private TKSpriteRendererGroup? m_spriteRendererGroup;
    private Color m_color = Color.White;

    [Doc("What carries its colour. Without one, the sprite on its own object.")]
    public Renderer? Renderer { get; set; }

    /// <summary>The way from the foot of a piece to its middle.</summary>
    public static Vector3 ToMiddle { get; } = new(0, 52, 0);

    /// <summary>Animations bring the piece back to this size.</summary>
    public Vector3 DefaultScale { get; private set; } = Vector3.One;

    public virtual Color Color
    {
        get => m_color;
        set
        {
            m_color = value;
            foreach (SoulController soul in m_soulsControllers)
            {
                soul.SetAlpha(value.A);
            }
            foreach (PiecePartRenderer part in m_piecePartRenderers)
            {
                part.SetAlpha(value.A);
            }
            Paint(value);
        }
    }

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>All its pictures as one, to fade them or to draw them in another way.</summary>
    public TKSpriteRendererGroup SpriteRendererGroup
    {
        get
        {
            if (m_spriteRendererGroup is null)
            {
                m_spriteRendererGroup = GetComponent<TKSpriteRendererGroup>();
                if (m_spriteRendererGroup is null)
                {
                    m_spriteRendererGroup = Host.Add<TKSpriteRendererGroup>();
                    m_spriteRendererGroup.Cache();
                }
            }
            return m_spriteRendererGroup;
        }
    }

    public Renderer? GetRenderer() => Renderer;

    public virtual void SetDefaultScale(Vector3 scale) => DefaultScale = scale;

    public virtual void SetSortingOrder(int order)
    {
        m_syncOrderLayer?.Order = order;
        foreach (SoulController soul in m_soulsControllers)
        {
            soul.SetOrder(order);
        }
        foreach (PiecePartRenderer part in m_piecePartRenderers)
        {
            part.SetOrder(order);
        }
    }

    public virtual void SetSortingLayer(string layerName)
    {
        m_syncOrderLayer?.Layer = layerName;
        foreach (SoulController soul in m_soulsControllers)
        {
            soul.SetLayer(layerName);
        }
        foreach (PiecePartRenderer part in m_piecePartRenderers)
        {
            part.SetLayer(layerName);
        }
    }

    public virtual int GetSortingOrder() => m_syncOrderLayer?.Order ?? 0;

    public virtual string GetSortingLayer() => m_syncOrderLayer?.Layer ?? Layers.Default;

    public float GetHeight()
    {
        if (CustomHeight <= 0)
        {
            CustomHeight = GetComponent<SpriteRenderer>() is { Sprite: not null } picture ? picture.Bounds.Height : 0;
        }
        return CustomHeight;
    }

    /// <summary>Shows another of its pictures.</summary>
    public void SetSkin(int index)
    {
        if (Skins.Count == 0 || index == CurrentSkinIndex)
        {
            return;
        }
        if (index < 0 || index >= Skins.Count)
        {
            Log.Warning("Piece.SetSkin - index out of bounds");
            return;
        }
        CurrentSkinIndex = index;
        if ((GetComponent<SpriteLoader>() ?? Host.Find<SpriteLoader>(inactive: true)) is { } loader)
        {
            loader.TexturePath = Skins[index];
        }
    }

    /// <summary>Without the effects around it, for small pictures of a board.</summary>
    public void EnablePreviewMode()
    {
        foreach (IPiecePreview part in Host.FindAll<IPiecePreview>())
        {
            part.EnablePreviewMode();
        }
    }

    public virtual void OnFastInstantiate() => SpriteRendererGroup.ResetCustomMaterials();

    public virtual void OnFastDestroy()
    {
        Color = Color.White;
        DefaultScale = Vector3.One;
        DefaultOffset = Vector3.Zero;
        ClearSoulControllers();
        m_spriteRendererGroup?.ResetCustomMaterials();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Renderer ??= GetComponent<SpriteRenderer>();
        m_syncOrderLayer = GetComponent<SyncOrderLayer>();
        m_piecePartRenderers = Host.FindAll<PiecePartRenderer>(inactive: true);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Renderer.SetAlpha(1);
    }

    private protected void Paint(Color color)
    {
        if (Renderer is not null)
        {
            Renderer.Color = color;
        }
    }

    private protected void KeepColor(Color color) => m_color = color;
}

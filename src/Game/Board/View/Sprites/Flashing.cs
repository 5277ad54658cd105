/*
 * Holds small components that change how a picture looks. For flashing,
 * TKColorFlashingGroupAnimation passes its amount to the ColorFlashingImage components it has
 * cached, and each of these hands it to its own drawable in every frame. TKSpriteWithOutline and
 * RandomSprite work on their own.
 */
namespace TavinWendle;

/// <summary>Lets a picture flash in a colour.</summary>
public class ColorFlashingImage : Component
{
    private Drawable? m_picture;

    [Doc("What it flashes in.")]
    public Color FlashColor { get; set; } = Color.White;

    [Doc("Share of the colour, 0 to 1.")]
    public float FlashAmount { get; set; }

    /// <summary>
    /// An Image is preferred to a SpriteRenderer; with neither, OnFrame does nothing.
    /// </summary>
    protected override void OnStarted() => m_picture = (Drawable?)GetComponent<Image>() ?? GetComponent<SpriteRenderer>();

    protected override void OnFrame()
    {
        if (m_picture is not null)
        {
            // Written in each frame, so a changed property shows without a call.
            m_picture.Flash = FlashColor;
            m_picture.White = FlashAmount;
        }
    }
}

/// <summary>Lets everything below its object flash as one.</summary>
public class TKColorFlashingGroupAnimation : Component
{
    private const float NoticedDifference = 0.0001f;

    /// <summary>
    /// Null until Cache has run; until then UpdateAmount reaches no picture.
    /// </summary>
    private IReadOnlyList<ColorFlashingImage>? m_cachedColorFlashing;
    private float m_amount;
    private float m_lastProcessedAmount;

    [Doc("Remembers its pictures when it starts.")]
    public bool IsCacheOnStart { get; set; }

    [Doc("An animation changes its amount.")]
    public bool IsUsedInAnimation { get; set; }

    [Doc("Share of the colour, 0 to 1.")]
    public float Amount
    {
        get => m_amount;
        set
        {
            // Values outside the range are cut, so 1.7 becomes 1.
            m_amount = Math.Clamp(value, 0, 1);
            UpdateAmount();
        }
    }

    public virtual void UpdateAmount()
    {
        foreach (ColorFlashingImage picture in m_cachedColorFlashing ?? [])
        {
            // A cached picture may have been destroyed since.
            if (picture.Exists())
            {
                picture.FlashAmount = m_amount;
            }
        }
    }

    /// <summary>
    /// Has to be called again when pictures are added below the object.
    /// </summary>
    public virtual void Cache() => m_cachedColorFlashing = Host.FindAll<ColorFlashingImage>(inactive: true);

    protected override void OnStarted()
    {
        if (IsCacheOnStart)
        {
            Cache();
        }
    }

    protected override void OnFrame()
    {
        // Compared with the amount last processed, not that of the last frame, so tiny steps add
        // up until they pass the limit.
        if (IsUsedInAnimation && MathF.Abs(m_amount - m_lastProcessedAmount) > NoticedDifference)
        {
            m_lastProcessedAmount = m_amount;
            UpdateAmount();
        }
    }
}

/// <summary>Draws a line around a sprite while it is on.</summary>
public sealed class TKSpriteWithOutline : Component
{
    private const float Width = 3;

    private SpriteRenderer? m_spriteRenderer;

    [Doc("Colour of the line.")]
    public Color Color { get; set; } = Color.White;

    public void UpdateOutline(bool outline)
    {
        if (m_spriteRenderer is not null)
        {
            m_spriteRenderer.Outline = outline ? Width : 0;
            m_spriteRenderer.OutlineColor = Color;
        }
    }

    protected override void OnEnabled()
    {
        // Without a SpriteRenderer the field stays null and UpdateOutline does nothing.
        m_spriteRenderer = GetComponent<SpriteRenderer>();
        UpdateOutline(true);
    }

    /// <summary>
    /// Repeated in each frame so that a change of Color is picked up.
    /// </summary>
    protected override void OnFrame() => UpdateOutline(true);

    protected override void OnDisabled() => UpdateOutline(false);
}

/// <summary>Pictures of which one is shown by chance.</summary>
public sealed class RandomSprite : Component
{
    [Doc("To choose from.")]
    public List<Sprite> Sprites { get; set; } = [];

    /// <summary>
    /// An empty list gives null instead of an index out of range.
    /// </summary>
    public Sprite? GetRandomSprite() => Sprites.Count == 0 ? null : Sprites[RandomUtils.IntRangeRandom(0, Sprites.Count)];
}

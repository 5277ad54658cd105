namespace TavinWendle;

/// <summary>Lets a sparkle wander over the places from which the player can take something.</summary>
public sealed class HighlightRegionItems : Component
{
    private const float SecondsOfSparkle = 3;

    private readonly string m_uniqId = UniqueAnimationId.Get();
    private List<RegionForPiece> m_items = [];
    private RegionForPiece? m_target;

    [Required, Doc("The sparkle.")]
    public SceneObject Particle { get; set; } = null!;

    [Doc("Shortest pause in seconds.")]
    public float MinTime { get; set; }

    [Doc("Longest pause in seconds.")]
    public float MaxTime { get; set; }

    public List<RegionForPiece> Items
    {
        get
        {
            if (m_items.Count == 0 || m_items.Exists(static item => !item.Exists()))
            {
                m_items = [.. Host.FindAll<RegionForPiece>()];
            }
            return m_items;
        }
    }

    public void StartFlashParticle()
    {
        if (!this.Exists())
        {
            return;
        }
        Particle.Active = false;
        Tweens.Kill(m_uniqId);
        InTurn(m_uniqId)
            .Delay(RandomUtils.FloatRange(MinTime, MaxTime))
            .Then(Sparkle)
            .Delay(SecondsOfSparkle)
            .OnEnd(StartFlashParticle);
    }

    protected override void OnStarted() => Later(0, StartFlashParticle);

    protected override void OnFrame()
    {
        if (Particle.Active && m_target is not null && !m_target.IsFreeForHighlight())
        {
            Particle.Active = false;
        }
    }

    private void Sparkle()
    {
        List<RegionForPiece> free = Items.FindAll(static item => item.IsFreeForHighlight());
        if (free.Count > 0)
        {
            m_target = free[RandomUtils.IntRangeRandom(0, free.Count)];
            Particle.Active = true;
            Particle.SetParent(m_target.Host, keepPlace: false);
        }
    }
}

/// <summary>Pulses when a piece is put into the bag.</summary>
public sealed class BulbBag : Component
{
    private bool m_isBulbInProgress;

    public void Bulb()
    {
        if (!m_isBulbInProgress)
        {
            m_isBulbInProgress = true;
            Tweens.Sequence().Then(Host.ScaleTo(1.3f, 0.1f)).Then(Host.ScaleTo(1, 0.2f)).OnEnd(() => m_isBulbInProgress = false);
        }
    }

    protected override void OnCreated() => this.Hear<PlacePieceToBagEvent>(OnPlacePieceToBag);

    private void OnPlacePieceToBag(PlacePieceToBagEvent e) => Bulb();
}

namespace TavinWendle;

/// <summary>What grows in the next fields, which only a wide window shows: shrubs and stones of the land, in loose groups.</summary>
public sealed class SideScenery : Component
{
    /// <summary>The picture behind the board is that much larger than its own units.</summary>
    private static readonly Vector2 s_stretch = new(3, 2.4f);

    /// <summary>Middles of the groups at the right, and their size. The left side is its mirror, a little lower.</summary>
    private static readonly (Vector2 Middle, float Size)[] s_groups =
    [
        (new(208, 196), 1.1f), (new(316, 176), 1.5f), (new(236, 82), 1.3f), (new(346, 44), 1.1f),
        (new(196, -38), 1), (new(304, -66), 1.6f), (new(222, -168), 1.4f), (new(334, -204), 1.2f),
    ];

    /// <summary>How the members of a group stand around its middle.</summary>
    private static readonly (Vector2 Place, float Size)[] s_members = [(new(-16, 14), 0.9f), (new(20, 8), 1.2f), (new(-2, -10), 1.5f), (new(32, -16), 0.7f)];

    private readonly List<SceneObject> m_grown = [];
    private string m_landOfGrown = "";

    [Required, Doc("Is copied for each of them.")]
    public SceneObject Grove { get; set; } = null!;

    /// <summary>Nothing grows before it can be seen.</summary>
    internal string Land
    {
        get;
        set
        {
            field = value;
            if (IsActive)
            {
                Grow();
            }
        }
    } = "";

    protected override void OnEnabled() => Grow();

    private void Grow()
    {
        const float Lower = 26;
        if (Land == m_landOfGrown)
        {
            return;
        }
        m_landOfGrown = Land;
        m_grown.ForEach(static old => old.Destroy());
        m_grown.Clear();
        foreach ((Vector2 middle, float groupSize) in s_groups)
        {
            foreach ((Vector2 place, float size) in s_members)
            {
                Vector2 at = middle + (place * groupSize);
                Vector2 full = new Vector2(size * groupSize) / s_stretch;
                m_grown.Add(Shrubs.Plant(Grove, Land, at, full));
                m_grown.Add(Shrubs.Plant(Grove, Land, new Vector2(-at.X, at.Y - Lower), full with { X = -full.X }));
            }
        }
    }
}

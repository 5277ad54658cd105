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

    [Required, Doc("Is copied for each of them.")]
    public SceneObject Grove { get; set; } = null!;

    public void Init(string land)
    {
        const float Lower = 26;
        string path = $"gameField/beside_{land.ToLowerInvariant()}";
        foreach (SceneObject old in Host.Children.Where(one => one != Grove && one.Name == Grove.Name).ToArray())
        {
            old.Destroy();
        }
        foreach ((Vector2 middle, float groupSize) in s_groups)
        {
            foreach ((Vector2 place, float size) in s_members)
            {
                Vector2 at = middle + (place * groupSize);
                Plant(at, size * groupSize);
                Plant(new Vector2(-at.X, at.Y - Lower), -size * groupSize);
            }
        }

        void Plant(Vector2 place, float size)
        {
            SceneObject grove = Grove.Copy(Host);
            grove.Name = Grove.Name;
            grove.LocalPosition = new Vector3(place, place.Y / 1000);
            grove.Scale = new Vector3(size / s_stretch.X, MathF.Abs(size) / s_stretch.Y, 1);
            grove.GetComponent<SpriteLoader>()!.TexturePath = path;
            grove.Active = true;
        }
    }
}

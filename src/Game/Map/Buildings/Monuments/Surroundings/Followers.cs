/*
 * Four followers that turn the level of their monument into things that are shown or hidden.
 * MonumentFollower calls UpdateView once at the start with animated false, and again after each
 * level-up of the same monument with animated true. The view is worked out from Level every time,
 * so a repeated call does no harm. The fountains alone use the flag, to let new water fade in.
 */
namespace TavinWendle;

/// <summary>The knight on his pedestal makes room for the gallery.</summary>
public sealed class GalleryMonumentBuildingElement : MonumentFollower
{
    /// <summary>
    /// The first level without him: he stands at 0, 1 and 2.
    /// </summary>
    private const int LevelWithoutKnight = 3;

    [Required, Doc("The statue.")]
    public SceneObject KnightMonument { get; set; } = null!;

    protected override SpecialBuildingType Monument => SpecialBuildingType.Gallery;

    public override void UpdateView(bool animated) => KnightMonument.Active = Level < LevelWithoutKnight;
}

/// <summary>The wheel of the mill turns as soon as it is whole.</summary>
public sealed class WaterMillWheelController : MonumentFollower
{
    private const int LevelOfWheel = 3;

    [Required, Doc("The wheel that fell off.")]
    public SceneObject Broken { get; set; } = null!;

    [Required, Doc("The wheel that turns.")]
    public SceneObject Fixed { get; set; } = null!;

    protected override SpecialBuildingType Monument => SpecialBuildingType.WaterMill;

    public override void UpdateView(bool animated)
    {
        Fixed.Active = Level >= LevelOfWheel;
        Broken.Active = !Fixed.Active;
    }
}

/// <summary>Fires warm the builders of the fortress.</summary>
public sealed class FortressFireController : MonumentFollower
{
    private const int LevelOfSmallFire = 3;
    private const int LevelOfLargeFire = 5;

    [Required, Doc("Burns while the second part is built.")]
    public SceneObject Fire2 { get; set; } = null!;

    [Required, Doc("Burns from the fourth part on.")]
    public SceneObject Fire45 { get; set; } = null!;

    protected override SpecialBuildingType Monument => SpecialBuildingType.World6Fortress;

    public override void UpdateView(bool animated)
    {
        // The small fire burns at level 3 alone. At level 4 neither burns, and from 5 on the large
        // one does.
        Fire2.Active = Level == LevelOfSmallFire;
        Fire45.Active = Level >= LevelOfLargeFire;
    }
}

/// <summary>Water comes back to the ancient ruins.</summary>
public sealed class World5AntientRuinsFountainsController : MonumentFollower
{
    private const float UntilWater = 0.5f;

    /// <summary>
    /// The level from which each fountain runs, by its place in Fountains. Fountains beyond the
    /// third are left as they are.
    /// </summary>
    private static readonly int[] s_levels = [2, 6, 6];

    [Required, Doc("In the order in which they begin.")]
    public List<SpriteRenderer> Fountains { get; set; } = [];

    protected override SpecialBuildingType Monument => SpecialBuildingType.World5AncientRuins;

    public override void UpdateView(bool animated)
    {
        for (int i = 0; i < Math.Min(s_levels.Length, Fountains.Count); i++)
        {
            ToggleFountain(i, Level >= s_levels[i], animated);
        }
    }

    public void ToggleFountain(int index, bool visible, bool animated)
    {
        SpriteRenderer fountain = Fountains[index];
        if (!animated || !visible)
        {
            fountain.Host.Active = visible;
            // Hiding also sets alpha to 0, which is where a later fade begins.
            fountain.Alpha = visible ? 1 : 0;
        }
        else if (!fountain.Host.Active)
        {
            // A fountain that is already active is skipped, so a further level-up doesn't start
            // its fade again.
            fountain.Host.Active = true;
            Later(UntilWater, () => fountain.FadeTo(1, 1));
        }
    }
}

/*
 * Keeps the things around the castle in step with its level. UpdateStates compares the part number
 * of each thing with the number of finished parts: a thing may stand once its part number is below
 * the level. Two events drive it. A castle screenshot hides everything and afterwards sets the
 * plain state again, while a castle level-up lets the things of the newest part come late, through
 * Show, which also starts what their SpecialAdditionalItem holds.
 */
namespace TavinWendle;

/// <summary>What belongs to the castle comes with its part: carts, guests, flags.</summary>
public sealed class SpecialAdditinalObjectsController : Component
{
    private const float SecondsAfterBuilding = 3;
    private const float FadeSeconds = 0.35f;

    private SpecialBuildingController? m_buildingController;

    [Required, Doc("The things, each with its part.")]
    public List<SceneObject> Objects { get; set; } = [];

    public void SetActiveObjects(bool val) => Objects.ForEach(thing => thing.Active = val);

    public void UpdateStates(bool isLevelUp)
    {
        // Without a controller the level counts as 0, so things with part 0 or higher are hidden.
        int level = m_buildingController?.GetLevel(SpecialBuildingType.Castle) ?? 0;
        foreach (SceneObject thing in Objects)
        {
            int part = (int)thing.GetComponent<SpecialBuildingElementType>()!.AppliesToElement;
            if (part >= level)
            {
                thing.Active = false;
            }
            else if (!isLevelUp)
            {
                thing.Active = true;
            }
            else if (level == part + 1)
            {
                // On a level-up to 3 this is reached by part 2 alone. Parts 0 and 1 keep the state
                // they had, and part 3 was hidden above.
                Later(SecondsAfterBuilding, () => Show(thing));
            }
        }
    }

    protected override void OnCreated()
    {
        m_buildingController = Host.Find<SpecialBuildingController>();
        this.Hear<SpecialBuildingMakingScreenshot>(e =>
        {
            if (e.Building != SpecialBuildingType.Castle)
            {
                return;
            }
            if (e.ScreenshotState == SpecialScreenshot.Hide)
            {
                SetActiveObjects(false);
            }
            else
            {
                UpdateStates(isLevelUp: false);
            }
        });
        this.Hear<LevelUpSpecialBuildingEvent>(e =>
        {
            if (e.BuildingTypeLevelUp == SpecialBuildingType.Castle)
            {
                UpdateStates(isLevelUp: true);
            }
        });
    }

    private static void Show(SceneObject thing)
    {
        SpecialAdditionalItem? item = thing.GetComponent<SpecialAdditionalItem>();
        item?.ShowHighlight();
        item?.StartParticle();
        thing.Active = true;
        // The thing itself fades if it has no item or the item names no picture. Alpha drops to 0
        // right after activation, so the fade starts from nothing.
        if ((item?.NormalImage ?? thing).GetComponent<SpriteRenderer>() is { } picture)
        {
            picture.Alpha = 0;
            picture.FadeTo(1, FadeSeconds);
        }
    }
}

/// <summary>Celebrates when it comes to the castle.</summary>
public sealed class SpecialAdditionalItem : Component
{
    [Doc("Plays when it comes.")]
    public Animator? Animator { get; set; }

    [Doc("Template of the sparks.")]
    public SceneObject? Particle { get; set; }

    [Doc("They fly from here.")]
    public SceneObject? ParticleEmmiter { get; set; }

    [Doc("The picture that fades in, if it is not its own.")]
    public SceneObject? NormalImage { get; set; }

    public void ShowHighlight() => Animator?.Enabled = true;

    public void StartParticle()
    {
        if (ParticleEmmiter is not null && Particle?.Copy(ParticleEmmiter) is { } sparks)
        {
            sparks.LocalPosition = Vector3.Zero;
        }
    }

    /// <summary>
    /// Held still from the start, so that it doesn't play before ShowHighlight.
    /// </summary>
    protected override void OnCreated() => Animator?.Enabled = false;
}

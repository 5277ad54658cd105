/*
 * Shows and hides things by the level of one monument. The base class finds the controller when it
 * is created, listens for level-ups of its Monument and then calls UpdateState, where each
 * subclass has its own rule for which levels count. A subclass that overrides OnCreated must call
 * the base, or it hears no level-ups. The beams also refresh on BatchEndEvent, while the perfume
 * house and the backlight set their first state in OnStarted.
 */
namespace TavinWendle;

/// <summary>Things that come and go with the parts of a monument.</summary>
public abstract class StageSurroundings : Component
{
    private SpecialBuildingController? m_buildingController;

    protected abstract SpecialBuildingType Monument { get; }

    /// <summary>The part that is built now.</summary>
    protected int Level => m_buildingController?.GetLevel(Monument) ?? 0;

    /// <summary>Whether the monument has parts at all.</summary>
    protected bool HasParts => m_buildingController?.GetMaxBuildingLevel >= 0;

    /// <summary>
    /// The flag is true right after a part was built, and false when the state is merely set again.
    /// </summary>
    public abstract void UpdateState(bool isLevelUp);

    protected override void OnCreated()
    {
        m_buildingController = Host.Find<SpecialBuildingController>();
        this.Hear<LevelUpSpecialBuildingEvent>(e =>
        {
            if (e.BuildingTypeLevelUp == Monument)
            {
                // Level reads from this controller, so it must be replaced before UpdateState
                // runs.
                m_buildingController = e.BuildingController;
                UpdateState(isLevelUp: true);
            }
        });
    }
}

/// <summary>Beams lie about while the castle needs them.</summary>
public sealed class CastleBeamsController : StageSurroundings
{
    private const float UntilShown = 1;

    [Required, Doc("Each with its parts.")]
    public List<SceneObject> CastleBeams { get; set; } = [];

    protected override SpecialBuildingType Monument => SpecialBuildingType.Castle;

    public void SetActiveObjects(bool val) => CastleBeams.ForEach(beam => beam.Active = val);

    public override void UpdateState(bool isLevelUp)
    {
        foreach (SceneObject beam in CastleBeams)
        {
            SpecialBuildingElementType parts = beam.GetComponent<SpecialBuildingElementType>()!;
            // The lower bound counts and the upper doesn't: a beam with parts 2 and 5 may lie
            // there at levels 2, 3 and 4.
            if (Level < (int)parts.AppliesToElement || Level >= (int)parts.DisableToElement)
            {
                beam.Active = false;
            }
            else if (!isLevelUp || !parts.OnlyLevelUp)
            {
                // Either the state is just being restored, or the beam needs no entrance of its
                // own.
                beam.Active = true;
            }
            else if (Level == (int)parts.AppliesToElement + 1)
            {
                // With parts 2 and 5 and OnlyLevelUp, this is reached on the level-up to 3.
                // Level-ups to 2 or 4 leave the beam as it is. The image turns transparent before
                // the wait, so it isn't seen at full strength when the beam becomes active.
                beam.GetComponent<Image>()?.Alpha = 0;
                Later(UntilShown, () =>
                {
                    beam.Active = true;
                    beam.GetComponent<Animator>()?.SetTrigger("Show");
                });
            }
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<BatchEndEvent>(_ => UpdateState(isLevelUp: false));
        this.Hear<SpecialBuildingMakingScreenshot>(e =>
        {
            if (e.Building != Monument)
            {
                return;
            }
            if (e.ScreenshotState == SpecialScreenshot.Show)
            {
                SetActiveObjects(false);
            }
            else
            {
                UpdateState(isLevelUp: false);
            }
        });
    }
}

/// <summary>What belongs to some parts of the perfume house.</summary>
public sealed class PerfumeHousAdditionalElements : StageSurroundings
{
    [Required, Doc("Each with its parts.")]
    public List<SceneObject> ParfumeHousElements { get; set; } = [];

    protected override SpecialBuildingType Monument => SpecialBuildingType.PerfumeHouse;

    public void SetActiveObjects(bool val) => ParfumeHousElements.ForEach(element => element.Active = val);

    public override void UpdateState(bool isLevelUp)
    {
        foreach (SceneObject element in ParfumeHousElements)
        {
            SpecialBuildingElementType parts = element.GetComponent<SpecialBuildingElementType>()!;
            // None as the upper part means that it stays for good. Both bounds lie one level later
            // than for the beams: an element with parts 1 and 3 stands at levels 2 and 3 and is
            // gone at 4.
            bool isGone = parts.DisableToElement != BuildingElementEnum.None && (int)parts.DisableToElement < Level;
            // HasParts is false without a controller, which hides all elements. A level-up gets no
            // special treatment here.
            element.Active = HasParts && (int)parts.AppliesToElement < Level && !isGone;
        }
    }

    protected override void OnStarted() => UpdateState(isLevelUp: false);
}

/// <summary>Shines behind a monument from the moment in which it reached a part until the player leaves.</summary>
public sealed class SpecialBuildingBacklight : StageSurroundings
{
    [Doc("Whose light it is.")]
    public SpecialBuildingType BuildingType { get; set; } = SpecialBuildingType.Castle;

    [Required, Doc("The part that it lights.")]
    public SpecialBuildingElementType ElementType { get; set; } = null!;

    [Required, Doc("The light.")]
    public SceneObject Backlight { get; set; } = null!;

    protected override SpecialBuildingType Monument => BuildingType;

    public void SetActiveObjects(bool val) => Backlight.Active = val;

    public override void UpdateState(bool isLevelUp)
    {
        // A light for part 2 comes on with the level-up to 2. The level-up to 3 puts it out again,
        // as does an update without a level-up.
        bool isReached = isLevelUp && (int)ElementType.AppliesToElement == Level;
        SetActiveObjects(false);
        if (isReached)
        {
            // Switched on through Later and not at once, so a light that was already on goes out
            // first.
            Later(0, () => SetActiveObjects(true));
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<SpecialBuildingMakingScreenshot>(e =>
        {
            if (e.Building == SpecialBuildingType.Castle)
            {
                SetActiveObjects(false);
            }
        });
    }

    /// <summary>
    /// Dark at the start even if the part was reached long ago, since nothing but a level-up lights
    /// it.
    /// </summary>
    protected override void OnStarted() => SetActiveObjects(false);
}

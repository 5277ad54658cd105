/*
 * Takes one part of a monument from building site to standing part. The controller calls Init
 * first and then BuildingElementStartAnimation with the level: the part with that number becomes
 * the site, a lower one moves to the container of standing parts and rests. On a level-up the new
 * site hides itself, raises StartFireworksAndRebuildEvent and is shown by Reveal when the callback
 * of that event runs. A part that comes to rest, or a revealed site with an animator, turns off
 * the pictures of lower parts.
 */
namespace TavinWendle;

/// <summary>A part of a monument: a building site while its price is not paid, and then it stands.</summary>
public class SpecialBuildingElement : Component
{
    private const string Idle = "Idle";
    private const string During = "During";
    private const float SecondsToCoins = 1.5f;

    private SceneObject? m_elementsContainer;
    private SceneObject? m_animationlementsContainer;

    [Doc("Its number.")]
    public BuildingElementEnum BuildingItem { get; set; } = BuildingElementEnum.None;

    [Doc("Knows the triggers \"Idle\" and \"During\". Without one, its own.")]
    public Animator? Animator { get; set; }

    [Doc("Gone as soon as the part is seen.")]
    public CanvasGroup? CanvasGroup { get; set; }

    [Doc("The camera looks there.")]
    public SceneObject? Target { get; set; }

    public BuildingElementEnum BuildingElementType => BuildingItem;

    public SceneObject CameraTarget => Target ?? Host;

    public MapSpawnFireworks? SpawnFireworks => GetComponent<MapSpawnFireworks>();

    public void Init(SceneObject elementsContainer, SceneObject animationElementsContainer)
    {
        m_elementsContainer = elementsContainer;
        m_animationlementsContainer = animationElementsContainer;
    }

    /// <param name="buildingType">The monument.</param>
    /// <param name="currentBuildingLevel">How many parts stand.</param>
    /// <param name="isLevelUp">One was built just now.</param>
    /// <param name="isLastLevelUp">It was the last one.</param>
    public virtual void BuildingElementStartAnimation(SpecialBuildingType buildingType, int currentBuildingLevel, bool isLevelUp, bool isLastLevelUp)
    {
        int number = GetElementNumber();
        // At level 3, part 3 begins as the site and part 2 goes to rest. When the last of five
        // parts is paid, the level is 5 and no part has that number, so isLastLevelUp lets part 4
        // through both conditions.
        if (currentBuildingLevel == number || isLastLevelUp)
        {
            Begin(buildingType, currentBuildingLevel, isLevelUp);
        }
        if ((number < currentBuildingLevel || isLastLevelUp) && Host.Active && Animator is not null)
        {
            Host.SetParent(m_elementsContainer, keepPlace: true);
            ToIdle();
        }
    }

    /// <summary>The part stands, and nothing of it moves.</summary>
    public virtual void ToIdle()
    {
        Animator?.SetTrigger(Idle);
        ReplaceEarlierParts();
    }

    public int GetElementNumber()
    {
        Log.Check(BuildingItem != BuildingElementEnum.None, "m_BuildingItem == None");
        return (int)BuildingItem;
    }

    public void EnableCurrentTower(int castleLevel)
    {
        if (castleLevel == GetElementNumber())
        {
            Host.Active = true;
        }
    }

    protected override void OnCreated() => Animator ??= GetComponent<Animator>();

    protected override void OnStarted() => Log.Check(BuildingItem != BuildingElementEnum.None, "m_BuildingItem == None");

    private void Begin(SpecialBuildingType buildingType, int level, bool isLevelUp)
    {
        if (!isLevelUp)
        {
            Reveal(level, isLevelUp);
            return;
        }
        if (level == GetElementNumber())
        {
            // It waits until the fireworks of the part before it are over.
            Host.Active = false;
        }
        // The number one below names the part just paid, which the controller compares with its
        // old element. At level 3, site 3 asks for the fireworks of part 2 and stays inactive
        // until the callback.
        EventDispatcher.Instance.Raise(new StartFireworksAndRebuildEvent
        {
            BuildingItem = (BuildingElementEnum)(GetElementNumber() - 1), BuildingType = buildingType, CloseCallback = () => Reveal(level, isLevelUp),
        });
        GameSoundManager.PlayBuildObjectEffect();
        // The delay runs from the level-up, not from the end of the fireworks.
        Later(SecondsToCoins, () => EventDispatcher.Instance.Raise(new SpecialBuildingCollectResourceEvent { Building = buildingType }));
    }

    /// <summary>The building site is seen. A part that stands already stays as it is.</summary>
    private void Reveal(int level, bool isLevelUp)
    {
        // As a callback this may run when the part is already destroyed, so that is checked before
        // anything is touched.
        if (!this.Exists())
        {
            return;
        }
        if (isLevelUp)
        {
            EventDispatcher.Instance.Raise(new SpecialBuildingMakeScreenshotEvent());
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = CameraTarget, Animated = true });
        }
        // The last of five parts comes with level 5 and ends here: the screenshot and the camera
        // move are done, and the part itself already stands.
        if (level != GetElementNumber())
        {
            return;
        }
        CanvasGroup?.Alpha = 0;
        EnableCurrentTower(level);
        Log.Check(Animator is not null || BuildingItem == BuildingElementEnum.Element0, $"the part {Host.Name} has no animator");
        if (Animator is not null)
        {
            Host.SetParent(m_animationlementsContainer, keepPlace: true);
            Animator.SetTrigger(During);
            ReplaceEarlierParts();
        }
    }

    /// <summary>A picture shows all that stands by then. What was there before may be wider, so it goes.</summary>
    private void ReplaceEarlierParts()
    {
        IEnumerable<SpecialBuildingElement> earlier = new[] { m_elementsContainer, m_animationlementsContainer }
            .SelectMany(static place => place?.FindAll<SpecialBuildingElement>() ?? [])
            .Where(part => part.BuildingItem < BuildingItem);
        // Only the pictures are switched off; the objects stay. Inactive ones are included, so
        // they do not show up if their object is activated later.
        foreach (SpriteRenderer picture in earlier.SelectMany(static part => part.Host.FindAll<SpriteRenderer>(inactive: true)))
        {
            picture.Enabled = false;
        }
    }
}

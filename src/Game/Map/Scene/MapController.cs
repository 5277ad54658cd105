namespace TavinWendle;

/// <summary>
/// The hub of a map: knows the hero, the camera, the pins and the top panel, and leads the player from one level to the next.
/// </summary>
public sealed partial class MapController : Component
{
    private readonly List<LevelButton> m_buttons = [];

    /// <summary>Of the present map; nothing elsewhere.</summary>
    public static MapController? Instance
    {
        get => RunningGame.Single<Holder>().Controller.OrNone();
        private set => RunningGame.Single<Holder>().Controller = value;
    }

    [Required, Doc("The hero.")]
    public PlayerAvatar PlayerAvatar { get; set; } = null!;

    [Required, Doc("Moves the camera.")]
    public TouchCameraControl TouchCameraControl { get; set; } = null!;

    [Doc("The veil over the land that the hero has not reached.")]
    public SadnessAnimationController? SadnessAnimation { get; set; }

    [Required, Doc("What belongs to houses and monuments hangs here.")]
    public SceneObject BuildingsPanelContainer { get; set; } = null!;

    [Required, Doc("Template of the bubble in which somebody speaks, and in which a reward is taken.")]
    public SceneObject DialogRebuildPrefab { get; set; } = null!;

    [Required, Doc("Template of the interface over the map."), ContentName("uiPrefab")]
    public SceneObject UIPrefab { get; set; } = null!;

    [Required, Doc("The still picture of the map.")]
    public SceneObject Tiles { get; set; } = null!;

    [Required, Doc("Holds the pins.")]
    public SceneObject Levels { get; set; } = null!;

    [Doc("The objects of the story.")]
    public List<SceneObject> Objects { get; set; } = [];

    /// <summary>All pins of the map.</summary>
    public IReadOnlyList<LevelButton> LevelButtons => m_buttons;

    /// <summary>The player was led here because he asked for it, and has not moved the map since.</summary>
    public LevelButton? AskedFor { get; set; }

    /// <summary>The interface over the map.</summary>
    public SceneObject Menu { get; private set; } = null!;

    public MapTopPanelController TopPanelController { get; private set; } = null!;

    public SpecialBuildingController? SpecialBuildingController { get; private set; }

    public SpecialLevelsHighlighter? SpecialLevelsHighlighter { get; private set; }

    public FriendsPositionsController? FriendsPositionsController { get; private set; }

    /// <summary>The piggy bank on the map. Other banks are not kept.</summary>
    public Component? MapPiggy { get; set => field = value as PiggyOnMap; }

    public static LevelButton? GetLevelButton(string? levelId) => Instance?.m_buttons.Find(button => button.Level == levelId);

    /// <summary>Shows an effect for some seconds.</summary>
    public static void ParticleEffectAtPos(SceneObject template, Vector3 at, float seconds)
    {
        SceneObject effect = template.Copy();
        effect.Active = true;
        effect.Position = at;
        effect.Destroy(seconds);
    }

    /// <summary>Somebody appears or vanishes here.</summary>
    public void StartTeleport(Vector3 at)
    {
        const float Seconds = 2;
        ParticleEffectAtPos(ResourcesManager.Instance.Load<SceneObject>("Common/Particles/fx.spawn")!, at, Seconds);
        GameSoundManager.PlayCharAppearEffect();
    }

    protected override void OnCreated()
    {
        Instance = this;
        Subscribe();
        Menu = UIPrefab.Copy(Host);
        TopPanelController = Menu.GetComponent<MapTopPanelController>()!;
        m_buttons.AddRange(Scene.FindAll<LevelButton>());
        Config.MapManager.Instance.Load();
    }

    protected override void OnStarted()
    {
        SpecialBuildingController = Scene.Find<SpecialBuildingController>();
        SpecialLevelsHighlighter = Host.Add<SpecialLevelsHighlighter>();
        Host.Add<MapTapReactions>();
        Host.Add<StoneMarks>();
        Host.Add<ViewAfterStory>();
        BuildingsPanelContainer.Add<PricesInStories>();
        FriendsPositionsController = new SceneObject("[FriendsPositionsController]").Add<FriendsPositionsController>();
        PiggyService.Current?.Create();
        if (PiggyService.Current?.IsFirstPiggyReady == true)
        {
            MapPiggy = null;
        }
    }

    protected override void OnDestroyed() => ReleaseDialogs();

    private void Subscribe()
    {
        this.Hear<ScrollMapToTransformEvent>(OnScrollMapToTransform);
        this.Hear<ScrollMapToPositionEvent>(OnScrollMapToPosition);
        this.Hear<SceneTransitionEndedEvent>(OnSceneTransitionEndedEvent);
        this.Hear<MapBlockerReleasedEvent>(MapBlockerReleased);
        this.Hear<StartFlyResourceToObjectEvent>(OnStartFlyResourceToObjectEvent);
        this.Hear<StartFlyResourceUiToObjectEvent>(OnStartFlyResourceUiToObjectEvent);
        this.Hear<MapZoomToTransformEvent>(OnMapZoomToTransform);
        this.Hear<ToggleMapDialogEvent>(OnToggleMapDialog);
    }

    private sealed class Holder
    {
        public MapController? Controller { get; set; }
    }
}

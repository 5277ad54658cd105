namespace TavinWendle;

/// <summary>One world in the list: its island, its monument as far as it is built, and the way there.</summary>
public sealed class MiniMapItem : Component
{
    private bool m_isUnlocked;

    [Required, Doc("The monument.")] public ImageLoader Icon { get; set; } = null!;
    [Required, Doc("The island.")] public ImageLoader Map { get; set; } = null!;
    [Required, Doc("The sky behind both.")] public Image Sky { get; set; } = null!;
    [Required, Doc("Name of the world.")] public Text MapName { get; set; } = null!;
    [Required, Doc("On the button.")] public Text ButtonLabel { get; set; } = null!;
    [Required, Doc("Says why there is no button.")] public Text LockLabel { get; set; } = null!;
    [Required, Doc("Leads to the world, or fetches it.")] public SceneObject Button { get; set; } = null!;
    [Required, Doc("Seen while the world is locked.")] public SceneObject Lock { get; set; } = null!;
    [Required, Doc("How far the world is fetched.")] public SceneObject Progress { get; set; } = null!;
    [Required, Doc("The event's energy is won there.")] public SceneObject EnergyIcon { get; set; } = null!;
    [Required, Doc("Frame of the chosen world.")] public SceneObject Highlight { get; set; } = null!;
    [Doc("Look of a locked world.")] public Look LockMaterial { get; set; } = Look.Grey;
    [Doc("Size of the chosen world.")] public Vector3 HighlightScale { get; set; } = Vector3.One;

    public Scenes Scene { get; private set; }

    /// <summary>The button inside this entry.</summary>
    public void OnClick() => Host.FindParent<DialogMiniMap>()!.OnClick(this);

    public void Decoration(Scenes scene, bool selected, bool isEnergyHere)
    {
        Scene = scene;
        MapInfo world = MapUtils.GetMapInfo(scene)!;
        m_isUnlocked = world.IsUnlocked();
        int level = Config.UserManager.Instance.GetValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(world.SpecialBuildingType), 0);
        Icon.TexturePath = $"minimap_{$"{world.SpecialBuildingType}".ToLowerInvariant()}_{Math.Max(1, level)}";
        Icon.GetComponent<Image>()!.SetNativeSize();
        Map.TexturePath = $"minimap_island_{world.Index}";
        MapName.Value = Translate(world.LocalizedNameKey);
        if (MapUtils.GetMapInfo(world.Index - 1) is { } before)
        {
            LockLabel.Value = Translate("dialog.miniMap.lock.message").Replace("{0}", Translate(before.LocalizedNameKey), StringComparison.Ordinal);
        }
        Button.Active = m_isUnlocked;
        Lock.Active = !m_isUnlocked;
        EnergyIcon.Active = isEnergyHere && m_isUnlocked;
        Highlight.Active = selected;
        Host.Scale = selected ? HighlightScale : Vector3.One;
        Sky.Look = Map.GetComponent<Image>()!.Look = Icon.GetComponent<Image>()!.Look = m_isUnlocked ? Look.Plain : LockMaterial;
        UpdateButtonLabel();
    }

    protected override void OnFrame()
    {
        Button.Active = !Progress.Active && m_isUnlocked;
        Lock.Active = !Button.Active && !Progress.Active;
    }

    protected override void OnCreated() => this.Hear<CompleteBundleLoadingEvent>(_ => UpdateButtonLabel());

    private void UpdateButtonLabel() =>
        ButtonLabel.Value = Translate($"dialog.miniMap.button.{(BundleLoader.Instance.IsCached(Scene) ? "switch" : "download")}");
}

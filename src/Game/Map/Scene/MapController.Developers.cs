namespace TavinWendle;

// Switches for whoever works on the map.
public sealed partial class MapController
{
    private List<DisableOnStartIfRelease>? m_debugObjects;

    [Doc("Icons that developers send on their way start here.")]
    public SceneObject? StartPosition { get; set; }

    [Doc("Icons that developers send on their way land here.")]
    public SceneObject? EndPosition { get; set; }

    public IReadOnlyList<DisableOnStartIfRelease>? DebugObjects
    {
        get => m_debugObjects;
        set => m_debugObjects = value is null ? null : [.. value];
    }

    public void ShowObjects() => Objects.ForEach(Flip);

    public void ShowLevels() => Flip(Levels);

    public void ShowUI() => Flip(Menu);

    public void ShowFriends() => FriendsPositionsController?.TestAddAvatarsToAllLevels();

    public void ShowTiles() => Flip(Tiles);

    /// <summary>What was hidden is known until it is shown again.</summary>
    public void ToogleDbg(bool isVisible)
    {
        const string Switch = "BtnToogleDbg";
        m_debugObjects ??= [.. Scene.FindAll<DisableOnStartIfRelease>()];
        foreach (DisableOnStartIfRelease thing in m_debugObjects)
        {
            if (!thing.IsIgnoreMapToogleDbg && thing.Host.Name != Switch)
            {
                thing.Host.Active = isVisible;
            }
        }
        m_debugObjects = isVisible ? null : m_debugObjects;
    }

    public void OnResetProgressClick()
    {
        StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate("resetProgress.dialog.title"), Translate("resetProgress.dialog.message"), UserManagerInitializer.ResetAll);
    }

    public void StartChestTestLevel() => ScenesManager.Instance.LoadScene(Scenes.Game, new()
    {
        [GlobalParams.Level] = "26", [GlobalParams.Stage] = "1",
    });

    public void StartFlyResourceDebug()
    {
        const int Stones = 5;
        if (StartPosition is not null && EndPosition is not null)
        {
            StartFlyResourceObjectToUi(StartPosition, EndPosition, [new Price(CurrencyType.SpecialStone, Stones)], null);
        }
    }

    protected override void OnFrame()
    {
        if (DeveloperSwitch.IsOn && Input.IsReleased(KeyCode.S))
        {
            FsmController.Instance.Print();
        }
    }

    private static void Flip(SceneObject thing) => thing.Active = !thing.Active;
}

using static TavinWendle.FsmStateForestVillage;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Otterwold begins without a scene of its own: its first story tells of the arrival.</summary>
public sealed class IntroWorld3 : BasicIntro
{
    public override void StartIntro() => CompleteIntro();
}

/// <summary>In the forest village all are cousins, so nobody may lay the common field. They have waited for a stranger.</summary>
public sealed class ForestVillageLogic : MapCollectObjectLogic;

/// <summary>Tavin walks in, and the camera flies over the land to the great fall.</summary>
[Forces("Hi>PeasantDialog"), Forces("ShowMap>FinalDialog")]
public sealed class ForestVillageGraphics : ObjectGraphics, IMapCollectObjectGraphics
{
    private const int Land = 3;
    private const float FlightSeconds = 3;
    private const float LookSeconds = 1.75f;
    private const float FlightZoom = 700;

    private IDisposable? m_clearView;

    [Required, Doc("Tavin comes from here.")]
    public SceneObject StartTavinAnchor { get; set; } = null!;

    [Required, Doc("He stops here.")]
    public SceneObject FinalTavinAnchor { get; set; } = null!;

    [Required, Doc("The camera flies there and back.")]
    public SceneObject MapZoomInAnchor { get; set; } = null!;

    public void UpdateGraphics(FsmState state, bool isLoading)
    {
        switch (state.To<FsmStateForestVillage>())
        {
            case Hi:
                Hero.FreeMove(StartTavinAnchor, FinalTavinAnchor, static () => Next(PeasantDialog), scrollCameraToStartPoint: true, forceToggleVisibility: true);
                m_clearView = HideTopPanel();
                break;
            case ShowMap:
                Play(ShowLand());
                break;
            case Disabled when !isLoading:
                Hero.Host.Position = FinalTavinAnchor.Position;
                Hero.ToggleVisibility(isVisible: true, animated: true, null, showParticle: false);
                m_clearView?.Dispose();
                TaskService.Current?.SetMainLineTaskByUid(Land, "Raft");
                break;
        }
    }

    private static void FlyTo(SceneObject place) =>
        MapController.Instance!.MoveTo(place.Position, true, FlightSeconds, Ease.InOutSine, null, withZoom: true, FlightZoom);

    private IEnumerable<Wait> ShowLand()
    {
        using (HoldInput())
        {
            FlyTo(MapZoomInAnchor);
            yield return Wait.Seconds(FlightSeconds + LookSeconds);
            FlyTo(FinalTavinAnchor);
            yield return Wait.Seconds(FlightSeconds);
        }
        Hero.Host.Position = FinalTavinAnchor.Position;
        Next(FinalDialog);
    }
}

namespace TavinWendle;

/// <summary>Shows one goal. What counts for it flies here.</summary>
public class MissionView : Component
{
    [Doc("Where the flights land.")]
    public SceneObject? TargetView { get; set; }

    public Mission? CachedMission { get; private set; }

    public virtual void InitView(Mission? mission) => CachedMission = mission;

    public virtual void UpdateView(Mission? mission) => CachedMission = mission;
}

namespace TavinWendle;

/// <summary>Something near a monument that changes with its level.</summary>
public abstract class MonumentFollower : Component
{
    [Doc("The monument. Without one, the one of the map.")]
    public SpecialBuildingController? CurrentBuildingController { get; set; }

    protected abstract SpecialBuildingType Monument { get; }

    /// <summary>How many parts of the monument stand.</summary>
    protected int Level => CurrentBuildingController?.GetLevel(Monument) ?? 0;

    /// <param name="animated">A part was built just now.</param>
    public abstract void UpdateView(bool animated);

    protected override void OnStarted()
    {
        CurrentBuildingController ??= Scene.Find<SpecialBuildingController>();
        this.Hear<LevelUpSpecialBuildingEvent>(e =>
        {
            if (e.BuildingTypeLevelUp == Monument)
            {
                CurrentBuildingController = e.BuildingController;
                UpdateView(animated: true);
            }
        });
        UpdateView(animated: false);
    }
}

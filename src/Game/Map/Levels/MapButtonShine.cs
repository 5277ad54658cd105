namespace TavinWendle;

/// <summary>A glint that wanders over the next pin to play.</summary>
public sealed class MapButtonShine : Component
{
    [Doc("It shows even before the story of the map has begun.")]
    public bool ForceEnableIfIntroNotCompleted { get; set; }

    [Doc("Least and greatest x of the glint.")]
    public List<float> XRandom { get; set; } = [];

    [Doc("Least and greatest y of the glint.")]
    public List<float> YRandom { get; set; } = [];

    /// <summary>Called by its animation between two glints.</summary>
    public void UpdateLocalPosition() => Host.LocalPosition = Host.LocalPosition with
    {
        X = RandomUtils.FloatRange(XRandom[0], XRandom[1]),
        Y = RandomUtils.FloatRange(YRandom[0], YRandom[1]),
    };

    protected override void OnStarted()
    {
        Log.Check(XRandom.Count == 2 && YRandom.Count == 2, "MapButtonShine: a range has two values");
        if (!ForceEnableIfIntroNotCompleted && !Config.UserManager.Instance.GetValue(UMFields.MAP_IS_INTRO_COMPLETED))
        {
            Host.Active = false;
        }
        this.Hear<EnableLevelButtonShineEvent>(OnEnableLevelButtonShine, ListnerPriority.Low);
    }

    private void OnEnableLevelButtonShine(EnableLevelButtonShineEvent e) => Host.Active = e.isEnabled;
}

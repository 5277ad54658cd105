/*
 * Feeds the countdown bar from the first mission with the chosen name, once at the start and again
 * with matching highlight events while it is on.
 */
namespace TavinWendle;

/// <summary>What is still missing of a goal, shown as somebody's strength.</summary>
public class TargetUIObjectHealthBar : TargetUIObjectBuffDuration
{
    [Doc("The kind of goal.")]
    public MissionName MissionName { get; set; }

    [Doc("The picture beside the bar."), IconId]
    public string IconResourceUid { get; set; } = "";

    private static MissionController Goals => GameManager.Instance.MissionController;

    protected virtual void Initialize()
    {
        // Without such a mission the bar and icon stay as they are.
        if (Goals.GetFirstMissionByName(MissionName) is { } mission)
        {
            UpdateIcon(IconResourceUid);
            Init(mission.CurrentValue, mission.TargetValue);
        }
    }

    protected virtual void OnHighlightLevelTargetEvent(HighlightLevelTargetEvent e)
    {
        // Compares only the beginning of the name, so a mission whose name goes on after
        // MissionName updates the bar too.
        if (Goals.GetFirstMissionByName(e.MissionName) is { } mission && mission.Name!.StartsWith($"{MissionName}", StringComparison.Ordinal))
        {
            UpdateProgress(mission.CurrentValue, mission.TargetValue);
        }
    }

    protected override void OnStarted() => Initialize();

    protected override void OnEnabled() => this.HearWhileOn<HighlightLevelTargetEvent>(OnHighlightLevelTargetEvent);
}

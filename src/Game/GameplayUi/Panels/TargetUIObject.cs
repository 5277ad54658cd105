namespace TavinWendle;

/// <summary>Shows one goal above the board.</summary>
public partial class TargetUIObject : Component
{
    [Doc("The goal that it shows.")]
    public MissionName MissionName { get; set; }

    /// <summary>Added to the number that it shows: moves that are granted but still fly.</summary>
    public int MissionManualOffset { get; set; }

    public virtual bool IsMissionCompletedAndAnimationFinished => true;
}

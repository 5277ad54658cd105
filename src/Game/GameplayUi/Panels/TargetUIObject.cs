namespace TavinWendle;

/// <summary>Shows one goal above the board.</summary>
public partial class TargetUIObject : Component
{
    [Doc("The goal that it shows.")]
    public MissionName MissionName { get; set; }

    public virtual bool IsMissionCompletedAndAnimationFinished => true;
}

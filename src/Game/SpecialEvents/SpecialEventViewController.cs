namespace TavinWendle;

/// <summary>Shows the goals of a special event beside the board.</summary>
public partial class SpecialEventViewController : Component
{
    /// <summary>The present goal of the event.</summary>
    public Mission? ActiveMission { get; private set; }

    public virtual void SetPosition(Vector3 position)
    {
    }

    public virtual void Init(SpecialEventDef def, bool isPreview)
    {
    }

    public void ShowMissionIntro()
    {
    }
}

namespace TavinWendle;

/// <summary>The goals of an event level, one after another.</summary>
public partial class SpecialEventDef
{
    public List<Mission> CurrentMissions { get; set; } = [];

    /// <summary>Moves the thing that the event shows beside the board.</summary>
    public Vector2 Pivot { get; set; }

    /// <summary>The goal that the player has reached in this event; none after the last one.</summary>
    public Mission? GetActiveMission(string eventUid) =>
        CurrentMissions.ElementAtOrDefault(Config.UserManager.Instance.GetValue(UMFields.CURRENT_SPECIAL_EVENT_SUBLEVEL(eventUid), 0));
}

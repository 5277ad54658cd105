namespace TavinWendle;

/// <summary>The goals of an event level, one after another.</summary>
public partial class SpecialEventDef
{
    public List<Mission> CurrentMissions { get; set; } = [];

    /// <summary>Moves the thing that the event shows beside the board.</summary>
    public Vector2 Pivot { get; set; }
}

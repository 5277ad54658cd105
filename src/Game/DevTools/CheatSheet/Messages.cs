namespace TavinWendle;

/// <summary>A developer has switched a stage of a level on or off.</summary>
public sealed class CheatSheetLevelToggleClickEvent : GameEvent
{
    public bool T1;
    public bool T2;
    public bool T3;
    public string Level = "";
}

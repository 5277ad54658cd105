namespace TavinWendle;

/// <summary>Lights the pin of a level, or puts it out.</summary>
public sealed class BulbLevelButtonEvent : GameEvent
{
    public string Level = "";
    public int Stage;
    public bool ScrollMapToLevel;
    public bool CancelBulb;
    public bool AnimatedScroll;
}

/// <summary>Somebody wants the top panel of the map gone, or no longer.</summary>
public sealed class MapTopPanelToggleEvent : GameEvent
{
    public bool isShow;
    public required object Who;
    public bool Animated = true;
}

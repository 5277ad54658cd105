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

namespace TavinWendle;

/// <summary>How far a level is played, as its pin shows it: the number of its won stages.</summary>
public enum MapLevelState
{
    NotStarted = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Locked = 4,
}

/// <summary>The pin of a level on the map. A click starts the level.</summary>
public sealed class LevelButton : Component
{
    [Doc("Id of the level, such as 7 or 15-1.")]
    public string Level { get; set; } = "";

    public MapLevelState LevelState { get; set; }

    /// <summary>Takes look and state anew from the progress.</summary>
    public void Init()
    {
    }

    public void Lock()
    {
    }

    public void UpdateImage(MapLevelState levelState, bool pressed, bool refreshText)
    {
    }

    public void StartRepeatAnimtionBulb2()
    {
    }
}

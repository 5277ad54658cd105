namespace TavinWendle;

// A level of the event game that is left in the middle goes on later.
public static partial class LevelUtils
{
    /// <summary>Takes note of the level being played, so that the next saving of the progress keeps it.</summary>
    public static void SaveCurrentLevelProgress(bool isForceSave)
    {
    }

    /// <summary>Writes what was noted into the progress.</summary>
    public static void SaveCurrentLevelProgressInternal()
    {
    }
}

namespace TavinWendle;

public static class LevelUtils
{
    /// <summary>Takes note of the level being played, so that the next saving of the progress keeps it.</summary>
    public static void SaveCurrentLevelProgress(bool isForceSave)
    {
    }

    /// <summary>Writes what was noted into the progress.</summary>
    public static void SaveCurrentLevelProgressInternal()
    {
    }

    /// <summary>Whether the first level stands so to the second.</summary>
    public static bool CompareLevelsPositions(string firstLevelId, string secondLevelId, LevelComparsionResult relation) => false;
}

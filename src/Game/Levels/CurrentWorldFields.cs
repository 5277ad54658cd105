/*
 * Builds the keys under which progress is kept for one world, for example Levels/World_2/Flowers.
 */
using Config;

namespace TavinWendle;

/// <summary>Values of the progress that belong to the world that the player is in.</summary>
public static class CurrentWorldFields
{
    /// <summary>
    /// Asked anew for each key, but the key then holds the finished path. One made before a change
    /// of world still points to the old world.
    /// </summary>
    private static string CurrentWorld => LevelsController.Instance.CurrentWorldName;

    extension(UMFields)
    {
        public static Key<string> CURRENT_MAP_AVATAR_POSITION() => new($"Levels/{CurrentWorld}/AvatarPosition");

        public static Key<Container> CURRENT_MAP_FLOWERS() => new($"Levels/{CurrentWorld}/Flowers");

        public static Key<Container> CURRENT_MAP_BUILDINGS() => new($"Levels/{CurrentWorld}/Buildings");

        public static Key<bool> CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL() => new($"Levels/{CurrentWorld}/SpecialBuildingTutorial", false);

        public static Key<string> CURRENT_MAP_LEVEL_PROGRESS(string levelId) => new($"Levels/{CurrentWorld}/Progress/{levelId}");
    }
}

namespace TavinWendle.Engine;

/// <summary>The layers of the one draw order, from back to front. Names compare without case.</summary>
public static class Layers
{
    public const string Default = "Default";

    /// <summary>Sprites on this layer that hang under no canvas keep their size on the screen, however far the camera is zoomed.</summary>
    private const string Steady = "Dialogs";

    private static readonly string[] s_names = [Default, "Building", "UI", "Quests", "Hud", Steady];
    private static readonly Dictionary<string, int> s_places = s_names.Index().ToDictionary(static layer => layer.Item, static layer => layer.Index, StringComparer.OrdinalIgnoreCase);

    public static IReadOnlyList<string> Names => s_names;

    internal static int IndexOf(string name)
    {
        if (s_places.TryGetValue(name, out int place))
        {
            return place;
        }
        Log.Once(LogLevel.Error, $"there is no layer \"{name}\"; it counts as \"{Default}\"");
        return 0;
    }

    internal static bool IsSteady(int layer) => layer == s_places[Steady];
}

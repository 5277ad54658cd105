namespace TavinWendle.Engine;

/// <summary>The layers of the one draw order, from back to front. Names compare without case.</summary>
public static class Layers
{
    public const string Default = "Default";

    private static LayerTable Table => RunningGame.Single<LayerTable>();

    public static IReadOnlyList<string> Names => Table.Names;

    /// <summary>
    /// Replaces the table. Sprites on the steady layer that hang under no canvas keep their size on the screen,
    /// however far the camera is zoomed.
    /// </summary>
    public static void Set(IReadOnlyList<string> names, string? steady = null) => Table.Set(names, steady);

    internal static int IndexOf(string name) => Table.IndexOf(name);

    internal static bool IsSteady(int layer) => Table.Steady == layer;
}

internal sealed class LayerTable
{
    private readonly Dictionary<string, int> m_places = new(StringComparer.OrdinalIgnoreCase);

    public LayerTable() => Set([Layers.Default, "Building", "UI", "Quests", "Hud", "Dialogs"], "Dialogs");

    public IReadOnlyList<string> Names { get; private set; } = [];
    public int Steady { get; private set; } = -1;

    public void Set(IReadOnlyList<string> names, string? steady)
    {
        Names = [.. names];
        m_places.Clear();
        for (int i = 0; i < names.Count; i++)
        {
            m_places[names[i]] = i;
        }
        Steady = steady is null ? -1 : m_places.GetValueOrDefault(steady, -1);
    }

    public int IndexOf(string name)
    {
        if (m_places.TryGetValue(name, out int place))
        {
            return place;
        }
        Log.Once(LogLevel.Error, $"there is no layer \"{name}\"; it counts as \"{Layers.Default}\"");
        return m_places.GetValueOrDefault(Layers.Default);
    }
}

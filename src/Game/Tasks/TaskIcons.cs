using System.Globalization;

namespace TavinWendle;

/// <summary>Pieces and monuments look different in each land, and so do their tasks.</summary>
public static class TaskIcons
{
    private const string WorldMark = "@WORLD_INDEX@";

    public static string Of(BaseTask task, int worldIndex) =>
        (task.Icon ?? "").Replace(WorldMark, worldIndex.ToString(CultureInfo.InvariantCulture));
}

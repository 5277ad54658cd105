/*
 * Shows where stones can be spent on a house, or earned if no house is affordable. The static list
 * of houses still open to rebuilding feeds both CanHighlight and ShowNearest, and the conditions
 * for building tasks count it too. ShowNearest needs no task, but the map and its hero must exist.
 */
namespace TavinWendle;

/// <summary>The nearest house for which the stones suffice, or the levels that give stones.</summary>
public sealed class TaskHighlightBuildings : ITaskHighlight
{
    private const float ArrowSeconds = 1.5f;

    public int Priority => TaskHighlightTools.General;

    /// <summary>Houses that can be rebuilt for stones, now or later.</summary>
    public static List<BuildingController> GetListOfUnlockedAndNotRebuildedBuildings() => Config.MapManager.Instance.Buildings.FindAll(
        static house => house.Exists() && house.Desc is { State: > 0, LevelsElements: [_, { CurrencyType: CurrencyType.SpecialStone }, ..] } && !house.Desc.IsLastState());

    public bool IsCompatibleWithTask(BaseTask task) => task.GetTaskType() == TaskType.BUILDING_REBUILD;

    public void Highlight(BaseTask task) => ShowNearest();

    public static void ShowNearest()
    {
        MapController map = MapController.Instance!;
        int stones = CurrencyHelper.GetResourceAmount(CurrencyType.SpecialStone);
        Vector3 hero = map.PlayerAvatar.Host.Position;
        // Price is filtered before distance: with 5 stones, a far house for 4 beats a near one for
        // 8. Depth is left out of the distance. MinBy gives null for an empty list, which leads to
        // the levels instead.
        BuildingController? nearest = GetListOfUnlockedAndNotRebuildedBuildings().FindAll(house => house.Desc.GetBuildingLevel().CurrencyAmount <= stones)
            .MinBy(house => Vector2.Distance(new Vector2(house.Host.Position.X, house.Host.Position.Y), new Vector2(hero.X, hero.Y)));
        if (nearest is null)
        {
            map.SpecialLevelsHighlighter?.Highlight(CurrencyType.SpecialStone);
            return;
        }
        TaskHighlightTools.ScrollTo(nearest.Host, TaskHighlightTools.SecondsToThing);
        // A house without a panel is still scrolled to, but gets no arrow.
        if (nearest.BuildingPanel is { } panel)
        {
            TaskHighlightTools.PointAt(panel.ButtonBuild.Host, new Vector3(0, 50, 0), turn: -180, ArrowSeconds);
        }
    }

    /// <summary>
    /// True even when the stones suffice for no house, because the levels that give them can then
    /// be shown.
    /// </summary>
    public bool CanHighlight(BaseTask task) => GetListOfUnlockedAndNotRebuildedBuildings().Count > 0;
}

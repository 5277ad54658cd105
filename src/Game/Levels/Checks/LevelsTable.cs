/*
 * Loads the levels in ordinal order of their names, describes each and writes one table per world,
 * keyed by the table's name.
 */
namespace TavinWendle;

/// <summary>Lists for the map what each level pays and how hard it is.</summary>
public sealed class LevelsTable : IContentTable
{
    public IEnumerable<KeyValuePair<string, string>> Write(CheckedContent content)
    {
        // Starts from the map's worlds, so one without levels still gets a table. Levels whose
        // world is not among them are passed over below.
        Dictionary<int, List<LevelMedaData>> worlds = MapUtils.GetMapInfos().ToDictionary(static world => world.Index, static _ => new List<LevelMedaData>());
        foreach (CheckedData file in content.Levels.OrderBy(static file => file.Name, StringComparer.Ordinal))
        {
            GameManager.Reset();
            if (worlds.TryGetValue(new LevelDefComparable(file.Name).World, out List<LevelMedaData>? levels))
            {
                levels.Add(LevelsMeta.Describe(LevelConfig.Load(file.Name, file.Stored)));
            }
        }
        return worlds.Select(static world => KeyValuePair.Create(LevelsMeta.GetTableName(world.Key), LevelsMeta.Write(world.Value)));
    }
}

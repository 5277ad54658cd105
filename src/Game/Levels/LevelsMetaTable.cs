namespace TavinWendle;

/// <summary>Lists the levels of each world, so that the map knows what they pay without reading them.</summary>
public sealed class LevelsMetaTable : IContentTable
{
    private const int Worlds = 7;

    public IEnumerable<KeyValuePair<string, string>> Write(CheckedContent content)
    {
        ILookup<int, LevelMedaData> levels = content.Levels.ToLookup(
            static file => new LevelDefComparable(file.Name).World,
            static file => LevelsMeta.Describe(LevelConfig.Load(file.Name, file.Stored)));
        return Enumerable.Range(0, Worlds + 1).Select(world =>
            KeyValuePair.Create(LevelsMeta.GetTableName(world), LevelsMeta.Write([.. levels[world]])));
    }
}

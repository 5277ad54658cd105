/*
 * Keeps a list of levels for each world, with their rewards, complexity and type, merged from two
 * tables. LoadLevelMetaDataForWorldFromCache reads the program's table, lays the encrypted one
 * from the updates folder over it and remembers the result.
 * ParseLevelMetaAndGenerateConfigForUpdate makes that second table from the level files in the
 * same folder. A list that is already cached doesn't see a new table until ClearCache, so the
 * tables have to be made before a world is first asked for.
 */
using System.Text.Json;
using Config;

namespace TavinWendle;

/// <summary>
/// What is known of all levels of a world without reading their files. A content update brings newer entries along.
/// </summary>
public static class LevelsMeta
{
    /// <summary>
    /// GetUpdatePath ends with this and IsUpdatedTable looks for it, so a table that is written is
    /// also recognised.
    /// </summary>
    private const string UpdatedTable = ".metadata.bytes";

    private static readonly JsonSerializerOptions s_options = new(Json.Options) { WriteIndented = true };

    private static Cache Cached => RunningGame.Single<Cache>();

    /// <summary>The same list for all who ask.</summary>
    public static List<LevelMedaData> LoadLevelMetaDataForWorldFromCache(int worldIndex)
    {
        if (!Cached.Worlds.TryGetValue(worldIndex, out List<LevelMedaData>? levels))
        {
            // An empty list, left when no table could be read, is cached as well and isn't loaded
            // again until ClearCache.
            levels = LoadLevelMetaDataForWorld(worldIndex);
            Cached.Worlds.Add(worldIndex, levels);
        }
        return levels;
    }

    public static void ClearCache() => RunningGame.ForgetSingle<Cache>();

    /// <summary>Lists the levels that content updates have brought.</summary>
    public static void ParseLevelMetaAndGenerateConfigForUpdate()
    {
        // The tables lie in the same folder, but a name such as "levels.world.3.metadata.bytes"
        // has no "Level_" and doesn't match.
        IReadOnlyList<string> files = Files.AllNames(ConfigsCache.UpdatesFolder, "Level_*_*.bytes");
        if (files.Count == 0)
        {
            return;
        }
        Dictionary<int, List<LevelMedaData>> worlds = [];
        foreach (string file in files)
        {
            ConfigHandler config = new(encoded: true, AutoSaveMode.Disabled);
            string name = Path.GetFileNameWithoutExtension(file);
            if (!config.LoadFromString(Files.ReadText($"{ConfigsCache.UpdatesFolder}/{file}")!))
            {
                // Thrown before the second loop has written anything, so one broken level leaves
                // the tables as they were.
                throw new InvalidDataException($"the level {file} of an update can't be read");
            }
            int world = new LevelDefComparable(name).World;
            if (!worlds.TryGetValue(world, out List<LevelMedaData>? levels))
            {
                worlds.Add(world, levels = []);
            }
            levels.Add(Describe(LevelConfig.Load(config, name)));
        }
        // A world without updated levels isn't in here, and a table written for it earlier stays.
        foreach ((int world, List<LevelMedaData> levels) in worlds)
        {
            Files.WriteText(GetUpdatePath(world), CipherUtility.Encrypt(Write(levels)));
        }
    }

    /// <summary>Whether a file among the updates is such a list.</summary>
    public static bool IsUpdatedTable(string name) => name.EndsWith(UpdatedTable, StringComparison.Ordinal);

    public static LevelMedaData Describe(LevelConfig level) => new()
    {
        LevelName = level.FilePath,
        Complexity = level.Complexity,
        Rewards = level.Rewards,
        LevelType = level.LevelType,
    };

    /// <summary>The name of the table that the program brings along.</summary>
    public static string GetTableName(int worldIndex) => $"levels/levels.world.{worldIndex}.metadata";

    public static string Write(List<LevelMedaData> levels) => JsonSerializer.Serialize(levels.ConvertAll(static level => new StoredLevel(
        level.Rewards, level.Complexity, level.LevelName, level.LevelType)), s_options);

    private static List<LevelMedaData> Read(List<StoredLevel> levels) => levels.ConvertAll(static level => new LevelMedaData
    {
        Rewards = level.Rewards,
        Complexity = level.Complexity,
        LevelName = level.LevelName,
        LevelType = level.LevelType,
    });

    private static List<LevelMedaData> LoadLevelMetaDataForWorld(int worldIndex)
    {
        List<LevelMedaData> levels = [];
        // The callback fills levels, which is used right after, so this counts on LoadData calling
        // back before it returns.
        new ResourceConfigDataMapper<List<StoredLevel>>(GetTableName(worldIndex), isUseEncripting: false).LoadData((stored, error) =>
        {
            if (stored is null)
            {
                Log.Error($"the levels of world {worldIndex} are not listed: {error}");
                return;
            }
            levels = Read(stored);
        });
        string path = GetUpdatePath(worldIndex);
        try
        {
            if (Files.ReadText(path) is not { } update)
            {
                return levels;
            }
            // Read to the end before levels is touched, so a broken update leaves the program's
            // list whole. A null from Json.Read makes Read throw the NullReferenceException that
            // is caught below.
            List<LevelMedaData> newer = Read(Json.Read<List<StoredLevel>>(CipherUtility.Decrypt(update))!);
            HashSet<string> replaced = [.. newer.Select(static level => level.LevelName)];
            // Entries are matched by exact name, and the newer ones go to the end: A, B, C updated
            // with B and D gives A, C, B, D.
            levels.RemoveAll(level => replaced.Contains(level.LevelName));
            levels.AddRange(newer);
        }
        catch (Exception error) when (error is IOException or JsonException or ArgumentException or NullReferenceException)
        {
            Log.Warning($"LevelsMeta: LoadLevelMetaDataForWorld: Error when tried to load meta from Updates dir: {error.Message}\n{error.StackTrace}");
        }
        return levels;
    }

    private static string GetUpdatePath(int worldIndex) => $"{ConfigsCache.UpdatesFolder}/levels.world.{worldIndex}{UpdatedTable}";

    private sealed record StoredLevel(List<Price> Rewards, int Complexity, string LevelName, LevelType LevelType);

    private sealed class Cache : IRemembersProgress
    {
        public Dictionary<int, List<LevelMedaData>> Worlds { get; } = [];

        public void Forget() => ClearCache();
    }
}

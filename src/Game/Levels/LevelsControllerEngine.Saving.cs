/*
 * Builds the levels of a world and keeps their progress as text. Load creates the levels, sets up
 * a first start if nothing is saved, and then lets ReadLines fill in flags and numbers from the
 * four lines. SaveLevels goes the other way and writes all four from the levels in memory. The
 * levels must exist before the lines are read, because ReadEntries drops entries whose level is
 * not in Levels.
 */
using System.Globalization;
using System.Text;
using Config;

namespace TavinWendle;

// Progress is kept in four lines of text, with one entry for each level: "7:2 " means that two stages of level 7 are won.
public abstract partial class LevelsControllerEngine
{
    private const string NoAvatar = "NONE";

    public void Load(LevelsControllerConfig config)
    {
        m_config = config;
        if (!config.DoNotClearLoadedLevels)
        {
            // CreateLevelsData adds by id and would throw on levels left from an earlier load.
            m_levels = [];
            SideQuests.Clear();
            LevelUtils.CreateLevelsData(m_levels, LoadMainLine());
            LoadSideQuests(SideQuests);
        }
        if (UserManager.Instance.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), NoAvatar) == NoAvatar)
        {
            UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), GetFirstLevelIndex);
        }
        // Progress in either line prevents a fresh start. Without AllowInit, ReadLines still opens
        // the first level when nothing is saved, but that is not written.
        if (config.AllowInit && ReadLine("Unlocked").Length == 0 && ReadLine("StageCompleted").Length == 0)
        {
            GetFirstLevel().IsUnlocked = true;
            SaveLevels();
        }
        ReadLines();
    }

    /// <summary>Makes one level of another world playable, for developers.</summary>
    public void LoadDebugLevel(LevelDefComparable def)
    {
        const int Stages = 3;
        Levels.Clear();
        SideQuests.Clear();
        LevelData level = new(def);
        level.Stages.AddRange(Enumerable.Range(1, Stages).Select(static stage => new StageData { Stage = stage }));
        Levels.Add(level.Id, level);
        // Keeps Load from replacing the single level by those of the world. The flag stays set on
        // this config, which an earlier Load must have supplied.
        m_config!.DoNotClearLoadedLevels = true;
        Load(m_config);
    }

    /// <summary>Values by level from a saved line such as "1:1 2:3".</summary>
    public static Dictionary<string, string> ParseSavedLine(string line)
    {
        // Stricter than ReadEntries: a malformed entry throws, and so does a level listed twice.
        Dictionary<string, string> values = [];
        foreach (string entry in line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = entry.Split(':');
            if (parts.Length != 2)
            {
                throw new FormatException("Can't parse Levels save config line");
            }
            values.Add(parts[0], parts[1]);
        }
        return values;
    }

    /// <summary>
    /// One level cannot be written alone, as each line holds all levels.
    /// </summary>
    public void SaveLevel(string levelId) => SaveLevels();

    private void ReadLines()
    {
        Dictionary<string, string> unlocked = ReadEntries("Unlocked");
        Dictionary<string, string> completed = ReadEntries("StageCompleted");
        Dictionary<string, string> attempts = ReadEntries("StageAttempts");
        Dictionary<string, string> scores = ReadEntries("StageScore");
        // Looks at the saved text and not at the flags, so the order in which the levels are
        // filled does not matter.
        bool IsWon(LevelData level) => ParseInt(completed.GetValueOrDefault(level.Id, "")) > 0;
        foreach (LevelData level in Levels.Values)
        {
            level.IsUnlocked = unlocked.GetValueOrDefault(level.Id) switch
            {
                "1" => true,
                "0" => false,
                // Nothing readable is known: what was won opens itself and the next one.
                _ => level == GetFirstLevel() || IsWon(level) || (level.Prev is { } before && IsWon(before)),
            };
            // Nobody gets past a level that he hasn't won.
            int least = level.Next is { } next && unlocked.GetValueOrDefault(next.Id) == "1" && !int.TryParse(completed.GetValueOrDefault(level.Id), out _) ? 1 : 0;
            // If level 2 is saved as unlocked and level 1 before it has no readable count, level 1
            // is opened and its first stage counts as won. A readable "1:0" adds no such win.
            level.IsUnlocked |= least > 0;
            int completedCount = Math.Max(least, ParseInt(completed.GetValueOrDefault(level.Id, "0")));
            int[] tried = ReadNumbers(attempts, level);
            int[] scored = ReadNumbers(scores, level);
            foreach (StageData stage in level.Stages)
            {
                stage.IsCompleted = stage.Stage <= completedCount;
                // Numbers stand in the order of the stages, so "2-0-1" gives stage 3 one attempt.
                // Stages beyond the end of the list get 0.
                stage.Attempts = tried.ElementAtOrDefault(stage.Stage - 1);
                stage.ScoreRecord = scored.ElementAtOrDefault(stage.Stage - 1);
            }
        }
    }

    /// <summary>A damaged entry costs what it told of its level, and nothing else.</summary>
    private Dictionary<string, string> ReadEntries(string name)
    {
        Dictionary<string, string> values = [];
        foreach (string entry in ReadLine(name).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // An entry needs exactly one colon, a level of this world and no earlier entry for it;
            // of two entries the first counts.
            if (entry.Split(':') is not [var level, var value] || !Levels.ContainsKey(level) || !values.TryAdd(level, value))
            {
                Log.Warning($"\"{entry}\" makes no sense among the levels saved as \"{name}\"");
            }
        }
        return values;
    }

    private void SaveLevels()
    {
        WriteLine("Unlocked", static level => level.IsUnlocked ? "1" : "0");
        // Only the highest won stage is written, so ReadLines takes each stage up to it as won: 2
        // stands for stages 1 and 2.
        WriteLine("StageCompleted", static level => $"{GetLastCompletedStageForLevel(level)}");
        WriteLine("StageAttempts", static level => string.Join('-', level.Stages.Select(static stage => stage.Attempts)));
        WriteLine("StageScore", static level => string.Join('-', level.Stages.Select(static stage => stage.ScoreRecord)));
    }

    private string ReadLine(string name) => Saved.GetValue($"Levels/{CurrentWorldName}/{name}", "");

    private void WriteLine(string name, Func<LevelData, string> describe)
    {
        StringBuilder line = new();
        foreach (LevelData level in Levels.Values)
        {
            line.Append(level.Id).Append(':').Append(describe(level)).Append(' ');
        }
        Saved.SetValue($"Levels/{CurrentWorldName}/{name}", line.ToString());
    }

    private static int[] ReadNumbers(Dictionary<string, string> entries, LevelData level) =>
        Array.ConvertAll(entries.GetValueOrDefault(level.Id, "").Split('-', StringSplitOptions.RemoveEmptyEntries), ParseInt);

    /// <summary>
    /// Unreadable, negative or too large numbers become 0, so a damaged value does not stop the
    /// loading.
    /// </summary>
    private static int ParseInt(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? Math.Max(0, number) : 0;
}

using System.Globalization;

namespace TavinWendle;

/// <summary>
/// A level file by its name: "Level_7_2" is stage 2 of level "7", "Level_w2-3-1_1" the first level of the branch at
/// level 3 of world 2.
/// </summary>
public class LevelDefComparable
{
    public int m_level;
    public int m_sideIndex;
    public int m_stage;
    public string m_levelId = "";
    private readonly int m_world;

    public LevelDefComparable()
    {
    }

    public LevelDefComparable(string text) => ParseLevelName(text, out m_world, out m_level, out m_sideIndex, out m_stage, out m_levelId);

    /// <summary>The number on the main line.</summary>
    public int Level => m_level;

    /// <summary>The place in a side branch, from 1; 0 on the main line.</summary>
    public int SideIndex => m_sideIndex;
    public int Stage => m_stage;
    public string LevelId => m_levelId;
    public int World => m_world;
    public bool IsMain => m_sideIndex == 0;

    public static void ParseLevelName(string input, out int world, out int level, out int sideIndex, out int stage, out string levelId)
    {
        try
        {
            string name = input.ToLowerInvariant().Replace("level_", "").Replace(".xml", "").Replace("levelslibrary/", "").Split('@')[0];
            bool isOfFirstWorld = !name.StartsWith('w');
            world = isOfFirstWorld ? 1 : ParseInt(name.Replace("w", "").Split('-')[0]);
            string[] parts = (isOfFirstWorld ? name : name[$"w{world}-".Length..]).Split('_');
            levelId = isOfFirstWorld ? parts[0] : name.Split('_')[0];
            stage = ParseInt(parts[1]);
            string[] numbers = parts[0].Split('-');
            level = ParseInt(numbers[0]);
            sideIndex = numbers.Length > 1 ? ParseInt(numbers[1]) : 0;
        }
        catch (Exception error)
        {
            throw new FormatException($"Error on ParseLevelName: '{input}': {error.Message}", error);
        }
    }

    private static int ParseInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}

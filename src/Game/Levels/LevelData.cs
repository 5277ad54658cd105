namespace TavinWendle;

/// <summary>One level of a world, and what the player has reached in it.</summary>
public class LevelData(LevelDefComparable def)
{
    private readonly LevelDefComparable m_def = def;
    private int m_world = -1;

    public bool IsUnlocked;

    /// <summary>Numbered from 1 by their order, whatever their files are called.</summary>
    public List<StageData> Stages { get; } = [];

    /// <summary>On the same line: the main line or a side branch.</summary>
    public LevelData? Next { get; set; }
    public LevelData? Prev { get; set; }
    public LevelData? NextInBranch { get; set; }

    public string Id => m_def.LevelId;
    public int LevelNumber => m_def.Level;

    public int World
    {
        get
        {
            if (m_world < 0)
            {
                m_world = LevelUtils.GetWorldFromLevelId(Id);
            }
            return m_world;
        }
    }

    public bool IsMain => m_def.IsMain;
    public bool IsSide => !m_def.IsMain;
    public int StagesCount => Stages.Count;
    public int NestingIndex => IsMain ? 0 : 1;
}

public class StageData
{
    public int Stage { get; set; }
    public bool IsCompleted { get; set; }
    public int Attempts { get; set; }
    public int ScoreRecord { get; set; }
}

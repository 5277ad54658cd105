namespace TavinWendle;

/// <summary>The levels of one world and what the player has reached there.</summary>
public abstract class LevelsControllerEngine
{
    /// <summary>The world's name in the progress, such as "World_1".</summary>
    public abstract string CurrentWorldName { get; }

    /// <summary>Whether this world dresses the piece in a template of its own.</summary>
    public virtual bool IsPieceOverridden(PieceType pieceType) => false;

    /// <summary>How often this stage was tried.</summary>
    public virtual int GetStageAttempts(string levelId, int stage) => 0;

    public virtual void Load(LevelsControllerConfig config)
    {
    }

    public virtual bool IsStageCompleted(string levelId, int stage) => false;

    public virtual string GetLastUnlockedLevelId() => "";

    public virtual void InitRewardsDictionary(bool isInitSpecialEventRewards)
    {
    }

    /// <summary>Values by level from a saved line such as "1:1 2:3".</summary>
    public static Dictionary<string, string> ParseSavedLine(string line)
    {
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
}

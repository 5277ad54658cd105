/*
 * Changes what a player has reached, for play and for the developers' tools. A method finds its
 * level, alters the LevelData and StageData objects in place and then calls SaveLevels, which
 * rewrites the progress of the whole world. LockStage and LockLevel share ClearCompletionFrom,
 * which leaves the saving to them. Tools that act on a whole line walk it with MainLineFrom.
 */
using Tarnwick.Core;

namespace TavinWendle;

// What changes progress: play, and the tools of developers.
public abstract partial class LevelsControllerEngine
{
    private const int MaxStage = 3;

    /// <summary>The stage was won, which unlocks the next level.</summary>
    public void SetStageCompleted(string levelId, int stage, int score)
    {
        LevelData level = Levels[levelId];
        StageData data = GetStageData(level, stage)!;
        // Read before the flag is set, so that winning the same stage again does not advance the
        // tasks.
        bool wasCompleted = data.IsCompleted;
        level.IsUnlocked = true;
        data.IsCompleted = true;
        SaveLevels();
        if (level.Next is { } next)
        {
            // This saves a second time, but only if the next level was still locked.
            UnlockLevel(next.Id);
        }
        if (!wasCompleted && TaskService.Current is { } tasks)
        {
            tasks.UpdateTask("CompleteLevel", 1, null);
            tasks.UpdateTask("CompleteLevelsRow", 1, null);
            tasks.UpdateTask("CompleteStage", 1, stage);
        }
    }

    public void SetStageAttempts(string levelId, int stage, int attempts)
    {
        GetStageData(levelId, stage)!.Attempts = attempts;
        SaveLevels();
    }

    public void UnlockLevel(string levelId)
    {
        LevelData level = Levels[levelId];
        if (!level.IsUnlocked)
        {
            level.IsUnlocked = true;
            SaveLevels();
        }
    }

    /// <summary>Unlocks all levels up to this one and wins those before it.</summary>
    public void UnlockLevel(string levelId, int stage)
    {
        foreach (LevelData level in MainLineFrom(GetFirstLevel(), levelId))
        {
            level.IsUnlocked = true;
            level.Stages[0].IsCompleted |= level.Id != levelId;
        }
        SaveLevels();
    }

    public void LockStage(string levelId, int stage)
    {
        LevelData level = Levels[levelId];
        if (level.IsUnlocked)
        {
            // The level stays unlocked, and attempts and scores are kept.
            ClearCompletionFrom(level, stage);
        }
        SaveLevels();
    }

    public void LockLevel(string levelId)
    {
        ClearCompletionFrom(Levels[levelId], 1);
        Levels[levelId].IsUnlocked = false;
        SaveLevels();
    }

    /// <summary>Forgets all that was reached from this stage on, to the end of the line.</summary>
    public void LockLevelsFrom(string levelId, int stage)
    {
        foreach (LevelData level in MainLineFrom(Levels[levelId], null))
        {
            // The first level keeps the state it had; the later ones are locked.
            level.IsUnlocked &= level.Id == levelId;
            for (int i = stage; i <= level.StagesCount; i++)
            {
                // A fresh StageData drops attempts and score along with the win. The index needs
                // stages numbered from 1 without gaps, and a given stage of at least 1.
                level.Stages[i - 1] = new StageData { Stage = i };
            }
        }
        SaveLevels();
    }

    /// <summary>Puts a level back to the moment in which this stage comes next.</summary>
    public void ResetStageTo(string levelId, int stage)
    {
        if (stage is < 1 or > MaxStage)
        {
            Log.Error($"stage < 1 || stage > 3, LevelsController::ResetStageTo() - levelData = null, levelData = {levelId}stage = {stage}");
        }
        else if (GetLevelById(levelId) is { } level)
        {
            // This works in both directions: for stage 2, stage 1 becomes won while 2 and 3 become
            // unwon.
            level.Stages.ForEach(data => data.IsCompleted = data.Stage < stage);
            SaveLevels();
        }
    }

    public void DebugSetStageNotCompleted(string levelId, int stage)
    {
        Levels[levelId].IsUnlocked = true;
        GetStageData(levelId, stage)!.IsCompleted = false;
        SaveLevels();
    }

    public void CompleteSideQuestDebug(string levelId)
    {
        foreach (LevelData level in MainLineFrom(Levels[levelId], null))
        {
            SetStageCompleted(level.Id, 1, 0);
        }
    }

    public void CompleteAllLevelsAndAllStages(bool skipLastStageOfLastLevel)
    {
        foreach (LevelData level in Levels.Values)
        {
            foreach (StageData stage in level.Stages)
            {
                if (!skipLastStageOfLastLevel || level != GetLastLevel() || stage != level.Stages[^1])
                {
                    SetStageCompleted(level.Id, stage.Stage, 0);
                }
            }
        }
    }

    private static void ClearCompletionFrom(LevelData level, int stage) =>
        level.Stages.FindAll(data => data.Stage >= stage).ForEach(static data => data.IsCompleted = false);
}

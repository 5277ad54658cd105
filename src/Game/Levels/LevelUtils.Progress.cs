using Config;

namespace TavinWendle;

// A level of the event game that is left in the middle goes on later.
public static partial class LevelUtils
{
    private static bool IsEventWorld => LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite);

    private static PendingSave Pending => RunningGame.Single<PendingSave>();

    /// <summary>Takes note of the level being played, so that the next saving of the progress keeps it.</summary>
    public static void SaveCurrentLevelProgress(bool isForceSave)
    {
        if (!RunningGame.HasSingle<GameManager>() || !IsEventWorld || GameManager.Instance.IsRestartLevel || !GameManager.Instance.GameBoard.Exists())
        {
            return;
        }
        GameBoard board = GameManager.Instance.GameBoard;
        if ((!isForceSave && board.CurrentStep == board.LastStepWhenLevelSaved) || board.LogicProcessor.IsAheadOfBoard)
        {
            // Half a move would lose the piece that is being laid.
            return;
        }
        board.LastStepWhenLevelSaved = board.CurrentStep;
        Pending.LevelConfigSaveDef = board.Level.LevelConfig.GetSave();
        Pending.LevelPath = board.Level.LevelConfig.FilePath;
        if (isForceSave)
        {
            UserManager.ForceSave();
        }
    }

    /// <summary>What boosters have brought costs nothing to lay. If nothing in the progress changes with that, it is saved by this.</summary>
    public static void SaveLastMove()
    {
        SaveCurrentLevelProgress(isForceSave: false);
        WriteNoted(isSavedSoon: true);
    }

    /// <summary>Writes what was noted into the progress.</summary>
    public static void SaveCurrentLevelProgressInternal() => WriteNoted(isSavedSoon: false);

    /// <summary>The level as its file describes it, or as it was left. A save that does not fit is dropped.</summary>
    public static LevelConfig LoadLevelProgress(string levelPath, int currentStage)
    {
        LevelConfig level = LevelConfig.Load(levelPath);
        if (IsEventWorld
            && UserManager.Instance.GetValue(UMFields.CURRENT_MAP_LEVEL_PROGRESS(levelPath), "") is { Length: > 0 } text
            && LevelSaveJson.Read(text) is { } saved
            && MigrateLevelProgress(saved) is { } save
            && IsOfSameSize(level, save))
        {
            level.ApplySave(save);
        }
        return level;
    }

    /// <summary>Saves of other versions are not used.</summary>
    public static LevelConfigSaveDef? MigrateLevelProgress(LevelConfigSaveDef saveDef)
    {
        if (saveDef.Version is not (1 or LevelConfigSaveDef.ConfigVersion))
        {
            Log.Warning($"migrate level progress from:{saveDef.Version} to:{LevelConfigSaveDef.ConfigVersion}");
        }
        return saveDef.Version == LevelConfigSaveDef.ConfigVersion ? saveDef : null;
    }

    public static void ClearLevelProgress(string levelPath, int currentStage)
    {
        if (IsEventWorld)
        {
            UserManager.Instance.Remove(UMFields.CURRENT_MAP_LEVEL_PROGRESS(levelPath));
        }
    }

    private static void WriteNoted(bool isSavedSoon)
    {
        if (Pending is { LevelConfigSaveDef: { } save, LevelPath: { } path })
        {
            UserManager.Instance.SetValue(UMFields.CURRENT_MAP_LEVEL_PROGRESS(path), LevelSaveJson.Write(save), isSavedSoon);
            RunningGame.ForgetSingle<PendingSave>();
        }
    }

    private static bool IsOfSameSize(LevelConfig level, LevelConfigSaveDef save)
    {
        bool isSame = save.Fields.Zip(level.Fields).All(static pair => IsSame(pair.First, pair.Second))
            && (save.CellModifiers is null || IsSame(save.CellModifiers, level.CellModifiers));
        if (!isSame)
        {
            Log.Warning($"the saved board of {level.FilePath} has another size than the level and is dropped");
        }
        return isSame;
    }

    private static bool IsSame(Array one, Array other) => one.GetLength(0) == other.GetLength(0) && one.GetLength(1) == other.GetLength(1);

    private sealed class PendingSave
    {
        public LevelConfigSaveDef? LevelConfigSaveDef { get; set; }
        public string? LevelPath { get; set; }
    }
}

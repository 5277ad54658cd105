/*
 * Holds the level that a board plays and chooses which of its grids is used. In the game scene
 * OnStarted takes the level from the GameManager; elsewhere it uses the paths set on the
 * component. LoadFromResources and LoadFromData let other code supply a level instead. In each
 * case the LevelConfig must be set before SelectField and UpdateGameboardSettings, which read it.
 */
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Finds out which level the board plays, reads it and gives the board its size.</summary>
public class GameBoardLevel : Component
{
    private const int SeedByLevel = -2;

    private GameBoardSettings? m_gameBoardSettings;

    /// <summary>
    /// Stays null until a level is loaded, in spite of its type; UpdateGameboardSettings allows for
    /// that.
    /// </summary>
    public LevelConfig LevelConfig { get; private set; } = null!;

    [Doc("A level to play in a scene of developers.")]
    public string LevelPath { get; set; } = "";

    [Doc("The same from the library of trial levels.")]
    public string LevelFromLibraryPath { get; set; } = "";

    [Doc("Which of the level's boards is played. In play the attempts decide.")]
    public int FieldIndex { get; set; }

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    /// <summary>Shows a level before it is played. A stage that was won pays nothing.</summary>
    public void LoadFromResources(string path)
    {
        LevelConfig = LevelConfig.Load(path);
        if (Levels.IsStageCompleted(LevelConfig.Id, LevelConfig.Stage))
        {
            // Clears the list in the loaded config itself, so whoever reads LevelConfig afterwards
            // finds no rewards.
            LevelConfig.Rewards.Clear();
        }
        LevelPath = path;
        SelectField();
        UpdateGameboardSettings();
    }

    public void LoadFromData(string path, LevelConfig levelConfig)
    {
        LevelConfig = levelConfig;
        LevelPath = path;
        SelectField();
        UpdateGameboardSettings();
    }

    /// <summary>Each attempt plays the next board of the level. A saved board lies in the first one.</summary>
    public void SelectField()
    {
        if (LevelConfig.LevelConfigSaveDef is not null)
        {
            FieldIndex = 0;
        }
        else if (LevelUtils.GetLevelAndStageFromFileName(LevelConfig.FilePath, out string? id, out int stage) && Levels.IsStageExist(id!, stage))
        {
            // Goes round the boards: from index 0 with 4 attempts and 3 boards it picks 4 % 3 = 1.
            // It adds to the index already there, which is why OnStarted sets that to 0 first.
            FieldIndex = (FieldIndex + Levels.GetStageAttempts(id!, stage)) % LevelConfig.Fields.Count;
        }
    }

    public void UpdateGameboardSettings()
    {
        // Reached when a scene starts with neither path set.
        if (LevelConfig is null)
        {
            return;
        }
        m_gameBoardSettings ??= GetComponent<GameBoardSettings>()!;
        // The first entry stands for all boards; LevelRules.HasUnequalGrids holds the grids of a
        // level to one size.
        m_gameBoardSettings.FieldHeight = LevelConfig.CellPositions[0].Height;
        m_gameBoardSettings.FieldWidth = LevelConfig.CellPositions[0].Width;
    }

    protected override void OnStarted()
    {
        RandomUtils.SetSeed(SeedByLevel);
        if (LevelPath.Length > 0 && LevelFromLibraryPath.Length > 0)
        {
            StandardDialogsFactory.ShowError("Do not specify both 'Level Path' and 'Level From Library Path!");
            throw new InvalidOperationException("GameBoardLevel: Do not specify both m_levelPath && m_levelFromLibraryPath");
        }
        // In the game scene the GameManager decides, and a LevelPath set by hand is overwritten.
        if (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            GameManager course = GameManager.Instance;
            FieldIndex = 0;
            LevelPath = LevelUtils.GetLevelFileName(course.CurrentLevel!.Id, course.CurrentStage);
            LevelConfig = LevelUtils.LoadLevelProgress(LevelPath, course.CurrentStage);
            SelectField();
        }
        else if (LevelPath.Length > 0 || LevelFromLibraryPath.Length > 0)
        {
            // SelectField is not called on this way, so a FieldIndex chosen by hand stays.
            LoadForDevelopers();
        }
        UpdateGameboardSettings();
    }

    private void LoadForDevelopers()
    {
        bool isFromLibrary = LevelFromLibraryPath.Length > 0;
        if (isFromLibrary)
        {
            LevelPath = LevelFromLibraryPath;
            // Trial levels should not count in the statistics. Nothing in this class turns them on
            // again.
            AnalyticsController.Instance.IsEnabled = false;
        }
        // Comes before the GameManager is touched, so a wrong name stops here with its course
        // unchanged.
        LevelDefComparable name = ParseName(LevelPath);
        GameManager course = GameManager.Instance;
        if (LevelUtils.GetLevelAndStageFromFileName(LevelPath, out string? id, out int stage))
        {
            if (!Levels.Levels.ContainsKey(id!))
            {
                // A level that the engine does not know is added first, so that GetLevelById can
                // find it.
                Levels.LoadDebugLevel(name);
            }
            course.CurrentLevel = Levels.GetLevelById(id);
        }
        course.CurrentStage = stage;
        // The folder is put in front for loading alone; LevelPath keeps the bare name, which the
        // parsing above needs.
        LevelConfig = LevelUtils.LoadLevelProgress(isFromLibrary ? $"LevelsLibrary/{LevelPath}" : LevelPath, stage);
    }

    private static LevelDefComparable ParseName(string path)
    {
        try
        {
            return new LevelDefComparable(path);
        }
        catch (FormatException)
        {
            StandardDialogsFactory.ShowError($"Wrong level name: {path}");
            // The dialog tells the developer, and the exception still ends the start, as there is
            // no level to go on with.
            throw;
        }
    }
}

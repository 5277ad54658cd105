/*
 * Checks the order of levels and the player's progress through them: what a file name says about a
 * level's place, which lines and branches a world has, how progress is saved and read back, and
 * how two levels compare. The progress test shares m_progress between several engines. Load makes
 * a new engine over that container, so whatever a later engine knows has come through the saved
 * text.
 */
namespace TavinWendle.Tests.Levels;

public sealed class LevelGraphTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly Config.Container m_progress = new();

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// Folder, extension and the part after @ are ignored, and the id comes out in lower case.
    /// Without a w the world is 1. The number after the last underscore is the stage, and a third
    /// number is the branch: "level_W2-3-1_1" is world 2, level 3, side 1, stage 1.
    /// </summary>
    [Theory]
    [InlineData("Level_7_2.xml", 1, "7", 7, 0, 2)]
    [InlineData("Level_15-1_1.xml", 1, "15-1", 15, 1, 1)]
    [InlineData("level_W2-3-1_1", 2, "w2-3-1", 3, 1, 1)]
    [InlineData("LevelsLibrary/Level_w5-16_1.xml@b", 5, "w5-16", 16, 0, 1)]
    [InlineData("Level_w0-10_1", 0, "w0-10", 10, 0, 1)]
    public void Names_of_files_tell_the_place_of_a_level(string name, int world, string id, int level, int side, int stage)
    {
        LevelDefComparable def = new(name);

        Assert.Equal((world, id, level, side, stage), (def.World, def.LevelId, def.Level, def.SideIndex, def.Stage));
        // A name without a stage is refused.
        Assert.StartsWith("Error on ParseLevelName: 'Level_7'", Assert.Throws<FormatException>(() => new LevelDefComparable("Level_7")).Message);
    }

    /// <summary>Stages of the main line, and branches by their keys.</summary>
    [Theory]
    [InlineData(typeof(EnglandLevelsControllerEngine), 123, "15 17 22 27 33")]
    [InlineData(typeof(FranceLevelsControllerEngine), 123, "w2-3 w2-8 w2-12 w2-16 w2-36")]
    [InlineData(typeof(World3LevelsControllerEngine), 123, "w3-13 w3-27 w3-40")]
    [InlineData(typeof(World4LevelsControllerEngine), 127, "w4-3 w4-21 w4-32")]
    [InlineData(typeof(World5LevelsControllerEngine), 127, "w5-6 w5-30")]
    [InlineData(typeof(World6LevelsControllerEngine), 129, "w6-9 w6-22")]
    [InlineData(typeof(World7LevelsControllerEngine), 123, "w7-4 w7-20 w7-36")]
    [InlineData(typeof(InfiniteLevelsControllerEngine), 11, "")]
    public void Every_world_has_its_lines(Type engine, int stages, string branches)
    {
        LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(engine, false, false);

        Assert.Equal(stages, levels.Levels.Values.Where(level => level.IsMain).Sum(level => level.StagesCount));
        Assert.Equal(branches, string.Join(' ', levels.SideQuests.Keys));
    }

    [Fact]
    public void Progress_is_kept_in_lines_of_text()
    {
        LevelsControllerEngine levels = Load();
        // Loading from an empty container already writes the lines, with level 1 open. Entries are
        // id:value, and attempts have one number per stage, joined by dashes: "1:0-0-0" is a level
        // of three stages.
        Assert.StartsWith("0:0 1:1 2:0 ", Line("Unlocked"));
        Assert.StartsWith("0:0-0 1:0-0-0 ", Line("StageAttempts"));

        levels.SetStageCompleted("1", 1, 100);
        levels.SetStageCompleted("1", 2, 100);
        levels.SetStageAttempts("2", 3, 4);
        // The new engine must find all this in the container. Level 2 is open after two won stages
        // of level 1, although stage 3 there is still to be played.
        levels = Load();

        Assert.Equal((true, true, false), (levels.IsLevelUnlocked("2"), levels.IsStageCompleted("1", 2), levels.IsStageCompleted("1", 3)));
        Assert.Equal((3, 1, 4), (levels.GetStageToPlay("1"), levels.GetStageToPlay("2"), levels.GetStageAttempts("2", 3)));
        Assert.Equal("2", levels.GetLastUnlockedLevelId());
        // Levels of other worlds count as won, but nobody can play them here.
        Assert.Equal((true, false), (levels.IsStageCompleted("w2-5", 1), levels.IsStageUnlocked("w2-5", 1)));

        // Broken entries must neither stop the reading nor open anything: "7:1:2" leaves level 7
        // closed. Level 2 is open although "2:0" follows "2:1", and level 1 counts as won although
        // "two" is no number.
        m_progress.SetValue("Levels/World_1/Unlocked", "1:1 7:1:2 2;1 2:1 2:0 no:1 ");
        m_progress.SetValue("Levels/World_1/StageCompleted", "1:two 2:1");
        levels = Load();
        Assert.Equal((true, true, false), (levels.IsLevelUnlocked("1"), levels.IsLevelUnlocked("2"), levels.IsLevelUnlocked("7")));
        Assert.Equal((true, true), (levels.IsStageCompleted("1", 1), levels.IsStageCompleted("2", 1)));

        // Without a line of open levels, the won stages decide: level 2 is won, so 3 is open and 4
        // is not.
        m_progress.SetValue("Levels/World_1/Unlocked", "");
        levels = Load();
        Assert.Equal((true, true, false), (levels.IsStageCompleted("2", 1), levels.IsLevelUnlocked("3"), levels.IsLevelUnlocked("4")));
    }

    [Theory]
    [InlineData("12", "7", LevelComparsionResult.After)]
    [InlineData("7", "12", LevelComparsionResult.Before)]
    [InlineData("7", "7", LevelComparsionResult.Same)]
    [InlineData("15-1", "3", LevelComparsionResult.Before)]
    public void Levels_follow_each_other_on_their_line(string first, string second, LevelComparsionResult place)
    {
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);

        Assert.True(LevelUtils.CompareLevelsPositions(first, second, place));
        // Asking for After in every row makes sure that the comparison can also say no. Note the
        // last row: 15-1 lies on a branch and comes Before 3, although 15 is the larger number.
        Assert.Equal(place == LevelComparsionResult.After, LevelUtils.CompareLevelsPositions(first, second, LevelComparsionResult.After));
    }

    /// <summary>
    /// The world comes first and the w is dropped. The branch of level 15 is joined by a dot but
    /// that of level 22 by a dash, so the two rows must not be made alike.
    /// </summary>
    [Theory]
    [InlineData("15-1", 2, "1-15.1_2")]
    [InlineData("7", 3, "1-7_3")]
    [InlineData("22-1", 1, "1-22-1_1")]
    [InlineData("w2-3-1", 1, "2-3-1_1")]
    public void Statistics_name_levels_in_their_own_way(string id, int stage, string name) => Assert.Equal(name, LevelUtils.GetLevelNameForAnalytics(id, stage));

    /// <summary>
    /// Builds the engine directly, not through LevelsController, so that it can be handed the
    /// test's own container.
    /// </summary>
    private LevelsControllerEngine Load()
    {
        EnglandLevelsControllerEngine levels = new();
        levels.Load(new LevelsControllerConfig { AllowInit = true, Container = m_progress });
        return levels;
    }

    private string Line(string name) => m_progress.GetValue<string>($"Levels/World_1/{name}");
}

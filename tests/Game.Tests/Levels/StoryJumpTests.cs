/*
 * Checks that the stories on the map keep up when levels are skipped. A test picks the engine of a
 * world, unlocks a level far ahead, and lets UpdateFsmToCorrespondCurrentLevel bring the story
 * objects to the matching state. The states are then read by name from FsmController, without the
 * objects being loaded, and won stages are asked from the engine. The last test damages the saved
 * line and loads the engine again.
 */
namespace TavinWendle.Tests.Levels;

/// <summary>Whoever jumps to a later level finds the map as if all before it had been played.</summary>
public sealed class StoryJumpTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// Entries are either object:state or level-stage:True/False. The rows for 10 and 11 mark a
    /// border: stage 8-2 is still open on a jump to 10 and counts as won on a jump to 11.
    /// </summary>
    [Theory]
    [InlineData(typeof(EnglandLevelsControllerEngine), "2", "EnglandIntro:Disabled BlackSmith:None")]
    [InlineData(typeof(EnglandLevelsControllerEngine), "10", "BlackSmith:HasAnvil Bridge:None 8-2:False")]
    [InlineData(typeof(EnglandLevelsControllerEngine), "11", "BlackSmith:HammerCreated Bridge:Rebuilded 8-2:True 9-2:True")]
    [InlineData(typeof(EnglandLevelsControllerEngine), "16", "Army:Rebuilded 15-2-1:True Cannon:None")]
    [InlineData(typeof(EnglandLevelsControllerEngine), "45", "Port:Disabled Sailor:None Sailor1:None")]
    [InlineData(typeof(World3LevelsControllerEngine), "w3-14", "Bonfire:Disabled Cliff2:HighlightButton")]
    [InlineData(typeof(World4LevelsControllerEngine), "w4-4", "World4Intro:Disabled World4PrisonBus:Highlighted")]
    [InlineData(typeof(World5LevelsControllerEngine), "w5-20", "World5Alarm:Hi World5Ambush:Hi World5Wanted:Hi")]
    [InlineData(typeof(World5LevelsControllerEngine), "w5-37", "World5Alarm:Disabled World5Ambush:Disabled World5Wanted:HighlightButton")]
    public void The_stories_come_along(Type engine, string level, string expected)
    {
        LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(engine, false, false);
        levels.UnlockLevel(level, 1);
        levels.UpdateFsmToCorrespondCurrentLevel();

        // The names are taken from the expected text and looked up again, so a failure shows all
        // entries of the row side by side.
        Assert.Equal(expected, string.Join(' ', expected.Split(' ').Select(entry => Look(levels, entry))));
    }

    [Theory]
    [InlineData(typeof(EnglandLevelsControllerEngine), "Sailor1:Sailed")]
    [InlineData(typeof(FranceLevelsControllerEngine), "FinalBattleBlackKnight:Disabled")]
    [InlineData(typeof(World3LevelsControllerEngine), "Gates:Disabled")]
    [InlineData(typeof(World4LevelsControllerEngine), "World4Storage:Disabled")]
    [InlineData(typeof(World5LevelsControllerEngine), "World5Pier:Disabled")]
    [InlineData(typeof(World6LevelsControllerEngine), "World6PolarBear:Disabled")]
    [InlineData(typeof(World7LevelsControllerEngine), "World7Cannon:Disabled")]
    public void A_finished_land_has_told_all_its_stories(Type engine, string last)
    {
        LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(engine, false, false);
        levels.UnlockLevel(levels.GetLastLevelIndex, 1);
        // Unlocking the last level does not win it, so its stage is completed as well, before the
        // stories are updated.
        levels.SetStageCompleted(levels.GetLastLevelIndex, 1, 0);
        levels.UpdateFsmToCorrespondCurrentLevel();

        Assert.Equal(last, FsmController.Instance.GetStateForNotLoadedObject(last.Split(':')[0]));
        // The test itself wins no branch level; the jump must have done so along with the main
        // line.
        Assert.True(levels.SideQuests.Values.SelectMany(static branch => branch).All(level => levels.IsStageCompleted(level.Id, 1)));
    }

    /// <summary>The saved lines may be damaged: what was won is enough to know the way on.</summary>
    [Theory]
    [InlineData("?:@;#", "12")]
    [InlineData("12:? 13:0", "12")]
    public void Who_has_won_a_level_finds_the_next_one_open_whatever_was_saved(string line, string open)
    {
        LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
        levels.UnlockLevel("12", 1);
        // Overwrites just the line of open levels. The won stages, which the unlocking above has
        // saved, stay as they are, and from them level 12 must be found again.
        Config.UserManager.Instance.SetValue("Levels/World_1/Unlocked", line);

        // Choosing the engine once more makes it read the damaged line; the one above still holds
        // its state from before.
        levels = LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);

        Assert.Equal(open, levels.GetLastUnlockedLevelId());
        Assert.Equal("BlackSmith:HammerCreated", $"{levels.GetReachedState("BlackSmith")}");
    }

    /// <summary>
    /// Answers in the same form as the entry, so that the two can be compared as text. "8-2:False"
    /// is read as level 8, stage 2, and anything not ending in True or False is taken for a story
    /// object.
    /// </summary>
    private static string Look(LevelsControllerEngine levels, string entry)
    {
        if (entry.Split(':') is [var name, "True" or "False"])
        {
            LevelDef stage = LevelDef.FromString(name);
            return $"{name}:{levels.IsStageCompleted(stage.Id, stage.Stage)}";
        }
        string state = FsmController.Instance.GetStateForNotLoadedObject(entry.Split(':')[0]);
        // A found state already carries its name, as in "Bridge:Rebuilded". The text for no state
        // does not, so "Cannon" is turned into "Cannon:None" here.
        return state == FsmState.STATE_NONE_STRING ? $"{entry.Split(':')[0]}:None" : state;
    }
}

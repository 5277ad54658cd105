/*
 * Checks how the text of a level becomes a LevelConfig. TestLevel writes the text,
 * LevelConfig.Load reads it under a given name, and one test compares the parts of a rich level
 * with what was written. The other tests feed in a single mistake and compare the whole message of
 * the exception, so a reworded message breaks them.
 */
using TavinWendle.Tests.Board;

namespace TavinWendle.Tests.Levels;

public sealed class LevelFileTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_level_is_read_whole()
    {
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
        // The place of a soul is in the name of its item: soul_1-0 lies on (1,0), and
        // soulgroup_0_1_layer_2 gives point (0,1) with layerIndex 2.
        string field = """
            <item name="soul_1-0"><item name="type" value="ChestSoul" type="Config.TypeValue"/></item>
            <item name="soulgroup_0_1_layer_2"><item name="any"><item name="type" value="WallBlockerSoul" type="Config.TypeValue"/></item></item>
            """;
        string more = """
            <item name="reward"><item name="wood" value="3" type="Config.IntValue"/></item>
            <item name="complexity" value="2" type="Config.IntValue"/>
            <item name="cellsKiller"/>
            <item name="fantomHint"/>
            """;
        // Rows are written from the top down, but row 0 is the lowest. So B2, first in the last
        // row, is read at [0, 0], A1 from the first row at [0, 2], and the FF in the last row at
        // [2, 0].
        TestLevel file = new()
        {
            Cells = "A1 00 -- / 00 00 00 / B2 A1 LT", Modifiers = "00 FF 00 / 00 00 00 / 00 00 FF", Goals = "Score=100 Collect_Wood=3",
            Switch = "5 10:3", Field = field, More = more,
        };

        // Id and stage come from the name, and what follows the @ is not kept in FilePath.
        LevelConfig level = LevelConfig.Load("Level_7_2@trial", file.ToString());

        Assert.Equal(("Level_7_2", "7", 2, 2), (level.FilePath, level.Id, level.Stage, level.Complexity));
        PieceType[,] cells = Assert.Single(level.Fields);
        Assert.Equal((PieceType.B2, PieceType.A1, PieceType.Saw, PieceType.Wall), (cells[0, 0], cells[0, 2], cells[2, 0], cells[2, 2]));
        Assert.Equal((CellModifierType.FogOfWar, CellModifierType.Standard), (level.CellModifiers[2, 0], level.CellModifiers[0, 0]));
        Assert.Equal([new CellPoint(1, 0)], level.Souls.Keys);
        Assert.Equal((new CellPoint(0, 1), 2), (level.SoulsGroups[0].Point, level.SoulsGroups[0].SoulContainers[0].GetValue<int>("layerIndex")));
        // An entry without a count gets int.MaxValue: "5" becomes (5, int.MaxValue), while "10:3"
        // becomes (10, 3).
        Assert.Equal([new(5, int.MaxValue), new(10, 3)], level.DropSequenceSwitch);
        Assert.Equal("$R(200, CRx:0, LTx:0, A3x:0.5)", level.SecondDropSequence);
        Assert.Equal(LevelType.Collect, level.LevelType);
        // The file names just the wood; the coins are added after it from the WinTier table.
        Assert.Equal([new Price(CurrencyType.Wood, 3), new Price(CurrencyType.Coin, GameData.Instanse.WinTier[2])], level.Rewards);
        // The fantomHint node is empty, yet it yields an entry for both goals of the level, and
        // Collect_Wood appears under the key Collect.
        Assert.Equal("Score 80, Collect 70", string.Join(", ", level.FantomHintDef!.Missions.Select(goal => $"{goal.Key} {goal.Value}")));
    }

    [Theory]
    [InlineData("""<item name="complexity" value="4" type="Config.IntValue"/>""", "Complexity {0} is not allowed! Please use values: '0' (not set), '1' (easy), '2' (medium), '3' (hard) or just skip 'complexity' node in level config to use default value (0).")]
    [InlineData("""<item name="fantomHint"><item name="missions"><item name="Score" value="1" type="Config.IntValue"/></item></item>""", "FantomHint has reference to mission 'Score'. But no such mission defined in current level!")]
    [InlineData("""<item name="pieceDropSequence" value="A1" type="Config.StringValue"/><item name="blackKnight"/>""", "Field not found: weights")]
    public void A_wrong_level_is_refused(string wrong, string message)
    {
        string file = new TestLevel { More = wrong }.ToString();

        // ThrowsAny accepts any kind of exception, since the text is what counts here. It is
        // compared literally, with the {0} in the first row.
        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => LevelConfig.Load("Level_1_1", file)).Message);
    }

    /// <summary>
    /// Neither an empty text nor an entry without its weight, like the A2 in the second row, is
    /// accepted. The level name passed in, "x", must come back in the message.
    /// </summary>
    [Theory]
    [InlineData("", "LevelConfig: LoadFromResources: Please check config of level 'x'. Empty weights node is not allowed!")]
    [InlineData("A1x:1, A2", "LevelConfig: LoadFromResources: Please check config of level 'x'. Wrong weights specified [A1x:1, A2]")]
    public void Wrong_weights_are_refused(string text, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => LevelConfig.ParseWeights("x", text, out _)).Message);
}

/*
 * Feeds LevelsCheck small levels that are wrong in one part and compares the first fault it
 * reports. A row names the part to replace, the text to put there and the beginning of the
 * expected message; an empty message means that the level must pass. The test builds a TestLevel
 * around the replaced part, adds the XML source of the same level, and collects the faults through
 * a callback. Several rows come in pairs, one just over a limit and one just inside it.
 */
using System.Xml.Linq;
using TavinWendle.Tests.Board;
using TavinWendle.Tests.Board.Souls;

namespace TavinWendle.Tests.Levels;

public sealed class LevelsCheckTests : IDisposable
{
    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// The limits in numbers, for a level of 20 moves: a bomb of 20 is refused and one of 19
    /// passes. A knight of 14 burns the first piece after 20 moves, six more than its duration, so
    /// 13 gives 19 and passes. In the row of pieces six A1 one after another are refused, while
    /// five pass.
    /// </summary>
    [Theory]
    [InlineData("nothing", "", "")]
    [InlineData("Lesson", "00 00 00 / 00 A1 00 / 00 00 00", "the lesson of this level needs a free cell at (1,1)")]
    [InlineData("Goals", "Build_A33=2", "Build_A33: there is no piece \"A33\"; did you mean \"A3\"?")]
    [InlineData("Goals", "Collect_Wod=2", "Collect_Wod: there is no currency \"Wod\"; did you mean \"Wood\"?")]
    [InlineData("First", "A1 AQ1", "there is no piece \"AQ1\"; did you mean \"A1\"?")]
    [InlineData("Goals", "Build_A3=0", "Build_A3 is met before the level begins")]
    [InlineData("Goals", "Collect_Coin=5 Build_A3=2", "what is left over of Collect_Coin counts for what is to be built")]
    [InlineData("Goals", "Collect_Coin_Score=5 Build_A3=2", "")]
    [InlineData("Goals", "DestroySoul_WB=2", "DestroySoul_WB asks for 2, but only 0 stand there or come")]
    [InlineData("Event", "Juggle_A3", "there is no goal \"Juggle\"")]
    [InlineData("Event", "Build_Q3", "Build_Q3: there is no piece \"Q3\"")]
    [InlineData("Sheriff", """<item name="soul_0-0"><item name="type" value="PieceWithCargoSoul" type="Config.TypeValue"/><item name="cargo" value="Wood:1" type="Config.PriceValue"/></item>""", "the sheriff would take cells away on which cargo lies")]
    [InlineData("Crystal", "Build_A4=1", "a single crystal wins this level at once")]
    [InlineData("Crystal", "Build_A4=2", "")]
    [InlineData("Crystal", "Build_A4=1 Build_A3=1", "")]
    [InlineData("Cells", "00 00 / 00 00", "a board has 3 to 6 cells a side")]
    [InlineData("Cells", "E1 00 00 / 00 00 00 / 00 00 00", "the \"E1\" in column 0, row 2 lacks its soul; write <soul_0-2 type=\"...\"/>")]
    [InlineData("Cells", "A1 A2 A1 / A2 A1 A2 / A1 A2 --", "there is no cell for the first piece")]
    [InlineData("First", "A1  A2", "ParseSpawnSequence error: double space detected")]
    [InlineData("First", "A2 A1 A1 A1 A1 A1 A1 A2", "the row deals the same piece again and again")]
    [InlineData("First", "A2 A1 A1 A2 A1 A1 A2 A1 A1 A2 A1 A1 A1 A1 A1 A1 A1 A1", "the row deals the same piece again and again")]
    [InlineData("First", "A1 A1 A1 A1 A1 A2 A1 A1", "")]
    [InlineData("First", "A1 $R(4-2)", "to ('2') must be greater")]
    [InlineData("First", "$M(G1, 2, Coin:1)", "Need to mark level with 'isUseGbox' field")]
    [InlineData("More", """<item name="complexity" value="9" type="Config.IntValue"/>""", "Complexity {0} is not allowed!")]
    [InlineData("Field", """<item name="soul_0-0"><item name="type" value="ChestSoul" type="Config.TypeValue"/></item>""", "Field not found: keysCount")]
    [InlineData("Bomb", "20", "the bomb bursts after 20 moves, but the level has only 20")]
    [InlineData("Bomb", "19", "")]
    [InlineData("Knight", "14", "the first piece is burnt after 20 moves, but the level has only 20")]
    [InlineData("Knight", "13", "")]
    [InlineData("Chest", "1", "soul_1-2 needs a \"E1\" in its cell, which is free; did you mean \"soul_0-2\"?")]
    [InlineData("Chain", """<soul_0-0> <missions MovesLimit="9" Build_A3="2"/> </soul_0-0>""", "only the level itself has a limit of moves")]
    [InlineData("Chain", """<soul_0-0> <missions Biuld_A3="2"/> </soul_0-0>""", "there is no goal \"Biuld\"; did you mean \"Build\"?")]
    [InlineData("Chain", """<soul_0-0> <missions DestroySoul_Sprot="2"/> </soul_0-0>""", "there is no obstacle \"Sprot\"; did you mean \"Sprout\"?")]
    [InlineData("Chain", """<soul_0-0 type="SproutSuol"/>""", "there is no obstacle \"SproutSuol\"; did you mean \"SproutSoul\"?")]
    public void The_build_refuses_wrong_levels(string part, string wrong, string fault)
    {
        TestPieces.Use();
        // Whatever the row does not name gets a plain value that raises no fault, as the row
        // "nothing" proves. A new part needs its own case in these switches, or its text is
        // silently left out and the level passes as sound.
        TestLevel level = new()
        {
            Goals = part is "Goals" or "Crystal" ? wrong : "Build_A3=2",
            Cells = part is "Cells" or "Lesson" ? wrong : part == "Crystal" ? "A3 00 A3 / 00 00 00 / 00 00 00" : $"{part switch { "Chest" => "E1", "Bomb" => "TB", _ => "00" }} 00 00 / 00 00 00 / 00 00 00",
            First = part == "First" ? wrong : "A1 A1",
            More = part switch
            {
                "More" => wrong,
                "Event" => GoalsOfEvent("Build_A2", wrong, "Build_A4"),
                "Sheriff" => "<item name=\"cellsKiller\"/>",
                "Knight" => $"<item name=\"blackKnight\"><item name=\"buffDuration\" value=\"{wrong}\" type=\"Config.IntValue\"/><item name=\"weights\"/></item>",
                _ => "",
            },
            MovesAction = part is "Sheriff" or "Event" ? "None" : "Fail",
            Field = part switch
            {
                "Field" or "Sheriff" => wrong,
                "Chest" => SoulItems.Chest(int.Parse(wrong), 2, 1, PieceType.A3),
                "Bomb" => SoulItems.Bomb(0, 2, int.Parse(wrong), PieceType.A2, 3),
                _ => "",
            },
        };
        // The source has one row of cells per line. The nodes of "Chain" go in here and not into
        // the TestLevel, so those faults can be found in the source alone.
        XElement source = XElement.Parse($"<level><field><cells>{level.Cells.Replace(" / ", "\n")}</cells>{(part == "Chain" ? wrong : "")}</field></level>");
        List<ContentFault> faults = [];

        // The name matters: the lesson that needs (1,1) free belongs to Level_2_1, and the other
        // rows use Level_4_1 to keep clear of it.
        new LevelsCheck().Check(new CheckedContent(
            Library.Current, [], [new CheckedData(part == "Lesson" ? "Level_2_1" : "Level_4_1", "levels", source, level.ToString())], static _ => true, faults.Add)
        {
            IsThorough = true,
        });

        // Works both ways: a missing fault fails the test, and so does a fault in a level that
        // should pass.
        Assert.Equal(fault.Length > 0, faults.Count > 0);
        // Later faults are not looked at, and the message may go on after the expected beginning.
        Assert.All(faults.Take(1), found => Assert.StartsWith(fault, found.Text));
    }

    /// <summary>
    /// Writes a specialevent node with one mission per name. They differ in name alone, and each
    /// has a target of 1.
    /// </summary>
    private static string GoalsOfEvent(params string[] names) => "<item name=\"specialevent\"><item name=\"missions\">" + string.Concat(names.Select(static name =>
        $"""<item name="{name}" type="MissionValue" currentValue="0" targetValue="1" targetOperator="GreaterOrEqual" targetAction="Success" tags=""/>""")) + "</item></item>";
}

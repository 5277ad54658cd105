/*
 * Plays scripted openings of three lesson levels and checks, move by move, that the expected piece
 * is on offer and fits its cell. The constructor opens the packs and picks the levels engine; the
 * test then loads the named level, gives the boxes their cell and walks through the drops in
 * order, so a wrong piece stops it at that move.
 */
namespace TavinWendle.Tests.Levels;

/// <summary>The lessons on boosters need boards on which their boosters come at the right moment and fit.</summary>
public sealed class LessonLevelTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public LessonLevelTests()
    {
        UnitTestDetector.IsRunningFromNUnit = true;
        InstalledPacks.OpenAll();
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
    }

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("Level_5_1", "33:A1 11:Crystal 11:A4 31:Crystal")]
    [InlineData("Level_5_1", "11:A1 01:Crystal 00:A4 31:Crystal")]
    [InlineData("Level_7_1", "20:A1 34:Saw 34:A2 34:A3 12:Saw 12:A1")]
    [InlineData("Level_13_1", "42:A1 20:A1 03:Helicopter 00:A3 00:A4 40:A1 51:A1 23:Helicopter 21:A2")]
    public void Boosters_come_when_a_lesson_wants_them(string name, string drops)
    {
        HeadlessBoard play = new(name, () => LevelConfig.Load(name));
        // John's lesson keeps one cell for his boxes.
        GboxLogicBehaviour boxes = play.Board.LogicProcessor.GboxLogicBehaviour;
        string cells = name == "Level_13_1" ? "53" : "22";
        boxes.AddNextSpawnerPoints([CellOf(cells)]);
        boxes.AddNextSpawnerPoints([CellOf(cells)]);

        foreach (string drop in drops.Split(' '))
        {
            // The piece name begins at index 3, after two digits and a colon: "33:A1" expects A1
            // and drops it on (3,3).
            Assert.Equal(drop[3..], play.Next.ToString());
            Assert.True(play.PlaceNext(CellOf(drop)), drop);
        }
    }

    /// <summary>
    /// Column and row are one digit each and the rest is ignored, so "53" and "53:A1" both give
    /// (5,3).
    /// </summary>
    private static CellPoint CellOf(string text) => new(text[0] - '0', text[1] - '0');
}

/*
 * Times one move and one whole level on a small board that is written out as text below. Begin
 * sets up the running game, the pieces and the level, in that order, and hands back a board
 * without a view. Move reuses the one board that StartLevel prepared and puts it back to its first
 * state each time, while WholeLevel begins anew in each call.
 */
using BenchmarkDotNet.Attributes;

namespace TavinWendle.Benchmarks;

/// <summary>
/// The rules of the board without a view. A move on a crowded board of 6 x 6 cells should take less than 0.1 ms.
/// </summary>
[InProcess, MemoryDiagnoser]
public class BoardBenchmarks
{
    private const string Pieces = """
        <templates>
          <node name="vaza_A1"> <Piece currentType="A1" nextType="A2"/> </node>
          <node name="vaza_A2"> <Piece currentType="A2" nextType="A3"/> </node>
          <node name="vaza_A3"> <Piece currentType="A3" nextType="A4"/> </node>
          <node name="vaza_A4"> <Piece currentType="A4" levitation="true"/> </node>
          <node name="vaza_B1"> <Piece currentType="B1" nextType="B2" behaviour="Walking"/> </node>
          <node name="vaza_B2"> <Piece currentType="B2"/> </node>
          <node name="vaza_E2"> <Piece currentType="E2"/> </node>
        </templates>
        """;

    /// <summary>
    /// Positions count from 0, columns from the left and rows from the bottom: the souls at 0-3,
    /// 4-2 and 5-0 fall on the three E2 cells. Keep both in step when the cells change.
    /// </summary>
    private const string Level = """
        <item name="config">
          <item name="field">
            <item name="cells" type="CellsPositionsValue">00 A1 A2 A3 A1 00
        A2 00 A1 B1 00 A3
        E2 A3 00 A1 A2 00
        00 A1 A2 00 E2 A1
        A3 00 B1 A2 A1 00
        00 A2 A1 00 A3 E2</item>
            <item name="soul_0-3"> <item name="type" value="WallBlockerSoul" type="Config.TypeValue"/> <item name="keysCount" value="1000000000" type="Config.IntValue"/> </item>
            <item name="soul_4-2"> <item name="type" value="WallBlockerSoul" type="Config.TypeValue"/> <item name="keysCount" value="1000000000" type="Config.IntValue"/> </item>
            <item name="soul_5-0"> <item name="type" value="WallBlockerSoul" type="Config.TypeValue"/> <item name="keysCount" value="1000000000" type="Config.IntValue"/> </item>
          </item>
          <item name="missions">
            <item name="MovesLimit" type="MissionValue" currentValue="30" targetValue="0" targetOperator="LessOrEqual" targetAction="Fail" tags=""/>
            <item name="Build_A4" type="MissionValue" currentValue="0" targetValue="99" targetOperator="GreaterOrEqual" targetAction="Success" tags=""/>
          </item>
          <item name="dropSequence"> <item name="first" value="$R(60, CRx:0, LTx:0)" type="Config.StringValue"/> </item>
        </item>
        """;

    /// <summary>
    /// Column 3 and row 2 from the bottom: an empty cell with an A2 to its left and another below,
    /// so an A2 placed here makes the three.
    /// </summary>
    private static readonly CellPoint s_cell = new(3, 2);

    private HeadlessBoard m_play = null!;
    private PieceType[,] m_cells = null!;

    [GlobalSetup(Target = nameof(Move))]
    public void StartLevel()
    {
        m_play = Begin();
        // Taken before the first move, so this copy keeps the untouched board for Move to restore.
        m_cells = m_play.Board.GetLogicMatrixClone();
        GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.Tags.Add(MissionTag.NoClamp);
    }

    /// <summary>A merge of three among obstacles and men, on the same board each time.</summary>
    [Benchmark]
    public void Move()
    {
        // Length counts the cells of both dimensions, so one copy restores the whole board;
        // otherwise the second move would meet what the first one left.
        Array.Copy(m_cells, m_play.Board.LogicMatrix, m_cells.Length);
        // The level's own starting value. Left to run down, the mission would reach its target of
        // 0 and fail.
        GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue = 30;
        m_play.Place(PieceType.A2, s_cell);
    }

    /// <summary>Loads a level and plays it to its end.</summary>
    [Benchmark]
    public GameOverResult WholeLevel() => new LevelWithoutView(Begin()).Play(new CarefulPlayer());

    private static HeadlessBoard Begin()
    {
        RunningGame.Begin();
        UnitTestDetector.IsRunningFromNUnit = true;
        LooseFiles pieces = new();
        pieces.Add(Pieces, "pieces.xml");
        Library.Current.Add(pieces);
        GameManager.Instance.CurrentLevel = LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false).GetFirstLevel();
        GameManager.Instance.CurrentStage = 1;
        return new HeadlessBoard("Level_1_1", static () => LevelConfig.Load("Level_1_1", Level));
    }
}

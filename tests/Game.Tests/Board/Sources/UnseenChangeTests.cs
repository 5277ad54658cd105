using static TavinWendle.Tests.Board.DrawnBoard;
using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

/// <summary>After each move something changes the cell at 1,1 by itself. The player taps his next cell before he can have seen that.</summary>
public class UnseenChangeTests
{
    private const string Above = "00 00 00 00 00 00 / 00 00 00 00 00 00 / 00 00 00 00 00 00 / -- -- -- -- 00 00 / ";
    private const string Below = " 00 -- 00 00 / -- -- -- -- 00 00";
    private const string Belt = "<item name=\"carousel\" type=\"CarouselDefsValue\">- - - - - -\n- - - - - -\n- - - - - -\n- - - - - -\nr d - - - -\nu l - - - -</item>";

    private static readonly Dictionary<string, TestLevel> s_levels = new()
    {
        ["a man walks"] = Of(Above + "B1 00" + Below),
        ["a belt turns"] = Of(Above + "B3 00 00 -- 00 00 / 00 00 -- -- 00 00", Belt),
        ["a swamp spreads"] = Of(Above + "00 00" + Below, Swamp(0, 1, 2)),
        ["a cloud drifts"] = Of(Above + "00 00" + Below, Swarm(0, 1)),
        ["a blizzard freezes a piece"] = Of(Above + "00 A1" + Below, On<BlizzardMasterSoul>(4, 0, "startStrength=3", "defaultStrength=1", "maxStrength=3")),
        ["a bomb bursts"] = Of(Above + "00 TB" + Below, Bomb(1, 1, 1, PieceType.A1, 1)),
    };

    public static TheoryData<string, double> Kinds => [.. s_levels.Keys.SelectMany(static kind => new[] { (kind, 0.05), (kind, 0.4) })];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_quick_tap_counts_only_where_nothing_has_changed(string kind, double secondsBetween)
    {
        bool isOver = kind == "a bomb bursts";

        Assert.Equal((PieceType.Free, 1), TapTwice(2, 1));
        Assert.Equal(isOver ? (PieceType.Free, 1) : (PieceType.A8, 2), TapTwice(3, 4));

        (PieceType There, int Moves) TapTwice(int x, int y)
        {
            using DrawnBoard play = new(s_levels[kind]);
            Field.GetSoulForCellPoint(new CellPoint(0, 1))?.GetSoulForType<SwarmMoveCellModifierSoul>()?.AddMovePoint(new CellPoint(1, 1));
            play.Tap(PlaceOf(0, 5));
            play.Game.Seconds(secondsBetween);
            play.Tap(PlaceOf(x, y));
            play.Game.Seconds(3);
            return (At(x, y), Field.CurrentStep);
        }
    }

    private static TestLevel Of(string cells, string souls = "") => new() { Cells = cells, Field = souls, First = "A7 A8 A7 A8" };
}

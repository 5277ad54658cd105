using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board.Souls;

/// <summary>What lies over cells: swamps, clouds, chains, belts and storms.</summary>
public class CellSoulTests
{
    private const string Belt = "<item name=\"carousel\" type=\"CarouselDefsValue\">{0}</item>";

    /// <summary>What happens | cells | souls | moves | cells afterwards | cells that refuse a piece afterwards.</summary>
    public static TheoryData<string, string, string, string, string, string> Moves => new()
    {
        { "a dropped swamp rests one move, then spreads over a piece",
            "-- -- -- / -- -- -- / 00 A1 00", "", "SW@0,0 A2@2,0", "-- -- -- / -- -- -- / 00 A1 A2", "0,0 1,0" },
        { "a swamp that waits three moves has not spread after two",
            "-- -- -- / 00 00 00 / 00 A1 00", Swamp(0, 0, 1, 3), "A2@2,0 A3@2,1", "-- -- -- / 00 00 A3 / 00 A1 A2", "0,0" },
        { "a merge beside it clears it, and nothing spreads in that move",
            "-- -- -- / A1 A1 00 / 00 00 --", Swamp(0, 0, 1), "A1@2,1", "-- -- -- / 00 00 A2 / 00 00 --", "" },
        { "a swamp of two hits opens when a chain of two merges touches it",
            "00 00 00 / A1 A2 A2 / A1 00 00", Swamp(2, 0, 2, 9), "A1@1,0", "00 00 00 / 00 00 00 / 00 A3 00", "" },
        { "what lies in a swamp does not merge",
            "00 00 00 / 00 00 00 / A1 A1 00", Swamp(0, 0, 9, 9), "A1@2,0", "00 00 00 / 00 00 00 / A1 A1 A1", "0,0" },
        { "merges do not hurt a cloud, and only lightning clears it",
            "00 00 00 / 00 00 00 / A1 A1 00", Swarm(0, 1, 9), "A1@2,0 Saw@0,1", "00 00 00 / 00 00 00 / 00 00 A2", "" },
        { "pieces ride on a loop, and the gap travels too",
            "00 00 00 / 00 00 00 / A1 00 B2", string.Format(Belt, "- - -\n- - -\nr r r"), "A3@0,2", "A3 00 00 / 00 00 00 / B2 A1 00", "" },
        { "a belt may run through a corner",
            "00 00 00 / A1 A2 00 / A3 A4 00", string.Format(Belt, "- - -\nr d -\nu l -"), "A5@2,2", "00 00 A5 / A3 A1 00 / A4 A2 00", "" },
        { "two pieces that a belt brings together merge with a third",
            "00 00 00 / 00 A1 00 / A1 00 A1", string.Format(Belt, "- - -\n- - -\nr r r"), "A3@0,2", "A3 00 00 / 00 00 00 / A2 00 00", "" },
        { "a belt that runs into a loop waits while the loop is full",
            "A1 00 00 / A2 A3 00 / A4 A5 00", string.Format(Belt, "d - -\nr d -\nu l -"), "A6@2,2", "A1 00 A6 / A4 A2 00 / A5 A3 00", "" },
    };

    [Theory]
    [MemberData(nameof(Moves))]
    public void Souls_of_cells_act_after_the_move(string what, string cells, string souls, string moves, string after, string blocked)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = cells, Field = souls });

        board.Play(moves);

        Assert.Equal((what, after, blocked), (what, board.ToString(), board.CellsThatRefuse(PieceType.A1)));
    }
}

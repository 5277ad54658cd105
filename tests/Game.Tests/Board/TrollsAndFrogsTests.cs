/*
 * Checks how walking and jumping pieces move after a step, by comparing the whole board as text.
 * Rows are written from the top while y counts from the bottom, so the last row is y 0.
 */
namespace TavinWendle.Tests.Board;

public class TrollsAndFrogsTests
{
    [Theory]
    [InlineData("two in a row both walk", "B1 B1 00 / -- -- -- / 00 -- --", "00 B1 B1 / -- -- -- / A1 -- --")]
    [InlineData("a trapped troll becomes the next piece", "B1 -- -- / -- -- -- / 00 -- 00", "B2 -- -- / -- -- -- / A1 -- 00")]
    [InlineData("two trapped trolls stay", "B1 B1 -- / -- -- -- / 00 -- 00", "B2 B2 -- / -- -- -- / A1 -- 00")]
    [InlineData("three trapped trolls merge", "B1 B1 -- / B1 -- -- / -- -- 00", "00 00 -- / B3 -- -- / -- -- A1")]
    public void Trolls_walk_until_they_are_trapped(string reason, string cells, string expected)
    {
        using TestBoard board = TestBoard.Read(cells);

        // The first case also has a free cell in the top row. A piece laid there would block the
        // trolls, so only row 0 is searched.
        CellPoint free = board.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Find(cell => cell.y == 0);
        board.Place(PieceType.A1, free.x, free.y);

        Assert.True(expected == board.ToString(), $"{reason}: {board}");
    }

    [Fact]
    public void A_frog_jumps_to_a_free_cell_after_each_move()
    {
        using TestBoard board = TestBoard.Read("C1 -- -- / -- 00 -- / -- -- 00");

        // This leaves 1,1 as the only free cell, so the jump can end in just one place.
        board.Place(PieceType.A1, 2, 0);

        Assert.Equal("00 -- -- / -- C1 -- / -- -- A1", board.ToString());
    }

    /// <summary>A belt brings a piece to the last free cell in a step that follows.</summary>
    [Fact]
    public void Nobody_jumps_onto_a_cell_that_is_held_for_a_piece()
    {
        using TestBoard board = TestBoard.Read("C1 A2 A3 / A3 B2 A2 / A2 A3 00");
        // Queued before the step is forced, so the only free cell is already promised to A1 when
        // the frog looks for one.
        board.Board.LogicProcessor.AddToStepQueue(new StepDef { StepPieceType = PieceType.A1, IsSubStep = true, Point = new CellPoint(2, 0) });

        board.Board.ForceStep(SubSteps.VisitCell(CellPoint.Zero));

        Assert.Equal("C1 A2 A3 / A3 B2 A2 / A2 A3 A1", board.ToString());
    }
}

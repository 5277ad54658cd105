using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board.Souls;

/// <summary>Chains with a goal of their own, and the blizzard that charges up.</summary>
public class LockedCellsTests
{
    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "0,0 0,1 1,0 1,1")]
    public void Chains_fall_when_their_own_goal_is_met(int amount, string blocked)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "A1 00 A1 / 00 00 00 / 00 00 00",
            Field = Chains(0, 0, "1,1", "Build_A2", amount),
        });
        Assert.Equal("0,0 0,1 1,0 1,1", board.CellsThatRefuse(PieceType.Saw));

        board.Play("A1@1,2");

        Assert.Equal(blocked, board.CellsThatRefuse(PieceType.A1));
    }

    /// <summary>Reports of its cells in one step, and the strength that is left of 9.</summary>
    [Theory]
    [InlineData("1 1", 8)]
    [InlineData("1 2", 7)]
    [InlineData("2 1", 6)]
    [InlineData("2 2 1", 6)]
    [InlineData("9", 0)]
    public void A_blizzard_is_hurt_by_what_changes_from_report_to_report(string reports, int strength)
    {
        using TestBoard board = TestBoard.Of(Storm("startStrength=9", "maxStrength=9"));
        board.Board.LogicProcessor.ForceCopyMatrix(board.Board.LogicMatrix, board.Board.ModifiersMatrix, board.Board.Souls);
        LogicProcessor rules = board.Board.LogicProcessor;
        BlizzardMasterSoul storm = rules.GetSoulAtByType<BlizzardMasterSoul>(new CellPoint(2, 2))!;

        foreach (string damage in reports.Split(' '))
        {
            storm.Hit(rules, int.Parse(damage), new CellPoint(2, 2), [], false);
        }

        Assert.Equal(strength, storm.CurrentDurabilityLevel);
        Assert.Equal(strength < 1 ? 0 : 4, rules.GetPointsWithSouls<BlizzardBlockerSoul>().Count);
    }

    /// <summary>Three moves charge it to the full and let it blow; a merge beside it in between costs it a charge.</summary>
    [Theory]
    [InlineData("A3@0,0 A5@0,1", "3 4 5")]
    [InlineData("A3@0,0 A5@0,1 A3@0,3", "3 4 5 3")]
    [InlineData("A3@0,0 A1@2,1", "3 4 3")]
    public void A_blizzard_charges_with_each_move_and_then_freezes_a_piece(string moves, string strengths)
    {
        using TestBoard board = TestBoard.Of(Storm());
        List<int> seen = [Strength()];
        foreach (string move in moves.Split(' '))
        {
            board.Play(move);
            seen.Add(Strength());
        }

        Assert.Equal(strengths, string.Join(' ', seen));
        Assert.Equal(seen.Count > 3 ? 1 : 0, board.ToString().Split("E3").Length - 1);

        int Strength() => board.Board.Souls[new CellPoint(2, 2)].GetSoulForType<BlizzardMasterSoul>()!.CurrentDurabilityLevel;
    }

    private static TestLevel Storm(params string[] keys) => new()
    {
        Cells = "00 00 00 00 / 00 00 00 00 / 00 A1 00 A1 / 00 00 00 00",
        Field = On<BlizzardMasterSoul>(2, 2, keys),
    };
}

using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board;

/// <summary>Many people click on everything twice, hold the button long, and never keep it quite still.</summary>
public class RealHandsTests
{
    private static readonly TestLevel s_level = new() { Cells = "00 00 00 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" };

    [Theory]
    [InlineData(PieceType.Helicopter, PieceType.A2)]
    [InlineData(PieceType.Saw, PieceType.A1)]
    public void A_double_click_with_a_booster_lays_nothing_on_the_cell_that_it_has_freed(PieceType booster, PieceType inHand)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 / 00 A2 00 / A3 A3 00", First = "A1 A3 A1" });
        InventoryItem slot = Unlock(booster);
        if (slot.GetPiece() is null)
        {
            slot.CreateNewPiece();
        }
        slot.IsFree = true;
        PlayerHand.Habit = Habit.Double;
        play.Tap(PlaceOf(slot));
        play.Game.Seconds(1);

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(3);

        Assert.Equal((PieceType.Free, inHand, true), (At(1, 1), Next.GetContainedPieceType(), Next.IsPieceSelected));
    }

    [Fact]
    public void What_a_double_click_puts_into_the_basket_stays_there()
    {
        using DrawnBoard play = new(s_level);
        PlayerHand.Habit = Habit.Double;

        play.Tap(PlaceOf(Basket));
        play.Game.Seconds(1);

        Assert.Equal((PieceType.A1, true), (Basket.GetContainedPieceType(), Next.IsPieceSelected));
    }

    [Fact]
    public void A_press_from_before_a_piece_floated_does_not_put_it_down()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" });
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(0.05);

        play.Press(PlaceOf(1, 1));
        play.Game.Seconds(1.2);
        play.Release();
        play.Game.Seconds(1);

        Assert.Equal(new CellPoint(1, 1), Next.FloatsOver);
    }

    [Fact]
    public void A_hand_that_slips_over_a_border_means_the_cell_that_it_has_pressed()
    {
        using DrawnBoard play = new(s_level);
        Vector2 border = (PlaceOf(0, 1) + PlaceOf(1, 1)) / 2;

        play.Press(border - new Vector2(5, 0));
        play.Move(border + new Vector2(5, 0));
        play.Release();
        play.Game.Seconds(1);

        Assert.Equal((PieceType.A1, PieceType.Free), (At(0, 1), At(1, 1)));
    }

    /// <summary>A piece that is dragged hangs above the finger, over the next cell.</summary>
    [Theory]
    [InlineData(8, 1)]
    [InlineData(30, 2)]
    public void A_hand_that_slips_lays_a_floating_piece_where_it_floats(float way, int row)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 / 00 00 00 / 00 A1 A1", First = "A1 A3 A1" });
        play.DropUntilItFloats(1, 1);

        play.Drag(Next, PlaceOf(Next) + new Vector2(0, way));
        play.Release();
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A2, At(1, row));
    }

    /// <summary>Both were meant, however quickly they come.</summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.2, false)]
    [InlineData(0.1, true)]
    [InlineData(0.2, true)]
    public void Two_quick_moves_are_two_moves(double between, bool isSecondDragged)
    {
        using DrawnBoard play = new(s_level);

        play.Tap(PlaceOf(0, 0));
        play.Game.Seconds(between);
        if (isSecondDragged)
        {
            play.Drop(Next, 1, 0);
        }
        else
        {
            play.Tap(PlaceOf(1, 0));
        }
        play.Game.Seconds(2);

        Assert.Equal((PieceType.A1, PieceType.A3), (At(0, 0), At(1, 0)));
    }

    /// <summary>All that a hand does in a tenth of a second.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(20)]
    [InlineData(6)]
    public void A_dragged_piece_lies_where_it_was_let_go_however_few_frames_there_were(int frames)
    {
        using DrawnBoard play = new(s_level);

        new PlayerHand(play.Game) { FrameLength = 1.0 / frames }.Drag(
            Camera.Main.ToScreen(Next.Host.Position), Camera.Main.ToScreen(new Vector3(PlaceOf(1, 1) - new Vector2(0, 45), 0)));
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A1, At(1, 1));
    }
}

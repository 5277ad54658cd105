using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board;

/// <summary>Many people click on everything twice, hold the button long, and never keep it quite still.</summary>
public class RealHandsTests
{
    private static readonly TestLevel s_level = new() { Cells = "00 00 00 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" };
    private static readonly TestLevel s_wide = new() { Cells = "00 00 00 00 / 00 00 00 00 / 00 00 00 00 / 00 00 00 00", First = "A1 A2 A3 A4 A1 A5 A1 A6 A7", Seeds = "7" };

    /// <summary>A piece that is dragged hangs so far above the hand.</summary>
    private static readonly Vector2 s_toHand = new(0, -45);

    private static string State => $"""
        {string.Join(" ", Field.LogicMatrix.Cast<PieceType>())}, then {Next.GetContainedPieceType()}, in hand {Next.IsPieceSelected},
        basket {Basket.GetContainedPieceType()}, {Field.CurrentStep} moves, {CurrencyHelper.GetResourceAmount(CurrencyType.Coin)} coins
        """;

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

    /// <summary>Nor does that of somebody who usually clicks once, and knows what floats.</summary>
    [Theory]
    [InlineData(PieceType.Saw, 0.15, PieceType.A1)]
    [InlineData(PieceType.Saw, 0.3, PieceType.A1)]
    [InlineData(PieceType.Saw, 0.42, PieceType.A1)]
    [InlineData(PieceType.Helicopter, 0.3, PieceType.A2)]
    public void An_impatient_second_click_with_a_booster_lays_nothing_either(PieceType booster, double between, PieceType inHand)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 / 00 A2 00 / A3 A3 00", First = "A1 A3 A1" }, () =>
        {
            HintHabits.Practise(HintHabits.Floating);
            CurrencyHelper.AddResource(CurrencyHelper.PieceToCurrency(booster)!.Value, 1, null, false);
        });
        InventoryItem slot = Unlock(booster);
        for (int clicks = 0; clicks < 6; clicks++)
        {
            play.Tap(PlaceOf(0, 0));
            play.Game.Seconds(1);
        }
        play.Tap(PlaceOf(slot));
        play.Game.Seconds(1);

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(between);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(3);

        Assert.Equal((PieceType.Free, inHand), (At(1, 1), Next.GetContainedPieceType()));
    }

    /// <summary>John is still on his way to the piece, or has just lifted it.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.3)]
    public void Who_taps_a_piece_for_John_and_at_once_another_cell_finds_it_there(double between)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 / 00 A2 00 / A3 A3 00", First = "A1 A3 A1" },
            static () => CurrencyHelper.AddResource(CurrencyType.VazaJohn, 1, null, false));
        play.Tap(PlaceOf(Unlock(PieceType.Helicopter)));
        play.Game.Seconds(1);

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(between);
        play.Tap(PlaceOf(0, 2));
        play.Game.Seconds(4);

        Assert.Equal((PieceType.Free, PieceType.A2), (At(1, 1), At(0, 2)));
    }

    /// <summary>It hangs above the hand: here over the frame, or over another piece.</summary>
    [Theory]
    [InlineData("00 00 00 / 00 00 00 / 00 A3 00", 2)]
    [InlineData("00 A3 00 / 00 00 00 / 00 00 00", 1)]
    public void A_piece_that_is_dragged_to_a_free_cell_never_springs_back(string cells, int row)
    {
        using DrawnBoard play = new(new TestLevel { Cells = cells, First = "A1 A3 A1" });

        play.Drag(Next, PlaceOf(1, row) + new Vector2(0, 40));
        play.Release();
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A1, At(1, row));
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

    /// <summary>As far as hands slip, in a window of that size.</summary>
    [Theory]
    [InlineData(825, 516, 12, 0.02)]
    [InlineData(576, 1024, 14, 1.5)]
    [InlineData(1366, 768, 19, 0.02)]
    [InlineData(1920, 1080, 27, 1.5)]
    public void A_hand_that_slips_over_a_border_means_the_cell_that_it_has_pressed(int width, int height, float slip, double seconds)
    {
        using DrawnBoard play = new(s_level);
        Screen.Resize(width, height);
        play.Game.Seconds(1);
        Vector2 place = PixelOf((PlaceOf(0, 1) + PlaceOf(1, 1)) / 2) - Vector2.UnitX;
        PlayerHand hand = new(play.Game);

        hand.Press(place);
        play.Game.Seconds(seconds);
        hand.Move(place + new Vector2(slip, 0));
        hand.Release();
        play.Game.Seconds(1);

        Assert.Equal((PieceType.A1, PieceType.Free), (At(0, 1), At(1, 1)));
    }

    /// <summary>In a window that is 640 pixels wide.</summary>
    [Theory]
    [InlineData(16, false)]
    [InlineData(17, true)]
    public void A_piece_follows_the_hand_as_soon_as_that_has_gone_further_than_hands_slip(float way, bool follows)
    {
        using DrawnBoard play = new(s_level);
        Vector2 home = PlaceOf(Next.GetContainedPiece()!);
        PlayerHand hand = new(play.Game);

        hand.Press(PixelOf(PlaceOf(Next)));
        hand.Move(PixelOf(PlaceOf(Next)) + new Vector2(way, 0));

        Assert.Equal(follows, PlaceOf(Next.GetContainedPiece()!) != home);
    }

    /// <summary>From the cell beside it, over the edge towards it.</summary>
    [Theory]
    [InlineData(0, 1, PieceType.A2)]
    [InlineData(1, 0, PieceType.A3)]
    public void A_hand_that_slips_over_a_floating_piece_does_not_put_it_down_there(int x, int y, PieceType later)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" });
        play.DropUntilItFloats(1, 1);
        Vector2 way = PlaceOf(1, 1) - PlaceOf(x, y);

        play.Press(PlaceOf(x, y) + (way * 0.49f));
        play.Move(PlaceOf(x, y) + (way * 0.59f));
        play.Release();
        play.Game.Seconds(1);

        Assert.Equal((PieceType.Free, later), (At(1, 1), At(x, y)));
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
            PixelOf(PlaceOf(Next)), PixelOf(PlaceOf(1, 1) + s_toHand));
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A1, At(1, 1));
    }

    /// <summary>The piece that was clicked to its cell still flies when the hand takes the next one, which it may have let go again by then.</summary>
    [Theory]
    [InlineData(0.02, 0, false)]
    [InlineData(0.1, 0, false)]
    [InlineData(0.2, 0, false)]
    [InlineData(0.1, 0.4, false)]
    [InlineData(0.1, 0, true)]
    public void A_drag_right_after_a_click_is_taken(double after, double held, bool isToBasket)
    {
        using DrawnBoard play = new(s_wide);
        PlayerHand hand = new(play.Game) { IsQuick = true };

        hand.Click(PixelOf(PlaceOf(0, 3)));
        hand.Rest(after);
        hand.Press(PixelOf(PlaceOf(Next)));
        hand.Carry(PixelOf(isToBasket ? PlaceOf(Basket) - new Vector2(0, 60) : PlaceOf(2, 2) + s_toHand));
        hand.Rest(held);
        hand.Release();
        hand.Rest(1);

        Assert.Equal((PieceType.A1, PieceType.A2, PieceType.A3), (At(0, 3), isToBasket ? Basket.GetContainedPieceType() : At(2, 2), Next.GetContainedPieceType()));
    }

    /// <summary>Meanwhile something has passed, and the hand was over another cell before.</summary>
    [Fact]
    public void A_piece_lies_where_it_was_let_go_and_not_where_the_board_has_seen_it_last()
    {
        using DrawnBoard play = new(s_wide);

        play.DragOver(Next, 0, 3);
        IDisposable passing = Field.HoldInput();
        play.Move(PlaceOf(2, 1) + s_toHand);
        passing.Dispose();
        play.Release();

        Assert.Equal((PieceType.Free, PieceType.A1), (At(0, 3), At(2, 1)));
    }

    /// <summary>A window has just closed, and it gets bright again.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.6)]
    public void A_floating_piece_can_be_dragged_while_something_passes(double held)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" });
        play.DropUntilItFloats(1, 1);
        PlayerHand hand = new(play.Game) { IsQuick = true };
        IDisposable passing = Field.HoldInput();

        hand.Press(PixelOf(PlaceOf(Next)));
        hand.Carry(PixelOf(PlaceOf(0, 1) + s_toHand));
        if (held > 0)
        {
            passing.Dispose();
            hand.Rest(held);
        }
        hand.Release();
        hand.Rest(0.2);
        passing.Dispose();
        hand.Rest(1);

        Assert.Equal((PieceType.Free, PieceType.A2), (At(1, 1), At(0, 1)));
    }

    /// <summary>Whoever looks for the right cell with the button down, also while something passes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hand_that_goes_on_to_another_cell_means_that_one(bool isPassing)
    {
        using DrawnBoard play = new(s_wide);
        using (isPassing ? Field.HoldInput() : null)
        {
            new PlayerHand(play.Game).Drag(PixelOf(PlaceOf(0, 3)), PixelOf(PlaceOf(2, 1)));
        }
        play.Game.Seconds(1);

        Assert.Equal((PieceType.Free, PieceType.A1), (At(0, 3), At(2, 1)));
    }

    /// <summary>All input is locked until it lies.</summary>
    [Theory]
    [InlineData(0.02)]
    [InlineData(0.1)]
    [InlineData(0.2)]
    public void The_way_home_opens_although_a_piece_still_flies(double after)
    {
        using DrawnBoard play = new(s_wide);
        PlayerHand hand = new(play.Game) { IsQuick = true };

        hand.Click(PixelOf(PlaceOf(0, 3)));
        hand.Rest(after);
        hand.Click(PixelOf(PlaceOf(Scene.Find<ChangeStateBottomPanel>()!.ButtonHome)));
        hand.Rest(1);

        Assert.Equal((PieceType.A1, 1), (At(0, 3), DialogsController.Instance.GetCountDialogs()));
    }

    public static TheoryData<string> Targets =>
        ["cell", "stump", "basket", nameof(PieceType.Helicopter), nameof(PieceType.Saw), nameof(PieceType.BoosterClonePiece), nameof(PieceType.BoosterLevelUp), nameof(PieceType.Crystal)];

    /// <summary>First on what the player takes, then on the cell where it goes.</summary>
    [Theory]
    [MemberData(nameof(Targets))]
    public void Who_clicks_on_everything_twice_plays_the_same_game(string target)
    {
        Assert.Equal(Play(Habit.Usual), Play(Habit.Double));

        string Play(Habit habit)
        {
            using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 00 / 00 A3 00 00 / A2 A2 00 A4 / 00 00 00 00", First = "A1 A5 A3" });
            PlayerHand.Habit = habit;
            Vector2 goal = PlaceOf(3, 0);
            if (Enum.TryParse(target, out PieceType booster))
            {
                InventoryItem slot = Unlock(booster);
                slot.CreateNewPiece();
                slot.IsFree = true;
                Click(PlaceOf(slot));
                goal = booster == PieceType.Crystal ? PlaceOf(2, 1) : PlaceOf(1, 2);
            }
            else if (target == "basket")
            {
                Click(PlaceOf(Basket));
                Click(PlaceOf(Basket));
            }
            else if (target == "stump")
            {
                Click(PlaceOf(Next));
            }
            Click(goal);
            Assert.Equal(1, Field.CurrentStep);
            return State;

            void Click(Vector2 place)
            {
                play.Tap(place);
                play.Game.Seconds(2);
            }
        }
    }

    /// <summary>Clicks and quick drags, at a moment in which the machine may have much to do.</summary>
    [Theory]
    [InlineData(30, false)]
    [InlineData(20, false)]
    [InlineData(12, false)]
    [InlineData(60, true)]
    [InlineData(12, true)]
    public void The_same_hand_plays_the_same_game_however_many_frames_there_are(int frames, bool halts)
    {
        Assert.Equal(Play(60, halts: false), Play(frames, halts));

        static string Play(int frames, bool halts)
        {
            using DrawnBoard play = new(s_wide);
            PlayerHand hand = new(play.Game) { FrameLength = 1.0 / frames, IsQuick = true };
            Drop(0, 3);
            hand.Rest(0.25);
            if (halts)
            {
                PlayerHand.HaltMachine();
            }
            hand.Click(PixelOf(PlaceOf(1, 3)));
            hand.Rest(0.15);
            hand.Click(PixelOf(PlaceOf(Basket)));
            hand.Rest(0.25);
            hand.Click(PixelOf(PlaceOf(3, 1)));
            hand.Rest(0.15);
            Drop(0, 2);
            hand.Rest(0.3);
            hand.Click(PixelOf(PlaceOf(2, 0)));
            hand.Rest(0.6);
            Drop(1, 2);
            hand.Rest(4);
            Assert.Equal(6, Field.CurrentStep);
            return State;

            void Drop(int x, int y) => hand.Drag(PixelOf(PlaceOf(Next)), PixelOf(PlaceOf(x, y) + s_toHand));
        }
    }
}

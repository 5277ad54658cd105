using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board;

/// <summary>What three pieces make floats, and the player says where it lands.</summary>
public class MergedPieceTests
{
    /// <summary>The next piece merges in the middle.</summary>
    private static readonly TestLevel s_level = new() { Cells = "A3 A1 A1 / 00 00 00 / 00 00 00", First = "A1 A3 A1" };

    /// <summary>On another piece, a free cell, beside the board, the basket.</summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 0)]
    [InlineData(0, -3)]
    [InlineData(-1, -1)]
    public void A_floating_piece_stays_in_the_air_until_it_is_put_down(int x, int y)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" });
        play.DropUntilItFloats(1, 1);
        play.Game.Seconds(0.5);

        play.Tap(x < 0 ? PlaceOf(Basket) : PlaceOf(x, y));
        play.Film($"refused_{x}_{y}", 0.5, 0.1);
        Assert.Equal((new CellPoint(1, 1), PieceType.None), (Next.FloatsOver, Basket.GetContainedPieceType()));

        play.Tap(PlaceOf(Scene.Find<ChangeStateBottomPanel>()!.ButtonPlace));
        play.Game.Seconds(1);
        Assert.Equal((PieceType.A2, PieceType.A3), (At(1, 1), Next.GetContainedPieceType()));
    }

    /// <summary>On a cell that will glow, or on the piece: the finger comes down during the merge, or in the moment when the light begins.</summary>
    [Theory]
    [InlineData(0, 1, 0.5)]
    [InlineData(0, 1, 1.4)]
    [InlineData(1, 1, 0.5)]
    [InlineData(1, 1, 1.4)]
    public void A_tap_that_has_not_seen_the_light_leaves_the_piece_in_the_air(int x, int y, double after)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" });
        play.Drop(Next, 1, 1);
        play.Game.Seconds(after);
        play.Press(PlaceOf(x, y));
        play.Game.Until(static () => Next.FloatsOver is not null && InputController.Instance.InputEnabled);
        play.Game.Seconds(0.05);
        play.Release();
        play.Game.Seconds(1);
        Assert.Equal(new CellPoint(1, 1), Next.FloatsOver);

        play.Tap(PlaceOf(x, y));
        play.Game.Seconds(1);
        Assert.Equal((null, PieceType.A2), (Next.FloatsOver, At(x, y)));
    }

    /// <summary>There the button will be that puts the piece down. But whoever takes up each piece there may only want the next one.</summary>
    [Theory]
    [InlineData(0.05, true)]
    [InlineData(0.15, true)]
    [InlineData(0.3, true)]
    [InlineData(0.9, true)]
    [InlineData(1.5, true)]
    [InlineData(1.9, true)]
    [InlineData(0.3, false, true)]
    [InlineData(0.9, true, true)]
    public void Who_knows_the_button_on_the_stump_need_not_wait_for_it(double after, bool isPutDown, bool isTakenUp = false)
    {
        using DrawnBoard play = new(s_level, static () => HintHabits.Learn(HintHabits.Floating));
        Vector2 stump = PlaceOf(Next);
        if (isTakenUp)
        {
            play.Tap(stump);
            play.Game.Seconds(1);
        }
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(after);
        play.Tap(stump);
        play.Game.Seconds(4);

        Assert.Equal(isPutDown ? (PieceType.A2, null) : (PieceType.Free, new CellPoint(1, 1)), (At(1, 1), Next.FloatsOver));
    }

    /// <summary>The first one lands while the second is on its way, and the button doesn't come before it can be used.</summary>
    [Theory]
    [InlineData(0.6)]
    [InlineData(1.5)]
    public void The_button_answers_who_has_laid_two_pieces_at_once(double after)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 00 / 00 00 00 / 00 00 00", First = "A1 A1 A3" }, static () => HintHabits.Learn(HintHabits.Floating));
        Vector2 stump = PlaceOf(Next);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(0.3);
        play.Tap(PlaceOf(2, 1));
        play.Game.Seconds(after);
        Assert.False(Scene.Find<ChangeStateBottomPanel>()!.ButtonPlace.Host.Active);
        play.Tap(stump);
        play.Game.Seconds(3);

        Assert.Equal((PieceType.A2, null), (At(2, 1), Next.FloatsOver));
    }

    /// <summary>He may have done so only once before.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(1, 0, 1)]
    public void Who_puts_a_piece_down_as_it_merges_and_taps_on_lays_the_next_one(int x, int y, int practice = 3)
    {
        using DrawnBoard play = new(s_level, () => Config.UserManager.Instance.SetValue(UMFields.HINT_PRACTICE(HintHabits.Floating), practice));
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(0.8);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(0.3);
        play.Tap(PlaceOf(x, y));
        play.Game.Seconds(4);

        Assert.Equal((PieceType.A2, PieceType.A3, null), (At(1, 1), At(x, y), Next.FloatsOver));
    }

    /// <summary>Both clicks come before the second of two merges.</summary>
    [Theory]
    [InlineData(0.3)]
    [InlineData(1.5)]
    public void Who_moves_a_piece_on_as_it_merges_and_taps_on_lays_the_next_one(double after)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A1 A1 00 00 / 00 00 00 00 / 00 A2 A2 00", First = "A1 A4 A1" }, static () => HintHabits.Learn(HintHabits.Floating));
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(2, 1));
        play.Game.Seconds(0.15);
        play.Tap(PlaceOf(3, 0));
        play.Game.Seconds(4);

        Assert.Equal((PieceType.A3, PieceType.A4, null), (At(2, 1), At(3, 0), Next.FloatsOver));
    }

    /// <summary>It has lain beside him all the while, though pieces have merged twice.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.25)]
    public void Who_puts_a_merged_piece_down_lays_the_crystal_that_waits_at_once(double after)
    {
        using DrawnBoard play = new(new TestLevel
        {
            Cells = "A1 A1 00 00 / 00 00 00 A4 / 00 A2 A2 A4", First = "A1 A3 A1", More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>",
        }, static () => HintHabits.Learn(HintHabits.Floating));
        Next.Sequence.Insert(0, new SequenceEntry { PieceType = PieceType.Crystal });
        play.DropUntilItFloats(0, 1);
        play.Game.Seconds(0.5);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(1.2);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(2, 1));
        play.Game.Seconds(4);

        Assert.Equal((PieceType.A3, new CellPoint(2, 1)), (At(1, 1), Next.FloatsOver));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.7, false)]
    [InlineData(0.7, true)]
    public void Who_wants_to_lay_the_next_piece_while_others_merge_is_told_what_floats(double after, bool isDragged)
    {
        using DrawnBoard play = new(s_level);
        Vector2 stump = PlaceOf(Next);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(after);
        if (isDragged)
        {
            play.Press(stump);
            play.Move(PlaceOf(2, 0));
            play.Release();
        }
        else
        {
            play.Tap(PlaceOf(2, 0));
        }
        play.Game.Until(static () => Next.FloatsOver is not null && InputController.Instance.InputEnabled);
        play.Game.Seconds(0.5);
        Assert.Equal((1, new CellPoint(1, 1)), (Scene.Find<RefusalNote>()!.Group.Alpha, Next.FloatsOver));
    }

    /// <summary>A double click only lays the piece. A later one puts down what has merged, also before it floats.</summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.4, false)]
    [InlineData(0.5, true)]
    public void A_second_click_on_the_cell_of_a_merge_puts_the_piece_down_unless_it_is_a_double_click(double after, bool isPutDown)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / A2 00 00 / 00 00 00", First = "A1 A3 A1" }, static () => HintHabits.Learn(HintHabits.Floating));
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(4);

        Assert.Equal(isPutDown ? (PieceType.A2, null) : (PieceType.Free, new CellPoint(1, 1)), (At(1, 1), Next.FloatsOver));
    }

    /// <summary>That tap has ended a speech, too. The next one comes after a pause, and isn't one too many.</summary>
    [Fact]
    public void Who_has_laid_a_piece_with_the_tap_that_ended_a_speech_puts_down_what_merges_there()
    {
        using DrawnBoard play = new(s_level, static () => HintHabits.Learn(HintHabits.Floating));
        Field.LockAllCells();
        play.Tap(PlaceOf(0, 0));
        play.Game.Seconds(0.3);
        TextBober.CreateAndShow("Well.").AddCallbackOnEvent(DialogState.EndHideAnimation, Field.UnlockAllCells);
        play.Game.Seconds(3);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(1.6);
        Assert.Null(Next.FloatsOver);

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(4);
        Assert.Equal(PieceType.A2, At(1, 1));
    }

    /// <summary>The piece that makes the merge still flies, or a coin lies over the cell.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void Who_knows_that_a_merge_will_float_taps_for_it_before_there_is_one(bool isKnown, bool isCoinThere)
    {
        using DrawnBoard play = new(s_level);
        if (isKnown)
        {
            HintHabits.Learn(HintHabits.Floating);
        }
        play.Tap(PlaceOf(1, 1));
        if (isCoinThere)
        {
            play.Game.Seconds(0.5);
            Field.GameBoardRenderer!.BonusEmmiter!.DropBonus(new CellPoint(1, 0), [new BonusDef { CurrencyType = CurrencyType.Coin, Amount = 1 }]);
        }
        play.Game.Seconds(0.05);
        Assert.Equal(isCoinThere, Field.IsLevitationOnLastStep);
        play.Tap(PlaceOf(1, 0));
        play.Game.Seconds(4);

        Assert.Equal(isKnown ? (PieceType.A2, null) : (PieceType.Free, new CellPoint(1, 1)), (At(1, 0), Next.FloatsOver));
    }

    /// <summary>Another piece lies there until his own has landed, which has a long way to fly.</summary>
    [Fact]
    public void Who_knows_that_a_cell_will_be_free_taps_there_while_his_piece_flies()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A1 A1 00 / 00 00 00 / 00 00 00 / 00 00 00 / 00 00 00", First = "A1 A3 A1" }, static () => HintHabits.Learn(HintHabits.Floating));
        play.Tap(PlaceOf(2, 4));
        play.Tap(PlaceOf(1, 4));
        play.Game.Seconds(4);

        Assert.Equal((PieceType.A2, null), (At(1, 4), Next.FloatsOver));
    }

    /// <summary>He lets go in the moment in which his last piece lands and merges.</summary>
    [Fact]
    public void Who_taps_a_cell_again_while_his_piece_flies_there_puts_nothing_down()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" }, static () => HintHabits.Learn(HintHabits.Floating));
        play.Tap(PlaceOf(1, 1));
        play.Press(PlaceOf(1, 1) + new Vector2(25, 0));
        play.Game.Until(static () => Field.IsLevitationOnLastStep);
        play.Release();
        play.Game.Seconds(4);
        Assert.Equal(new CellPoint(1, 1), Next.FloatsOver);
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.6)]
    public void A_tap_while_pieces_merge_is_forgotten_when_one_floats(double after)
    {
        using DrawnBoard play = new(s_level);
        play.Drop(Next, 1, 1);
        play.Game.Seconds(after);
        play.Tap(PlaceOf(1, 0));
        play.Game.Seconds(4);
        Assert.Equal((new CellPoint(1, 1), PieceType.Free), (Next.FloatsOver, At(1, 0)));
    }

    /// <summary>He sees what becomes of his piece, and wants it one cell further. The light around it comes later, in the last case while he drags.</summary>
    [Theory]
    [InlineData(0.6, 0)]
    [InlineData(1.3, 0)]
    [InlineData(1.6, 0)]
    [InlineData(1.8, 0)]
    [InlineData(1.2, 0.8)]
    public void A_merged_piece_can_be_dragged_on_before_it_floats(double after, double secondsOfDrag)
    {
        using DrawnBoard play = new(s_level);
        play.Drop(Next, 1, 1);
        play.Game.Seconds(after);

        play.Press(PlaceOf(1, 1));
        play.Game.Frame();
        play.Move(PlaceOf(1, 0));
        play.Game.Seconds(secondsOfDrag);
        play.Release();
        play.Game.Seconds(3);

        Assert.Equal((PieceType.A2, PieceType.A3), (At(1, 0), Next.GetContainedPieceType()));
    }

    /// <summary>The cells around a merged piece shine before it floats. Who has seen that before needs only see the merge.</summary>
    [Theory]
    [InlineData(0.05, 1, 0, true, true)]
    [InlineData(0.05, 1, 0, false, false)]
    [InlineData(0.3, 1, 2, true, true)]
    [InlineData(0.9, 1, 0, true, true, 1.5)]
    [InlineData(0.05, 1, 1, true, false)]
    [InlineData(0.15, 1, 1, true, false)]
    [InlineData(0.3, 1, 1, true, true)]
    [InlineData(0.9, 1, 1, true, true)]
    [InlineData(0.9, 1, 1, true, true, 1.5)]
    [InlineData(1.3, 1, 1, true, true, 0.5)]
    [InlineData(0.9, 2, 0, true, false)]
    [InlineData(1.4, 1, 0, false, false)]
    [InlineData(1.6, 1, 0, false, true)]
    [InlineData(1.7, 1, 0, false, true)]
    [InlineData(1.6, 1, 1, false, true)]
    [InlineData(1.6, 2, 0, false, false)]
    public void A_tap_on_a_cell_of_which_he_knows_that_it_shines_lays_the_merged_piece_there(double after, int x, int y, bool isKnown, bool isLaid, double held = 0)
    {
        using DrawnBoard play = new(s_level);
        if (isKnown)
        {
            HintHabits.Learn(HintHabits.Floating);
        }
        play.Drop(Next, 1, 1);
        play.Game.Seconds(after);
        play.Press(PlaceOf(x, y));
        play.Game.Seconds(held);
        play.Release();
        play.Game.Seconds(3);

        Assert.Equal(isLaid ? (PieceType.A2, null) : (PieceType.Free, new CellPoint(1, 1)), (At(x, y), Next.FloatsOver));
    }

    [Fact]
    public void Who_drags_the_next_piece_while_another_floats_is_told_so()
    {
        using DrawnBoard play = new(s_level);
        Vector2 stump = PlaceOf(Next);
        play.DropUntilItFloats(1, 1);
        play.Game.Seconds(1);
        List<PieceRefusedEvent> refused = [];
        EventDispatcher.Instance.AddListener<PieceRefusedEvent>(refused.Add);
        play.Press(stump);
        play.Move(PlaceOf(1, 0));
        play.Release();
        play.Game.Seconds(1);

        Assert.Equal((1, new CellPoint(1, 1)), (refused.Count, Next.FloatsOver));
    }

    [Fact]
    public void Who_drags_a_floating_piece_by_its_edge_lays_no_other_one()
    {
        using DrawnBoard play = new(s_level);
        play.Drop(Next, 1, 1);
        play.Game.Seconds(4);
        play.Press(PlaceOf(1, 1) + new Vector2(44, -49));
        play.Move(PlaceOf(2, 1));
        play.Release();
        play.Game.Seconds(3);
        Assert.Equal((PieceType.Free, PieceType.A2), (At(1, 1), At(2, 1)));
    }

    /// <summary>A tap from before is none for it. Whoever taps on is heard as soon as he can have seen the light.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.25)]
    [InlineData(0.4)]
    public void Who_taps_on_lays_a_floating_piece_as_soon_as_its_light_could_be_seen(double between)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A1 A1 / 00 00 00 / A2 A3 00", First = "A1 A3 A1" });
        play.Drop(Next, 1, 1);
        play.Tap(PlaceOf(0, 1));
        play.Game.Until(static () => Next.FloatsOver is not null);
        double seen = Clock.RealTime + Sight.OfLight;
        play.Film("floating", 0.1, 0.1);
        Assert.Contains("PanelSpecialHints_Floating", Scene.FindAll<HintsPanel>().Select(static hint => hint.Host.Name));

        while (InputController.Instance.InputEnabled && Next.FloatsOver == new CellPoint(1, 1))
        {
            play.Tap(PlaceOf(0, 1));
            play.Game.Seconds(between);
        }

        Assert.InRange(Clock.RealTime, seen, seen + between + between + 0.1);
        play.Game.Until(static () => Next.DragSource == PieceDragSource.RespawnLevitation && Next.FloatsOver == new CellPoint(0, 1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_floating_piece_goes_to_any_cell_beside_it(bool isDragged)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A1 A1 / 00 00 00 / A2 A3 00", First = "A1 A3 A1" });
        play.Drop(Next, 1, 1);
        play.Game.Seconds(3);
        play.Film($"floating_to_friends_{isDragged}", 0.1, 0.1);

        if (isDragged)
        {
            play.Drop(Next, 2, 1);
        }
        else
        {
            play.Tap(PlaceOf(2, 1));
        }
        play.Game.Seconds(1);

        Assert.Equal((PieceType.A2, PieceType.Free), (At(2, 1), At(1, 1)));
    }

    [Fact]
    public void What_a_floating_piece_waits_for_is_said_until_the_player_knows_it_and_at_the_finger_of_whoever_wants_something_else()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / A2 00 A2", First = "A1 A3 A1" }, static () => HintHabits.Learn(HintHabits.Floating));
        play.Drop(Next, 1, 1);
        play.Game.Until(static () => Next is { DragSource: PieceDragSource.RespawnLevitation, IsPieceSelected: true });
        play.Game.Seconds(1);
        Assert.DoesNotContain(Scene.FindAll<HintsPanel>(), static hint => hint.Host.Name.Contains("Floating", StringComparison.Ordinal));

        foreach (Vector2 wrong in (Vector2[])[PlaceOf(Basket), PlaceOf(0, 0)])
        {
            play.Tap(wrong);
            play.Game.Seconds(0.5);
            RefusalNote note = Scene.Find<RefusalNote>()!;
            Assert.Equal((1, true), (note.Group.Alpha, Vector2.Distance(PlaceOf(note), wrong) < 100));
        }
    }
}

using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board;

public class PlayersHandTests
{
    private static readonly TestLevel s_level = new() { Cells = "A2 00 00 / 00 00 00 / B2 00 00", First = "A1 A3 A1 A1 A1" };

    [Fact]
    public void A_piece_that_is_refused_flies_home_and_the_next_tap_sends_it()
    {
        using DrawnBoard play = new(s_level);
        Vector3 home = Next.GetContainedPiece()!.Host.Position;

        play.DragOver(Next, 0, 2);
        Assert.True(Next.GetContainedPiece()!.Host.Position.Y > PlaceOf(0, 2).Y - 38);
        play.Release();
        play.Game.Seconds(0.35);

        Assert.Equal(PieceType.A2, At(0, 2));
        Assert.Equal(home, Next.GetContainedPiece()!.Host.Position);
        Assert.True(Next.IsPieceSelected);
        play.Tap(PlaceOf(2, 0));
        play.Game.Seconds(1);
        Assert.Equal(PieceType.A1, At(2, 0));
        Assert.Equal(PieceType.A3, Next.GetContainedPieceType());

        play.Drop(Next, 2, 2);
        Assert.Equal(PieceType.A3, At(2, 2));
        Assert.True(Next is { IsPieceSelected: true, IsDragInProgress: false });
    }

    [Fact]
    public void A_piece_stays_still_in_the_hand_when_a_cell_refuses_it()
    {
        using DrawnBoard play = new(s_level);
        Field.LockCell(new CellPoint(2, 2));
        Vector3 home = Next.GetContainedPiece()!.Host.Position;

        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(0.04);
        Assert.Equal(home, Next.GetContainedPiece()!.Host.Position);

        play.Game.Seconds(1);
        Assert.Equal((home.X, true), (Next.GetContainedPiece()!.Host.Position.X, Next.IsPieceSelected));
        Assert.Equal(PieceType.Free, At(2, 2));
    }

    /// <summary>A medal, or a will of its own.</summary>
    [Theory]
    [InlineData(PieceType.A2, 1, "Medal_A2")]
    [InlineData(PieceType.B1, 0, "B1")]
    public void A_piece_tells_first_what_it_grows_into_and_then_what_is_special_about_it(PieceType piece, int skin, string hint)
    {
        using DrawnBoard play = new(new TestLevel { Cells = $"{piece} 00 00 / 00 00 00 / 00 A3 00" });
        Field.GameBoardRenderer!.GetPieceAt(new CellPoint(0, 2))!.SetSkin(skin);
        play.Tap(PlaceOf(0, 2));
        play.Game.Seconds(0.5);
        Assert.Equal($"HintsPanel_{piece}", Scene.FindAll<HintsPanel>()[^1].Host.Name);
        play.Game.Seconds(2);
        play.Film($"special_{piece}", 0.1, 0.1);
        Assert.Equal($"PanelSpecialHints_{hint}", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name);
    }

    [Fact]
    public void A_piece_that_grows_into_nothing_says_at_once_what_it_is()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "C1 00 00 / 00 00 00 / 00 A3 00" });
        play.Tap(PlaceOf(0, 2));
        play.Game.Seconds(0.5);

        Assert.Equal("PanelSpecialHints_C1", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name);
    }

    /// <summary>It has closed the field, and will speak of the same piece in a moment.</summary>
    [Fact]
    public void The_strip_of_hints_leaves_the_word_to_a_lesson()
    {
        using DrawnBoard play = new(s_level);
        Next.SelectPiece();
        play.Game.Seconds(0.5);
        Assert.Contains(Scene.FindAll<HintsPanel>(), static hint => hint.IsInView);

        Field.LockAllCells();
        Next.SelectPiece();
        play.Game.Seconds(0.5);
        Assert.DoesNotContain(Scene.FindAll<HintsPanel>(), static hint => hint.IsInView);

        Field.UnlockAllCells();
        play.Game.Seconds(0.5);
        Assert.Contains(Scene.FindAll<HintsPanel>(), static hint => hint.IsInView);
    }

    public static TheoryData<string, string> Covers => new()
    {
        { "Cloud", Souls.SoulItems.Swarm(1, 2, 9) },
        { "Swamp", Souls.SoulItems.Swamp(1, 2, 2, 9) },
        { "Chains", Souls.SoulItems.Chains(1, 2, "2,3", "Build_A6", 1) },
    };

    [Theory]
    [MemberData(nameof(Covers))]
    public void What_covers_a_piece_says_why_three_of_a_kind_do_not_merge(string name, string cover)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 / 00 A1 00 / 00 A1 00 / 00 00 00", Field = cover });
        play.Drop(Next, 1, 0);
        play.Game.Seconds(3.5);
        play.Film($"covered_{name}", 0.1, 0.1);

        Assert.Equal((PieceType.A1, PieceType.A1), (At(1, 0), At(1, 2)));
        Assert.Equal($"PanelSpecialHints_Covered_{name}", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name);
    }

    [Fact]
    public void A_tap_while_a_piece_flies_is_carried_out_when_it_has_landed()
    {
        using DrawnBoard play = new(s_level);
        play.Tap(PlaceOf(2, 0));
        Assert.False(InputController.Instance.InputEnabled);

        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A1, At(2, 0));
        Assert.Equal(PieceType.A3, At(2, 2));
    }

    [Fact]
    public void A_quick_drag_from_the_empty_basket_lays_nothing()
    {
        using DrawnBoard play = new(s_level);
        play.Tap(PlaceOf(2, 2));
        play.Drop(Basket, 2, 0);
        play.Game.Seconds(1);

        Assert.Equal((PieceType.A1, PieceType.Free), (At(2, 2), At(2, 0)));
    }

    [Fact]
    public void A_coin_in_the_air_leaves_the_tap_to_the_cell_below()
    {
        using DrawnBoard play = new(s_level);
        Field.GameBoardRenderer!.BonusEmmiter!.DropBonus(new CellPoint(1, 1), [new BonusDef { CurrencyType = CurrencyType.Coin, Amount = 1 }]);

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A1, At(1, 1));
    }

    /// <summary>He has seen it jump there. Only in hasty time he can't.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.7)]
    [InlineData(0.7, true)]
    public void Who_sees_a_coin_and_taps_it_wants_the_coin_and_not_the_cell_below(double after, bool isTwice = false)
    {
        using DrawnBoard play = new(s_level);
        Bonus coin = DropCoin(play, PlaceOf(1, 1));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(1, 1));
        if (isTwice)
        {
            play.Game.Seconds(0.4);
            play.Tap(PlaceOf(1, 1));
        }
        play.Game.Seconds(1);

        Assert.Equal((PieceType.Free, false), (At(1, 1), coin.Button.Host.Active));
    }

    [Fact]
    public void A_coin_takes_the_tap_also_while_nothing_can_be_laid()
    {
        using DrawnBoard play = new(s_level);
        Bonus coin = DropCoin(play, PlaceOf(1, 1));
        play.Game.Seconds(1);
        using (Field.HoldInput())
        {
            play.Tap(PlaceOf(1, 1));
        }
        play.Game.Seconds(1);

        Assert.Equal((PieceType.Free, false), (At(1, 1), coin.Button.Host.Active));
    }

    /// <summary>Nobody can have seen it go at once.</summary>
    [Theory]
    [InlineData(0.1, PieceType.Free)]
    [InlineData(0.8, PieceType.Free)]
    [InlineData(0.1, PieceType.Free, true)]
    [InlineData(1.2, PieceType.A1)]
    public void A_tap_on_a_coin_that_has_just_flown_off_lays_nothing_there(double after, PieceType laid, bool isTwice = false)
    {
        using DrawnBoard play = new(s_level);
        Bonus coin = DropCoin(play, PlaceOf(1, 1));
        play.Game.Until(() => !coin.Button.Host.Active);
        play.Game.Seconds(after);
        play.Tap(PlaceOf(1, 1));
        if (isTwice)
        {
            play.Game.Seconds(0.4);
            play.Tap(PlaceOf(1, 1));
        }
        play.Game.Seconds(1);

        Assert.Equal(laid, At(1, 1));
    }

    /// <summary>The coin beside it has been tapped, and takes it along.</summary>
    [Fact]
    public void A_tap_on_a_coin_that_flies_off_before_it_has_come_to_rest_lays_nothing_there()
    {
        using DrawnBoard play = new(s_level);
        Bonus coin = Field.GameBoardRenderer!.BonusEmmiter!.DropBonus(new CellPoint(1, 1), [new BonusDef { CurrencyType = CurrencyType.Coin, Amount = 1 }])[0];
        play.Game.Seconds(0.55);
        Assert.False(coin.Button.Host.Active);
        Vector2 place = Camera.Main.ToScreen(coin.Host.Position);
        coin.FlyAndCollect();
        play.Game.Seconds(0.4);
        new PlayerHand(play.Game).Click(place);
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A1, Next.GetContainedPieceType());
    }

    /// <summary>It lies over the next cell, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_taps_the_middle_of_a_cell_and_only_the_edge_of_a_coin_wants_the_cell(bool isFloating)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 00 00", First = "A1 A3 A1" });
        if (isFloating)
        {
            play.DropUntilItFloats(1, 1);
        }
        Bonus coin = DropCoin(play, Vector2.Lerp(PlaceOf(1, 0), PlaceOf(2, 0), 0.45f));
        play.Game.Seconds(1);
        play.Tap(PlaceOf(1, 0));
        play.Game.Seconds(1);

        Assert.Equal((isFloating ? PieceType.A2 : PieceType.A1, false), (At(1, 0), coin.Button.Host.Active));
    }

    /// <summary>He puts down what floats, which sends the coin off, and goes on to that.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(0.8)]
    public void Who_touches_a_piece_and_then_a_coin_lays_nothing_there(double after)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 00 00", First = "A1 A3 A1" });
        play.DropUntilItFloats(1, 1);
        Bonus coin = DropCoin(play, PlaceOf(0, 0));
        play.Game.Seconds(1);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(0, 0));
        play.Game.Seconds(3);

        Assert.Equal((PieceType.A2, PieceType.Free), (At(1, 1), At(0, 0)));
    }

    /// <summary>On all half columns that are neither too near nor too far, before any place takes a second one.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 1)]
    public void Prizes_land_up_to_two_columns_away_in_the_next_row(int from, int to)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 00 / 00 -- 00 -- / 00 00 00 00" });
        List<BonusAnimationDef> arcs = Field.GameBoardRenderer!.BonusEmmiter!.GenerateAnimationDefsForBonuses(new CellPoint(0, from), [.. new BonusDef[6]]);
        Vector2[] places = [PlaceOf(1, to), (PlaceOf(1, to) + PlaceOf(2, to)) / 2, PlaceOf(2, to)];
        Assert.All(places, place => Assert.Equal(2, arcs.Count(arc => Vector2.Distance(arc.jumpFinalPos, place) < 1)));
    }

    /// <summary>It hides what lies below, and only glowing cells take the piece that floats, or will in a moment.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void Who_takes_a_coin_from_a_cell_that_takes_no_piece_makes_no_mistake(bool isFloating, bool isTwice)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / 00 00 A2", First = "A1 A3 A1" });
        if (isFloating)
        {
            play.DropUntilItFloats(1, 1);
        }
        else
        {
            play.Drop(Next, 1, 1);
        }
        Bonus coin = DropCoin(play, PlaceOf(0, 0));

        play.Tap(PlaceOf(0, 0));
        if (isTwice)
        {
            play.Game.Seconds(0.2);
            play.Tap(PlaceOf(0, 0));
        }
        play.Game.Until(static () => Next.FloatsOver is not null && InputController.Instance.InputEnabled);
        play.Game.Seconds(0.5);

        Assert.Equal((0, false), (Scene.Find<RefusalNote>()!.Group.Alpha, coin.Button.Host.Active));
    }

    /// <summary>Meanwhile the player has taken up something else, or somebody stands there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_that_was_kept_is_forgotten_when_it_would_mean_something_else(bool isFromBasket)
    {
        using DrawnBoard play = new(s_level);
        PutIntoBasket(play, isDragged: false);
        using (Field.HoldInput())
        {
            play.Tap(PlaceOf(1, 1));
            if (isFromBasket)
            {
                Basket.SelectPiece();
            }
            else
            {
                Field.AddPieceToBoard(PieceType.B2, new CellPoint(1, 1));
            }
        }
        play.Game.Seconds(1);

        Assert.Equal((isFromBasket ? PieceType.Free : PieceType.B2, 0), (At(1, 1), Field.CurrentStep));
    }

    /// <summary>A lesson closes the board a moment before it speaks. The player has not seen that yet.</summary>
    [Theory]
    [InlineData(1, 1, false, PieceType.A1)]
    [InlineData(1, 1, true, PieceType.A1)]
    [InlineData(2, 2, false, PieceType.Free)]
    [InlineData(2, 2, true, PieceType.Free)]
    public void A_move_on_a_board_that_a_lesson_has_closed_waits_until_cells_open(int x, int y, bool isDragged, PieceType later)
    {
        using DrawnBoard play = new(s_level);
        Field.LockAllCells();
        if (isDragged)
        {
            play.Drop(Next, x, y);
        }
        else
        {
            play.Tap(PlaceOf(x, y));
        }
        play.Game.Seconds(3);
        Assert.Equal(PieceType.Free, At(x, y));

        Field.UnlockCell(new CellPoint(1, 1));
        play.Game.Seconds(1);
        Assert.Equal(later, At(x, y));
    }

    [Fact]
    public void Who_taps_a_closed_cell_while_something_flies_is_told_that_only_others_are_open()
    {
        using DrawnBoard play = new(s_level);
        Field.LockAllCells();
        Field.UnlockCell(new CellPoint(1, 1));
        Field.GameBoardRenderer!.TutorialCellsController!.HighlightTutorialCell(new CellPoint(1, 1), hideFilling: false);
        using (Field.HoldInput())
        {
            play.Tap(PlaceOf(2, 2));
        }
        play.Game.Seconds(0.5);

        Assert.Equal((PieceType.Free, 1), (At(2, 2), Scene.Find<RefusalNote>()!.Group.Alpha));
    }

    /// <summary>The last free cell counts that he has tapped. If he could have seen the speaker before the first tap, all are for him.</summary>
    [Theory]
    [InlineData(-0.3, 0, 2, 1)]
    [InlineData(-0.3, 0, 2, 0, 6)]
    [InlineData(0.2, 0, 2, 1)]
    [InlineData(0.45, 0, 2, 1)]
    [InlineData(-0.3, 1, 1, 1)]
    [InlineData(-0.3, 2, 2, 2)]
    [InlineData(0.6, 0, 2, 0)]
    [InlineData(0.6, 2, 2, 0)]
    public void A_move_that_a_speech_overtakes_is_made_when_he_has_tapped_it_away(double after, int x, int y, int laid, double listened = 3)
    {
        using DrawnBoard play = new(s_level);
        Field.LockAllCells();
        if (after < 0)
        {
            play.Tap(PlaceOf(1, 1));
            play.Game.Seconds(-after);
        }
        TextBober.CreateAndShow("Well.").AddCallbackOnEvent(DialogState.EndHideAnimation, Field.UnlockAllCells);
        if (after > 0)
        {
            play.Game.Seconds(after);
            play.Tap(PlaceOf(1, 1));
        }
        play.Game.Seconds(listened);
        Assert.Equal(1, DialogsController.Instance.GetCountDialogs());
        while (DialogsController.Instance.GetCountDialogs() > 0)
        {
            play.Tap(PlaceOf(x, y));
            play.Game.Seconds(1);
        }
        play.Game.Seconds(1);

        Assert.Equal((laid == 1, laid == 2), (At(1, 1) == PieceType.A1, At(2, 2) == PieceType.A1));
    }

    /// <summary>He has decided on both before he could read anything. Who thinks for longer, or has listened, means his last tap.</summary>
    [Theory]
    [InlineData(0.1, 0.6, true)]
    [InlineData(0.45, 0.6, true)]
    [InlineData(0.8, 0.4, true)]
    [InlineData(0.8, 0.7, true)]
    [InlineData(0.45, 1.1, false)]
    public void Two_quick_moves_that_a_speech_overtakes_are_both_made(double after, double between, bool areBoth)
    {
        using DrawnBoard play = new(s_level);
        TextBober.CreateAndShow("Well.");
        play.Game.Seconds(after);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(between);
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(2);
        if (DialogsController.Instance.GetCountDialogs() > 0)
        {
            play.Tap(PlaceOf(0, 2));
        }
        play.Game.Seconds(3);

        Assert.Equal(areBoth ? (PieceType.A1, PieceType.A3) : (PieceType.Free, PieceType.A1), (At(1, 1), At(2, 2)));
    }

    /// <summary>Also one into the basket.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_move_that_a_speech_overtakes_waits_until_that_is_read(bool isIntoBasket)
    {
        using DrawnBoard play = new(s_level);
        using (Field.HoldInput())
        {
            play.Tap(isIntoBasket ? PlaceOf(Basket) : PlaceOf(1, 1));
            TextBober.CreateAndShow("The basket keeps one piece for you. It asks nothing for that, and it never eats any.");
            play.Game.Seconds(0.1);
        }
        play.Game.Seconds(6);
        play.Tap(PlaceOf(0, 2));
        play.Game.Seconds(2);

        Assert.Equal(isIntoBasket ? (PieceType.A1, PieceType.Free) : (PieceType.None, PieceType.A1), (Basket.GetContainedPieceType(), At(1, 1)));
    }

    /// <summary>Nor does it open the slot of a booster.</summary>
    [Fact]
    public void A_click_that_lasts_until_somebody_speaks_lays_nothing_below_him()
    {
        using DrawnBoard play = new(s_level);
        foreach (Vector2 place in (Vector2[])[PlaceOf(1, 1), PlaceOf(Field.GetInventoryItems()[0])])
        {
            TextBober speech = TextBober.CreateAndShow("Well.");
            play.Game.Seconds(0.6);
            play.Press(place);
            play.Game.Until(() => speech.CurrentDialogState == DialogState.Displayed && InputController.Instance.InputEnabled);
            play.Release();
            play.Game.Seconds(1);
            Assert.Equal((PieceType.Free, speech), (At(1, 1), DialogsController.Instance.GetLastDialog()));

            speech.CloseDialog();
            play.Game.Seconds(2);
        }
    }

    [Fact]
    public void Who_drags_the_next_piece_over_a_speech_ends_that_and_lays_the_piece()
    {
        using DrawnBoard play = new(s_level);
        Field.LockAllCells();
        TextBober.CreateAndShow("Drag a piece.").AddCallbackOnEvent(DialogState.EndHideAnimation, Field.UnlockAllCells);
        play.Game.Seconds(3);
        play.Drop(Next, 1, 1);
        play.Game.Seconds(2);

        Assert.Equal((0, PieceType.A1), (DialogsController.Instance.GetCountDialogs(), At(1, 1)));
    }

    /// <summary>Whoever taps through a speech taps once too often. Later, or somewhere else, he means the board.</summary>
    [Theory]
    [InlineData(1, 1, 0.05, true)]
    [InlineData(1, 1, 0.4, true)]
    [InlineData(2, 2, 0.6, false)]
    [InlineData(2, 2, 0.8, false)]
    [InlineData(2, 2, 1.3, true)]
    [InlineData(1, 1, 0.6, true)]
    public void The_second_tap_of_a_double_one_that_closes_a_speech_lays_no_piece(int x, int y, double after, bool isMove)
    {
        using DrawnBoard play = new(s_level);
        play.Drop(Next, 2, 0);
        play.Game.Seconds(1);
        TextBober speech = TextBober.CreateAndShow("Well.");
        play.Game.Until(() => speech.AllowClose && speech.CurrentDialogState == DialogState.Displayed);
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(after);
        Assert.Equal(after > 0.5 ? 0 : 1, DialogsController.Instance.GetCountDialogs());

        play.Tap(PlaceOf(x, y));
        play.Game.Seconds(1);

        Assert.Equal(isMove ? PieceType.A3 : PieceType.Free, At(x, y));
    }

    /// <summary>His first click comes a moment too soon, and shows him what he has in hand.</summary>
    [Fact]
    public void Who_clicks_again_where_he_has_ended_a_speech_means_the_second_click()
    {
        using DrawnBoard play = new(s_level);
        TextBober speech = TextBober.CreateAndShow("Well.");
        play.Game.Until(() => speech.AllowClose && speech.CurrentDialogState == DialogState.Displayed);
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(0.7);
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(0.05);
        Assert.True(Next.GetContainedPiece()!.Host.Scale.X > Next.PieceScale);

        play.Game.Seconds(0.1);
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(1);
        Assert.Equal(PieceType.A1, At(2, 2));
    }

    [Theory]
    [InlineData("tap", PieceType.A1, PieceType.None)]
    [InlineData("drag", PieceType.A1, PieceType.None)]
    [InlineData("basket", PieceType.Free, PieceType.A1)]
    public void Who_has_closed_a_window_need_not_wait_until_it_is_gone(string move, PieceType laid, PieceType kept)
    {
        using DrawnBoard play = new(s_level);
        Vector2 stump = PlaceOf(Next);
        DialogMessageBox box = StandardDialogsFactory.ShowWithTitleMessageAndOk("Closed", "Not yet.");
        play.Game.Seconds(2);
        play.Tap(PlaceOf(box.Host.FindAll<Button>().Last()));
        play.Game.Seconds(0.05);
        Assert.True(box.IsOnWayOut);
        switch (move)
        {
            case "tap":
                play.Tap(PlaceOf(1, 1));
                break;
            case "drag":
                play.Press(stump);
                play.Move(PlaceOf(1, 1));
                play.Release();
                break;
            default:
                play.Tap(PlaceOf(Basket));
                break;
        }
        play.Game.Seconds(2);

        Assert.Equal((laid, kept), (At(1, 1), Basket.GetContainedPieceType()));
    }

    /// <summary>He sees the board, and no longer means the speech.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    public void Who_taps_on_after_a_speech_soon_lays_a_piece(double between)
    {
        using DrawnBoard play = new(s_level);
        TextBober speech = TextBober.CreateAndShow("Well.");
        play.Game.Until(() => speech.AllowClose && speech.CurrentDialogState == DialogState.Displayed);
        play.Tap(PlaceOf(2, 2));
        play.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0);
        double free = Clock.RealTime;
        while (Field.CurrentStep == 0)
        {
            play.Tap(PlaceOf(2, 2));
            play.Game.Seconds(between);
        }

        Assert.InRange(Clock.RealTime - free, Sight.OfWord, 1.75);
    }

    /// <summary>The box opens with the very move in which John lifts the tent, and holds another John.</summary>
    [Fact]
    public void What_John_has_lifted_is_laid_before_anything_from_a_box()
    {
        using DrawnBoard play = new(new TestLevel
        {
            Cells = "A3 00 00 00 / 00 00 00 00 / A4 A4 00 00", First = "A1 A1 A1", More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>",
        });
        Field.OfferNext(PieceType.Helicopter, preserveQueue: true);
        Field.LogicProcessor.GboxLogicBehaviour.AddNextSpawnerPoints([new CellPoint(3, 0)]);
        Field.LogicProcessor.GboxLogicBehaviour.SpawnBox(RandomPiece.ParseTokenWithMeta("$M(G1, 0, LJ)"));
        play.Game.Seconds(2);

        play.Tap(PlaceOf(0, 2));
        play.Film("lifted", 5, 0.2);
        Assert.Equal((PieceType.Free, PieceType.Free, PieceType.A3), (At(0, 2), At(3, 0), Next.GetContainedPieceType()));

        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(3);
        Assert.Equal((PieceType.A3, PieceType.Helicopter), (At(2, 2), Next.GetContainedPieceType()));
    }

    /// <summary>It lands in the very moment in which the booster works. Only what the booster has brought costs no move.</summary>
    [Theory]
    [InlineData(CurrencyType.VazaJohn, false, "A3* Helicopter A1")]
    [InlineData(CurrencyType.BoosterClonePiece, false, "Helicopter A3* A1")]
    [InlineData(CurrencyType.BoosterClonePiece, true, "A3* A1* Helicopter")]
    public void A_present_on_its_way_takes_nothing_from_what_a_booster_brings(CurrencyType booster, bool isLiftedWaiting, string expected)
    {
        using DrawnBoard play = new(new TestLevel
        {
            Cells = "A3 00 00 00 / 00 00 00 00 / A4 A4 00 00", First = "A1 A1 A1", More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>",
        }, () => CurrencyHelper.AddResource(booster, 1, null, false));
        InventoryItem slot = Unlock(CurrencyHelper.CurrencyToPiece(booster));
        Field.LogicProcessor.GboxLogicBehaviour.AddNextSpawnerPoints([new CellPoint(3, 0)]);
        Field.LogicProcessor.GboxLogicBehaviour.SpawnBox(RandomPiece.ParseTokenWithMeta("$M(G1, 0, LJ)"));
        play.Game.Seconds(2);
        play.Drop(Next, 2, 0);
        play.Game.Seconds(1.5);
        Next.Sequence[0].PieceSoul = isLiftedWaiting ? new JohnPieceSoul() : null;

        play.Drop(slot, 0, 2);
        play.Game.Seconds(3);
        IEnumerable<(PieceType Type, PieceSoul? Soul)> coming = Next.Sequence.Select(static entry => (entry.PieceType, entry.PieceSoul))
            .Prepend((Next.GetContainedPieceType(), Field.Souls.GetValueOrDefault(PieceDragSource.Respawn)));
        Assert.Equal(expected, string.Join(' ', coming.Take(3).Select(static piece => $"{piece.Type}{(piece.Soul is null ? "" : "*")}")));
    }

    /// <summary>What it sends comes after the piece that he has seen on the stump, taken up, or pressed a cell for.</summary>
    [Theory]
    [InlineData("tap", 0)]
    [InlineData("tap", 0.6)]
    [InlineData("tap", 0, true)]
    [InlineData("drag", 0)]
    [InlineData("drag", 0.6)]
    public void A_present_that_opens_takes_nothing_out_of_the_hand(string how, double seconds, bool isStumpEmpty = false)
    {
        using DrawnBoard play = new(LevelWithPresent(CurrencyType.VazaCrystal));
        play.Tap(PlaceOf(0, 0));
        play.Game.Seconds(0.3);
        if (isStumpEmpty)
        {
            play.Game.Until(static () => Next.GetContainedPiece() is null);
            play.Game.Seconds(0.15);
        }
        if (how == "drag")
        {
            play.DragOver(Next, 2, 0);
        }
        else
        {
            play.Press(PlaceOf(2, 0));
        }
        play.Game.Seconds(seconds);
        play.Release();
        play.Game.Seconds(4);

        Assert.Equal((PieceType.A3, PieceType.Crystal, PieceType.A1), (At(2, 0), Next.GetContainedPieceType(), Next.Sequence[0].PieceType));
    }

    /// <summary>
    /// A present flies over with a crystal. Where his next piece merges as well, the player means that, also if the crystal has just landed.
    /// Where only the crystal merges, he means it once he can have seen it.
    /// </summary>
    [Theory]
    [InlineData("A1 A1", 0.2, PieceType.A2, PieceType.Crystal)]
    [InlineData("A1 A1", 0.6, PieceType.A2, PieceType.Crystal)]
    [InlineData("A1 A1", 1.3, PieceType.A2, PieceType.Crystal)]
    [InlineData("A1 A1", 2.2, PieceType.A2, PieceType.A1)]
    [InlineData("A4 A4", 0.2, PieceType.A1, PieceType.Crystal)]
    [InlineData("A4 A4", 0.6, PieceType.A5, PieceType.A1)]
    [InlineData("A4 A4", 1.3, PieceType.A5, PieceType.A1)]
    public void A_tap_while_a_present_flies_over_lays_what_is_of_use_there(string pair, double after, PieceType there, PieceType next)
    {
        using DrawnBoard play = new(LevelWithPresent(CurrencyType.VazaCrystal, $"A5 A5 00 G1 / 00 {pair} 00 / 00 00 00 00", "A3 A1 A1"));
        play.Tap(PlaceOf(0, 0));
        play.Game.Until(static () => Next.GetContainedPiece() is null);
        play.Game.Seconds(after);
        play.Press(PlaceOf(3, 1));
        play.Game.Seconds(0.15);
        play.Release();
        play.Game.Seconds(4);
        if (Next.FloatsOver is not null)
        {
            play.Tap(PlaceOf(3, 1));
            play.Game.Seconds(2);
        }

        Assert.Equal((there, next), (At(3, 1), Next.GetContainedPieceType()));
    }

    /// <summary>They land one after the other, and to him the one that he lays has lain there since the first.</summary>
    [Theory]
    [InlineData(0.6)]
    [InlineData(0.8)]
    [InlineData(1)]
    public void Of_two_crystals_that_fly_over_one_is_laid_as_soon_as_it_could_be_seen(double after)
    {
        using DrawnBoard play = new(LevelWithPresent(CurrencyType.VazaCrystal, "A5 A5 00 G1 / 00 A4 A4 00 / 00 00 00 G1", more: Present(CurrencyType.VazaCrystal, 0)));
        play.Tap(PlaceOf(0, 0));
        play.Game.Until(static () => Next.GetContainedPieceType() == PieceType.Crystal);
        play.Game.Seconds(after - 0.3);

        play.Tap(PlaceOf(3, 1));
        play.Game.Seconds(4);

        Assert.Equal(new CellPoint(3, 1), Next.FloatsOver);
    }

    /// <summary>He can't have seen yet that it is gone.</summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.6, false)]
    [InlineData(0.9, true)]
    public void A_tap_on_a_present_that_opens_lays_nothing_in_its_place(double after, bool isLaid)
    {
        using DrawnBoard play = new(LevelWithPresent(CurrencyType.VazaCrystal, first: "A1 A3 A1"));
        play.Tap(PlaceOf(0, 0));
        play.Game.Until(static () => At(3, 2) == PieceType.Free && Scene.FindAll<Piece>().Any(static piece => piece.CurrentType == PieceType.Crystal));
        play.Game.Seconds(after);

        play.Tap(PlaceOf(3, 2));
        play.Game.Seconds(4);

        Assert.Equal(isLaid ? PieceType.A3 : PieceType.Free, At(3, 2));
    }

    /// <summary>One has brought a crystal, and the next one brings another. The first one is of use there.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.2)]
    [InlineData(0.7)]
    public void A_crystal_that_steps_back_for_another_goes_where_it_was_meant(double after)
    {
        using DrawnBoard play = new(LevelWithPresent(CurrencyType.VazaCrystal, "A5 A5 00 G1 / 00 A4 A4 00 / 00 00 00 00", "A3 A1 A1"));
        play.Tap(PlaceOf(0, 0));
        play.Game.Until(static () => Next.GetContainedPieceType() == PieceType.Crystal);
        play.Game.Seconds(1);
        Next.LeaveRoom();
        play.Game.Seconds(after);

        play.Tap(PlaceOf(3, 1));
        play.Game.Seconds(4);

        Assert.Equal(new CellPoint(3, 1), Next.FloatsOver);
    }

    /// <summary>He lets go only when it has landed. What it brings waits until his piece lies on its cell.</summary>
    [Theory]
    [InlineData(0.1, 0.3)]
    [InlineData(0.45, 0.15)]
    [InlineData(0.9, 0.08)]
    public void A_present_that_lands_under_a_long_click_is_not_lost(double after, double held)
    {
        using DrawnBoard play = new(LevelWithPresent(CurrencyType.VazaJohn));
        play.Tap(PlaceOf(0, 0));
        play.Game.Until(static () => Next.GetContainedPiece() is null);
        play.Game.Seconds(after);
        play.Press(PlaceOf(2, 0));
        play.Game.Seconds(held);
        play.Release();
        play.Game.Seconds(4);

        Assert.Equal((PieceType.A3, PieceType.Helicopter), (At(2, 0), Next.GetContainedPieceType()));
    }

    /// <summary>Also if the player goes on meanwhile.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("tap")]
    [InlineData("drag")]
    [InlineData("", true)]
    public void A_tap_on_a_full_chest_opens_it_when_the_last_move_has_been_shown(string next, bool isPieceFlying = false)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "E1 00 00 / 00 00 00 / 00 00 00", Field = Souls.SoulItems.Chest(0, 2, 0, PieceType.A5) });
        play.Tap(PlaceOf(2, 0));
        play.Game.Until(() => isPieceFlying || (Field.GameBoardRenderer!.CurrentlyPlaingAnimationsCount > 0 && InputController.Instance.InputEnabled));

        play.Tap(PlaceOf(0, 2));
        if (next == "tap")
        {
            play.Tap(PlaceOf(0, 0));
        }
        else if (next == "drag")
        {
            play.DragOver(Next, 0, 0);
            play.Game.Seconds(1);
            play.Release();
        }
        play.Game.Seconds(6);

        Assert.Equal((PieceType.Free, PieceType.A5, next == ""), (At(0, 2), Next.GetContainedPieceType(), At(0, 0) == PieceType.Free));
    }

    /// <summary>Nor does the second half of his double click put that piece down, because the chest had to wait.</summary>
    [Fact]
    public void A_full_chest_that_was_tapped_waits_for_a_piece_that_floats()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "E1 A1 A1 / 00 00 00 / 00 00 00", First = "A3 A1", Field = Souls.SoulItems.Chest(0, 2, 0, PieceType.A5) });
        play.Tap(PlaceOf(0, 0));
        play.Game.Until(static () => Field.GameBoardRenderer!.CurrentlyPlaingAnimationsCount > 0 && InputController.Instance.InputEnabled);
        play.Tap(PlaceOf(0, 2));
        play.DropUntilItFloats(2, 1);
        play.Game.Seconds(2);
        Assert.Equal((PieceType.E1, new CellPoint(2, 1)), (At(0, 2), Next.FloatsOver));

        play.Tap(PlaceOf(2, 1));
        play.Game.Seconds(6);
        Assert.Equal((PieceType.Free, PieceType.A2, PieceType.A5), (At(0, 2), At(2, 1), Next.GetContainedPieceType()));
    }

    [Fact]
    public void A_double_click_on_a_full_chest_hurries_nothing()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "E1 00 00 / 00 00 00 / 00 00 00", Field = Souls.SoulItems.Chest(0, 2, 0, PieceType.A5) });
        Haste.Begin();
        play.Game.Seconds(2);
        PlayerHand.Habit = Habit.Double;
        play.Tap(PlaceOf(0, 2));

        Assert.Equal((false, 1), (InputController.Instance.InputEnabled, Clock.Scale));
    }

    /// <summary>Lightning is placed on what stands there. It strikes a piece of the player's only if he has seen it before he tapped.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Lightning_strikes_only_what_was_tapped_when_it_lay_ready(bool isReady)
    {
        using DrawnBoard play = new(new TestLevel
        {
            Cells = "A3 A1 A1 / 00 00 00 / A5 00 00", First = "A1 A3 A1", More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>",
        });
        play.Drop(Next, 0, 1);
        Field.OfferNext(PieceType.Saw, preserveQueue: true);
        IDisposable? shown = isReady ? null : Field.HoldInput();
        play.Tap(PlaceOf(0, 0));
        shown?.Dispose();
        play.Game.Seconds(4);

        Assert.Equal(isReady ? PieceType.Free : PieceType.A5, At(0, 0));
    }

    /// <summary>On the free cell under the pointer, also while a merged piece floats that only some cells take.</summary>
    [Theory]
    [InlineData("", 1, 2, PieceType.A1)]
    [InlineData("", 0, 2, PieceType.None)]
    [InlineData("closed", 1, 2, PieceType.None)]
    [InlineData("basket", 2, 0, PieceType.A1)]
    [InlineData("lightning", 0, 0, PieceType.Saw)]
    [InlineData("lightning", 2, 0, PieceType.None)]
    [InlineData("floating", 0, 1, PieceType.A2)]
    [InlineData("floating", 2, 0, PieceType.None)]
    [InlineData("floating", 1, 1, PieceType.None)]
    public void What_lies_pale_under_the_pointer_is_what_a_tap_then_lays(string hand, int x, int y, PieceType expected)
    {
        using DrawnBoard play = new(new TestLevel
        {
            Cells = hand == "floating" ? "A2 A1 A1 / 00 00 00 / A2 A3 00" : "A2 00 A1 / 00 00 00 / A2 A3 00",
            First = "A1 A3 A1 A1", More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>",
        });
        switch (hand)
        {
            case "closed":
                Field.LockCell(new CellPoint(x, y));
                break;
            case "basket":
                PutIntoBasket(play, isDragged: false);
                play.Tap(PlaceOf(Basket));
                break;
            case "lightning":
                play.Drop(Next, 0, 1);
                Field.OfferNext(PieceType.Saw, preserveQueue: true);
                break;
            case "floating":
                play.DropUntilItFloats(1, 1);
                break;
        }
        play.Game.Seconds(2);

        play.Move(PlaceOf(x, y));
        play.Film($"pale_{hand}_{x}{y}", 0.5, 0.4);
        Assert.Equal(expected == PieceType.None ? null : Piece.GetTextureOfType(expected), Scene.Find("PieceAtPointer")?.GetComponent<SpriteLoader>()!.TexturePath);

        if (expected != PieceType.None)
        {
            play.Tap(PlaceOf(x, y));
            play.Game.Frame();
            Assert.Null(Scene.Find("PieceAtPointer"));
            play.Game.Seconds(1);
            StepDef last = Field.LogicProcessor.CurrentStepDef;
            Assert.Equal((new CellPoint(x, y), expected), (last.Point, last.StepPieceType));
        }
    }

    /// <summary>However long something is being shown, the tap holds, and all of it runs in quick time.</summary>
    [Fact]
    public void A_tap_while_nothing_can_be_done_is_carried_out_afterwards()
    {
        using DrawnBoard play = new(s_level);
        play.Drop(Next, 2, 0);
        play.Game.Seconds(1);
        using (Field.HoldInput())
        {
            play.Tap(PlaceOf(1, 1));
            play.Game.Seconds(4);
            Assert.Equal((PieceType.Free, 4f), (At(1, 1), Clock.Scale));
        }
        play.Game.Seconds(1);
        Assert.Equal((PieceType.A3, 1f), (At(1, 1), Clock.Scale));
    }

    [Fact]
    public void Who_taps_on_sees_a_merge_in_quick_time()
    {
        Assert.True(SecondsOfMerge(taps: true) < 0.6 * SecondsOfMerge(taps: false));
        Assert.Equal(1, Clock.Scale);

        static double SecondsOfMerge(bool taps)
        {
            using DrawnBoard play = new(new TestLevel { Cells = "00 A1 A1 / 00 00 00 / 00 A3 00", First = "A1 A3 A1" });
            play.Drop(Next, 1, 1);
            double start = Clock.RealTime;
            if (taps)
            {
                play.Tap(PlaceOf(0, 0));
            }
            play.Game.Until(static () => Next is { DragSource: PieceDragSource.RespawnLevitation, IsPieceSelected: true });
            play.Game.Frame();
            return Clock.RealTime - start;
        }
    }

    [Fact]
    public void The_score_over_the_piece_is_what_the_drop_earns()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A1 A1 00 / 00 00 A2 / 00 A2 00" });
        int earned = 0;
        EventDispatcher.Instance.AddListener<ScoreEarnedEvent>(e => earned += e.amount);

        play.DragOver(Next, 2, 2);
        play.Game.Seconds(0.5);
        CanvasGroup hint = Field.GameBoardRenderer!.HintScoreEffect!;
        Assert.Equal(1, hint.Alpha);
        string shown = hint.Host.Find<IText>()!.Value;
        play.Release();

        Assert.True(earned > 0);
        Assert.Equal($"+{earned}", shown);
    }

    [Fact]
    public void Pieces_lean_towards_the_cell_where_they_would_merge_and_go_back()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A1 A1 00 / 00 00 00 / 00 00 00" });
        SceneObject leaning = Field.GameBoardRenderer!.GetPieceAt(new CellPoint(1, 2))!.Host;
        Vector3 home = leaning.Position;

        play.DragOver(Next, 2, 2);
        play.Game.Seconds(0.35);
        Assert.True(leaning.Position.X > home.X + 10);
        // Over it again for a moment that is too short for them to begin.
        play.Move(PlaceOf(0, 0));
        play.Game.Seconds(0.2);
        play.Move(PlaceOf(2, 2) - new Vector2(0, 45));
        play.Game.Frame();
        play.Move(PlaceOf(0, 0));
        play.Game.Seconds(0.5);

        Assert.Equal(home, leaning.Position);
        Assert.Null(leaning.Find<VazaOverlay>());
    }

    [Fact]
    public void Pieces_go_back_also_if_the_hand_has_passed_over_another_merge()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A1 A1 00 / 00 00 00 / 00 00 00 / A1 A1 00" });
        Piece[] leaning = [.. Field.GameBoardRenderer!.Pieces.Values];
        Vector3[] homes = [.. leaning.Select(static piece => piece.Host.Position)];

        play.DragOver(Next, 2, 3);
        play.Game.Seconds(0.35);
        play.Move(PlaceOf(2, 0) - new Vector2(0, 45));
        play.Game.Frame();
        play.Move(PlaceOf(Basket));
        play.Game.Seconds(0.5);

        Assert.Equal(homes, leaning.Select(static piece => piece.Host.Position));
        Assert.Empty(Scene.FindAll<VazaOverlay>());
    }

    /// <summary>Each drop cuts short what the last one still shows. In the end the eye must see what the rules say.</summary>
    [Fact]
    public void Whoever_plays_fast_always_has_the_next_piece_and_a_true_board()
    {
        using DrawnBoard play = new(new TestLevel
        {
            Cells = "00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00",
            First = "A1 A1 A1 A2 B1 A1 A1 A1 A3 B1 A1 A1 A2 A1 A1 A2 A1 B1 A1 A1 A1 A3 A1 A1 A1 A2 A1 A1",
            Moves = 40,
        });
        for (int move = 0; move < 24; move++)
        {
            play.Game.Until(static () => InputController.Instance.InputEnabled && Next is { IsTouchEnabled: true, IsPieceSelected: true }, atMost: 20);
            CellPoint cell = Field.LogicProcessor.FindAllCellsWithType(PieceType.Free).Find(static free =>
                Field.Fits(Next.GetContainedPiece()!, free));
            int before = Field.CurrentStep;
            play.Drop(Next, cell.x, cell.y);
            Assert.Equal(before + 1, Field.CurrentStep);
        }
        play.Game.Seconds(10);

        foreach ((CellPoint cell, Piece piece) in Field.GameBoardRenderer!.Pieces)
        {
            Assert.Equal((At(cell.x, cell.y), 1f), (piece.CurrentType, piece.Alpha));
        }
        Assert.Equal(Field.LogicMatrix.Cast<PieceType>().Count(static type => type is not (PieceType.Free or PieceType.Wall)), Field.GameBoardRenderer.Pieces.Count);
    }

    public static TheoryData<string> WaysToLoseAFinger => ["the window loses the focus", "input is locked", "the source is switched off", "outside the window", "the window changes its size"];

    [Theory]
    [MemberData(nameof(WaysToLoseAFinger))]
    public void A_piece_never_stays_in_the_air(string how)
    {
        using DrawnBoard play = new(s_level);
        Vector3 home = Next.GetContainedPiece()!.Host.Position;
        play.Drag(Next, new Vector2(30, 400));
        switch (how)
        {
            case "the window loses the focus":
                play.Move(PlaceOf(1, 1));
                RunningGame.Single<InputState>().LetGo();
                break;
            case "input is locked":
                InputController.Instance.ToggleInput(false, this);
                play.Release();
                InputController.Instance.ToggleInput(true, this);
                break;
            case "the source is switched off":
                Next.Toggle(false, true);
                play.Release();
                Next.Toggle(true, true);
                break;
            case "the window changes its size":
                Screen.Resize(640, 960);
                play.Game.Frame();
                Screen.Resize(640, 1138);
                play.Game.Frame();
                RunningGame.Single<InputState>().LetGo();
                break;
            default:
                play.Move(new Vector2(-500, 2000));
                play.Release();
                break;
        }
        play.Game.Seconds(1);

        Assert.Equal((0, home), (Field.CurrentStep, Next.GetContainedPiece()!.Host.Position));
        play.Drop(Next, 1, 1);
        Assert.Equal(PieceType.A1, At(1, 1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_basket_keeps_one_piece_without_a_move(bool isDragged)
    {
        using DrawnBoard play = new(s_level);
        PutIntoBasket(play, isDragged);
        Assert.Equal((PieceType.A1, PieceType.A3), (Basket.GetContainedPieceType(), Next.GetContainedPieceType()));

        PutIntoBasket(play, isDragged);
        Assert.Equal((PieceType.A1, PieceType.A3), (Basket.GetContainedPieceType(), Next.GetContainedPieceType()));
        Assert.Equal(0, Field.CurrentStep);

        play.Drop(Basket, 1, 1);
        Assert.Equal((PieceType.A1, PieceType.None), (At(1, 1), Basket.GetContainedPieceType()));
    }

    [Fact]
    public void The_next_piece_is_darker_while_the_one_from_the_basket_is_chosen()
    {
        using DrawnBoard play = new(s_level);
        PutIntoBasket(play, isDragged: false);
        Assert.Equal(Color.White, Next.GetContainedPiece()!.Color);

        play.Tap(PlaceOf(Basket));
        play.Game.Seconds(1);
        play.Film("basket_chosen", 0.1, 0.1);
        Assert.True(Next.GetContainedPiece()!.Color is { R: < 0.7f, A: 1 });

        // It answers another tap, and stays in hand.
        play.Tap(PlaceOf(Basket));
        play.Game.Seconds(0.1);
        Assert.True(Basket.GetContainedPiece()!.Host.Scale.X > Basket.PieceScale * 1.1f);
        play.Film("basket_nods", 0.1, 0.1);

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(1);
        Assert.Equal((PieceType.A1, Color.White), (At(1, 1), Next.GetContainedPiece()!.Color));
        Assert.Equal(Color.White, Field.GameBoardRenderer!.GetPieceAt(new CellPoint(1, 1))!.Color);
    }

    /// <summary>It lies there, and can be tapped.</summary>
    private static Bonus DropCoin(DrawnBoard play, Vector2 place)
    {
        Bonus coin = Field.GameBoardRenderer!.BonusEmmiter!.DropBonus(new CellPoint(1, 1), [new BonusDef { CurrencyType = CurrencyType.Coin, Amount = 1 }])[0];
        play.Game.Until(() => coin.Button.Host.Active);
        coin.Host.Position = new Vector3(place, coin.Host.Position.Z);
        return coin;
    }

    /// <summary>It opens with the first move.</summary>
    private static TestLevel LevelWithPresent(
        CurrencyType gift, string cells = "A5 A5 00 G1 / 00 00 00 00 / 00 00 00 00", string first = "A1 A3 A1", string more = "") => new()
        {
            Cells = cells, First = first, More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>", Field = Present(gift, 2) + more,
        };

    private static string Present(CurrencyType gift, int row) => Souls.SoulItems.On<GboxSoul>(3, row, "durability=0", $"reward={gift}:1", "spawnStepIndex=0");

    private static void PutIntoBasket(DrawnBoard play, bool isDragged)
    {
        if (isDragged)
        {
            play.Drag(Next, PlaceOf(Basket) - new Vector2(0, 60));
            play.Release();
        }
        else
        {
            play.Tap(PlaceOf(Next));
            play.Tap(PlaceOf(Basket));
        }
        play.Game.Seconds(1);
    }
}

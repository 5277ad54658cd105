using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board;

public class BoosterSlotTests
{
    private static readonly TestLevel s_level = new() { Cells = "A2 A2 00 / 00 00 00 / B2 00 00", First = "A1 CR A3 CR A1 A1 A1" };

    private static InventoryItem Crystal => Field.GetInventoryItem(PieceType.Crystal)!;

    [Fact]
    public void A_booster_from_the_queue_flies_into_its_slot_and_the_next_one_bounces_off()
    {
        using DrawnBoard play = new(s_level);
        Unlock();
        // John has lifted the piece behind it.
        Next.Sequence[1].PieceSoul = new JohnPieceSoul();

        play.Drop(Next, 2, 0);
        Assert.False(InputController.Instance.InputEnabled);
        play.Game.Until(static () => InputController.Instance.InputEnabled);
        Assert.Equal((PieceType.A3, PieceType.Crystal, true), (Next.GetContainedPieceType(), Crystal.GetContainedPieceType(), Crystal.IsFree));
        Assert.True(Next.IsPieceLifted);
        play.Game.Seconds(0.3);
        Assert.Equal(0.99f, Crystal.PanelUpdater!.FreePanel.Scale.X);

        play.Drop(Next, 1, 0);
        play.Game.Until(static () => InputController.Instance.InputEnabled);
        Assert.Equal((PieceType.A1, true, false), (Next.GetContainedPieceType(), Crystal.IsFree, Crystal.AdditionalFreeBooster));
        play.Game.Seconds(5);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void The_first_booster_that_a_level_gives_is_called_a_gift()
    {
        using DrawnBoard play = new(s_level);
        Unlock();
        play.Drop(Next, 2, 0);
        play.Game.Until(static () => Crystal.IsFree);
        play.Game.Until(static () => Scene.FindAll<HintsPanel>().Any(static hint => hint.Host.Name == "PanelSpecialHints_Gift"), 5);
        play.Game.Seconds(1);
        play.Film("gift", 0.1, 0.1);
    }

    /// <summary>A gift lies in the slot, or it is still locked. It is bright while Tavin speaks of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_booster_that_bounces_off_is_explained(bool isLocked)
    {
        using DrawnBoard play = new(s_level, static () => Own(0));
        Config.UserManager.Instance.SetValue(UMFields.BOOSTERS_TUTORIAL_SHOWED, false);
        Unlock();
        Crystal.CreateNewPiece();
        Crystal.IsFree = !isLocked;
        Crystal.IsBlocked = isLocked;

        Field.OfferNext(PieceType.Crystal, preserveQueue: true);
        play.Game.Seconds(6);
        play.Film($"bounced_{isLocked}", 0.1, 0.1);

        Assert.Single(DialogsController.Instance.GetDialogs<TextBober>());
        Assert.Equal("Dialogs", Crystal.Icon!.GetComponent<SpriteRenderer>()!.Layer);
    }

    [Fact]
    public void A_booster_grows_to_the_size_of_its_slot_before_it_flies_there()
    {
        using DrawnBoard play = new(s_level);
        Unlock();

        Field.OfferNext(PieceType.Crystal, preserveQueue: true);
        Assert.Equal(Vector3.Zero, Next.GetContainedPiece()!.Host.Scale);
        play.Game.Seconds(0.5);
        Assert.Equal(Crystal.PieceScale, Next.GetContainedPiece()!.Host.Scale.X, 0.01f);
        play.Game.Until(static () => Crystal.IsFree);
    }

    [Fact]
    public void A_crystal_says_what_it_needs_where_nothing_waits_for_it()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        Unlock();
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(6);
        float home = Crystal.GetContainedPiece()!.Host.Position.X;

        play.Tap(PlaceOf(2, 0));
        play.Game.Seconds(1);
        Assert.Equal((home, PieceType.Free), (Crystal.GetContainedPiece()!.Host.Position.X, At(2, 0)));
        play.Film("refused", 0.1, 0.1);
        RefusalNote note = Scene.Find<RefusalNote>()!;
        Assert.Equal(1, note.Group.Alpha);
        Assert.True(Vector2.Distance(PlaceOf(note), PlaceOf(2, 0)) < 150);
    }

    /// <summary>Above the field lies the strip, which is silent meanwhile, but no longer, even if the bag has hidden it in between.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_hint_looks_out_behind_the_note(bool opensBag)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "B2 00 00 / 00 00 00 / A2 A2 00" }, static () => Own(1));
        Unlock();
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(2);
        Assert.True(IsStripRead());

        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(1);
        play.Film("refused_at_strip", 0.1, 0.1);
        RefusalNote note = Scene.Find<RefusalNote>()!;
        Assert.Equal((1, true, false), (note.Group.Alpha, note.Host.Rect!.WorldBox.Overlaps(Scene.Find<HintsScript>()!.Host.Rect!.WorldBox), IsStripRead()));

        if (opensBag)
        {
            Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        }
        play.Game.Until(() => note.Group.Alpha == 0);
        play.Game.Seconds(1);
        Scene.Find<ChangeStateBottomPanel>()!.OnHideShop();
        play.Game.Seconds(2);
        Assert.True(IsStripRead());

        static bool IsStripRead() => Scene.FindAll<HintsPanel>().Any(static hint => hint.IsInView);
    }

    /// <summary>Over its slot. Then he would look for what has opened, and why.</summary>
    [Theory]
    [InlineData(true, 0.75, 0)]
    [InlineData(true, 1.5, 1)]
    [InlineData(false, 0.75, 0)]
    [InlineData(false, 1.5, 1)]
    public void Who_taps_once_too_often_on_a_speech_asks_for_no_booster(bool isLocked, double after, int windows)
    {
        using DrawnBoard play = new(s_level, static () => Own(0));
        Unlock().IsBlocked = isLocked;
        play.Game.Seconds(1);
        TextBober speech = TextBober.CreateAndShow("Well.");
        play.Game.Until(() => speech.AllowClose && speech.CurrentDialogState == DialogState.Displayed);

        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);

        Assert.Equal(windows, DialogsController.Instance.GetCountDialogs());
    }

    /// <summary>What they do stands in the strip.</summary>
    [Theory]
    [InlineData(PieceType.Helicopter)]
    [InlineData(PieceType.BoosterClonePiece)]
    [InlineData(PieceType.BoosterLevelUp)]
    public void Other_boosters_say_only_that_they_can_do_nothing_there(PieceType booster)
    {
        using DrawnBoard play = new(s_level, () => CurrencyHelper.AddResource(CurrencyHelper.PieceToCurrency(booster)!.Value, 1, null, false));
        InventoryItem slot = Unlock(booster);
        play.Tap(PlaceOf(slot));
        play.Game.Seconds(2);

        play.Tap(PlaceOf(2, 0));
        play.Game.Seconds(1);
        play.Film($"refused_{booster}", 0.1, 0.1);
        RefusalNote note = Scene.Find<RefusalNote>()!;
        Assert.Equal((1, "Nothing to do here."), (note.Group.Alpha, note.Text.Value.Split('\n')[0]));
    }

    /// <summary>The note beside a refused cell stays in the window.</summary>
    [Theory]
    [InlineData(1366, 768)]
    [InlineData(576, 1024)]
    public void A_note_beside_any_cell_is_whole(int width, int height)
    {
        using DrawnBoard play = new(new TestLevel { Cells = string.Join(" / ", Enumerable.Repeat("00 00 00 00 00 00", 6)) });
        Screen.Resize(width, height);
        play.Game.Seconds(1);
        Vector2 size = Scene.Find<RefusalNote>()!.Host.Rect!.FullSize;
        foreach (CellPoint cell in BoardCells.Of(Field.LogicMatrix))
        {
            Vector2 place = PopupPlace.FindBeside(Field.GameBoardRenderer!, cell, size);
            Vector2 room = (Camera.Main.ViewSize - size) / 2;
            Vector2 way = Vector2.Abs(place - new Vector2(Camera.Main.Host.Position.X, Camera.Main.Host.Position.Y));
            Assert.True(way.X <= room.X && way.Y <= room.Y, $"{cell}");
            Assert.True(MathF.Abs(place.Y - PlaceOf(cell.x, cell.y).Y) >= size.Y / 2, $"{cell} is covered");
        }
    }

    /// <summary>The player is to choose among them.</summary>
    [Theory]
    [InlineData(1366, 768)]
    [InlineData(576, 1024)]
    public void A_note_beside_a_cell_covers_none_that_glows(int width, int height)
    {
        CellPoint[] lit = [new(0, 0), new(2, 2), new(2, 3), new(3, 3)];
        using DrawnBoard play = new(new TestLevel { Cells = string.Join(" / ", Enumerable.Repeat("00 00 00 00 00 00", 5)) });
        Screen.Resize(width, height);
        play.Game.Seconds(1);
        Array.ForEach(lit, static cell => Field.GameBoardRenderer!.TutorialCellsController!.HighlightCrystalCell(cell, isFaint: false));
        Vector2 size = Scene.Find<RefusalNote>()!.Host.Rect!.FullSize;
        foreach (CellPoint cell in BoardCells.Of(Field.LogicMatrix))
        {
            Vector2 place = PopupPlace.FindBeside(Field.GameBoardRenderer!, cell, size);
            Assert.DoesNotContain(lit, one => Vector2.Abs(PlaceOf(one.x, one.y) - place) is var way && way.X < (size.X / 2) + 40 && way.Y < (size.Y / 2) + 40);
        }
    }

    /// <summary>On the field it only hurries it: neither the next piece nor the crystal is spent. On its slot it takes it up.</summary>
    [Theory]
    [InlineData("slot", 0.5)]
    [InlineData("2,0", 0.5)]
    [InlineData("0,1", 0.1)]
    [InlineData("0,1", 2)]
    public void A_tap_while_a_crystal_is_unwrapped_is_for_nothing_else(string tapped, double after)
    {
        using DrawnBoard play = WithNewCrystal("A2 A2 00 / 00 00 00 / B2 00 00", after);

        play.Tap(tapped switch { "slot" => PlaceOf(Crystal), "0,1" => PlaceOf(0, 1), _ => PlaceOf(2, 0) });
        play.Game.Seconds(5);

        Assert.Equal((tapped == "slot", 1), (Crystal.IsPieceSelected, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal)));
        Assert.Equal((PieceType.Free, PieceType.Free), (At(2, 0), At(0, 1)));
    }

    /// <summary>He has just agreed to the price, and the crystal is still on its way.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.5)]
    public void Who_buys_a_crystal_and_taps_its_slot_and_a_cell_at_once_lays_no_other_piece(double between)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A2 00 / 00 00 00 / B2 00 00" }, static () => Own(0));
        Unlock();
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, false);
        DialogMessageBox box = StandardDialogsFactory.ShowWithTitleMessageAndOk("Spend coins?", "40");
        play.Game.Seconds(2);
        play.Tap(PlaceOf(box.Host.FindAll<Button>().Last()));
        play.Game.Seconds(0.1);
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(between);
        play.Tap(PlaceOf(2, 2));
        PurchaseService.Instance.UpdateGameInventory(CurrencyType.VazaCrystal, 1, null);
        play.Game.Seconds(8);

        Assert.Equal((new CellPoint(2, 2), 0), (Next.FloatsOver, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal)));
    }

    /// <summary>All cells glow that take it, and most those where the biggest piece grows, whatever the goal is. The next piece lies in the shade.</summary>
    [Fact]
    public void A_crystal_in_hand_shows_where_it_makes_most()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A3 00 00 / 00 00 00 A4 / 00 00 00 A4", Goals = "Build_A4=1" }, static () => Own(1));
        Unlock();
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);

        Assert.Equal(("2,0 2,1 3,2", "0,1 1,1 2,0 2,1 2,2 3,2"), (Lit(brightness: 1), Lit(brightness: 0.5f)));
        Assert.True(Next.GetContainedPiece()!.Color.R < 0.8f);

        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);
        Assert.Equal((Color.White, 0), (Next.GetContainedPiece()!.Color, Scene.FindAll<TutorialCell>().Count));

        static string Lit(float brightness) => string.Join(' ', Field.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)
            .Where(cell => Scene.FindAll<TutorialCell>().Any(mark =>
                mark.GetComponent<SpriteRenderer>()!.Alpha >= brightness && Vector2.Distance(PlaceOf(mark), PlaceOf(cell.x, cell.y)) < 10))
            .Select(static cell => $"{cell.x},{cell.y}").Order());
    }

    [Fact]
    public void A_crystal_over_a_cell_that_does_not_glow_shows_what_it_makes_there()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A3 00 00 / 00 00 00 A4 / 00 00 00 A4", Goals = "Build_A4=1" }, static () => Own(1));
        Unlock();
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);

        play.Move(PlaceOf(2, 1));
        play.Film("crystal_makes", 0.5, 0.4);

        Assert.Equal(Piece.GetTextureOfType(PieceType.A5), Scene.Find("PieceAtPointer")?.GetComponent<SpriteLoader>()!.TexturePath);
    }

    [Fact]
    public void John_in_hand_shows_what_he_can_lift()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 00 B2 / 00 00 00 / A1 00 00" }, static () =>
        {
            CurrencyHelper.AddResource(CurrencyType.VazaJohn, 1, null, false);
            Own(0);
        });
        InventoryItem john = Unlock(PieceType.Helicopter);
        play.Tap(PlaceOf(john));
        play.Game.Seconds(1);
        play.Film("john", 0.1, 0.1);
        Assert.Equal(FindPieces(), FindMarked());
        Screen.Resize(1366, 768);
        play.Game.Seconds(0.5);
        Assert.Equal(FindPieces(), FindMarked());

        play.Tap(PlaceOf(john));
        play.Game.Seconds(1);
        Assert.Empty(FindMarked());

        static List<CellPoint> FindPieces() => FindCells(static cell => At(cell.x, cell.y) is not (PieceType.Free or PieceType.Wall));
        static List<CellPoint> FindMarked() => FindCells(static cell =>
            Scene.FindAll<TutorialCell>().Any(mark => Vector2.Distance(PlaceOf(mark), PlaceOf(cell.x, cell.y)) < 10));
        static List<CellPoint> FindCells(Predicate<CellPoint> isWanted) => ((List<CellPoint>)[.. BoardCells.Of(Field.LogicMatrix)]).FindAll(isWanted);
    }

    /// <summary>An arrow points there. A tap on a cell that does not suit it loses nothing, and its slot takes it back.</summary>
    [Fact]
    public void A_crystal_that_was_bought_lies_in_its_slot_until_it_is_tapped()
    {
        using DrawnBoard play = new(s_level, static () => Own(0));
        Unlock();
        Buy(CurrencyType.VazaCrystal);
        play.Game.Until(static () => Scene.Find<TutorialArrow>() is not null, atMost: 8);
        play.Game.Seconds(6);
        Assert.Null(Scene.Find<TutorialArrow>());
        Assert.Equal((PieceType.Crystal, false, true), (Crystal.GetContainedPieceType(), Crystal.IsPieceSelected, Next.IsPieceSelected));

        play.Tap(PlaceOf(Crystal));
        play.Tap(PlaceOf(2, 0));
        play.Game.Seconds(1);
        Assert.Equal((PieceType.Free, true), (At(2, 0), Crystal.IsPieceSelected));

        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);
        Assert.Equal((false, true), (Crystal.IsPieceSelected, Next.IsPieceSelected));

        play.Tap(PlaceOf(Crystal));
        play.Tap(PlaceOf(0, 1));
        play.Game.Seconds(1);
        Assert.Equal(0, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal));
    }

    /// <summary>The note can be read to its end. While a crystal lies on the stump, the basket is away.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void The_basket_refuses_a_crystal_and_says_so(bool isOnStump, bool isDragged)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A2 00 / 00 00 00 / B2 00 00", More = isOnStump ? "<item name=\"isUseGbox\" value=\"true\" type=\"Config.BoolValue\"/>" : "" }, static () => Own(1));
        RegionForPiece from = Crystal;
        if (isOnStump)
        {
            from = Next;
            play.Drop(Next, 2, 1);
            play.Game.Seconds(1);
            Field.OfferNext(PieceType.Crystal, preserveQueue: true);
            play.Game.Seconds(1);
        }
        else
        {
            Unlock();
            play.Tap(PlaceOf(Crystal));
            play.Game.Seconds(1);
        }

        if (isDragged)
        {
            play.Press(PlaceOf(from));
            play.Move(PlaceOf(Basket) - new Vector2(0, 40));
            play.Release();
        }
        else
        {
            play.Tap(PlaceOf(Basket));
        }
        play.Game.Seconds(4);
        play.Film($"not_for_basket_{isOnStump}_{isDragged}", 0.1, 0.1);

        Assert.Equal((PieceType.Crystal, PieceType.None, isOnStump ? 0 : 1), (from.GetContainedPieceType(), Basket.GetContainedPieceType(), Scene.Find<RefusalNote>()!.Group.Alpha));
    }

    [Fact]
    public void The_basket_also_refuses_a_booster_that_was_taken_up_in_place_of_another()
    {
        using DrawnBoard play = new(s_level, static () =>
        {
            Own(1);
            CurrencyHelper.AddResource(CurrencyType.VazaSaw, 1, null, false);
        });
        foreach (PieceType booster in (PieceType[])[PieceType.Crystal, PieceType.Saw])
        {
            play.Tap(PlaceOf(Unlock(booster)));
            play.Game.Seconds(1);
        }
        play.Tap(PlaceOf(Basket));
        play.Game.Seconds(1);

        Assert.Equal(1, Scene.Find<RefusalNote>()!.Group.Alpha);
    }

    [Fact]
    public void A_crystal_that_merges_nowhere_yet_leaves_the_next_piece_in_hand()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 00 00 / 00 00 00 / B2 00 00" }, static () => Own(0));
        Unlock();
        Buy(CurrencyType.VazaCrystal);
        play.Game.Until(static () => Crystal.GetContainedPieceType() == PieceType.Crystal && InputController.Instance.InputEnabled);
        play.Game.Seconds(1);

        Assert.Equal((false, true), (Crystal.IsPieceSelected, Next.IsPieceSelected));
    }

    /// <summary>The slots lie below it, and nothing points at them.</summary>
    [Fact]
    public void A_booster_bought_out_of_the_bag_is_seen_in_the_bag_alone()
    {
        using DrawnBoard play = new(s_level, static () => Own(0));
        Unlock();
        ChangeStateBottomPanel panel = Scene.Find<ChangeStateBottomPanel>()!;
        panel.OnOpenShop();
        play.Game.Seconds(1);
        Buy(CurrencyType.VazaCrystal);
        play.Game.Until(static () => Crystal.GetContainedPieceType() == PieceType.Crystal && InputController.Instance.InputEnabled);
        play.Game.Seconds(0.5);
        play.Film("bought_in_bag", 0.1, 0.1);
        Assert.Equal((0f, null), (Crystal.GetPiece()!.Alpha, Scene.Find<TutorialArrow>()));

        panel.OnHideShop();
        play.Game.Seconds(1);
        Assert.Equal(1, Crystal.GetPiece()!.Alpha);
    }

    /// <summary>No cell glows for it any more, and the strip speaks of the next piece.</summary>
    [Fact]
    public void The_bag_takes_a_booster_out_of_the_hand()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        Unlock();
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);
        ChangeStateBottomPanel panel = Scene.Find<ChangeStateBottomPanel>()!;
        panel.OnOpenShop();
        play.Game.Seconds(1);
        Assert.Empty(Scene.FindAll<TutorialCell>());

        panel.OnHideShop();
        play.Game.Seconds(1);
        Assert.Equal("HintsPanel_A1", Scene.FindAll<HintsPanel>()[^1].Host.Name);
    }

    [Fact]
    public void The_strip_says_nothing_of_a_booster_that_was_used_out_of_the_bag()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / A2 00 A2", First = "A1 A3 A1" }, static () =>
        {
            Own(1);
            HintHabits.Learn(HintHabits.Floating);
        });
        Unlock();
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);
        ChangeStateBottomPanel panel = Scene.Find<ChangeStateBottomPanel>()!;
        panel.OnOpenShop();
        play.Game.Seconds(1);
        play.Drop(Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Crystal), 1, 1);
        play.Game.Seconds(3);
        panel.OnHideShop();
        play.Game.Seconds(1);

        Assert.NotNull(Next.FloatsOver);
        Assert.Empty(Scene.FindAll<HintsPanel>());
    }

    [Fact]
    public void The_last_booster_used_out_of_the_bag_is_gone_from_its_slot()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        Unlock();
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        play.Game.Seconds(1);
        play.Drop(Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Crystal), 2, 2);
        play.Game.Seconds(1);

        Assert.Equal((0, PieceType.None), (CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal), Crystal.GetContainedPieceType()));
    }

    /// <summary>On the full field an arrow pointed at it, and the bag was opened.</summary>
    [Fact]
    public void No_arrow_comes_back_to_a_slot_whose_last_booster_came_out_of_the_bag()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 B2 A3 / A5 A4 B3 / B2 A3 00" }, static () =>
        {
            Own(0);
            CurrencyHelper.AddResource(CurrencyType.VazaSaw, 1, null, false);
        });
        Basket.SetPiece(PieceType.A1, Basket.GetDefaultSpritePosition(), 0, false);
        play.Drop(Next, 2, 0);
        play.Game.Until(static () => Scene.Find<TutorialArrow>() is not null, atMost: 4);

        ChangeStateBottomPanel panel = Scene.Find<ChangeStateBottomPanel>()!;
        panel.OnOpenShop();
        play.Game.Seconds(1);
        play.Drop(Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Saw), 0, 0);
        play.Game.Seconds(2);
        panel.OnHideShop();
        play.Game.Seconds(3);
        Assert.Equal((PieceType.Free, null), (At(0, 0), Scene.Find<TutorialArrow>()));
    }

    [Fact]
    public void The_bag_can_be_scrolled_after_the_window_has_lost_the_finger()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        Unlock();
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        play.Game.Seconds(1);
        play.DragOver(Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Crystal), 2, 2);
        Assert.True(Scene.Find<InventoryInShop>()!.ShopScroll.IsFrozen);

        RunningGame.Single<InputState>().LetGo();
        play.Game.Frame();
        Assert.False(Scene.Find<InventoryInShop>()!.ShopScroll.IsFrozen);
    }

    /// <summary>Nothing is left that the drops could raise. Without the bin the level would stand still.</summary>
    [Theory]
    [InlineData("A10", true)]
    [InlineData("A5", false)]
    public void Drops_on_the_stump_that_fit_nowhere_can_be_thrown_away(string onlyPiece, bool hasBin)
    {
        using DrawnBoard play = new(new TestLevel { Cells = $"{onlyPiece} 00 00 / 00 00 00 / 00 00 00", More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>" });
        Field.OfferNext(PieceType.BoosterLevelUp, preserveQueue: true);
        play.Game.Seconds(1);
        Assert.Equal(hasBin, Next.WasteRespawnButton!.IsActive);

        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(0.5);
        play.Film("bin", 0.1, 0.1);
        Assert.Equal(hasBin, Scene.Find<RefusalNote>()!.Text.Value.EndsWith(HintTexts.GetDescription("ThrowAway"), StringComparison.Ordinal));
    }

    /// <summary>He was only pressed. A wrong tap with the next piece must not bring him into the hand, where the next one spends him.</summary>
    [Fact]
    public void A_booster_that_the_window_has_lost_stays_in_its_slot()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        Unlock();
        play.Game.Seconds(2);
        play.Press(PlaceOf(Crystal));
        Assert.NotEqual(Color.White, Next.GetContainedPiece()!.Color);
        RunningGame.Single<InputState>().LetGo();
        play.Game.Seconds(1);
        Assert.Equal((Color.White, 0), (Next.GetContainedPiece()!.Color, Scene.FindAll<TutorialCell>().Count));

        play.Tap(PlaceOf(0, 2));
        Assert.Equal((true, false), (Next.IsPieceSelected, Crystal.IsPieceSelected));
    }

    /// <summary>The first one comes too early, and waits until the player has seen what changes on the field.</summary>
    [Fact]
    public void Of_two_hasty_taps_on_boosters_the_last_one_counts()
    {
        using DrawnBoard play = new(s_level, static () =>
        {
            Own(1);
            CurrencyHelper.AddResource(CurrencyType.VazaSaw, 1, null, false);
        });
        Unlock();
        InventoryItem lightning = Unlock(PieceType.Saw);
        play.Game.Seconds(1);
        Field.GameBoardRenderer!.Changes.Show(0.3f, new CellPoint(0, 0));
        using (Field.HoldInput())
        {
            play.Tap(PlaceOf(Crystal));
        }
        play.Tap(PlaceOf(lightning));
        play.Game.Seconds(1);
        Assert.Equal((false, true), (Crystal.IsPieceSelected, lightning.IsPieceSelected));
    }

    /// <summary>No cell took it. Before it is back, the player reaches for another booster, and then for this one again.</summary>
    [Fact]
    public void A_tap_takes_a_booster_that_flies_home()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        Unlock();
        play.Tap(PlaceOf(Crystal));
        Vector3 inHand = Crystal.GetContainedPiece()!.Host.Position;
        play.Drop(Crystal, 0, 2);
        play.Tap(PlaceOf(Next));
        play.Tap(PlaceOf(Crystal));
        Assert.Equal((false, true), (Next.IsPieceSelected, Crystal.IsPieceSelected));
        play.Game.Seconds(1);
        Assert.Equal(inHand, Crystal.GetContainedPiece()!.Host.Position);
    }

    /// <summary>The slot slid away from the finger. The bag closes, and a wrong tap with the next piece comes before it is gone.</summary>
    [Fact]
    public void A_booster_that_was_touched_while_the_bag_opened_stays_in_it()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        ChangeStateBottomPanel panel = Scene.Find<ChangeStateBottomPanel>()!;
        panel.OnOpenShop();
        play.Game.Seconds(0.1);
        play.Tap(PlaceOf(Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Crystal)));
        play.Game.Seconds(0.5);
        panel.OnHideShop();
        play.Game.Frame();

        play.Tap(PlaceOf(0, 2));
        Assert.Equal((true, Next.GetContainedPiece()), (Next.IsPieceSelected, Field.GetComponent<UserInput>()!.SelectedPieceDef?.Piece));
    }

    [Fact]
    public void Out_of_the_bag_comes_one_booster_at_a_time_and_john_keeps_the_piece_on_the_stump()
    {
        using DrawnBoard play = new(s_level, static () =>
        {
            Own(1);
            CurrencyHelper.AddResource(CurrencyType.VazaJohn, 1, null, false);
        });
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        play.Game.Seconds(1);
        ShopItem[] bag = [.. Scene.FindAll<ShopItem>()];
        foreach (PieceType booster in (PieceType[])[PieceType.Crystal, PieceType.Helicopter])
        {
            play.Tap(PlaceOf(bag.Single(one => one.CurrentType == booster)));
            Assert.Equal(booster, bag.Single(static one => one.IsPieceSelected).CurrentType);
        }

        play.Tap(PlaceOf(0, 0));
        play.Game.Seconds(2);
        Assert.Equal((PieceType.B2, PieceType.A1), (Next.GetContainedPieceType(), Next.Sequence[0].PieceType));
        Assert.False(GameManager.Instance.IsShopOpened);
    }

    /// <summary>It closes for what John has lifted, while the player already taps its next booster.</summary>
    [Fact]
    public void A_quick_tap_on_the_bag_never_reaches_a_slot_behind_it()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A3 A4 / 00 00 00 / B2 00 A5" }, static () =>
            BoostersUtils.GetBoostersForGameboardInventory().ForEach(static booster => CurrencyHelper.AddResource(booster, 3, null, false)));
        Field.GetInventoryItems().ForEach(static slot => Unlock(slot.CurrentType));
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        play.Game.Seconds(1);
        for (int x = 0; x < 2; x++)
        {
            play.Tap(PlaceOf(Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Helicopter)));
            play.Game.Seconds(0.05);
            play.Tap(PlaceOf(x, 2));
            play.Game.Seconds(0.1);
        }
        play.Game.Seconds(4);

        Assert.DoesNotContain(Field.GetInventoryItems(), static slot => slot.IsPieceSelected);
    }

    [Fact]
    public void John_stands_in_his_slot_again_when_he_is_put_back()
    {
        using DrawnBoard play = new(s_level, static () => CurrencyHelper.AddResource(CurrencyType.VazaJohn, 1, null, false));
        InventoryItem john = Unlock(PieceType.Helicopter);
        foreach (HelicopterState state in (HelicopterState[])[HelicopterState.Hand, HelicopterState.Active])
        {
            play.Tap(PlaceOf(john));
            play.Game.Seconds(1);
            Assert.Equal(state, john.GetContainedPiece()!.GetComponent<Helicopter>()!.GetState());
        }
        Assert.True(Next.IsPieceSelected);
    }

    /// <summary>Meanwhile the window is turned, or another piece refused there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_the_mirror_copies_stays_on_its_cell(bool isTurned)
    {
        using DrawnBoard play = new(s_level, static () => CurrencyHelper.AddResource(CurrencyType.BoosterClonePiece, 1, null, false));
        InventoryItem mirror = Unlock(PieceType.BoosterClonePiece);
        Vector3 home = Field.GameBoardRenderer!.GetPieceAt(new CellPoint(0, 0))!.Host.LocalPosition;
        play.Drop(mirror, 0, 0);
        play.Game.Seconds(0.6);
        if (isTurned)
        {
            Screen.Resize(1366, 768);
        }
        else
        {
            play.Tap(PlaceOf(0, 0));
        }
        play.Game.Seconds(3);
        Assert.Equal(home, Field.GameBoardRenderer.GetPieceAt(new CellPoint(0, 0))!.Host.LocalPosition);
    }

    /// <summary>What the mirror has copied is still on its way from the field.</summary>
    [Fact]
    public void The_bag_that_is_opened_after_a_booster_from_its_slot_stays_open()
    {
        using DrawnBoard play = new(s_level, static () => CurrencyHelper.AddResource(CurrencyType.BoosterClonePiece, 2, null, false));
        InventoryItem mirror = Unlock(PieceType.BoosterClonePiece);
        play.Drop(mirror, 0, 0);
        play.Game.Seconds(0.5);
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        play.Game.Seconds(3);

        Assert.Equal((PieceType.B2, true), (Next.GetContainedPieceType(), GameManager.Instance.IsShopOpened));
    }

    [Fact]
    public void A_free_john_stays_in_his_slot_while_another_comes_out_of_the_bag()
    {
        using DrawnBoard play = new(s_level, static () => CurrencyHelper.AddResource(CurrencyType.VazaJohn, 1, null, false));
        InventoryItem john = Unlock(PieceType.Helicopter);
        john.IsFree = true;
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        play.Game.Seconds(1);
        play.Drop(Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Helicopter), 0, 0);
        play.Game.Seconds(3);

        Assert.Equal((PieceType.B2, PieceType.Helicopter, 1), (Next.GetContainedPieceType(), john.GetContainedPieceType(), john.AvailableCount));
    }

    [Theory]
    [InlineData("slot")]
    [InlineData("coins")]
    public void No_shop_opens_while_a_piece_floats(string place)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / A2 00 A2", First = "A1 A3 A1" }, static () =>
        {
            Own(0);
            CurrencyHelper.AddResource(CurrencyType.Coin, 500, null, false);
            CurrencyHelper.AddResource(CurrencyType.A1, 1, null, false);
        });
        Unlock();
        SceneObject bag = Scene.Find<ChangeStateBottomPanel>()!.ButtonOpenShop.Host;
        Assert.True(bag.IsActive);
        play.DropUntilItFloats(1, 1);
        play.Game.Seconds(0.5);

        play.Tap(place == "slot" ? PlaceOf(Crystal) : PlaceOf(Scene.Find("ButtonAddCoins")!.GetComponent<Button>()!));
        play.Game.Seconds(1);

        Assert.Null(DialogsController.Instance.GetLastDialog());
        Assert.Equal((new CellPoint(1, 1), false), (Next.FloatsOver, bag.IsActive));

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(1);
        Assert.True(bag.IsActive);
    }

    [Fact]
    public void No_booster_is_taken_up_while_a_piece_floats()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A3 A1 A1 / 00 00 00 / A3 00 00", First = "A1 B1 A1" }, static () => Own(1));
        Unlock();
        play.Drop(Next, 1, 1);
        play.Game.Seconds(0.3);
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(4);
        play.Tap(PlaceOf(Crystal));
        Assert.Equal((new CellPoint(1, 1), false), (Next.FloatsOver, Crystal.IsPieceSelected));

        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(1);
        play.Tap(PlaceOf(Crystal));
        Assert.Equal((PieceType.A2, true), (At(1, 1), Crystal.IsPieceSelected));
    }

    [Fact]
    public void A_coin_in_the_air_leaves_the_tap_of_a_booster_to_the_cell_below()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 00 A2 / 00 00 00 / 00 00 00" }, static () => Own(1));
        Unlock();
        play.Tap(PlaceOf(Crystal));
        play.Game.Seconds(1);
        Field.GameBoardRenderer!.BonusEmmiter!.DropBonus(new CellPoint(1, 2), [new BonusDef { CurrencyType = CurrencyType.Coin, Amount = 1 }]);

        play.Tap(PlaceOf(1, 2));
        play.Game.Seconds(1);

        Assert.Equal(PieceType.None, Crystal.GetContainedPieceType());
    }

    /// <summary>The second tap comes while the lightning still flies.</summary>
    [Fact]
    public void A_double_tap_strikes_and_lays_nothing_into_the_gap()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "B9 00 00 / 00 00 00 / 00 00 00", More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>" });
        play.Drop(Next, 2, 0);
        Field.OfferNext(PieceType.Saw, preserveQueue: true);
        play.Game.Seconds(2);

        play.Tap(PlaceOf(0, 2));
        play.Tap(PlaceOf(0, 2));
        play.Game.Seconds(4);

        Assert.Equal((PieceType.Free, 2), (At(0, 2), Field.CurrentStep));
    }

    /// <summary>It has waited in the basket, and the next piece lies ready.</summary>
    [Fact]
    public void A_booster_out_of_a_box_leaves_the_next_piece_where_it_is()
    {
        using DrawnBoard play = new(new TestLevel { First = "BX A1 A2 A3", Boxes = "CRs:10" }, static () => Own(0));
        Unlock();
        play.Tap(PlaceOf(Basket));
        play.Game.Seconds(1);
        play.Drop(Basket, 1, 1);
        play.Game.Until(static () => Crystal.IsFree && InputController.Instance.InputEnabled);

        Assert.Equal((PieceType.A1, PieceType.Free), (Next.GetContainedPieceType(), At(1, 1)));
    }

    [Fact]
    public void A_free_booster_is_used_before_the_stock()
    {
        using DrawnBoard play = new(s_level, static () => Own(1));
        Unlock();
        Crystal.IsFree = true;

        play.Drop(Crystal, 2, 0);
        play.Game.Seconds(1);
        Assert.Equal((PieceType.Free, PieceType.Crystal, true), (At(2, 0), Crystal.GetContainedPieceType(), Crystal.IsFree));

        play.Drop(Crystal, 2, 2);
        play.Game.Seconds(4);
        Assert.Equal((PieceType.Crystal, 1), (Crystal.GetContainedPieceType(), CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal)));
    }

    [Fact]
    public void A_booster_that_is_not_unlocked_stays_behind_its_lock()
    {
        using DrawnBoard play = new(s_level, static () => Own(2));

        Assert.Equal(PieceType.None, Crystal.GetContainedPieceType());
        play.Game.Seconds(1.5);
        play.Tap(PlaceOf(Crystal));
        Assert.Equal(1, DialogsController.Instance.GetCountDialogs());
    }

    /// <summary>Such as PLAY, which lies where a slot appears.</summary>
    [Fact]
    public void A_tap_too_many_on_a_window_asks_no_slot_for_its_level()
    {
        using DrawnBoard play = new(s_level, static () => Own(2));
        DialogMessageBox window = StandardDialogsFactory.ShowWithTitleMessageAndOk("", "");
        play.Game.Seconds(2);
        window.CloseDialog();
        play.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0);

        play.Tap(PlaceOf(Crystal));
        Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
        play.Game.Seconds(1.5);
        play.Tap(PlaceOf(Crystal));
        Assert.Equal(1, DialogsController.Instance.GetCountDialogs());
    }

    /// <summary>Only at the beginning of a level can a tap be meant for what lay there before.</summary>
    [Fact]
    public void One_locked_slot_after_the_other_says_why_it_is_locked()
    {
        using DrawnBoard play = new(s_level, static () => Own(2));
        play.Game.Seconds(1.5);
        foreach (InventoryItem slot in Field.GetInventoryItems())
        {
            play.Tap(PlaceOf(slot));
            play.Game.Seconds(1);
            Assert.IsType<DialogMessageBox>(DialogsController.Instance.GetLastDialog()).CloseDialog();
            play.Game.Until(static () => DialogsController.Instance is { IsBrightening: false } && DialogsController.Instance.GetCountDialogs() == 0);
        }
    }

    /// <summary>The slots are there because of the saw.</summary>
    private static void Own(int crystals)
    {
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, crystals, null, false);
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
        LevelsController.Instance.SetStageCompleted($"{BoostersUtils.GetSettings(CurrencyType.VazaSaw)!.UnlockAtLevel}", 1, 0);
    }

    /// <summary>
    /// The picture of the crystal is gone, which still flies into its slot. Where only that merges, he has bought it for that cell. As long as there was
    /// light around the picture, he has only tapped that.
    /// </summary>
    [Theory]
    [InlineData("00 00", 0.7, 1, false)]
    [InlineData("00 00", 1.5, 1, true)]
    [InlineData("A5 A5", 1.5, 0, true)]
    public void Who_goes_on_while_what_he_has_bought_flies_off_need_not_click_again(string pair, double after, int left, bool isLaid)
    {
        using DrawnBoard play = WithNewCrystal($"{pair} 00 / 00 00 00 / 00 00 00", ago: 1);
        play.Tap(PlaceOf(1, 1));
        play.Game.Seconds(after);
        play.Tap(PlaceOf(2, 2));
        play.Game.Seconds(3);

        Assert.Equal(left, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal));
        Assert.Equal(isLaid, At(2, 2) != PieceType.Free || Next.FloatsOver == new CellPoint(2, 2));
    }

    /// <summary>It has been bought so many seconds ago.</summary>
    private static DrawnBoard WithNewCrystal(string cells, double ago)
    {
        DrawnBoard play = new(new TestLevel { Cells = cells }, static () => Own(0));
        Unlock();
        play.Drop(Next, 1, 0);
        play.Game.Until(static () => InputController.Instance.InputEnabled);
        play.Game.Seconds(1);
        Buy(CurrencyType.VazaCrystal);
        play.Game.Seconds(ago);
        return play;
    }

    private static void Buy(CurrencyType booster)
    {
        CurrencyHelper.AddResource(booster, 1, null, false);
        DialogBuyInventory.CreateAndShow().Init(booster, 1);
    }
}

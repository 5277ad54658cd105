using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Tutorials;

public class LessonTests
{
    private const int MostActions = 60;
    private const int WildActions = 80;
    private const int ActionsOfTrapped = 48;
    private const int MostActionsBetweenMoves = 14;

    public static TheoryData<string> Levels =>
        ["1", "2", "3", "5", "6", "7", "9", "12", "13", "14", "15", "17", "21", "23", "27", "34", "w2-7", "w2-15", "w3-14", "w4-12", "w5-2", "w5-10", "w7-4"];

    public static MatrixTheoryData<string, Manner> Manners =>
        new([.. Levels.Select(static row => row.Data)], [Manner.PutsPiecesElsewhere, Manner.ClosesEveryWindow, Manner.TapsOnAtOnce]);

    /// <summary>Nothing of a lesson is left once it has ended, also when the level begins anew, and nothing listens once its level is left.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Who_follows_the_hand_finishes_the_lesson_once_and_for_all(string level)
    {
        using Pupil pupil = new(level);
        Finish(pupil);
        if (level is "3" or "6")
        {
            // These two wait for something on the board, and may not have been given yet.
            Leave(pupil);
            return;
        }
        pupil.OpenAgain();
        Assert.Null(LessonByMouse.Lesson);
        GameBoard board = GameManager.Instance.GameBoard;
        pupil.Game.Until(static () => InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0, atMost: 20);
        for (int actions = 0; actions < 3 && board.CurrentStep == 0; actions++)
        {
            pupil.Act();
        }
        Assert.True(board.CurrentStep > 0);
        Leave(pupil);
    }

    [Theory]
    [InlineData("1")]
    [InlineData("2")]
    [InlineData("5")]
    [InlineData("9")]
    [InlineData("13")]
    public void Who_clicks_about_wildly_still_finishes_the_lesson(string level)
    {
        using Pupil pupil = new(level);
        Random random = new(7);
        for (int actions = 0; actions < WildActions && Pupil.IsLevelOn; actions++)
        {
            pupil.ActWildly(random);
        }
        pupil.Game.Seconds(5);
        Finish(pupil);
    }

    /// <summary>However somebody takes a lesson, he comes to his next move.</summary>
    [Theory]
    [MemberData(nameof(Manners))]
    public void Nobody_is_trapped(string level, Manner manner)
    {
        using Pupil pupil = new(level, manner);
        Random random = new(3);
        int idle = 0;
        for (int actions = 0; actions < ActionsOfTrapped && Pupil.IsLevelOn; actions++)
        {
            int step = GameManager.Instance.GameBoard.CurrentStep;
            if (manner == Manner.TapsOnAtOnce && actions % 16 < 8)
            {
                pupil.ActWildly(random);
                continue;
            }
            pupil.Act();
            idle = !Pupil.IsLevelOn || GameManager.Instance.GameBoard.CurrentStep > step ? 0 : idle + 1;
            Assert.True(idle < MostActionsBetweenMoves, $"no move since {idle} actions, at step {LessonByMouse.Lesson?.GetStep()}");
        }
    }

    [Fact]
    public void The_first_troll_is_shut_in_with_one_move()
    {
        using Pupil pupil = new("15");
        while (LessonByMouse.Lesson is { IsWorks: true })
        {
            pupil.Act();
        }
        Assert.Equal(1, GameManager.Instance.Moves);
        Assert.Single(GameManager.Instance.GameBoard.LogicProcessor.FindAllCellWithObjectOfType(PieceType.B2));
    }

    [Fact]
    public void The_first_crystal_may_go_wherever_it_matches()
    {
        using Pupil pupil = new("5");
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.Respawn!.GetContainedPieceType() != PieceType.Crystal || Scene.Find<TutorialHandController>() is not { IsShown: true })
        {
            pupil.Act();
            pupil.Game.Seconds(4);
        }
        List<CellPoint> free = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
        Assert.DoesNotContain(free, cell => board.IsCellLocked(cell) && board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(cell));
        Assert.Contains(free, board.IsCellLocked);
    }

    [Fact]
    public void The_basket_is_named_when_it_has_come()
    {
        using Pupil pupil = new("2");
        while (LessonByMouse.Lesson is { IsWorks: true } || Pupil.IsPieceFloating)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(3);
        pupil.Picture();
        Assert.Equal("PanelSpecialHints_BasketHelps", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name);
    }

    [Fact]
    public void A_cell_that_the_lesson_keeps_closed_is_refused_to_be_seen()
    {
        using Pupil pupil = new("1");
        while (GameManager.Instance.GameBoard.CurrentStep == 0)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(2);
        GameBoard board = GameManager.Instance.GameBoard;
        CellPoint closed = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Find(board.IsCellLocked);
        Piece next = board.Respawn!.GetContainedPiece()!;
        float home = next.Host.Position.X;

        new Mouse(pupil.Game).Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(closed), 0), "a closed cell");
        pupil.Game.Seconds(0.04);
        Assert.NotEqual(home, next.Host.Position.X);
    }

    /// <summary>A cell, the place of a basket, or the grass beside it. What is bright and tapped in vain answers by itself.</summary>
    [Fact]
    public void A_tap_in_the_dark_makes_the_bright_places_call()
    {
        using Pupil pupil = new("2");
        pupil.Game.Until(static () => LessonByMouse.Lesson is { IsPointing: true } && InputController.Instance.InputEnabled, atMost: 30);
        pupil.Game.Seconds(1);
        GameBoard board = GameManager.Instance.GameBoard;
        TutorialMask light = Scene.FindAll<TutorialMask>()[0];
        foreach ((Vector3 place, bool isDark) in ((Vector3, bool)[])
        [
            (new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(new CellPoint(4, 3)), 0), true),
            (board.Storage!.Host.Position, true),
            (board.Storage.Host.Position + new Vector3(0, 100, 0), true),
            (board.Respawn!.Host.Position, false),
        ])
        {
            new Mouse(pupil.Game).Click(place, "something in a lesson");
            pupil.Game.Seconds(0.06);
            pupil.Picture();
            Assert.Equal(isDark, light.Host.Scale.X != 1);
            Assert.True(isDark || board.Respawn.GetContainedPiece()!.Host.Scale.X > board.Respawn.PieceScale);
            pupil.Game.Seconds(1);
            Assert.Equal(1, light.Host.Scale.X);
        }
    }

    [Fact]
    public void A_helper_that_comes_later_is_as_dark_as_all_around_it_while_somebody_teaches()
    {
        using Pupil pupil = new("14");
        // The slots come with the first helper that the player owns.
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, false);
        pupil.OpenAgain();
        pupil.Game.Until(static () => LessonByMouse.Lesson is { IsPointing: true } && InputController.Instance.InputEnabled, atMost: 30);
        pupil.Game.Seconds(1);
        InventoryItem locked = GameManager.Instance.GameBoard.GetInventoryItems().First(static slot => slot is { IsBlocked: true, Host.IsActive: true });

        new Mouse(pupil.Game).Click(locked.Host.Position, "a locked helper");
        pupil.Game.Seconds(0.06);
        pupil.Picture();

        Assert.IsType<TutorialMessage>(DialogsController.Instance.GetLastDialog());
        Assert.NotEqual(1, Scene.FindAll<TutorialMask>()[0].Host.Scale.X);
    }

    /// <summary>The piece in hand shakes its head at once, and doesn't go there later either.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void No_closed_cell_keeps_a_tap_for_later(string level)
    {
        using Pupil pupil = new(level);
        for (int actions = 0; actions < MostActions && Pupil.IsLevelOn && LessonByMouse.Lesson is not { IsWorks: false }; actions++)
        {
            pupil.Act();
            pupil.Game.Seconds(3);
            GameBoard board = GameManager.Instance.GameBoard;
            if (!Pupil.IsLevelOn || Pupil.IsPieceFloating || !InputController.Instance.InputEnabled
                || DialogsController.Instance.GetLastDialog() is not (null or TutorialMessage)
                || !board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Exists(board.IsCellLocked))
            {
                continue;
            }
            CellPoint closed = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Find(board.IsCellLocked);
            List<SceneObject> pieces = [.. new RegionForPiece?[] { board.Respawn, board.Storage }.Select(static from => from?.GetContainedPiece()?.Host).OfType<SceneObject>()];
            List<float> places = pieces.ConvertAll(static piece => piece.Position.X);

            new Mouse(pupil.Game).Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(closed), 0), "a closed cell");
            pupil.Game.Seconds(0.04);

            string step = $"{LessonByMouse.Lesson} {LessonByMouse.Lesson?.GetStep()}";
            Assert.False(board.GetComponent<UserInput>()!.IsTapWaiting, step);
            Assert.False(places.SequenceEqual(pieces.ConvertAll(static piece => piece.Position.X)), step);
        }
    }

    /// <summary>While nothing is dimmed, a lesson only proposes.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void A_board_that_looks_open_is_open(string level)
    {
        using Pupil pupil = new(level);
        for (int actions = 0; actions < MostActions && Pupil.IsLevelOn && LessonByMouse.Lesson is not { IsWorks: false }; actions++)
        {
            pupil.Act();
            pupil.Game.Seconds(3);
            if (Pupil.IsLevelOn && !Pupil.IsPieceFloating && DialogsController.Instance.GetCountDialogs() == 0
                && InputController.Instance.InputEnabled && PlayedLevel.Board.Respawn!.IsTouchEnabled)
            {
                Assert.Equal((LessonByMouse.Lesson?.GetStep(), 0), (LessonByMouse.Lesson?.GetStep(), PlayedLevel.Board.GetLockedCellsCount()));
            }
        }
    }

    [Fact]
    public void The_light_of_the_first_lesson_lies_on_the_cells_that_take_an_acorn()
    {
        using Pupil pupil = new("1");
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.CurrentStep == 0)
        {
            pupil.Act();
        }
        UiRect canvas = TutorialMessage.FindOpen()!.Host.Rect!;
        IReadOnlyList<TutorialMask> lights = Scene.FindAll<TutorialMask>();
        List<CellPoint> free = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
        List<CellPoint> lit = free.FindAll(cell => lights.Any(light =>
            light.Area.Contains(TutorialMessage.WorldToCanvasPosition(canvas, board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell)))));

        Assert.Equal(2, lit.Count);
        Assert.Equal(lit, free.FindAll(cell => !board.IsCellLocked(cell)));
    }

    [Fact]
    public void The_tap_that_closes_the_words_on_the_goal_also_lays_the_next_acorn()
    {
        using Pupil pupil = new("1");
        while (LessonByMouse.Lesson!.GetStep() < 4)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => Scene.Find<TutorialBober>() is { CurrentDialogState: DialogState.Displayed, BtnClose.Interactable: true }, atMost: 20);
        CellPoint next = new(0, 3);

        pupil.Tap(next);
        pupil.Game.Seconds(3);

        Assert.Equal(PieceType.A1, GameManager.Instance.GameBoard.GetPieceAtCell(next));
    }

    [Fact]
    public void John_lets_a_piece_land_wherever_it_matches_and_is_for_sale_while_nobody_is_led()
    {
        using Pupil pupil = new("13");
        GameBoard board = GameManager.Instance.GameBoard;
        WorldText plus = board.GetInventoryItem(CurrencyType.VazaJohn)!.Indicator!.Host.Find<WorldText>()!;
        pupil.Act();
        pupil.Game.Seconds(2);
        Assert.Equal((true, false), (plus.Enabled, GameManager.Instance.TutorialController!.IsLockShop()));

        while (board.GetPieceAtCell(new CellPoint(0, 3)) != PieceType.Free)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(4);

        Assert.Equal((false, true), (plus.Enabled, GameManager.Instance.TutorialController.IsLockShop()));
        Assert.Equal(
            [new(0, 0), new(0, 1), new(1, 2), new(2, 0), new(2, 1)],
            board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Where(cell => !board.IsCellLocked(cell)));
    }

    [Fact]
    public void A_tap_before_the_words_does_not_spend_the_first_crystal()
    {
        using Pupil pupil = new("5");
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.CurrentStep == 0)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is not null, atMost: 20);
        CellPoint cell = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Find(free => board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(free));
        int step = board.CurrentStep;

        new Mouse(pupil.Game).Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0), "a cell for the crystal");
        pupil.Game.Seconds(3);

        Assert.Equal(step, board.CurrentStep);
        Assert.NotNull(TutorialMessage.FindOpen());
    }

    /// <summary>He was about to use it when Tavin began to speak.</summary>
    [Fact]
    public void A_tap_just_before_the_reminder_uses_the_second_lightning()
    {
        using Pupil pupil = new("7");
        GameBoard board = GameManager.Instance.GameBoard;
        while (LessonByMouse.Lesson!.GetStep() < 7)
        {
            pupil.Act();
            // So that he sees the lightning before he uses it.
            pupil.Game.Seconds(3);
        }
        CellPoint stone = new(1, 2);
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is not null, atMost: 20);

        new Mouse(pupil.Game).Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(stone), 0), "the second stone");
        pupil.Game.Seconds(4);

        Assert.Equal(PieceType.Free, board.GetPieceAtCell(stone));
        Assert.Null(TutorialMessage.FindOpen());
    }

    [Fact]
    public void Who_sees_lightning_fly_out_of_its_box_can_already_tap_the_stone()
    {
        using Pupil pupil = new("7");
        GameBoard board = GameManager.Instance.GameBoard;
        CellPoint stone = new(1, 2);
        while (board.GetPieceAtCell(new CellPoint(0, 0)) != PieceType.Free)
        {
            pupil.Act();
        }
        Assert.Equal(PieceType.Saw, board.Respawn!.ComingPieceType);
        pupil.Game.Seconds(0.3);

        new Mouse(pupil.Game).Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(stone), 0), "the second stone");
        pupil.Game.Seconds(6);

        Assert.Equal(PieceType.Free, board.GetPieceAtCell(stone));
    }

    /// <summary>The second tap comes while lightning flies out of the box.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(1.5)]
    public void Who_taps_twice_to_put_a_tent_down_keeps_it(double between)
    {
        using Pupil pupil = new("7");
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.CurrentStep < 3)
        {
            pupil.Act();
        }
        pupil.Game.Until(() => board.Respawn is { FloatsOver: not null, IsPieceSelected: true });
        CellPoint tent = board.Respawn!.FloatsOver!.Value;
        Mouse mouse = new(pupil.Game);
        for (int taps = 0; taps < 2; taps++)
        {
            mouse.Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(tent), 0), "the tent");
            pupil.Game.Seconds(between);
        }
        pupil.Game.Seconds(4);

        Assert.Equal((PieceType.A3, PieceType.Saw), (board.GetPieceAtCell(tent), board.Respawn.GetContainedPieceType()));
    }

    [Fact]
    public void The_first_level_lights_only_cells_where_acorns_merge_if_there_are_any()
    {
        using Pupil pupil = new("1");
        GameBoard board = GameManager.Instance.GameBoard;
        bool isAnySeen = false;
        while (LessonByMouse.Lesson is { IsWorks: true } lesson)
        {
            pupil.Act();
            pupil.Game.Seconds(1);
            List<CellPoint> free = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
            List<CellPoint> merging = free.FindAll(cell => board.LogicProcessor.GetMatchCountIfPlacePiece(PieceType.A1, PieceDragSource.Respawn, cell) > 0);
            if (lesson is { IsWorks: true } && lesson.GetStep() > 5 && merging.Count > 0)
            {
                isAnySeen = true;
                Assert.Equal(merging, free.FindAll(cell => Scene.FindAll<TutorialCell>().Any(mark =>
                    Vector2.Distance(new(mark.Host.Position.X, mark.Host.Position.Y), board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell)) < 10)));
            }
        }
        Assert.True(isAnySeen);
    }

    [Fact]
    public void The_gift_from_the_shop_waits_unmarked_while_the_player_plays_on()
    {
        using Pupil pupil = new("6", Manner.PutsPiecesElsewhere);
        while (Scene.Find<TutorialArrow>() is null)
        {
            pupil.Act();
        }
        int step = GameManager.Instance.GameBoard.CurrentStep;
        PlayedLevel.Drop(PieceType.A1, 2, 5);
        pupil.Game.Seconds(2);
        Assert.Equal((step + 1, false), (GameManager.Instance.GameBoard.CurrentStep, LessonByMouse.Lesson!.IsWorks));
        Assert.Null(Scene.Find<TutorialArrow>());
        Assert.True(GameManager.Instance.GameBoard.GetInventoryItem(CurrencyType.VazaCrystal)!.IsForceAllowCreateCrystalShopForTutorial);
    }

    /// <summary>Tavin needn't have finished, nor even begun. Another tap on the slot doesn't close the shop again, and one anywhere on its shelf takes the gift.</summary>
    [Theory]
    [InlineData(0.2, true)]
    [InlineData(0.2, false)]
    [InlineData(3, true)]
    [InlineData(3, false)]
    public void A_tap_on_the_free_crystal_or_on_its_picture_fetches_it(double after, bool isOnSlot)
    {
        using Pupil pupil = new("6");
        GameBoard board = GameManager.Instance.GameBoard;
        PlayedLevel.Drop(PieceType.A1, 2, 1);
        pupil.Game.Until(static () => LessonByMouse.Lesson is TutorialBuyBooster { IsActive: true }, atMost: 5);
        pupil.Game.Seconds(after);

        Mouse mouse = new(pupil.Game);
        Vector3 slot = board.GetInventoryItem(CurrencyType.VazaCrystal)!.Host.Position;
        if (isOnSlot)
        {
            mouse.Click(slot, "its slot");
        }
        else
        {
            pupil.Tap(Assert.IsType<TutorialBuyBooster>(LessonByMouse.Lesson).GetListMatchCells()[0]);
        }
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogShop { CurrentDialogState: DialogState.Displayed }, atMost: 4);
        pupil.Game.Seconds(0.8);
        mouse.Click(slot, "its slot");
        pupil.Game.Seconds(1);
        DialogShop shop = Assert.IsType<DialogShop>(DialogsController.Instance.GetLastDialog());

        mouse.Click(shop.GiftWords!.Position, "the words beside it");
        Assert.Equal(1, board.GetInventoryItem(CurrencyType.VazaCrystal)!.AvailableCount);
    }

    [Fact]
    public void The_free_crystal_can_be_tapped_while_its_shop_slides_in()
    {
        using Pupil pupil = new("6");
        InventoryItem slot = GameManager.Instance.GameBoard.GetInventoryItem(CurrencyType.VazaCrystal)!;
        PlayedLevel.Drop(PieceType.A1, 2, 1);
        pupil.Game.Until(static () => LessonByMouse.Lesson is TutorialBuyBooster { IsActive: true }, atMost: 5);
        pupil.Game.Seconds(3);
        Mouse mouse = new(pupil.Game);
        mouse.Click(slot.Host.Position, "its slot");
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogShop { CurrentDialogState: DialogState.StartShowAnimation });
        pupil.Game.Seconds(0.4);
        Assert.Equal(DialogState.StartShowAnimation, DialogsController.Instance.GetLastDialog()!.CurrentDialogState);
        mouse.Click(Camera.Main.ToScreen(PlayedLevel.Find<DialogShop>().GiftWords!.Position));
        pupil.Game.Seconds(1);

        Assert.Equal(1, slot.AvailableCount);
    }

    [Fact]
    public void Whoever_lays_one_piece_after_the_other_hears_of_the_free_crystal_when_he_pauses()
    {
        using Pupil pupil = new("6");
        CellPoint[] cells = [new(0, 3), new(4, 3), new(2, 1)];
        foreach (CellPoint cell in cells)
        {
            pupil.Tap(cell);
            pupil.Game.Seconds(0.7);
            Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
        }
        Assert.Equal(cells.Length, GameManager.Instance.GameBoard.CurrentStep);
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober, atMost: 3);
    }

    /// <summary>He taps its slot while it is still unwrapped, or flies there, perhaps twice or not at all, or long after it came, and then the cell between the tents.</summary>
    [Theory]
    [InlineData(0.5, 0)]
    [InlineData(2, 0)]
    [InlineData(0.1, 1)]
    [InlineData(0.5, 2)]
    [InlineData(2, 1)]
    [InlineData(12, 1)]
    public void Whoever_is_ahead_of_the_gift_uses_it_all_the_same(double after, int taps)
    {
        using Pupil pupil = new("6");
        GameBoard board = GameManager.Instance.GameBoard;
        InventoryItem slot = board.GetInventoryItem(CurrencyType.VazaCrystal)!;
        while (Scene.Find<TutorialArrow>() is null)
        {
            pupil.Act();
        }
        Mouse mouse = new(pupil.Game);
        mouse.Click(slot);
        pupil.Game.Seconds(2);
        Button gift = Assert.Single(Scene.FindAll<TutorialArrow>()).Host.Parent!.GetComponent<Button>()!;
        mouse.Click(gift);
        pupil.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0);
        PurchaseService.Instance.UpdateGameInventory(CurrencyType.VazaCrystal, 1, null);
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogBuyInventory);
        pupil.Game.Seconds(after);

        for (int i = 0; i < taps; i++)
        {
            mouse.Click(slot);
            pupil.Game.Seconds(0.3);
        }
        CellPoint cell = Assert.IsType<TutorialBuyBooster>(LessonByMouse.Lesson).GetListMatchCells()[0];
        mouse.Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0), "its cell");
        pupil.Game.Seconds(6);

        Assert.Equal((0, PieceType.A4), (slot.AvailableCount, board.Respawn!.GetContainedPieceType()));

        pupil.OpenAgain();
        Assert.Null(LessonByMouse.Lesson);
    }

    /// <summary>Tavin begins to speak of it while the player still taps one free cell after the other. What he taps afterwards is for the oak.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_tap_on_a_lit_cell_lays_the_oak_from_the_basket(int seed)
    {
        using Pupil pupil = new("9");
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.Storage!.GetContainedPieceType() == PieceType.None)
        {
            pupil.Act();
        }
        Random random = new(seed);
        for (int taps = 0; taps < 20 && TutorialMessage.FindOpen() is null; taps++)
        {
            List<CellPoint> free = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
            pupil.Tap(free[random.Next(free.Count)]);
            pupil.Game.Seconds(0.1 + (random.NextDouble() / 2));
        }
        pupil.Game.Seconds(3);
        Assert.Equal((PieceType.A2, false), (board.Storage.GetContainedPieceType(), board.Storage.IsPieceSelected));

        CellPoint lit = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Find(cell => !board.IsCellLocked(cell));
        pupil.Tap(lit);
        pupil.Game.Seconds(3);
        Assert.Equal((PieceType.None, PieceType.A3), (board.Storage.GetContainedPieceType(), board.Respawn!.GetContainedPieceType()));
    }

    /// <summary>The piece for it was in his hand already, or is so when the present opens. The lesson comes after it.</summary>
    [Theory]
    [InlineData("5", PieceType.Crystal)]
    [InlineData("7", PieceType.Saw)]
    public void A_tap_just_before_a_lesson_lays_the_next_piece_and_is_no_answer_to_it(string level, PieceType present)
    {
        using Pupil pupil = new(level);
        GameBoard board = GameManager.Instance.GameBoard;
        List<CellPoint> free = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).FindAll(cell => !board.IsCellLocked(cell));

        pupil.Tap(free[^1]);
        pupil.Game.Seconds(0.1);
        pupil.Tap(free[^2]);
        pupil.Game.Seconds(5);

        Assert.Equal((2, present), (board.CurrentStep, board.Respawn!.GetContainedPieceType()));
        Assert.NotEqual(PieceType.Free, board.GetPieceAtCell(free[^2]));
        Assert.NotNull(TutorialMessage.FindOpen());
        Assert.True(LessonByMouse.Lesson!.IsPointing);
    }

    /// <summary>Whoever waits is told more about the basket. A tap for the board doesn't close that unread.</summary>
    [Theory]
    [InlineData(0.4, 1, false)]
    [InlineData(1.2, 1, false)]
    [InlineData(2.5, 0, true)]
    public void Whoever_has_filled_the_basket_can_play_on(double after, int moves, bool isTold)
    {
        using Pupil pupil = new("2");
        GameBoard board = GameManager.Instance.GameBoard;
        while (LessonByMouse.Lesson is { IsWorks: true })
        {
            pupil.Act();
        }
        Mouse mouse = new(pupil.Game);
        mouse.Click(board.Respawn!.Host.Position, "the next piece");
        mouse.Click(board.Storage!.Host.Position, "the basket");
        pupil.Game.Seconds(after);
        int before = board.CurrentStep;

        pupil.Tap(board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[0]);
        pupil.Game.Seconds(3);

        Assert.Equal((moves, isTold), (board.CurrentStep - before, DialogsController.Instance.GetDialogs<TextBober>().Count > 0));
    }

    /// <summary>The lesson goes on when the oak that the acorns have made is put down.</summary>
    [Fact]
    public void The_oak_stays_in_the_basket_until_it_has_somewhere_to_go()
    {
        using Pupil pupil = new("9");
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.Storage!.GetContainedPieceType() == PieceType.None)
        {
            pupil.Act();
        }
        PlayedLevel.Drop(PieceType.A1, 3, 4);
        pupil.Game.Seconds(2);
        Assert.Equal((true, false), (board.Respawn!.IsPieceSelected, board.Storage.IsPieceSelected));

        PlayedLevel.Drop(PieceType.A1, 1, 2);
        pupil.Game.Seconds(3);
        board.ForcePlaceLevitatingPiece();
        pupil.Game.Seconds(5);
        Assert.NotNull(TutorialMessage.FindOpen());
    }

    [Fact]
    public void John_lifts_whatever_the_player_likes_if_his_second_pair_is_gone()
    {
        using Pupil pupil = new("13");
        while (LessonByMouse.Lesson!.GetStep() < 4)
        {
            pupil.Act();
        }
        PlayedLevel.Drop(PieceType.A2, 2, 1);
        while (LessonByMouse.Lesson is { IsWorks: true } && Pupil.IsLevelOn)
        {
            pupil.Act();
            Assert.Null(TutorialMessage.FindOpen());
        }
    }

    [Fact]
    public void A_later_stage_of_a_level_has_no_lesson_even_if_the_first_was_never_won()
    {
        using PlayedLevel level = new("5", 2);
        Assert.Null(LessonByMouse.Lesson);
    }

    [Fact]
    public void Who_puts_the_knights_fire_out_at_once_is_not_told_how()
    {
        using Pupil pupil = new("w2-7");
        while (LessonByMouse.Lesson is { IsWorks: true })
        {
            pupil.Act();
            Assert.Null(TutorialMessage.FindOpen());
        }
        Assert.Equal(7, LessonByMouse.Lesson!.GetStep());
    }

    [Fact]
    public void A_lesson_that_was_left_in_the_middle_begins_anew()
    {
        using Pupil pupil = new("2");
        pupil.Act();
        Assert.Equal(1, LessonByMouse.Lesson!.GetStep());
        pupil.OpenAgain();
        Assert.Equal(0, LessonByMouse.Lesson!.GetStep());
    }

    [Fact]
    public void A_message_does_not_flash_before_it_opens()
    {
        using Pupil pupil = new("8");
        TutorialMessage message = TutorialMessage.CreateAndShow(new MessageDef { Text = "", ScaleMask1 = new Vector3(2) });
        TutorialMessageAnimation look = message.GetComponent<TutorialMessageAnimation>()!;

        pupil.Game.Frame();
        Assert.Equal((0, 0, 0), (look.MaskGroup.Alpha, look.Content.Alpha, look.Girl.Scale.X));

        pupil.Game.Seconds(1);
        Assert.Equal((1, 1, 1), (look.MaskGroup.Alpha, look.Content.Alpha, look.Mask1.Host.Scale.X));
    }

    private static void Finish(Pupil pupil)
    {
        for (int actions = 0; Pupil.IsLevelOn && LessonByMouse.Lesson is not { IsWorks: false }; actions++)
        {
            Assert.True(actions < MostActions, $"the lesson does not end; it is at step {LessonByMouse.Lesson?.GetStep()}");
            pupil.Act();
        }
        pupil.Game.Seconds(13);
        while (Pupil.IsPieceFloating)
        {
            pupil.Act();
        }
        if (!Pupil.IsLevelOn)
        {
            return;
        }
        Assert.Equal(0, GameManager.Instance.GameBoard.GetLockedCellsCount());
        Assert.Empty(InputController.Instance.InputBlockers);
        Assert.Null(TutorialMessage.FindOpen());
        Assert.Null(Scene.Find<TutorialHandController>());
    }

    private static void Leave(Pupil pupil)
    {
        Scene.Load("Main");
        pupil.Game.Seconds(1);
        Assert.DoesNotContain("Tutorial", $"{EventDispatcher.Instance}", StringComparison.Ordinal);
    }
}

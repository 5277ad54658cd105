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

    /// <summary>Nothing of it is left once it has ended. It begins anew with its level until that is won, and nothing listens once the level is left.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Who_follows_the_hand_finishes_the_lesson(string level)
    {
        using Pupil pupil = new(level);
        Finish(pupil);
        pupil.OpenAgain();
        Assert.Equal(LevelsController.Instance.IsStageCompleted(level, 1), LessonByMouse.Lesson is null);
        Leave(pupil);
    }

    /// <summary>Basket and boosters are away or behind padlocks, and the shop is closed.</summary>
    [Theory]
    [InlineData("9", false, false)]
    [InlineData("12", false, false)]
    [InlineData("21", false, true)]
    [InlineData("23", true, true)]
    public void A_lesson_keeps_the_players_tools_until_it_ends(string level, bool hasBasket, bool hasSlots)
    {
        using Pupil pupil = new(level);
        LevelsController.Instance.SetStageCompleted("5", 1, 0);
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, false);
        pupil.OpenAgain();
        GameBoard board = GameManager.Instance.GameBoard;
        InventoryItem crystal = board.GetInventoryItem(CurrencyType.VazaCrystal)!;

        Assert.Equal((hasBasket, hasSlots, null, true), (board.Storage!.Host.IsActive, crystal.Host.IsActive, hasSlots ? crystal.GetPiece() : null, GameManager.Instance.TutorialController!.IsLockShop()));

        Finish(pupil);
        Assert.Equal((true, true, false), (board.Storage.Host.IsActive, crystal.Host.IsActive, GameManager.Instance.TutorialController.IsLockShop()));
        Assert.NotNull(crystal.GetPiece());
    }

    /// <summary>It sells none before the next level, and says so.</summary>
    [Theory]
    [InlineData("5", CurrencyType.VazaCrystal)]
    [InlineData("7", CurrencyType.VazaSaw)]
    [InlineData("23", CurrencyType.BoosterLevelUp)]
    public void The_empty_slot_of_a_new_booster_answers_a_tap(string level, CurrencyType booster)
    {
        using Pupil pupil = new(level);
        Finish(pupil);
        pupil.Tap(GameManager.Instance.GameBoard.GetInventoryItem(booster)!);
        pupil.Game.Seconds(1);
        pupil.Picture();
        Assert.Single(DialogsController.Instance.GetDialogs<DialogMessageBox>());
    }

    /// <summary>He knows what lightning is for.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.5)]
    public void Who_taps_the_second_stone_before_he_is_told_to_has_struck_it(double after)
    {
        CellPoint stone = new(1, 2);
        using Pupil pupil = new("7");
        while (PlayedLevel.Board.Respawn!.FloatsOver is null)
        {
            pupil.Act();
            pupil.Game.Seconds(2);
        }
        pupil.Tap(PlayedLevel.Board.Respawn.FloatsOver!.Value);
        pupil.Game.Until(static () => LessonByMouse.Lesson!.GetStep() == 7);
        pupil.Game.Seconds(after);
        pupil.Tap(stone);
        pupil.Game.Seconds(3);

        Assert.Equal(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(stone));
    }

    /// <summary>Nothing else can be meant for it.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.7)]
    [InlineData(1.2)]
    public void Who_taps_the_first_stone_as_soon_as_lightning_lies_there_has_struck_it(double after)
    {
        CellPoint stone = new(3, 4);
        using Pupil pupil = new("7");
        PlayUntil(pupil, static () => LessonByMouse.Lesson!.GetStep() == 2);
        pupil.Game.Seconds(after);
        pupil.Tap(stone);
        pupil.Game.Seconds(3);

        Assert.Equal(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(stone));
        Assert.Equal([stone], OpenCells);
        Assert.True(PlayedLevel.Board.GameBoardRenderer!.TutorialCellsController!.IsLit(stone));

        // Others are free, too.
        pupil.Tap(PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).First(cell => cell != stone));
        pupil.Game.Seconds(0.3);
        Assert.Equal((1, "This one goes where the stone was."), (Scene.Find<RefusalNote>()!.Group.Alpha, Scene.Find<RefusalNote>()!.Text.Value));
    }

    /// <summary>He would go on, and nothing takes his taps.</summary>
    [Fact]
    public void Between_the_first_oak_and_what_Tavin_says_of_it_no_piece_lies_before_the_player()
    {
        using Pupil pupil = new("1");
        while (LessonByMouse.Lesson!.GetStep() < 4)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(0.5);
        Assert.Equal(0, PlayedLevel.Board.Respawn!.GetContainedPiece()!.Alpha);

        pupil.Game.Until(static () => Scene.Find<TutorialBober>() is { CurrentDialogState: DialogState.Displayed });
        pupil.Act();
        pupil.Game.Seconds(2);
        Assert.Equal(1, PlayedLevel.Board.Respawn!.GetContainedPiece()!.Alpha);
    }

    /// <summary>Not before he has heard it, and then it is there.</summary>
    [Theory]
    [InlineData("3")]
    [InlineData("12")]
    [InlineData("27")]
    [InlineData("w4-12")]
    public void Until_somebody_speaks_of_what_is_new_no_piece_lies_before_the_player(string level)
    {
        using Pupil pupil = new(level);
        LevelShortcut.Open(level, 1);
        pupil.Game.Until(static () => Scene.Find<Loader>() is { IsSetUp: false });
        pupil.Game.Until(static () => LessonByMouse.Lesson is not null);
        Assert.Equal(0, LookAtStumpUntilWords(pupil));

        pupil.Game.Seconds(1);
        Assert.Equal(1, PlayedLevel.Board.Respawn!.GetContainedPiece()!.Alpha);
    }

    [Fact]
    public void Nor_does_one_until_Tavin_speaks_of_the_first_piece_in_the_basket()
    {
        using Pupil pupil = new("4");
        pupil.Game.Seconds(3);
        pupil.Tap(PlayedLevel.Board.Storage!);
        pupil.Game.Until(static () => LessonByMouse.Lesson is TutorialStorage);
        pupil.Game.Seconds(0.3);
        Assert.Equal(0, PlayedLevel.Board.Respawn!.GetContainedPiece()!.Alpha);

        Assert.Equal(0, LookAtStumpUntilWords(pupil));
    }

    /// <summary>The hand shows the one cell that is meant.</summary>
    [Fact]
    public void A_tap_on_a_closed_cell_is_answered_at_the_finger()
    {
        using Pupil pupil = new("1");
        while (LessonByMouse.Lesson!.GetStep() < 4)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TutorialBober { CurrentDialogState: DialogState.Displayed }, atMost: 10);
        pupil.Act();
        pupil.Game.Until(static () => Scene.Find<TutorialHandController>() is { IsShown: true }, atMost: 10);
        pupil.Tap(new CellPoint(2, 2));
        pupil.Game.Seconds(0.3);
        pupil.Picture();
        Assert.Equal(1, Scene.Find<RefusalNote>()!.Group.Alpha);
    }

    [Fact]
    public void The_hand_shows_the_way_again_when_the_window_has_lost_the_finger()
    {
        using Pupil pupil = new("1");
        while (Scene.Find<TutorialHandController>() is not { IsShown: true })
        {
            pupil.Act();
        }
        new Mouse(pupil.Game).Press(Camera.Main.ToScreen(PlayedLevel.Board.Respawn!.Host.Position));
        pupil.Game.Seconds(1);
        Assert.False(Scene.Find<TutorialHandController>()!.IsShown);

        RunningGame.Single<InputState>().LetGo();
        pupil.Game.Seconds(1);
        Assert.True(Scene.Find<TutorialHandController>()!.IsShown);
    }

    [Fact]
    public void The_answer_lies_over_the_dark_around_the_bright_place()
    {
        using Pupil pupil = new("w5-2");
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is { CurrentDialogState: DialogState.Displayed } && InputController.Instance.InputEnabled);
        pupil.Game.Seconds(1);
        pupil.Tap(new CellPoint(3, 1));
        pupil.Game.Seconds(0.3);
        pupil.Picture();
        RefusalNote note = Scene.Find<RefusalNote>()!;
        Canvas dark = TutorialMessage.FindOpen()!.DialogCanvas!;
        Assert.Equal((1, dark.Layer, true), (note.Group.Alpha, note.GetComponent<Canvas>()!.Layer, note.GetComponent<Canvas>()!.Order > dark.Order));
    }

    /// <summary>Wherever he taps.</summary>
    [Theory]
    [InlineData("14")]
    [InlineData("w5-2")]
    [InlineData("w5-10")]
    public void The_answer_covers_neither_the_speaker_nor_his_words(string level)
    {
        using Pupil pupil = new(level);
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is { CurrentDialogState: DialogState.Displayed } && InputController.Instance.InputEnabled, atMost: 10);
        pupil.Game.Seconds(1);
        GameBoard board = GameManager.Instance.GameBoard;
        int answers = 0;
        foreach (CellPoint cell in Array.FindAll([.. BoardCells.Of(board.LogicMatrix)], board.IsCellLocked))
        {
            pupil.Tap(cell);
            pupil.Game.Seconds(0.3);
            RefusalNote note = Scene.Find<RefusalNote>()!;
            if (note.Group.Alpha == 1)
            {
                pupil.Picture();
                answers++;
                Rect words = note.Text.Host.Rect!.WorldBox;
                Assert.DoesNotContain(TutorialMessage.FindOpen()!.Speech, words.Overlaps);
            }
        }
        Assert.NotEqual(0, answers);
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
            // Whoever closes the shop is led back to the free crystal until he takes it.
            bool isLedBack = manner == Manner.ClosesEveryWindow && LessonByMouse.Lesson is TutorialBuyBooster;
            idle = !Pupil.IsLevelOn || isLedBack || GameManager.Instance.GameBoard.CurrentStep > step ? 0 : idle + 1;
            Assert.True(idle < MostActionsBetweenMoves, $"no move since {idle} actions, at step {LessonByMouse.Lesson?.GetStep()}");
        }
    }

    /// <summary>The first move is free, and with the next one the lit cell is filled.</summary>
    [Fact]
    public void The_first_troll_is_shut_in_with_one_move()
    {
        using Pupil pupil = new("15");
        foreach (CellPoint cell in OpenCells.FindAll(static cell => PlayedLevel.Board.Fits(PlayedLevel.Board.Respawn!.GetContainedPiece()!, cell)))
        {
            pupil.OpenAgain();
            PlayedLevel.Drop(PieceType.A1, cell.x, cell.y);
            pupil.Game.Until(static () => TutorialMessage.FindOpen() is { CurrentDialogState: DialogState.Displayed }, atMost: 10);
            pupil.Game.Seconds(0.2);
            Assert.Single(OpenCells);
            pupil.Act();
            pupil.Game.Seconds(3);
            Assert.Equal((2, false), (GameManager.Instance.Moves, LessonByMouse.Lesson!.IsWorks));
            Assert.Single(GameManager.Instance.GameBoard.LogicProcessor.FindAllCellWithObjectOfType(PieceType.B2));
        }
    }

    /// <summary>The field is closed while the fog lifts, and the message still leaves.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.5)]
    public void Who_taps_on_when_the_first_troll_is_shut_in_lays_his_next_piece(double after)
    {
        using Pupil pupil = new("15");
        PlayedLevel.Drop(PieceType.A1, 0, 0);
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is { CurrentDialogState: DialogState.Displayed }, atMost: 10);
        pupil.Game.Seconds(0.5);
        pupil.Tap(OpenCells[0]);
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is null);
        pupil.Game.Seconds(after);

        pupil.Tap(new CellPoint(4, 3));
        pupil.Game.Seconds(4);
        Assert.Equal(3, GameManager.Instance.Moves);
    }

    [Fact]
    public void Who_loses_before_the_troll_is_stone_plays_on_with_his_basket()
    {
        using Pupil pupil = new("15");
        const int MoreMovesThanSteps = 20;
        LessonByMouse.Lesson!.SetStep(MoreMovesThanSteps);
        PlayedLevel.Drop(PieceType.A1, 0, 2);
        pupil.Game.Seconds(1);
        Assert.False(PlayedLevel.Board.Storage!.Host.IsActive);
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Fail });
        Assert.True(PlayedLevel.Board.Storage.Host.IsActive);
    }

    [Theory]
    [InlineData("5", PieceType.Crystal, "0,1 1,1")]
    [InlineData("7", PieceType.Saw, "3,4")]
    [InlineData("12", PieceType.A1, "2,1")]
    [InlineData("13", PieceType.A3, "0,0 0,1")]
    [InlineData("34", PieceType.BoosterClonePiece, "1,1 1,3 3,1 3,3")]
    public void Only_what_the_lesson_shows_takes_the_piece(string level, PieceType piece, string cells)
    {
        using Pupil pupil = new(level);
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.Respawn!.GetContainedPieceType() != piece || Scene.Find<TutorialHandController>() is not { IsShown: true })
        {
            pupil.Act();
            pupil.Game.Seconds(4);
        }
        Assert.Equal(cells, string.Join(' ', OpenCells.Select(static cell => $"{cell.x},{cell.y}")));
    }

    [Fact]
    public void The_basket_is_named_when_it_has_come()
    {
        using Pupil pupil = new("2");
        while (LessonByMouse.Lesson is { IsWorks: true } || Pupil.IsPieceFloating)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(4);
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

    /// <summary>The lesson has drawn the tent there before the oak floats.</summary>
    [Theory]
    [InlineData(0.9)]
    [InlineData(1.2)]
    [InlineData(1.5)]
    [InlineData(1.8)]
    public void Who_taps_the_shown_tent_as_soon_as_he_sees_it_gets_it(double after)
    {
        using Pupil pupil = new("2");
        pupil.Listen();
        pupil.Tap(new CellPoint(1, 1));
        pupil.Game.Seconds(after);
        pupil.Tap(new CellPoint(1, 2));
        pupil.Game.Seconds(4);
        Assert.NotEqual(1, LessonByMouse.Lesson?.GetStep());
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

    /// <summary>Cells glow beside the trolls, and no hand points at them.</summary>
    [Fact]
    public void Bright_places_call_without_a_hand_as_well()
    {
        using Pupil pupil = new("15");
        PlayedLevel.Drop(PieceType.A1, 0, 0);
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is { CurrentDialogState: DialogState.Displayed }, atMost: 10);
        pupil.Game.Seconds(1);

        pupil.Tap(PlayedLevel.Board.Storage!);
        pupil.Game.Seconds(0.06);
        Assert.NotEqual(1, Scene.FindAll<TutorialMask>()[0].Host.Scale.X);
    }

    [Fact]
    public void A_helper_that_comes_later_is_as_dark_as_all_around_it_while_somebody_teaches()
    {
        using Pupil pupil = new("21");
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
            if (!Pupil.IsLevelOn || LessonByMouse.Lesson is { IsWorks: false } || Pupil.IsPieceFloating || !InputController.Instance.InputEnabled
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
            Assert.False(EarlyTap.Waiting is TapOnCell, step);
            Assert.False(places.SequenceEqual(pieces.ConvertAll(static piece => piece.Position.X)), step);
        }
    }

    /// <summary>"Just tap a free cell." On any other one he only lets the speaker go.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_taps_a_free_cell_as_he_is_told_lays_his_next_piece(bool isFree)
    {
        using Pupil pupil = new("3");
        while (DialogsController.Instance.GetLastDialog() is not TextBober)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(3);
        GameBoard board = GameManager.Instance.GameBoard;
        int step = board.CurrentStep;

        pupil.Tap(Array.Find([.. BoardCells.Of(board.LogicMatrix)], cell => board.GetPieceAtCell(cell) == PieceType.Free == isFree));
        pupil.Game.Seconds(2);
        Assert.Equal((0, isFree ? step + 1 : step), (DialogsController.Instance.GetCountDialogs(), board.CurrentStep));
    }

    /// <summary>An early one only closes them, a moment later. One that comes when nobody can have seen them leaves them there.</summary>
    [Theory]
    [InlineData(0.05, false, false)]
    [InlineData(0.4, true, false)]
    [InlineData(1.2, true, true)]
    public void The_tap_that_closes_the_words_on_the_goal_also_lays_the_next_acorn(double after, bool isClosed, bool isLaid)
    {
        using Pupil pupil = new("1");
        while (LessonByMouse.Lesson!.GetStep() < 4)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => Scene.Find<TutorialBober>() is { CanvasGroup.Alpha: > 0 and < 1 }, atMost: 20);
        CellPoint next = new(0, 3);

        pupil.Game.Seconds(after);
        pupil.Tap(next);
        pupil.Game.Seconds(3);

        Assert.Equal((isClosed, isLaid), (Scene.Find<TutorialBober>() is null, GameManager.Instance.GameBoard.GetPieceAtCell(next) == PieceType.A1));
    }

    /// <summary>Nor does the second half of a double click, when the words have just come, or a button that was held down until then.</summary>
    [Theory]
    [InlineData("usual")]
    [InlineData("double")]
    [InlineData("long")]
    public void A_tap_before_the_words_does_not_spend_the_first_crystal(string habit)
    {
        using Pupil pupil = new("5");
        GameBoard board = GameManager.Instance.GameBoard;
        CellPoint cell = PlayUntilCrystal(pupil);
        int step = board.CurrentStep;

        PlayerHand.Habit = Habit.Find(habit)!;
        pupil.Tap(cell);
        pupil.Game.Seconds(3);

        Assert.Equal(step, board.CurrentStep);
        Assert.NotNull(TutorialMessage.FindOpen());
    }

    /// <summary>He taps where his last piece went, and looks at nothing else.</summary>
    [Fact]
    public void Who_taps_on_all_the_while_spends_the_first_crystal_only_after_a_pause()
    {
        using Pupil pupil = new("5");
        GameBoard board = GameManager.Instance.GameBoard;
        CellPoint cell = PlayUntilCrystal(pupil);
        int step = board.CurrentStep;
        for (int taps = 0; taps < 15; taps++)
        {
            pupil.Tap(cell);
            pupil.Game.Seconds(0.35);
        }
        Assert.Equal(step, board.CurrentStep);

        pupil.Game.Seconds(0.6);
        pupil.Tap(cell);
        pupil.Game.Seconds(2);
        Assert.Equal(step + 1, board.CurrentStep);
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
        pupil.Game.Seconds(0.3);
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
    public void The_last_moves_of_the_first_lesson_go_beside_an_acorn()
    {
        using Pupil pupil = new("1");
        GameBoard board = GameManager.Instance.GameBoard;
        while (LessonByMouse.Lesson!.GetStep() < 6)
        {
            pupil.Act();
            pupil.Game.Seconds(1);
        }
        CellPoint acorn = Assert.Single(board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.A1));
        Assert.Equal(board.LogicProcessor.FindFreeCellsNearPoint(acorn).ToHashSet(), [.. OpenCells]);
    }

    /// <summary>The field rests until the shop opens, and again after it.</summary>
    [Fact]
    public void Whoever_leaves_the_shop_without_the_free_crystal_is_told_again()
    {
        using Pupil pupil = new("6");
        HearOfTheGift(pupil);
        Assert.Empty(OpenCells);
        Mouse mouse = new(pupil.Game);
        mouse.Click(GameManager.Instance.GameBoard.GetInventoryItem(CurrencyType.VazaCrystal)!);
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogShop { CurrentDialogState: DialogState.Displayed }, atMost: 4);
        Assert.NotEmpty(OpenCells);
        mouse.Click(PlayedLevel.Find<DialogShop>().GetCloseButton()!);
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober, atMost: 4);
        Assert.Empty(OpenCells);
    }

    /// <summary>Another tap on the slot doesn't close the shop again, and one anywhere on its shelf takes the gift.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_on_the_free_crystal_or_on_its_picture_fetches_it(bool isOnSlot)
    {
        using Pupil pupil = new("6");
        GameBoard board = GameManager.Instance.GameBoard;
        HearOfTheGift(pupil);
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
    public void The_oak_in_the_basket_lies_in_the_shade_until_it_can_be_taken_out()
    {
        using Pupil pupil = new("9");
        foreach (bool isOpen in (bool[])[false, true])
        {
            Storage basket = GameManager.Instance.GameBoard.Storage!;
            while (basket.GetContainedPiece() is null || basket.IsTouchEnabled != isOpen)
            {
                pupil.Act();
            }
            pupil.Listen();
            Assert.Equal(isOpen ? Color.White : Respawn.Shade, basket.GetContainedPiece()!.Color);
        }
    }

    /// <summary>It lies there before Tavin speaks of it.</summary>
    [Theory]
    [InlineData(-0.5)]
    [InlineData(0.1)]
    [InlineData(0.4)]
    public void Who_taps_the_picture_of_the_free_crystal_at_once_gets_to_the_shop_after_the_words(double after)
    {
        using Pupil pupil = new("6");
        PlayedLevel.Drop(PieceType.A1, 2, 1);
        TutorialCellsController marks = GameManager.Instance.GameBoard.GameBoardRenderer!.TutorialCellsController!;
        pupil.Game.Until(() => after < 0 ? marks.Lit.Any() : DialogsController.Instance.GetLastDialog() is TextBober, atMost: 10);
        pupil.Game.Seconds(Math.Abs(after));
        pupil.Tap(Assert.Single(marks.Lit));
        pupil.Listen();
        new Mouse(pupil.Game).Click(PlayedLevel.Find<TextBober>().TextBubble.Host.Position, "his words");
        pupil.Game.Seconds(3);

        Assert.IsType<DialogShop>(DialogsController.Instance.GetLastDialog());
    }

    /// <summary>He hears of the crystal after that.</summary>
    [Theory]
    [InlineData(0.3)]
    [InlineData(0.6)]
    public void Who_goes_on_before_anybody_speaks_of_the_free_crystal_lays_his_next_piece(double after)
    {
        using Pupil pupil = new("6");
        pupil.Listen();
        pupil.Tap(new CellPoint(2, 1));
        pupil.Game.Seconds(after);
        pupil.Tap(new CellPoint(2, 5));
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober, atMost: 6);

        Assert.NotEqual(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(new CellPoint(2, 5)));
    }

    /// <summary>The cell between the tents glows for the crystal alone. Nobody is sent for one while he has the missing tent in his hand.</summary>
    [Fact]
    public void A_piece_laid_where_the_crystal_belongs_is_told_so()
    {
        using Pupil pupil = new("6");
        HearOfTheGift(pupil);
        GameBoard board = GameManager.Instance.GameBoard;
        Assert.NotEqual(PieceType.A3, board.Respawn!.GetContainedPieceType());
        CellPoint glowing = Assert.Single(board.GameBoardRenderer!.TutorialCellsController!.Lit);
        new Mouse(pupil.Game).Drag(board.Respawn.Host.Position, new Vector3(board.GameBoardRenderer.GetCellWorldPositionInUnits(glowing), 0));
        pupil.Game.Seconds(0.3);
        RefusalNote note = Scene.Find<RefusalNote>()!;
        Assert.Equal((1, "Use the crystal first."), (note.Group.Alpha, note.Text.Value));
    }

    /// <summary>However long it is looked at before.</summary>
    [Fact]
    public void The_fetched_crystal_comes_into_the_hand_and_an_arrow_shows_its_slot()
    {
        using Pupil pupil = new("6");
        InventoryItem slot = TakeGift(pupil);

        pupil.Game.Until(() => slot.IsPieceSelected, atMost: 12);
        Assert.Same(slot.Host, Assert.Single(Scene.FindAll<TutorialArrow>()).Host.Parent);
        pupil.Game.Seconds(3);
        Assert.Empty(Scene.FindAll<TutorialArrow>());
        Assert.True(slot.IsPieceSelected);
    }

    [Fact]
    public void The_free_crystal_can_be_tapped_while_its_shop_slides_in()
    {
        using Pupil pupil = new("6");
        InventoryItem slot = GameManager.Instance.GameBoard.GetInventoryItem(CurrencyType.VazaCrystal)!;
        HearOfTheGift(pupil);
        Mouse mouse = new(pupil.Game);
        mouse.Click(slot.Host.Position, "its slot");
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogShop { CurrentDialogState: DialogState.StartShowAnimation });
        pupil.Game.Seconds(0.4);
        Assert.Equal(DialogState.StartShowAnimation, DialogsController.Instance.GetLastDialog()!.CurrentDialogState);
        mouse.Click(Camera.Main.ToScreen(PlayedLevel.Find<DialogShop>().GiftWords!.Position));
        pupil.Game.Seconds(1);

        Assert.Equal(1, slot.AvailableCount);
    }

    /// <summary>He taps its slot while it is still unwrapped, or flies there, perhaps twice, or long after it came, and then the cell between the tents.</summary>
    [Theory]
    [InlineData(0.1, 1)]
    [InlineData(0.5, 2)]
    [InlineData(2, 1)]
    [InlineData(12, 1)]
    public void Whoever_is_ahead_of_the_gift_uses_it_all_the_same(double after, int taps)
    {
        using Pupil pupil = new("6");
        InventoryItem slot = TakeGift(pupil);
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogBuyInventory);
        pupil.Game.Seconds(after);

        for (int i = 0; i < taps; i++)
        {
            pupil.Tap(slot);
            pupil.Game.Seconds(0.3);
        }
        pupil.Tap(Assert.IsType<TutorialBuyBooster>(LessonByMouse.Lesson).GetListMatchCells()[0]);
        pupil.Game.Seconds(6);

        Assert.Equal((0, PieceType.A4), (slot.AvailableCount, GameManager.Instance.GameBoard.Respawn!.GetContainedPieceType()));
    }

    /// <summary>Its picture lies over the cell for which it is.</summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(2)]
    public void A_tap_on_the_gift_while_it_is_unwrapped_doesnt_spend_it(double after)
    {
        using Pupil pupil = new("6");
        InventoryItem slot = TakeGift(pupil);
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogBuyInventory);
        pupil.Game.Seconds(after);
        pupil.Tap(Assert.IsType<TutorialBuyBooster>(LessonByMouse.Lesson).GetListMatchCells()[0]);
        pupil.Game.Seconds(6);

        Assert.Equal((1, true), (slot.AvailableCount, slot.IsPieceSelected));
    }

    /// <summary>He can't have seen yet that the cell between the tents glows for it. Nor does the second half of a double click spend it.</summary>
    [Theory]
    [InlineData(0.1, 0, 1)]
    [InlineData(0.1, 0.25, 1)]
    [InlineData(0.35, 0, 0)]
    [InlineData(0.35, 0.25, 0)]
    public void A_tap_right_as_the_gift_comes_into_the_hand_doesnt_spend_it(double after, double again, int left)
    {
        using Pupil pupil = new("6");
        InventoryItem slot = TakeGift(pupil);
        pupil.Game.Until(() => slot.IsPieceSelected && InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0);
        pupil.Game.Seconds(after);
        CellPoint cell = Assert.IsType<TutorialBuyBooster>(LessonByMouse.Lesson).GetListMatchCells()[0];
        pupil.Tap(cell);
        if (again > 0)
        {
            pupil.Game.Seconds(again);
            pupil.Tap(cell);
        }
        pupil.Game.Seconds(2);

        Assert.Equal(left, slot.AvailableCount);
    }

    /// <summary>Where the gift is of no use, or the oak merges, he means the oak.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_right_after_the_gift_has_come_into_the_hand_lays_the_oak_elsewhere(bool isMatch)
    {
        using Pupil pupil = new("6");
        InventoryItem slot = TakeGift(pupil, isMatch);
        pupil.Game.Until(() => slot.IsPieceSelected && InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0);
        pupil.Game.Seconds(0.3);
        CellPoint cell = FindForOak(isMatch);
        pupil.Tap(cell);
        pupil.Game.Seconds(3);

        GameBoard board = GameManager.Instance.GameBoard;
        Assert.Equal((1, isMatch ? cell : null, isMatch ? PieceType.Free : PieceType.A2), (slot.AvailableCount, board.Respawn!.FloatsOver, board.GetPieceAtCell(cell)));
    }

    /// <summary>The gift still flies to its slot, and he goes on with the oak, perhaps beside two others.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_lays_the_oak_while_the_gift_flies_over_has_not_lost_his_tap(bool isMatch)
    {
        using Pupil pupil = new("6");
        InventoryItem slot = TakeGift(pupil, isMatch);
        GameBoard board = GameManager.Instance.GameBoard;
        pupil.Game.Until(static () => Scene.Find<DialogBuyInventory>() is { IsOnWayOut: true });
        pupil.Game.Seconds(1.6);
        Assert.False(slot.IsPieceSelected);
        CellPoint cell = FindForOak(isMatch);
        pupil.Tap(cell);
        pupil.Game.Seconds(3);

        Assert.Equal((1, isMatch ? cell : null, isMatch ? PieceType.Free : PieceType.A2), (slot.AvailableCount, board.Respawn!.FloatsOver, board.GetPieceAtCell(cell)));
    }

    /// <summary>The first tap asks for what he has already, and it nods. A double click says no more than that.</summary>
    [Theory]
    [InlineData(0.2, true)]
    [InlineData(0.8, false)]
    public void A_second_tap_on_the_slot_puts_the_gift_back(double between, bool isInHand)
    {
        using Pupil pupil = new("6");
        InventoryItem slot = TakeGift(pupil);
        pupil.Game.Until(() => slot.IsPieceSelected && InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0);
        pupil.Game.Seconds(5);
        pupil.Tap(slot);
        pupil.Game.Seconds(between);
        Assert.True(slot.IsPieceSelected);
        pupil.Tap(slot);
        pupil.Game.Seconds(1);

        Assert.Equal((1, isInHand, !isInHand), (slot.AvailableCount, slot.IsPieceSelected, GameManager.Instance.GameBoard.Respawn!.IsPieceSelected));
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
        Assert.Equal((PieceType.A2, true), (board.Storage.GetContainedPieceType(), board.Storage.IsPieceSelected));

        CellPoint lit = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Find(cell => !board.IsCellLocked(cell));
        pupil.Tap(lit);
        pupil.Game.Seconds(3);
        Assert.Equal((PieceType.None, PieceType.A3), (board.Storage.GetContainedPieceType(), board.Respawn!.GetContainedPieceType()));
    }

    /// <summary>He has seen the present fly over, quickly if he was impatient, and Tavin or John is about to speak of it.</summary>
    [Theory]
    [InlineData("5", PieceType.Crystal, 0.3)]
    [InlineData("5", PieceType.Crystal, 0.7)]
    [InlineData("5", PieceType.Crystal, 0.05, true)]
    [InlineData("13", PieceType.Helicopter, 0.3)]
    [InlineData("13", PieceType.Helicopter, 0.7)]
    public void Who_uses_a_present_just_before_he_is_told_to_need_not_tap_again(string level, PieceType present, double after, bool isImpatient = false)
    {
        using Pupil pupil = new(level);
        GameBoard board = GameManager.Instance.GameBoard;
        if (present == PieceType.Crystal)
        {
            PlayUntil(pupil, static () => LessonByMouse.Lesson!.GetStep() == 3);
        }
        if (isImpatient)
        {
            PlayUntil(pupil, () => board.Respawn!.GetContainedPieceType() == PieceType.None);
            new Mouse(pupil.Game).Click(Camera.Main.ToWorld(Screen.Size / 3 * Vector2.UnitY), "the grass");
        }
        PlayUntil(pupil, () => board.Respawn!.GetContainedPieceType() == present);
        int step = board.CurrentStep;
        CellPoint cell = present == PieceType.Crystal ? new(3, 1) : new(0, 3);

        pupil.Game.Seconds(after);
        pupil.Tap(cell);
        pupil.Game.Seconds(3);

        Assert.Equal(step + 1, board.CurrentStep);
    }

    /// <summary>The lesson begins while his finger is down.</summary>
    [Fact]
    public void Who_lets_go_when_somebody_has_begun_to_speak_has_used_the_present()
    {
        using Pupil pupil = new("5");
        GameBoard board = GameManager.Instance.GameBoard;
        PlayUntil(pupil, static () => LessonByMouse.Lesson!.GetStep() == 3);
        PlayUntil(pupil, () => board.Respawn!.GetContainedPieceType() == PieceType.None);
        pupil.Game.Seconds(0.8);
        PlayerHand hand = new(pupil.Game);
        hand.Press(Camera.Main.ToScreen(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(new CellPoint(3, 0)), 0)));
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is not null);
        pupil.Game.Frame();
        hand.Release();
        pupil.Game.Seconds(3);

        Assert.Null(TutorialMessage.FindOpen());
    }

    /// <summary>Nothing was dragged, so nothing has sent the hand away before.</summary>
    [Fact]
    public void The_hand_shows_the_way_from_the_basket_to_whoever_only_taps()
    {
        using Pupil pupil = new("9");
        GameBoard board = GameManager.Instance.GameBoard;
        while (LessonByMouse.Lesson!.GetStep() == 0)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => LessonByMouse.Lesson is { IsPointingToBasket: true } && InputController.Instance.InputEnabled, atMost: 10);
        pupil.Game.Seconds(1);
        new Mouse(pupil.Game).Click(board.Storage!.Host.Position, "the basket");
        pupil.Game.Seconds(2);
        for (int taps = 0; taps < 8 && TutorialMessage.FindOpen() is null; taps++)
        {
            pupil.Tap(board.Respawn!.FloatsOver ?? board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[0]);
            pupil.Game.Seconds(3);
        }

        TutorialHandController hand = Scene.Find<TutorialHandController>()!;
        Vector3 start = hand.Hand.Position;
        pupil.Game.Until(() => Vector3.Distance(hand.Hand.Position, start) > 50, atMost: 2);
        Assert.Same(board.Storage, hand.FindSource());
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

    /// <summary>A level with a lesson of its own leaves it at that.</summary>
    [Theory]
    [InlineData("2", false)]
    [InlineData("4", true)]
    public void Whoever_fills_the_basket_is_told_what_it_is_good_for(string level, bool isTold)
    {
        using Pupil pupil = new(level);
        GameBoard board = GameManager.Instance.GameBoard;
        while (LessonByMouse.Lesson is { IsWorks: true })
        {
            pupil.Act();
        }
        Mouse mouse = new(pupil.Game);
        mouse.Click(board.Respawn!.Host.Position, "the next piece");
        mouse.Click(board.Storage!.Host.Position, "the basket");
        pupil.Game.Seconds(3);
        Assert.Equal(isTold, DialogsController.Instance.GetDialogs<TextBober>().Count > 0);

        while (LessonByMouse.Lesson is { IsWorks: true })
        {
            pupil.Act();
        }
        int before = board.CurrentStep;
        pupil.Tap(board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[0]);
        pupil.Game.Seconds(3);
        Assert.Equal(before + 1, board.CurrentStep);
    }

    /// <summary>It is spoken of, but the acorns beside it must grow first.</summary>
    [Fact]
    public void Who_taps_the_cell_that_waits_for_the_oak_is_called_to_the_basket()
    {
        using Pupil pupil = new("9");
        while (TutorialMessage.FindOpen() is null)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(1);
        SceneObject sources = TutorialMessage.FindOpen()!.GetComponent<TutorialMessageAnimation>()!.Mask2.Host;
        for (int tap = 0; tap < 2; tap++)
        {
            Assert.Equal(1, sources.Scale.X);
            pupil.Tap(PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[0]);
            pupil.Game.Seconds(0.1);
            Assert.True(sources.Scale.X > 1);
            pupil.Game.Seconds(2);
            Assert.True(LessonByMouse.Lesson!.IsPointing);
        }
    }

    /// <summary>It comes only once, so also after a move that has made a place for the oak.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(1, 4)]
    [InlineData(2, 0)]
    [InlineData(2, 1)]
    [InlineData(2, 2)]
    [InlineData(2, 4)]
    [InlineData(3, 1)]
    [InlineData(3, 2)]
    [InlineData(3, 4)]
    [InlineData(4, 3)]
    public void The_basket_is_explained_wherever_the_first_piece_went(int x, int y)
    {
        using Pupil pupil = new("9");
        pupil.Tap(new CellPoint(x, y));
        pupil.Game.Seconds(1);
        while (LessonByMouse.Lesson is { IsWorks: true } && PlayedLevel.Board.Storage!.GetContainedPieceType() == PieceType.None)
        {
            pupil.Act();
        }
        Assert.Equal(PieceType.A2, PlayedLevel.Board.Storage!.GetContainedPieceType());
        Finish(pupil);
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

    /// <summary>The knight's fire burns on the left, and another pair lies on the right. Nobody is told of a match that he has made himself.</summary>
    [Theory]
    [InlineData("2,2 3,3", true, true)]
    [InlineData("1,3 3,3", false, true)]
    [InlineData("2,2 4,0", true, false)]
    [InlineData("1,3 4,0", false, false)]
    public void The_knights_lesson_speaks_only_of_matches_that_can_be_made(string moves, bool isToldOfFire, bool isToldOfPair)
    {
        using Pupil pupil = new("w2-7");
        GameBoard board = GameManager.Instance.GameBoard;
        pupil.Act();
        pupil.Game.Until(() => board.GetLockedCellsCount() == 0, atMost: 15);
        foreach (string move in moves.Split(' '))
        {
            PlayedLevel.Drop(PieceType.A1, move[0] - '0', move[2] - '0');
            pupil.Game.Seconds(3);
            while (Pupil.IsPieceFloating)
            {
                pupil.Act();
            }
        }
        HashSet<string> said = [];
        while (LessonByMouse.Lesson is { IsWorks: true })
        {
            pupil.Game.Seconds(2);
            string words = TutorialMessage.FindOpen()?.Message.Value ?? "";
            said.Add(words);
            if (words.Length > 0 && !Pupil.IsPieceFloating)
            {
                Respawn next = board.Respawn!;
                Assert.Contains(OpenCells, cell => board.LogicProcessor.GetMatchCountIfPlacePiece(next.GetContainedPieceType(), next.DragSource, cell) > 0);
            }
            pupil.Act();
        }
        Assert.Equal(isToldOfFire, said.Contains(Localizator.Instance.Get("tutorial.blackknight.2")));
        Assert.Equal(isToldOfPair, said.Contains(Localizator.Instance.Get("tutorial.blackknight.3")));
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

    /// <summary>He taps the house or the coins just before somebody speaks; the question leads on to the shop for hearts.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lesson_speaks_when_the_player_has_answered_every_window(bool asksForCoins)
    {
        using Pupil pupil = new("7");
        Mouse mouse = new(pupil.Game);
        Config.UserManager.Instance.SetValue(UMFields.LIFES_CURRENT_KEY, 0);
        pupil.Tap(GameManager.Instance.GameBoard.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[^1]);
        pupil.Game.Until(static () => LessonByMouse.Lesson is { } lesson && lesson.GetStep() > 1 && InputController.Instance.InputEnabled);
        mouse.Click(asksForCoins ? Scene.FindAll<Button>().Single(static button => button.Host.Name == "ButtonAddCoins") : PlayedLevel.Find<ChangeStateBottomPanel>().ButtonHome);
        pupil.Game.Seconds(6);

        int answered = 0;
        while (DialogsController.Instance.GetLastDialog() is DialogGeneric2 and not TutorialMessage and var window)
        {
            Assert.Equal((DialogState.Displayed, true), (window.CurrentDialogState, InputController.Instance.InputEnabled));
            pupil.Picture();
            mouse.Click(window is DialogLevelFailed ? window.ButtonsPanel!.FindAll<Button>()[1] : window.CloseButton!);
            pupil.Game.Seconds(3);
            answered++;
        }
        Assert.Equal(asksForCoins ? 1 : 2, answered);
        Assert.Equal(DialogState.Displayed, TutorialMessage.FindOpen()!.CurrentDialogState);
        Finish(pupil);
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

    /// <summary>How visible the next piece was just before.</summary>
    private static float LookAtStumpUntilWords(Pupil pupil)
    {
        float visible = 1;
        PlayUntil(pupil, () =>
        {
            bool isHeard = DialogsController.Instance.GetLastDialog() is TextBober;
            visible = isHeard ? visible : PlayedLevel.Board.Respawn!.GetContainedPiece()?.Alpha ?? 0;
            return isHeard;
        });
        return visible;
    }

    /// <summary>Looks on for a while after each move.</summary>
    private static void PlayUntil(Pupil pupil, Func<bool> condition)
    {
        const double SecondsToLookOn = 4;
        for (double move = Clock.RealTime; !condition(); pupil.Game.Frame())
        {
            if (Clock.RealTime - move > SecondsToLookOn)
            {
                pupil.Act();
                move = Clock.RealTime;
            }
        }
    }

    private static List<CellPoint> OpenCells
    {
        get
        {
            List<CellPoint> open = [];
            foreach (CellPoint cell in BoardCells.Of(PlayedLevel.Board.LogicMatrix))
            {
                if (PlayedLevel.Board.GetPieceAtCell(cell) != PieceType.Wall && !PlayedLevel.Board.IsCellLocked(cell))
                {
                    open.Add(cell);
                }
            }
            return open;
        }
    }

    /// <summary>The lesson is about to speak of it. Answers a cell where it would match.</summary>
    private static CellPoint PlayUntilCrystal(Pupil pupil)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        while (board.CurrentStep == 0)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => TutorialMessage.FindOpen() is not null, atMost: 20);
        return board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).Find(free => board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(free));
    }

    /// <param name="isBesideOak">His first piece makes a pair.</param>
    /// <summary>A free cell on which an oak and the gift merge, or neither.</summary>
    private static CellPoint FindForOak(bool isMatch)
    {
        LogicProcessor logic = GameManager.Instance.GameBoard.LogicProcessor;
        return logic.FindAllCellWithObjectOfType(PieceType.Free).Find(free => logic.IsCanMatchUsingCrystalAtPoint(free) == isMatch
            && logic.GetMatchCountIfPlacePiece(PieceType.A2, GameManager.Instance.GameBoard.Respawn!.DragSource, free) > 0 == isMatch);
    }

    private static InventoryItem TakeGift(Pupil pupil, bool isBesideOak = false)
    {
        InventoryItem slot = GameManager.Instance.GameBoard.GetInventoryItem(CurrencyType.VazaCrystal)!;
        HearOfTheGift(pupil, isBesideOak);
        Mouse mouse = new(pupil.Game);
        mouse.Click(slot);
        pupil.Game.Seconds(2);
        mouse.Click(Assert.Single(Scene.FindAll<TutorialArrow>()).Host.Parent!.GetComponent<Button>()!);
        pupil.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0);
        PurchaseService.Instance.UpdateGameInventory(CurrencyType.VazaCrystal, 1, null);
        return slot;
    }

    /// <summary>After the first move Tavin tells of the crystal, and then an arrow points at its slot.</summary>
    private static void HearOfTheGift(Pupil pupil, bool isBesideOak = false)
    {
        PlayedLevel.Drop(isBesideOak ? PieceType.A2 : PieceType.A1, isBesideOak ? 1 : 2, 1);
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober { CurrentDialogState: DialogState.Displayed }, atMost: 10);
        pupil.Act();
        pupil.Game.Until(static () => Scene.Find<TutorialArrow>() is not null, atMost: 10);
        pupil.Game.Seconds(0.5);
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

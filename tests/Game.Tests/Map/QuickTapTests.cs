using Config;
using TavinWendle.Tests.GameplayUi;
using TavinWendle.Tests.Tutorials;

namespace TavinWendle.Tests.Map;

public class QuickTapTests
{
    /// <summary>
    /// Also in the moment after a merge, when the next piece is not there yet. Only where a merged piece is about to float the player waits for
    /// its light.
    /// </summary>
    [Fact]
    public void Every_tap_on_a_free_cell_is_a_move()
    {
        Random random = new(2);
        using NewPlayer player = new(isPatient: false);
        player.Begin();
        player.Play(1, new CarefulPlayer());
        player.WalkOn(2);
        player.OpenLevel(2);
        player.Game.Until(static () => MapController.Instance is null && Scene.Find<GameBoard>() is not null && NewPlayer.IsCurtainOpen);
        LessonByMouse lesson = new(player.Game);
        int moves = 0;
        EventDispatcher.Instance.AddListener<MoveMadeEvent>(_ => moves++);
        while (IsOn())
        {
            if (LessonByMouse.IsOn && InputController.Instance.InputEnabled)
            {
                player.Game.Seconds(1);
                lesson.Act();
                continue;
            }
            if (DialogsController.Instance.GetCountDialogs() > 0)
            {
                player.Game.Frame();
                continue;
            }
            player.Game.Seconds(random.NextDouble() * 2.5);
            GameBoard board = GameManager.Instance.GameBoard;
            List<CellPoint> free = [];
            foreach (CellPoint cell in BoardCells.Of(board.LogicMatrix))
            {
                if (board.GetPieceAtCell(cell) == PieceType.Free && !board.IsCellLocked(cell))
                {
                    free.Add(cell);
                }
            }
            if (!IsOn() || DialogsController.Instance.GetCountDialogs() > 0 || (board.IsLevitationOnLastStep && board.Respawn!.FloatsOver is null))
            {
                continue;
            }
            if (board.Respawn!.FloatsOver is not null)
            {
                // He looks before he taps.
                player.Game.Seconds(0.3);
            }
            int before = moves;
            CellPoint target = free[random.Next(free.Count)];
            player.Mouse.Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(target), 0), $"{target}");
            player.Game.Seconds(1.2);
            Assert.True(moves > before, $"the tap on {target} was lost");
        }
        Assert.True(moves > 10, $"only {moves} moves");
    }

    /// <summary>Before the first move, too: the goals still leave, or a piece flies into the basket.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_tap_on_the_field_waits_until_it_can_count(bool isFromBasket)
    {
        using PlayedLevel level = new("13", 2);
        Mouse mouse = new(level.Game);
        if (isFromBasket)
        {
            // He knows what it is good for.
            UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
            level.Game.Seconds(1);
            mouse.Click(PlayedLevel.Board.Storage!.Host.Position, "the basket");
        }
        else
        {
            LevelShortcut.Open("13", 2);
            level.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogLevelTarget { CurrentDialogState: DialogState.StartHideAnimation });
            // By now he can have seen that.
            level.Game.Seconds(0.27);
        }
        GameBoard board = PlayedLevel.Board;
        CellPoint cell = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[0];
        mouse.Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0), "the field");
        level.Game.Seconds(1.5);

        Assert.NotEqual(PieceType.Free, board.GetPieceAtCell(cell));
    }

    /// <summary>It fades in a moment before anything can be done.</summary>
    [Fact]
    public void The_first_piece_is_laid_by_a_tap_as_soon_as_it_can_be_seen()
    {
        using PlayedLevel level = new("13", 2);
        bool isFull = false;
        EventDispatcher.Instance.AddListener<SpawnPiecesAnimationEnd>(_ => isFull = true);
        LevelShortcut.Open("3", 1);
        level.Game.Until(() => isFull && PlayedLevel.Board.Respawn!.GetContainedPiece() is { Alpha: > 0.9f });
        Assert.False(InputController.Instance.InputEnabled);
        CellPoint cell = new(2, 1);
        new PlayerHand(level.Game).Click(Camera.Main.ToScreen(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0)));
        level.Game.Seconds(2);

        Assert.Equal(PieceType.A1, PlayedLevel.Board.GetPieceAtCell(cell));
    }

    /// <summary>He can't wait. But once somebody has spoken he thinks again.</summary>
    [Theory]
    [InlineData("3", 0, 1, true)]
    [InlineData("12", 2, 2, false)]
    public void Who_taps_a_cell_while_the_field_still_fills_has_laid_his_first_piece_there(string name, int x, int y, bool isLaid)
    {
        using PlayedLevel level = new("13", 2);
        GameBoard? old = GameManager.Instance.GameBoard;
        LevelShortcut.Open(name, 1);
        level.Game.Until(() => GameManager.Instance.GameBoard.OrNone() is { GameBoardRenderer: not null } now && now != old);
        level.Game.Seconds(0.3);
        new PlayerHand(level.Game).Click(Camera.Main.ToScreen(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(new CellPoint(x, y)), 0)));
        level.Game.Seconds(4);
        while (DialogsController.Instance.GetLastDialog() is TextBober { AllowClose: true } speech)
        {
            level.Click(Camera.Main.ToScreen(speech.Buble.Host.Position));
            level.Game.Seconds(3);
        }

        Assert.Equal(isLaid, PlayedLevel.Board.GetPieceAtCell(new CellPoint(x, y)) != PieceType.Free);
    }

    /// <summary>He has planned both. Or the first piece would lie where he wanted the second. A computer that still loads shows few frames.</summary>
    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(1 / 60.0, true)]
    [InlineData(0.2)]
    public void Who_taps_two_cells_as_the_level_begins_has_laid_a_piece_on_each(double frame, bool isFilling = false)
    {
        using PlayedLevel level = new("13", 2);
        bool isFull = false;
        EventDispatcher.Instance.AddListener<SpawnPiecesAnimationEnd>(_ => isFull = true);
        GameBoard? old = GameManager.Instance.GameBoard;
        LevelShortcut.Open("3", 1);
        level.Game.Until(() => isFull || (isFilling && GameManager.Instance.GameBoard.OrNone() is { GameBoardRenderer: not null } now && now != old));
        CellPoint[] cells = [new(0, 1), new(4, 1)];
        foreach (CellPoint cell in cells)
        {
            new PlayerHand(level.Game).Click(Camera.Main.ToScreen(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0)));
            for (double left = isFilling ? 0.2 : 0.6; left > 0; left -= frame)
            {
                level.Game.Frame(frame);
            }
        }
        level.Game.Seconds(2);

        Assert.All(cells, static cell => Assert.NotEqual(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(cell)));
    }

    /// <summary>Somebody is about to say where it belongs.</summary>
    [Fact]
    public void Who_taps_the_field_before_his_first_piece_has_come_sees_that_there_is_none()
    {
        using PlayedLevel level = new("13", 2);
        LevelShortcut.Open("12", 1);
        level.Game.Until(static () => LessonByMouse.Lesson is not null);
        level.Game.Seconds(0.2);
        Respawn stump = PlayedLevel.Board.Respawn!;
        float largest = 0;
        new PlayerHand(level.Game) { Seen = () => largest = MathF.Max(largest, stump.Host.Scale.X) }
            .Click(Camera.Main.ToScreen(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(new CellPoint(2, 2)), 0)));
        for (int i = 0; i < 20; i++)
        {
            level.Game.Frame();
            largest = MathF.Max(largest, stump.Host.Scale.X);
        }
        Assert.Equal(0, stump.GetContainedPiece()?.Alpha ?? 0);
        Assert.InRange(largest, 1.05, 1.5);
        level.Game.Seconds(1);
        Assert.Equal(1, stump.Host.Scale.X);
    }

    /// <summary>Nor does one in the moment in which they leave, or the second half of a double click.</summary>
    [Theory]
    [InlineData(DialogState.Displayed)]
    [InlineData(DialogState.Displayed, 0.2)]
    [InlineData(DialogState.Displayed, 0.4)]
    [InlineData(DialogState.StartHideAnimation)]
    [InlineData(DialogState.StartHideAnimation, 0.4)]
    [InlineData(DialogState.StartHideAnimation, 0, 0.8)]
    [InlineData(DialogState.Displayed, 0, 0, true)]
    [InlineData(DialogState.StartHideAnimation, 0, 0.1, true)]
    public void A_tap_on_the_goals_lays_no_piece_behind_them(DialogState state, double again = 0, double after = 0, bool isBeside = false)
    {
        using PlayedLevel level = new("13", 2);
        LevelShortcut.Open("13", 2);
        level.Game.Until(() => DialogsController.Instance.GetLastDialog() is DialogLevelTarget { IsSeen: true } goals && goals.CurrentDialogState == state);
        // He has yet to see his first piece, and beside them only wants them to go.
        CellPoint cell = isBeside ? PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[0] : FindFreeCellBehind(PlayedLevel.Find<DialogLevelTarget>().Host);
        level.Game.Seconds(after);
        TapSlowly(level, cell, again);
        level.Game.Seconds(2.5);

        Assert.Equal(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(cell));
    }

    /// <summary>He had seen the field before they came. So with two moves that he has planned together.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.5)]
    [InlineData(0.5, true)]
    public void Who_taps_a_cell_before_he_can_have_seen_the_goals_lays_his_first_piece_there(double after, bool isFollowed = false)
    {
        using PlayedLevel level = new("13", 2);
        LevelShortcut.Open("13", 2);
        level.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogLevelTarget);
        List<CellPoint> free = PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
        level.Game.Seconds(after);
        TapSlowly(level, free[0]);
        if (isFollowed)
        {
            level.Game.Seconds(0.3);
            TapSlowly(level, free[^1]);
        }
        level.Game.Seconds(4);

        Assert.Equal((true, isFollowed), (PlayedLevel.Board.GetPieceAtCell(free[0]) != PieceType.Free, PlayedLevel.Board.GetPieceAtCell(free[^1]) != PieceType.Free));
    }

    /// <summary>It lay behind them. They may leave by themselves as he taps.</summary>
    [Theory]
    [InlineData(DialogState.Displayed, 0.3)]
    [InlineData(DialogState.Displayed, 0.8)]
    [InlineData(DialogState.StartHideAnimation, 0.4)]
    public void Who_sends_the_goals_away_and_taps_another_cell_lays_his_piece(DialogState state, double after)
    {
        using PlayedLevel level = new("13", 2);
        LevelShortcut.Open("13", 2);
        level.Game.Until(() => DialogsController.Instance.GetLastDialog() is DialogLevelTarget shown && shown.CurrentDialogState == state);
        DialogLevelTarget goals = PlayedLevel.Find<DialogLevelTarget>();
        CellPoint cell = FindFreeCellBehind(goals.Host);
        level.Click(Camera.Main.ToScreen(goals.Label.Host.Position));
        level.Game.Seconds(after);
        TapSlowly(level, cell);
        level.Game.Seconds(2.5);

        Assert.NotEqual(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(cell));
    }

    /// <summary>He has seen them go, and begun to play. Whoever taps them sooner only puts them away.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0.3, true)]
    public void Who_taps_two_cells_once_the_goals_have_left_by_themselves_lays_a_piece_on_each(double after, bool areBoth)
    {
        using PlayedLevel level = new("13", 2);
        LevelShortcut.Open("13", 2);
        level.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogLevelTarget { CurrentDialogState: DialogState.StartHideAnimation });
        CellPoint first = FindFreeCellBehind(PlayedLevel.Find<DialogLevelTarget>().Host);
        CellPoint second = PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).MaxBy(cell => Math.Abs(cell.x - first.x) + Math.Abs(cell.y - first.y));
        level.Game.Until(() => after == 0 || DialogsController.Instance.GetCountDialogs() == 0);
        level.Game.Seconds(after);
        TapSlowly(level, first);
        level.Game.Seconds(0.4);
        TapSlowly(level, second);
        level.Game.Seconds(3);

        Assert.Equal((areBoth, true), (PlayedLevel.Board.GetPieceAtCell(first) != PieceType.Free, PlayedLevel.Board.GetPieceAtCell(second) != PieceType.Free));
    }

    /// <summary>The stump is still empty.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    [InlineData(0.6)]
    public void A_tap_as_John_comes_in_to_introduce_himself_lays_no_piece_after_his_words(double after)
    {
        using PlayedLevel level = new("13", 2);
        LevelShortcut.Open("13", 1);
        level.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober { CurrentDialogState: DialogState.StartShowAnimation });
        level.Game.Seconds(after);
        TapSlowly(level, PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)[0], 0);
        level.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober { AllowClose: true });
        level.Game.Seconds(1);
        level.Click(Camera.Main.ToScreen(PlayedLevel.Find<TextBober>().Buble.Host.Position));
        level.Game.Seconds(3);

        Assert.Equal(0, PlayedLevel.Board.CurrentStep);
    }

    /// <summary>He wants them to fly off, or they just do.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(1, 0.15)]
    [InlineData(1, 0.4)]
    [InlineData(3.1, 0)]
    public void A_tap_on_coins_that_are_unwrapped_lays_no_piece_behind_them(double after, double again)
    {
        using PlayedLevel level = new("13", 2);
        level.Game.Seconds(2);
        DialogBuyInventory dialog = DialogBuyInventory.CreateAndShow();
        dialog.Init(CurrencyType.Coin, 200);
        level.Game.Seconds(after);
        CellPoint cell = FindFreeCellBehind(dialog.PieceHost);
        TapSlowly(level, cell, again);
        level.Game.Seconds(4);

        Assert.Equal(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(cell));
    }

    /// <summary>On a slow machine such a tap once dropped a piece before the welcome, which then stayed for ever.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.15)]
    [InlineData(0.16)]
    public void Who_taps_on_while_the_first_level_loads_can_play(double secondsOfFrame)
    {
        const float PlaceOfOpenCell = 0.45f;
        using NewPlayer player = new(isPatient: false);
        player.Begin();
        int moves = 0;
        EventDispatcher.Instance.AddListener<MoveMadeEvent>(_ => moves++);
        for (double start = Clock.RealTime; moves == 0; player.Game.Frame(secondsOfFrame))
        {
            Assert.True(Clock.RealTime - start < 30, $"no tap counts; open is {DialogsController.Instance.GetLastDialog()}");
            new PlayerHand(player.Game) { FrameLength = secondsOfFrame }.Click(Screen.Size * new Vector2(0.5f, PlaceOfOpenCell));
        }
        Assert.Empty(DialogsController.Instance.GetDialogs<TutorialBober>());
    }

    /// <summary>The window of the win leaves by itself, and the tap that was meant for it comes late.</summary>
    [Fact]
    public void A_tap_meant_for_the_win_leaves_what_it_pays_on_the_map()
    {
        using NewPlayer player = new(isPatient: false);
        player.Begin();
        player.Play(1, new CarefulPlayer());
        player.Game.Until(static () => DialogRebuild.Open is { CanvasGroup.Alpha: > 0 });
        DialogRebuild words = DialogRebuild.Open!;
        Assert.True(LevelCompleted.MayBeMeant);

        player.Mouse.Click(Screen.Size / 2);
        player.Game.Seconds(1.2);
        Assert.Same(words, DialogRebuild.Open);
    }

    private static CellPoint FindFreeCellBehind(SceneObject thing) => PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free)
        .MinBy(cell => Vector2.Distance(thing.Position.AsVector2(), PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell)));

    /// <summary>What lies before the cell may begin to leave while the button is down.</summary>
    /// <param name="again">So many seconds later, unless 0.</param>
    private static void TapSlowly(PlayedLevel level, CellPoint cell, double again = 0)
    {
        PlayerHand hand = new(level.Game);
        hand.Press(Camera.Main.ToScreen(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0)));
        level.Game.Seconds(0.1);
        hand.Release();
        if (again > 0)
        {
            level.Game.Seconds(again);
            TapSlowly(level, cell);
        }
    }

    private static bool IsOn() =>
        ScenesManager.Instance.CurrentScene == Scenes.Game && GameManager.Instance.MissionController.Status == MissionStatus.InProgress;
}

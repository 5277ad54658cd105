using TavinWendle.Tests.Dialogs;

namespace TavinWendle.Tests.GameplayUi;

public class LevelEndTests
{
    [Theory]
    [InlineData("0,0 1,0 0,1 1,1", "0 0.2 0.6 0.8")]
    [InlineData("3,2", "0")]
    [InlineData("0,0 4,5", "0 0.6")]
    [InlineData("0,0 1,0 2,0 3,0 4,0 5,0", "0 0.15 0.3 0.45 0.6 0.75")]
    public void Pieces_burst_row_after_row(string cells, string seconds)
    {
        List<float> delays = WinSceneHelper.CalculateDelays([.. cells.Split(' ').Select(static cell => new CellPoint(cell[0] - '0', cell[2] - '0'))]);

        Assert.Equal(seconds, string.Join(' ', delays.Select(static delay => $"{delay:0.##}")));
    }

    [Theory]
    [InlineData(PieceType.A1, 2)]
    [InlineData(PieceType.A4, 20)]
    [InlineData(PieceType.B9, 65)]
    [InlineData(PieceType.A10, 77)]
    public void The_bigger_the_piece_the_more_coins(PieceType piece, int coins) => Assert.Equal(coins, WinSceneHelper.Calculate(piece));

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void Only_two_taps_skip_the_rain_and_the_win_is_paid_once(int taps, bool rains)
    {
        using PlayedLevel level = new();
        int before = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        int paid = LevelsController.Instance.GetActualRewardsForLevel("3", 2)!.Where(static price => price.Currency == CurrencyType.Coin).Sum(static price => price.Amount);
        level.Win();
        level.Game.Until(static () => Scene.Find<WellDone>() is { CurrentDialogState: DialogState.Displayed });
        for (int i = 0; i < taps; i++)
        {
            Scene.Find<WellDone>()!.Host.Find<Button>()!.Press();
        }
        bool hasRained = false;
        level.Game.Until(() =>
        {
            hasRained |= Scene.Find<WinSceneDialog>() is not null;
            return Scene.Find<LevelCompleted>() is { IsForceClose: true };
        });
        Assert.Equal(rains, hasRained);
        Assert.True(InputController.Instance.InputEnabled);

        // Impatient clicks, a second end, and a window that is closed.
        Button close = Scene.Find<LevelCompleted>()!.Host.Find<Button>()!;
        close.Press();
        close.Press();
        GameManager.Instance.PayWin();
        level.Game.Run.Quit();

        Assert.True(LevelsController.Instance.IsStageCompleted("3", 2));
        Assert.Equal(before + paid + level.CoinsFromBoard, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    /// <summary>Also when the level was won before and pays nothing: the coins only please.</summary>
    [Theory]
    [InlineData("3", 2, false)]
    [InlineData("17", 2, true)]
    public void After_every_win_the_pieces_burst_into_coins_until_all_have_fallen(string id, int stage, bool wasWon)
    {
        using PlayedLevel level = new(id, stage);
        if (wasWon)
        {
            LevelsController.Instance.SetStageCompleted(id, stage, 0);
        }
        int fallen = 0;
        EventDispatcher.Instance.AddListener<WinSceneCoinCollectedEvent>(_ => fallen++);
        EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());
        level.Game.Until(static () => Scene.Find<WinSceneDialog>() is not null);
        double start = Clock.Time;
        int coins = PlayedLevel.Board.LogicMatrix.Cast<PieceType>().Where(static piece => PieceTypeUtils.PieceIsSimple(piece)).Sum(WinSceneHelper.Calculate);
        level.Game.Until(static () => Scene.Find<LevelCompleted>() is not null);

        Assert.Equal(coins, fallen);
        Assert.InRange(Clock.Time - start, 2, 6);
    }

    /// <summary>The prizes of a field leave one after another.</summary>
    [Fact]
    public void Coins_that_a_level_has_taken_with_it_keep_none_waiting_in_the_next()
    {
        using PlayedLevel level = new();
        Drop(12);
        level.Open("3", 2);
        Bonus coin = Drop(1);
        level.Game.Until(() => coin.Button.Host.Active);
        Vector3 place = coin.Host.Position;

        coin.FlyAndCollect();
        level.Game.Seconds(0.4);
        Assert.NotEqual(place, coin.Host.Position);

        static Bonus Drop(int coins) => PlayedLevel.Board.GameBoardRenderer!.BonusEmmiter!
            .DropBonus(new CellPoint(2, 2), [.. Enumerable.Repeat(new BonusDef { CurrencyType = CurrencyType.Coin, Amount = 1 }, coins)])[0];
    }

    /// <summary>Three layers rise out of those beside the boy. His own heap grows.</summary>
    [Fact]
    public void The_first_coin_fills_a_basket()
    {
        const float AboveBasket = 300;
        using PlayedLevel level = new();
        EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());
        level.Game.Until(static () => Scene.Find<WinSceneDialog>() is { CurrentDialogState: DialogState.Displayed });
        level.Game.Seconds(0.6);
        WinSceneBasketCollider[] baskets = [.. Scene.FindAll<WinSceneBasketCollider>()];
        float[] empty = [.. baskets.Select(Top)];
        foreach (WinSceneBasketCollider basket in baskets)
        {
            WinSceneCoin.FastInstantiateOnGameBoard().Position = basket.Host.Position + new Vector3(0, AboveBasket, 0);
        }
        level.Game.Seconds(2);

        Assert.Equal(3, baskets.Length);
        Assert.All(baskets.Zip(empty), static basket => Assert.True(Top(basket.First) > basket.Second + 9, $"{basket.First.Type} has nothing"));

        static float Top(WinSceneBasketCollider basket) => basket.Golds.SelectMany(static layer => layer.FindAll<SpriteRenderer>()).Max(static coin => coin.Bounds.Top) - basket.Host.Position.Y;
    }

    /// <summary>Whoever taps meets its first second and a half in vain, however long he holds the button, and anywhere but on its own button half a second more. Who knows where that will be need not wait for it. It goes by itself after five and a half.</summary>
    [Theory]
    [InlineData(1, 0, false, 5.5)]
    [InlineData(1, 1.2, false, 5.5)]
    [InlineData(1, 0, true, 1.8)]
    [InlineData(1.7, 0, true, 1.7)]
    [InlineData(1.7, 0, false, 5.5)]
    [InlineData(2.1, 0, false, 2.1)]
    [InlineData(9, 0, false, 5.5)]
    public void The_shield_can_be_read_and_goes_by_itself(double tap, double held, bool isOnButton, double gone)
    {
        using PlayedLevel level = new();
        GameManager.Instance.CreateLevelCompletedDialog();
        level.Game.Until(static () => PlayedLevel.Find<LevelCompleted>().CurrentDialogState == DialogState.Displayed);
        Mouse mouse = new(level.Game);
        double start = Clock.Time;
        bool isTapped = false;
        while (PlayedLevel.Find<LevelCompleted>().CurrentDialogState == DialogState.Displayed)
        {
            if (!isTapped && Clock.Time - start >= tap)
            {
                isTapped = true;
                mouse.Press(isOnButton ? Camera.Main.ToScreen(PlayedLevel.Find<LevelCompleted>().GoOn.Position) : Screen.Size / 2);
                level.Game.Seconds(held);
                mouse.Release();
            }
            level.Game.Frame();
        }

        Assert.InRange(Clock.Time - start, gone - 0.1, gone + 0.2);
    }

    [Fact]
    public void No_window_of_a_win_shows_before_it_comes()
    {
        using PlayedLevel level = new("17", 2);
        EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());

        Assert.Equal("", string.Join("\n", Flashes.Find(level.Game, 9)));
        Assert.NotNull(Scene.Find<LevelCompleted>());
    }

    [Fact]
    public void Three_kinds_of_prizes_have_room_on_the_card_of_a_win()
    {
        using PlayedLevel level = new("9", 2);
        GameManager.Instance.PayWin();
        GameManager.Instance.CreateLevelCompletedDialog();
        level.Game.Seconds(1.2);
        level.Picture("three_prizes");

        SceneObject first = PlayedLevel.Find<LevelCompleted>().ItemCoinReward;
        Corners card = first.Parent!.Parent!.Rect!.WorldCorners();
        Assert.Equal(3, first.Parent.ChildCount);
        Assert.All(first.Parent.Children, prize =>
        {
            Corners box = prize.Rect!.WorldCorners();
            Assert.InRange(box.BottomLeft.X, card.BottomLeft.X, card.TopRight.X);
            Assert.InRange(box.TopRight.X, card.BottomLeft.X, card.TopRight.X);
        });
    }

    [Theory]
    [InlineData("3", 1, 0, "1", "Level won", "9 moves left over!")]
    [InlineData("3", 3, 0, "3", "Level won", "9 moves left over!")]
    [InlineData("3", 2, 1, "2", "Level won", "")]
    [InlineData("15-1", 1, 0, "1", "Side road done", "9 moves left over!")]
    public void The_shield_tells_the_finished_stage(string id, int stage, int purchases, string mark, string caption, string praise)
    {
        using PlayedLevel level = new(id, stage);
        GameManager.Instance.ExtraMovesPurchasesCount = purchases;
        PlayedLevel.Goals.GetCurrentMovesLimitMission()!.CurrentValue = 9;
        GameManager.Instance.CreateLevelCompletedDialog();
        level.Game.Seconds(1.4);
        level.Picture($"shield_{id}_{stage}");

        LevelCompleted shield = PlayedLevel.Find<LevelCompleted>();
        Assert.Equal((mark, caption), (shield.ShieldAnimator.Host.Find("root")!.Find<Text>()!.Value, shield.LevelText1.Value));
        Assert.Equal(praise, shield.MovesLeft.Host.Active ? shield.MovesLeft.Value : "");
    }

    [Theory]
    [InlineData("3", 2, false, 10)]
    [InlineData("17", 2, false, 30)]
    [InlineData("3", 2, true, 0)]
    public void Stages_fill_the_piggy_bank_once_and_hard_ones_more(string id, int stage, bool wasWon, int saved)
    {
        using PlayedLevel level = new(id, stage);
        Config.UserManager.Instance.SetValue(UMFields.TASKS_ACTIVE, "[null,{'$type':'PiggyBankTask, TavinWendle','Uid':'Piggy50','Target':50},null]");
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        if (wasWon)
        {
            LevelsController.Instance.SetStageCompleted(id, stage, 0);
        }

        GameManager.Instance.PayWin();

        Assert.Equal(saved, ((PiggyBankTask)TaskService.Current!.Slots[1]!).Current);
    }

    [Fact]
    public void The_shield_shows_all_that_was_won()
    {
        using PlayedLevel level = new("w7-1", 2);
        PlayedLevel.Goals.GetCurrentMovesLimitMission()!.CurrentValue = 0;
        EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());
        level.Game.Until(static () => Scene.Find<LevelCompleted>() is { IsForceClose: true });
        level.Picture("won");

        Assert.Equal(["30", "2"], Scene.Find<LevelCompleted>()!.ItemCoinReward.Parent!.FindAll<Text>().Select(static amount => amount.Value));
    }

    [Fact]
    public void A_score_is_reached_when_its_ball_has_landed()
    {
        using PlayedLevel level = new("8", 3);
        PlayedLevel.Goals.GetCurrentScoreMission()!.TargetValue = 100;
        double won = 0;
        EventDispatcher.Instance.AddListener<GameOverEvent>(_ => won = Clock.Time);
        PlayedLevel.Drop(PieceType.A3, 1, 2);
        PlayedLevel.Drop(PieceType.A3, 2, 2);
        level.Game.Seconds(1);
        PlayedLevel.Drop(PieceType.A3, 3, 2);
        level.Game.Until(static () => Scene.Find<WellDone>() is not null);

        Assert.InRange(Clock.Time - won, 2, 5);
        Assert.Equal("450/100", Scene.FindAll<TargetUIObject>().Single(static one => one.MissionName == MissionName.Score).Text.Value);
    }

    /// <summary>Four at once also earn a cheer, and the points come after it.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void The_winning_merge_and_its_points_are_seen_before_the_board_is_dimmed(int pieces)
    {
        using PlayedLevel level = new();
        if (pieces == 4)
        {
            PlayedLevel.Drop(PieceType.A3, 1, 4);
            level.Game.Seconds(1);
        }
        level.Win();
        bool wasSeen = false;
        level.Game.Until(() =>
        {
            wasSeen |= PointsInSight();
            return Scene.Find<WellDone>() is not null;
        });

        Assert.Equal((true, false), (wasSeen, PointsInSight()));

        static bool PointsInSight() => Scene.FindAll<NewEarnPopup>().Any(static label => label is { Type: PopupType.Score, TextMesh.Alpha: > 0.5f, Host.Scale.X: > 0.1f });
    }

    [Fact]
    public void A_window_closed_right_after_the_winning_move_loses_nothing()
    {
        using PlayedLevel level = new();
        int lives = LifeController.Instance.CurrentLivesCount;
        level.Win();
        level.Game.Seconds(1.5);
        level.Game.Run.Quit();

        Assert.True(LevelsController.Instance.IsStageCompleted("3", 2));
        Assert.Equal(lives, LifeController.Instance.CurrentLivesCount);
        Assert.Equal(level.CoinsFromBoard + 30, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    [Fact]
    public void The_winning_move_itself_books_the_win()
    {
        using PlayedLevel level = new();
        LifeController lives = LifeController.Instance;
        lives.InitIfNeeded();
        lives.StopInifiniteLives();
        lives.LockLife();
        level.Win();

        Assert.True(LevelsController.Instance.IsStageCompleted("3", 2));
        Assert.Equal((30, lives.MaxLivesCount), (CurrencyHelper.GetResourceAmount(CurrencyType.Coin), lives.CurrentLivesCount));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_asks_whether_to_leave_a_level_that_is_over(bool isWon)
    {
        using PlayedLevel level = new();
        DialogsController.Instance.CloseLastDialogUsingBackKey();
        level.Game.Seconds(0.7);
        Assert.NotNull(Scene.Find<DialogLevelFailed>());

        if (isWon)
        {
            level.Win();
        }
        else
        {
            PlayedLevel.Board.GameOverFail(GameOverReason.OutOfFreeCells);
        }
        for (int i = 0; i < 14; i++)
        {
            level.Game.Seconds(0.1);
            DialogsController.Instance.CloseLastDialogUsingBackKey();
        }

        Assert.Null(Scene.Find<DialogLevelFailed>());
        level.Game.Until(() => isWon ? Scene.Find<LevelCompleted>() is not null : Scene.Find<DialogLevelFailed>() is not null);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Clicks_everywhere_and_all_the_time_neither_hold_up_the_end_nor_pay_it_twice(int seed)
    {
        using PlayedLevel level = new();
        Random random = new(seed);
        Vector2[] places = [.. Scene.FindAll<Button>().Select(static button => Camera.Main.ToScreen(button.Host.Position)), Screen.Size / 2, Screen.Size * new Vector2(0.5f, 0.1f)];
        level.Win();
        bool isOver = false;
        EventDispatcher.Instance.AddListener<DialogChangedStateEvent>(e => isOver |= e.Self is LevelCompleted { CurrentDialogState: DialogState.StartHideAnimation });
        double start = Clock.Time;
        while (!isOver)
        {
            level.Click(random.Next(3) == 0 ? new Vector2(random.Next(576), random.Next(1024)) : places[random.Next(places.Length)]);
            level.Game.Seconds(random.NextDouble() * 0.2);
            Assert.True(Clock.Time - start < 30, $"the end hangs; input is held by {string.Join(", ", InputController.Instance.InputBlockers)}");
        }

        Assert.True(LevelsController.Instance.IsStageCompleted("3", 2));
        Assert.Equal(30 + level.CoinsFromBoard, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    [Theory]
    [InlineData(GameOverReason.OutOfMoves, "Out of moves")]
    [InlineData(GameOverReason.OutOfFreeCells, "Not quite")]
    [InlineData(GameOverReason.TimeBomb, "Still burning")]
    public void Each_loss_is_told_and_can_be_left(GameOverReason reason, string title)
    {
        using PlayedLevel level = new();
        PlayedLevel.Board.GameOverFail(reason);
        level.Game.Until(static () => Scene.Find<DialogGeneric2>() is { CurrentDialogState: DialogState.Displayed }, 5);
        level.Picture($"lost_{reason}");
        DialogGeneric2 dialog = Scene.Find<DialogGeneric2>()!;
        Assert.Equal(title, dialog.Title!.GetComponent<Text>()!.Value);
        if (dialog is DialogShop)
        {
            dialog.OnButtonClose();
            level.Game.Until(static () => Scene.Find<DialogLevelFailed>() is { CurrentDialogState: DialogState.Displayed }, 5);
        }
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    /// <summary>Its fuse can be pulled until the player says no. Then it bursts before his eyes, and only afterwards the window comes.</summary>
    [Fact]
    public void A_bomb_without_moves_bursts_only_when_nobody_pulls_the_fuse()
    {
        using PlayedLevel level = new("w2-15", 1);
        Piece bomb = Scene.FindAll<TimeBombPieceBuff>().Select(static badge => badge.Host.FindParent<Piece>()!).First();
        PlayedLevel.Board.GetSoulForCellPoint(PlayedLevel.Board.GameBoardRenderer!.GetCellPointForPiece(bomb))!.GetSoulForType<TimeBombBuffSoul>()!.TargetDuration = 0;
        PlayedLevel.Board.GameOverFail(GameOverReason.TimeBomb);
        level.Game.Until(static () => Scene.Find<DialogShop>() is { CurrentDialogState: DialogState.Displayed }, 5);
        level.Picture("bomb_burning");
        Assert.True(bomb.Host.Scale.X > bomb.DefaultScale.X);

        Scene.Find<DialogShop>()!.OnButtonClose();
        level.Game.Until(static () => Scene.Find<DialogLevelFailed>() is not null, 5);
        level.Picture("bomb_burst");
        Assert.Equal(0, bomb.Host.Scale.X);
    }

    [Theory]
    [InlineData(576, 1024)]
    [InlineData(1366, 768)]
    public void Whoever_is_offered_more_moves_sees_the_whole_field(int width, int height)
    {
        using PlayedLevel level = new();
        Screen.Resize(width, height);
        PlayedLevel.Board.GameOverFail(GameOverReason.OutOfMoves);
        level.Game.Until(static () => Scene.Find<DialogShop>() is { CurrentDialogState: DialogState.Displayed }, 5);

        UiRect panel = Scene.Find<ShopOutOfAnimations>()!.Content.Rect!;
        bool isWide = width > height;
        CellPoint nearest = isWide ? new CellPoint(PlayedLevel.Board.LogicMatrix.GetLength(0) - 1, 0) : default;
        Vector2 corner = TutorialMessage.WorldToCanvasPosition(Scene.Find<DialogShop>()!.Host.Rect!, PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(nearest));
        SceneObject place = panel.Host.Parent!;
        Vector3 middle = place.LocalPosition + (panel.Host.LocalPosition * place.Scale);
        Vector2 half = panel.FullSize / 2 * place.Scale.X;
        Assert.True(isWide ? middle.X - half.X > corner.X : middle.Y + half.Y < corner.Y);

        // Nothing looks out from behind the offer, and all of it is back when the player goes on.
        SceneObject covered = isWide ? Scene.Find<BoosterShelf>()!.Slots.Host : PlayedLevel.Board.Respawn!.Host.FindParent<NarrowPlace>()!.Host;
        Assert.Equal(0, covered.Scale.X);
        Scene.Find<DialogShop>()!.CloseDialog();
        level.Game.Until(() => covered.Scale.X == 1, 5);
    }

    [Fact]
    public void The_last_move_without_a_win_ends_the_level_and_moves_are_sold()
    {
        using PlayedLevel level = new();
        PlayedLevel.Goals.GetCurrentMovesLimitMission()!.CurrentValue = 1;
        PlayedLevel.Drop(PieceType.A1, 0, 0);
        level.Game.Until(static () => Scene.Find<DialogShop>() is { DialogType: ShopType.OutOfMoves }, 5);

        Assert.Equal("0", PlayedLevel.Find<TargetUIObjectMovesLimit>().Text.Value);
        Assert.Contains($"{GameData.Instanse.InstantMovesPrice}", PlayedLevel.Find<DialogShopOutOfItem>().Price.Value, StringComparison.Ordinal);
    }

    /// <summary>On a full field, moves without room for them would help nobody.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_pays_for_more_moves_plays_on(bool isFieldFull)
    {
        using PlayedLevel level = new();
        Mouse mouse = new(level.Game);
        int price = GameData.Instanse.InstantMovesPrice;
        Config.UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), price);
        PlayedLevel.Goals.GetCurrentMovesLimitMission()!.CurrentValue = 1;
        foreach (CellPoint cell in FreeCells().Where(cell => isFieldFull && cell != default))
        {
            PlayedLevel.Board.SwapPieceAt(cell, (cell.x + cell.y) % 2 == 0 ? PieceType.A4 : PieceType.A5);
        }
        PlayedLevel.Drop(PieceType.A1, 0, 0);
        level.Game.Until(static () => Scene.Find<DialogShop>() is { CurrentDialogState: DialogState.Displayed } && InputController.Instance.InputEnabled, 5);
        level.Picture($"no_moves_{isFieldFull}");
        Assert.Null(Scene.Find<TextBober>());

        mouse.Click(PlayedLevel.Find<DialogShopOutOfItem>().AplayLabel.Host.FindParent<Button>()!);
        level.Game.Until(static () => Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed }, 5);
        mouse.Click(Scene.Find<DialogMessageBox>()!.ButtonsPanel!.FindAll<Button>()[0]);
        level.Game.Until(static () => PlayedLevel.Goals.GetCurrentMovesLimitMission()!.CurrentValue == GameData.Instanse.InstantMovesCount, 5);

        Assert.Equal(0, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        level.Game.Seconds(5);
        Assert.True(FreeCells().Count >= GameData.Instanse.InstantMovesCount);
        Assert.Null(Scene.Find<DialogShop>());

        static List<CellPoint> FreeCells() => PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
    }

    [Fact]
    public void Levels_that_are_left_in_the_middle_leave_nobody_listening()
    {
        using PlayedLevel level = new();
        string[] first = Listeners();
        for (int i = 0; i < 10; i++)
        {
            PlayedLevel.Drop(PieceType.A1, i % 5, 0);
            if (i % 3 == 1)
            {
                PlayedLevel.Find<ChangeStateBottomPanel>().OnOpenShop();
            }
            level.Game.Seconds(0.1 * i);
            level.Open("3", 2);
        }

        Assert.Equal(first, Listeners());
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    private static string[] Listeners() =>
        [.. EventDispatcher.Instance.ToString().Split('\n').SelectMany(static line => line.Split(": ") is [var message, var heard] ? heard.Split(", ").Select(name => $"{message} {name}") : []).Order()];
}

using TavinWendle.Tests.Board;

namespace TavinWendle.Tests.GameplayUi;

public class PanelTests
{
    [Fact]
    public void A_goal_counts_when_the_piece_has_landed_on_it()
    {
        using PlayedLevel level = new();
        TargetUIObject widget = Scene.FindAll<TargetUIObject>().Single(static one => one.MissionName == MissionName.Build);
        PlayedLevel.Goals.GetCurrentBuildMission()!.TargetValue = 5;
        PlayedLevel.Drop(PieceType.A4, 2, 4);
        string shown = widget.Text.Value;
        level.Game.Seconds(0.5);

        Assert.Equal(1, PlayedLevel.Goals.GetCurrentBuildMission()!.CurrentValue);
        Assert.Equal(shown, widget.Text.Value);
        Assert.Equal("19", PlayedLevel.Find<TargetUIObjectMovesLimit>().Text.Value);
        level.Game.Until(() => widget.Text.Value == "1/5", 2);
    }

    [Fact]
    public void Coins_to_collect_are_a_goal_that_one_sees()
    {
        using PlayedLevel level = new("39", 1);
        Mission coins = PlayedLevel.Goals.GetAllMissionsWithFilter(null).Single(static goal => goal.MissionType == MissionName.Collect);
        Assert.Equal($"0/{coins.TargetValue}", Scene.FindAll<TargetUIObject>().Single(static one => one.MissionName == MissionName.Collect).Text.Value);
        Assert.StartsWith("Coins come from matches", HintTexts.GetDescription(coins));
    }

    [Fact]
    public void Points_that_still_fly_do_not_count_in_the_next_try()
    {
        using PlayedLevel level = new("2", 2);
        PlayedLevel.Drop(PieceType.A1, 2, 1);
        PlayedLevel.Drop(PieceType.A1, 2, 2);
        PlayedLevel.Drop(PieceType.A1, 2, 3);
        level.Game.Until(static () => Scene.FindAll<ParticleSystem>().Any(static ball => ball.Host.Name.StartsWith("flareBall", StringComparison.OrdinalIgnoreCase)));
        level.Open("2", 2);
        Assert.StartsWith("0/", Scene.FindAll<TargetUIObject>().Single(static one => one.MissionName == MissionName.Score).Text.Value);
    }

    /// <summary>Six rows, in a window that changes its shape while the level runs, after a merge has shaken the view.</summary>
    [Theory]
    [InlineData(640)]
    [InlineData(576)]
    [InlineData(512)]
    public void Everything_has_its_room_in_every_window(int width)
    {
        using PlayedLevel level = new("13", 2);
        PlayedLevel.Find<LevelCompletedShake>().ShakeCamera();
        level.Game.Seconds(1);
        Screen.Resize(width, 1024);
        level.Game.Seconds(0.5);
        level.Picture($"window_{width}");

        Vector2 view = Camera.Main.ViewSize;
        float topOfBoard = PlayedLevel.Board.Host.Position.Y + (5.5f * 100);
        float hints = PlayedLevel.Find<HintsScript>().Host.Position.Y;
        Vector3 back = PlayedLevel.Find<GameBoardBackModifier>().Host.Position;
        Button coins = Scene.Find("ButtonAddCoins")!.GetComponent<Button>()!;
        Assert.InRange(hints, topOfBoard + 40, view.Y - 100);
        Assert.InRange(coins.Host.Position.X, view.X * 0.9f, view.X - 23);
        Assert.InRange(PlayedLevel.Find<CurrentLevelLbl>().Host.Position.Y, 8, 100);
        Assert.Equal(view / 2, new Vector2(back.X, back.Y));
    }

    [Fact]
    public void The_boosters_stand_beside_the_board_where_a_window_is_wide()
    {
        using PlayedLevel level = new("13", 2);
        LevelsController.Instance.SetStageCompleted("5", 1, 0);
        foreach ((int width, int height) in new[] { (1366, 768), (576, 1024), (1024, 768) })
        {
            Screen.Resize(width, height);
            level.Game.Seconds(0.5);
            level.Picture($"boosters_{width}");

            bool isWide = width > height;
            Vector2 view = Camera.Main.ViewSize;
            Vector3 board = PlayedLevel.Board.Host.Position;
            List<InventoryItem> slots = PlayedLevel.Board.GetInventoryItems();
            Assert.NotEmpty(slots);
            foreach (InventoryItem slot in slots)
            {
                Assert.InRange(slot.Host.Position.X, isWide ? (view.X / 2) + 320 : 50, view.X - 50);
                Assert.InRange(slot.Host.Position.Y, 50, isWide ? view.Y - 150 : board.Y - 125);
            }
        }
    }

    /// <summary>The window changes its shape while a piece floats, and the next one waits on the stump.</summary>
    [Fact]
    public void In_a_wide_window_the_stump_stands_beside_a_field_with_large_cells()
    {
        using PlayedLevel level = new();
        PlayedLevel.Drop(PieceType.A1, 3, 2);
        level.Game.Seconds(3);
        SceneObject waiting = PlayedLevel.Find<ChangeStateBottomPanel>().ButtonPlace.Host;
        Assert.True(waiting.Active);
        foreach ((int width, int height, int cell) in new[] { (1366, 768, 95), (576, 1024, 80), (960, 768, 90), (1056, 660, 80), (540, 1024, 75) })
        {
            Screen.Resize(width, height);
            level.Game.Seconds(0.5);
            level.Picture($"stump_{width}");
            Vector3 first = PlayedLevel.Board.Host.Position;
            Vector3 stump = waiting.Position;
            Assert.True(100 * height / Camera.Main.ViewSize.Y >= cell, $"{width}x{height}: small cells");
            Assert.InRange(stump.X, 92, width > height ? first.X - 72 - 92 : Camera.Main.ViewSize.X / 2);
            Assert.InRange(stump.Y, 100, width > height ? first.Y + 400 : first.Y - 100);
            Assert.True(PlayedLevel.Find<HintsScript>().Host.Position.Y - 30 > first.Y + 472, $"{width}x{height}: the strip lies on the frame");
        }
    }

    /// <summary>A narrow field, one of the usual size, and one with larger cells.</summary>
    [Fact]
    public void In_a_wide_window_both_sides_of_the_land_go_along_with_what_stands_beside_the_field()
    {
        using PlayedLevel level = new();
        Screen.Resize(1366, 768);
        List<(float Stump, float Slots)> places = [];
        foreach (string name in new[] { "w5-26", "w6-12", "w5-38" })
        {
            level.Open(name, 1);
            SpriteRenderer land = PlayedLevel.Find<GameBoardBackModifier>().Host.GetComponent<SpriteRenderer>()!;
            float half = land.Size.X * land.Host.Scale.X / 2;
            float pixels = Screen.Size.X / Camera.Main.ViewSize.X;
            BoosterShelf sources = PlayedLevel.Find<BoosterShelf>();
            places.Add(((sources.Host.Position.X - land.Host.Position.X + half) * pixels, (land.Host.Position.X + half - sources.Slots.Host.Position.X) * pixels));
        }
        Assert.All(places, place => Assert.InRange(Vector2.Distance(new Vector2(place.Stump, place.Slots), new Vector2(places[0].Stump, places[0].Slots)), 0, 3));
    }

    [Fact]
    public void The_slots_are_there_from_the_first_level_on_and_the_drawer_comes_with_the_first_booster()
    {
        using PlayedLevel level = new("2", 1);
        Assert.Equal((5, false), Seen());

        LevelsController.Instance.SetStageCompleted("5", 1, 0);
        level.Open("4", 2);
        Assert.Equal((5, true), Seen());

        // Nobody has to be taught how to buy what he has.
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 2, null, false);
        level.Open("6", 1);
        level.Game.Seconds(3);
        Assert.Equal((5, true), Seen());

        static (int Slots, bool Drawer) Seen() =>
            (PlayedLevel.Find<BoosterShelf>().Slots.Host.FindAll<InventoryItem>().Count, PlayedLevel.Find<ChangeStateBottomPanel>().ButtonOpenShop.Host.Active);
    }

    /// <summary>What can't be used where it lands costs nothing.</summary>
    [Theory]
    [InlineData(PieceType.Saw, PieceType.A2, PieceType.Free)]
    [InlineData(PieceType.BoosterLevelUp, PieceType.A2, PieceType.A3)]
    [InlineData(PieceType.BoosterLevelUp, PieceType.B9, PieceType.B9)]
    public void A_booster_out_of_the_drawer_is_paid_when_it_helps(PieceType booster, PieceType target, PieceType result)
    {
        using PlayedLevel level = new();
        CurrencyType stock = CurrencyHelper.PieceToCurrency(booster)!.Value;
        CurrencyHelper.AddResource(stock, 2, null, false);
        CellPoint cell = new(2, 3);
        PlayedLevel.Board.SwapPieceAt(cell, target);
        PlayedLevel.Find<ChangeStateBottomPanel>().OnOpenShop();
        level.Game.Seconds(1);
        ShopItem slot = Scene.FindAll<ShopItem>().Single(one => one.CurrentType == booster);
        level.Picture($"drawer_{booster}_{target}");

        Vector3 from = slot.Host.Position;
        Vector3 to = new(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0);
        new Mouse(level.Game).Drag(from, to);
        level.Game.Seconds(3);

        Assert.Equal((result, target == result ? 2 : 1), (PlayedLevel.Board.GetPieceAtCell(cell), CurrencyHelper.GetResourceAmount(stock)));
        Assert.True(GameManager.Instance.IsShopOpened);
    }

    /// <summary>It covers neither the field nor a button, and its pieces are pulled sideways onto the field.</summary>
    [Theory]
    [InlineData(1000, 800, false)]
    [InlineData(1366, 768, false)]
    [InlineData(1366, 768, true)]
    public void In_a_wide_window_the_drawer_stands_on_the_right_of_the_field(int width, int height, bool wasOpen)
    {
        using PlayedLevel level = new();
        CurrencyHelper.AddResource(CurrencyType.VazaSaw, 1, null, false);
        if (wasOpen)
        {
            PlayedLevel.Find<ChangeStateBottomPanel>().OnOpenShop();
            level.Game.Seconds(1);
        }
        Screen.Resize(width, height);
        level.Game.Seconds(0.5);
        PlayedLevel.Find<ChangeStateBottomPanel>().OnOpenShop();
        level.Game.Seconds(1);
        level.Picture($"drawer_{width}_{wasOpen}");

        SceneObject drawer = PlayedLevel.Find<InventoryInShop>().Host;
        Rect box = drawer.Rect!.Box;
        (Vector3 from, Vector3 to) = (drawer.ToWorld(new Vector3(box.X, box.Y, 0)), drawer.ToWorld(new Vector3(box.Right, box.Top, 0)));
        GameBoard board = PlayedLevel.Board;
        Assert.InRange(from.X, board.Host.Position.X + ((board.Settings.FieldWidth - 0.5f) * board.Settings.SizeOfOneCell.X), to.X);
        Assert.InRange(to.X, from.X, Camera.Main.Host.Position.X + (Camera.Main.ViewSize.X / 2));
        Assert.InRange(to.Y, from.Y, Camera.Main.ViewSize.Y);

        CellPoint cell = new(2, 0);
        board.SwapPieceAt(cell, PieceType.A2);
        ShopItem slot = Scene.FindAll<ShopItem>().Single(static one => one.CurrentType == PieceType.Saw);
        new Mouse(level.Game).Drag(slot.Host.Position, new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0));
        level.Game.Seconds(3);
        Assert.Equal(PieceType.Free, board.GetPieceAtCell(cell));
    }

    /// <summary>The button of the drawer is away meanwhile.</summary>
    [Fact]
    public void After_a_piece_has_floated_the_bag_still_says_how_many_helpers_are_in_it()
    {
        using PlayedLevel level = new();
        LevelsController.Instance.SetStageCompleted("5", 1, 0);
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, false);
        level.Open("3", 2);
        CanvasGroup badge = PlayedLevel.Find<Indicator>().GetComponent<CanvasGroup>()!;
        Assert.Equal(1, badge.Alpha);

        EventDispatcher.Instance.Raise(new MoveMadeEvent { LevitationStarted = true });
        level.Game.Seconds(1);
        Assert.Null(Scene.Find<Indicator>());
        EventDispatcher.Instance.Raise(new MoveMadeEvent { PiecePlacedFromLevitation = true });
        level.Game.Seconds(1);
        Assert.Equal(1, badge.Alpha);
    }

    /// <summary>It comes where the next piece lay until then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_button_that_puts_a_piece_down_hears_only_who_can_have_seen_it(bool isKnown)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A1 A1 / 00 00 00 / A2 A3 00", First = "A1 A3 A1" });
        if (isKnown)
        {
            HintHabits.Learn(HintHabits.Floating);
        }
        Button button = Scene.Find<ChangeStateBottomPanel>()!.ButtonPlace;
        play.Drop(DrawnBoard.Next, 1, 1);
        play.Game.Until(() => button.Host.Active);
        play.Game.Seconds(0.3);
        foreach (PieceType expected in (PieceType[])[isKnown ? PieceType.A2 : PieceType.Free, PieceType.A2])
        {
            play.Tap(DrawnBoard.PlaceOf(button));
            play.Game.Seconds(1);
            Assert.Equal(expected, DrawnBoard.At(1, 1));
        }
    }

    /// <summary>Or while that piece still merges.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(0.8)]
    public void A_drawer_closed_while_a_piece_floats_brings_basket_and_boosters_back_when_it_lands(double after)
    {
        using PlayedLevel level = new();
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, false);
        ChangeStateBottomPanel panel = PlayedLevel.Find<ChangeStateBottomPanel>();
        panel.OnOpenShop();
        level.Game.Seconds(1);
        new Mouse(level.Game).Click(Scene.FindAll<ShopItem>().Single(static slot => slot.CurrentType == PieceType.Crystal));
        Vector3 place = new(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(new CellPoint(3, 2)), 0);
        new Mouse(level.Game).Click(place, "cell");
        level.Game.Seconds(after);
        panel.OnHideShop();
        level.Game.Seconds(5 - after);
        level.Picture("drawer_closed_floating");
        Assert.Equal((true, false), (PlayedLevel.Board.IsLevitationOnLastStep, PlayedLevel.Board.Storage!.IsTouchEnabled));

        // As beside the field, the stump says how the piece is put down.
        new Mouse(level.Game).Click(panel.ButtonPlace);
        level.Game.Seconds(2);
        Assert.Equal((false, true, true), (PlayedLevel.Board.IsLevitationOnLastStep, PlayedLevel.Board.Storage!.IsTouchEnabled, PlayedLevel.Board.Respawn!.IsTouchEnabled));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_drawer_opens_once_and_brings_everything_back(bool isClosedByKey)
    {
        using PlayedLevel level = new();
        ChangeStateBottomPanel panel = PlayedLevel.Find<ChangeStateBottomPanel>();
        panel.OnOpenShop();
        panel.OnOpenShop();
        level.Game.Seconds(0.1);
        panel.OnHideShop();
        level.Game.Seconds(0.5);
        level.Picture("drawer");

        InventoryInShop drawer = Assert.Single(Scene.FindAll<InventoryInShop>());
        Assert.True(GameManager.Instance.IsShopOpened);
        Assert.Null(Scene.Find<HintsScript>());
        if (isClosedByKey)
        {
            DialogsController.Instance.CloseLastDialogUsingBackKey();
        }
        else
        {
            drawer.ButtonCloseShop.Find<Button>()!.Press();
            drawer.ButtonCloseShop.Find<Button>()!.Press();
        }
        level.Game.Seconds(1);
        level.Picture("drawer_closed");

        Assert.Null(DialogsController.Instance.GetLastDialog());
        Assert.Empty(Scene.FindAll<InventoryInShop>());
        Assert.NotNull(Scene.Find<HintsScript>());
        Assert.True(panel.ButtonHome.Interactable);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_beside_the_open_drawer_closes_it_unless_it_says_where_a_booster_goes(bool isBoosterChosen)
    {
        using PlayedLevel level = new();
        CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, false);
        PlayedLevel.Find<ChangeStateBottomPanel>().OnOpenShop();
        level.Game.Seconds(1);
        Mouse mouse = new(level.Game);
        if (isBoosterChosen)
        {
            mouse.Click(Scene.FindAll<ShopItem>().Single(static slot => slot.CurrentType == PieceType.Crystal));
        }
        mouse.Click(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(new CellPoint(3, 2)), 0), "cell");
        level.Game.Seconds(3);

        Assert.Equal((isBoosterChosen, isBoosterChosen ? 0 : 1), (GameManager.Instance.IsShopOpened, CurrencyHelper.GetResourceAmount(CurrencyType.VazaCrystal)));
        Assert.Equal(isBoosterChosen, PlayedLevel.Board.CurrentStep > 0);
    }

    [Fact]
    public void A_drawer_that_opens_just_before_a_lesson_speaks_gives_way_to_it()
    {
        using PlayedLevel level = new();
        PlayedLevel.Find<ChangeStateBottomPanel>().OnOpenShop();
        level.Game.Seconds(0.1);
        TutorialMessage.CreateAndShow(new MessageDef { Text = "", ScaleMask1 = new Vector3(2) });
        level.Game.Seconds(2);

        Assert.Equal((false, true, DialogState.Displayed), (GameManager.Instance.IsShopOpened, PlayedLevel.Board.Respawn!.IsTouchEnabled, TutorialMessage.FindOpen()!.CurrentDialogState));
    }

    [Fact]
    public void The_strip_explains_the_piece_in_hand()
    {
        using PlayedLevel level = new();
        HintsScript hints = PlayedLevel.Find<HintsScript>();
        hints.ShowHints(PieceType.A1, true);
        level.Game.Seconds(1);
        Assert.Equal("HintsPanel_A1", Shown());
        Assert.Equal(["30", "120", "450"], hints.Host.FindAll<WorldText>().Select(static text => text.Value));

        foreach (PieceType type in (PieceType[])[PieceType.Crystal, PieceType.E1, PieceType.B1, PieceType.A5, PieceType.Helicopter])
        {
            hints.ShowHints(type, true);
            level.Game.Seconds(1);
            level.Picture($"hint_{type}");
            Assert.EndsWith($"_{type}", Shown());
        }
        // Asked for again while it still fades away.
        hints.ShowHints(PieceType.A1, true);
        level.Game.Seconds(0.1);
        hints.ShowHints(PieceType.Helicopter, true);
        level.Game.Seconds(1.5);
        Assert.EndsWith("_Helicopter", Shown());

        static string Shown() => Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name;
    }

    [Fact]
    public void The_old_hint_fades_out_while_the_new_one_fades_in()
    {
        using PlayedLevel level = new("10", 1);
        HintsScript hints = PlayedLevel.Find<HintsScript>();
        hints.ShowHints(PieceType.A1, true);
        level.Game.Seconds(2);
        // A hint that is made anew sends the old one away faster than one that comes again.
        foreach ((PieceType next, double seconds) in new[] { (PieceType.A2, 0.1), (PieceType.A1, 0.2) })
        {
            hints.ShowHints(next, true);
            level.Game.Seconds(seconds);
            level.Picture($"chain_moves_{next}");
            Assert.Equal(2, Scene.FindAll<HintsPanel>().Count);
            level.Game.Seconds(seconds);
            Assert.Equal($"HintsPanel_{next}", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name);
        }
    }

    [Fact]
    public void When_all_but_one_goal_is_met_the_strip_says_what_is_missing()
    {
        using PlayedLevel level = new("3", 1);
        PlayedLevel.Goals.GetCurrentBuildMission()!.CurrentValue = 1;
        PlayedLevel.Drop(PieceType.A3, 0, 1);
        level.Game.Seconds(4);
        level.Picture("one_goal_left");

        Mission score = PlayedLevel.Goals.GetCurrentScoreMission()!;
        Assert.Equal($"Still missing: {score.TargetValue - score.CurrentValue}", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Find<IText>()!.Value);
    }

    /// <summary>After the hint of the piece in hand, which comes back when that has been read.</summary>
    [Fact]
    public void A_present_and_the_use_of_the_basket_are_explained_once()
    {
        using PlayedLevel level = new("8", 2);
        Assert.StartsWith("HintsPanel_", Shown());
        level.Game.Until(static () => Shown() == "PanelSpecialHints_gbox", 2);
        level.Game.Until(static () => Shown().StartsWith("HintsPanel_", StringComparison.Ordinal), 10);
        level.Open("8", 2);
        level.Game.Seconds(2);
        Assert.NotEqual("PanelSpecialHints_gbox", Shown());

        // Four free cells, and a tower that merges on none of them.
        level.Open("9", 2);
        EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent { PieceType = PieceType.A5 });
        level.Game.Seconds(2.5);
        level.Picture("basket_helps");
        Assert.Equal("PanelSpecialHints_BasketHelps", Shown());

        static string Shown() => Scene.FindAll<HintsPanel>()[^1].Host.Name;
    }

    /// <summary>However often it was used. A man who walks grows like any piece.</summary>
    [Theory]
    [InlineData(PieceType.Crystal, "PanelSpecialHints_Crystal")]
    [InlineData(PieceType.B1, "HintsPanel_B1")]
    public void What_lies_on_the_stump_tells_what_it_is_good_for(PieceType piece, string hint)
    {
        using PlayedLevel level = new("4", 1);
        HintHabits.Learn($"{piece}");
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent { PieceType = piece });
        level.Game.Seconds(2);
        Assert.Equal(hint, Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name);
    }

    [Fact]
    public void The_counter_warns_of_few_moves_until_more_are_bought()
    {
        using PlayedLevel level = new("4", 1);
        Mission moves = PlayedLevel.Goals.GetCurrentMovesLimitMission()!;
        Animator shield = PlayedLevel.Find<TargetUIObjectMovesLimit>().Animatator;
        moves.CurrentValue = 10;
        level.Game.Seconds(0.1);
        Assert.Equal("Rest", shield.StateOf());

        moves.CurrentValue = 9;
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Success });
        level.Game.Seconds(0.1);
        Assert.Equal("Warn", shield.StateOf());

        EventDispatcher.Instance.Raise(new MovesPurchasedEvent { Amount = 5 });
        level.Game.Seconds(0.1);
        Assert.Equal("Rest", shield.StateOf());
    }

    [Theory]
    [InlineData("5", 1, PieceType.G1, "gbox")]
    public void A_tap_on_a_thing_of_the_field_says_what_it_is(string number, int stage, PieceType type, string hint)
    {
        using PlayedLevel level = new(number, stage);
        // What is new has been explained by now.
        level.Open(number, stage);
        CellPoint cell = PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(type)[0];
        Vector3 place = new(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0);
        level.Click(Camera.Main.ToScreen(place));
        level.Game.Seconds(1);
        level.Picture($"tap_{type}");

        Assert.Equal($"PanelSpecialHints_{hint}", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Name);
    }

    /// <summary>As high as the numbers of the goals.</summary>
    [Fact]
    public void In_a_wide_window_every_hint_can_be_read()
    {
        using PlayedLevel level = new("10", 1);
        Screen.Resize(1366, 768);
        SceneObject panel = ResourcesManager.Instance.Load<SceneObject>("Hints/PanelSpecialHints")!.Copy(PlayedLevel.Find<HintsScript>().Host);
        WorldText words = panel.Find<WorldText>()!;
        level.Game.Seconds(0.1);
        List<string> small = [];
        string[] keys =
        [
            .. Enum.GetNames<PieceType>().Concat(["gbox", "Floating", "Medal", "CrystalRefused", "FogOfWar", "Chains", "Cloud", "Swamp"]).Select(static id => $"specialHints.{id}"),
            .. Enum.GetNames<MissionName>().Select(static goal => $"goalHints.{goal}"),
        ];
        foreach (string language in Localizator.GetSupportedLanguages())
        {
            Localizator.Instance.CurrentLanguage = language;
            foreach (string key in keys)
            {
                if (Localizator.Instance.TryGet(key, out string hint))
                {
                    words.Value = hint;
                    small.AddRange(words.ShownSize < 24 ? [$"{language} {key} {words.ShownSize}"] : []);
                }
            }
        }
        Assert.Empty(small);
    }

    /// <summary>An unusual goal is explained before the first move, and each one at a tap.</summary>
    [Theory]
    [InlineData("10", 3, "Match acorns")]
    [InlineData("w6-20", 1, "Match firs")]
    [InlineData("3", 2, "Each new one counts")]
    [InlineData("w4-39", 1, "four or more")]
    public void The_strip_says_what_a_goal_counts(string name, int stage, string expected)
    {
        using PlayedLevel level = new(name, stage);
        level.Game.Seconds(2);
        if (stage == 2)
        {
            new Mouse(level.Game).Click(Scene.FindAll<TargetUIObject>().First(static goal => goal.MissionName == MissionName.Build).Ico!);
            level.Game.Seconds(1);
        }
        level.Picture($"goal_{name}");
        Assert.Contains(expected, Assert.Single(Scene.FindAll<HintsPanel>()).Host.Find<IText>()!.Value, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("w7-33", 2)]
    [InlineData("w7-28", 1)]
    public void The_sheriffs_fuse_ends_at_his_badge_says_what_it_counts_and_covers_no_hint(string name, int stage)
    {
        using PlayedLevel level = new(name, stage);
        CellsKillerView sheriff = PlayedLevel.Find<CellsKillerView>();
        Slider fuse = sheriff.Slider;
        Assert.Equal(sheriff.FuseBed.AnchoredPosition.X + (sheriff.FuseBed.FullSize.X / 2), sheriff.Badge.AnchoredPosition.X - (sheriff.Badge.FullSize.X / 2), 1f);
        Rect place = fuse.Host.Rect!.Box;
        SceneObject strip = Assert.Single(Scene.FindAll<HintsPanel>()).Host;
        Assert.True(fuse.Host.ToWorld(new Vector3(0, place.Y + place.Height, 0)).Y < strip.ToWorld(new Vector3(0, strip.Rect!.Box.Y, 0)).Y + 10);

        new Mouse(level.Game).Click(fuse.Host.ToWorld(new Vector3(place.X + (place.Width / 4), 0, 0)), "fuse");
        level.Game.Seconds(1);

        level.Picture($"fuse_{name}");
        Assert.Equal(1, fuse.Value);
        Assert.Contains("10", Assert.Single(Scene.FindAll<HintsPanel>()).Host.Find<IText>()!.Value, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(576, 1024)]
    [InlineData(1366, 768)]
    [InlineData(1200, 1040)]
    public void The_sheriffs_warning_hides_no_goal_no_button_and_no_half_of_a_hint(int width, int height)
    {
        using PlayedLevel level = new("w2-44", 2);
        Screen.Resize(width, height);
        CellsKillerView sheriff = PlayedLevel.Find<CellsKillerView>();
        sheriff.AddBtnGiveUp();
        sheriff.SetMessage(Translation.Translate("sheriff.bober.warning"), isLock: false);
        // The next piece comes into the player's hand only now.
        PlayedLevel.Board.Respawn!.DeselectPiece(PieceDeselectReason.AnotherRegionSelected);
        PlayedLevel.Board.Respawn.SelectPiece();
        level.Game.Seconds(1);
        level.Picture($"warning_{width}");
        Rect bubble = sheriff.Buble.Host.Rect!.WorldBox;
        Assert.DoesNotContain(Scene.FindAll<TargetUIObject>(), goal => goal.Text.Host.Rect!.WorldBox.Overlaps(bubble));
        Assert.True(OrderOf(sheriff.BtnGiveUp) > OrderOf(sheriff.Buble.Host));
        Assert.Empty(Scene.FindAll<HintsPanel>());

        // Who had pressed the bag before he spoke opens it now.
        PlayedLevel.Find<ChangeStateBottomPanel>().OnOpenShop();
        level.Game.Seconds(1);
        level.Click(new Vector2(width, height) / 2);
        level.Game.Seconds(1);
        PlayedLevel.Find<ChangeStateBottomPanel>().OnHideShop();
        level.Game.Seconds(2);
        Assert.Single(Scene.FindAll<HintsPanel>());

        static int OrderOf(SceneObject thing) => thing.FindParent<Canvas>()!.Order;
    }

    /// <summary>The picture of him ends at his waist.</summary>
    [Theory]
    [InlineData(576, 1024)]
    [InlineData(1366, 768)]
    public void The_sheriff_comes_from_below_the_window_and_is_never_seen_to_end_in_the_air(int width, int height)
    {
        using PlayedLevel level = new("38", 1);
        Screen.Resize(width, height);
        PlayedLevel.Find<CellsKillerView>().ShowDialog(1, static () => { }, static () => { });
        DialogUpSell offer = PlayedLevel.Find<DialogUpSell>();
        level.Game.Frame();
        Assert.All(offer.Imgs, static picture => Assert.InRange(picture.WorldBox.Top, float.MinValue, 20));
        for (int frames = 0; frames < 240 && offer.Exists(); frames++)
        {
            if (frames == 120)
            {
                offer.Hide();
            }
            Assert.True(offer.Imgs[0].WorldBox.Y <= 0, $"after {frames} frames");
            level.Game.Frame();
        }
    }

    /// <summary>The bombs may leave any part of the upper edge.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("5,5")]
    [InlineData("0,5 5,5")]
    [InlineData("0,5 1,5 4,5 5,5")]
    public void The_sheriffs_fuse_lies_on_the_frame_and_beside_his_button(string gone)
    {
        using PlayedLevel level = new("w7-28", 1);
        CellsKillerView sheriff = PlayedLevel.Find<CellsKillerView>();
        foreach (string cell in gone.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            PlayedLevel.Board.RemoveCellFromField(new CellPoint(cell[0] - '0', cell[2] - '0'));
        }
        sheriff.AddBtnGiveUp();
        level.Game.Seconds(2);
        level.Picture($"fuse_without_{gone}");

        Vector3 half = new(0, PlayedLevel.Board.Settings.SizeOfOneCell.Y / 2, 0);
        Assert.True(IsCell(sheriff.FuseBed.Host.Position - half));
        Assert.False(IsCell(sheriff.FuseBed.Host.Position + half));
        float apart = MathF.Abs(sheriff.BtnGiveUpParent.LocalPosition.X - sheriff.FuseBed.AnchoredPosition.X) - ((sheriff.BtnGiveUp.Rect!.FullSize.X + sheriff.FuseBed.FullSize.X) / 2);
        Assert.InRange(apart, -15, float.MaxValue);

        static bool IsCell(Vector3 place) => PlayedLevel.Find<UserInput>().FindCell(Camera.Main.ToScreen(place)) is { } cell
            && PlayedLevel.Board.GetPieceAtCell(cell) != PieceType.Wall;
    }

    [Fact]
    public void The_house_asks_before_it_leads_away()
    {
        using PlayedLevel level = new();
        LevelsController.Instance.SetStageCompleted("1", 1, 100);
        PlayedLevel.Find<ChangeStateBottomPanel>().ButtonHome.Press();
        level.Game.Seconds(1);

        DialogLevelFailed dialog = PlayedLevel.Find<DialogLevelFailed>();
        dialog.OnButtonClose();
        level.Game.Seconds(1.5);
        Assert.Null(Scene.Find<DialogLevelFailed>());
        Assert.Equal(Scenes.Game, ScenesManager.Instance.CurrentScene);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void An_offer_comes_at_its_attempts_and_goes_when_its_time_is_up(int attempt, bool comes)
    {
        using PlayedLevel level = new();
        LevelsController.Instance.SetStageAttempts("3", 2, attempt);
        level.Open("3", 2);
        level.Game.Seconds(3);
        level.Picture($"offer_{attempt}");
        Button button = PlayedLevel.Find<UpSellViewInapp>().Button;
        Assert.Equal(comes, button.Host.IsActive);

        Clock.Set(Clock.UtcNow.AddMinutes(11));
        level.Game.Seconds(2);
        Assert.False(button.Host.IsActive);
    }

    /// <summary>He stands at the corner of the field, where the offer hangs in other levels.</summary>
    [Fact]
    public void The_sheriff_hides_no_offer_however_the_window_changes()
    {
        const string Level = "w4-25";
        using PlayedLevel level = new();
        LevelsController.ChangeLevelsEngine(typeof(World4LevelsControllerEngine), isInitRewards: true, isInitSpecialEventRewards: false);
        LevelsController.Instance.SetStageAttempts(Level, 2, 3);
        level.Open(Level, 2);
        level.Game.Seconds(3);
        Button offer = PlayedLevel.Find<UpSellViewInapp>().Button;
        foreach ((int width, int height) in ((int, int)[])[(576, 1024), (1152, 720), (576, 1024), (1024, 768)])
        {
            Screen.Resize(width, height);
            level.Game.Seconds(0.5);
            Assert.Equal(offer.Host, Pointing.At(Camera.Main.ToScreen(offer.Host.Position))?.Host);
        }
    }

    [Theory]
    [InlineData(999999, "999999")]
    [InlineData(1000000, "1000K")]
    [InlineData(1234567, "1234.6K")]
    public void Great_amounts_are_shortened(int amount, string text) => Assert.Equal(text, ResourceItem.GetStringResourceCount(amount));
}

namespace TavinWendle.Tests.Map;

public class StoryTests
{
    private const string Baker = """
        <node>
          <TestQuest/> <Price tag="oven" prices="Wood:2"/>
          <state id="Hi"> <Go to="Bubble" when="1:1 completed"/> </state>
          <state id="Bubble"> <Hello next="Offer" buttonText="OK" text="Bakery2.QuestBubble"/> </state>
          <state id="Offer"> <Ask price="oven" ok="Rebuilding" buttonText="Build" text="World1Bakery.QuestBubble"/> </state>
          <state id="Rebuilded"> <Go to="Disabled" when="Oven:Rebuilded"/> </state>
        </node>
        """;

    [Fact]
    public void A_story_moves_on_when_levels_are_won_bubbles_answered_and_scenes_over()
    {
        using TestMap map = new();
        FsmObject oven = Build();
        map.Game.Frame();
        Assert.False(FsmController.Instance.Step());

        LevelsController.Instance.SetStageCompleted("1", 1, 0);
        Assert.True(FsmController.Instance.Step());
        Assert.Equal("Oven:Bubble", $"{oven.CurrentState}");
        Answer(map);
        Assert.Equal("Oven:Offer", $"{oven.CurrentState}");

        CurrencyHelper.AddResource(CurrencyType.Wood, 3, "test", true);
        Answer(map);
        // The scene of the rebuilding ends by itself, and all that is due follows at once.
        Assert.Equal("Oven:Disabled", $"{oven.CurrentState}");
        Assert.Equal(1, CurrencyHelper.GetResourceAmount(CurrencyType.Wood));
        Assert.Equal(["Bubble", "Offer", "Rebuilding", "Rebuilded", "Disabled"], oven.GetComponent<TestQuest>()!.Seen);
    }

    [Fact]
    public void What_was_paid_before_the_game_ended_is_not_asked_for_again()
    {
        using TestMap map = new();
        LevelsController.Instance.SetStageCompleted("1", 1, 0);
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("Oven"), "Oven:Offer");
        Config.UserManager.Instance.SetValue(UMFields.FSM_PAYMENTS, "well@oven");
        FsmObject oven = Build();
        map.Game.Frame();
        Assert.Equal("Oven:Offer", $"{oven.CurrentState}");

        oven.GetComponent<TestQuest>()!.OnClick();

        Assert.Null(TestMap.Bubble);
        Assert.Equal("Oven:Disabled", $"{oven.CurrentState}");
    }

    [Theory]
    [InlineData("None", "None", "", -1)]
    [InlineData("Sailor:Hi", "Sailor", "Hi", 1)]
    [InlineData("Army:TavinQuestBubble", "Army", "TavinQuestBubble", 5)]
    [InlineData("Circus:rebuilded", "Circus", "rebuilded", 9)]
    [InlineData("Circus:Rebuilded:X", "Circus", "Rebuilded", -1)]
    [InlineData("Circus:Burnt", "Circus", "Burnt", -1)]
    [InlineData("Nobody:Hi", "Nobody", "Hi", -1)]
    public void A_state_knows_its_place_in_the_story(string id, string objectName, string stateName, int place)
    {
        FsmState state = new(id);
        Assert.Equal((objectName, stateName, place), (state.GetObjectName(), state.GetStateName(), state.ToEnumInt()));
    }

    [Theory]
    [InlineData("Bear:QuestBobr", "there is no state \"Bear:QuestBobr\"; did you mean \"Bear:QuestBober\"?")]
    [InlineData("Bear:QuestBober", null)]
    [InlineData("Oven:Anything", null)]
    public void A_wrong_state_in_content_is_told(string id, string? fault) =>
        Assert.Equal(fault, Record.Exception(() => FsmState.Parse(id))?.Message);

    /// <summary>As a part of the land it would go on hanging there while the hero wears it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_uniform_that_can_be_taken_is_no_part_of_the_land(bool isPaid)
    {
        using TestMap map = new(map: Scenes.MapWorld5);
        FsmObject jailer = FsmController.Instance.GetFsmObject("World5Jailer")!;
        FsmController.Instance.SetStateForObject(jailer, new FsmState(FsmStateWorld5Jailer.Highlighted));
        if (isPaid)
        {
            jailer.GetComponent<PriceContainer>()!.Prices!.ForEach(static price => CurrencyHelper.AddResource(price.Currency, price.Amount, "test", true));
        }

        map.Open();

        Assert.Equal(isPaid, Scene.Find<World5JailerGraphics>()!.Broken.Active);
    }

    /// <summary>Its level has led the story on before the map opens.</summary>
    [Fact]
    public void The_mended_mill_begins_to_turn_before_the_players_eyes()
    {
        using TestMap map = new();
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateWindmill.Rebuilding);
        map.Win("22");
        SceneObject mill = Scene.Find<WindmillAnimationController>()!.Host;
        map.Game.Seconds(0.5);
        Assert.False(mill.Find("sails")!.Active);

        map.Claim();
        map.Game.Until(static () => Scene.Find("MapFirework(Clone)") is not null, atMost: 15);
        Assert.True(mill.Find("sails")!.Active);
    }

    /// <summary>Also while he only waits until the road has come so far.</summary>
    [Theory]
    [InlineData(Scenes.MapEngland, "Port:BearWantResources", "38", "37-1")]
    [InlineData(Scenes.MapEngland, "Sailor:WaitForQuest", "43", "44")]
    [InlineData(Scenes.MapFrance, "Mines:WaitForQuest", "w2-5", "w2-6")]
    [InlineData(Scenes.MapFrance, "Mines:KnightWaitForQuest", "w2-7", "w2-8")]
    [InlineData(Scenes.MapWorld5, "World5Fire:HighlightButton", "w5-27", "w5-28")]
    [InlineData(Scenes.MapWorld5, "World5Fire:HighlightButton", "w5-28", "w5-29")]
    [InlineData(Scenes.MapWorld5, "World5Fire:WaitForQuest", "w5-29", "w5-30")]
    public void The_button_over_somebody_who_waits_leads_to_a_level(Scenes land, string state, string won, string level)
    {
        using TestMap map = new(map: land);
        for (LevelData? one = LevelsController.Instance.GetLevelById(won); one is not null; one = one.Prev)
        {
            LevelsController.Instance.SetStageCompleted(one.Id, 1, 0);
        }
        LevelsController.Instance.UnlockLevel(level);
        FsmState waits = new(state);
        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject(waits.GetObjectName())!, waits);
        map.Open();
        map.Game.Seconds(3);
        MapObjectQuestButton mark = FsmController.Instance.GetFsmObject(waits.GetObjectName())!.GetComponent<MapObjectQuestButton>()!;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(mark.Button.Host.Position, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);
        map.Game.Seconds(1);
        map.Picture($"mark-{waits.GetObjectName()}-{won}");
        HashSet<string> shown = [];
        EventDispatcher.Instance.AddListener<ToggleLevelAwardBubbleEvent>(e => shown.Add(e.IsEnabled ? e.Level : ""));

        SceneObject pin = MapController.GetLevelButton(level)!.Pin.Host;
        float rest = pin.LocalPosition.Y;

        map.Click(mark.Button);
        map.Game.Seconds(0.15);
        map.Picture($"mark-{waits.GetObjectName()}-{won}-hop");
        Assert.True(pin.LocalPosition.Y > rest || Scene.Find<DialogLoadLevel>() is not null, "what is lit already seems not to answer");
        map.Game.Seconds(2);
        map.Picture($"mark-{waits.GetObjectName()}-{won}-led");
        Assert.Contains(level, shown.Append(Scene.Find<DialogLoadLevel>()?.Level));
    }

    [Fact]
    public void Whoever_says_no_does_not_pay_with_the_next_click()
    {
        using TestMap map = new();
        FsmObject oven = OfferWood(map);
        TestMap.Bubble!.OnTouchBegan(new Vector3(9999, 9999, 0));
        Assert.NotNull(DialogRebuild.Open);

        // Now he can have seen it.
        map.Game.Seconds(0.3);
        TestMap.Bubble!.OnTouchBegan(new Vector3(9999, 9999, 0));
        TestMap.Bubble!.Button.Press();
        map.Game.Seconds(1);

        Assert.Equal(("Oven:Offer", 3), ($"{oven.CurrentState}", CurrencyHelper.GetResourceAmount(CurrencyType.Wood)));
    }

    /// <summary>The machine may halt just then, and the map may glide as fast as his hand comes down.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    [InlineData(false, 0.1, 0.35)]
    [InlineData(false, 0.5, 0.7)]
    public void Whoever_clicks_a_button_where_it_was_before_the_map_glided_has_pressed_it(bool halts, float glide = 1, double after = 0.2)
    {
        using TestMap map = new();
        FsmObject oven = OfferWood(map);
        map.Game.Seconds(1);
        Vector2 place = Camera.Main.ToScreen(TestMap.Bubble!.Button.Host.Position);
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(Camera.Main.Host.Position + new Vector3(0, 500, 0), true, glide, null, ZoomState.None, doNotForceZoom: true);
        map.Game.Seconds(after);
        Assert.True(Vector2.Distance(place, Camera.Main.ToScreen(TestMap.Bubble!.Button.Host.Position)) > 40);

        if (halts)
        {
            PlayerHand.HaltMachine();
        }
        new PlayerHand(map.Game).Click(place);
        map.Game.Seconds(2);
        Assert.NotEqual("Oven:Offer", $"{oven.CurrentState}");
    }

    /// <summary>Also if the map has moved it from under his hand.</summary>
    [Theory]
    [InlineData(0.15, false, false)]
    [InlineData(0.3, false, true)]
    [InlineData(0.3, true, true)]
    public void What_the_player_can_pay_for_is_his_as_soon_as_he_can_have_seen_it(double after, bool glides, bool isHis)
    {
        using TestMap map = new();
        FsmObject oven = OfferWood(map);
        map.Game.Seconds(3);
        Vector2 place = Camera.Main.ToScreen(TestMap.Bubble!.Button.Host.Position);
        TestMap.Bubble.Init(TestMap.Bubble.Def);
        if (glides)
        {
            TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(Camera.Main.Host.Position + new Vector3(0, 500, 0), true, 1, null, ZoomState.None, doNotForceZoom: true);
        }
        map.Game.Seconds(after);

        new PlayerHand(map.Game).Click(place);
        map.Game.Seconds(2);

        Assert.Equal(isHis, $"{oven.CurrentState}" != "Oven:Offer");
    }

    [Fact]
    public void What_is_said_over_a_tall_thing_is_seen_in_a_low_window()
    {
        using TestMap map = new();
        Screen.Resize(1366, 768);
        map.Open();
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("Oven"), "Oven:Offer");
        FsmObject oven = Build();
        SceneObject chimney = new("chimney", oven.Host) { LocalPosition = new Vector3(0, 500, 0) };
        chimney.Add(new SpriteRenderer { Size = new Vector2(50) });
        map.Game.Frame();

        oven.GetComponent<TestQuest>()!.OnClick();
        map.Game.Seconds(2);

        Corners board = TestMap.Bubble!.Back!.Rect!.WorldCorners();
        Assert.True(CameraUtils.IsRectInsideCameraViewport(Rect.Between(board.BottomLeft.AsVector2(), board.TopRight.AsVector2())));
    }

    [Theory]
    [InlineData(CompareOperation.Equal, "2")]
    [InlineData(CompareOperation.Less, "3")]
    [InlineData(CompareOperation.LessOrEqual, "2 3")]
    [InlineData(CompareOperation.Greater, "1")]
    [InlineData(CompareOperation.GreaterOrEqual, "1 2")]
    public void A_move_can_wait_for_what_the_player_has(CompareOperation operation, string met)
    {
        using TestMap map = new();
        CurrencyHelper.AddResource(CurrencyType.Wood, 2, "test", true);

        Assert.Equal(met, string.Join(' ', Enumerable.Range(1, 3).Where(value =>
            new FsmTransitionConditionResources(new() { Currency = CurrencyType.Wood, Value = value, Operation = operation }).Check())));
    }

    [Fact]
    public void A_move_can_wait_for_the_answer_of_an_object()
    {
        using TestMap map = new();
        FsmObject oven = Build();
        FsmTransitionConditionCustomFunction question = new();
        question.SetFunction(oven.Host, nameof(TestQuest.HasSeenNothing));
        Assert.True(question.Check());
        oven.GetComponent<TestQuest>()!.Seen.Add("Hi");
        Assert.False(question.Check());
        Assert.Equal("bool HasSeenNothing() [Is new]", question.GetDescription());

        question.SetFunction(oven.Host, nameof(TestQuest.Reset));
        Assert.True(question.Check());
    }

    [Theory]
    [InlineData("Bridge:Rebuilded", "Rebuilded")]
    [InlineData("Bridge:Rebuilt", "Rebuilded")]
    [InlineData("Bridge:Sunk by a whale", "Hi")]
    [InlineData("@", "Hi")]
    public void A_saved_state_that_is_gone_stops_no_story(string saved, string state)
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("Bridge"), saved);
        map.Open();
        Assert.Equal(state, FsmController.Instance.GetStateOfObject("Bridge")!.GetStateName());
    }

    [Fact]
    public void A_story_can_be_written_down_with_all_its_parts()
    {
        using TestMap map = new();
        map.Open();
        foreach (Component part in FsmController.Instance.FsmObjects.SelectMany(static story => story.GetComponents<Component>()))
        {
            Dictionary<string, object?>? dump = FsmGroupSerializerBuilder.Create(part)?.Serialize(part);
            Assert.Equal(part.GetType().Name, dump?["_SystemType"] ?? part.GetType().Name);
        }
        FsmTransition way = FsmController.Instance.GetFsmObject("BlackSmith")!.Transitions.First(static one => one.ConditionPrices.Count > 0);
        object price = Assert.Single((List<object?>)FsmGroupSerializerBuilder.Create(way)!.Serialize(way)["m_conditionPrices"]!)!;
        Assert.Equal(("anvil", "CanPay"), (((Dictionary<string, object?>)price)["m_priceContainerTag"], ((Dictionary<string, object?>)price)["m_condition"]));
    }

    /// <summary>The player has enough for what the oven asks.</summary>
    private static FsmObject OfferWood(TestMap map)
    {
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("Oven"), "Oven:Offer");
        CurrencyHelper.AddResource(CurrencyType.Wood, 3, "test", true);
        FsmObject oven = Build();
        map.Game.Frame();
        oven.GetComponent<TestQuest>()!.OnClick();
        map.Game.Until(static () => TestMap.Bubble is { IsShowAnimationCompleted: true });
        return oven;
    }

    private static FsmObject Build()
    {
        LooseFiles files = new();
        files.Add(Baker, "Oven.xml");
        Library.Current.Add(files);
        return Library.Current.Template("Oven")!.Copy().GetComponent<FsmObject>()!;
    }

    private static void Answer(TestMap map)
    {
        map.Game.Until(static () => TestMap.Bubble is { IsShowAnimationCompleted: true });
        map.Game.Seconds(0.2);
        DialogRebuild bubble = TestMap.Bubble!;
        bubble.Button.Press();
        map.Game.Until(() => TestMap.Bubble != bubble);
    }
}

/// <summary>A quest that shows nothing but its bubbles.</summary>
[Forces("Rebuilding>Rebuilded")]
public sealed class TestQuest : StoryLogic
{
    public List<string> Seen { get; } = [];

    [FsmTransitionCondition("Is new")]
    public bool HasSeenNothing() => Seen.Count == 0;

    protected override void ShowState(FsmState state, bool animated)
    {
        if (animated)
        {
            Seen.Add(state.GetStateName());
        }
    }

    protected override void OnEntered(FsmState state)
    {
        if (state.GetStateName() == "Rebuilding")
        {
            StoryVerbs.Next(state.Beside("Rebuilded"));
        }
    }
}

namespace TavinWendle.Tests.Map;

/// <summary>Whoever waits for something shows what, where it is won, and a button that leads there.</summary>
public sealed class QuestHelpTests : IDisposable
{
    private const string Smith = """
        <node pos="420 -640">
          <TestQuest/> <Price tag="iron" prices="Iron:8" target="SpecialHammer:1"/>
          <Mark states="Offer Waiting" pulse="Offer"/>
          <state id="Offer"> <Hello next="Waiting" showPoint="targetPoint" buttonText="OK" text="BlackSmith.WantAnvil"/> </state>
          <state id="Waiting"> <Light from="8" to="10" currency="Iron"/> <Want price="iron" from="9" to="12" onlyOnceStarted="true"/> <Go to="Done" when="10:2 completed"/> </state>
          <state id="Done"> <Light levels="3:2 4:1" without="4:1" icon="Bonuses/iconAnvil"/> </state>
          <sprite sprite="Buildings/well_broken" zoom="0.58"/> <node id="targetPoint" pos="0 84"/> <node id="buttonPoint" pos="128 132"/>
        </node>
        """;

    private readonly TestMap m_map = new();

    private static BubbleTargetsFull? Wanted => Scene.Find<BubbleTargetsFull>();

    private static string Shown => string.Concat(Wanted!.ListItems.Select(static row => $"{row.Held.Value}{row.Wanted.Value}"));

    private static string Lit => string.Join(' ', TestMap.Map.LevelButtons.Where(static pin => pin.ResourceTarget.IsBubleShowed())
        .Select(static pin => $"{pin.Level}:{pin.ResourceTarget.CurrencyType}"));

    private static SceneObject Planks => Scene.Find<QuestResourseHider>()!.Targets.First(static one => one.LevelId == "9").Target!;

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void A_person_sees_what_is_missing_and_where_it_is_won()
    {
        Win(10);
        m_map.Open();
        CurrencyHelper.AddResource(CurrencyType.Iron, 3, "test", true);
        (FsmObject smith, MapObjectQuestButton mark) = Build("Offer");
        m_map.Game.Seconds(1);
        Assert.Equal((null, ""), (Wanted, Lit));
        Show(smith);
        m_map.Picture("help-1");

        mark.Button.Press();
        m_map.Game.Until(static () => TestMap.Bubble is { IsShowAnimationCompleted: true });
        m_map.Game.Seconds(0.5);
        mark.ToggleVisibility(false);
        Assert.True(mark.Button.Host.Position.X > 10000);
        TestMap.Bubble!.Button.Press();
        m_map.Game.Seconds(3);

        m_map.Picture("help-2");
        Show(smith);
        m_map.Picture("help-3");
        Assert.Equal(("Smithy:Waiting", "3/8", "8:Iron 10:Iron"), ($"{smith.CurrentState}", Shown, Lit));
        Assert.Equal(mark.ShowPoint!.Position, mark.Button.Host.Position);
    }

    [Fact]
    public void A_button_without_a_place_of_its_own_comes_back_over_its_object()
    {
        (_, MapObjectQuestButton mark) = Build("Offer");
        mark.ShowPoint = null;
        Vector3 place = mark.Button.Host.Position;
        foreach (bool isVisible in (bool[])[false, true])
        {
            mark.ToggleVisibility(isVisible);
            m_map.Game.Seconds(1);
        }
        Assert.Equal(place, mark.Button.Host.Position);
    }

    [Fact]
    public void What_is_handed_over_flies_to_whoever_waits_for_it()
    {
        Scene.Find<BridgeAnimationController>()!.OnGetScissorsClick();
        m_map.Game.Seconds(1);
        EmptyImage scissors = Assert.Single(Scene.FindAll<EmptyImage>());
        Assert.False(InputController.Instance.InputEnabled);
        m_map.Picture("scissors");
        m_map.Game.Until(static () => InputController.Instance.InputEnabled);
        Assert.False(scissors.Exists() && scissors.Host.IsActive);
        Assert.Equal(1, CurrencyHelper.GetResourceAmount(CurrencyType.SpecialScissors));
    }

    [Fact]
    public void What_was_won_no_longer_lies_beside_its_level()
    {
        m_map.Open();
        Assert.True(Planks.Active);
        LevelsController.Instance.SetStageCompleted("9", 2, 0);
        m_map.Open();
        Assert.False(Planks.Active);
    }

    [Theory]
    [InlineData("Offer", 12, 5, null)]
    [InlineData("Waiting", 8, 5, "5/8")]
    [InlineData("Waiting", 7, 5, null)]
    [InlineData("Waiting", 12, 5, null)]
    [InlineData("Waiting", 11, 0, null)]
    public void The_bubble_belongs_to_a_state_and_a_stretch_of_the_road(string state, int won, int held, string? shown)
    {
        Win(won);
        CurrencyHelper.AddResource(CurrencyType.Iron, held, "test", true);
        Build(state);
        Assert.Equal(shown, Wanted is null ? null : Shown);
    }

    [Theory]
    [InlineData(5, 3, "2/8", "5/8")]
    [InlineData(400, 100, "300/8", "400/8")]
    [InlineData(2, 5, "-3/8", "-3/8")]
    public void Its_number_rises_when_the_reward_lands(int held, int reward, string before, string after)
    {
        Win(10);
        CurrencyHelper.AddResource(CurrencyType.Iron, held, "test", true);
        Build("Waiting");
        EventDispatcher.Instance.Raise(new UpdateAccordanceWithMapDefEvent
        {
            MapDef = new ReturnToMapDef { IsCompleted = true, Rewards = [new(CurrencyType.Iron, reward), new(CurrencyType.Coin, 1)] },
        });
        Assert.Equal(before, Shown);

        EventDispatcher.Instance.Raise(new UpdateResourceAnimationEvent { ListItems = [new(CurrencyType.Iron, reward)], DelayStart = 0.5f });
        m_map.Game.Seconds(0.4);
        Assert.Equal(before, Shown);
        m_map.Game.Seconds(1.5);
        Assert.Equal(after, Shown);
    }

    [Fact]
    public void Some_levels_are_lit_with_an_icon_of_their_own()
    {
        Win(4);
        (FsmObject smith, _) = Build("Done");
        Assert.Equal("3:Unknown", Lit);

        smith.GetComponents<LevelsHighlighter>()[1].ClearHighlight(animated: false, CurrencyType.Unknown);
        Assert.Equal("", Lit);
    }

    private static void Show(FsmObject thing) =>
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(thing.Host.Position, animated: false, 0, null, ZoomState.Def, doNotForceZoom: true);

    private static void Win(int last)
    {
        for (int level = 1; level <= last; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
    }

    private (FsmObject Smith, MapObjectQuestButton Mark) Build(string state)
    {
        LooseFiles files = new();
        files.Add(Smith, "Smithy.xml");
        Library.Current.Add(files);
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("Smithy"), $"Smithy:{state}");
        FsmObject smith = Library.Current.Template("Smithy")!.Copy().GetComponent<FsmObject>()!;
        m_map.Game.Frame();
        smith.LoadState();
        m_map.Game.Frame();
        return (smith, smith.GetComponent<MapObjectQuestButton>()!);
    }
}

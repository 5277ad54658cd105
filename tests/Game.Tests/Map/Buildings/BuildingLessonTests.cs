using Config;

namespace TavinWendle.Tests.Map.Buildings;

public sealed class BuildingLessonTests : IDisposable
{
    private readonly TestMap m_map = new();

    public BuildingLessonTests()
    {
        UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        LevelsController.Instance.SetStageCompleted("1", 1, 0);
    }

    private static Container Progress => UserManager.Instance;

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void The_first_visit_shows_a_house_and_where_its_stones_are()
    {
        Progress.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "2");
        TutorialMapBuilding lesson = Begin();
        Assert.Equal((3, true), (lesson.State, lesson.BlockClick.IsActive));
        m_map.Picture("lesson-3");

        lesson.OnClickButton();
        Assert.Equal((4, false), (lesson.State, lesson.BlockClick.IsActive));
        EventDispatcher.Instance.Raise(new TutorialMapBuildingFirstLockEvent());
        Assert.Equal((5, false), (lesson.State, lesson.IntroInProgress));
    }

    [Fact]
    public void The_second_visit_rebuilds_a_house()
    {
        LevelsController.Instance.SetStageCompleted("2", 1, 0);
        Progress.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "2");
        Progress.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_1, true);
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, 3, "test", true);
        TutorialMapBuilding lesson = Begin();
        BuildingController house = MapManager.Instance.Buildings.Find(static building => building.Guid == "6")!;
        int before = house.Desc.State;

        EventDispatcher.Instance.Raise(new TutorialMapBuildingFirstLockEvent());
        Assert.Equal(6, lesson.State);
        lesson.OnClickButton();

        Assert.Equal(before + 1, house.Desc.State);
        Assert.True(Progress.GetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_2));
        Assert.False(lesson.BlockClick.IsActive);
    }

    /// <summary>Whether the player taps the house or the hammer over it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_stone_can_only_go_to_the_house_that_lacks_it(bool isHammer)
    {
        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("World1BuildingsTutorial")!, new FsmState(FsmStateWorld1BuildingsTutorial.Hi));
        LevelsController.Instance.SetStageCompleted("2", 1, 0);
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, 1, "test", true);
        m_map.Open();
        m_map.Game.Until(static () => TestMap.TaughtHouse is not null);
        Vector3 view = Camera.Main.Host.Position;
        BuildingController taught = MapManager.Instance.Buildings.Find(static building => building.Guid == "6")!;
        Config.BuildingDesc house = taught.Desc;
        int before = house.State;
        Mouse mouse = new(m_map.Game);

        mouse.Drag(Screen.Size / 2, Screen.Size / 3);
        mouse.Click(Scene.Find("BtnSettings")!.Position, "the settings");
        m_map.Game.Seconds(1);
        Assert.Equal((view, 1), (Camera.Main.Host.Position, DialogsController.Instance.GetCountDialogs()));

        mouse.Click(isHammer ? taught.BuildingPanel!.ButtonBuild : TestMap.TaughtHouse!);
        m_map.Game.Seconds(2);
        Assert.True(StoryVerbs.IsIn(FsmStateWorld1BuildingsTutorial.Disabled));
        Assert.Equal((before + 1, 0), (house.State, TestMap.Stones));
        mouse.Drag(Screen.Size / 2, Screen.Size / 3);
        Assert.NotEqual(view, Camera.Main.Host.Position);
        Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
    }

    /// <summary>The hammer has just come up over it, and Tavin is about to speak, or has just begun to.</summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.8, false)]
    [InlineData(1.1, true)]
    [InlineData(1.5, true)]
    public void Who_taps_the_first_house_before_he_is_told_to_need_not_tap_again(double after, bool isTold)
    {
        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("World1BuildingsTutorial")!, new FsmState(FsmStateWorld1BuildingsTutorial.Hi));
        m_map.Win("2");
        m_map.Claim();
        BuildingController house = MapManager.Instance.Buildings.Find(static building => building.Guid == "6")!;
        m_map.Game.Until(() => house.BuildingPanel is { IsReady: true });
        int before = house.Desc.State;

        m_map.Game.Seconds(after);
        Assert.Equal(isTold, TutorialMessage.FindOpen() is not null);
        new PlayerHand(m_map.Game).Click(Camera.Main.ToScreen(house.BuildingPanel!.ButtonBuild.Host.Position));
        m_map.Game.Seconds(3);

        Assert.Equal((before + 1, 0, 0), (house.Desc.State, TestMap.Stones, DialogsController.Instance.GetCountDialogs()));
    }

    /// <summary>He has tapped it before anybody spoke of the house.</summary>
    [Fact]
    public void Who_taps_the_next_level_before_the_lesson_gets_there_after_it()
    {
        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("World1BuildingsTutorial")!, new FsmState(FsmStateWorld1BuildingsTutorial.Hi));
        m_map.Win("2");
        m_map.Claim();
        m_map.Game.Seconds(0.5);
        m_map.Click(MapController.GetLevelButton("3")!);
        m_map.Game.Until(static () => TestMap.TaughtHouse is not null);
        m_map.Game.Seconds(9);
        Assert.Null(Scene.Find<DialogLoadLevel>());

        m_map.Click(TestMap.TaughtHouse!);
        m_map.Game.Seconds(6);
        Assert.Equal("3", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    private TutorialMapBuilding Begin()
    {
        m_map.Open();
        SceneObject host = new("lesson") { Active = false };
        SceneObject house = MapManager.Instance.Buildings.Find(static building => building.Guid == "6")!.Host;
        host.Add(new TutorialMapBuilding { ArrowTransform1 = house, ArrowTransform2 = house, BlockClick = new SceneObject("block", host) });
        host.Active = true;
        m_map.Game.Seconds(1);
        return host.GetComponent<TutorialMapBuilding>()!;
    }
}

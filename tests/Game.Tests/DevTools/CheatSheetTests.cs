using Config;

namespace TavinWendle.Tests.DevTools;

public sealed class CheatSheetTests : IDisposable
{
    private readonly BotOnMap m_map = new("w3-4");

    private static CheatSheetLevelsController Levels => Scene.Find<CheatSheetLevelsController>()!;

    private static string Progress => UserManager.Instance.Serialize("config");

    private static string RaftState => UserManager.Instance.GetValue(UMFields.FSM_STATE("Raft"));

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void A_jump_takes_levels_stories_and_hero_along()
    {
        Open();
        Go("14");
        Assert.Equal("w3-14", LevelsController.Instance.GetLastUnlockedLevelId());
        Assert.Equal("w3-14", UserManager.Instance.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), ""));
        Assert.Equal("Raft:Disabled", RaftState);
        Go("2");
        Assert.Equal("w3-2", LevelsController.Instance.GetLastUnlockedLevelId());
        Assert.False(LevelsController.Instance.IsLevelUnlocked("w3-3"));
        Assert.Equal("2", Levels.GetInput().Value);
    }

    [Theory]
    [InlineData("46", false)]
    [InlineData("0", false)]
    [InlineData("07", false)]
    [InlineData("+7", false)]
    [InlineData("13-1", true)]
    [InlineData("seven", false)]
    [InlineData("", false)]
    public void What_is_no_level_of_the_road_changes_nothing(string typed, bool isOfSideRoad)
    {
        Open();
        string before = Progress;
        Levels.GetInput().Value = typed;
        Assert.Equal(isOfSideRoad, Levels.IsCurrentTextInInputIsValid());
        Assert.False(Levels.ApplyLevelChange());
        Assert.Equal(before, Progress);
        m_map.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogMessageBox { CurrentDialogState: DialogState.Displayed });
    }

    [Fact]
    public void Another_land_opens_with_all_before_it()
    {
        Open();
        Scene.Find<CheatSheetWorldsController>()!.ToggleLongPress(6);
        m_map.Game.Until(static () => Scene.Find<CheatSheetLevelsController>()?.Caption.Value == "Levels (World 6):" && InputController.Instance.InputEnabled);
        Assert.Equal(6, MapUtils.GetLastUnlockedMapInfo().Index);
        Go("45");
        Scene.Find<CheatSheetController>()!.OnBackClick();
        m_map.Game.Until(static () => Scene.Find<MainScreenController>() is not null);
        Assert.Equal("w6-45", LevelsController.Instance.GetLastUnlockedLevelId());
    }

    [Fact]
    public void Amounts_are_written_and_never_pass_their_limits()
    {
        Open();
        CheatSheetController sheet = Scene.Find<CheatSheetController>()!;
        sheet.SetValueKeyResource(isMax: true);
        Assert.Equal(999999, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        Assert.Equal(LifeController.Instance.MaxLivesCount, LifeController.Instance.CurrentLivesCount);
        Field("Life").Value = "2";
        Assert.Equal(2, LifeController.Instance.CurrentLivesCount);
        Field("Life").Value = "2000000000";
        Assert.Equal(LifeController.Instance.MaxLivesCount, LifeController.Instance.CurrentLivesCount);
        Field("Coin").Value = "12x";
        Assert.Equal(0, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    private void Open()
    {
        ScenesManager.Instance.LoadScene(Scenes.CheatSheet);
        m_map.Game.Until(static () => Scene.Find<CheatSheetLevelsController>() is not null && SceneTransition.Instanse is { Panel.Active: false });
    }

    private static void Go(string level)
    {
        Levels.GetInput().Value = level;
        Assert.True(Levels.ApplyLevelChange());
    }

    private static TextField Field(string currency) => Scene.Find(currency)!.GetComponent<ResourceEditor>()!.Input;
}

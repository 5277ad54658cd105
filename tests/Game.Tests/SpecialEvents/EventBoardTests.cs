using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.SpecialEvents;

public sealed class EventBoardTests : IDisposable
{
    private readonly PlayedLevel m_level = new();

    public EventBoardTests()
    {
        RunningEvent.Begin();
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_STAT(SpecialEventStat.TotalMoves, RunningEvent.Uid), 5L);
        Library.Current.Template("LoadingScreen")!.Copy();
        m_level.Open("w0-0", 1);
    }

    private static Mission Goal => PlayedLevel.Find<SpecialEventViewController>().ActiveMission!;

    private static (int Stage, int SubLevel, int Level) Place => (
        SpecialEventsUtils.GetCurrentStage(RunningEvent.Uid), SpecialEventsUtils.GetCurrentSubLevel(RunningEvent.Uid), SpecialEventsUtils.GetCurrentLevel(RunningEvent.Uid));

    private static int Coins => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    public void Dispose() => m_level.Dispose();

    [Fact]
    public void Three_goals_open_three_chests_and_lead_to_the_next_stage()
    {
        CurrencyHelper.SubstractResource(CurrencyType.InfiniteGameEnergy, 98, null);
        Meet(PieceType.A1, row: 5);
        // The reward is there at once: the game may end before the chest opens.
        Assert.Equal(((0, 1, 1), 15), (Place, Coins));
        OpenChest();
        Assert.Equal((15, 0, "Build_A3"), (Coins, CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy), Goal.Name));
        m_level.Picture("event-second-goal");

        // A meal between two goals.
        SpecialEventsUtils.RefillInfiniteGameEnergy();
        Meet(PieceType.A2, row: 3);
        OpenChest();
        Meet(PieceType.A3, row: 0);
        Assert.Equal((1, 0, 3), Place);
        m_level.Game.Seconds(3.2);
        m_level.Click(new Vector2(288, 500));
        m_level.Game.Until(static () => GameManager.Instance.CurrentLevel?.Id == "w0-1" && Scene.Find<SpecialEventViewController>() is not null, atMost: 60);
        m_level.Game.Until(static () => SceneTransition.Instanse!.SceneTransitionEventGame is { Host.Active: false } && InputController.Instance.InputEnabled);
        m_level.Game.Seconds(3);
        m_level.Picture("event-next-stage");

        Assert.Equal(("Build_A2", 0), (Goal.Name, Goal.CurrentValue));
        Assert.InRange(Coins, 45, 60);
    }

    [Fact]
    public void Taps_on_the_chest_lay_no_piece()
    {
        Meet(PieceType.A1, row: 5);
        m_level.Game.Seconds(3.4);
        int pieces = CountPieces();
        for (int taps = 0; taps < 3; taps++)
        {
            m_level.Click(new Vector2(288, 500));
            m_level.Game.Seconds(0.5);
        }
        m_level.Game.Until(static () => Goal.Name == "Build_A3" && InputController.Instance.InputEnabled);
        m_level.Game.Seconds(2);
        Assert.Equal(pieces, CountPieces());

        static int CountPieces() => PlayedLevel.Board.LogicMatrix.Cast<PieceType>().Count(static piece => piece != PieceType.Free);
    }

    [Fact]
    public void The_next_goal_is_told_once()
    {
        Meet(PieceType.A1, row: 5);
        m_level.Game.Seconds(3.4);
        m_level.Click(new Vector2(288, 500));
        m_level.Game.Until(static () => Scene.Find<DialogLevelTarget>() is not null);
        m_level.Game.Seconds(0.5);
        Assert.Single(PlayedLevel.Find<DialogLevelTarget>().Host.FindAll<Text>(), static text => text.Value == "x3");
    }

    [Fact]
    public void A_goal_that_is_met_before_its_turn_goes_on_without_another_move()
    {
        CurrencyHelper.SubstractResource(CurrencyType.InfiniteGameEnergy, 98, null);
        Mission second = PlayedLevel.Board.Level.LevelConfig.SpecialEventDef!.CurrentMissions[1];
        second.CurrentValue = second.TargetValue;
        Meet(PieceType.A1, row: 5);
        m_level.Game.Seconds(3.4);
        m_level.Click(new Vector2(288, 500));
        m_level.Game.Until(static () => Place == (0, 2, 2), atMost: 30);
        Assert.Null(Scene.Find<DialogShop>());
        SpecialEventsUtils.RefillInfiniteGameEnergy();
        OpenChest();
        Assert.Equal("Build_A4", Goal.Name);
    }

    [Fact]
    public void An_empty_bowl_stays_bright_while_the_shop_offers_another()
    {
        CurrencyHelper.SubstractResource(CurrencyType.InfiniteGameEnergy, CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy) - 1, null);
        m_level.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0 && InputController.Instance.InputEnabled);
        PlayedLevel.Drop(PieceType.A1, 2, 5);
        m_level.Game.Until(static () => Scene.Find<DialogShop>() is { CurrentDialogState: DialogState.Displayed } && InputController.Instance.InputEnabled);
        DialogShop shop = PlayedLevel.Find<DialogShop>();
        SceneObject bowl = GameManager.Instance.GameBoardRenderer.MissionsGameBoardRenderer
            .GetMissionViewByMission(PlayedLevel.Goals.GetFirstMissionByName(MissionName.InfiniteGameEnergy)!)!.Host;
        Assert.True(bowl.GetComponent<Canvas>()!.Order > shop.DialogCanvas.Order);

        new Mouse(m_level.Game).Click(shop.Host.Find<DialogShopOutOfEnergyInfiniteGame>()!.BtnOk);
        m_level.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0 && InputController.Instance.InputEnabled);
        Assert.Null(bowl.GetComponent<Canvas>());
        Assert.Equal(GameData.Instanse.FreeEventEnergy, CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy));
    }

    [Fact]
    public void The_last_goal_of_all_leads_back_to_the_map()
    {
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_SUBLEVEL(RunningEvent.Uid), 2);
        m_level.Open("w0-10", 1);
        Meet(PieceType.A9, row: 3);
        Assert.True(SpecialEventsUtils.IsEventCompleted(RunningEvent.Uid));
        m_level.Game.Seconds(3.2);
        m_level.Click(new Vector2(288, 500));
        m_level.Game.Seconds(14);
        m_level.Picture("event-all-done");
        m_level.Game.Until(static () => Scene.Find<MapController>() is not null && SceneTransition.Instanse!.SceneTransitionEventGame is { Host.Active: false });
        m_level.Game.Seconds(3);
        m_level.Picture("event-back-on-map");
        Assert.True(InputController.Instance.InputEnabled);
    }

    [Fact]
    public void Who_leaves_in_the_middle_comes_back_to_the_same_board_and_goal()
    {
        string fresh = Pieces();
        Meet(PieceType.A1, row: 5);
        OpenChest();
        Goal.CurrentValue = 2;
        string pieces = Pieces();
        LevelUtils.SaveCurrentLevelProgress(isForceSave: true);
        LevelUtils.SaveCurrentLevelProgressInternal();

        m_level.Open("w0-0", 1);
        Assert.Equal(("Build_A3", 2, pieces), (Goal.Name, Goal.CurrentValue, Pieces()));

        SpecialEventsUtils.RestartCurrentStage(RunningEvent.Uid);
        m_level.Open("w0-0", 1);
        Assert.Equal(("Build_A3", 0, 1, fresh), (Goal.Name, Goal.CurrentValue, Place.SubLevel, Pieces()));

        static string Pieces() => string.Join(' ', PlayedLevel.Board.LogicMatrix.Cast<PieceType>());
    }

    /// <summary>Putting it there was no move, and the last one may still be on its way.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(0.1)]
    public void What_he_has_put_into_the_basket_last_is_in_it_when_he_comes_back(double secondsAfterMove)
    {
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        PlayedLevel.Drop(PieceType.A1, 2, 5);
        m_level.Game.Seconds(secondsAfterMove);
        new Mouse(m_level.Game).Click(PlayedLevel.Board.Storage!);
        m_level.Game.Seconds(3);
        string left = Describe();
        // The window is closed.
        LevelUtils.SaveCurrentLevelProgress(isForceSave: false);
        LevelUtils.SaveCurrentLevelProgressInternal();

        m_level.Open("w0-0", 1);
        Assert.NotEqual(PieceType.None, PlayedLevel.Board.Storage!.GetContainedPieceType());
        Assert.Equal(left, Describe());

        static string Describe() => string.Join(' ', PlayedLevel.Board.LogicMatrix.Cast<PieceType>()
            .Append(PlayedLevel.Board.Storage!.GetContainedPieceType()).Append(PlayedLevel.Board.Respawn!.GetContainedPieceType()));
    }

    /// <summary>The last merge of a goal.</summary>
    private void Meet(PieceType from, int row)
    {
        Goal.CurrentValue = Goal.TargetValue - 1;
        for (int x = 1; x <= 3; x++)
        {
            PlayedLevel.Drop(from, x, row);
            m_level.Game.Seconds(1);
        }
        m_level.Game.Seconds(3);
        PlayedLevel.Board.ForcePlaceLevitatingPiece();
        m_level.Game.Seconds(0.7);
    }

    private void OpenChest()
    {
        m_level.Game.Seconds(3.4);
        m_level.Click(new Vector2(288, 500));
        m_level.Game.Until(static () => InputController.Instance.InputEnabled);
        m_level.Game.Seconds(3);
    }
}

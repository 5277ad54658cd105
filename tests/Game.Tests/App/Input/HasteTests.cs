using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.Levels;

public class HasteTests
{
    private const int FramesBetweenTaps = 20;

    /// <summary>From the button to the first move, and from the last one until the hero has walked on.</summary>
    [Fact]
    public void Who_taps_on_never_waits_for_long()
    {
        using TestMap map = new();
        Mouse mouse = new(map.Game);
        StartLevel(map, mouse);
        Assert.InRange(SecondsUntil(map, static () => Scene.Find<GameBoard>() is { Respawn: { IsPieceSelected: true, IsTouchEnabled: true } }
            && InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0), 0, 3);
        map.Game.Seconds(2);
        Assert.Equal(1, Clock.Scale);

        foreach (Mission goal in GameManager.Instance.MissionController.GetAllMissionsWithFilter(null).Where(static goal => goal.MissionType != MissionName.MovesLimit))
        {
            goal.CurrentValue = goal.TargetValue;
        }
        GameBoard board = GameManager.Instance.GameBoard;
        CellPoint free = board.LogicProcessor.FindAllCellsWithType(PieceType.Free)[0];
        mouse.Click(new Vector3(board.GameBoardRenderer!.GetCellWorldPositionInUnits(free), 0), "a free cell");
        Assert.InRange(SecondsUntil(map, static () => MapController.Instance is not null && SceneTransition.Instanse is { Panel.Active: false }
            && InputController.Instance.InputEnabled), 0, 8);
        map.Game.Frame();
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void Who_taps_on_after_the_first_level_can_soon_play_the_second()
    {
        using TestMap map = new();
        // The time is that of a quick hand. The speeches take theirs.
        PlayerHand.Habit = Habit.Usual;
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("EnglandIntro"), $"{new FsmState(FsmStateEnglandIntro.Hi)}");
        map.Win("1");
        map.Claim();
        Assert.InRange(SecondsUntil(map, static () => StoryVerbs.IsIn(FsmStateEnglandIntro.Disabled) && InputController.Instance.InputEnabled
            && DialogsController.Instance.GetCountDialogs() == 0), 0, 10);
        map.Game.Seconds(1);
        map.Click(MapController.GetLevelButton("2")!.Pin);
        map.Game.Seconds(1);
        Assert.Equal("2", Scene.Find<DialogLoadLevel>()?.Level);
    }

    /// <summary>Then the pieces stand before the panels below the board are set up.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.2)]
    [InlineData(0.5)]
    public void Taps_while_a_slow_machine_loads_keep_the_next_piece_in_view(double secondsOfFrame)
    {
        using TestMap map = new();
        Mouse mouse = new(map.Game);
        StartLevel(map, mouse);
        for (int frame = 0; frame < 100; frame++)
        {
            if (frame % 4 == 0)
            {
                mouse.Click(Screen.Size / 2);
            }
            map.Game.Frame(secondsOfFrame);
        }
        Assert.True(Scene.Find<GameBoard>() is { Respawn: { IsPieceSelected: true, IsTouchEnabled: true } });
        Assert.InRange(Scene.FindTagged("PanelRespGame")!.Position.Y, -Camera.Main.Size, Camera.Main.Size);
    }

    private static double SecondsUntil(TestMap map, Func<bool> isDone)
    {
        Mouse mouse = new(map.Game);
        double start = Clock.RealTime;
        for (int frame = 1; !isDone() && Clock.RealTime - start < 60; frame++)
        {
            if (frame % FramesBetweenTaps == 0)
            {
                mouse.Click(Screen.Size / 2);
            }
            map.Game.Frame();
        }
        return Clock.RealTime - start;
    }

    private static void StartLevel(TestMap map, Mouse mouse)
    {
        map.Win("3");
        map.Game.Seconds(8);
        DialogLoadLevel.CreateAndShow().SetLevel("4", 1);
        map.Game.Until(static () => Scene.Find<DialogLoadLevel>() is { CurrentDialogState: DialogState.Displayed });
        map.Game.Seconds(1);
        mouse.Click(Scene.Find("ButtonPlay")!.GetComponent<Button>()!);
    }
}

using TavinWendle.Tests.Board;
using TavinWendle.Tests.GameplayUi;
using TavinWendle.Tests.Map;
using TavinWendle.Tests.Tutorials;

namespace TavinWendle.Tests.Dialogs;

public class LeavingALevelTests
{
    [Theory]
    [InlineData(0, false, "exitToMap.dialog.messageFree", 1)]
    [InlineData(1, false, "exitToMap.dialog.messageFine", 2)]
    [InlineData(1, true, "exitToMap.dialog.messageFree", 0)]
    public void Another_try_costs_a_life_once_a_move_was_made(int moves, bool isEndless, string message, int livesAway)
    {
        using PlayedLevel level = new();
        LifeController lives = LifeController.Instance;
        lives.InitIfNeeded();
        if (!isEndless)
        {
            lives.StopInifiniteLives();
        }
        int changes = 0;
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(_ => changes++);
        lives.LockLife();
        for (int i = 0; i < moves; i++)
        {
            PlayedLevel.Drop(PieceType.A1, 2, 4);
            level.Game.Seconds(2);
        }
        DialogLevelFailed.CreateAndShow(isExit: true);
        level.Game.Seconds(1);
        DialogLevelFailed dialog = PlayedLevel.Find<DialogLevelFailed>();

        Assert.Equal(Localizator.Instance.Get(message), dialog.Message.Value);
        Assert.Equal(moves > 0 && !isEndless, dialog.Icon!.IsActive);
        dialog.ButtonsPanel!.FindAll<Button>().ElementAt(1).Press();
        level.Game.Seconds(3);
        Assert.Equal(lives.MaxLivesCount - livesAway, lives.CurrentLivesCount);
        Assert.Equal(1, changes);
    }

    /// <summary>Another try that was asked for has not begun, also while it loads.</summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(1, null)]
    [InlineData(1, Scenes.Game)]
    [InlineData(1, Scenes.Preloader)]
    public void Closing_the_window_costs_a_heart_only_after_a_move(int moves, Scenes? restartedIn)
    {
        using TestMap map = new();
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
        LifeController lives = LifeController.Instance;
        lives.InitIfNeeded();
        lives.StopInifiniteLives();
        lives.LockLife();
        map.Play("4");
        if (moves > 0)
        {
            PlayedLevel.Drop(PieceType.A1, 2, 4);
            map.Game.Seconds(2);
        }
        if (restartedIn is { } scene)
        {
            DialogLevelFailed.CreateAndShow(isExit: true);
            map.Game.Seconds(1);
            PlayedLevel.Find<DialogLevelFailed>().ButtonsPanel!.FindAll<Button>().ElementAt(1).Press();
            map.Game.Frame();
            map.Game.Until(() => Scene.Name == $"{scene}");
        }
        map.Game.Run.Quit();
        Assert.Equal(lives.MaxLivesCount - moves, (int)Config.UserManager.Instance.GetValue(UMFields.LIFES_CURRENT_KEY, 0));
    }

    /// <summary>What a lesson has to say waits while the player is asked whether to leave.</summary>
    [Fact]
    public void A_lesson_says_nothing_more_to_who_leaves()
    {
        using TestMap map = new();
        map.Play("4");
        map.Game.Seconds(2);
        DialogLevelFailed.CreateAndShow(isExit: true);
        TutorialMessage message = TutorialMessage.CreateAndShow(new MessageDef { Text = "", ScaleMask1 = new Vector3(2) });
        map.Game.Seconds(1);

        PlayedLevel.Find<DialogLevelFailed>().ButtonsPanel!.FindAll<Button>().ElementAt(1).Press();
        map.Game.Until(static () => Scene.Name == nameof(Scenes.Preloader));
        Assert.False(message.IsOnScreen);
    }

    /// <summary>While a piece floats, no shop opens.</summary>
    [Fact]
    public void A_piece_that_floats_when_the_level_is_left_is_forgotten()
    {
        using Pupil pupil = new("2");
        while (!Pupil.IsPieceFloating)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => InputController.Instance.Levitation);
        Assert.Null(DialogShop.CreateAndShow(ShopType.Life));

        pupil.OpenAgain();
        Assert.NotNull(DialogShop.CreateAndShow(ShopType.Life));
    }

    /// <summary>Or the second half of a double click would press what lies behind the window.</summary>
    [Fact]
    public void A_click_on_a_window_over_a_merge_is_no_click_in_vain()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A1 A1 / 00 00 00 / A2 A3 00", First = "A1 A3 A1" });
        play.Drop(DrawnBoard.Next, 1, 1);
        DialogLevelFailed.CreateAndShow(isExit: true);
        play.Game.Until(static () => DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.Displayed });
        new Mouse(play.Game).Click(Scene.Find<DialogLevelFailed>()!.GetCloseButton()!);
        Assert.NotEqual(true, RunningGame.Single<InputState>().LatestClick!.IsInVain);
    }

    /// <summary>A quick hand drags before the window is quite gone.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(0.4)]
    [InlineData(0.5)]
    public void A_drag_after_a_no_never_puts_the_floating_piece_down_below_it(double after)
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A1 A1 / 00 00 00 / A2 A3 00", First = "A1 A3 A1" });
        play.DropUntilItFloats(1, 1);
        DialogLevelFailed.CreateAndShow(isExit: true);
        play.Game.Seconds(2);
        new Mouse(play.Game).Click(Scene.Find<DialogLevelFailed>()!.GetCloseButton()!);
        play.Game.Seconds(after);
        play.Drop(DrawnBoard.Next, 2, 1);
        play.Game.Seconds(2);
        Assert.Equal(PieceType.Free, DrawnBoard.At(1, 1));
    }

    [Fact]
    public void The_first_level_of_all_cannot_be_left()
    {
        using PlayedLevel level = new("1", 1);
        DialogLevelFailed.CreateAndShow(isExit: true);
        Assert.Null(Scene.Find<DialogLevelFailed>());
    }
}

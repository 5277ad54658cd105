using TavinWendle.Tests.Board;

namespace TavinWendle.Tests.Dialogs;

public class LoadingTests
{
    [Theory]
    [InlineData(0, false, 0.2)]
    [InlineData(1, true, 1.2)]
    public void It_stays_a_second_when_it_was_seen_and_never_flashes(double answerAfter, bool isSeen, double goneAfter)
    {
        using TestDialogs dialogs = new();
        DialogLoading loading = DialogLoading.CreateAndShow();
        dialogs.Game.Seconds(answerAfter);
        DialogLoading.Hide();
        float brightest = 0;
        double gone = dialogs.Game.Until(() =>
        {
            brightest = MathF.Max(brightest, loading.GetComponent<CanvasGroup>()!.Alpha);
            return TestDialogs.Stack.GetCountDialogs() == 0;
        });

        Assert.Equal(isSeen ? 1 : 0, brightest);
        Assert.Equal(goneAfter, gone, tolerance: 0.08);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_tap_on_the_scene_below_counts_once_the_wait_is_over(bool isAnswered, int presses)
    {
        using TestDialogs dialogs = new();
        SceneObject screen = new("screen");
        screen.Add<Canvas>();
        SceneObject below = new("button", screen);
        below.Add<Touchable>().Rect.FullSize = new Vector2(640, 960);
        int pressed = 0;
        Button play = below.Add<Button>();
        play.Clicked.Add(() => pressed++);
        DialogLoading.CreateAndShow();
        dialogs.Game.Seconds(1);
        if (isAnswered)
        {
            DialogLoading.Hide();
        }
        dialogs.Game.Seconds(0.4);
        dialogs.Click(play);
        Assert.Equal(0, pressed);

        DialogLoading.Hide();
        dialogs.Game.Seconds(2);
        Assert.Equal(presses, pressed);
    }

    [Fact]
    public void One_answer_closes_all_and_lets_the_next_dialog_come()
    {
        using TestDialogs dialogs = new();
        TestDialogs.Box();
        DialogLoading.CreateAndShow();
        DialogLoading.CreateAndShow();
        DialogMessageBox after = TestDialogs.Box();
        dialogs.Game.Seconds(0.2);
        DialogLoading.Hide();
        dialogs.Game.Seconds(3);

        Assert.Equal("120:Displayed 220:Displayed", TestDialogs.Standing);
        Assert.Same(after, TestDialogs.Stack.GetLastDialog());
    }

    [Fact]
    public void A_dialog_kept_in_front_can_be_answered_although_input_is_locked()
    {
        using TestDialogs dialogs = new();
        new SceneObject("events").Add<EventSystem>();
        int answers = 0;
        DialogMessageBox front = TestDialogs.Box(onOk: () => answers++);
        front.Host.Add<ForegroundDialogHack>();
        TestDialogs.Box();
        InputController.Instance.ToggleInput(false, this);
        dialogs.Game.Seconds(1.5);
        Assert.Same(front, TestDialogs.Stack.GetLastDialog());

        dialogs.Click(front.ButtonsPanel!.Children[0].GetComponent<Button>()!);

        Assert.Equal(1, answers);
    }

    [Fact]
    public void A_drag_that_begins_at_the_basket_while_the_field_turns_bright_again_goes_on()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "00 00 00 / 00 00 00 / 00 00 00", First = "A2 A1 A1" });
        play.Tap(DrawnBoard.PlaceOf(DrawnBoard.Basket));
        play.Game.Seconds(1);
        play.Tap(DrawnBoard.PlaceOf(0, 0));
        play.Game.Seconds(2);
        DialogLoading.CreateAndShow();
        play.Game.Seconds(1);
        DialogLoading.Hide();
        play.Game.Until(static () => DialogsController.Instance.IsBrightening);

        play.Press(DrawnBoard.PlaceOf(DrawnBoard.Basket));
        play.Game.Seconds(1);
        play.Move(DrawnBoard.PlaceOf(1, 1) - new Vector2(0, 45));
        play.Game.Frame();
        play.Release();
        play.Game.Seconds(1);

        Assert.Equal(PieceType.A2, DrawnBoard.At(1, 1));
    }
}

using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Tutorials;

public class LessonAnswerTests
{
    /// <summary>The hand brings the oak to the basket. Whoever puts it there all the same goes on.</summary>
    [Fact]
    public void Where_only_the_basket_takes_the_piece_a_tap_on_a_cell_is_told_so()
    {
        using Pupil pupil = new("9");
        while (LessonByMouse.Lesson!.GetStep() == 0)
        {
            pupil.Act();
        }
        pupil.Game.Until(static () => LessonByMouse.Lesson is { IsPointingToBasket: true } && InputController.Instance.InputEnabled, atMost: 10);
        pupil.Game.Seconds(1);
        GameBoard board = GameManager.Instance.GameBoard;
        RefusalNote note = Scene.Find<RefusalNote>()!;
        foreach (CellPoint cell in board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free))
        {
            pupil.Tap(cell);
            pupil.Game.Seconds(0.3);
            pupil.Picture();
            Assert.Equal((1, "This one goes into the basket."), (note.Group.Alpha, note.Text.Value));
            Assert.DoesNotContain(TutorialMessage.FindOpen()!.Speech, note.Text.Host.Rect!.WorldBox.Overlaps);
            pupil.Game.Seconds(3);
        }

        pupil.Act();
        pupil.Game.Seconds(1);
        Assert.Equal((2, true), (LessonByMouse.Lesson!.GetStep(), board.Storage!.GetContainedPiece() is not null));
    }

    /// <summary>A new player has nothing else to tap yet.</summary>
    [Fact]
    public void Tavins_first_words_go_at_a_tap_anywhere()
    {
        const int Welcome = 12;
        using Pupil pupil = new("4");
        pupil.Listen();
        TutorialBober words = TutorialBober.CreateAndShow();
        words.AddBuble(Welcome);
        pupil.Game.Until(() => words.CurrentDialogState == DialogState.Displayed);
        pupil.Game.Seconds(0.35);

        pupil.Tap(new CellPoint(2, 2));
        Assert.Equal(DialogState.Displayed, words.CurrentDialogState);
        pupil.Game.Seconds(2);

        Assert.False(words.Exists());
    }

    /// <summary>He has tapped for his next piece while the last ones merged, and then only sends Tavin away.</summary>
    [Fact]
    public void A_tap_that_ends_a_speech_is_not_told_where_to_tap()
    {
        using Pupil pupil = new("1");
        while (PlayedLevel.Board.CurrentStep < 2)
        {
            pupil.Act();
        }
        pupil.Tap(new CellPoint(2, 1));
        pupil.Game.Seconds(0.5);
        pupil.Tap(new CellPoint(2, 2));
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TutorialBober { CanvasGroup.Alpha: 1 });
        pupil.Game.Seconds(2);

        pupil.Tap(new CellPoint(2, 2));
        pupil.Game.Seconds(2);

        Assert.Equal((0, 0f), (DialogsController.Instance.GetCountDialogs(), Scene.Find<RefusalNote>()!.Group.Alpha));
    }

    /// <summary>Where he taps there will be a closed slot in a moment.</summary>
    [Fact]
    public void A_tap_that_ends_a_speech_asks_for_no_booster()
    {
        using Pupil pupil = new("6");
        while (DialogsController.Instance.GetLastDialog() is not TextBober)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(3);
        InventoryItem slot = GameManager.Instance.GameBoard.GetInventoryItems().OfType<InventoryItem>().Last(static one => one.IsBlocked);

        pupil.Tap(slot);
        pupil.Game.Seconds(3);

        Assert.Empty(DialogsController.Instance.GetDialogs<TextBober>());
        Assert.Empty(DialogsController.Instance.GetDialogs<DialogMessageBox>());
    }

    [Fact]
    public void A_slot_answers_as_soon_as_the_first_words_of_a_level_are_over()
    {
        using Pupil pupil = new("13");
        pupil.Act();
        pupil.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0);
        pupil.Game.Seconds(0.2);

        pupil.Tap(GameManager.Instance.GameBoard.GetInventoryItems().OfType<InventoryItem>().Last(static one => one.IsBlocked));
        pupil.Game.Seconds(1);
        Assert.Single(DialogsController.Instance.GetDialogs<DialogMessageBox>());
    }

    /// <summary>Whoever buys moves plays on without the lesson.</summary>
    [Theory]
    [InlineData("w4-12")]
    [InlineData("w7-4")]
    public void A_lesson_that_ends_with_the_game_says_nothing_more(string level)
    {
        using Pupil pupil = new(level);
        while (GameManager.Instance.GameBoard.CurrentStep == 0)
        {
            pupil.Act();
        }
        Assert.Null(TutorialMessage.FindOpen());
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Fail });
        pupil.Game.Seconds(5);

        Assert.Null(TutorialMessage.FindOpen());
        Assert.Equal(0, GameManager.Instance.GameBoard.GetLockedCellsCount());
    }
    /// <summary>The box opens while the last piece still floats, so its booster waits in the queue. The hand then no longer shows the cell of that piece.</summary>
    [Fact]
    public void A_lesson_notices_the_booster_that_had_to_wait_for_a_floating_piece()
    {
        using Pupil pupil = new("13");
        while (LessonByMouse.Lesson!.GetStep() < 4)
        {
            pupil.Act();
        }
        GameBoard board = GameManager.Instance.GameBoard;
        pupil.Game.Until(() => board.Respawn!.FloatsOver is not null, atMost: 5);
        board.OfferNext(PieceType.Helicopter, preserveQueue: true);
        while (Pupil.IsPieceFloating)
        {
            pupil.Act();
        }
        pupil.Game.Seconds(3);

        Assert.Equal((PieceType.Helicopter, 5), (board.Respawn!.GetContainedPieceType(), LessonByMouse.Lesson.GetStep()));
        Assert.Null(Scene.Find<TutorialHandController>());
    }
}

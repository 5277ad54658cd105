using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Tutorials;

public class FirstMoveTests
{
    /// <summary>No lesson falls silent because somebody has begun in his own way.</summary>
    /// <param name="speeches">
    /// What it says to everybody. Level 3 speaks when the first tent stands, the knight only of matches that are left, and whoever has won
    /// by the time the lightning comes hears nothing of it.
    /// </param>
    [Theory]
    [InlineData("1", 1)]
    [InlineData("2", 2)]
    [InlineData("3", 1)]
    [InlineData("5", 2)]
    [InlineData("6", 1)]
    [InlineData("7", 2)]
    [InlineData("9", 2)]
    [InlineData("12", 2)]
    [InlineData("13", 2)]
    [InlineData("14", 1)]
    [InlineData("15", 1)]
    [InlineData("17", 2)]
    [InlineData("21", 2)]
    [InlineData("23", 1)]
    [InlineData("27", 3)]
    [InlineData("34", 1)]
    [InlineData("w2-7", 1)]
    [InlineData("w2-15", 2)]
    [InlineData("w3-14", 2)]
    [InlineData("w4-12", 2)]
    [InlineData("w5-2", 1)]
    [InlineData("w5-10", 1)]
    [InlineData("w7-4", 2)]
    public void A_lesson_says_everything_wherever_the_first_piece_goes(string level, int speeches)
    {
        using Pupil pupil = new(level);
        foreach (CellPoint cell in WaitForFirstMove(pupil))
        {
            pupil.OpenAgain();
            WaitForFirstMove(pupil);
            pupil.Tap(cell);
            while (pupil.Heard.Count < speeches)
            {
                Assert.True(Pupil.IsLevelOn, $"after a first move to {cell} only this was said: {string.Join(" / ", pupil.Heard)}");
                pupil.Act();
            }
        }
    }

    /// <summary>Tavin speaks, or a present sends its crystal or its lightning, just when the next piece has got its cell. That goes there all the same.</summary>
    /// <param name="cells">Where the pieces go. The last one follows at once.</param>
    [Theory]
    [InlineData("3", "04 22 21 42", false)]
    [InlineData("3", "04 22 21 42", true)]
    [InlineData("5", "11 03", false)]
    [InlineData("5", "11 03", true)]
    [InlineData("7", "20 01", false)]
    [InlineData("7", "20 01", true)]
    public void Nothing_that_a_lesson_brings_takes_the_move_of_a_quick_hand(string level, string cells, bool isDragged)
    {
        using Pupil pupil = new(level);
        WaitForFirstMove(pupil);
        CellPoint[] moves = [.. cells.Split(' ').Select(static cell => new CellPoint(cell[0] - '0', cell[1] - '0'))];
        foreach (CellPoint cell in moves[..^2])
        {
            pupil.Tap(cell);
            pupil.Game.Seconds(3);
        }
        pupil.Tap(moves[^2]);
        pupil.Game.Seconds(0.3);
        if (isDragged)
        {
            pupil.Drag(moves[^1]);
        }
        else
        {
            pupil.Tap(moves[^1]);
        }
        pupil.Listen();
        while (DialogsController.Instance.GetLastDialog() is TextBober)
        {
            pupil.Act();
        }
        pupil.Listen();

        Assert.NotEqual(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(moves[^1]));
        Assert.Single(pupil.Heard);
    }

    /// <summary>Tavin is about to tell him that a tap is enough, and does so after it.</summary>
    [Fact]
    public void Who_goes_on_right_after_the_first_tent_lays_his_next_piece_before_anybody_speaks()
    {
        using Pupil pupil = BuildTent();
        pupil.Game.Seconds(0.3);

        pupil.Tap(new CellPoint(0, 1));
        pupil.Game.Until(static () => PlayedLevel.Board.GetPieceAtCell(new CellPoint(0, 1)) != PieceType.Free, atMost: 1.5);
        pupil.Listen();

        Assert.Single(pupil.Heard);
    }

    /// <summary>That is what Tavin has come to say.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.6)]
    public void Who_taps_a_free_cell_as_Tavin_comes_in_has_laid_his_next_piece_there(double after)
    {
        using Pupil pupil = BuildTent();
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober);
        pupil.Game.Seconds(after);

        pupil.Tap(new CellPoint(0, 1));
        pupil.Listen();
        Assert.Single(pupil.Heard);
        new Mouse(pupil.Game).Click(PlayedLevel.Find<TextBober>().TextBubble.Host.Position, "his words");
        pupil.Game.Seconds(2);

        Assert.Equal(PieceType.A1, PlayedLevel.Board.GetPieceAtCell(new CellPoint(0, 1)));
    }

    /// <summary>The first tap also ends his words.</summary>
    [Fact]
    public void Who_taps_two_cells_when_Tavin_has_told_him_to_lays_a_piece_on_each()
    {
        using Pupil pupil = BuildTent();
        pupil.Game.Until(static () => DialogsController.Instance.GetLastDialog() is TextBober { AllowClose: true });
        pupil.Game.Seconds(2);
        CellPoint[] cells = [new(0, 1), new(4, 3)];
        foreach (CellPoint cell in cells)
        {
            pupil.Tap(cell);
            pupil.Game.Seconds(0.4);
        }
        pupil.Game.Seconds(3);

        Assert.All(cells, static cell => Assert.NotEqual(PieceType.Free, PlayedLevel.Board.GetPieceAtCell(cell)));
    }

    /// <summary>It has floated, and is put down.</summary>
    private static Pupil BuildTent()
    {
        Pupil pupil = new("3");
        WaitForFirstMove(pupil);
        foreach (CellPoint cell in (CellPoint[])[new(2, 0), new(1, 0), new(2, 2)])
        {
            pupil.Tap(cell);
            pupil.Game.Seconds(2);
        }
        pupil.Tap(new CellPoint(2, 2));
        return pupil;
    }

    /// <summary>The lightning that a lesson speaks of may come to the stump while the player's next piece is still under way.</summary>
    [Theory]
    [InlineData("17")]
    [InlineData("21")]
    [InlineData("w4-12")]
    public void Nobody_who_lays_two_pieces_at_once_sends_a_speaker_away_unheard(string level)
    {
        using Pupil pupil = new(level);
        Random random = new(0);
        Dictionary<DialogBase, double> speeches = [];
        List<double> heard = [];
        EventDispatcher.Instance.AddListener<DialogChangedStateEvent>(changed =>
        {
            if (changed.Self is TutorialMessage { CurrentDialogState: DialogState.Began })
            {
                speeches.Add(changed.Self, Clock.RealTime);
            }
            else if (changed.Self.CurrentDialogState is DialogState.StartHideAnimation or DialogState.StartHideAnimationWaiting && speeches.Remove(changed.Self, out double began))
            {
                heard.Add(Clock.RealTime - began);
            }
        });
        for (int round = 0; round < 40 && Pupil.IsLevelOn; round++)
        {
            if (DialogsController.Instance.GetLastDialog() is not null || Scene.Find<TutorialHandController>() is { IsShown: true } || Pupil.IsPieceFloating)
            {
                pupil.Act();
            }
            List<CellPoint> free = PlayedLevel.Board.LogicProcessor.FindAllCellsWithType(PieceType.Free);
            for (int tap = 0; tap < 2 && free.Count > 0 && Pupil.IsLevelOn; tap++)
            {
                pupil.Tap(free[random.Next(free.Count)]);
                pupil.Game.Seconds(0.3);
            }
            pupil.Game.Seconds(random.NextDouble() * 2);
        }

        Assert.NotEmpty(heard);
        Assert.All(heard, static seconds => Assert.True(seconds > 1));
    }

    /// <summary>Whoever greets him goes first. Answers the cells that take his piece.</summary>
    private static List<CellPoint> WaitForFirstMove(Pupil pupil)
    {
        List<CellPoint> open;
        do
        {
            pupil.Listen();
            if (DialogsController.Instance.GetLastDialog() is TextBober or TutorialBober)
            {
                pupil.Act();
            }
            open = FindOpenCells(PlayedLevel.Board);
        }
        while (open.Count == 0);
        return open;
    }

    private static List<CellPoint> FindOpenCells(GameBoard board) =>
        board.Respawn is { IsTouchEnabled: true } next && next.GetContainedPiece() is { } piece && DialogsController.Instance.GetLastDialog() is null or TutorialMessage
            ? board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free).FindAll(cell => !board.IsCellLocked(cell) && board.Fits(piece, cell))
            : [];
}

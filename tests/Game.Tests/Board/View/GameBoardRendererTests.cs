namespace TavinWendle.Tests.Board;

public class GameBoardRendererTests
{
    /// <summary>Many pieces come in faster than few.</summary>
    [Theory]
    [InlineData("A1 A2 A3 A4 / A1 A2 A3 A4 / A1 A2 A3 A4 / A4 A3 A2 00", 1.55)]
    [InlineData("A1 A2 A3 A4 / A1 A2 A3 A4 / A1 A2 A3 A4 / A4 A3 A2 A1", 1.012)]
    public void Play_begins_when_the_last_piece_has_come_in(string cells, double seconds)
    {
        using ShownBoard board = new(new TestLevel { Cells = cells });
        bool isOver = false;
        EventDispatcher.Instance.AddListener<SpawnPiecesAnimationEnd>(_ => isOver = true);

        Assert.Equal(seconds, board.Game.Until(() => isOver), 0.02);
    }

    [Fact]
    public void Only_what_differs_from_the_rules_is_drawn_anew()
    {
        using ShownBoard board = new(new TestLevel { Cells = "A1 A2 B1 / 00 A4 00 / B3 00 00" });
        board.Seconds(3);
        GameBoardRenderer view = board.View;
        Piece acorn = view.GetPieceAt(new CellPoint(0, 2))!;
        Piece stone = view.GetPieceAt(new CellPoint(0, 0))!;
        board.Board.AddPieceToBoard(PieceType.A5, new CellPoint(1, 1));
        board.Board.RemovePieceFromBoard(new CellPoint(1, 2));

        view.SyncLogicAndView(false);
        view.SwapPieceOnBoard(new CellPoint(0, 0), PieceType.B2, true, 0);
        board.Seconds(1);

        Assert.Same(acorn, view.GetPieceAt(new CellPoint(0, 2)));
        Assert.Same(stone, view.GetPieceAt(new CellPoint(0, 0)));
        Assert.Equal("", board.Differences);
    }

    /// <summary>The player waits while a move has after-effects, and plays on as soon as the last of them begins.</summary>
    [Fact]
    public void Steps_are_shown_one_after_the_other()
    {
        using ShownBoard board = new(new TestLevel());
        board.Seconds(3);
        List<string> told = [];
        EventDispatcher.Instance.AddListener<GameboardAnimationsCompletedEvent>(e => told.Add($"left {e.AnimationsQueueCount}"));
        EventDispatcher.Instance.AddListener<ToggleRegionsForPieceEvent>(e => told.Add(e.Enabled ? "on" : "off"));
        for (int step = 0; step < 3; step++)
        {
            StepDef def = new() { IsSubStep = step > 0, StepIndex = step };
            board.View.AddAnimationToQueue(new Told($"{step}a", told), def);
            board.View.AddAnimationToQueue(new Told($"{step}b", told), def);
        }

        board.View.AnimateAll(true, null);
        board.Seconds(3);

        Assert.Equal("off 0a 0b 1a 1b left 2 2a 2b left 1 on left 0", string.Join(' ', told));
        Assert.DoesNotContain(typeof(GameBoardRenderer), InputController.Instance.InputBlockers);
    }

    [Fact]
    public void A_used_piece_looks_new()
    {
        using ShownBoard board = new(new TestLevel());
        Piece piece = Take();
        piece.Alpha = 0.3f;
        piece.SetSortingOrder(15);
        piece.SetSortingLayer("Dialogs");
        piece.SetDefaultOffset(new Vector3(0, 14, 0));
        piece.SpriteRendererGroup.SetCustomMaterial(Look.Swamp);
        piece.Host.Scale = new Vector3(0.2f);
        piece.Host.MoveTo(new Vector3(500), 5);

        PieceFactory.Instance.FastDestroy(piece);
        Piece again = Take();
        board.Seconds(1);

        Assert.Same(piece, again);
        SpriteRenderer picture = again.GetComponent<SpriteRenderer>()!;
        Assert.Equal((1f, 0, "Default", Look.Plain), (picture.Alpha, picture.Order, picture.Layer, picture.Look));
        Assert.Equal((Vector3.One, Vector3.Zero), (again.Host.Scale, again.Host.Position));
        Assert.Equal(Vector3.Zero, again.DefaultOffset);

        static Piece Take() => PieceFactory.Instance.FastInstantiate(PieceType.A3)!.GetComponent<Piece>()!;
    }

    private sealed class Told(string name, List<string> told) : GameBoardAnimation, IGameBoardAnimation
    {
        public void Animate(GameBoardRenderer context)
        {
            told.Add(name);
            Tweens.Sequence(context.AnimationId).Delay(0.5f).OnEnd(() => context.AnimationCompleted(this));
        }
    }
}

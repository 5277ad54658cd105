/*
 * Plays levels with chains, a blizzard, a sheriff, a black knight and a ghost on a board that is
 * shown, and takes pictures and films on the way. Each test lets the board run for three seconds,
 * plays its moves and then looks at the scene, the logic or the differences the board reports. Raw
 * XML items at the top add what TestLevel has no property for.
 */
using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

/// <summary>Those who make trouble, seen and played.</summary>
public class BossViewTests
{
    /// <summary>
    /// Met once two A2 have been built.
    /// </summary>
    private const string Goal = """<item name="missions"><item name="Build_A2" type="MissionValue" currentValue="0" targetValue="2" targetOperator="GreaterOrEqual" targetAction="Success" tags=""/></item>""";
    private const string Sheriff = """
        <item name="cellsKiller"><item name="remainingMovesWhenHighlight" value="1" type="Config.IntValue"/>
        <item name="countOfCellsToKill" value="2" type="Config.IntValue"/></item>
        """;

    private const string Hint = """
        <item name="fantomHint"><item name="attempts" value="0 3" type="Config.StringValue"/><item name="moves" value="10" type="Config.IntValue"/><item name="missions"><item name="Build" value="0" type="Config.IntValue"/></item></item>
        """;

    /// <summary>
    /// The goal is put inside the chain's own item, before its closing tag. Replace acts on every
    /// such tag, so this suits only an item without others nested in it.
    /// </summary>
    [Fact]
    public void Chains_fall_when_their_goal_is_met()
    {
        using ShownBoard board = new(new TestLevel
        {
            Cells = "00 00 00 00 00 / A1 00 A1 00 A1 / A1 00 00 00 A1 / 00 00 00 00 00",
            Field = On<ChainMasterSoul>(1, 0, "toPoint=3,1").Replace("</item>", Goal + "</item>"),
        });
        ShownBoard.KeepPiecesOnTheGround();
        board.Seconds(3);
        board.Picture("chains_0");
        // Each A1 completes a column of three, at x 0 and at x 4. That makes the two A2 the goal
        // asks for, so the chains must be gone afterwards.
        board.Play("A1@0,0 A1@4,0", "chains", 6.6);
        board.Seconds(3);
        Assert.Equal("", board.Differences);
        Assert.Empty(Scene.FindAll<ChainsGameBoardEntityView>());
    }

    [Fact]
    public void A_blizzard_freezes_pieces()
    {
        using ShownBoard board = new(new TestLevel
        {
            Cells = "00 00 A1 A2 00 / 00 00 00 00 A3 / A1 00 00 A2 A1 / A1 00 00 00 00",
            Field = On<BlizzardMasterSoul>(2, 0, "startStrength=4", "maxStrength=5"),
        });
        ShownBoard.KeepPiecesOnTheGround();
        board.Seconds(3);
        board.Picture("blizzard_0");
        // The last A1 lands beside those at 0,0 and 0,1. Freezing is left to the pictures; the
        // test itself only demands that no differences remain.
        board.Play("B3@0,3 B3@0,2 B3@1,3 A1@1,0", "blizzard", 4.5);
        board.Seconds(5);
        Assert.Equal("", board.Differences);
    }

    [Fact]
    public void The_sheriff_bombs_cells_away()
    {
        using ShownBoard board = new(new TestLevel { Cells = "00 00 00 00 / 00 A1 00 00 / 00 A2 00 00 / 00 00 00 00", Moves = 3, MovesAction = "None", More = Sheriff });
        board.Seconds(3);
        board.Play("B3@0,0 B3@3,0", "sheriff", 4.5);
        // The third of three moves, in a corner away from the other B3 so that nothing merges. It
        // uses up the moves and brings the offer.
        board.Drop(PieceType.B3, 0, 3);
        board.Seconds(3);
        board.Picture("sheriff_offer");
        // The attack is filmed only after the offer is refused, so the dialog must be open by now.
        Scene.Find<DialogUpSell>()!.OnClickNo();
        board.Film("sheriff_attack", 4.5, 0.3);
        board.Seconds(3);
        board.Picture("sheriff_end");
        Assert.Equal("", board.Differences);
        // Two walls, as countOfCellsToKill says.
        Assert.Equal(2, board.CellsWith(static type => type == PieceType.Wall).Count());
    }

    [Fact]
    public void The_black_knight_sets_pieces_on_fire()
    {
        using ShownBoard board = new(new TestLevel { Cells = "A1 A2 A1 A2 / 00 00 00 00 / 00 00 00 00 / 00 00 00 00", Goals = "Collect_SpecialBlackKnightArrow=3" });
        SceneObject building = Library.Current.Template("GameBoardBlackKnightArrow")!.Copy();
        building.Position = new Vector3(560, 760, 0);
        building.Scale = new Vector3(0.8f);
        board.Seconds(3);
        // With no delay and at most two pieces to burn, the single move below must leave exactly
        // two fires.
        building.GetComponent<BlackKnightController>()!.Init(new BlackKnightDef { delayBeforeAction = 0, maxCountOfPiecesToBurn = 2 }, building.GetComponent<BlackKnightView>());
        board.Play("B3@0,0", "knight", 6);
        Assert.Equal(2, Scene.FindAll<FirePieceBuff>().Count);
        IBlackKnightView view = building.GetComponent<BlackKnightView>()!;
        view.Damage();
        view.GetAngry();
        view.ShowStage(2);
        board.Film("knight_hit", 0.9, 0.3);
    }

    /// <summary>Whoever is asked to buy moves has seen what burns.</summary>
    [Fact]
    public void The_level_is_lost_when_the_black_knights_last_arrow_has_hit()
    {
        using ShownBoard board = new(new TestLevel { Cells = "A1 A2 A1 A2 / 00 00 00 00 / 00 00 00 00 / 00 00 00 00", Goals = "Collect_SpecialBlackKnightArrow=3", Moves = 1 });
        SceneObject building = Library.Current.Template("GameBoardBlackKnightArrow")!.Copy();
        // The building is made known to the game here, with the component added if the template
        // lacks it.
        GameManager.Instance.GameBoardBuilding = building.GetComponent<GameBoardBuilding>() ?? building.Add<GameBoardBuilding>();
        board.Seconds(3);
        building.GetComponent<BlackKnightController>()!.Init(new BlackKnightDef { delayBeforeAction = 0, maxCountOfPiecesToBurn = 2 }, building.GetComponent<BlackKnightView>());
        int burning = 0;
        // Counts the fires at the very moment the level is lost. If the event came too early, or
        // not at all, burning would not be 2.
        EventDispatcher.Instance.AddListener<LevelFailedEvent>(_ => burning = Scene.FindAll<FirePieceBuff>().Count);

        board.Play("B3@0,0", "knight_last", 8);

        Assert.Equal(2, burning);
    }

    [Fact]
    public void A_ghost_shows_where_a_crystal_would_help()
    {
        using ShownBoard board = new(new TestLevel { Cells = "A4 00 A4 00 / 00 00 00 00 / 00 00 00 00 / 00 00 00 00", First = "A1 A2 A1 A2", Moves = 9, More = Hint });
        ShownBoard.KeepPiecesOnTheGround();
        board.Seconds(3);
        board.Play("A1@3,0", "fantom", 3);
        FantomHintGameBoardEntityView view = Assert.Single(Scene.FindAll<FantomHintGameBoardEntityView>());
        Assert.True(view.Button.IsActive);

        // Whenever a piece is taken up and put back, the others go on leaning.
        Piece leaning = board.View.GetPieceAt(view.FantomHintData!.AffectedPoints[0])!;
        // The drag starts at three different moments, so that a piece caught at any of these
        // points of its movement has to take it up again.
        foreach (double secondsBeforeDrag in (double[])[0, 0.25, 0.5])
        {
            board.Seconds(secondsBeforeDrag);
            EventDispatcher.Instance.Raise(new PieceDragStartEvent());
            board.Seconds(0.6);
            EventDispatcher.Instance.Raise(new PieceDragCancelEvent());
            board.Seconds(2);
            // Two places 0.2 seconds apart must differ, which shows that the piece is still moving
            // two seconds after the drag was cancelled.
            Vector3 place = leaning.Host.LocalPosition;
            board.Seconds(0.2);
            Assert.NotEqual(place, leaning.Host.LocalPosition);
        }
        // Another move ends the hint, so its button must be off.
        board.Play("B3@0,0", "fantom_gone", 2);
        Assert.False(view.Button.IsActive);
        Assert.Equal("", board.Differences);
    }
}

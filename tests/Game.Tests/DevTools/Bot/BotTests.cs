using Automator;

namespace TavinWendle.Tests.DevTools;

public class BotTests
{
    private static Bot Bot => Bot.Instance;

    /// <summary>Each step: what happens, and the action at which the bot stands then.</summary>
    [Fact]
    public void Only_what_an_action_waits_for_leads_on()
    {
        using HeadlessGame game = new();
        Bot.Mode = BotMode.Playing;
        Bot.AddAction(new BotActionNop("begin"));
        Bot.AddAction(new BotActionWaitForEvent(typeof(SceneChangedEvent)));
        Bot.AddAction(new BotActionCreateAction(static () => Bot.WaitForEndMove = true));
        Bot.AddAction(new BotActionWait(100));
        Bot.AddAction(new BotActionNop("end"));
        Bot.Run(allowFastForward: false);
        Assert.Equal(1, Bot.CurrentActionIndex);
        Happen(new BotActionCompletedEvent(), 1);
        Happen(new SceneChangedEvent(), 3);
        Happen(new MoveMadeEvent { LevitationStarted = true }, 3);
        Happen(new LevitatePieceEvent(), 5);
        Happen(new BotActionCompletedEvent(), 5);
        Assert.StartsWith("Bot progress: 100.0% (5/5)", BotStatus.Text);
    }

    [Fact]
    public void Started_again_the_bot_goes_on_where_the_player_stands()
    {
        using BotOnMap map = new("20");
        map.Start();
        int marker = Bot.Actions.FindIndex(static action => action is BotActionNop { Tag: "20" });
        Assert.InRange(Bot.CurrentActionIndex, marker + 1, marker + 8);
    }

    [Fact]
    public void A_tap_of_the_bot_puts_the_piece_on_that_cell()
    {
        using BotOnMap map = new("5");
        Bot.Mode = BotMode.Playing;
        ScenesManager.Instance.LoadScene(Scenes.Game, new() { [GlobalParams.Level] = "4", [GlobalParams.Stage] = "1" });
        map.Game.Until(static () => Scene.Find<GameBoard>() is not null && InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0);
        map.Game.Seconds(3);
        GameBoard board = GameManager.Instance.GameBoard;
        CellPoint free = (from x in Enumerable.Range(0, 5) from y in Enumerable.Range(0, 5) select new CellPoint(x, y))
            .First(cell => board.GetPieceAtCell(cell) == PieceType.Free);
        Bot.AddAction(new BotActionPlacePieceToCell(free));
        Bot.Run(allowFastForward: false);
        map.Game.Until(static () => Bot.CurrentActionIndex == Bot.Actions.Count);
        Assert.NotEqual(PieceType.Free, board.GetPieceAtCell(free));
    }

    private static void Happen(GameEvent e, int expected)
    {
        EventDispatcher.Instance.Raise(e);
        Assert.Equal(expected, Bot.CurrentActionIndex);
    }
}

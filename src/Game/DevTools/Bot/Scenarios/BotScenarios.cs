using TavinWendle;

namespace Automator;

/// <summary>Where the bot is started.</summary>
public static class BotScenarios
{
    /// <summary>Plays the land on the screen from where the player stands to its end.</summary>
    public static void ExecuteScenarioCurrentWorld()
    {
        Prepare();
        MapTopPanelController.EnableDebugMenu();
        BotHelper.InitForCurrentWorld();
        Bot.Instance.Run(allowFastForward: true);
    }

    /// <summary>A small example: looks into the settings.</summary>
    public static void ExecuteScenarioSample()
    {
        Prepare();
        Bot bot = Bot.Instance;
        bot.AddAction(new BotActionTapButton("BtnSettings"));
        bot.AddAction(new BotActionWaitForDialogDisplayed(typeof(DialogSetting)));
        bot.AddAction(new BotActionCaptureScreenshot(""));
        bot.AddAction(new BotActionTapButton("ButtonClose"));
        bot.AddAction(new BotActionWaitForDialogClosed(typeof(DialogSetting)));
        Run();
    }

    private static void Prepare()
    {
        Bot.Instance.Mode = BotMode.Playing;
        Bot.Instance.Actions.Clear();
    }

    private static void Run()
    {
        if (ApplicationController.Instance is null)
        {
            throw new InvalidOperationException("Please run the game first!");
        }
        Bot.Instance.Run(allowFastForward: false);
    }
}

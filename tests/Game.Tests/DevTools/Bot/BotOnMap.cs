using Automator;

namespace TavinWendle.Tests.DevTools;

/// <summary>The whole game, without a window, on a map that a developer has opened to let the bot play it.</summary>
internal sealed class BotOnMap : IDisposable
{
    private const double LongestPause = 60;

    private readonly TestInstallation m_disk = new();

    public BotOnMap(string level)
    {
        Game = m_disk.Start();
        Screen.Resize(576, 1024);
        DeveloperSwitch.Remember(true);
        FirstScene.Open();
        LevelShortcut.OpenMapAfterStart(level);
        Game.Until(static () => MapController.Instance.Exists() && SceneTransition.Instanse is { Panel.Active: false });
    }

    public HeadlessGame Game { get; }

    private static bool IsDone => Bot.Instance.CurrentActionIndex >= Bot.Instance.Actions.Count;

    /// <summary>Presses the developer's button, and waits until the bot has heard the welcome out.</summary>
    public void Start()
    {
        Scene.Find<MapTopPanelController>()!.BtnBot!.GetComponent<Button>()!.Press();
        Game.Until(static () => Bot.Instance.Actions.Count > 0);
    }

    /// <summary>Looks on to the end.</summary>
    public void Play()
    {
        Start();
        int last = -1;
        double since = Clock.Time;
        while (!IsDone)
        {
            Game.Frame();
            if (Bot.Instance.CurrentActionIndex != last)
            {
                last = Bot.Instance.CurrentActionIndex;
                since = Clock.Time;
            }
            if (Clock.Time - since >= LongestPause)
            {
                Assert.Fail(Report());
            }
        }
    }

    public void Dispose()
    {
        Game.Dispose();
        m_disk.Dispose();
    }

    private static string Report()
    {
        Bot bot = Bot.Instance;
        int index = bot.CurrentActionIndex;
        return $"""
            {BotStatus.Text} behind {string.Join(", ", bot.Actions.Take(index).OfType<BotActionNop>().TakeLast(3).Select(static level => level.Tag))}
            next: {string.Join(", ", bot.Actions.Skip(index).Take(6).Select(static action => action.GetType().Name))}
            dialog: {DialogsController.Instance.GetLastDialog()?.GetType().Name}, bubbles: {string.Join(" | ", Scene.FindAll<DialogRebuild>().Select(static bubble => $"{bubble.Def.Mode} of {bubble.Def.Owner?.Name}: {bubble.Title.Value}"))}
            input: {InputController.Instance.InputEnabled}, closed: {MapController.GetFirstBlockedLevelId()}, last: {LevelsController.Instance.GetLastUnlockedLevelId()}
            {string.Join(' ', FsmController.Instance.FsmObjects.Select(static story => $"{story.CurrentState}"))}
            """;
    }
}

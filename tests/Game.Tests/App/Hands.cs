namespace TavinWendle.Tests;

/// <summary>People who click as people do. Whatever they click on, the same has to come of it as for a hand that holds still.</summary>
internal static class Hands
{
    private const double FrameOfSlowMachine = 1.0 / 12;

    public static (string Name, Action<HeadlessGame, Vector2> Click)[] Restless { get; } =
    [
        ("trembles", static (game, at) => Click(game, at, Habit.Trembling)),
        ("holds the button long on a slow machine", static (game, at) => Click(game, at, Habit.Long, FrameOfSlowMachine)),
        ("clicks twice", static (game, at) => ClickTwice(game, at, 0.1)),
        ("slowly clicks twice", static (game, at) => ClickTwice(game, at, 0.45)),
    ];

    /// <summary>All that clicks have led to so far, in words that can be compared.</summary>
    public static string Result
    {
        get
        {
            List<string> lines = [.. DialogsController.Instance.GetDialogs<DialogBase>().Select(static one => $"{one.GetType().Name} {one.CurrentDialogState}")];
            lines.AddRange(Scene.FindAll<Toggle>().Select(static one => $"{one.Host.Path} {one.IsOn}"));
            lines.AddRange(Enum.GetValues<CurrencyType>().Where(static one => CurrencyHelper.GetResourceAmount(one) != 0).Select(static one => $"{one} {CurrencyHelper.GetResourceAmount(one)}"));
            lines.AddRange([Localizator.Instance.CurrentLanguage, $"{DialogRebuild.Open?.Title.Value}", $"{Scene.Find<TaskBubble>()?.MessageLabel!.Value}"]);
            return string.Join('\n', lines);
        }
    }

    public static void ClickStill(HeadlessGame game, Vector2 at) => Click(game, at, Habit.Still);

    private static void ClickTwice(HeadlessGame game, Vector2 at, double pause)
    {
        Click(game, at, Habit.Usual);
        game.Seconds(pause);
        Click(game, at, Habit.Usual);
    }

    private static void Click(HeadlessGame game, Vector2 at, Habit habit, double frame = HeadlessGame.FrameLength)
    {
        PlayerHand.Habit = habit;
        new PlayerHand(game) { FrameLength = frame }.Click(at);
    }
}

/*
 * Draws the bot's progress on each frame, built afresh from its index and action list, so it keeps
 * no state.
 */
using System.Globalization;
using System.Text;
using TavinWendle;

namespace Automator;

/// <summary>Tells in the corner of the screen how far the bot has come.</summary>
public sealed class BotStatus : Component
{
    private const int PREV_ACTIONS_TO_PRINT = 0;
    private const int NEXT_ACTIONS_TO_PRINT = 0;

    /// <summary>What is written there now.</summary>
    public static string Text
    {
        get
        {
            Bot bot = Bot.Instance;
            int index = bot.CurrentActionIndex;
            int count = bot.Actions.Count;
            StringBuilder lines = new();
            // With both constants at 0 only the current action is listed. When all is done the
            // index equals the count, and no line is written.
            for (int i = Math.Max(index - PREV_ACTIONS_TO_PRINT, 0); i <= index + NEXT_ACTIONS_TO_PRINT && i < count; i++)
            {
                lines.Append(i == index ? "==> " : "").Append(bot.Actions[i]).Append('\n');
            }
            // Action 3 of 12 gives 25.0%. An empty list gives 0 instead of a division by zero.
            float percent = count == 0 ? 0 : (float)index / count * 100;
            return string.Create(CultureInfo.InvariantCulture, $"Bot progress: {percent:F1}% ({index}/{count})\n{lines}");
        }
    }

    protected override void OnFrame()
    {
        // Two percent of the screen's height, rounded down: 1080 gives 21.
        int height = (int)Screen.Size.Y * 2 / 100;
        Screen.DrawText(Text, new Rect(0, 0, Screen.Size.X, height), height, Color.White, Align.TopRight);
    }
}

/*
 * Moves the bot's index to the marker that fits the player's progress. Run calls FastForward after
 * setting the index to -1 and before the first NextAction, so the action behind the marker is the
 * first to be executed. The tag is the last unlocked level or, once the story has reached its
 * final state, the tag for a finished main line. In that second case leftover stages are marked as
 * completed first, and finding any stops the run.
 */
using TavinWendle;

namespace Automator;

// Where a scenario begins for a player who is already under way.
public sealed partial class Bot
{
    private const string LevelsLeft =
        "Бот обнаружил ситуацию, когда все квесты пройдены, но на карте остались непройденные уровни с квестовыми ресурсами или вообще без награды (только дефолтные монеты). Если это результат использования читов, то следует перезайти на сцену и запустить бота еще раз. Если нет - искать проблему. В любом случае, все найденные уровни уже помечены ботом как закомпличенные.";

    /// <summary>That of the map on the screen, else that of the player's last map.</summary>
    internal static MapInfo CurrentWorld => MapUtils.GetMapInfo(ScenesManager.Instance.CurrentScene) ?? MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!;

    private void FastForward()
    {
        // Inside a level nothing is skipped, and the scenario begins with its first action.
        if (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            return;
        }
        LevelsControllerEngine levels = LevelsController.Instance;
        FsmState end = CurrentWorld.FsmStateWhenStoryCompleted;
        string tag = levels.GetLastUnlockedLevelId();
        if (FsmController.Instance.GetStateOfObject(end.GetObjectName()) == end)
        {
            tag = MAIN_LINE_DONE_TAG;
            if (CompleteSkippedMainLineLevels())
            {
                StandardDialogsFactory.ShowError(LevelsLeft);
                // The exception leaves Run before NextAction, so no action begins.
                throw new InvalidOperationException("Force stop bot execution");
            }
        }
        // A player still on the first level needs no marker and starts at the top of the list.
        if (tag != levels.GetFirstLevelIndex)
        {
            GoToMarker(tag);
        }
    }

    /// <summary>Later markers of a level belong to its later stages.</summary>
    private void GoToMarker(string tag)
    {
        foreach (IBotAction action in Actions)
        {
            // Counts up from -1 in step with the list: a marker at place 7 leaves the index at 7,
            // and NextAction then executes action 8. If no marker matches, the index ends on the
            // last action and NextAction has nothing left to execute.
            m_currentActionIndex++;
            if (action is BotActionNop marker)
            {
                if (marker.Tag == tag)
                {
                    return;
                }
            }
        }
    }

    /// <summary>Stages that pay stones or the monument are played behind the story.</summary>
    private static bool CompleteSkippedMainLineLevels()
    {
        CurrencyType monument = CurrentWorld.SpecialBuildingCurrency;
        LevelsControllerEngine levels = LevelsController.Instance;
        bool isAnyMarked = false;
        for (LevelData? level = levels.GetFirstLevel();
            level is not null && LevelUtils.CompareLevelsPositions(level.Id, levels.GetLastLevelIndex, LevelComparsionResult.BeforeOrSame);
            level = level.Next)
        {
            for (int stage = 1; stage <= level.StagesCount; stage++)
            {
                // Stages already completed don't count as found, so a second pass after the
                // marking returns false unless others have turned up.
                if (levels.IsStageCompleted(level.Id, stage)
                    || levels.GetRewardForLevel(level.Id, stage).Exists(price => price.Currency == CurrencyType.SpecialStone || price.Currency == monument))
                {
                    continue;
                }
                levels.SetStageCompleted(level.Id, stage, 0);
                Log.Warning($"Bot: CompleteSkippedMainLineLevels: Complete level: {level.Id}_{stage}");
                isAnyMarked = true;
            }
        }
        return isAnyMarked;
    }
}

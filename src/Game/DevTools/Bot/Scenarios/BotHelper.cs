/*
 * Translates steps such as winning a level or closing a dialog into small bot actions of waiting,
 * tapping and taking screenshots. The methods run to their end at once and only append through
 * Add, so the state of the game they read themselves is that of the moment of queuing.
 * SpeedRunLevel joins the smaller steps into a whole level, from the wait for its unlocking to the
 * reward. The dialog steps share one pattern: wait until it is displayed, wait for input, tap,
 * then wait until it is closed.
 */
using TavinWendle;

namespace Automator;

/// <summary>What scenarios are made of: each adds its actions to the end of the bot's list.</summary>
public static partial class BotHelper
{
    private const string CloseButton = "ButtonClose";

    private enum RunType
    {
        Default = 0,
        Wait = 1,
        Tutorial = 2,
    }

    /// <summary>Wins one stage of a level, on the map where that will do, and takes what it pays.</summary>
    public static void SpeedRunLevel(string level, int stage)
    {
        // Only stage 1 can be a tutorial, so a later stage of a level listed in Tutorials still
        // counts as Default.
        RunType type = stage == 1 && TutorialController.Tutorials.ContainsKey(level) ? RunType.Tutorial : RunType.Default;
        Add(new BotActionNop(level));
        Add(new BotActionPrintToLog($"SpeedRunLevel: {level}"));
        Add(new BotActionWaitForLevelUnlocked(level, stage));
        Add(new BotActionWaitForSafeTime());
        Add(new BotActionCaptureScreenshot($"StartLevel_{level}"));
        // This is decided while queuing, not when the level is reached. Stage 1 of a tutorial or
        // of a level off the side roads is finished with a button on the map. Stage 1 of another
        // side level, or a word like 8/2, has to be opened and finished on the field.
        if (type == RunType.Tutorial || (stage == 1 && !LevelsController.Instance.Levels[level].IsSide))
        {
            Add(new BotActionWaitForInputEnabled());
            Add(new BotActionTapButton("BtnCompleteLevel"));
        }
        else
        {
            // The attempt is set to 0 ahead of the taps that open the level.
            SetSquenceAttemptForLevel(level, stage, 0);
            StartLevelInMap(level);
            CloseTargetStreak();
            Add(new BotActionCaptureScreenshot($"FieldOfLevel_{level}"));
            Add(new BotActionTapButton("CompleteLevelButton"));
        }
        ClaimReward();
        Add(new BotActionCaptureScreenshot($"AfterClaim_{level}"));
    }

    public static void StartLevelInMap(string level)
    {
        Add(new BotActionWaitForInputEnabled());
        Add(new BotActionTapButton($"Level ({level})/LevelButton"));
        Add(new BotActionWaitForDialogDisplayed(typeof(DialogLoadLevel)));
        Add(new BotActionTapButton("ButtonPlay"));
        Add(new BotActionWaitForDialogClosed(typeof(DialogLoadLevel)));
    }

    /// <summary>It closes by itself.</summary>
    public static void CloseTargetStreak()
    {
        // The wait for display must come first, since a wait for closing alone could be met before
        // the dialog had even opened.
        Add(new BotActionWaitForDialogDisplayed(typeof(DialogLevelTarget)));
        Add(new BotActionWaitForDialogClosed(typeof(DialogLevelTarget)));
        Add(new BotActionWaitForInputEnabled());
    }

    public static void ClaimReward()
    {
        // The reward is taken with OK, and the next step then waits until the map's story machine
        // has moved on.
        CloseDialogRebuildUsingOk();
        Add(new BotActionWaitForEvent(typeof(MapFsmNextStepCalledEvent)));
    }

    public static void CloseDialogRebuildUsingOk() => CloseDialogRebuild(DialogResult.Ok);

    public static void CloseDialogRebuildUsingCancel() => CloseDialogRebuild(DialogResult.Cancel);

    public static void CloseBoberMap(int pages)
    {
        Add(new BotActionWaitForDialogDisplayed(typeof(TextBober)));
        // Each page is closed on its own, while opening and final closing are awaited once. Two
        // pages give two screenshots and two closings.
        for (int page = 0; page < pages; page++)
        {
            Add(new BotActionWaitForInputEnabled());
            Add(new BotActionCaptureScreenshot("BoberMap"));
            Add(new BotActionCloseCurrentDialog());
        }
        Add(new BotActionWaitForDialogClosed(typeof(TextBober)));
        Add(new BotActionWaitForInputEnabled());
    }

    public static void CloseBoberGame()
    {
        CloseBoberMap(1);
        Add(new BotActionWaitForInputEnabled());
    }

    public static void CloseSharingDialog()
    {
        Add(new BotActionWaitForDialogDisplayed(typeof(DialogShare)));
        Add(new BotActionWait(1));
        Add(new BotActionWaitForInputEnabled());
        // The image is awaited before the screenshot, so that the picture is not taken ahead of
        // it.
        Add(new BotActionWaitForDialogShareImage());
        Add(new BotActionCaptureScreenshot("Sharing"));
        Close(typeof(DialogShare), CloseButton);
    }

    public static void ClaimTaskReward()
    {
        Add(new BotActionWaitForDialogDisplayed(typeof(DialogQuestReward)));
        Add(new BotActionWait(1));
        Add(new BotActionWaitForInputEnabled());
        // This button's name has its words the other way round from the CloseButton constant, so
        // the constant cannot be used here.
        Close(typeof(DialogQuestReward), "CloseButton");
    }

    public static void CloseMiniMap()
    {
        Add(new BotActionWaitForDialogDisplayed(typeof(DialogMiniMap)));
        Add(new BotActionWaitForInputEnabled());
        Add(new BotActionCaptureScreenshot("Minimap"));
        Close(typeof(DialogMiniMap), CloseButton);
    }

    public static void CloseAllLevelsCompletedDialog()
    {
        Add(new BotActionWaitForDialogDisplayed(typeof(DialogAllStageComplete)));
        Add(new BotActionWaitForInputEnabled());
        Close(typeof(DialogAllStageComplete), CloseButton);
    }

    public static void SetSquenceAttemptForLevel(string level, int stage, int attempt) =>
        Add(new BotActionSetAttemptForLevel(new LevelDef(level, stage), attempt));

    public static void SetFirstAttemptForLevel(string level, int stage) => SetSquenceAttemptForLevel(level, stage, 0);

    /// <summary>Builds the monument, part by part.</summary>
    public static void CastleAllClick()
    {
        // The scene is read when this method is called, and the controller must exist by then. A
        // maximum level of 3 queues nine actions, three for each part.
        for (int left = Scene.Find<SpecialBuildingController>()!.GetMaxBuildingLevel; left > 0; left--)
        {
            Add(new BotActionTapButton("BuildingElementPanel(Clone)/ButtonRebuild"));
            Add(new BotActionWaitForEvent(typeof(ScrollMapToTransformEvent)));
            Add(new BotActionWait(1));
        }
    }

    /// <summary>Mends each house once.</summary>
    public static void AllBuildingClick()
    {
        // Only the number of panels matters. Each tap goes to the same path, not to the panel of
        // that turn.
        foreach (BuildingPanel _ in Scene.FindAll<BuildingPanel>())
        {
            Add(new BotActionTapButton("BuildingPanel(Clone)/ButtonRebuild"));
            Add(new BotActionWait(1));
        }
    }

    private static void Add(IBotAction action) => Bot.Instance.AddAction(action);

    private static void CloseDialogRebuild(DialogResult result)
    {
        Add(new BotActionWaitForInputEnabled());
        Add(new BotActionCloseDialogRebuild(result));
    }

    /// <summary>
    /// Callers must have queued the wait for the dialog's display before this.
    /// </summary>
    private static void Close(Type dialog, string button)
    {
        Add(new BotActionTapButton(button));
        Add(new BotActionWaitForDialogClosed(dialog));
    }
}

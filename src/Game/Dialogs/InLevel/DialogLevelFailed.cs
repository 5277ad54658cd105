using System.Globalization;

namespace TavinWendle;

/// <summary>Ends a level without a win, or asks whether to leave it: back to the map, or once more.</summary>
public class DialogLevelFailed : DialogGeneric2
{
    private bool m_isNeedToReloadSceneOnClose;

    [Doc("Shows that a life is lost.")] public SceneObject? Icon { get; set; }
    [Doc("The line below the title.")] public Text? SecondTitle { get; set; }
    [Doc("How far the goals came, for whoever has lost.")] public SceneObject? Goals { get; set; }
    [Required, Doc("What it costs.")] public Text Message { get; set; } = null!;

    private static GameManager Course => GameManager.Instance;

    private static bool IsEventWorld => LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite);

    // Developers' levels cost nothing.
    private static bool IsFree => Course.CurrentLevel!.Id == "0";

    private static bool MayLeave => !Course.IsOver && !Course.IsVeryFirst;

    /// <summary>The very first level can't be left, nor one that is over: its end leads on by itself.</summary>
    public static void CreateAndShow(bool isExit)
    {
        if (isExit && !MayLeave)
        {
            return;
        }
        if (IsEventWorld)
        {
            DialogLevelFailedInfiniteGame.CreateAndShow(isExit);
            return;
        }
        DialogLevelFailed dialog = CreateCanvasAndCreateDialog("Dialogs/DialogLevelFailed").Find<DialogLevelFailed>()!;
        dialog.IgnoreTapBeside = !isExit;
        dialog.Goals?.Active = !isExit;
        string kind = isExit ? "exitToMap" : "levelFailed";
        dialog.AddTitle(Translate($"{kind}.dialog.title"))
            .SetSecondTitle(Translate($"{kind}.dialog.secondTitle"))
            .SetMessage(FindMessage(isExit))
            .EnableIcon(Course.Moves != 0 && !LifeController.Instance.IsInfiniteLivesActive)
            .AddButton(new DialogButtonDef { Text = Translate("exitToMap.dialog.mapBtn") }, () => dialog.GoToMap(isExit))
            .AddButton(new DialogButtonDef { Text = Translate("common.btn.restart"), ButtonType = DialogButtonType.Blue }, () => dialog.Restart(isExit));
        if (isExit)
        {
            // No answer may lie where the player has just tapped: both give the level up.
            dialog.GetComponent<LargerInWideWindow>()?.MainButton = null;
            dialog.Hear<GameOverEvent>(_ => dialog.CloseDialog());
        }
        else
        {
            GameSoundManager.PlayLevelLost();
            dialog.AddCallbackOnCloseButton(() => dialog.GoToMap(false)).SetCallbackOnEvent(DialogState.EndHideAnimation, FailedOnCancelClick);
        }
    }

    public DialogLevelFailed SetSecondTitle(string text)
    {
        SecondTitle?.Value = text;
        return this;
    }

    public DialogLevelFailed SetMessage(string text)
    {
        Message.Value = text;
        return this;
    }

    public DialogLevelFailed EnableIcon(bool isEnabled)
    {
        Icon?.Active = isEnabled;
        return this;
    }

    public static void ExitOnOkClick()
    {
        GiveBackUnusedLife();
        SignalpostEvents.SendLevelQuit();
        Course.ReturnToMapAfterLevelFailOrCancel();
    }

    public static void FailedOnCancelClick() => Course.ReturnToMapAfterLevelFailOrCancel();

    /// <summary>Pays for another try. Without lives the shop opens in its place; false if that is closed too.</summary>
    public bool CheckNeedRefill(bool isMapLoad)
    {
        if (!IsEventWorld)
        {
            GiveBackUnusedLife();
            if (!IsFree && LifeController.Instance.CurrentLivesCount < 1)
            {
                return DialogShop.CreateAndShow(ShopType.Life, isMapLoad) is not null;
            }
            if (!IsFree)
            {
                LifeController.Instance.ConsumeLockedLife();
            }
        }
        m_isNeedToReloadSceneOnClose = true;
        return true;
    }

    public static void UpdateTasksAndSendAnalyticsEvents(bool isAbandon)
    {
        TaskService.Current?.ResetTask("CompleteLevelsRow");
        Course.IsAbandonLevel = isAbandon;
        if (!IsEventWorld)
        {
            AnalyticsEvents.SendLevelFailed(Course.CurrentLevel, Course.CurrentStage);
            AnalyticsEvents.SendPiggyLevelComplete(false);
        }
        AnalyticsEvents.SendTapDragEvent(Course.CurrentLevel, Course.CurrentStage, false);
    }

    protected override void CompleteEndHideAnimationCallback()
    {
        if (m_isNeedToReloadSceneOnClose)
        {
            // The new try takes its heart when it begins. Who leaves before that has lost one for the old try.
            ScenesManager.Instance.ReloadCurrentScene(IsFree ? null : LifeController.Instance.LockLife);
        }
        base.CompleteEndHideAnimationCallback();
    }

    private void GoToMap(bool isExit)
    {
        UpdateTasksAndSendAnalyticsEvents(isExit);
        if (isExit)
        {
            ExitOnOkClick();
        }
    }

    private void Restart(bool isExit)
    {
        Course.IsRestartLevel = true;
        UpdateTasksAndSendAnalyticsEvents(isExit);
        // A lost board can't be played on: when nothing leads back to it, the way to the map stays.
        if (CheckNeedRefill(!isExit) && !isExit)
        {
            RemoveAllCallbackAnEvent(DialogState.EndHideAnimation);
        }
        // The window has just said that the last level still saves the piggy.
        if (PiggyService.Current is { } piggy && !piggy.IsLastPiggyLevel())
        {
            piggy.CheckStates();
        }
    }

    /// <summary>Whoever has not made a move has lost nothing, however he leaves. While a level loads, the moves are still those of another.</summary>
    public static void GiveBackUnusedLife()
    {
        if (Course.Moves == 0 || !Course.GameBoard.Exists())
        {
            LifeController.Instance.UnlockLife();
        }
    }

    private static string FindMessage(bool isExit)
    {
        if (isExit)
        {
            bool isFree = Course.Moves == 0 || LifeController.Instance.IsInfiniteLivesActive;
            return Translate(isFree ? "exitToMap.dialog.messageFree" : "exitToMap.dialog.messageFine");
        }
        string key = LifeController.Instance.CurrentLivesCount < 1 ? "levelFailed.dialog.messageFormatOutOfLives" : "levelFailed.dialog.messageFormatRestart";
        return string.Format(CultureInfo.InvariantCulture, Translate(key), LevelUtils.GetUserFriendlyLevelName(Course.CurrentLevel!.Id, Course.CurrentStage));
    }
}

/*
 * Serves both a lost board and the wish to leave with one dialog. IsExit chooses between the
 * restart and resume buttons, and CreateAndShow picks the message and sets the callbacks. After
 * hiding, FailedOnCancelClick is called only if IsExit is false by then. ToMapButtonEvent and
 * Restart settle that before they close: the first clears m_isExit, the second removes the
 * callback after a loss.
 */
namespace TavinWendle;

/// <summary>The board of the event is full, or the player wants to leave it: a new board, the map, or back to play.</summary>
public sealed class DialogLevelFailedInfiniteGame : DialogLevelFailed
{
    /// <summary>
    /// Read again after hiding, so it decides what follows the dialog as well as which button is
    /// seen.
    /// </summary>
    private bool m_isExit;

    [Required, Doc("The words of the button that leads to the map.")] public Text SaveBtnText { get; set; } = null!;
    [Required, Doc("Begins the board anew. Seen after a loss.")] public SceneObject RestartBtn { get; set; } = null!;
    [Required, Doc("Leads back to the board. Seen when leaving.")] public SceneObject ResumeBtn { get; set; } = null!;

    /// <summary>The player wants to leave; otherwise the level is lost.</summary>
    public bool IsExit
    {
        get => m_isExit;
        set
        {
            m_isExit = value;
            RestartBtn.Active = !value;
            ResumeBtn.Active = value;
        }
    }

    public static new DialogLevelFailedInfiniteGame CreateAndShow(bool isExit)
    {
        // A tap beside the dialog is ignored after a loss, but not when the player only thinks of
        // leaving.
        DialogLevelFailedInfiniteGame dialog =
            CreateCanvasAndCreateDialog("Dialogs/DialogLevelFailedInfiniteGame").Find<DialogLevelFailedInfiniteGame>()!;
        (dialog.IsExit, dialog.IgnoreTapBeside) = (isExit, !isExit);
        dialog.AddTitle(Translate("exitEvent.dialog.title"))
            .SetMessage(Translate(isExit ? "exitEvent.dialog.message" : "exitEvent.dialog.message.restart"))
            .AddCallbackOnCloseButton(() =>
            {
                // Uses the value from creation: closing after a loss reports the level as failed,
                // closing while leaving reports nothing.
                if (!isExit)
                {
                    UpdateTasksAndSendAnalyticsEvents(false);
                }
            })
            .SetCallbackOnEvent(DialogState.EndHideAnimation, () =>
            {
                // Reads the property when it runs, not the argument, so that ToMapButtonEvent can
                // still change the outcome.
                if (!dialog.IsExit)
                {
                    FailedOnCancelClick();
                }
            });
        return dialog;
    }

    /// <summary>Asks first: the board is lost with it.</summary>
    public void RestartButtonEvent()
    {
        GameSoundManager.PlayButtonClickEffect();
        StandardDialogsFactory.ShowWithTitleMessageAndButton(
                Translate("exitEvent.restart.title"), Translate("exitEvent.restart.message"), Translate("common.btn.restart"), isShowCloseButton: true, Restart)
            .AddButton(new DialogButtonDef { Text = Translate("common.btn.cancel"), ButtonType = DialogButtonType.Blue });
    }

    public void ToMapButtonEvent()
    {
        GameSoundManager.PlayButtonClickEffect();
        // Must come before the field is cleared, or leaving would be reported like a loss. The
        // field is set directly because the property would swap the buttons.
        UpdateTasksAndSendAnalyticsEvents(IsExit);
        // What follows the dialog goes by this; its buttons stay as they are while it leaves.
        m_isExit = false;
        CloseDialog();
    }

    public override string CreateDialogNameForAnalytics(int startIndex, string dName) => "dlg_level_failed_infinite_game";

    protected override void OnStarted()
    {
        base.OnStarted();
        SaveBtnText.Value = Translate("levelFailed.dialog.save").Replace("{and}", "&", StringComparison.Ordinal);
    }

    private void Restart()
    {
        // After a loss the callback would call FailedOnCancelClick, which must not follow a
        // restart. When leaving, IsExit stays true and the callback does nothing, so it may
        // remain.
        if (!IsExit)
        {
            RemoveAllCallbackAnEvent(DialogState.EndHideAnimation);
        }
        GameManager.Instance.IsRestartLevel = true;
        UpdateTasksAndSendAnalyticsEvents(IsExit);
        CheckNeedRefill(!IsExit);
        // Without an active event there is no stage to begin anew, and the dialog just closes.
        if (SpecialEventsUtils.GetDataForActiveEvent() is { Uid: var uid })
        {
            SpecialEventsUtils.RestartCurrentStage(uid);
        }
        CloseDialog();
    }
}

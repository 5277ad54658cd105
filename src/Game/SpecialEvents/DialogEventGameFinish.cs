/*
 * Shows how far the player came in an ended event, then claims the event's result once the dialog
 * has finished hiding. Init must follow CreateAndShow, since it both fills the views and registers
 * that claim. The button only closes the dialog, and the claim hangs on the end of hiding.
 */
using System.Globalization;

namespace TavinWendle;

/// <summary>The time is up before everything was built: how far the player came.</summary>
public sealed class DialogEventGameFinish : DialogGeneric2
{
    [Required, Doc("What became of it.")] public Text EventResultMessageLabel { get; set; } = null!;
    [Required, Doc("Says which event is over.")] public Text EventResultTitleLabel { get; set; } = null!;
    [Required, Doc("What stands.")] public UISpecialEventObjectView EventObject { get; set; } = null!;

    public static DialogEventGameFinish CreateAndShow() =>
        CreateCanvasAndCreateDialog("Dialogs/DIalogsEventGame/DialogEventGameFinish").Find<DialogEventGameFinish>()!;

    public DialogEventGameFinish Init(SpecialEventData? specialEventData)
    {
        if (specialEventData is not { Uid: var uid })
        {
            return this;
        }
        EventResultMessageLabel.Value = SpecialEventsUtils.GetText(specialEventData, "dialog.eventgame.finish.part.message");
        EventResultTitleLabel.Value = FindTitle(specialEventData);
        // A current stage past the last one is cut to the last: with a maximum of 4, stage 5 is
        // drawn as 4.
        EventObject.LoadEventObject(uid, Math.Min(SpecialEventsUtils.GetCurrentStage(uid), SpecialEventsUtils.GetMaxStage(uid)), -1, isDisabled: false);
        // Claims without adding any reward, unlike ApplyReward in DialogEventGameFinishFull.
        SetCallbackOnEvent(DialogState.EndHideAnimation, () => SpecialEventsUtils.ClaimResultReward(uid));
        return this;
    }

    public void GoToEvent() => OnCloseDialog();

    /// <summary>Both ends say it: "The ice floe" is over.</summary>
    internal static string FindTitle(SpecialEventData specialEventData) => string.Format(CultureInfo.InvariantCulture,
        Translate("dialog.eventgame.finish.part.title"), $"\"{SpecialEventsUtils.GetText(specialEventData, "event.name.event.game.title")}\"");
}

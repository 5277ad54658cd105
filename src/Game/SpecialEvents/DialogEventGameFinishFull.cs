/*
 * Shows a finished event with the first of its rewards and pays them when the button is pressed.
 * Init keeps the event that ApplyReward needs later; GoToEvent starts the closing and then pays.
 * What prevents a second payment is the claimed mark held by SpecialEventsUtils, not a field of
 * the dialog.
 */
namespace TavinWendle;

/// <summary>Everything is built, and the event pays its reward: once, however often the button is hit.</summary>
public sealed class DialogEventGameFinishFull : DialogGeneric2
{
    private SpecialEventData? m_activeSpecialEventData;

    [Required, Doc("Praise.")] public Text EventResultMessageLabel { get; set; } = null!;
    [Required, Doc("Says which event is over.")] public Text EventResultTitleLabel { get; set; } = null!;
    [Required, Doc("The first of the rewards: a picture and an amount.")] public SceneObject PriceItem { get; set; } = null!;

    public static DialogEventGameFinishFull CreateAndShow() =>
        CreateCanvasAndCreateDialog("Dialogs/DIalogsEventGame/DialogEventGameFinishFull").Find<DialogEventGameFinishFull>()!;

    public DialogEventGameFinishFull Init(SpecialEventData? specialEventData)
    {
        if (specialEventData is null)
        {
            return this;
        }
        m_activeSpecialEventData = specialEventData;
        EventResultMessageLabel.Value = SpecialEventsUtils.GetText(specialEventData, "dialog.eventgame.finish.full.message");
        EventResultTitleLabel.Value = DialogEventGameFinish.FindTitle(specialEventData);
        RewardCards.Show(PriceItem, specialEventData.Rewards);
        return this;
    }

    public void GoToEvent()
    {
        OnCloseDialog();
        ApplyReward();
    }

    public void ApplyReward()
    {
        // Nothing is paid without Init, after a claim, or when the uid no longer finds any data.
        // The rewards come from the data looked up here, not from the instance kept by Init.
        if (m_activeSpecialEventData is not { Uid: var uid } || SpecialEventsUtils.IsSpecialEventClaimedResultReward(uid)
            || SpecialEventsUtils.GetDataForEvent(uid) is not { } data)
        {
            return;
        }
        // Marked before paying, so that another call stops at the check above.
        SpecialEventsUtils.ClaimResultReward(uid);
        CurrencyHelper.AddRewardWithDefaultAnimation(data.Rewards, null, "dlg_eventgame_finish");
        Config.UserManager.ForceSave();
    }
}

namespace TavinWendle;

/// <summary>Tells once that an event has begun. Its green button leads on to the event's opening; who closes it finds the event on his map.</summary>
public sealed class DialogEventGameStart : DialogGeneric2
{
    private bool m_leadsOn;

    [Required, Doc("What has happened.")] public Text EventIntroMessageLabel { get; set; } = null!;
    [Required, Doc("What is to be done.")] public Text EventIntroMessage2Label { get; set; } = null!;
    [Required, Doc("The name of the event.")] public Text EventIntroTitleLabel { get; set; } = null!;

    public static DialogEventGameStart CreateAndShow() =>
        CreateCanvasAndCreateDialog("Dialogs/DIalogsEventGame/DialogEventGameStart").Find<DialogEventGameStart>()!;

    public DialogEventGameStart Init(SpecialEventData? specialEventData)
    {
        if (specialEventData is null)
        {
            return this;
        }
        EventIntroMessageLabel.Value = SpecialEventsUtils.GetText(specialEventData, "dialog.eventgame.start.message");
        EventIntroMessage2Label.Value = SpecialEventsUtils.GetText(specialEventData, "dialog.eventgame.start.message2");
        EventIntroTitleLabel.Value = SpecialEventsUtils.GetText(specialEventData, "event.name.event.game.title");
        SetCallbackOnEvent(DialogState.EndHideAnimation, () =>
        {
            SpecialEventsUtils.EnterToSpecialEvent(specialEventData);
            if (m_leadsOn)
            {
                DialogEventGameIntro.CreateAndShow().Init(specialEventData);
            }
            else
            {
                SpecialEventButtonViewController.CreateOrFind()?.TryToShow(isAnimate: true);
            }
        });
        return this;
    }

    public void GoToEvent()
    {
        m_leadsOn = true;
        OnCloseDialog();
    }
}

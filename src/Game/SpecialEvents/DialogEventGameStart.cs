/*
 * Announces an event and leads into its opening. Init sets the texts, points the arrow at the
 * button and registers what comes after hiding: the event is entered and DialogEventGameIntro is
 * shown. The button itself only closes the dialog, so the way onward depends on Init having been
 * given an event.
 */
namespace TavinWendle;

/// <summary>Tells once that an event has begun. Whichever way the player closes it, the event's opening follows.</summary>
public sealed class DialogEventGameStart : DialogGeneric2
{
    private static readonly Vector3 s_belowButton = new(0, -10, 0);

    [Required, Doc("What has happened.")] public Text EventIntroMessageLabel { get; set; } = null!;
    [Required, Doc("What is to be done.")] public Text EventIntroMessage2Label { get; set; } = null!;
    [Required, Doc("The name of the event.")] public Text EventIntroTitleLabel { get; set; } = null!;
    [Required, Doc("Points at the button.")] public TutorialArrow TutorialArrow { get; set; } = null!;
    [Required, Doc("Leads on.")] public SceneObject GoToEventButton { get; set; } = null!;

    public static DialogEventGameStart CreateAndShow() =>
        CreateCanvasAndCreateDialog("Dialogs/DIalogsEventGame/DialogEventGameStart").Find<DialogEventGameStart>()!;

    public DialogEventGameStart Init(SpecialEventData? specialEventData)
    {
        // Without an event the texts stay as they are and no callback is set, so closing leads
        // nowhere.
        if (specialEventData is null)
        {
            return this;
        }
        EventIntroMessageLabel.Value = SpecialEventsUtils.GetText(specialEventData, "dialog.eventgame.start.message");
        EventIntroMessage2Label.Value = SpecialEventsUtils.GetText(specialEventData, "dialog.eventgame.start.message2");
        EventIntroTitleLabel.Value = SpecialEventsUtils.GetText(specialEventData, "event.name.event.game.title");
        TutorialArrow.Init(Direction.Up, GoToEventButton, s_belowButton);
        SetCallbackOnEvent(DialogState.EndHideAnimation, () =>
        {
            // Entered before the opening is created, so that the opening and the level dialog
            // after it already run within the event.
            SpecialEventsUtils.EnterToSpecialEvent(specialEventData);
            DialogEventGameIntro.CreateAndShow().Init(specialEventData);
        });
        return this;
    }

    public void GoToEvent() => OnCloseDialog();
}

/*
 * Gives the rows of the event's shops their common frame: two buttons, the texts around them and
 * the way back to the map. A derived row writes its texts in Decoration and then calls the base,
 * and it decides in OnOkClick what going on means. OnCancelClick closes the shop and loads the
 * current map scene.
 */
namespace TavinWendle;

/// <summary>What the rows of the event's shops share: two answers, of which one leaves for the map.</summary>
public abstract class DialogShopEventRow : DialogShopScrollItemBase
{
    [Required, Doc("What has run out.")] public Text SecondTitle { get; set; } = null!;
    [Required, Doc("What helps.")] public Text Message1 { get; set; } = null!;
    [Required, Doc("What it costs.")] public Text Message3 { get; set; } = null!;
    [Required, Doc("The words of the button that leaves.")] public Text BtnCancelLabel { get; set; } = null!;
    [Required, Doc("The words of the button that goes on.")] public Text BtnOkLabel { get; set; } = null!;
    [Required, Doc("Leaves.")] public Button BtnCancel { get; set; } = null!;
    [Required, Doc("Goes on.")] public Button BtnOk { get; set; } = null!;

    protected static SpecialEventData? ActiveSpecialEvent => SpecialEventsUtils.GetDataForActiveEvent();

    public abstract void OnOkClick();

    public override void Decoration()
    {
        // The labels are handed over with the words they have now, so a derived row must set both
        // before it calls this base.
        DialogGeneric2.EvenLetters([BtnCancelLabel, BtnOkLabel]);
        base.Decoration();
    }

    public void OnCancelClick()
    {
        if (!IsButtonLock)
        {
            CloseAnd(Type, LoadMap);
            OnClick();
        }
    }

    /// <summary>Whoever leaves says so with a button.</summary>
    protected override void OnStarted() => Host.FindParent<DialogShop>()!.IgnoreBackKey = true;

    protected static void LoadMap() => ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene());
}

namespace TavinWendle;

/// <summary>Asks whether to put the player's own crystal where the hint shows.</summary>
public partial class DialogUsePhantom
{
    public static DialogUsePhantom CreateAndShow() => new();

    public void SetButtonAction(Action onUse) => StandardDialogsFactory.ShowWithTitleMessageAndButton(
        Localizator.Instance.Get("dialog.shop.fantom.title"), Localizator.Instance.Get("dialog.usePhantom.message"),
        Localizator.Instance.Get("dialog.usePhantom.use"), true, onUse);
}

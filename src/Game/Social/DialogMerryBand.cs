namespace TavinWendle;

/// <summary>The player's friends: their band, and the mail that they send.</summary>
public sealed class DialogMerryBand
{
    public static void CreateAndShow(bool isMailbox) => StandardDialogsFactory.ShowWithTitleMessageAndOk(
        Localizator.Instance.Get("merryBand.dialog.empty.message1"), Localizator.Instance.Get("merryBand.dialog.empty.message2"));
}

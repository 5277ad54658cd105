namespace TavinWendle;

/// <summary>Asks whether to use a booster that the player has.</summary>
public partial class DialogUsePhantom
{
    public static DialogUsePhantom CreateAndShow() => new();

    public void SetButtonAction(Action onUse) => onUse();
}

namespace TavinWendle;

/// <summary>A lock of the player's input that ends with its holder.</summary>
public static class InputHolding
{
    /// <summary>Nothing can be tapped until the answer is disposed or the component is destroyed.</summary>
    public static IDisposable HoldInput(this Component who)
    {
        InputController.Instance.ToggleInput(false, who);
        return who.UntilGone(() => InputController.Instance.ToggleInput(true, who));
    }
}

namespace TavinWendle;

/// <summary>A window still leaves the green button, and the player presses that. He has read it before; should it say something else by then, he reads it anew.</summary>
internal sealed class TapOnWayOn(PlayNextButton button) : EarlyTap
{
    private readonly string m_word = button.Label.Value;

    /// <summary>The level that he has tapped before still opens, once nobody speaks any more.</summary>
    public override void Keep()
    {
        Next = Waiting is TapOnBusyMap { IsWayOn: true } level ? level : null;
        base.Keep();
    }

    protected override TapAnswer Answer()
    {
        if (IsDrag || !button.Exists() || button.Label.Value != m_word)
        {
            return TapAnswer.Taken;
        }
        if (DialogsController.Instance.GetLastDialog() is { } window)
        {
            return window.IsOnWayOut ? TapAnswer.Wait : TapAnswer.Taken;
        }
        Button green = button.GetComponent<Button>()!;
        // As long as the finger is down, the button asks what could be read when that came.
        if (!button.IsShown || !green.CanBeUsed || Input.Touches.Count > 0)
        {
            return TapAnswer.NotYet;
        }
        green.Press();
        return TapAnswer.Taken;
    }
}

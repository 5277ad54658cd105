namespace TavinWendle;

/// <summary>
/// What lies below a window that goes away is still dark and takes no tap. Whoever taps it means it, and it answers as soon as it is free.
/// Once more at the same place is only impatience.
/// </summary>
internal static class TapOnWindowBelow
{
    private const float WidthOfFinger = 40;

    private static DialogBase? Top => DialogsController.Instance.GetLastDialog();

    /// <param name="leaving">The window that goes away.</param>
    /// <param name="below">The one below it; without one, the scene.</param>
    public static IEnumerable<Wait> PassOn(DialogBase leaving, DialogBase? below)
    {
        Vector3 closedAt = Camera.Main.ToWorld(Pointing.Record.Position);
        Vector2? tap = null;
        while (IsDark() || Input.Touches.Count > 0)
        {
            if (IsDark() && Input.Touches is [{ Phase: TouchPhase.Began } touch, ..]
                && Vector3.Distance(Camera.Main.ToWorld(touch.Position), closedAt) > WidthOfFinger)
            {
                tap = touch.Position;
            }
            yield return Wait.Frame;
        }
        if (tap is { } pixel && Top == below && InputController.Instance.InputEnabled)
        {
            Pointing.PressAt(pixel);
        }

        bool IsDark() => Top == leaving || DialogsController.Instance.IsBrightening;
    }
}

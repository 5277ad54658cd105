namespace TavinWendle;

/// <summary>
/// Whoever taps a speaker away often means something behind him: a lit cell, a slot, a button. It is tapped too as soon as it can be used,
/// unless the view has moved or something new asks to be read first.
/// </summary>
internal static class TapPastSpeaker
{
    /// <summary>By then, whatever the speech leads to has begun.</summary>
    private const double SecondsToGoOn = 0.35;
    private const double LongestWait = 0.6;

    private static bool IsAnybodySpeaking => DialogsController.Instance.GetCountDialogs() > 0 || DialogRebuild.IsAnyDialogRebuildDisplayed;

    private static (Vector3 Place, Vector2 Size) View => (Camera.Main.Host.Position, Camera.Main.ViewSize);

    /// <summary>For the tap that closes a speech. One on the speaker himself, or on his words, means nothing else.</summary>
    public static void Keep(Component speech, params UiRect?[] speaker)
    {
        if (Input.Touches is [var tap, ..] && !Array.Exists(speaker, part => part is not null && IsOver(part, tap.Position)))
        {
            Camera.Main.Perform(Pass(tap.Position, speech));
        }
    }

    private static IEnumerable<Wait> Pass(Vector2 pixel, Component speech)
    {
        (Vector3, Vector2) view = View;
        yield return Wait.Until(() => !(speech.Exists() && speech.IsActive) && !DialogsController.Instance.IsBrightening && Input.Touches.Count == 0);
        double end = Clock.Time + LongestWait;
        while (Clock.Time < end && view == View && !IsAnybodySpeaking)
        {
            if (InputController.Instance.InputEnabled && IsTaken(pixel, hasGoneOn: end - Clock.Time <= LongestWait - SecondsToGoOn))
            {
                yield break;
            }
            yield return Wait.Frame;
        }
    }

    private static bool IsTaken(Vector2 pixel, bool hasGoneOn)
    {
        if (Pointing.At(pixel) is { } above)
        {
            if (hasGoneOn)
            {
                above.Host.FindParent<Button>()?.Press();
            }
            return hasGoneOn;
        }
        Vector3 at = Camera.Main.ToWorld(pixel);
        SceneObject? thing = TouchArea.At(at.AsVector2())?.Host;
        if (thing?.GetComponent<RegionForPiece>() is { IsTouchEnabled: true } slot)
        {
            slot.EmulateMouseDown(at);
            slot.EmulateMouseUp(at);
            return true;
        }
        return thing?.GetComponent<UserInput>()?.TapLitCell(pixel) == true;
    }

    private static bool IsOver(UiRect part, Vector2 pixel) =>
        part.Box.Contains(part.Host.ToOwn(Camera.Main.ToWorld(pixel) with { Z = part.Host.Position.Z }).AsVector2());
}

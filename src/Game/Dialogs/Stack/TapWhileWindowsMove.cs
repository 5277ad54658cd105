namespace TavinWendle;

/// <summary>
/// While a window or a speech goes away, what lies behind it takes no tap. Whoever taps it means it: a button, a slot, a lit cell. It is tapped
/// as soon as it can be used, wherever the land has moved meanwhile, unless something new asks to be read first.
/// </summary>
/// <param name="meant">The window for which the tap is. Without one, the scene.</param>
/// <param name="leaving">The window that lies above it.</param>
/// <param name="speech">What has to be gone, and what it leads to has to have begun.</param>
internal sealed class TapWhileWindowsMove(Vector2 pixel, DialogBase? meant, DialogBase? leaving = null, Component? speech = null) : EarlyTap
{
    /// <summary>After a speech on the map the story may go on for a moment. Whoever has looked on for longer taps a level anew.</summary>
    private const double LongestScene = 4;

    private readonly (Vector2, DialogRebuild?) m_seen = Seen;
    private readonly Vector3 m_place = Camera.Main.ToWorld(pixel);

    private static DialogBase? Top => DialogsController.Instance.GetLastDialog();

    private static (Vector2, DialogRebuild?) Seen => (Screen.Size, DialogRebuild.Open);

    /// <summary>For the tap that closes a speech, or the drag. A tap on the speaker himself, or on his words, means nothing else.</summary>
    public static void KeepPastSpeaker(Component speech, DialogBase? below, params UiRect?[] speaker)
    {
        if (Input.Touches is not [var touch, ..] || (!touch.IsDrag && Array.Exists(speaker, part => part?.Covers(touch.Position) == true)))
        {
            return;
        }
        UserInput? hand = GameManager.Instance.GameBoard.OrNone()?.GetComponent<UserInput>();
        if (touch.IsDrag || Waiting is TapInLevel || hand is { UnheardTap.IsFollowed: true } or { IsTapAskedFor: true })
        {
            hand?.KeepMovePastSpeech();
        }
        else if (Waiting is not TapOnBusyMap { OutlastsWords: true } || (Pointing.At(touch.Position) is { } above && above.Host.FindParent<BuildingPanel>() is null))
        {
            new TapWhileWindowsMove(touch.Position, below, speech: speech).Keep();
        }
    }

    /// <summary>For those that come while a window leaves. Once more at the same place is only impatience.</summary>
    public static IEnumerable<Wait> KeepWhileLeaving(DialogBase leaving, DialogBase? below)
    {
        Vector2 closedAt = Pointing.Record.Position;
        while (Top == leaving || DialogsController.Instance.IsBrightening)
        {
            // The field keeps those on its cells itself, and those on basket and boosters, where a drag may have begun.
            if (Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && Waiting is not TapInLevel && !Input.IsPointerAt(closedAt))
            {
                if (below is null && Scene.Find<PlayNextButton>() is { } wayOn && wayOn.Covers(touch.Position))
                {
                    new TapOnWayOn(wayOn).Keep();
                }
                else if (below is not null || !TapOnBusyMap.KeepUnderWords())
                {
                    new TapWhileWindowsMove(touch.Position, below, leaving).Keep();
                }
            }
            yield return Wait.Frame;
        }
    }

    protected override TapAnswer Answer()
    {
        if (IsDrag)
        {
            return TapAnswer.Taken;
        }
        if (speech is { IsActive: true } || (leaving is not null && Top == leaving)
            || meant is { IsMoving: true } || DialogsController.Instance.IsBrightening || MapController.Instance is { TouchCameraControl.IsAutoFocus: true })
        {
            return TapAnswer.Wait;
        }
        if (Top != meant || !Seen.Equals(m_seen))
        {
            return TapAnswer.Taken;
        }
        Vector2 now = FindPixel();
        if (!InputController.Instance.InputEnabled || Input.Touches.Count > 0)
        {
            return Scene.Find<RewardFlight>() is not null
                || (speech is DialogRebuild && SecondsAgo < LongestScene && Pointing.At(now)?.Host.FindParent<LevelButton>() is not null)
                ? TapAnswer.Wait : TapAnswer.NotYet;
        }
        if (Pointing.At(now) is not { } above)
        {
            return IsTakenInWorld(Camera.Main.ToWorld(now)) ? TapAnswer.Taken : TapAnswer.NotYet;
        }
        if (speech is not null && Age < SecondsToGoOn)
        {
            return TapAnswer.NotYet;
        }
        above.Host.FindParent<Control>()?.Press();
        return TapAnswer.Taken;
    }

    /// <summary>The buttons at the edge of a map stay where they are.</summary>
    private Vector2 FindPixel() =>
        MapController.Instance is { } map && !map.TopPanelController.Holds(Pointing.At(pixel)?.Host) ? Camera.Main.ToScreen(m_place) : pixel;

    private bool IsTakenInWorld(Vector3 at)
    {
        SceneObject? thing = TouchArea.At(at.AsVector2())?.Host;
        if (thing?.GetComponent<RegionForPiece>() is { IsTouchEnabled: true } slot)
        {
            if (speech is not null && slot is InventoryItem && slot.GetContainedPiece() is null)
            {
                // Whoever only wants the speaker to go on asks for no booster.
                return false;
            }
            slot.EmulateMouseDown(at);
            slot.EmulateMouseUp(at);
            return true;
        }
        if (MapController.Instance is not null)
        {
            // Nor does he spend stones on the house that stands there.
            return speech is null && thing is null && MapTapReactions.Poke(at.AsVector2());
        }
        if (thing?.GetComponent<UserInput>() is not { } field || field.FindCell(pixel) is not { } cell
            || GameManager.Instance.GameBoardRenderer?.TutorialCellsController?.IsLit(cell) != true)
        {
            return false;
        }
        field.Tap(cell);
        return true;
    }
}

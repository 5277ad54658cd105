namespace TavinWendle;

/// <summary>
/// A story leads the view to where something happens. Whenever all has become quiet again, or another level comes next, the view steps aside if
/// it shows that level or the hero only in part, or if buttons have come over it. Where the player has moved the map, it stays; where he has
/// asked to be led, it shows at least all of that level.
/// </summary>
public sealed class ViewAfterStory : Component
{
    private readonly Sight m_quiet = new();
    private PlayNextButton? m_button;
    private LevelButton? m_goal;
    private Vector2? m_step;
    private bool m_isDue = true;
    private bool m_hadNoButtons;

    /// <summary>Nothing moves the view any more, unless somebody does something.</summary>
    public bool IsAtRest => !IsBusy && !IsDue;

    /// <summary>Somebody speaks, a window is open, a scene plays or is about to, or the view is on its way.</summary>
    internal static bool IsBusy => HasNoButtons || !InputController.Instance.InputEnabled || DialogsController.Instance.GetCountDialogs() > 0
        || DialogRebuild.IsAnyDialogRebuildDisplayed || MapController.Instance is { IsStoryAboutToGoOn: true } or { TouchCameraControl.IsAutoFocus: true };

    private static bool HasNoButtons => MapController.Instance?.Menu.GetComponent<CanvasGroup>() is { Alpha: < 1 };

    private static TouchCameraControl View => MapController.Instance!.TouchCameraControl;

    private bool IsDue => View.IsLed && (m_isDue || m_button?.Goal != m_goal);

    protected override void OnFrame()
    {
        m_button ??= MapController.Instance!.Menu.Find<PlayNextButton>(inactive: true);
        if (IsBusy || !IsDue)
        {
            m_isDue |= IsBusy;
            m_hadNoButtons |= HasNoButtons;
            m_quiet.Begin();
        }
        else if (m_quiet.Lasts(Sight.OfThing))
        {
            (m_goal, m_isDue) = (m_button?.Goal, false);
            StepAside(MapController.Instance!);
        }
    }

    private void StepAside(MapController map)
    {
        Vector2 here = View.Host.Position.AsVector2();
        SightKind wanted = map.AskedFor is null ? SightKind.Goals | SightKind.Hero : SightKind.Goals;
        Rect[] cut = [.. (m_hadNoButtons ? Sights.Of(wanted).Where(static one => CameraUtils.CameraViewRect.Overlaps(one.Box)) : Sights.FindInTwo(wanted)).Select(static one => one.Box)];
        m_hadNoButtons = false;
        // Its own step is no reason for another one.
        bool hasJustStepped = m_step is { } step && Vector2.Distance(step, here) < 1;
        m_step = cut is [] || hasJustStepped ? null : RestingView.Find(map, here, null, [.. cut, .. Sights.BoxesOf(wanted)]).Center;
        if (m_step is { } place)
        {
            map.ScrollToPositionInWorld(place.AsVector3(), animated: true, 0, Ease.InOutQuad, ZoomState.Def);
        }
    }
}

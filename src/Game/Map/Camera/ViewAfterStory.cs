namespace TavinWendle;

/// <summary>
/// A story leads the view to where something happens. Once all is quiet again, it steps aside if something at the edge lies over the next
/// level or the hero's face. Where the player has moved the map, or has asked to be led, it stays.
/// </summary>
public sealed class ViewAfterStory : Component
{
    private readonly Sight m_quiet = new();

    /// <summary>The next level or the hero's face is in view, but lies under a button.</summary>
    public static bool IsSomethingHidden
    {
        get
        {
            MapController map = MapController.Instance!;
            return (WayOn.NextLevel() is { } next && map.TopPanelController.Hides(next.Pin.Host.Position.AsVector2()))
                || (map.PlayerAvatar is { IsVisible: true } hero && map.TopPanelController.Hides(hero.Face.Center));
        }
    }

    private static bool IsBusy => !InputController.Instance.InputEnabled || DialogsController.Instance.GetCountDialogs() > 0
        || DialogRebuild.IsAnyDialogRebuildDisplayed || MapController.Instance is { IsStoryAboutToGoOn: true } or { TouchCameraControl.IsAutoFocus: true };

    protected override void OnFrame()
    {
        MapController map = MapController.Instance!;
        TouchCameraControl view = map.TouchCameraControl;
        if (!view.IsLed || IsBusy)
        {
            m_quiet.Begin();
        }
        else if (m_quiet.Lasts(Sight.OfThing))
        {
            if (map.AskedFor is null && IsSomethingHidden)
            {
                map.ScrollToPositionInWorld(RestingView.Near(map, view.Host.Position), animated: true, 0, Ease.InOutQuad, ZoomState.Def);
            }
            view.IsLed = false;
        }
    }
}

namespace TavinWendle;

/// <summary>
/// Keeps the view inside the map when the window changes its shape. An open bubble stays in the view, whatever moves the camera or
/// whoever speaks, because nobody can drag the map to it, and so does the hero if the player has seen him.
/// </summary>
public sealed class FitMapToWindow : Component
{
    private Vector2 m_screen;
    private bool m_seesHero;

    private TouchCameraControl Control => GetComponent<TouchCameraControl>()!;

    protected override void OnCreated() => m_screen = Screen.Size;

    protected override void OnFrame()
    {
        bool hasChanged = m_screen != Screen.Size;
        if (hasChanged)
        {
            m_screen = Screen.Size;
            Control.FitToScreen();
        }
        if (DialogRebuild.Open is { } bubble)
        {
            if (!Control.IsAutoFocus && (hasChanged || bubble.IsShowAnimationCompleted) && IsLost(bubble))
            {
                // As near as the view is at the moment.
                Control.ScrollToPositionInWorld(bubble.Host.Position, animated: !hasChanged, 0, null, ZoomState.None, doNotForceZoom: true);
            }
        }
        else if (hasChanged && m_seesHero && !Control.IsAutoFocus && InputController.Instance.InputEnabled)
        {
            if (Control.IsLed)
            {
                Later(0, OpenAgain);
            }
            else if (!SeesHero())
            {
                Control.ScrollToPositionInWorld(StoryVerbs.Hero.Host.Position, animated: false, 0, null, ZoomState.None, doNotForceZoom: true);
            }
        }
        m_seesHero = SeesHero();
    }

    /// <summary>Once the buttons have their new places, whoever hasn't moved the map sees what he would see if it had opened like that.</summary>
    private void OpenAgain()
    {
        MapController map = MapController.Instance!;
        if ((map.AskedFor ?? MapController.GetLevelButton(map.PlayerAvatar.CurrentPosition)) is { } level)
        {
            Control.ScrollToPositionInWorld(RestingView.Near(map, level.Host.Position), animated: false, 0, null, ZoomState.None, doNotForceZoom: true);
        }
    }

    /// <summary>Not all of it is seen between the beams, and from elsewhere more of it would be.</summary>
    private bool IsLost(DialogRebuild bubble)
    {
        const float Near = 4;
        // At an early tap it swells, and is small again in a moment.
        if (bubble is not { Back.Rect: { } board } || Tweens.IsRunning(bubble.CanvasGroup.Host))
        {
            return false;
        }
        Corners corners = board.WorldCorners();
        Vector2 best = Control.ViewFrom(bubble.Host.Position.AsVector2()).Center;
        Rect free = MapController.Instance?.TopPanelController.FreeView ?? CameraUtils.CameraViewRect;
        return !(free.Contains(corners.BottomLeft.AsVector2()) && free.Contains(corners.TopRight.AsVector2()))
            && Vector2.Distance(best, Host.Position.AsVector2()) > Near;
    }

    private bool SeesHero() =>
        MapController.Instance is { PlayerAvatar: { } hero } && Rect.Around(new Vector2(Host.Position.X, Host.Position.Y), GetComponent<Camera>()!.ViewSize)
            .Contains(new Vector2(hero.Host.Position.X, hero.Host.Position.Y));
}

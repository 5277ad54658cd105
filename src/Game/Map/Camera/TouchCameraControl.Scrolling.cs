namespace TavinWendle;

// Others lead the camera to where something happens.
public partial class TouchCameraControl
{
    private const float UnitsPerSecond = 360;
    private const float ShortestSeconds = 0.5f;

    public void ScrollToPositionInWorld(
        Vector3 target, bool animated, float animationTime, Ease? ease, ZoomState zoom, bool doNotForceZoom)
    {
        StopScroll();
        float size = GetZoom(zoom);
        Vector2 to = Clamp(new Vector2(target.X, target.Y), size);
        if (!animated)
        {
            Center = to;
            IsAutoFocus = false;
            return;
        }
        IsAutoFocus = true;
        ToggleSafeTime(false);
        float seconds = FindSeconds(to, animationTime);
        Ease way = ease ?? Ease.OutQuart;
        Tweens.Value(Center, to, seconds, center => Center = center).Ease(way).OnEnd(EndFocus);
        if (!doNotForceZoom)
        {
            Tweens.Value(m_camera.Size, size, seconds, value => m_camera.Size = value).Ease(way);
        }
    }

    /// <summary>With zoom, the view widens until half of the way is done.</summary>
    public void MoveTo(Vector3 target, bool animated, float animationTime, Ease? ease, Action? onComplete, bool withZoom, float maxZoom)
    {
        StopScroll();
        Vector2 to = Clamp(new Vector2(target.X, target.Y), CurrentZoom);
        if (!animated)
        {
            Center = to;
            IsAutoFocus = false;
            onComplete?.Invoke();
            return;
        }
        IsAutoFocus = true;
        ToggleSafeTime(false);
        float startSize = m_camera.Size;
        float peak = Math.Clamp(maxZoom, MinZoom, m_maxZoom);
        float half = Vector2.Distance(Center, to) / 2;
        Tweens.Value(Center, to, FindSeconds(to, animationTime), center =>
        {
            Center = center;
            if (withZoom && half > 0)
            {
                float left = Vector2.Distance(center, to);
                float share = Math.Clamp(left > half ? (2 * half - left) / half : left / half, 0, 1);
                m_camera.Size = startSize + (peak - startSize) * share;
            }
        }).Ease(ease ?? Ease.OutQuart).OnEnd(() =>
        {
            EndFocus();
            onComplete?.Invoke();
        });
    }

    public void ZoomToSize(float orthographicSize, float duration, Ease ease, Action? onComplete)
    {
        Tweens.Kill(m_animationZoom);
        Tweens.Value(m_camera.Size, orthographicSize, duration, size => m_camera.Size = size).Ease(ease).Id(m_animationZoom).OnEnd(() =>
        {
            CurrentZoom = m_camera.Size;
            onComplete?.Invoke();
        });
    }

    private float GetZoom(ZoomState state) => state switch
    {
        ZoomState.Min => MinZoom,
        ZoomState.Max => m_maxZoom,
        ZoomState.Def => m_defaultZoom,
        _ => CurrentZoom,
    };

    private float FindSeconds(Vector2 to, float wanted) =>
        MathF.Max(ShortestSeconds, wanted > 0 ? wanted : Vector2.Distance(Center, to) / UnitsPerSecond);

    private void StopScroll()
    {
        Tweens.Kill(m_animationIdScroll);
        ToggleSafeTime(true);
    }

    private void EndFocus()
    {
        ToggleSafeTime(true);
        IsAutoFocus = false;
        CurrentZoom = m_camera.Size;
        if (m_isDown)
        {
            BeginDrag();
        }
    }

    private void ToggleSafeTime(bool isSafe) => ApplicationController.Instance?.SafeDialogsQueue.ToggleSafeTime(isSafe, this);
}

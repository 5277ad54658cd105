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
        Vector2 to = Clamp(new Vector2(target.X, target.Y), GetZoom(zoom));
        if (!animated)
        {
            Center = to;
            (IsAutoFocus, IsLed) = (false, true);
            return;
        }
        if (!doNotForceZoom)
        {
            Tweens.Kill(m_animationZoom);
        }
        float seconds = FindSeconds(to, animationTime);
        Ease way = ease ?? Ease.OutQuart;
        BeginFocus(() =>
        {
            float startSize = m_camera.Size;
            if (!doNotForceZoom)
            {
                Tweens.Value(0f, 1f, seconds, share => m_camera.Size = float.Lerp(startSize, GetZoom(zoom), share)).Ease(way).Id(m_animationIdScroll);
            }
            Tweens.Value(Center, to, seconds, LookAt).Ease(way).Id(m_animationIdScroll).OnEnd(EndFocus);
        });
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
        float startSize = m_camera.Size;
        float peak = Math.Clamp(maxZoom, Closest, Limit);
        float half = Vector2.Distance(Center, to) / 2;
        float seconds = FindSeconds(to, animationTime);
        BeginFocus(() => Tweens.Value(Center, to, seconds, center =>
        {
            if (withZoom && half > 0)
            {
                float left = Vector2.Distance(center, to);
                float share = Math.Clamp(left > half ? (2 * half - left) / half : left / half, 0, 1);
                m_camera.Size = float.Lerp(startSize, peak, share);
            }
            LookAt(center);
        }).Ease(ease ?? Ease.OutQuart).Id(m_animationIdScroll).OnEnd(EndFocus));
        if (onComplete is not null)
        {
            // Somebody waits for it, even if the view is led elsewhere on the way.
            Tweens.After(0, () => Tweens.After(seconds, onComplete));
        }
    }

    /// <summary>Goes so close to a place that only so much of the land is seen, also at the map's edge.</summary>
    public void GoNear(Vector3 target, float size, float seconds)
    {
        StopScroll();
        Vector2 to = Clamp(new Vector2(target.X, target.Y), size);
        BeginFocus(() => Tweens.Value(Center, to, seconds, LookAt).Ease(Ease.InOutSine).Id(m_animationIdScroll).OnEnd(EndFocus));
        ZoomToSize(size, seconds, Ease.InOutSine, null);
    }

    public void ZoomToSize(float orthographicSize, float duration, Ease ease, Action? onComplete)
    {
        Tweens.Kill(m_animationZoom);
        Tweens.Value(m_camera.Size, orthographicSize, duration, size =>
        {
            m_camera.Size = MathF.Min(size, Limit);
            LookAt(Center);
        }).Ease(ease).Id(m_animationZoom).OnEnd(() =>
        {
            CurrentZoom = m_camera.Size;
            onComplete?.Invoke();
        });
    }

    private float GetZoom(ZoomState state) => MathF.Min(Limit, state switch
    {
        ZoomState.Min => Closest,
        ZoomState.Max => Limit,
        ZoomState.Def => m_defaultZoom,
        _ => CurrentZoom,
    });

    private float FindSeconds(Vector2 to, float wanted) =>
        MathF.Max(ShortestSeconds, wanted > 0 ? wanted : Vector2.Distance(Center, to) / UnitsPerSecond);

    private void StopScroll()
    {
        Tweens.Kill(m_animationIdScroll);
        ToggleSafeTime(true);
        m_isAutoZooming = false;
    }

    /// <summary>Only the last request leads, also while the view still follows an earlier one.</summary>
    private void BeginFocus(Action move)
    {
        IsAutoFocus = IsLed = true;
        ToggleSafeTime(false);
        Tweens.After(0, move).Id(m_animationIdScroll);
    }

    /// <summary>The window may change its shape on the way.</summary>
    private void LookAt(Vector2 center) => Center = Clamp(center, m_camera.Size);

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

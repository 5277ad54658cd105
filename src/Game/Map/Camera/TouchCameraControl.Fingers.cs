namespace TavinWendle;

// One finger drags the map, two zoom it, a double click zooms by itself.
public partial class TouchCameraControl
{
    private const float DoubleClickSeconds = 0.2f;
    private const int SamplesOfDrag = 5;
    private const float SpeedOfNotch = 12;
    private const float MostSpeedOfWheel = 48;
    private const float FramesPerSecond = 60;
    private const float FramesOfSlip = 8;

    private readonly CameraTouches m_touches = new();
    private readonly List<Vector2> m_lastVelosity = [];
    private Vector2 m_downPosWorld;
    private Vector2 m_velocity;
    private bool m_underInertia;
    private float m_time;
    private bool m_isDown;
    private Vector2 m_slip;
    private float m_slipLeft;
    private bool m_isAutoZooming;
    private bool m_oneClick;
    private float m_timerForDoubleClick;
    private bool m_isTwoFingersTouch;
    private float m_startTouchMagnitude;
    private float m_startTouchZoom;
    private float m_deltaOld;
    private Vector2 m_twoFingersTouchMidpoint;

    private void FollowFingers()
    {
        m_touches.Read(isWheelZoom: IsZoomable);
        bool wasAutoZooming = m_isAutoZooming;
        if (IsTouchEnable && IsZoomable)
        {
            DetectDoubleClick();
        }
        if (m_isAutoZooming)
        {
            if (!wasAutoZooming || !IsTouchEnable || !Input.HasPressed)
            {
                return;
            }
            StopScroll();
            CurrentZoom = m_camera.Size;
        }
        else if (m_isTwoFingersTouch)
        {
            SmoothZoom();
        }
        if (IsTouchEnable)
        {
            ReadFingers();
            if (!IsZoomable && Input.Wheel != 0 && !m_isDown)
            {
                Push(Input.Wheel);
            }
        }
        if (!m_isAutoZooming)
        {
            Glide();
        }
    }

    private void ReadFingers()
    {
        switch (m_touches.Now)
        {
            case []:
                // A finger may have left while the view was on its way to somewhere.
                m_isDown = m_isTwoFingersTouch = false;
                m_lastVelosity.Clear();
                break;
            case [{ Phase: TouchPhase.Began }]:
                // After the wheel this is a click like any other.
                m_isTwoFingersTouch = false;
                BeginDrag();
                HideTaskBubbles();
                break;
            case [_] when m_isTwoFingersTouch:
                CancelPresses();
                m_isTwoFingersTouch = false;
                BeginDrag();
                HideTaskBubbles();
                break;
            case [{ IsDrag: true, Phase: not TouchPhase.Ended } one] when m_isDown:
                Drag(one);
                break;
            case [{ Phase: TouchPhase.Ended }]:
                m_velocity = m_lastVelosity.LastOrDefault();
                m_underInertia = true;
                m_isDown = false;
                break;
            case [var one, var other]:
                Pinch(one, other);
                break;
        }
    }

    /// <summary>Speeds are meant for a machine that shows sixty of them a second.</summary>
    private static float FramesSinceLast => Clock.Step * FramesPerSecond;

    private void BeginDrag()
    {
        m_downPosWorld = WorldAt(Input.Pointer);
        m_slipLeft = 0;
        m_lastVelosity.Clear();
        m_underInertia = false;
        m_isDown = true;
    }

    private void Drag(CameraTouch finger)
    {
        // A hand that might still have clicked has moved nothing. The map catches up with it step by step, and without speed.
        if (finger.Slip != Vector2.Zero)
        {
            m_slip = WorldAt(finger.Slip) - WorldAt(Vector2.Zero);
            m_slipLeft = 1;
        }
        float before = m_slipLeft;
        m_slipLeft = MathF.Max(0, m_slipLeft - (FramesSinceLast / FramesOfSlip));
        Vector2 way = m_downPosWorld + (m_slip * m_slipLeft) - WorldAt(finger.Position);
        Vector2 speed = way + (m_slip * (before - m_slipLeft));
        float length = way.Length();
        if (length > MinTrashold)
        {
            Center += way;
            if (!finger.IsLastWay || m_lastVelosity.Count == 0)
            {
                m_lastVelosity.Add(speed / MathF.Max(FramesSinceLast, 0.1f));
            }
            if (m_lastVelosity.Count > SamplesOfDrag)
            {
                m_lastVelosity.RemoveAt(0);
            }
        }
        else if (!finger.IsLastWay)
        {
            m_lastVelosity.Clear();
        }
        if (length > MinClickTrashold)
        {
            CancelPresses();
        }
    }

    private void Pinch(CameraTouch one, CameraTouch other)
    {
        CancelPresses();
        float delta = Vector2.Distance(one.Before, other.Before) - Vector2.Distance(one.Position, other.Position);
        if (!m_isTwoFingersTouch)
        {
            m_isTwoFingersTouch = true;
            m_startTouchMagnitude = m_deltaOld = delta;
            m_startTouchZoom = CurrentZoom;
            m_twoFingersTouchMidpoint = (one.Position + other.Position) / 2;
        }
        else
        {
            m_deltaOld -= delta;
        }
        float zoom = m_startTouchZoom + (m_startTouchMagnitude - m_deltaOld) * OrthoZoomSpeed;
        if (zoom < Closest || zoom > Limit)
        {
            // Turning back at the limit works at once.
            m_startTouchMagnitude = m_deltaOld;
            m_startTouchZoom = zoom = Math.Clamp(zoom, Closest, Limit);
        }
        CurrentZoom = zoom;
    }

    /// <summary>The point between the fingers stays where it is.</summary>
    private void SmoothZoom()
    {
        Vector2 before = WorldAt(m_twoFingersTouchMidpoint);
        m_camera.Size += (CurrentZoom - m_camera.Size) * MathF.Min(1, Clock.Step * ZoomSmooth);
        Center += before - WorldAt(m_twoFingersTouchMidpoint);
    }

    /// <summary>The map glides up or down, further with each notch of the wheel.</summary>
    private void Push(float notches)
    {
        float speed = m_underInertia ? m_velocity.Y : 0;
        m_velocity = new Vector2(0, Math.Clamp(speed + notches * SpeedOfNotch, -MostSpeedOfWheel, MostSpeedOfWheel));
        (m_underInertia, m_time) = (true, 0);
    }

    private void Glide()
    {
        if (!m_underInertia || m_time > SmoothTime)
        {
            m_underInertia = false;
            m_time = 0;
            return;
        }
        // As far on a slow machine as on a quick one.
        for (float frames = FramesSinceLast; frames > 0; frames--)
        {
            float share = MathF.Min(1, frames);
            Center += m_velocity * share;
            m_velocity *= 1 - (Math.Clamp(m_time, 0, 1) * share);
            m_time += share / FramesPerSecond;
        }
    }

    /// <summary>Something on the land has answered the last click. Once more at once is meant for it, too, and zooms nothing.</summary>
    public void TakeClick() => m_oneClick = false;

    private void DetectDoubleClick()
    {
        if (m_touches.Now.Count == 2)
        {
            m_oneClick = false;
            return;
        }
        // A slow machine may show no frame between two clicks that have nothing to do with each other.
        float now = (float)Clock.RealTime;
        m_oneClick &= now - m_timerForDoubleClick <= DoubleClickSeconds;
        if (!Input.HasPressed)
        {
            return;
        }
        bool isOnLand = Pointing.At(Input.Pointer) is null && !DialogRebuild.IsAnyDialogRebuildDisplayed;
        if (m_oneClick && isOnLand)
        {
            m_oneClick = false;
            ZoomBy(Input.Pointer);
        }
        else
        {
            m_oneClick = isOnLand;
            m_timerForDoubleClick = now;
        }
    }

    private void ZoomBy(Vector2 finger)
    {
        CurrentZoom = CurrentZoom - Closest < Limit - CurrentZoom ? Limit : Closest;
        Vector2 to = Clamp(WorldAt(finger), CurrentZoom);
        StopScroll();
        m_isAutoZooming = true;
        ToggleSafeTime(false);
        Tweens.Value(m_camera.Size, CurrentZoom, AutoZoomTime, size => m_camera.Size = size).Ease(EaseAutoZoom).Id(m_animationIdScroll);
        Tweens.Value(Center, to, AutoZoomTime, center => Center = center).Ease(EaseAutoZoom).Id(m_animationIdScroll).OnEnd(() =>
        {
            ToggleSafeTime(true);
            m_isAutoZooming = false;
        });
    }

    /// <summary>What moves the map is no click on anything.</summary>
    private static void CancelPresses()
    {
        if (EventSystem.Pointer.CanClick)
        {
            EventSystem.Pointer.Cancel();
        }
    }

    /// <summary>A press beside the tasks closes what they say.</summary>
    private static void HideTaskBubbles()
    {
        if (EventSystem.Pointer.Under?.Host.FindParent<TaskBarView>() is null)
        {
            EventDispatcher.Instance.Raise(new TaskBarHideAllEvent());
        }
    }

    private Vector2 WorldAt(Vector2 pixel)
    {
        Vector3 at = m_camera.ToWorld(pixel);
        return new Vector2(at.X, at.Y);
    }
}

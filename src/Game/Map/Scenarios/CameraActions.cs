/*
 * Moves, zooms or shakes the view when a scenario reaches the action. Moving and zooming go
 * through the touch camera of the current map and do nothing when there is no map; shaking goes
 * straight to the main camera. None of them uses the inherited Target: the move has its own
 * TargetPoint, and the others need no object.
 */
using System.Globalization;

namespace TavinWendle;

/// <summary>Leads the camera of the map somewhere.</summary>
[ContentName("Camera", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorMoveCameraAction : AnimatorActionWithTarget
{
    /// <summary>
    /// Times up to this count as a cut, so 0 is never animated.
    /// </summary>
    private const float LeastTime = 0.00001f;

    [Doc("The place."), ContentName("to")]
    public SceneObject? TargetPoint { get; set; }

    [Doc("Seconds on the way; 0 for a cut.")]
    public float Time { get; set; }

    [Doc("How it sets off and arrives.")]
    public Ease Ease { get; set; } = Ease.OutSine;

    public override void DoAction()
    {
        if (TargetPoint.Exists())
        {
            // The point's position is read once, as the action begins; if the object moves later,
            // the value handed over stays the same.
            MapController.Instance?.TouchCameraControl.ScrollToPositionInWorld(
                TargetPoint.Position, animated: Time > LeastTime, Time, Ease, ZoomState.Def, doNotForceZoom: true);
        }
        else
        {
            Warn("missed target point!");
        }
    }

    public override string GetActionString() =>
        string.Create(CultureInfo.InvariantCulture, $"[Move camera to {NameOf(TargetPoint, "NULL")}] time: {Time}s");
}

/// <summary>Brings the map closer or shows more of it.</summary>
[ContentName("Zoom", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorZoomCameraAction : AnimatorActionWithTarget
{
    [Doc("Half of the height that is seen, in units."), ContentName("size")]
    public float OrthographicSize { get; set; }

    [Doc("Seconds until then.")]
    public float Time { get; set; }

    /// <summary>
    /// Unlike the camera move, this sets no curve of its own, so an action that names none gets the
    /// enum's zero value.
    /// </summary>
    [Doc("How it sets off and arrives.")]
    public Ease Ease { get; set; }

    public override void DoAction() =>
        MapController.Instance?.TouchCameraControl.ZoomToSize(OrthographicSize, Time, Ease, onComplete: null);

    public override string GetActionString() =>
        string.Create(CultureInfo.InvariantCulture, $"[Set cam orthographic size to {OrthographicSize}] time: {Time}s");
}

/// <summary>Shakes the view.</summary>
[ContentName("Shake", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorShakeCameraAction : AnimatorActionWithTarget
{
    private const int Swings = 10;

    [Doc("Units on each axis.")]
    public Vector2 Force { get; set; } = new(15, 15);

    [Doc("Seconds.")]
    public float Duration { get; set; } = 0.4f;

    /// <summary>
    /// The swings are fixed; a scenario chooses only strength and length.
    /// </summary>
    public override void DoAction() => Camera.Main.Shake(Duration, Force, Swings);

    public override string GetActionString() =>
        string.Create(CultureInfo.InvariantCulture, $"[Shake camera] by ({Force.X}, {Force.Y}) for {Duration}s");
}

namespace TavinWendle;

// Whoever wants the camera somewhere asks here.
public sealed partial class MapController
{
    public void ScrollToPositionInWorld(Vector3 target, bool animated, float animationTime, Ease? ease, ZoomState zoomState) =>
        TouchCameraControl.ScrollToPositionInWorld(target, animated, animationTime, ease, zoomState, doNotForceZoom: false);

    public void MoveTo(Vector3 target, bool animated, float animationTime, Ease ease, Action? onComplete, bool withZoom, float maxZoom) =>
        TouchCameraControl.MoveTo(target, animated, animationTime, ease, onComplete, withZoom, maxZoom);

    public void ScrollToTavin() => EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent
    {
        Transform = PlayerAvatar.Host, Animated = true, AnimationTime = 0.8f, Ease = Ease.InOutQuad,
    });

    /// <summary>Shows the level from which the player comes, or the one that comes next.</summary>
    public void ProcessCameraScroll()
    {
        LevelData? level = GetLevelOfInterest();
        EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent
        {
            Transform = GetLevelButton(level?.Id)?.Host ?? PlayerAvatar.Host,
            Tag = $"ProcessCameraScroll to level: {level?.Id}",
        });
    }

    private LevelData? GetLevelOfInterest()
    {
        if (GetReturnToMapDef() is { } def)
        {
            return LevelsController.Instance.GetLevelById(def.LevelId);
        }
        LevelData last = LevelsController.Instance.GetLastUnlockedLevel();
        return last.Id == GetFirstBlockedLevelId() ? last.Prev : last;
    }

    private void OnScrollMapToTransform(ScrollMapToTransformEvent e)
    {
        bool isLevel = e.Transform.GetComponent<LevelButton>() is not null;
        Vector3 place = isLevel ? RestingView.Near(this, e.Transform.Position) : e.Transform.Position;
        ScrollToPositionInWorld(place, e.Animated, e.AnimationTime, e.Ease, ZoomState.Def);
    }

    private void OnScrollMapToPosition(ScrollMapToPositionEvent e) =>
        ScrollToPositionInWorld(RestingView.Near(this, e.Position), e.Animated, e.AnimationTime, e.Ease, ZoomState.Def);

    private void OnMapZoomToTransform(MapZoomToTransformEvent e) =>
        ScrollToPositionInWorld(e.Transform.Position, true, e.Time, e.Ease, ZoomState.Def);

    private void OnToggleMapDialog(ToggleMapDialogEvent e) => TouchCameraControl.Enabled = !e.IsDialogVisible;
}

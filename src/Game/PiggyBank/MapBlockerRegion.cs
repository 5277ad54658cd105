namespace TavinWendle;

/// <summary>Darkens the map but for one place. It reads the pointer itself, so it works while all input is locked.</summary>
public sealed class MapBlockerRegion : Component
{
    private const float WideHole = 12;
    private const float NarrowHole = 2;

    private Camera m_camera = null!;
    private bool m_isPressed;

    [Required, Doc("The bright place; its box can be tapped.")] public UiRect TouchRegion { get; set; } = null!;
    [Required, Doc("The dark sheet.")] public CanvasGroup FadeLayer { get; set; } = null!;

    /// <summary>Called with each tap on the bright place.</summary>
    public Action? OnClickEvent { get; set; }

    public void Init(Vector3 targetPoint, Camera camera)
    {
        m_camera = camera;
        FadeLayer.Alpha = 0;
        SceneObject hole = TouchRegion.Host;
        hole.Scale = new Vector3(WideHole, WideHole, 1);
        hole.Position = targetPoint;
        hole.LocalPosition = hole.LocalPosition with { Z = 0 };
    }

    public void FadeTo(float duration)
    {
        Tweens.Kill(FadeLayer);
        FadeLayer.FadeTo(1, duration / 2).Ease(Ease.Linear).Id(FadeLayer);
        TouchRegion.Host.ScaleTo(new Vector3(NarrowHole, NarrowHole, 1), duration).Ease(Ease.OutSine).Id(FadeLayer);
    }

    public void OnClick() => OnClickEvent?.Invoke();

    protected override void OnFrame()
    {
        bool wasPressed = m_isPressed;
        m_isPressed = Input.Touches is [{ Phase: not TouchPhase.Ended }, ..];
        if (wasPressed && Input.Touches is [{ Phase: TouchPhase.Ended }, ..])
        {
            Vector3 hole = TouchRegion.Host.Position;
            Vector3 at = m_camera.ToWorld(Input.Pointer);
            if (Rect.Around(new Vector2(hole.X, hole.Y), TouchRegion.FullSize).Contains(new Vector2(at.X, at.Y)))
            {
                Input.KeepClick();
                OnClick();
            }
        }
    }
}

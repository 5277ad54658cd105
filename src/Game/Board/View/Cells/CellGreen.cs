namespace TavinWendle;

/// <summary>The mark on the ground under a piece that stands on it.</summary>
public sealed class CellGreen : Component, IPoolItem
{
    private const float SecondsToFade = 0.2f;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private SpriteRenderer? m_renderer;

    [Doc("Its place inside the cell.")]
    public Vector2 Offset { get; set; }

    public void SetOpacity(float opacity) => m_renderer.SetAlpha(opacity);

    public float GetOpacity() => m_renderer.GetAlpha();

    public void ToggleVisibility(bool visible, bool animated, Action? onComplete = null)
    {
        float target = visible ? 1 : 0;
        if (!animated)
        {
            SetOpacity(target);
            onComplete?.Invoke();
            return;
        }
        Tween fade = Tweens.Value(GetOpacity(), target, SecondsToFade, SetOpacity).Id(m_animationId);
        if (onComplete is not null)
        {
            fade.OnEnd(onComplete);
        }
    }

    public void FastDestroy() => Pool.GiveBack(Host);

    public void OnFastInstantiate() { }

    public void OnFastDestroy() => Tweens.Kill(m_animationId);

    protected override void OnCreated() => m_renderer = GetComponent<SpriteRenderer>();
}

namespace TavinWendle;

/// <summary>Something turns while another land is loaded.</summary>
public sealed class CheatSheetLoadingAnimator : Component
{
    private readonly string ANIMATION_IDLE_ID = UniqueAnimationId.Get();
    private readonly string ANIMATION_ROTATION_ID = UniqueAnimationId.Get();

    [Required, Doc("The words.")] public Text Text { get; set; } = null!;
    [Required, Doc("Turns.")] public SceneObject Loading { get; set; } = null!;

    protected override void OnEnabled()
    {
        const float Grown = 1.3f;
        Text.Host.ScaleTo(Grown, 0.5f).Loops(Tween.Endless, backAndForth: true).Id(ANIMATION_IDLE_ID);
        Loading.TurnBy(-360, 1).Loops(Tween.Endless).Id(ANIMATION_ROTATION_ID);
    }

    protected override void OnDestroyed()
    {
        Tweens.Kill(ANIMATION_IDLE_ID);
        Tweens.Kill(ANIMATION_ROTATION_ID);
    }
}

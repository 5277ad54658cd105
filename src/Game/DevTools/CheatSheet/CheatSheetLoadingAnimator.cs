/*
 * Starts two endless tweens whenever it is enabled: the text swells to scale 1.3 and shrinks back,
 * half a second each way, while Loading makes one full turn a second.
 */
namespace TavinWendle;

/// <summary>Something turns while another land is loaded.</summary>
public sealed class CheatSheetLoadingAnimator : Component
{
    [Required, Doc("The words.")] public Text Text { get; set; } = null!;
    [Required, Doc("Turns.")] public SceneObject Loading { get; set; } = null!;

    protected override void OnEnabled()
    {
        const float Grown = 1.3f;
        Text.Host.ScaleTo(Grown, 0.5f).Loops(Tween.Endless, backAndForth: true);
        Loading.TurnBy(-360, 1).Loops(Tween.Endless);
    }
}

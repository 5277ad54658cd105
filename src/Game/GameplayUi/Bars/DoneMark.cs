/*
 * Plays the sign for a reached goal. The mark fades in while a sequence spawns a burst, scales the
 * mark up and down twice and then fades in the bar image.
 */
namespace TavinWendle;

/// <summary>The sign that a goal is met: it jumps out of a burst, then the bar turns green.</summary>
internal static class DoneMark
{
    private const float SecondsOfFade = 0.3f;
    private const float SecondsOfJump = 0.1f;

    public static void Show(Image mark, Image bar, bool withSound)
    {
        mark.FadeTo(1, SecondsOfFade);
        // The mark already has this size when the sequence scales it to 0.5, so that first step is
        // a rest of 0.1 seconds. The five steps take half a second before the bar fades in.
        mark.Host.Scale = new Vector3(0.5f);
        Tweens.Sequence()
            .Then(() => SpawnBurst(mark, withSound))
            .Then(mark.Host.ScaleTo(0.5f, SecondsOfJump).Ease(Ease.OutCubic))
            .Then(mark.Host.ScaleTo(2.5f, SecondsOfJump).Ease(Ease.OutExpo))
            .Then(mark.Host.ScaleTo(1, SecondsOfJump).Ease(Ease.OutCubic))
            .Then(mark.Host.ScaleTo(1.7f, SecondsOfJump).Ease(Ease.OutExpo))
            .Then(mark.Host.ScaleTo(1, SecondsOfJump).Ease(Ease.OutCubic))
            .Then(bar.FadeTo(1, SecondsOfFade));
    }

    private static void SpawnBurst(Image mark, bool withSound)
    {
        // Runs from a sequence, when the mark may be gone. Without a template there is no sound
        // either.
        if (!mark.Exists() || ResourcesManager.Instance.Load<SceneObject>("GameBoard/checkmark") is not { } template)
        {
            return;
        }
        template.Copy(mark.Host.Parent).LocalPosition = mark.Host.LocalPosition with { Z = -30 };
        if (withSound)
        {
            GameSoundManager.PlayTargetCompleteEffect();
        }
    }
}

/*
 * Sets or fades the opacity of what lies below a root object, for sprites, UI or both. No list is
 * kept: each call searches the root again, so parts added after a call are not touched by it. The
 * Set methods write the value at once, while the Animate methods start a tween for each picture.
 * The two methods for sprites and UI together also turn particle systems on or off.
 */
namespace TavinWendle;

/// <summary>Shows or fades everything on and below an object at once.</summary>
public static class CascadeOpacity
{
    private const float ParticlesShownAbove = 0.5f;

    public static void SetForUi(SceneObject root, float value)
    {
        foreach (Graphic graphic in root.FindAll<Graphic>())
        {
            graphic.Alpha = value;
        }
    }

    public static void AnimateUi(SceneObject root, float value, float duration, object? tweenId, Ease ease)
    {
        foreach (Graphic graphic in root.FindAll<Graphic>())
        {
            graphic.FadeTo(value, duration).Id(tweenId).Ease(ease);
        }
    }

    public static void SetForSprite(SceneObject root, float value, bool includeInactive)
    {
        // Without the inactive ones, a hidden picture keeps its old opacity and shows it when it
        // is switched on later.
        foreach (Renderer renderer in root.FindAll<Renderer>(includeInactive))
        {
            renderer.Alpha = value;
        }
    }

    public static void SetForSpriteAndUi(SceneObject root, float value, bool includeInactive)
    {
        SetForSprite(root, value, includeInactive);
        foreach (Image image in root.FindAll<Image>(includeInactive))
        {
            image.Alpha = value;
        }
        SwitchParticles(root, value, includeInactive);
    }

    /// <summary>Without an id, each picture's fade gets its own.</summary>
    public static void AnimateSprite(SceneObject root, float value, float duration, object? tweenId, Ease ease, bool includeInactive)
    {
        foreach (Renderer renderer in root.FindAll<Renderer>(includeInactive))
        {
            renderer.FadeTo(value, duration).Id(tweenId ?? UniqueAnimationId.Get()).Ease(ease);
        }
    }

    public static void AnimateSpritesAndUi(SceneObject? root, float value, float duration, object? tweenId, Ease ease)
    {
        if (root is null)
        {
            Log.Error("CascadeOpacity::AnimateSpritesAndUi() - root = null");
            return;
        }
        AnimateSprite(root, value, duration, tweenId, ease, includeInactive: false);
        foreach (Image image in root.FindAll<Image>())
        {
            image.FadeTo(value, duration).Id(tweenId).Ease(ease);
        }
        // Particles do not fade: they switch when the tweens start, judged by the target value.
        SwitchParticles(root, value, includeInactive: false);
    }

    private static void SwitchParticles(SceneObject root, float value, bool includeInactive)
    {
        foreach (ParticleSystem particles in root.FindAll<ParticleSystem>(includeInactive))
        {
            // The limit itself counts as off: 0.5 stops the particles, 0.6 lets them emit.
            particles.Emits = value > ParticlesShownAbove;
        }
    }
}

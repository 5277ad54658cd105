/*
 * Moves the storehouse gold from full to handed out. HandOut plays the way there as a set of steps
 * scheduled together, each with its own delay, and returns a wait that outlasts them.
 * ShowHandedOut sets the result without a scene, and Refill undoes both. Chest1 is one object
 * throughout: it fades out at its start anchor, is hung under the final anchor and fades in again.
 */
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The chests and heaps in the sheriff's storehouse. Two heaps go, and one chest comes out to the people.</summary>
public sealed class World4Gold : StoryLook
{
    private const float EffectSeconds = 2;

    [Required, Doc("The chest that goes home.")] public SceneObject Chest1 { get; set; } = null!;
    [Required, Doc("A chest that stays.")] public SceneObject Chest2 { get; set; } = null!;
    [Required, Doc("Another that stays.")] public SceneObject Chest3 { get; set; } = null!;
    [Required, Doc("The heap that stays.")] public SceneObject Gold1 { get; set; } = null!;
    [Required, Doc("The heap that goes last.")] public SceneObject Gold2 { get; set; } = null!;
    [Required, Doc("The heap that goes first.")] public SceneObject Gold3 { get; set; } = null!;
    [Required, Doc("The first chest stands here before.")] public SceneObject Chest1StartAnchor { get; set; } = null!;
    [Required, Doc("Then here, among the people.")] public SceneObject Chest1FinalAnchor { get; set; } = null!;
    [Required, Doc("Shown where gold vanishes.")] public SceneObject DisappearParticlePrefab { get; set; } = null!;
    [Required, Doc("Shown where the chest is about to arrive.")] public SceneObject PreSpawnParticlePrefab { get; set; } = null!;
    [Required, Doc("Shown where it arrives.")] public SceneObject SpawnParticlePrefab { get; set; } = null!;
    [Required, Doc("Said when the chest has come to its people.")] public MicroBubbleGenerator Thanks { get; set; } = null!;
    [Required, Doc("The camera looks at the gold here.")] public SceneObject GoldCameraPoint1 { get; set; } = null!;
    [Required, Doc("The camera looks at the people here.")] public SceneObject GoldCameraPoint2 { get; set; } = null!;
    [Doc("Seconds on the first way.")] public float GoldCameraTime1 { get; set; } = 0.8f;
    [Doc("Seconds on the second way.")] public float GoldCameraTime2 { get; set; } = 1;
    [Doc("Seconds in which gold comes or goes.")] public float GoldAlphaTime { get; set; } = 0.5f;
    /// <summary>
    /// This and the other delays of HandOut count from its start, not from the step before. The
    /// defaults of 0.9, 1.3 and 1.7 let something vanish every 0.4 seconds.
    /// </summary>
    [Doc("Seconds until the third heap goes.")] public float GoldDelayBeforeHide3 { get; set; } = 0.9f;
    [Doc("Seconds until the second heap goes.")] public float GoldDelayBeforeHide2 { get; set; } = 1.3f;
    [Doc("Seconds until the chest goes.")] public float GoldDelayBeforeHide1 { get; set; } = 1.7f;
    [Doc("Seconds until the camera turns to the people.")] public float GoldDelayCamera2 { get; set; } = 2;
    [Doc("Seconds until something glitters among them.")] public float GoldDelayBeforePreSpawn1 { get; set; } = 2.6f;
    /// <summary>
    /// Should not come before GoldDelayBeforeHide1 plus GoldAlphaTime, or the chest moves while it
    /// can still be seen. The defaults leave room: 1.7 + 0.5 = 2.2, and the chest moves at 3.
    /// </summary>
    [Doc("Seconds until the chest stands there.")] public float GoldDelayBeforeSpawn1 { get; set; } = 3;
    [Doc("Seconds from one jump to the next.")] public float Peasant2jumpDelay { get; set; } = 0.3f;

    /// <summary>As it is left for good.</summary>
    public void ShowHandedOut()
    {
        Chest1.Active = Chest2.Active = Chest3.Active = Gold1.Active = true;
        Gold2.Active = Gold3.Active = false;
        // The chest takes the place of its new anchor instead of keeping its own.
        Chest1.SetParent(Chest1FinalAnchor, keepPlace: false);
    }

    /// <summary>For developers: everything is back in its place.</summary>
    public void Refill()
    {
        Chest1.Active = Chest2.Active = Chest3.Active = Gold1.Active = Gold2.Active = Gold3.Active = true;
        // HandOut leaves the two heaps switched on but at opacity 0, while ShowHandedOut switches
        // them off. Bringing them back therefore takes both Active and opacity.
        CascadeOpacity.SetForSprite(Gold2, 1, includeInactive: true);
        CascadeOpacity.SetForSprite(Gold3, 1, includeInactive: true);
        Chest1.SetParent(Chest1StartAnchor, keepPlace: false);
    }

    /// <summary>Answers a wait until everybody has jumped for joy.</summary>
    public Wait HandOut(Animator first, Animator second)
    {
        // Stops the tweens that still belong to this object before the new steps are scheduled.
        Tweens.Kill(this);
        ScrollTo(GoldCameraPoint1, GoldCameraTime1, Ease.InOutQuad);
        At(GoldDelayBeforeHide3, () => Vanish(Gold3, Gold3));
        At(GoldDelayBeforeHide2, () => Vanish(Gold2, Gold2));
        // The chest itself fades, but the particles take their position from the anchor under
        // which it stands.
        At(GoldDelayBeforeHide1, () => Vanish(Chest1, Chest1StartAnchor));
        At(GoldDelayCamera2, () => ScrollTo(GoldCameraPoint2, GoldCameraTime2, Ease.InOutQuad));
        At(GoldDelayBeforePreSpawn1, () => SpawnEffectAtPos(PreSpawnParticlePrefab, Chest1FinalAnchor.Position, EffectSeconds));
        At(GoldDelayBeforeSpawn1, () => Arrive(first, second));
        // The delays can be set one by one, so the latest is looked up and not assumed. With the
        // defaults the wait is 3 + 3 + 0.5 = 6.5 seconds, which leaves 3.5 after the chest arrives
        // for its fade and the jumps.
        float[] steps = [GoldDelayBeforeHide1, GoldDelayBeforeHide2, GoldDelayBeforeHide3, GoldDelayCamera2, GoldDelayBeforePreSpawn1, GoldDelayBeforeSpawn1];
        return Wait.Seconds(steps.Max() + GoldDelayBeforeSpawn1 + GoldAlphaTime);
    }

    private void Fade(SceneObject what, float alpha) => CascadeOpacity.AnimateSprite(what, alpha, GoldAlphaTime, null, Ease.Linear, includeInactive: true);

    /// <summary>
    /// Fades to nothing but does not switch the object off, so that Chest1 can come back through a
    /// fade alone.
    /// </summary>
    private void Vanish(SceneObject what, SceneObject from)
    {
        GameSoundManager.PlayCharAppearEffect();
        SpawnEffectAtPos(DisappearParticlePrefab, from.Position, EffectSeconds);
        Fade(what, 0);
    }

    private void Arrive(Animator first, Animator second)
    {
        first.SetTrigger("Happy");
        At(Peasant2jumpDelay, () =>
        {
            // Set before the trigger, so that the flag already holds when the animator takes up
            // Happy.
            second.Set("NoHappyIdle", true);
            second.SetTrigger("Happy");
        });
        Thanks.Show();
        GameSoundManager.PlayUIDialoguesEffect(typeof(WellDone), true);
        SpawnEffectAtPos(SpawnParticlePrefab, Chest1FinalAnchor.Position, EffectSeconds);
        // The chest is still at opacity 0 from Vanish when it changes its anchor, and the fade
        // after that lets it appear in the new place.
        Chest1.SetParent(Chest1FinalAnchor, keepPlace: false);
        Fade(Chest1, 1);
    }
}

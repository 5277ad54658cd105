/*
 * Shows the road as open or closed by the state of World5Fire, not by its own. UpdateGraphics sets
 * the wood, the soldiers and the barriers from it in one step, while SpawnSoldiers brings soldiers
 * and barriers in one after the other, with Rise for each barrier. The disguised walk comes from
 * the base class, which takes the plant, cloud and duration from here.
 */
using static TavinWendle.FsmStateWorld5Ambush;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The same trick with a hollow tree. Noll salutes it.</summary>
[Forces("Action>Highlighted")]
public sealed class World5AmbushGraphics : Disguise
{
    [Required, Doc("The soldier at the barriers.")] public SceneObject SoldierView { get; set; } = null!;
    [Required, Doc("His officer.")] public SceneObject OfficerView { get; set; } = null!;
    [Required, Doc("The tree with the hero inside.")] public Animator TavinInTreeView { get; set; } = null!;
    [Required, Doc("The open way into the wood.")] public SceneObject ForestView { get; set; } = null!;
    [Required, Doc("The first barrier.")] public SpriteRenderer Blockpost1 { get; set; } = null!;
    [Required, Doc("The second barrier.")] public SpriteRenderer Blockpost2 { get; set; } = null!;
    [Required, Doc("Template of the cloud in which somebody appears.")] public SceneObject FxSpawnEffect { get; set; } = null!;

    protected override Animator Plant => TavinInTreeView;

    protected override SceneObject SpawnEffect => FxSpawnEffect;

    /// <summary>
    /// Leaves 3.5 seconds for the second walk, after the 4.5 that Disguise spends before it.
    /// </summary>
    protected override float WaySeconds => 8;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        bool isClosed = IsIn(FsmStateWorld5Fire.Disabled);
        // The open way goes before the soldiers come: with the fire in Rebuilded it is already
        // hidden, but soldiers and barriers are still off.
        ForestView.Active = !isClosed && !IsIn(FsmStateWorld5Fire.Rebuilding, FsmStateWorld5Fire.Rebuilded, FsmStateWorld5Fire.ShowNextQuest);
        SoldierView.Active = OfficerView.Active = isClosed;
        ToggleBlockPost(isClosed);
        if (state == FsmStateWorld5Ambush.Action && !isLoading)
        {
            Next(Highlighted);
        }
    }

    public void ToggleBlockPost(bool visible) => Blockpost1.Host.Active = Blockpost2.Host.Active = visible;

    /// <summary>The soldier, his officer, and then both barriers.</summary>
    public void SpawnSoldiers()
    {
        const float UntilBarriersRise = 1.5f;
        // Rise ties its tweens to this object, so a second call ends those still running before
        // the barriers are made clear again.
        Tweens.Kill(this);
        Spawn(SoldierView);
        At(1, () => Spawn(OfficerView));
        ToggleBlockPost(visible: true);
        foreach (SpriteRenderer barrier in (ReadOnlySpan<SpriteRenderer>)[Blockpost1, Blockpost2])
        {
            barrier.Alpha = 0;
            // The barriers are on but unseen until 1.5 seconds, half a second after the officer.
            // They are opaque at 1.8 and back at scale 1 at 2.
            At(UntilBarriersRise, () => Rise(barrier));
        }
    }

    private void Rise(SpriteRenderer barrier)
    {
        barrier.FadeTo(1, 0.3f).Id(this);
        Tweens.Sequence(this).Then(barrier.Host.ScaleTo(1.3f, 0.2f).Ease(Ease.InOutCubic)).Then(barrier.Host.ScaleTo(1, 0.3f).Ease(Ease.InOutCubic));
    }
}

/*
 * Shows the cell, its three keys and the sailor who comes out of it. CameraAnimation flies past
 * the keys and back, and then AnimateCamera chooses the next state by whether the price can be
 * paid. The base class switches between broken and fixed graphics, and the overrides here hide the
 * keys to match. SailorFixed is shared: the prison gate moves it and the trolley hides it, both
 * through GetSailor.
 */
using static TavinWendle.FsmStateWorld5SailorSaving;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The sailor is not lost, he is in cell nine. Three keys hang where their levels are won.</summary>
[Forces("CameraAnimation>HasResources"), Forces("CameraAnimation>WantResources")]
public sealed class World5SailorSavingGraphics : MapCollectObjectGraphics
{
    [Required, Doc("The camera comes back here.")] public SceneObject CameraStart { get; set; } = null!;
    [Required, Doc("It looks at this first.")] public SceneObject CameraEnd { get; set; } = null!;
    [Doc("Seconds of each flight.")] public float AnimDuration { get; set; } = 3;
    [Doc("Seconds between them.")] public float WaitDuration { get; set; } = 1.75f;
    [Doc("How far the view may widen on the way.")] public float MaxZoom { get; set; } = 700;
    [Required, Doc("The sailor behind bars.")] public SceneObject SailorBroken { get; set; } = null!;
    [Required, Doc("The sailor when he is free. He goes on with the story.")] public SceneObject SailorFixed { get; set; } = null!;
    [Required, Doc("Shown as he comes out.")] public SceneObject SalorSpawnParticle { get; set; } = null!;
    [Required, Doc("The key of the first level.")] public SceneObject Key1 { get; set; } = null!;
    [Required, Doc("The key of the second one.")] public SceneObject Key2 { get; set; } = null!;
    [Required, Doc("The key of the third one.")] public SceneObject Key3 { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state == CameraAnimation)
        {
            Play(AnimateCamera());
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        Key1.Active = Key2.Active = Key3.Active = false;
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        UpdateKeys();
    }

    /// <summary>Whoever wins the level takes its key along.</summary>
    public void UpdateKeys()
    {
        // With &= a key can be hidden here but not brought back: a won level gives false, and an
        // unwon one leaves the key as it was. So it must run after the base call has set the
        // graphics.
        Key1.Active &= !IsWon("w5-11", 2);
        Key2.Active &= !IsWon("w5-12", 2);
        Key3.Active &= !IsWon("w5-13", 2);
    }

    public override void OnSpinEffectExplosion()
    {
        // He is made transparent first, so that the fade has something to rise from and he does
        // not flash up at full strength.
        CascadeOpacity.SetForSprite(SailorFixed, 0, includeInactive: true);
        SalorSpawnParticle.Active = true;
        CascadeOpacity.AnimateSprite(SailorFixed, 1, 0.5f, null, Ease.Linear, includeInactive: true);
    }

    public SceneObject GetSailor() => SailorFixed;

    /// <summary>Past the keys and back, and then it is clear whether they are all there.</summary>
    private IEnumerable<Wait> AnimateCamera()
    {
        using (HoldInput())
        {
            Vector3 target = CameraEnd.Position;
            Vector3 home = CameraStart.Position;
            Fly(target);
            // Fly does not wait, so the pauses must cover it: 3 + 1.75 seconds there, 3 back, and
            // input is held for 7.75 in all.
            yield return Wait.Seconds(AnimDuration + WaitDuration);
            Fly(home);
            yield return Wait.Seconds(AnimDuration);
        }
        PriceContainer keys = GetComponent<PriceContainer>()!;
        // Checked after the flight, so the choice rests on what the player owns at that moment.
        bool canPay = new FsmTransitionConditionPrice(keys.Tag, keys.Prices, PriceCondition.CanPay).Check();
        Next(canPay ? HasResources : WantResources);
    }

    private void Fly(Vector3 to) => MapController.Instance!.MoveTo(to, true, AnimDuration, Ease.InOutSine, null, withZoom: true, MaxZoom);
}

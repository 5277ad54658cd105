/*
 * Shows a soldier and his signal fire, and plays their first appearance. SetGraphicsBroken starts
 * LightFire when Spawn is entered with animation; otherwise, up to WaitForQuest, it sets both
 * directly, hidden in Hi and shown in the other states. LightFire ends by asking for Highlighted.
 */
using static TavinWendle.FsmStateWorld4Signal;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>"All is well" and "help" look the same, and Noll has forgotten which of them he lit.</summary>
[Forces("Spawn>Highlighted")]
public sealed class World4SignalGraphics : MapWellObjectGraphics
{
    [Required, Doc("Noll.")] public SceneObject SoldierHost { get; set; } = null!;
    [Required, Doc("Shown where he appears.")] public SceneObject SpawnSoldierParticle { get; set; } = null!;
    [Required, Doc("The signal fire.")] public SceneObject FireParticle { get; set; } = null!;
    [Required, Doc("Shown as it is lit.")] public SceneObject SpawnFireParticle { get; set; } = null!;
    [Required, Doc("The camera goes here.")] public SceneObject CameraTarget { get; set; } = null!;
    [Doc("Seconds on its way.")] public float CameraTime { get; set; } = 1;
    [Doc("Seconds until he appears.")] public float SpawnSoldierDelay { get; set; } = 0.4f;
    [Doc("Seconds until the fire burns.")] public float SpawnFireDelay { get; set; } = 1.2f;
    [Doc("Seconds until he speaks.")] public float DialogDelay { get; set; } = 1;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        if (state == Spawn && animated)
        {
            Play(LightFire());
        }
        else if (state.ToEnumInt() <= (int)WaitForQuest)
        {
            // The range goes by enum order: a state after WaitForQuest leaves both as they were.
            SoldierHost.Active = FireParticle.Active = state != Hi;
        }
    }

    private IEnumerable<Wait> LightFire()
    {
        ScrollTo(CameraTarget, CameraTime, Ease.InOutQuad);
        // The scroll is not waited for, so its time is counted in: 1 + 0.4 = 1.4 seconds until he
        // appears. The fire follows at 2.6 and Highlighted at 3.6.
        yield return Wait.Seconds(CameraTime + SpawnSoldierDelay);
        SpawnSoldierParticle.Active = SoldierHost.Active = true;
        GameSoundManager.PlayCharAppearEffect();
        // Made clear in the same step that switches him on, so the fade starts from nothing and he
        // does not flash up first.
        CascadeOpacity.SetForSprite(SoldierHost, 0, includeInactive: true);
        CascadeOpacity.AnimateSprite(SoldierHost, 1, 0.6f, null, Ease.Linear, includeInactive: true);
        yield return Wait.Seconds(SpawnFireDelay);
        SpawnFireParticle.Active = FireParticle.Active = true;
        GameSoundManager.PlayTorchEffect();
        yield return Wait.Seconds(DialogDelay);
        Next(Highlighted);
    }
}

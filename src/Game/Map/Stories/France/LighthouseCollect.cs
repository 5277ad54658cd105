/*
 * Lifts the fog from the coast, gives the reward and points the player to the next task.
 * UpdateGraphics starts the step that belongs to each state, and ClearRoad and HandOverReward each
 * end by naming the next one, so the chain runs from Rebuilded to Disabled by itself. These steps
 * do not ask for isLoading, so a load in the middle of the chain takes it up again.
 */
using static TavinWendle.FsmStateLighthouseCollect;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Torches burn along the coast, and the fog lifts from the road. The lighthouse's story ends with it.</summary>
[Forces("Rebuilded>DropReward"), Forces("DropReward>Disabled")]
public sealed class LighthouseCollectGraphics : MapCollectObjectGraphics
{
    private const int World = 2;

    [Required, Doc("Lies over the coast until the torches burn.")]
    public SceneObject FogHost { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        switch (state.To<FsmStateLighthouseCollect>())
        {
            case Rebuilding:
                // The fade takes 1.5 seconds more, so the fog is gone about 5 seconds after this
                // state begins.
                Later(3.5f, HideFog);
                break;
            case Rebuilded:
                Play(ClearRoad());
                break;
            case DropReward:
                Play(HandOverReward());
                break;
            case Disabled:
                FogHost.Active = false;
                // Only a live ending selects a task, and only while w2-5 is not won. A load just
                // removes the fog.
                if (!isLoading && !IsWon("w2-5"))
                {
                    TaskService.Current?.SelectNextMainLineTask(World, manualStart: true);
                }
                break;
        }
    }

    /// <summary>What still drifts, drifts apart.</summary>
    public void HideFog()
    {
        const float Seconds = 1.5f;
        GameSoundManager.PlayCloudsFadeOutEffect();
        foreach (ParticleSystem wisps in FogHost.FindAll<ParticleSystem>())
        {
            // This ends the supply of new wisps. Those already in the air are changed one by one
            // below, through ref so that the live particle itself is written; their 2 seconds
            // outlast the fade of the banks by half a second.
            wisps.Loops = false;
            wisps.Stop();
            foreach (ref Particle wisp in wisps.Live)
            {
                wisp.Velocity += new Vector2(RandomUtils.FloatRange(-2, 2), 0);
                wisp.LifeLeft = 2;
            }
        }
        foreach (SpriteRenderer bank in FogHost.FindAll<SpriteRenderer>())
        {
            bank.FadeTo(0, Seconds);
        }
    }

    /// <summary>For developers: the keeper asks for torches.</summary>
    public void OnDebugClick() => Next(WantResources);

    private IEnumerable<Wait> ClearRoad()
    {
        using (HoldInput())
        {
            yield return Wait.Frame;
            // HideFog only makes the fog invisible, so the object is switched off here.
            FogHost.Active = false;
        }
        Next(DropReward);
    }

    private IEnumerable<Wait> HandOverReward()
    {
        // Waits for the reward to finish, so Disabled cannot select the next task before that.
        yield return GiveReward();
        Next(Disabled);
    }
}

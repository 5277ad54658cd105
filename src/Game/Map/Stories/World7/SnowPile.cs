using static TavinWendle.FsmStateWorld7SnowPile;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The road is under the snow. John is under the snow too, and has found the road.</summary>
[Forces("Animation>Rebuilded")]
public sealed class World7SnowPileGraphics : MapWellObjectGraphics
{
    [Required, Doc("The last piece of snow. It melts while John comes out.")]
    public TKSpriteRendererGroup SnowPieceRenderGroup { get; set; } = null!;

    [Doc("Seconds until it begins to melt.")]
    public float SnowPieceHackDelay { get; set; } = 1.2f;

    [Doc("Seconds until it is gone.")]
    public float SnowPieceHackTime { get; set; } = 1;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (!isLoading)
        {
            if (state == Animation)
            {
                Play(PlayCutScene());
            }
            return;
        }
        if (state == Disabled)
        {
            Scenario.PlayScenario("HiddenAll");
        }
        else
        {
            KeepFriendsOff("w7-26");
        }
    }

    private IEnumerable<Wait> PlayCutScene()
    {
        Later(SnowPieceHackDelay, Melt);
        yield return PlayThrough(Scenario, "CutScene");
        Next(Rebuilded);
    }

    private void Melt()
    {
        TKSpriteRendererGroup snow = SnowPieceRenderGroup;
        snow.Host.Active = true;
        snow.Cache();
        snow.ForceUpdateEveryFrame = true;
        Tweens.To(snow, () => snow.Alpha, 0, SnowPieceHackTime, float.Lerp, alpha => snow.Alpha = alpha);
    }
}

using static TavinWendle.FsmStateWorld7Tunel2;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>One more tunnel, out to the cannon. Nobody talks about it before the army has its lids.</summary>
public sealed class World7Tunel2Logic : MapWellObjectLogic
{
    public override void OnClick(string? tag = null)
    {
        if (IsIn(FsmStateWorld7Arsenal.Disabled))
        {
            base.OnClick(tag);
        }
    }
}

/// <summary>Spades, silence, a hat full of earth.</summary>
public sealed class World7Tunel2Graphics : MapWellObjectGraphics
{
    [Required, Doc("The camera looks here at the end.")]
    public SceneObject CameraPoint { get; set; } = null!;

    [Doc("Seconds until it is there.")]
    public float CameraTime { get; set; } = 1;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state == Rebuilded)
        {
            Hero.SetTeleportModeForNextWalk();
        }
        else if (state == Disabled && !isLoading)
        {
            ScrollTo(CameraPoint, CameraTime, Ease.InOutQuad);
        }
    }
}

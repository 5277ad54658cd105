using static TavinWendle.FsmStatePlagueHoney;

namespace TavinWendle;

/// <summary>A doctor has run out of honey, and honey is his only medicine.</summary>
public sealed class PlagueHoneyLogic : ObjectLogicType1<FsmStatePlagueHoney>;

/// <summary>The doctor, who is his own best patient.</summary>
public sealed class PlagueHoneyGraphics : ObjectGraphicsType1
{
    [Required, Doc("The doctor.")]
    public Animator DoctorAnimator { get; set; } = null!;

    [Required, Doc("What can be tapped at his place.")]
    public SceneObject Buttons { get; set; } = null!;

    [Required, Doc("His face.")]
    public SpriteLoader HeadLoader { get; set; } = null!;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        DoctorAnimator.SetTrigger("Sad");
        Buttons.Active = state != Hi;
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        HeadLoader.TexturePath = "doctor_head_2";
        DoctorAnimator.SetTrigger("Happy");
    }
}

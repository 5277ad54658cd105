using Config;
using static TavinWendle.FsmStateBeekeeper;

namespace TavinWendle;

/// <summary>His bees have moved out, and his hives are sad about it.</summary>
public sealed class BeekeeperLogic : ObjectLogicType1<FsmStateBeekeeper>
{
    /// <summary>For developers: he has all that he asks for, and asks again.</summary>
    public void OnDebugReset()
    {
        const int Swarm = 150;
        FsmState ready = new(HasResourses);
        FsmController.Instance.SetStateForObject(FsmObject, ready);
        UpdateGraphics(ready, animated: false);
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.SpecialBee), Swarm);
        FsmController.Instance.Step();
    }
}

/// <summary>The beekeeper's place, with sad hives or happy ones.</summary>
public sealed class BeekeeperGraphics : ObjectGraphicsType1
{
    [Required, Doc("The hives without bees.")]
    public SceneObject SadBeehivesHost { get; set; } = null!;

    [Required, Doc("The hives with bees.")]
    public SceneObject HappyBeehivesHost { get; set; } = null!;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        BeehivesUpdate(happy: false);
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        if (!animated)
        {
            BeehivesUpdate(happy: true);
        }
    }

    public override void OnSpinEffectExplosion() => BeehivesUpdate(happy: true);

    public void BeehivesUpdate(bool happy)
    {
        SadBeehivesHost.Active = !happy;
        HappyBeehivesHost.Active = happy;
    }
}

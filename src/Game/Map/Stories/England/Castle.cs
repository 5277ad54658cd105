using Config;
using static TavinWendle.FsmStateCastle;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The lady of the castle receives her guests among the flames.</summary>
public sealed class CastleInFireLogic : ObjectLogicType1<FsmStateCastle>
{
    private const string OwnLevel = "17";
    private const string FirstSideLevel = "17-1";
    private const string LastSideLevel = "17-3";

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        if (FsmObject.CurrentState == WantResources && IsWon(OwnLevel))
        {
            GetComponent<LevelsHighlighter>()?.ChangeFromAndToLevels(FirstSideLevel, LastSideLevel);
            UnlockLevel(FirstSideLevel);
        }
        base.ChangeState(isLoading, transition);
    }

    public override void OnWantResourcesCancel()
    {
        FreeRoad();
        base.OnWantResourcesCancel();
    }
}

/// <summary>The castle before the fire, in flames, and as a ruin where a new one can be built.</summary>
public sealed class CastleInFireGraphics : ObjectGraphicsType1
{
    private const float SplashSeconds = 4;

    [Required, Doc("The lady.")]
    public TKSpriteRendererGroup Woman { get; set; } = null!;

    [Required, Doc("The castle before the sheriff lights it.")]
    public SceneObject Whole { get; set; } = null!;

    [Required, Doc("The fire.")]
    public SceneObject FireParticle { get; set; } = null!;

    [Required, Doc("Water that has just been delivered.")]
    public SceneObject WaterSplash { get; set; } = null!;

    [Required, Doc("The last splash comes from here.")]
    public SceneObject SplashEmmiter { get; set; } = null!;

    [Required, Doc("Template of the last splash.")]
    public SceneObject SplashPrefab { get; set; } = null!;

    [Required, Doc("Sparkles over the ruin.")]
    public SpecialFlares SpecialFlares { get; set; } = null!;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        bool isLit = state != Hi || !IsIn(FsmStateEnglandIntro.Hi);
        Fixed.Active = false;
        Whole.Active = !isLit;
        Broken.Active = FireParticle.Active = isLit;
        Woman.Host.Active = state != Hi || (!animated && IsWon("16") && IsIn(FsmStateCannon.Disabled));
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        Whole.Active = false;
        if (animated && state == Rebuilding)
        {
            AnimateRebuildingUsingSpinEffect(SpinEffect, new FsmState(Rebuilded), EffectFocusPoint, Fixed, Broken);
            Quench();
        }
        else if (!animated)
        {
            base.SetGraphicsFixed(state, animated);
            FireParticle.Active = false;
            Scenario.PlayScenario("QuestComplete");
            ClearRuins();
        }
    }

    /// <summary>The last water hits what the fire has left.</summary>
    public override void OnSpinEffectExplosion()
    {
        CreateSplash();
        ActiveSpecialFlares();
        ClearRuins();
        EventDispatcher.Instance.Raise(new SpecialBuildingCreateClearedRuins { Building = SpecialBuildingType.Castle });
        Scenario.PlayScenario("QuestComplete");
    }

    public void ActiveSpecialFlares() => SpecialFlares.StartFlares();

    public void CreateSplash() => SplashPrefab.Copy(SplashEmmiter).Destroy(SplashSeconds);

    public void CreateWaterSplash()
    {
        WaterSplash.Active = true;
        Later(SplashSeconds, () => WaterSplash.Active = false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<CreateWaterSplashEvent>(_ => CreateWaterSplash());
        this.Hear<MoveAvatarEvent>(OnMoveAvatar);
    }

    /// <summary>The woman of the castle comes to the gate when a guest sets off for it.</summary>
    private void OnMoveAvatar(MoveAvatarEvent e)
    {
        const float FadeSeconds = 2;
        const float ScrollSeconds = 0.4f;
        if (!e.Started || e.NewPosition != "17" || !IsIn(Hi))
        {
            return;
        }
        Woman.Host.Active = true;
        Woman.Cache();
        Woman.Alpha = 0;
        Tweens.To(Woman, () => Woman.Alpha, 1, FadeSeconds, float.Lerp, alpha => Woman.Alpha = alpha);
        ScrollTo(Woman.Host, ScrollSeconds, Ease.InOutQuad);
    }

    /// <summary>From now on the monument is what stands here.</summary>
    private static void ClearRuins()
    {
        Key<int> level = UMFields.MAP_SPECIAL_BUILDING_LEVEL(SpecialBuildingType.Castle);
        UserManager.Instance.SetValue(level, Math.Max(1, UserManager.Instance.GetValue(level, 0)));
    }

    /// <summary>The flames grow small, and are gone.</summary>
    private void Quench()
    {
        const float Seconds = 2;
        foreach (ParticleSystem flame in FireParticle.FindAll<ParticleSystem>(inactive: true))
        {
            Tweens.To(flame, () => flame.MaxSize, 0, Seconds, float.Lerp, size => flame.MaxSize = size);
        }
        Later(Seconds, () => FireParticle.Active = false);
    }
}

/// <summary>Lets the castle burn again, for whoever works on it.</summary>
public sealed class ResetCastleInFire : ResetMapObject
{
    public override void DoIt()
    {
        UserManager.Instance.SetValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(SpecialBuildingType.Castle), 0);
        base.DoIt();
    }
}

using Automator;
using Config;
using static TavinWendle.FsmStateJohn2;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Tied to a milestone by the feet, John has time until the smith makes a pair of scissors.</summary>
public sealed class JohnLogic2 : ObjectLogicType1<FsmStateJohn2>
{
    [Forces(nameof(WantResources))]
    public override void OnWantResourcesCancel()
    {
        if (FsmObject.CurrentState == BlackSmithOffer)
        {
            Next(WantResources);
            Graphics.SetGraphicsBroken(FsmObject.CurrentState, animated: false);
        }
        else
        {
            HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
        }
    }

    /// <summary>Nobody asks for iron while the smith needs it for his hammer.</summary>
    public override void UpdateTargetBubleStateIfExists()
    {
        if (IsIn(FsmStateBlackSmith.HammerCreated))
        {
            base.UpdateTargetBubleStateIfExists();
        }
    }
}

/// <summary>John, the soldiers who guard him, and the scissors.</summary>
[Forces("SoldiersAnimation>QuestBubble"), Forces("Sharing>Disabled")]
public sealed class JohnGraphics2 : ObjectGraphicsType1
{
    private const float CameraSeconds = 0.7f;

    [Required, Doc("John.")] public Animator JohnAnimator { get; set; } = null!;
    [Required, Doc("His face.")] public SpriteLoader HeadLoader { get; set; } = null!;
    [Required, Doc("The level that shows what he can do.")] public string LevelToOpenAfterRelease { get; set; } = "";
    [Required, Doc("What can be tapped at John's place.")] public SceneObject ButtonsJohn { get; set; } = null!;
    [Required, Doc("What can be tapped at the smith's, who makes the scissors.")] public SceneObject ButtonsBlackSmith { get; set; } = null!;
    [Required, Doc("The scissors fly from here.")] public SceneObject FlyStart { get; set; } = null!;
    [Required, Doc("They fly to here.")] public SceneObject FlyEnd { get; set; } = null!;
    [Required, Doc("He leaves first.")] public SceneObject Soldier1 { get; set; } = null!;
    [Required, Doc("He follows.")] public SceneObject Soldier2 { get; set; } = null!;
    [Required, Doc("Where the first one was.")] public SceneObject Soldier1Effect { get; set; } = null!;
    [Required, Doc("Where the second one was.")] public SceneObject Soldier2Effect { get; set; } = null!;
    [Required, Doc("What the first one says.")] public SceneObject Soldier1Bubble { get; set; } = null!;
    [Required, Doc("What the second one says.")] public SceneObject Soldier2Bubble { get; set; } = null!;
    [Required, Doc("The camera looks at John.")] public SceneObject JohnCameraPoint { get; set; } = null!;
    [Required, Doc("The camera sees John and the hero.")] public SceneObject BetweenJohnAndTavinCameraPoint { get; set; } = null!;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        if (!animated && IsWon("12") && state != TavinInTheWay && state != Hi)
        {
            ShowSoldiers(isVisible: false);
        }
        if (state == SoldiersAnimation)
        {
            Play(SendSoldiersAway());
        }
        if (animated && state == FsmStateJohn2.TavinBubble)
        {
            ScrollTo(BetweenJohnAndTavinCameraPoint, CameraSeconds, Ease.InOutSine);
        }
        JohnAnimator.SetTrigger($"{BuildingAnimationState.Idle}");
        base.SetGraphicsBroken(state, animated);
        ButtonsJohn.Active = true;
        ButtonsBlackSmith.Active = IsIn(WantResources);
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        ShowSoldiers(isVisible: false);
        JohnAnimator.ResetTrigger($"{BuildingAnimationState.Idle}");
        ButtonsJohn.Active = false;
        ButtonsBlackSmith.Active = false;
        if (animated)
        {
            Play(Release());
            return;
        }
        Broken.Active = false;
        Fixed.Active = true;
        JohnAnimator.SetTrigger($"{BuildingAnimationState.Rebuilded}");
        if (state == Sharing)
        {
            SocialUtils.ShowSharingDialog("World1John", static () => Next(Disabled));
        }
    }

    public void UpdateHeadTexture(bool happy) => HeadLoader.TexturePath = happy ? "Map/lj/LJmap_head_happy" : "Map/lj/LJmap_head_sad";

    /// <summary>John sees what is coming.</summary>
    public override void OnSpinEffectTransition() => UpdateHeadTexture(happy: true);

    /// <summary>In the flash he is free; his old place is shown until the cheering is over.</summary>
    public override void OnSpinEffectExplosion()
    {
        JohnAnimator.SetTrigger($"{BuildingAnimationState.RebuildAnimated}");
        Perform(Cheer());
    }

    private void ShowSoldiers(bool isVisible)
    {
        Soldier1.Active = isVisible;
        Soldier2.Active = isVisible;
    }

    private IEnumerable<Wait> SendSoldiersAway()
    {
        using (HoldInput())
        {
            ScrollTo(JohnCameraPoint, CameraSeconds, Ease.InOutSine);
            yield return Wait.Seconds(1.2f);
            Soldier1Bubble.Active = true;
            GameSoundManager.PlayPoupsEffect();
            yield return Wait.Seconds(1.5f);
            Soldier2Bubble.Active = true;
            GameSoundManager.PlayPoupsEffect();
            yield return Wait.Seconds(2);
            Vanish(Soldier1, Soldier1Bubble, Soldier1Effect);
            yield return Wait.Seconds(0.7f);
            Vanish(Soldier2, Soldier2Bubble, Soldier2Effect);
            yield return Wait.Seconds(1.5f);
        }
        Next(QuestBubble);
    }

    private static void Vanish(SceneObject soldier, SceneObject words, SceneObject effect)
    {
        soldier.Active = false;
        words.Active = false;
        effect.Active = true;
        GameSoundManager.PlayCharAppearEffect();
    }

    private IEnumerable<Wait> Release()
    {
        using (HoldInput())
        {
            yield return ScrollTo(FlyStart, CameraSeconds, Ease.InOutSine);
            GameSoundManager.PlayBuildHouseEffect();
            Wait landing = Fly(FlyStart, FlyEnd, CurrencyType.SpecialScissors);
            ScrollTo(FlyEnd, CameraSeconds, Ease.InOutSine);
            yield return landing;
        }
        // The iron stayed with the smith.
        SpinEffect.Items = [CurrencyType.SpecialScissors];
        yield return Spin(SpinEffect);
    }

    private IEnumerable<Wait> Cheer()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(4);
        }
        Next(FsmStateJohn2.Rebuilded);
        UserManager.Instance.SetValue(UMFields.MAP_IS_HELIPAD_UNLOCKED, true);
        FreeRoad();
        yield return Wait.Seconds(0.1f);
        yield return Wait.Until(static () => InputController.Instance.InputEnabled);
        // The bot opens its levels itself.
        if (Bot.Instance.Mode != BotMode.Playing)
        {
            OpenLevel(LevelToOpenAfterRelease);
        }
    }
}

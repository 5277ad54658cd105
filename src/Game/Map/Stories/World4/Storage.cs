using static TavinWendle.FsmStateWorld4Storage;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The sheriff counts, the cupboard leans, the cupboard falls. The gold goes home.</summary>
[Forces("Rebuilded>WinDialog"), Forces("CoinsRain>Sharing"), Forces("DropReward>Disabled")]
public sealed class World4StorageGraphics : MapCollectObjectGraphics
{
    private const float FadeSeconds = 0.6f;

    [Required, Doc("Tavin behind the cupboard. He knows Push.")] public Animator TavinAnimator { get; set; } = null!;
    [Required, Doc("The sheriff. He knows Sit and Lay.")] public Animator SheriffAnimator { get; set; } = null!;
    [Required, Doc("The cupboard. It knows Fall and Lay.")] public Animator CupboardAnimator { get; set; } = null!;
    [Required, Doc("The people outside.")] public SceneObject HappyPeasantsHost { get; set; } = null!;
    [Required, Doc("Who jumps first.")] public Animator HappyPeasant1Animator { get; set; } = null!;
    [Required, Doc("Who jumps next.")] public Animator HappyPeasant2Animator { get; set; } = null!;
    [Required, Doc("The camera looks at the sheriff here.")] public SceneObject CameraPoint { get; set; } = null!;
    [Required, Doc("The camera looks at the people here.")] public SceneObject GoldCameraPoint2 { get; set; } = null!;
    [Required, Doc("The chest that goes home.")] public SceneObject Chest1 { get; set; } = null!;
    [Required, Doc("The second heap.")] public SceneObject Gold2 { get; set; } = null!;
    [Required, Doc("The third heap.")] public SceneObject Gold3 { get; set; } = null!;
    [Required, Doc("The chest stands here among the people.")] public SceneObject Chest1FinalAnchor { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        FsmStateWorld4Storage now = state.To<FsmStateWorld4Storage>();
        if (now >= HasResources || CanPay())
        {
            HideGate1Peasants();
        }
        else
        {
            HappyPeasantsHost.Active = false;
        }
        if (now < Rebuilding)
        {
            TavinAnimator.Host.Active = false;
            SheriffAnimator.SetTrigger("Sit");
        }
        if (isLoading && now >= FsmStateWorld4Storage.DropReward)
        {
            ShowEnd();
        }
        switch (now)
        {
            case Rebuilded:
                Play(Incident());
                break;
            case CoinsRain:
                Play(AnimateGold());
                break;
            case FsmStateWorld4Storage.DropReward:
                Play(EndLand());
                break;
        }
    }

    public override void OnSpinEffectExplosion()
    {
        FadeHero(isVisible: false);
        TavinAnimator.Host.Active = true;
        CascadeOpacity.SetForSprite(TavinAnimator.Host, 0, includeInactive: true);
    }

    public bool CanPay() =>
        IsIn(WantResources, Highlighted) && FsmController.Instance.CheckTransitionConditions(new FsmState(WantResources), new FsmState(HasResources));

    /// <summary>Whoever stood at the first gate has come here.</summary>
    public void HideGate1Peasants()
    {
        HappyPeasantsHost.Active = true;
        Scene.Find<World4Gate1Graphics>()!.HidePeasants();
    }

    private static void Fade(SceneObject what, float alpha) => CascadeOpacity.AnimateSprite(what, alpha, FadeSeconds, null, Ease.Linear, includeInactive: true);

    private static void Vanish(SceneObject what)
    {
        GameSoundManager.PlayCharAppearEffect();
        Puff(what);
        Fade(what, 0);
    }

    private void ShowEnd()
    {
        SheriffAnimator.SetTrigger("Lay");
        CupboardAnimator.SetTrigger("Lay");
        HappyPeasant1Animator.SetTrigger("Happy");
        TavinAnimator.Host.Active = Gold2.Active = Gold3.Active = false;
        Chest1.Position = Chest1FinalAnchor.Position;
        ShowHero(isVisible: false);
    }

    private IEnumerable<Wait> Incident()
    {
        using (HoldInput())
        {
            ScrollTo(CameraPoint, 1, Ease.InOutQuad);
            TavinAnimator.Host.Active = true;
            Puff(TavinAnimator.Host);
            GameSoundManager.PlayCharAppearEffect();
            Fade(TavinAnimator.Host, 1);
            yield return Wait.Seconds(FadeSeconds + 0.8f);
            TavinAnimator.SetTrigger("Push");
            yield return Wait.Seconds(0.4f);
            CupboardAnimator.SetTrigger("Fall");
            GameSoundManager.PlaySheriffAvalanche();
            yield return Wait.Seconds(0.5f);
            SheriffAnimator.SetTrigger("Lay");
            Camera.Main.Shake(0.4f, 12);
            yield return Wait.Seconds(1.6f);
        }
        Next(WinDialog);
    }

    private IEnumerable<Wait> AnimateGold()
    {
        using (HoldInput())
        {
            yield return ScrollTo(CameraPoint, 0.8f, Ease.InOutQuad);
            Vanish(Gold3);
            yield return Wait.Seconds(0.5f);
            Vanish(Gold2);
            yield return Wait.Seconds(0.5f);
            Vanish(Chest1);
            yield return Wait.Seconds(FadeSeconds);
            yield return ScrollTo(GoldCameraPoint2, 1, Ease.InOutQuad);
            Chest1.Position = Chest1FinalAnchor.Position;
            Puff(Chest1);
            Fade(Chest1, 1);
            HappyPeasant1Animator.SetTrigger("Happy");
            yield return Wait.Seconds(0.3f);
            HappyPeasant2Animator.SetTrigger("Happy");
            yield return Wait.Seconds(1.8f);
        }
        Next(Sharing);
    }

    /// <summary>Everything is settled before the world opens: its map ends this scene.</summary>
    private IEnumerable<Wait> EndLand()
    {
        Fade(TavinAnimator.Host, 0);
        yield return GiveReward();
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        OpenNextLand(Disabled);
    }
}

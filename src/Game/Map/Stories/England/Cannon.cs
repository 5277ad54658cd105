using static TavinWendle.FsmStateCannon;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The old gunner has a cannon and no balls, but an aunt who cooks dumplings.</summary>
public sealed class ArtyLogic : ObjectLogicType2
{
    private ArtyGraphics ArtyGraphics => field ??= GetComponent<ArtyGraphics>()!;

    [Forces(nameof(Rebuilding))]
    public void OnDialogReadyToFireOk() => Next(Rebuilding);

    [Forces(nameof(Sharing))]
    public void OnFinalConversationCompleted() => Next(Sharing);

    public void Share() => SocialUtils.ShowSharingDialog("World1Cannon", static () => Next(Disabled));

    protected override void ShowState(FsmState state, bool animated) => ArtyGraphics.UpdateGraphics(state.To<FsmStateCannon>(), animated);

    protected override void OnEntered(FsmState state)
    {
        if (state == Sharing)
        {
            Share();
        }
        else if (state == Disabled)
        {
            ReleaseBlocker();
        }
    }
}

/// <summary>The cannon, its gunner, and the toll collectors' camp in front of it.</summary>
[Forces("Rebuilding>FinalDialog"), Forces("Sharing>Disabled")]
public sealed class ArtyGraphics : ObjectGraphics
{
    private const float WidthOfShot = 430;
    private const float HeightOfShot = 420;

    [Required, Doc("The gunner after lunch.")]
    public SceneObject CannonerRestingHost { get; set; } = null!;

    [Required, Doc("The gunner at work.")]
    public SceneObject CannonerHost { get; set; } = null!;

    [Required, Doc("The cannon.")]
    public SceneObject CannonHost { get; set; } = null!;

    [Required, Doc("The camp.")]
    public SceneObject BratvaLiveHost { get; set; } = null!;

    [Required, Doc("What is left of it.")]
    public SceneObject BratvaDeadHost { get; set; } = null!;

    [Required, Doc("One collector slept in the barrel of the cannon, and arrives first.")]
    public SceneObject RainingMan { get; set; } = null!;

    [Required, Doc("The camera goes there for the shot.")]
    public SceneObject CloseUp { get; set; } = null!;

    public void UpdateGraphics(FsmStateCannon state, bool animated)
    {
        if (state <= Rebuilding || (state == Disabled && !animated))
        {
            CannonHost.Active = true;
            CannonerHost.Active = state is > Hi and <= Rebuilding;
            CannonerRestingHost.Active = state == Disabled || (state == Hi && IsWon("15"));
        }
        if (state < Rebuilding)
        {
            BratvaDeadHost.Active = false;
            BratvaLiveHost.Active = !IsIn(FsmStateEnglandIntro.Hi, FsmStateEnglandIntro.CameraMove1);
        }
        else if (state == Rebuilding && animated)
        {
            Play(Fire());
        }
        else if (state > Rebuilding && !animated)
        {
            BratvaDeadHost.Active = BratvaLiveHost.Active = false;
        }
    }

    public void KillBratva()
    {
        BratvaDeadHost.Active = true;
        BratvaLiveHost.Active = false;
    }

    public void ShowRainingMan()
    {
        RainingMan.Active = true;
        GameSoundManager.PlayСannonShotEffect();
        GameSoundManager.PlayArmyHitEffect();
    }

    /// <summary>The shot is over, and the sheriff and Tavin have something to say about it.</summary>
    public void ShowFinalConversation()
    {
        Tweens.Kill(this);
        Next(FinalDialog);
    }

    /// <summary>Until it has fired, it must be able to move.</summary>
    public override void OnBatchStart(BatchStartEvent e) =>
        Bake(CannonHost.FindAll<Renderer>(inactive: true).Select(static part => part.Host), isBaked: IsIn(Disabled));

    public override void OnBatchEnd(BatchEndEvent e)
    {
        base.OnBatchEnd(e);
        CannonHost.Active = !IsIn(Disabled);
    }

    private IEnumerable<Wait> Fire()
    {
        const float Seconds = 3.14f;
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(CloseUp, WidthOfShot, HeightOfShot))
        {
            Trigger(CannonHost, "Fire");
            Trigger(CannonerHost, "Fire");
            yield return Wait.Seconds(Seconds);
        }
        ShowFinalConversation();
    }
}

/// <summary>What the shot does, at the moments that the cannon's clip chooses.</summary>
public sealed class ArtyKillBratvaTrigger : Component
{
    private ArtyGraphics Graphics => field ??= Host.FindParent<ArtyGraphics>()!;

    public void KIllBratva() => Graphics.KillBratva();

    public void ShowRainingMan() => Graphics.ShowRainingMan();

    public void ShowFinalConversation() => Graphics.ShowFinalConversation();
}

using static TavinWendle.FsmStateBridge;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>It lies in a heap, since planks pay toll one by one: the family on this side, supper on the other.</summary>
public sealed class BridgeLogic : StoryLogic<FsmStateBridge>
{
    private BridgeGraphics Graphics => field ??= GetComponent<BridgeGraphics>()!;

    [Forces(nameof(WantResourcesHummer))]
    public void OnFirstMeetBubleClosed() => Next(WantResourcesHummer);

    [Forces(nameof(Rebuilding))]
    public void OnWantResourcesOk() => Next(Rebuilding);

    public void OnWantResourcesCancel()
    {
        switch (FsmObject.CurrentState.To<FsmStateBridge>())
        {
            case WantResourcesHummer:
                FsmController.Instance.GetFsmObject("BlackSmith")?.GetComponent<MapFsmObject>()?.OnClick();
                break;
            case WantResourcesQuest:
                ShowBoberForCurrentStateIfExists();
                break;
            default:
                HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
                break;
        }
    }

    protected override void Show(FsmStateBridge state, bool animated)
    {
        if (state >= Rebuilding)
        {
            Graphics.SetGraphicsRebuilded(animated && state == Rebuilding);
            return;
        }
        Graphics.SetGraphicsBroken();
        if (state > Hi)
        {
            Graphics.SetGraphicsFlickering();
        }
    }

    protected override void OnEntered(FsmStateBridge state)
    {
        if (state == Rebuilded)
        {
            FreeRoad();
        }
    }
}

/// <summary>The bridge, and the people who wait for it.</summary>
[Forces("Rebuilding>Rebuilded")]
public sealed class BridgeGraphics : ObjectGraphics
{
    /// <summary>What the map's tiles leave out.</summary>
    private const int LiveLayer = 5;

    [Required, Doc("The heap of planks.")]
    public SceneObject Broken { get; set; } = null!;

    [Required, Doc("The new bridge.")]
    public SceneObject Rebuilded { get; set; } = null!;

    [Required, Doc("The family while it waits.")]
    public SceneObject FamilySad { get; set; } = null!;

    [Required, Doc("The family on the other side.")]
    public SceneObject FamilyHappy { get; set; } = null!;

    [Required, Doc("He counts the planks.")]
    public SceneObject OldMan { get; set; } = null!;

    [Required, Doc("Plays while it is rebuilt.")]
    public SpinEffect2 SpinEffect { get; set; } = null!;

    [Required, Doc("Moves the bridge itself.")]
    public Animator BridgeAnimator { get; set; } = null!;

    public void SetGraphicsBroken()
    {
        ShowBridge(isNew: false);
        EventDispatcher.Instance.Raise(new ChangeSheepAnimationStateEvent { State = SheepAnimationState.Sad });
        EventDispatcher.Instance.Raise(new AnimateBuildingEvent { State = BuildingStuffAnimationState.Sad, Building = BuildingType.Bridge });
    }

    public void SetGraphicsFlickering() => BridgeAnimator.SetTrigger($"{BuildingAnimationState.Highlight}");

    public void SetGraphicsRebuilded(bool animated)
    {
        if (animated)
        {
            Play(Rebuild());
            return;
        }
        ShowBridge(isNew: true);
        BridgeAnimator.SetTrigger($"{BuildingAnimationState.Rebuilded}");
        EventDispatcher.Instance.Raise(new AnimateBuildingEvent { State = BuildingStuffAnimationState.Happy, Building = BuildingType.Bridge });
    }

    public override void OnSpinEffectExplosion()
    {
        BridgeAnimator.Enabled = true;
        ShowBridge(isNew: true);
        BridgeAnimator.SetTrigger($"{BuildingAnimationState.RebuildAnimated}");
        EventDispatcher.Instance.Raise(new BuildingRebuildedEvent { BuildingType = BuildingType.Bridge });
    }

    /// <summary>Whoever waits for the bridge sees it move once it can be paid, so it stays out of the tiles until then.</summary>
    public override void OnBatchStart(BatchStartEvent e)
    {
        if (!IsIn(Hi, FsmStateBridge.Rebuilded))
        {
            Broken.CameraLayer = LiveLayer;
        }
    }

    public override void OnBatchEnd(BatchEndEvent e)
    {
        base.OnBatchEnd(e);
        BridgeAnimator.Enabled = IsIn(ResourcesEnought, Rebuilding);
    }

    /// <summary>There is a moment for the new bridge before anything else comes.</summary>
    private IEnumerable<Wait> Rebuild()
    {
        yield return Spin(SpinEffect);
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        Next(FsmStateBridge.Rebuilded);
    }

    private void ShowBridge(bool isNew)
    {
        Broken.Active = !isNew;
        Rebuilded.Active = isNew;
        FamilySad.Active = !isNew;
        FamilyHappy.Active = isNew;
        OldMan.Active = !isNew;
        foreach (Animator one in (isNew ? FamilyHappy : FamilySad).FindAll<Animator>())
        {
            one.SetTrigger(isNew ? "Happy" : "Sad");
        }
    }
}

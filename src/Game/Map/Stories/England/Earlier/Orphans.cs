using static TavinWendle.FsmStateOrphans;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Five children need a baker first, since a home without bread is only a house.</summary>
public sealed class OrphansLogic : ObjectLogicType1<FsmStateOrphans>
{
    private const string SideQuest = "26-1";
    private const string LevelBeforeHome = "29";

    /// <summary>Whether the baker could have what he asks for.</summary>
    public static bool CanBakerBake =>
        FsmController.Instance.CheckTransitionConditions(new FsmState(BakerWantResources), new FsmState(BakerHasResources));

    [Forces(nameof(BakerWantResources))]
    public void OnBakerQuestBubbleCancel()
    {
        Next(BakerWantResources);
        FreeRoad();
        HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
    }

    [Forces(nameof(BakerRebuilding))]
    public void OnBakerQuestBubbleOk() => Next(BakerRebuilding);

    public void OnChildsClick() => OnClick();

    public void OnBakerClick()
    {
        if (IsIn(BakerWantResources))
        {
            OnClick();
        }
    }

    [Forces(nameof(BakerHasResources)), Forces(nameof(BakerQuestBubble))]
    public void OnQuestBoberClosed() => Next(CanBakerBake ? BakerHasResources : BakerQuestBubble);

    [Forces(nameof(WantResources)), Forces(nameof(WaitForTavin))]
    public void OnGrabDialogCancel()
    {
        if (LevelsController.Instance.Levels.ContainsKey(SideQuest))
        {
            MapController.Instance?.UnlockSideQuest(SideQuest);
        }
        FreeRoad();
        Next(IsWon(LevelBeforeHome) ? WantResources : WaitForTavin);
    }
}

/// <summary>The children, their baker, and what he bakes.</summary>
[Forces("BakerRebuilding>BakerRebuilded")]
public sealed class OrphansGraphics : ObjectGraphicsType1
{
    [Required, Doc("The baker without an oven.")] public SceneObject BrokenBaker { get; set; } = null!;
    [Required, Doc("The baker at his oven.")] public SceneObject FixedBaker { get; set; } = null!;
    [Required, Doc("The baker who waits for the children.")] public SceneObject HappyManBaker { get; set; } = null!;
    [Required, Doc("Plays while the oven is built.")] public SpinEffect2 SpinEffect2 { get; set; } = null!;
    [Doc("The camera goes there meanwhile.")] public SceneObject? EffectFocusPoint2 { get; set; }
    [Required, Doc("Lets the bread pop up.")] public Animator BreadAnimator { get; set; } = null!;
    [Required, Doc("The loaves.")] public List<SceneObject> Breads { get; set; } = [];
    [Required, Doc("What can be tapped at the baker's.")] public SceneObject BakerButtonsHost { get; set; } = null!;

    private bool IsBreadBaked => GetComponent<OrphansLogic>()!.GetCurrFsmState().ToEnumInt() >= (int)BakerRebuilded;

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        FsmState before = GetComponent<FsmObject>()!.CurrentState;
        if (before == Hi && !IsIn(FsmStateBakery2.Disabled))
        {
            BakerButtonsHost.Active = false;
        }
        if (before.ToEnumInt() <= (int)BakerHasResources && state != BakerRebuilding)
        {
            BrokenBaker.Active = true;
            FixedBaker.Active = false;
        }
        else if (state == BakerRebuilding && animated)
        {
            Play(BuildOven());
        }
        else
        {
            CheckBaker();
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        CheckBaker();
    }

    public void CheckBaker()
    {
        BrokenBaker.Active = false;
        FixedBaker.Active = true;
        HappyManBaker.Active = false;
    }

    public override void OnBatchStart(BatchStartEvent e)
    {
        if (IsBreadBaked)
        {
            Bake(Breads);
        }
    }

    public override void OnBatchEnd(BatchEndEvent e)
    {
        if (IsBreadBaked)
        {
            Breads.ForEach(static bread => bread.Active = false);
        }
    }

    private IEnumerable<Wait> BuildOven()
    {
        bool isOver = false;
        if (EffectFocusPoint2 is not null)
        {
            EventDispatcher.Instance.Raise(new MapZoomToTransformEvent { Transform = EffectFocusPoint2 });
        }
        SpinEffect2.Run(
            onStartCallbackExplosion: () =>
            {
                CheckBaker();
                BreadAnimator.SetTrigger("Show");
            },
            onEndCallback: () => isOver = true);
        yield return Wait.Until(() => isOver);
        Next(BakerRebuilded);
    }
}

/*
 * Stands the keeper at one of two points according to the lamp, and opens his scene on the map.
 * LighthouseKeeperLogic lets the base class change the state first and then hands the current
 * state to LighthouseKeeperGraphics. The graphics keep the top panel hidden through m_clearView,
 * from a load in Hi until the live arrival in Wait.
 */
using static TavinWendle.FsmStateLighthouseKeeper;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>He saves light, and wishes a good night at noon.</summary>
public sealed class LighthouseKeeperLogic : MapFsmObject2
{
    private LighthouseKeeperGraphics Graphics => field ??= GetComponent<LighthouseKeeperGraphics>()!;

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        base.ChangeState(isLoading, transition);
        Graphics.UpdateGraphics(FsmObject.CurrentState, isLoading);
    }
}

/// <summary>The keeper before his lighthouse, then beside his torches. The shipwreck wakes him.</summary>
[Forces("Hi>KeeperBubble")]
public sealed class LighthouseKeeperGraphics : StoryLook
{
    private const int World = 2;

    private IDisposable? m_clearView;

    [Required, Doc("The keeper.")]
    public Animator KeeperAnimator { get; set; } = null!;

    [Required, Doc("He stands here while his lamp is dark.")]
    public SceneObject PointBefore { get; set; } = null!;

    [Required, Doc("He stands here when it burns.")]
    public SceneObject PointAfter { get; set; } = null!;

    private SceneObject Keeper => KeeperAnimator.Host.Parent!;

    public void UpdateGraphics(FsmState state, bool isLoading)
    {
        // Only a load can find the lamp lit: a live change to Disabled leaves him at PointBefore
        // even when w2-3 is won.
        bool isLampLit = isLoading && state == Disabled && IsWon("w2-3");
        SetPointForKeeper(isLampLit ? PointAfter : PointBefore);
        KeeperAnimator.SetTrigger(isLampLit ? "AfterLighthouse" : "BeforeLighthouse");
        // He is gone only when the lamp burns and FsmStateLighthouseCollect is Disabled as well.
        Keeper.Active = !isLampLit || !IsIn(FsmStateLighthouseCollect.Disabled);
        if (isLoading && state == Hi)
        {
            m_clearView = HideTopPanel(animated: false);
        }
        else if (!isLoading && state == FsmStateLighthouseKeeper.Wait)
        {
            // Null if the game was not loaded in Hi; then there is no panel to give back.
            m_clearView?.Dispose();
            TaskService.Current?.SetMainLineTaskByUid(World, "LighthouseWell");
            MapController.Instance!.ScrollToTavin();
        }
    }

    public void SetPointForKeeper(SceneObject point)
    {
        Keeper.SetParent(point, keepPlace: false);
        Keeper.LocalPosition = Vector3.Zero;
    }
}

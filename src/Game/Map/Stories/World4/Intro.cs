/*
 * Plays the hero's arrival in the fourth land as a loop through three states. WalkIn runs in Hi,
 * raises m_isTourAhead and asks for WaitForQuest; UpdateGraphics sees the flag there and goes on
 * to Animation, where AnimateCamera flies over the map and back and asks for WaitForQuest again.
 * With the flag down, and the first level not yet won, that second pass gives the panel back, sets
 * the task and shows the hero. Both scenes share m_clearView, so the top panel stays hidden
 * between them.
 */
using static TavinWendle.FsmStateWorld4Intro;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The land where shade costs a coin. Tavin walks in, and the camera flies along the road.</summary>
public sealed class World4IntroLogic : BaseIntroLogic;

/// <summary>The hero's arrival and the tour over the map.</summary>
[Forces("Hi>WaitForQuest"), Forces("Animation>WaitForQuest")]
public sealed class World4IntroGraphics : BaseIntroGraphics
{
    private const int Land = 4;
    private const string FirstLevel = "w4-1";

    private IDisposable? m_clearView;
    /// <summary>
    /// Raised before WalkIn asks for WaitForQuest, as UpdateGraphics reads it there. It lives in
    /// memory alone, so a map loaded in WaitForQuest skips the tour.
    /// </summary>
    private bool m_isTourAhead;

    [Required, Doc("The thief. She has been free since Otterwold.")] public Animator Thief { get; set; } = null!;
    [Required, Doc("She tells him where the sailor is.")] public MicroBubbleGenerator Words { get; set; } = null!;
    [Required, Doc("The hero comes in here.")] public SceneObject StartTavinAnchor { get; set; } = null!;
    [Required, Doc("The camera flies here and back.")] public SceneObject MapZoomInAnchor { get; set; } = null!;
    [Doc("Seconds of each flight.")] public float AnimDuration { get; set; } = 3;
    [Doc("Seconds between the flights.")] public float WaitDuration { get; set; } = 1.75f;
    [Doc("How near the camera may come.")] public float MaxZoom { get; set; } = 700;

    private static SceneObject FinalTavinAnchor => Hero.PlayerPoints[FirstLevel].PlayerPointIn;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        Thief.SetTrigger("Free");
        switch (state.To<FsmStateWorld4Intro>())
        {
            case Hi:
                Play(WalkIn());
                break;
            case FsmStateWorld4Intro.Animation:
                Play(AnimateCamera());
                break;
            // Must stand before the next case: both can match on a first visit, and the other
            // would end the intro without the tour.
            case WaitForQuest when m_isTourAhead:
                m_isTourAhead = false;
                Next(FsmStateWorld4Intro.Animation);
                break;
            case WaitForQuest when !IsWon(FirstLevel):
                m_clearView?.Dispose();
                TaskService.Current?.SetMainLineTaskByUid(Land, "World4PrisonBus");
                Hero.Host.Position = FinalTavinAnchor.Position;
                FadeHero(isVisible: true);
                break;
        }
    }

    private IEnumerable<Wait> WalkIn()
    {
        const float SecondsUntilHeMeetsHer = 1;
        m_clearView?.Dispose();
        m_clearView = HideTopPanel(animated: false);
        using (HoldInput())
        using (UntilGone(static () => BasicIntro.IsIntro = false))
        {
            BasicIntro.IsIntro = true;
            Hero.Host.Position = StartTavinAnchor.Position;
            ScrollTo(StartTavinAnchor, 0);
            yield return UntilMapIsSeen();
            // Set by the callback, so a walk that ends within the first second is not missed: the
            // wait below then passes at once.
            bool hasArrived = false;
            Hero.FreeMove(null, FinalTavinAnchor, () => hasArrived = true, scrollCameraToStartPoint: true, forceToggleVisibility: true);
            yield return Wait.Seconds(SecondsUntilHeMeetsHer);
            Words.Show();
            yield return Wait.Until(() => hasArrived);
        }
        m_isTourAhead = true;
        Next(WaitForQuest);
    }

    private IEnumerable<Wait> AnimateCamera()
    {
        // Keeps the handle from WalkIn if there is one; a map loaded in Animation has none and
        // hides the panel here.
        m_clearView ??= HideTopPanel();
        using (HoldInput())
        {
            Fly(MapZoomInAnchor);
            // Fly does not wait, so this covers flight and rest: 3 + 1.75 = 4.75 seconds by
            // default, with 3 more for the way back.
            yield return Wait.Seconds(AnimDuration + WaitDuration);
            Fly(FinalTavinAnchor);
            yield return Wait.Seconds(AnimDuration);
        }
        Next(WaitForQuest);
    }

    private void Fly(SceneObject to) => MapController.Instance!.MoveTo(to.Position, animated: true, AnimDuration, Ease.InOutSine, null, withZoom: true, MaxZoom);
}

/*
 * Plays the shipwreck at the start of the land and hands over to the lighthouse keeper. Prepare
 * looks at the keeper's state: in Hi it sets up camera and hero for the voyage that StartIntro
 * plays, otherwise it completes the intro at once. Both ways end in CompleteIntro, which asks for
 * KeeperBubble. Apart from that, the batch events decide whether the ship is a live object or part
 * of the baked map, depending on whether the tutorial is completed.
 */
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The chart was right except for one piece, and there the reef was. The wreck stays.</summary>
public sealed class IntroFrance : BasicIntro
{
    private const float SHAKE_TIME = 0.4f;

    [Required, Doc("The camera waits here for the ship.")]
    public SceneObject CameraStartPoint { get; set; } = null!;

    [Required, Doc("It follows the ship to here.")]
    public SceneObject CameraFinishPoint { get; set; } = null!;

    [Required, Doc("The ship. It knows the triggers Sailing and Broken.")]
    public Animator ShipAnimator { get; set; } = null!;

    [Doc("The clip of the voyage, which gives the scene its length.")]
    public string ShipSailingClip { get; set; } = "sail";

    [Required, Doc("It was not on the chart.")]
    public SceneObject Reef { get; set; } = null!;

    [Required, Doc("The sailor calls from here as they lead him away.")]
    public SceneObject SailorCalls { get; set; } = null!;

    [Required, Doc("What else belongs to the scene.")]
    public SceneObject Tiles { get; set; } = null!;

    public override void StartIntro() => Perform(RunAground());

    public override void CompleteIntro()
    {
        base.CompleteIntro();
        Next(FsmStateLighthouseKeeper.KeeperBubble);
    }

    /// <summary>
    /// The ship, the reef and the tiles start hidden. RunAground shows all three; the batch events
    /// touch only the ship and the reef.
    /// </summary>
    protected override void OnCreated()
    {
        ShowShip(isVisible: false);
        Tiles.Active = false;
        this.Hear<BatchStartEvent>(OnBatchStart);
        this.Hear<BatchEndEvent>(OnBatchEnd);
        this.Hear<SceneTransitionEndedEvent>(OnSceneTransitionEnded);
    }

    protected override void Prepare()
    {
        if (!IsIn(FsmStateLighthouseKeeper.Hi))
        {
            CompleteIntro();
            return;
        }
        ScrollTo(CameraStartPoint, 0);
        ShowHero(false);
    }

    /// <summary>Whoever has seen the shipwreck, but not the keeper, meets him now.</summary>
    private void OnSceneTransitionEnded(SceneTransitionEndedEvent e)
    {
        if (e.State == SceneTransitionState.Hided && IsCurrentTutorialCompleted())
        {
            Next(FsmStateLighthouseKeeper.KeeperBubble);
        }
    }

    private void ShowShip(bool isVisible) => ShipAnimator.Host.Active = Reef.Active = isVisible;

    /// <summary>Once it has run aground, it belongs to the land.</summary>
    private void OnBatchStart(BatchStartEvent e)
    {
        const float UntilItRests = 1000;
        ShowShip(IsCurrentTutorialCompleted());
        if (IsCurrentTutorialCompleted())
        {
            ShipAnimator.SetTrigger("Broken");
            // Moves the animation far past the breaking, so that the wreck is baked in its last
            // pose and not in the first frame.
            ShipAnimator.Advance(UntilItRests);
            // The search covers only what lies under the ship, so the reef is added by hand.
            Bake([.. ShipAnimator.Host.FindAll<Renderer>().Select(static part => part.Host), Reef]);
        }
    }

    /// <summary>
    /// The reverse of the batch start. A baked wreck no longer needs its live objects, so they are
    /// hidden; before the tutorial is completed, ship and reef are shown only now and stay out of
    /// the bake.
    /// </summary>
    private void OnBatchEnd(BatchEndEvent e) => ShowShip(!IsCurrentTutorialCompleted());

    private IEnumerable<Wait> RunAground()
    {
        const int Swings = 10;
        const float SecondsOfCall = 3;
        const float SecondsOfBubble = 0.3f;
        float seconds = ShipAnimator.LengthOf(ShipSailingClip);
        using (this.HoldInput())
        {
            ShowShip(isVisible: true);
            Tiles.Active = true;
            ShipAnimator.SetTrigger("Sailing");
            // For a clip of 6 seconds the camera arrives at 5.5, the shake runs from 5.6 to 6, and
            // the intro completes at 7. The clip must last longer than half a second, or this time
            // is no longer positive.
            ScrollTo(CameraFinishPoint, seconds - 0.5f, Ease.Linear);
            yield return Wait.Seconds(seconds - SHAKE_TIME);
            // The view leaves him soon: he calls while the ship still breaks.
            MicroBubble.CreateAndShow(Translate("story.sailor.taken"), SailorCalls, animated: true, SecondsOfCall, SecondsOfBubble);
            GameSoundManager.PlaySound("ship_collapse");
            Camera.Main.Shake(SHAKE_TIME, new Vector2(15, 15), Swings, fadeOut: false);
            yield return Wait.Seconds(SHAKE_TIME);
            FadeHero(isVisible: true);
            yield return Wait.Seconds(1);
        }
        CompleteIntro();
    }
}

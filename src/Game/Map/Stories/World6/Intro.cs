/*
 * Runs the arrival by ship and then a camera tour of both granaries and the sheriff. Hi prepares
 * the ship and passes on to ShipAnimation after a frame; GoAshore and LookAround each end in a
 * bubble of the hero. Two holds outlive the state that takes them: input and intro mode last until
 * the hero is ashore, the hidden top panel until a live Disabled. The tour also makes the guards
 * of both granaries appear.
 */
using static TavinWendle.FsmStateWorld6Intro;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Tavin comes ashore in the snow. Two granaries are guarded, and the sheriff counts keys.</summary>
public sealed class World6IntroLogic : BaseIntroLogic;

/// <summary>The ship's arrival, and a look at everything that is locked up.</summary>
[Forces("Hi>ShipAnimation"), Forces("ShipAnimation>TavinBubble1"), Forces("CameraAnimation>TavinBubble2")]
public sealed class World6IntroGraphics : BaseIntroGraphics
{
    private const int Land = 6;

    /// <summary>
    /// Both are set in SetSail and stay null when the map is loaded in a later state, hence the
    /// null checks where they are disposed.
    /// </summary>
    private IDisposable? m_arrival;
    private IDisposable? m_clearView;

    [Required, Doc("Template of the ship. It sails in by itself.")] public SceneObject ShipPrefab { get; set; } = null!;
    [Required, Doc("The ship sets off here.")] public SceneObject ShipStartPos { get; set; } = null!;
    [Doc("Seconds until it lies at the pier.")] public float ShipAnimationTime { get; set; } = 4;
    [Required, Doc("The ship when it lies at the pier.")] public SceneObject ShipAtPier { get; set; } = null!;
    [Required, Doc("The camera waits for the ship here.")] public SceneObject ShipCameraPoint { get; set; } = null!;
    [Required, Doc("First stop of the tour.")] public SceneObject CameraGranary1 { get; set; } = null!;
    [Required, Doc("Second stop.")] public SceneObject CameraGranary2 { get; set; } = null!;
    [Required, Doc("Last stop: whoever has locked it all up.")] public SceneObject CameraSheriff { get; set; } = null!;
    [Doc("Seconds to the first stop.")] public float Fly1Time { get; set; } = 1.6f;
    [Doc("Seconds to the second.")] public float Fly2Time { get; set; } = 2;
    [Doc("Seconds to the sheriff.")] public float Fly3Time { get; set; } = 1.6f;
    [Doc("Seconds back to the hero.")] public float Fly4Time { get; set; } = 2.2f;
    [Doc("Seconds of the first look.")] public float DelayForSpawn1 { get; set; } = 1.8f;
    [Doc("Seconds of the second.")] public float DelayForSpawn2 { get; set; } = 1.8f;
    [Doc("Seconds of the last.")] public float DelayForSpawn3 { get; set; } = 2;
    [Doc("Seconds after the way back has begun.")] public float DelayReturnToTavin { get; set; } = 2.2f;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        // Can switch the ship on but not off, and in live play it changes nothing.
        ShipAtPier.Active |= isLoading && state != Hi;
        switch (state.To<FsmStateWorld6Intro>())
        {
            case Hi:
                SetSail();
                break;
            case ShipAnimation:
                Play(GoAshore());
                break;
            case CameraAnimation:
                Play(LookAround());
                break;
            case Disabled when !isLoading:
                m_clearView?.Dispose();
                TaskService.Current?.SetMainLineTaskByUid(Land, "World6Mountain");
                break;
        }
    }

    /// <summary>The next state ends what begins here, while the loading screen still hides it.</summary>
    private void SetSail()
    {
        IDisposable input = HoldInput();
        BasicIntro.IsIntro = true;
        // A using block cannot span two states, so GoAshore disposes this and gives back input and
        // intro mode together.
        m_arrival = UntilGone(() =>
        {
            BasicIntro.IsIntro = false;
            input.Dispose();
        });
        ShowHero(false);
        SceneObject ship = ShipPrefab.Copy(ShipStartPos);
        ship.LocalPosition = Vector3.Zero;
        // Zero seconds is a jump to the ship. It has to come first, as the next scroll starts from
        // there.
        ScrollTo(ship, 0);
        ScrollTo(ShipCameraPoint, ShipAnimationTime, Ease.InOutCubic);
        m_clearView = HideTopPanel();
        Perform(Begin());

        static IEnumerable<Wait> Begin()
        {
            // Asks for the next state after the current update, not from inside it.
            yield return Wait.Frame;
            Next(ShipAnimation);
        }
    }

    private IEnumerable<Wait> GoAshore()
    {
        GameSoundManager.PlayShipSailEffect();
        // Counts time and does not watch the ship, so ShipAnimationTime has to match how long the
        // ship really sails.
        yield return Wait.Seconds(ShipAnimationTime);
        yield return FadeHero(true);
        // Input returns when the hero is visible and before his bubble opens.
        m_arrival?.Dispose();
        Next(TavinBubble1);
    }

    private IEnumerable<Wait> LookAround()
    {
        using (HoldInput())
        {
            // With the default times the tour holds the input for 13 seconds: 1.6 + 1.8, 2 + 1.8,
            // 1.6 + 2, and 2.2 for the way back.
            yield return ScrollTo(CameraGranary1, Fly1Time, Ease.InOutCubic);
            // With their default delay of 0.5 both guards appear within this look of 1.8. Without
            // the granary in the scene the tour just goes on.
            Scene.Find<World6Granary1Graphics>()?.SpawnSoldiersNearGranary(animated: true);
            yield return Wait.Seconds(DelayForSpawn1);
            yield return ScrollTo(CameraGranary2, Fly2Time, Ease.InOutCubic);
            Scene.Find<World6Granary2Graphics>()?.ShowSoldiersAnimated();
            yield return Wait.Seconds(DelayForSpawn2);
            yield return ScrollTo(CameraSheriff, Fly3Time, Ease.InOutCubic);
            yield return Wait.Seconds(DelayForSpawn3);
            ScrollTo(Hero.Host, Fly4Time, Ease.InOutCubic);
            // Runs beside the flight back. If Fly4Time were longer than this, the bubble would
            // open before the camera arrives.
            yield return Wait.Seconds(DelayReturnToTavin);
        }
        Next(TavinBubble2);
    }
}

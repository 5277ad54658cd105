/*
 * Plays the map scene in which a catapult breaks a statue. State changes arrive at UpdateGraphics,
 * which splits them by isLoading: a load only puts the statue into the pose that fits the state,
 * while a live change scrolls to a level pin or plays Shoot. Shoot times the camera, both
 * animators and the sounds by the seconds set on the component, then moves the state on to
 * FinalDialog. The screen shake is a component of its own, and Shoot does not call it.
 */
using static TavinWendle.FsmStateCatapult;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The sheriff's statue holds out its hand, and people must fill it. One shot, no statue.</summary>
[Forces("Rebuilded>FinalDialog")]
public sealed class CatapultGraphics : MapCollectObjectGraphics
{
    private const string FirstLevel = "w2-23";
    private const string LastLevel = "w2-25";

    [Required, Doc("The catapult. It knows the trigger Shoot.")] public Animator CatapultAnimator { get; set; } = null!;
    [Required, Doc("The statue. It knows the triggers Broken and BrokeAnimated. The object above it holds all of it.")] public Animator MonumentAnimator { get; set; } = null!;
    [Required, Doc("The camera sees both.")] public SceneObject CameraFocusPoint { get; set; } = null!;
    [Doc("Seconds on the way there.")] public float CameraOutTime { get; set; } = 1;
    [Doc("Seconds until the shot.")] public float TimeBeforeShoot { get; set; } = 1.2f;
    [Doc("Seconds from the shot to the hit.")] public float TimeBeforeExplosion { get; set; } = 1.1f;
    [Doc("Seconds from the hit until somebody speaks.")] public float TimeBeforeNextStep { get; set; } = 2;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        const float ToLevelSeconds = 2;
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            ShowMonument(state);
        }
        else if (state == Highlighted && MapController.GetLevelButton(FirstLevel) is { } pin)
        {
            ScrollTo(pin.Host, ToLevelSeconds, Ease.InOutCubic);
        }
        else if (state == Rebuilded)
        {
            Play(Shoot());
        }
    }

    /// <summary>For developers: it can be paid and fired once more.</summary>
    public void OnDebugClick()
    {
        // Passing isLoading as true takes the quiet branch. HasResources matches no case in
        // ShowMonument, so no trigger fires and no scene plays.
        UpdateGraphics(PutInto(HasResources), isLoading: true);
        // ShowMonument switches this parent off in Disabled and never on again, so that is done
        // here.
        MonumentAnimator.Host.Parent!.Active = true;
        CatapultAnimator.Rebind();
        MonumentAnimator.Rebind();
        Config.UserManager.Instance.Remove(UMFields.FSM_PAYMENTS);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), LastLevel);
    }

    private void ShowMonument(FsmState state)
    {
        if (state == Rebuilded || state == FinalDialog)
        {
            MonumentAnimator.SetTrigger("Broken");
        }
        else if (state == Disabled)
        {
            MonumentAnimator.Host.Parent!.Active = false;
        }
    }

    private IEnumerable<Wait> Shoot()
    {
        using (HideTopPanel())
        using (HoldInput())
        {
            using IDisposable view = GoNear(CameraFocusPoint, WidthOfView, HeightOfView, CameraOutTime);
            // With the default seconds the camera arrives at 1, the shot falls at 1.2, the statue
            // breaks at 2.3 and the state moves on at 4.3. Keep CameraOutTime below
            // TimeBeforeShoot, or the shot comes while the view still moves.
            yield return Wait.Seconds(TimeBeforeShoot);
            CatapultAnimator.SetTrigger("Shoot");
            GameSoundManager.PlayCrackWinEffect();
            yield return Wait.Seconds(TimeBeforeExplosion);
            MonumentAnimator.SetTrigger("BrokeAnimated");
            GameSoundManager.PlaySound("destroy_2");
            yield return Wait.Seconds(TimeBeforeNextStep);
        }
        // Stands after the block, so the view, the input and the panel are given back before the
        // next state begins.
        Next(FinalDialog);
    }
}

/// <summary>The shot is felt all over the land, at the moment that the catapult's clip chooses.</summary>
public sealed class CatapultScreenShake : Component
{
    public void ShakeScene()
    {
        const int Swings = 10;
        const float Seconds = 0.4f;
        Camera.Main.Shake(Seconds, new Vector2(15, 15), Swings, fadeOut: false);
    }
}

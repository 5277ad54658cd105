/*
 * Lets the bridge float past when Highlighted begins, shows it broken while resources are
 * collected, and clears away what is left at the end. FloatPast holds the input, times the sound
 * to the animation and then asks for QuestBubble. Apart from the states, the class listens for the
 * hero's walks and sends the camera ahead to w6-19 once the lake is Disabled.
 */
using static TavinWendle.FsmStateWorld6FrozenLake;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Half a bridge floats past. Ice floes do the rest.</summary>
[Forces("Highlighted>QuestBubble")]
public sealed class World6FrozenLake : MapCollectObjectGraphics
{
    /// <summary>
    /// The share of BridgeDialogDelay that passes before the sound: 3.4 * 0.65 = 2.21 seconds, then
    /// 1.19 more, together 3.4 again.
    /// </summary>
    private const float SoundAt = 0.65f;

    [Required, Doc("What is left of the bridge.")] public SceneObject Bridge { get; set; } = null!;
    [Required, Doc("It knows the triggers Swim and Broken.")] public Animator BridgeAnimator { get; set; } = null!;
    [Doc("Seconds in which the bridge floats past.")] public float BridgeDialogDelay { get; set; } = 3.4f;
    [Required, Doc("A piece that nobody needs any more.")] public SceneObject BridgeSparePart1 { get; set; } = null!;
    [Required, Doc("Another one.")] public SceneObject BridgeSparePart2 { get; set; } = null!;
    [Required, Doc("The last one.")] public SceneObject BridgeSparePart3 { get; set; } = null!;
    [Required, Doc("The hunter calls with it.")] public SceneObject HunterQuestButton { get; set; } = null!;
    [Required, Doc("The camera sees the lake from here.")] public SceneObject CameraTarget { get; set; } = null!;
    [Doc("Seconds until then.")] public float CameraTime { get; set; } = 1.4f;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        switch (state.To<FsmStateWorld6FrozenLake>())
        {
            case WaitForTavin when IsWon("w6-18"):
                HunterQuestButton.Active = false;
                // Besides being switched off it is shrunk to nothing, so switching it on alone
                // would not show it.
                HunterQuestButton.Scale = Vector3.Zero;
                break;
            case Highlighted:
                Play(FloatPast());
                break;
            case WantResources or HasResources:
                // Not tied to loading, so a loaded map gets the broken bridge as well.
                BridgeAnimator.SetTrigger("Broken");
                break;
            case Disabled when isLoading:
                Bridge.Active = false;
                break;
        }
    }

    public override void OnSpinEffectExplosion() => BridgeSparePart1.Active = BridgeSparePart2.Active = BridgeSparePart3.Active = false;

    protected override void OnStarted()
    {
        base.OnStarted();
        this.Hear<MoveAvatarEvent>(OnMoveAvatarEvent);
    }

    /// <summary>The next pin lies on the far shore, so the camera goes ahead.</summary>
    private void OnMoveAvatarEvent(MoveAvatarEvent e)
    {
        // The camera goes only at the start of the walk, and only if the pin exists; a null from
        // GetLevelButton fails the pattern.
        if (e is { Started: true, NewPosition: "w6-19" } && IsIn(Disabled) && MapController.GetLevelButton(e.NewPosition) is { } pin)
        {
            MapController.Instance!.ScrollToPositionInWorld(pin.Host.Position, true, 2.5f, Ease.OutCubic, ZoomState.Def);
        }
    }

    private IEnumerable<Wait> FloatPast()
    {
        using (HoldInput())
        {
            BridgeAnimator.SetTrigger("Swim");
            // Not awaited: the camera travels its 1.4 seconds while the bridge is already
            // swimming.
            ScrollTo(CameraTarget, CameraTime, Ease.InOutCubic);
            yield return Wait.Seconds(BridgeDialogDelay * SoundAt);
            GameSoundManager.PlayFrozenLake();
            yield return Wait.Seconds(BridgeDialogDelay * (1 - SoundAt));
        }
        Next(QuestBubble);
    }
}

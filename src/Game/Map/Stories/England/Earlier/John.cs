using Config;
using static TavinWendle.FsmStateJohn;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>John asks for scissors; whoever brings them before he has asked is thanked twice.</summary>
[Forces("Hi>AskScissorsBober", IsTap = true), Forces("HasScissorsAheadOfTime>HasScissorsAheadOfTimeBuble"), Forces("HasScissorsAheadOfTimeBuble>HasScissors", IsTap = true)]
public sealed class JohnLogic : StoryLogic<FsmStateJohn>
{
    private const string LevelBesideJohn = "13";

    private JohnGraphics Graphics => field ??= GetComponent<JohnGraphics>()!;

    [Required, Doc("The level that shows what he can do.")]
    public string LevelToOpenAfterRelease { get; set; } = "";

    private static bool IsTavinHere => LevelsController.Instance.GetLastUnlockedLevelId() == LevelBesideJohn;

    public override void OnClick(string? tag = null)
    {
        if (IsTavinHere && IsIn(Hi))
        {
            Next(AskScissorsBober);
        }
        else if (IsTavinHere && IsIn(HasScissorsAheadOfTimeBuble))
        {
            Next(HasScissors);
        }
        else
        {
            base.OnClick(tag);
        }
    }

    [Forces(nameof(Releasing))]
    public void OnWantScissorsOk() => Next(Releasing);

    [Forces(nameof(AskScissorsBober2))]
    public void OnWantScissorsCancel()
    {
        if (IsIn(AskScissorsBuble))
        {
            Next(AskScissorsBober2);
        }
        else
        {
            HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
        }
    }

    protected override void Show(FsmStateJohn state, bool animated)
    {
        if (state < Releasing)
        {
            Graphics.SetGraphicsNotReleased();
        }
        else
        {
            Graphics.SetGraphicsReleased(animated && state == Releasing);
        }
        if (state > Hi)
        {
            Graphics.SetGraphicsFlickering();
        }
        if (animated && state == Released)
        {
            UserManager.Instance.SetValue(UMFields.MAP_IS_HELIPAD_UNLOCKED, true);
        }
    }

    protected override void OnEntered(FsmStateJohn state)
    {
        if (state == HasScissorsAheadOfTime)
        {
            Next(HasScissorsAheadOfTimeBuble);
        }
        else if (state == Released)
        {
            FreeRoad();
            Later(0.1f, () => OpenLevel(LevelToOpenAfterRelease));
        }
    }
}

/// <summary>John with tied feet, and free.</summary>
[Forces("Releasing>Released")]
public sealed class JohnGraphics : ObjectGraphics
{
    private const float SecondsOfCheer = 4;

    [Required, Doc("How his place looks before.")] public SceneObject Broken { get; set; } = null!;
    [Required, Doc("How it looks afterwards.")] public SceneObject Rebuilded { get; set; } = null!;
    [Required, Doc("Plays while he is freed.")] public SpinEffect2 SpinEffect { get; set; } = null!;
    [Required, Doc("John.")] public Animator JohnAnimator { get; set; } = null!;
    [Required, Doc("His face.")] public SpriteLoader HeadLoader { get; set; } = null!;

    public void SetGraphicsReleased(bool animated)
    {
        if (animated)
        {
            StartZoom();
            SpinEffect.Run(onTimeToRunTransition: () => UpdateHeadTexture(happy: true), onStartCallbackExplosion: () => Play(Cheer()));
            return;
        }
        ShowPlace(isFree: true);
        JohnAnimator.SetTrigger($"{BuildingAnimationState.Rebuilded}");
    }

    public void SetGraphicsNotReleased() => ShowPlace(isFree: false);

    public void SetGraphicsFlickering() => JohnAnimator.SetTrigger($"{BuildingAnimationState.Highlight}");

    /// <summary>The scissors have come before John asked for them.</summary>
    public void FindScissors() => Next(HasScissorsAheadOfTimeBuble);

    public void UpdateHeadTexture(bool happy) => HeadLoader.TexturePath = happy ? "Map/lj/LJmap_head_happy" : "Map/lj/LJmap_head_sad";

    private void ShowPlace(bool isFree)
    {
        Broken.Active = !isFree;
        Rebuilded.Active = isFree;
    }

    private IEnumerable<Wait> Cheer()
    {
        JohnAnimator.SetTrigger($"{BuildingAnimationState.RebuildAnimated}");
        yield return Wait.Seconds(SecondsOfCheer);
        Next(Released);
    }
}

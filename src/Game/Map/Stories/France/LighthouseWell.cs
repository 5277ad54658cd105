/*
 * Plays the scene on top of the lighthouse, from the mended lamp to the reward. UpdateGraphics
 * starts one coroutine for each of Rebuilded, ReturnTavin and DropReward, and each ends by asking
 * for the next state with Next; TavinBubble lies between the first two. Two things outlive a
 * coroutine and sit in fields: the hidden top panel, and the place that HackAvatarPosition takes
 * from the way to the next level in Rebuilding and needs again in ReturnTavin.
 */
using static TavinWendle.FsmStateLighthouseWell;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The lamp burns again. From the top the hero sees the fog part over the mines, and hears a squeak.</summary>
[Forces("Rebuilded>TavinBubble"), Forces("ReturnTavin>DropReward"), Forces("DropReward>Disabled")]
public sealed class LighthouseWellGraphics : MapWellObjectGraphics
{
    private const int World = 2;
    private const string LevelBefore = "w2-3";
    private const string LevelAfter = "w2-4";

    /// <summary>
    /// Where the way ended before Rebuilding moved it; null as long as this object has not passed
    /// through that state.
    /// </summary>
    private Vector3? m_originalInPoint;
    private IDisposable? m_clearView;

    [Required, Doc("Hides the mines until the lamp shines on them.")] public SceneObject FogHost { get; set; } = null!;
    [Required, Doc("The hero on the lighthouse.")] public TKSpriteRendererGroup DummyTavin { get; set; } = null!;
    [Required, Doc("The hero goes in here.")] public SceneObject AvatarWalkPoint { get; set; } = null!;
    [Required, Doc("The camera looks at the black knight.")] public SceneObject CameraTargetBlackKnight { get; set; } = null!;
    [Required, Doc("The camera looks at the lighthouse.")] public SceneObject CameraTargetLighthouse { get; set; } = null!;
    [Doc("Seconds before the camera leaves.")] public float DelayBeforeCameraIn { get; set; } = 0.8f;
    [Doc("Seconds to the knight.")] public float CameraInTime { get; set; } = 1.8f;
    [Doc("How the camera goes there.")] public Ease CameraInEase { get; set; } = Ease.InOutSine;
    /// <summary>
    /// Counted from the camera's start and not from its arrival: 2 against a CameraInTime of 1.8
    /// leaves 0.2 seconds of rest before the fog moves.
    /// </summary>
    [Doc("Seconds from its start until the fog parts.")] public float CameraPauseTimeBeforeFog { get; set; } = 2;
    [Doc("Seconds from then until it returns.")] public float CameraPauseTimeAfterFog { get; set; } = 3;
    [Doc("Seconds on the way back.")] public float CameraOutTime { get; set; } = 1.8f;
    [Doc("How the camera comes back.")] public Ease CameraOutEase { get; set; } = Ease.InOutSine;
    [Doc("Seconds from then until the hero speaks.")] public float DelayBeforeBuble { get; set; } = 2;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        switch (state.To<FsmStateLighthouseWell>())
        {
            case Rebuilding:
                HackAvatarPosition(isHeld: true);
                break;
            case Rebuilded:
                // Kept in a field and not in a using, because the panel must stay hidden through
                // TavinBubble until ReturnTavin.
                m_clearView = HideTopPanel();
                Play(LookAround());
                break;
            case ReturnTavin:
                m_clearView?.Dispose();
                Play(ComeDown());
                break;
            case DropReward:
                Play(HandOverReward());
                break;
            case Disabled when isLoading:
                // On the live path HideFog has done this already; a load shows the end without the
                // drifting.
                FogHost.Active = false;
                break;
        }
    }

    /// <summary>Half of the banks drift to the left and half to the right.</summary>
    public void HideFog()
    {
        const float Seconds = 1.5f;
        GameSoundManager.PlayCloudsFadeOutEffect();
        MoveFog(alpha: 0, way: 300, Seconds);
        // The banks have faded after 1.5 seconds and the host goes at 2.5, before the camera turns
        // back at 3.
        Later(Seconds + 1, () => FogHost.Active = false);
    }

    /// <summary>For developers: the banks are back.</summary>
    public void ShowFog()
    {
        FogHost.Active = true;
        MoveFog(alpha: 1, way: -300, 0.1f);
    }

    /// <summary>For developers: the lamp was just mended.</summary>
    public void OnDebugClick()
    {
        UpdateGraphics(PutInto(Rebuilding), isLoading: true);
        ShowFog();
        EventDispatcher.Instance.Raise(new ShowFsmObjectsCurrentBubbleEvent());
    }

    private void MoveFog(float alpha, float way, float seconds)
    {
        SpriteRenderer[] banks = [.. FogHost.FindAll<SpriteRenderer>()];
        for (int i = 0; i < banks.Length; i++)
        {
            banks[i].FadeTo(alpha, seconds);
            // The step is relative. With a way of 300 the even banks go 300 to the left and the
            // odd ones 300 to the right; ShowFog passes -300 and so sends them the other way.
            banks[i].Host.MoveLocalBy(new Vector3(i % 2 == 0 ? -way : way, 0, 0), seconds);
        }
    }

    /// <summary>
    /// The way to the next level begins where it ends, so that the hero stays by the lighthouse though the road is free. He
    /// hangs on the place where the way begins: let go, it takes him along.
    /// </summary>
    private void HackAvatarPosition(bool isHeld)
    {
        SceneObject start = Hero.PlayerPoints[LevelBefore].PlayerPointOut;
        SceneObject end = Hero.PlayerPoints[LevelAfter].PlayerPointIn;
        if (isHeld)
        {
            m_originalInPoint = end.Position;
            end.Position = start.Position;
            return;
        }
        // Without a saved place the start stays where it is, and the hero is only set back onto
        // it.
        start.Position = m_originalInPoint ?? start.Position;
        Hero.Host.LocalPosition = Vector3.Zero;
    }

    private IEnumerable<Wait> LookAround()
    {
        const float FadeSeconds = 0.5f;
        const float SecondsUntilSqueak = 1.2f;
        using (InputHolding.HoldInput(this))
        {
            yield return WalkHero(Hero.Host, AvatarWalkPoint);
            yield return FadeHero(isVisible: false);
            ShowDummy(from: 0, to: 1, FadeSeconds);
            // At does not hold up the coroutine: 0.8 + 1.8 = 2.6 seconds from here the button
            // appears, just as the camera reaches the knight. MinesLogic keeps its buttons hidden
            // until this story is Disabled, so this one is shown by hand.
            At(DelayBeforeCameraIn + CameraInTime, () => Scene.Find<MinesLogic>()?.ShowKnightButton());
            yield return Wait.Seconds(DelayBeforeCameraIn);
            ScrollTo(CameraTargetBlackKnight, CameraInTime, CameraInEase);
            yield return Wait.Seconds(CameraPauseTimeBeforeFog);
            HideFog();
            At(SecondsUntilSqueak, () => Scene.Find<MinesGraphics>()?.Squeak());
            yield return Wait.Seconds(CameraPauseTimeAfterFog);
            ScrollTo(CameraTargetLighthouse, CameraOutTime, CameraOutEase);
            yield return Wait.Seconds(DelayBeforeBuble);
        }
        // Outside the using, so that the input is free again before the hero speaks.
        Next(TavinBubble);
    }

    private IEnumerable<Wait> ComeDown()
    {
        const float FadeSeconds = 0.5f;
        using (HoldInput())
        {
            yield return Wait.Seconds(0.5f);
            ShowDummy(from: 1, to: 0, FadeSeconds);
            yield return Wait.Seconds(FadeSeconds);
            // The hero has been invisible since LookAround and the dummy has just faded, so nobody
            // sees him change his place.
            HackAvatarPosition(isHeld: false);
            DummyTavin.Host.Active = false;
            FadeHero(isVisible: true);
            yield return Wait.Seconds(1 - FadeSeconds);
        }
        Next(FsmStateLighthouseCollect.WantResources);
        Next(DropReward);
    }

    private IEnumerable<Wait> HandOverReward()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        yield return GiveReward();
        TaskService.Current?.SelectNextMainLineTask(World, manualStart: true);
        Next(Disabled);
    }

    private void ShowDummy(float from, float to, float seconds)
    {
        DummyTavin.Host.Active = true;
        if (!DummyTavin.IsCached)
        {
            DummyTavin.Cache();
        }
        // Set at once, so that the dummy does not show its old alpha before the first step of the
        // tween.
        DummyTavin.Alpha = from;
        Tweens.Value(from, to, seconds, alpha => DummyTavin.Alpha = alpha);
    }
}

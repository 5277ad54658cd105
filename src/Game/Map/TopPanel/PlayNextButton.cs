namespace TavinWendle;

/// <summary>
/// Always leads on: names the level that comes next, and opens it as its pin does. While the story holds the road, that is
/// the last of the levels that give what it waits for. When the story is told, it leads to the next land, and in the last
/// one to the first level with a stage left.
/// </summary>
[Needs(typeof(Button))]
public sealed class PlayNextButton : Component
{
    private const float SecondsOfRest = 5;
    private const float BreathSeconds = 0.9f;
    private const float Breath = 1.015f;

    private Tween? m_rest;
    private bool m_isTapKept;

    [Required, Doc("Says which level comes next.")]
    public Text Label { get; set; } = null!;

    private static LevelButton? Pin
    {
        get
        {
            LevelsControllerEngine levels = LevelsController.Instance;
            string next = levels.GetLastUnlockedLevelId();
            LevelButton? pin = MapController.GetLevelButton(next) is { Host.Active: true, Button.Interactable: true } open && !levels.IsStageCompleted(next, 1) ? open : null;
            return pin is { IsJohnInTheWay: false }
                ? pin
                : MapController.Instance?.LevelButtons.LastOrDefault(static one => one.ResourceTarget.IsBubbleShowed() && one.Button.Interactable)
                    ?? pin ?? Unfinished;
        }
    }

    /// <summary>Rewards fly, or the hero walks on behind them.</summary>
    private static bool IsMapBusy =>
        !InputController.Instance.InputEnabled
            && InputController.Instance.InputBlockers.Any(static holder => holder == typeof(MapController) || holder == typeof(PlayerAvatar));

    private static MapInfo? NextLand =>
        MapUtils.GetMapInfo(MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index + 1) is { } next && next.IsUnlocked() ? next : null;

    private static LevelButton? Unfinished
    {
        get
        {
            LevelsControllerEngine levels = LevelsController.Instance;
            bool isTold = MapUtils.GetLastMapInfo().Scene == ScenesManager.Instance.GetCurrentMapScene()
                && levels.IsStageCompleted(levels.GetLastUnlockedLevelId(), 1) && TaskService.Current?.GetMainLineTask() is null;
            return isTold
                ? MapController.Instance?.LevelButtons.FirstOrDefault(one => one.Button.Interactable && levels.IsStageExist(one.Level, levels.GetLastCompletedStageForLevel(one.Level) + 1))
                : null;
        }
    }

    protected override void OnStarted()
    {
        GetComponent<Button>()!.Clicked.Add(OnClick);
        this.Hear<SyncBulbAnimationEvent>(_ => Refresh());
        this.Hear<SceneTransitionEndedEvent>(_ => Refresh());
        this.Hear<DialogChangedStateEvent>(change =>
        {
            // The next land opens with this list, and the player may stay here.
            if (change.Self is DialogMiniMap { CurrentDialogState: DialogState.EndHideAnimation })
            {
                Refresh();
            }
        });
        this.Hear<ToggleLevelAwardBubbleEvent>(_ => Refresh(), ListnerPriority.Low);
        this.Hear<LocalizationChangedEvent>(_ => Refresh(), ListnerPriority.Low);
        Refresh();
    }

    protected override void OnFrame()
    {
        if (IsMapBusy)
        {
            m_isTapKept |= Input.Touches is [{ Phase: TouchPhase.Began } touch, ..]
                && Pointing.At(touch.Position)?.Host is { } under && (under == Host || under.IsBelow(Host));
        }
        else if (m_isTapKept)
        {
            m_isTapKept = false;
            AnswerKeptTap();
        }
    }

    /// <summary>The player was ahead of what still flew or walked. If somebody speaks now, he is heard first.</summary>
    private void AnswerKeptTap()
    {
        if (InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0 && Scene.Find<DialogRebuild>() is null)
        {
            OnClick();
        }
    }

    private void Refresh()
    {
        LevelButton? pin = Pin;
        Host.Active = pin is not null || NextLand is not null;
        if (Host.Active)
        {
            Label.Value = pin is null ? Translate("dialog.miniMap.button.switch") : string.Format(Translate("map.btn.playLevel"), pin.Number);
            m_rest?.Kill();
            Tweens.Kill(Host);
            Host.Scale = Vector3.One;
            m_rest = Later(SecondsOfRest, () => Host.ScaleTo(Breath, BreathSeconds).Ease(Ease.InOutSine).Loops(Tween.Endless, backAndForth: true));
        }
    }

    private void OnClick()
    {
        LevelButton? pin = Pin;
        if (pin is { HearsTaps: true })
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = pin.Host, Animated = true, AnimationTime = 0.8f, Ease = Ease.InOutQuad });
            pin.OnClick();
        }
        else if (pin is null && NextLand is { } land)
        {
            DialogMiniMap.CreateAndShow(storyCompleted: false, land.Scene);
        }
    }
}

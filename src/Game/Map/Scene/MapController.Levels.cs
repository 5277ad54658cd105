using Config;

namespace TavinWendle;

// As far as the road is open, the hero walks on.
public sealed partial class MapController
{
    private const float SecondsToNextStep = 1;

    private bool m_isChestOpen;

    public const float LOCKED_LEVEL_BUTTON_WITH_FRIENDS_ALPHA = 0.5f;

    /// <summary>The first level that the story keeps closed, if there is one.</summary>
    public static string? GetFirstBlockedLevelId() => PinVisibility.FirstBlocked();

    /// <summary>A moment after a task's chest its next step comes. Until then nobody knows what leads on.</summary>
    public bool IsStoryAboutToGoOn { get; private set; }

    /// <summary>Friends are ahead of the player: their pins show faintly.</summary>
    public void ShowLevelsWithFriends(IReadOnlyList<LevelButton> levels) => PinVisibility.ShowFaintly(levels);

    public void UpdateLevelsVisibilityToCorrespondBlockers()
    {
        PinVisibility.Update();
        EventDispatcher.Instance.Raise(new SyncBulbAnimationEvent());
    }

    /// <summary>A jump may have led him past a level that the story still keeps closed. He would vanish with its pin, so he waits before it.</summary>
    public void KeepHeroOnOpenRoad()
    {
        if (GetLevelButton(PlayerAvatar.CurrentPosition) is { Host.Active: false } hidden && PlayerAvatar.Host.IsBelow(hidden.Host)
            && LevelsController.Instance.GetLevelById(GetFirstBlockedLevelId() ?? "")?.Prev is { } last)
        {
            Progress.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), last.Id);
            PlayerAvatar.SetInitialPosition();
        }
    }

    public void UnlockSideQuest(string levelId)
    {
        LevelsController.Instance.UnlockLevel(levelId);
        if (GetLevelButton(levelId) is { } pin)
        {
            pin.Host.Active = true;
            pin.LevelState = MapLevelState.NotStarted;
            pin.UpdateImage(MapLevelState.NotStarted, pressed: false, refreshText: true);
            pin.Button.Interactable = true;
            pin.StartRepeatAnimtionBulb2();
        }
    }

    /// <summary>He only walks on, along the main line, as far as the levels and the story are open.</summary>
    private bool IsAvatarCanBeMovedToNextLevel(string? next)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (next is null
            || LevelUtils.CompareLevelsPositions(next, Progress.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), levels.GetFirstLevelIndex), LevelComparsionResult.BeforeOrSame))
        {
            return false;
        }
        return levels.GetLevelById(next) is { NestingIndex: < 1, IsUnlocked: true }
            && (GetFirstBlockedLevelId() is not { } blocked || !LevelUtils.CompareLevelsPositions(next, blocked, LevelComparsionResult.AfterOrSame));
    }

    /// <summary>Answers whether the hero walks; only then the end is told.</summary>
    private bool TryToMoveAvatarToNextLevel(string? next, Action? onComplete)
    {
        if (next is null || !IsAvatarCanBeMovedToNextLevel(next))
        {
            return false;
        }
        if (!PlayerAvatar.Exists())
        {
            Log.Error("m_playerAvatar == null");
            return false;
        }
        DialogsQueue?.ToggleSafeTime(false, this);
        ShowWayOf(next, GetLevelButton(next)?.PlayerPointIn);
        PlayerAvatar.ChangePosition(next, () =>
        {
            DialogsQueue?.ToggleSafeTime(true, this);
            onComplete?.Invoke();
        });
        SadnessAnimation?.ChangeLevel(next, force: false);
        return true;
    }

    /// <summary>Leads the view back to the hero if he is not seen well.</summary>
    public void ShowHero() => ShowWayOf(PlayerAvatar.CurrentPosition, PlayerAvatar.Host);

    /// <summary>The view follows the hero, and leaves room for what hangs over him and for the buttons below.</summary>
    private void ShowWayOf(string next, SceneObject? hero)
    {
        const float Beside = 60;
        const float Below = 40;
        const float Above = 200;
        const float Seconds = 0.8f;
        if (GetLevelButton(next)?.Host is { } pin && !(IsFree(pin) && (hero is null || IsFree(hero))))
        {
            ScrollToPositionInWorld(RestingView.Near(this, pin.Position), true, Seconds, Ease.InOutQuad, ZoomState.Def);
        }

        bool IsFree(SceneObject foot) =>
            TopPanelController.LeavesFree(new Rect(foot.Position.X - Beside, foot.Position.Y - Below, 2 * Beside, Below + Above));
    }

    private void UpdateLevelsVisibilityAndMoveAvatar(Action? onComplete)
    {
        UpdateLevelsVisibilityToCorrespondBlockers();
        TryToMoveAvatarToNextLevel(LevelsController.Instance.GetLastUnlockedLevelId(), onComplete);
    }

    /// <summary>The road is free: first comes the chest of the finished task, then levels appear and the hero walks on, and then the story takes its next step.</summary>
    private void MapBlockerReleased(MapBlockerReleasedEvent e)
    {
        if (m_isChestOpen)
        {
            // Nobody walks below it. What follows the chest sees this road, too.
            return;
        }
        if (TaskService.Current?.GetMainLineTask() is not { Completed: true, State: not TaskStatus.Claimed } task)
        {
            UpdateLevelsVisibilityAndMoveAvatar(static () => NextFsmStep(false));
            return;
        }
        string next = LevelsController.Instance.GetLastUnlockedLevelId();
        if (IsAvatarCanBeMovedToNextLevel(next))
        {
            // A game that ends now finds him there.
            Progress.SetValue(UMFields.PENDING_AVATAR_MOVE_LEVEL, next);
        }
        m_isChestOpen = true;
        DropRewardForTask(task, () =>
        {
            m_isChestOpen = false;
            UpdateLevelsVisibilityToCorrespondBlockers();
            if (!TryToMoveAvatarToNextLevel(LevelsController.Instance.GetLastUnlockedLevelId(), BeginNextTask))
            {
                // The next story holds the road itself: it is the one that goes on.
                BeginNextTask();
            }
        });
    }

    private void BeginNextTask()
    {
        DialogsQueue?.ToggleSafeTime(false, this);
        IsStoryAboutToGoOn = true;
        Progress.Remove(UMFields.PENDING_AVATAR_MOVE_LEVEL);
        TaskService.Current?.SelectNextMainLineTask(MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index, manualStart: false);
        Later(SecondsToNextStep, () =>
        {
            IsStoryAboutToGoOn = false;
            NextFsmStep(false);
            DialogsQueue?.ToggleSafeTime(true, this);
        });
    }
}

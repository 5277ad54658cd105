using Config;

namespace TavinWendle;

// The story decides how far the player may go: pins from the first closed level on are hidden.
public sealed partial class MapController
{
    public const float LOCKED_LEVEL_BUTTON_WITH_FRIENDS_ALPHA = 0.5f;

    private static readonly (string Level, string From, FsmState[] States)[] s_earlyChains =
    [
        ("15", "15-1", [new(FsmStateArmy.TavinQuestBubble), new(FsmStateArmy.WantResources)]),
        ("17", "17-1", [new(FsmStateCastle.QuestBober), new(FsmStateCastle.WantResources)]),
    ];

    /// <summary>The first level that the story keeps closed, if there is one.</summary>
    public static string? GetFirstBlockedLevelId()
    {
        List<string> blocked = [.. Scene.FindAll<MapBlocker>().Select(static blocker => blocker.GetLockedLevel()).Where(static level => !string.IsNullOrEmpty(level)).OfType<string>()];
        blocked.Sort(static (one, other) =>
        {
            LevelComparsionResult relation = LevelUtils.CompareLevelsPositions(one, other);
            return relation.Has(LevelComparsionResult.Same) ? 0 : relation.Has(LevelComparsionResult.Before) ? -1 : 1;
        });
        return blocked.FirstOrDefault();
    }

    public void UpdateLevelsVisibilityToCorrespondBlockers()
    {
        UpdateMainLine();
        UpdateSideQuests();
        EventDispatcher.Instance.Raise(new SyncBulbAnimationEvent());
    }

    /// <summary>Friends are ahead of the player: their pins show faintly.</summary>
    public void ShowLevelsWithFriends(IReadOnlyList<LevelButton> levels)
    {
        List<LevelButton> hidden = [.. levels.Where(static pin => !pin.Host.Active)];
        string? blocked = GetFirstBlockedLevelId();
        hidden.ForEach(static pin => pin.Host.Active = true);
        ShowHiddenLevelsAnimated(hidden, LOCKED_LEVEL_BUTTON_WITH_FRIENDS_ALPHA);
        hidden.Find(pin => pin.Level == blocked)?.Lock();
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

    private bool HasFriend(LevelButton pin) => FriendsPositionsController?.LevelsWithFriends.ContainsKey(pin) == true;

    private void UpdateMainLine()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        string? blocked = GetFirstBlockedLevelId();
        string last = levels.GetLastUnlockedLevelId();
        List<LevelButton> appearing = [];
        LevelData? level = levels.GetFirstLevel();
        for (; level is not null && level.Id != blocked && GetLevelButton(level.Id) is { } pin; level = level.Next)
        {
            if (!pin.Host.Active || HasFriend(pin))
            {
                appearing.Add(pin);
            }
            if (pin.Level == last)
            {
                pin.Init();
            }
            pin.Host.Active = true;
        }
        HideFrom(level);
        ShowHiddenLevelsAnimated(appearing, 1);
    }

    private void UpdateSideQuests()
    {
        List<LevelButton> appearing = [];
        foreach (List<LevelData> chain in LevelsController.Instance.SideQuests.Values)
        {
            if (!chain[0].IsUnlocked && !IsShownEarly(chain[0].Id))
            {
                HideFrom(chain[0]);
                continue;
            }
            foreach (LevelButton pin in chain.Select(static level => GetLevelButton(level.Id)).OfType<LevelButton>().Where(static pin => !pin.Host.Active))
            {
                pin.Host.Active = true;
                appearing.Add(pin);
            }
        }
        ShowHiddenLevelsAnimated(appearing, 1);
    }

    /// <summary>Two branches can be seen as soon as somebody talks of them.</summary>
    private static bool IsShownEarly(string firstLevel) => Array.Exists(s_earlyChains, chain =>
        chain.From == firstLevel
        && LevelsController.Instance.IsLevelUnlocked(chain.Level)
        && Array.Exists(chain.States, static state => FsmController.Instance.GetStateOfObject(state.GetObjectName()) == state));

    private void HideFrom(LevelData? level)
    {
        for (; level is not null; level = level.Next)
        {
            if (GetLevelButton(level.Id) is { } pin && !HasFriend(pin))
            {
                pin.Host.Active = false;
            }
        }
    }

    private void ShowHiddenLevelsAnimated(List<LevelButton> pins, float alpha)
    {
        const float Between = 0.1f;
        const float FadeSeconds = 0.4f;
        if (pins.Count == 0)
        {
            return;
        }
        Sequence fades = Tweens.Sequence();
        float at = 0;
        foreach (LevelButton pin in pins.OrderBy(static pin => pin.Level, StringComparer.Ordinal))
        {
            CanvasGroup look = pin.GetComponent<CanvasGroup>()!;
            look.Alpha = HasFriend(pin) ? LOCKED_LEVEL_BUTTON_WITH_FRIENDS_ALPHA : 0;
            fades.At(at += Between, look.FadeTo(alpha, FadeSeconds));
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
            Logger.LogError("m_playerAvatar == null");
            return false;
        }
        DialogsQueue?.ToggleSafeTime(false, this);
        PlayerAvatar.ChangePosition(next, () =>
        {
            DialogsQueue?.ToggleSafeTime(true, this);
            onComplete?.Invoke();
        });
        SadnessAnimation?.ChangeLevel(next, force: false);
        return true;
    }

    private void UpdateLevelsVisibilityAndMoveAvatar(Action? onComplete)
    {
        UpdateLevelsVisibilityToCorrespondBlockers();
        TryToMoveAvatarToNextLevel(LevelsController.Instance.GetLastUnlockedLevelId(), onComplete);
    }

    /// <summary>The road is free: first the reward of the finished task, then the walk, then the next step of the story.</summary>
    private void MapBlockerReleased(MapBlockerReleasedEvent e)
    {
        if (TaskService.Current?.GetMainLineTask() is not { Completed: true, State: not TaskStatus.Claimed } task)
        {
            UpdateLevelsVisibilityAndMoveAvatar(static () => NextFsmStep(false));
            return;
        }
        string next = LevelsController.Instance.GetLastUnlockedLevelId();
        bool canMove = IsAvatarCanBeMovedToNextLevel(next);
        if (canMove)
        {
            Progress.SetValue(UMFields.PENDING_AVATAR_MOVE_LEVEL, next);
        }
        DropRewardForTask(task, () => UpdateLevelsVisibilityAndMoveAvatar(() => BeginNextTask(canMove)));
    }

    private void BeginNextTask(bool hasMoved)
    {
        DialogsQueue?.ToggleSafeTime(false, this);
        if (hasMoved)
        {
            Progress.Remove(UMFields.PENDING_AVATAR_MOVE_LEVEL);
        }
        TaskService.Current?.SelectNextMainLineTask(MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index, manualStart: false);
        Tweens.After(1, () =>
        {
            NextFsmStep(false);
            DialogsQueue?.ToggleSafeTime(true, this);
        });
    }
}

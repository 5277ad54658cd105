namespace TavinWendle;

/// <summary>The story decides how far the player may go: pins from the first closed level on are hidden.</summary>
internal static class PinVisibility
{
    private static readonly (string Level, string From, FsmState[] States)[] s_earlyChains =
    [
        ("15", "15-1", [new(FsmStateArmy.TavinQuestBubble), new(FsmStateArmy.WantResources)]),
        ("17", "17-1", [new(FsmStateCastle.QuestBober), new(FsmStateCastle.WantResources)]),
    ];

    /// <summary>The first level that the story keeps closed, if there is one.</summary>
    public static string? FirstBlocked()
    {
        List<string> blocked = [.. Scene.FindAll<MapBlocker>().Select(static blocker => blocker.GetLockedLevel()).Where(static level => !string.IsNullOrEmpty(level)).OfType<string>()];
        blocked.Sort(static (one, other) =>
        {
            LevelComparsionResult relation = LevelUtils.CompareLevelsPositions(one, other);
            return relation.Has(LevelComparsionResult.Same) ? 0 : relation.Has(LevelComparsionResult.Before) ? -1 : 1;
        });
        return blocked.FirstOrDefault();
    }

    public static void Update()
    {
        UpdateMainLine();
        UpdateSideQuests();
    }

    /// <summary>Friends are ahead of the player: their pins show faintly.</summary>
    public static void ShowFaintly(IReadOnlyList<LevelButton> levels)
    {
        List<LevelButton> hidden = [.. levels.Where(static pin => !pin.Host.Active)];
        string? blocked = FirstBlocked();
        hidden.ForEach(static pin => pin.Host.Active = true);
        ShowHiddenLevelsAnimated(hidden, MapController.LOCKED_LEVEL_BUTTON_WITH_FRIENDS_ALPHA);
        hidden.Find(pin => pin.Level == blocked)?.Lock();
    }

    private static bool HasFriend(LevelButton pin) => MapController.Instance?.FriendsPositionsController?.LevelsWithFriends.ContainsKey(pin) == true;

    private static void UpdateMainLine()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        string? blocked = FirstBlocked();
        string last = levels.GetLastUnlockedLevelId();
        List<LevelButton> appearing = [];
        LevelData? level = levels.GetFirstLevel();
        for (; level is not null && level.Id != blocked && MapController.GetLevelButton(level.Id) is { } pin; level = level.Next)
        {
            if (!pin.Host.Active || HasFriend(pin))
            {
                appearing.Add(pin);
            }
            pin.OpenRoad();
            if (pin.Level == last)
            {
                pin.Init();
            }
            pin.Host.Active = true;
        }
        HideFrom(level);
        ShowHiddenLevelsAnimated(appearing, 1);
    }

    private static void UpdateSideQuests()
    {
        List<LevelButton> appearing = [];
        foreach (List<LevelData> chain in LevelsController.Instance.SideQuests.Values)
        {
            if (!chain[0].IsUnlocked && !IsShownEarly(chain[0].Id))
            {
                HideFrom(chain[0]);
                continue;
            }
            foreach (LevelButton pin in chain.Select(static level => MapController.GetLevelButton(level.Id)).OfType<LevelButton>().Where(static pin => !pin.Host.Active))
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

    private static void HideFrom(LevelData? level)
    {
        for (; level is not null; level = level.Next)
        {
            if (MapController.GetLevelButton(level.Id) is { } pin && !HasFriend(pin))
            {
                pin.Host.Active = false;
            }
        }
    }

    private static void ShowHiddenLevelsAnimated(List<LevelButton> pins, float alpha)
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
            look.Alpha = HasFriend(pin) ? MapController.LOCKED_LEVEL_BUTTON_WITH_FRIENDS_ALPHA : 0;
            fades.At(at += Between, look.FadeTo(alpha, FadeSeconds));
        }
    }
}

namespace TavinWendle;

/// <summary>What the road waits for, in a word or two, and what leads there: a level, somebody's question, a reward.</summary>
internal sealed record WayOn(string Name, Action Go)
{
    /// <summary>Why it leads back: icon id of what is to be had there.</summary>
    public string Picture { get; init; } = "";

    /// <summary>It leads to this level, which can wait.</summary>
    public LevelButton? Level { get; private init; }

    /// <summary>It leads to a question, and names what a yes does there.</summary>
    public bool IsYes { get; private init; }

    /// <summary>It pays or agrees to something, which the player has to have read.</summary>
    public bool IsPromise { get => field || IsYes; init; }

    /// <summary>
    /// Nothing while a scene plays or something is being built, and where the land has nothing left to do. What can be mended or built
    /// comes before any level, but after somebody who has to be heard.
    /// </summary>
    public static WayOn? Find(WorkToPay work)
    {
        work.HasChanged();
        if (work.IsMending)
        {
            return null;
        }
        if (FsmController.Instance.IsNextStepCauseTransition())
        {
            return new(Translate("map.btn.goOn"), static () => MapController.NextFsmStep(false));
        }
        LevelButton? pin = NextLevel();
        WayOn? way = MapController.Instance?.AskedFor is { } goal ? ToMarked(goal) : pin is { IsJohnInTheWay: false } ? To(pin) : AskAround();
        return way is { Level: null } ? way : work.Way() ?? way ?? (pin is null ? Lit() : To(pin)) ?? NextLand() ?? Unfinished();
    }

    /// <summary>The first level on the road that isn't won, if it is open.</summary>
    public static LevelButton? NextLevel()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        string next = levels.GetLastUnlockedLevelId();
        return levels.IsStageCompleted(next, 1) ? null : OpenPin(next);
    }

    /// <summary>
    /// Whether the player is sent back to this stage: whoever closes the road, or tells the land's last story, waits for it. Answers which level is
    /// closed till then, empty at the land's end.
    /// </summary>
    public static bool LeadsBack(LevelDef stage, out string closed)
    {
        LevelButton? next = NextLevel();
        closed = next?.Number ?? LevelUtils.GetLevelIdWithoutWorld(MapController.GetFirstBlockedLevelId() ?? "");
        return next is null or { IsJohnInTheWay: true } && Holding().Take(1).Any(story => StagesFor(story, []).Contains(stage));
    }

    /// <summary>Whoever closes the road will ask for something else after what he waits for now.</summary>
    public static bool IsMoreToCome => Holding().Take(1).Any(static story => story.Transitions
        .Any(way => way.StateFrom.ToEnumInt() > story.CurrentState.ToEnumInt() && way.ConditionPrices.Exists(static price => !price.Check())));

    /// <summary>What this story needs to go on.</summary>
    public static WayOn? Of(FsmObject story) => To(story, []);

    /// <summary>A tap on it was in vain: what has to be done before, at least the next level.</summary>
    public static WayOn? Before(FsmObject story) => Before(story, story.GetComponent<MapFsmObject>()!, [story]) ?? (NextLevel() is { } pin ? To(pin) : null);

    private static LevelButton? OpenPin(string level) => MapController.GetLevelButton(level) is { Host.Active: true, Button.Interactable: true } pin ? pin : null;

    /// <summary>Brings a place of the map into view.</summary>
    public static void ScrollTo(SceneObject place) => EventDispatcher.Instance.Raise(
        new ScrollMapToTransformEvent { Transform = place, Animated = true, AnimationTime = 0.8f, Ease = Ease.InOutQuad });

    private static WayOn To(LevelButton pin) => new(string.Format(Translate("map.btn.playLevel"), pin.Number), () =>
    {
        ScrollTo(pin.Host);
        pin.OnClick();
    })
    { Level = pin };

    /// <summary>Its own bubble shows what it gives.</summary>
    private static WayOn ToMarked(LevelButton pin) => To(pin) with { Picture = pin.ResourceTarget.Picture };

    private static WayOn? ToLit(LevelsHighlighter light) =>
        light.OpenLevels.Select(static level => OpenPin(level.Id)).FirstOrDefault(static pin => pin is not null) is { } pin ? To(pin) with { Picture = light.Picture } : null;

    /// <summary>What the first story needs that can go on.</summary>
    private static WayOn? AskAround()
    {
        HashSet<FsmObject> asked = [];
        return Holding().Select(story => To(story, asked)).FirstOrDefault(static way => way is not null);
    }

    /// <summary>Whoever closes the road is asked first, then the story of the player's task, then everybody else.</summary>
    private static IEnumerable<FsmObject> Holding()
    {
        string? closed = MapController.GetFirstBlockedLevelId();
        string? task = (TaskService.Current?.GetMainLineTask() as FsmTask)?.FsmObject;
        return FsmController.Instance.FsmObjects.OrderByDescending(story =>
            story.GetComponents<MapBlocker>().Any(blocker => closed is not null && blocker.GetLockedLevel() == closed) ? 2 : story.Name == task ? 1 : 0);
    }

    /// <summary>What a story needs to go on. It may wait for another one.</summary>
    private static WayOn? To(FsmObject story, HashSet<FsmObject> asked)
    {
        if (!asked.Add(story) || story.GetComponent<MapFsmObject>() is not { } thing)
        {
            return null;
        }
        MapDialogDef? words = thing.Words;
        WayOn? talk = words is null ? null : new(NameOf(words), () => thing.OnClick()) { IsYes = words is { ButtonText.Length: > 0, LeadsOn: true } };
        return words is { OnTap: false, LeadsOn: true }
            ? talk
            : Before(story, thing, asked) ?? (words is { OnTap: false } || thing.WaitsForTap ? talk ?? new(Translate("map.btn.goOn"), () => thing.OnClick()) : null);
    }

    private static WayOn? Before(FsmObject story, MapFsmObject thing, HashSet<FsmObject> asked) =>
        story.Transitions.Where(way => way.StateFrom == story.CurrentState).SelectMany(static way => way.Conditions)
            .Where(static condition => !condition.Check()).Select(condition => To(condition, thing, asked)).FirstOrDefault(static way => way is not null);

    private static WayOn? To(IFsmTransitionCondition condition, MapFsmObject thing, HashSet<FsmObject> asked) => condition switch
    {
        FsmTransitionConditionState other when FsmController.Instance.GetFsmObject(other.State.GetObjectName()) is { } story => To(story, asked),
        FsmTransitionConditionLevel { State: StageState.Completed } level when OpenPin(level.Level) is { } pin => To(pin) with { Picture = thing.Lights?.Picture ?? "" },
        FsmTransitionConditionPrice when thing.Lights is { } light => ToLit(light),
        FsmTransitionConditionRewarded => new(Translate("dialog.claim.button"), StoryVerbs.FreeRoad),
        _ => null,
    };

    /// <summary>All stages that this story waits for, or another one before it.</summary>
    private static IEnumerable<LevelDef> StagesFor(FsmObject story, HashSet<FsmObject> asked) => !asked.Add(story) ? [] : story.Transitions
        .Where(way => way.StateFrom == story.CurrentState).SelectMany(static way => way.Conditions).Where(static condition => !condition.Check()).SelectMany(condition => condition switch
        {
            FsmTransitionConditionState other when FsmController.Instance.GetFsmObject(other.State.GetObjectName()) is { } earlier => StagesFor(earlier, asked),
            FsmTransitionConditionLevel { State: StageState.Completed } level => [new LevelDef(level.Level, Math.Max(1, (int)level.Stage))],
            FsmTransitionConditionPrice => story.GetComponent<MapFsmObject>()?.Lights?.OpenLevels ?? [],
            _ => Enumerable.Empty<LevelDef>(),
        });

    /// <summary>Nobody promises what can't be paid yet.</summary>
    private static string NameOf(MapDialogDef words) =>
        words.ButtonText.Length == 0 || words is MapDialogDefWithPrice { LeadsOn: false } ? Translate("map.btn.goOn") : words.ButtonText.StartsWith('$') ? Translate(words.ButtonText[1..]) : words.ButtonText;

    /// <summary>A level that gives what somebody waits for.</summary>
    private static WayOn? Lit() =>
        MapController.Instance?.LevelButtons.LastOrDefault(static one => one.ResourceTarget.IsBubleShowed() && one.Button.Interactable) is { } pin ? ToMarked(pin) : null;

    private static WayOn? NextLand() =>
        MapUtils.GetMapInfo(MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index + 1) is { } land && land.IsUnlocked()
            ? new(Translate("dialog.miniMap.button.switch"), () => DialogMiniMap.CreateAndShow(storyCompleted: false, land.Scene))
            : null;

    /// <summary>The whole story is told.</summary>
    private static WayOn? Unfinished()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        bool isTold = MapUtils.GetLastMapInfo().Scene == ScenesManager.Instance.GetCurrentMapScene()
            && levels.IsStageCompleted(levels.GetLastUnlockedLevelId(), 1) && TaskService.Current?.GetMainLineTask() is null;
        return isTold && MapController.Instance?.LevelButtons
            .FirstOrDefault(one => one.Button.Interactable && levels.IsStageExist(one.Level, levels.GetLastCompletedStageForLevel(one.Level) + 1)) is { } pin
                ? To(pin)
                : null;
    }
}

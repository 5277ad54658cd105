using TavinWendle;

namespace Automator;

/// <summary>The next action begins inside the message.</summary>
public sealed class BotActionWaitForEvent(Type eventType) : BotAction
{
    protected override string? Note => $"{nameof(BotActionWaitForEvent)} for {eventType}";

    protected override void Act() => Bot.Instance.WaitForEvent(eventType);

    public override string ToString() => $"BotActionWaitForEvent: {eventType}";
}

public sealed class BotActionWaitForFsmState(FsmState state) : BotAction
{
    public BotActionWaitForFsmState(Enum state) : this(new FsmState(state))
    {
    }

    protected override string? Note => $"{nameof(BotActionWaitForFsmState)}: {state}";

    protected override void Act() => CompleteWhen(() => FsmController.Instance.GetStateOfObject(state.GetObjectName()) == state);
}

public sealed class BotActionWaitForInputEnabled : BotAction
{
    protected override void Act() => CompleteWhen(static () => InputController.Instance.InputEnabled);
}

/// <summary>On the road, the story too must have let the player through.</summary>
public sealed class BotActionWaitForLevelUnlocked(string levelId, int stage) : BotAction
{
    protected override void Act() => CompleteWhen(() =>
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        return levels.IsLevelUnlocked(levelId) && (levels.Levels[levelId].IsSide || stage != 1 || !IsRoadClosed(levels.GetLastUnlockedLevelId()));
    });

    private static bool IsRoadClosed(string last) =>
        MapController.GetFirstBlockedLevelId() is { } blocked && LevelUtils.CompareLevelsPositions(last, blocked, LevelComparsionResult.AfterOrSame);
}

/// <summary>Until a dialog that nobody asked for could open.</summary>
public sealed class BotActionWaitForSafeTime : BotAction
{
    protected override void Act() => ApplicationController.Instance!.SafeDialogsQueue.Add(new SafeDialogsQueueItem
    {
        Uid = nameof(BotActionWaitForSafeTime),
        SceneType = SafeDialogsQueueSceneType.Main | SafeDialogsQueueSceneType.Maps,
        CancelOnSceneChange = false,
        Action = () => Complete(),
    });
}

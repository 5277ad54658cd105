/*
 * Holds the scenario until the game reaches some state. Most waits poll through CompleteWhen; the
 * others leave the bot a message type to watch for, or queue a callback that completes the action.
 * None has a time limit.
 */
using TavinWendle;

namespace Automator;

/// <summary>The next action begins inside the message.</summary>
public sealed class BotActionWaitForEvent(Type eventType) : BotAction
{
    /// <summary>
    /// While the type is set, NextAction returns early, so another action's completion can't lead
    /// on. The bot clears it when the message comes.
    /// </summary>
    public override void Execute() => Bot.Instance.WaitForEvent(eventType);

    public override string ToString() => $"BotActionWaitForEvent: {eventType}";
}

public sealed class BotActionWaitForFsmState(FsmState state) : BotAction
{
    public BotActionWaitForFsmState(Enum state) : this(new FsmState(state))
    {
    }

    public override void Execute() => CompleteWhen(() => FsmController.Instance.GetStateOfObject(state.GetObjectName()) == state);
}

public sealed class BotActionWaitForInputEnabled : BotAction
{
    public override void Execute() => CompleteWhen(static () => InputController.Instance.InputEnabled);
}

/// <summary>On the road, the story too must have let the player through.</summary>
public sealed class BotActionWaitForLevelUnlocked(string levelId, int stage) : BotAction
{
    public override void Execute() => CompleteWhen(() =>
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        // The road is checked only for stage 1 of a level that is not a side level; stage 2 needs
        // nothing but the unlocked level.
        return levels.IsLevelUnlocked(levelId) && (levels.Levels[levelId].IsSide || stage != 1 || !IsRoadClosed(levels.GetLastUnlockedLevelId()));
    });

    private static bool IsRoadClosed(string last) =>
        MapController.GetFirstBlockedLevelId() is { } blocked && LevelUtils.CompareLevelsPositions(last, blocked, LevelComparsionResult.AfterOrSame);
}

/// <summary>Until a dialog that nobody asked for could open.</summary>
public sealed class BotActionWaitForSafeTime : BotAction
{
    /// <summary>
    /// The queue decides when the action runs, on the main scene or a map, and the entry outlives a
    /// change of scene.
    /// </summary>
    public override void Execute() => ApplicationController.Instance!.SafeDialogsQueue.Add(new SafeDialogsQueueItem
    {
        Uid = nameof(BotActionWaitForSafeTime),
        SceneType = SafeDialogsQueueSceneType.Main | SafeDialogsQueueSceneType.Maps,
        CancelOnSceneChange = false,
        Action = () => Complete(),
    });
}

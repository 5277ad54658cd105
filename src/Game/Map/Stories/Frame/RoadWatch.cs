namespace TavinWendle;

/// <summary>
/// Sees when a story has freed the road or done the player's task. The reward of a task comes at once, so that no end of the game
/// can come between. Otherwise the hero walks on as soon as nobody plays or speaks any more.
/// </summary>
public sealed class RoadWatch : Component
{
    private string? m_blocked;
    private Routine? m_watch;
    private bool m_hasArrived;

    private bool IsQuiet => m_hasArrived && InputController.Instance.InputEnabled && DialogRebuild.Open is null;

    protected override void OnCreated()
    {
        this.Hear<BatchStartEvent>(_ => Remember());
        // By then it is open what the player may claim first.
        this.Hear<SceneTransitionEndedEvent>(e => m_hasArrived |= e.State == SceneTransitionState.Hided, ListnerPriority.Low);
        this.Hear<MapBlockerReleasedEvent>(_ => Remember());
        // The pins show the road as it is now.
        this.Hear<SyncBulbAnimationEvent>(_ => Remember());
        this.Hear<FsmObjectStateChangedEvent>(_ => m_watch = m_watch is { IsRunning: true } running ? running : Run(Watch()));
    }

    /// <summary>A story that goes on after the player's task hands over the reward itself.</summary>
    private bool IsRewardDue => m_hasArrived && !FsmTransitionConditionRewarded.IsMet
        && TaskService.Current?.GetMainLineTask() is FsmTask task && FsmController.Instance.GetFsmObject(task.FsmObject) is { } story
        && !story.Transitions.Any(way => way.StateFrom == story.CurrentState);

    private void Remember() => m_blocked = MapController.GetFirstBlockedLevelId();

    private IEnumerable<Wait> Watch()
    {
        yield return Wait.EndOfFrame;
        if (!IsRewardDue)
        {
            yield return Wait.Until(() => IsQuiet || IsRewardDue);
        }
        if (!FsmTransitionConditionRewarded.IsMet || m_blocked != MapController.GetFirstBlockedLevelId())
        {
            StoryVerbs.FreeRoad();
        }
    }
}

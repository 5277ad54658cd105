/*
 * Points the player to whoever or whatever a story task waits for. The general class takes any
 * story task of the current land, and its subclasses claim single quests and change only the tag
 * that selects the bubble. The sailor and the well have classes of their own, because they first
 * look at the state of the object to choose what to show. All paths but the sailor's hiding meet
 * in Speak, which leads to a level, opens a bubble or points at the object. Quest classes carry a
 * higher priority, since the general one matches the same tasks.
 */
namespace TavinWendle;

/// <summary>
/// Lets whoever the task is about say what he has to say now, or leads to the level that he waits for. While he needs nothing,
/// the map shows where he stands.
/// </summary>
public class TaskHighlightFsmQuest : ITaskHighlight
{
    /// <summary>Chooses among several bubbles of one state.</summary>
    public virtual string? DialogTag => null;

    public virtual bool IsCompatibleWithTask(BaseTask task) => task.GetTaskType() == TaskType.FSM;

    public virtual int Priority => TaskHighlightTools.General;

    public virtual void Highlight(BaseTask task)
    {
        if (CanHighlight(task))
        {
            Speak(((FsmTask)task).FsmObject, DialogTag);
        }
    }

    /// <summary>
    /// On a map without info the index is null, which equals no land number, so the answer is
    /// false.
    /// </summary>
    public virtual bool CanHighlight(BaseTask task) =>
        task is FsmTask quest && quest.World == MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.Index;

    /// <summary>Nothing happens if the object stands on another map.</summary>
    internal static void Speak(string objectName, string? tag)
    {
        if (FsmController.Instance.GetFsmObject(objectName) is not { } story || story.GetComponent<MapFsmObject>() is not { } quest)
        {
            return;
        }
        // The way to a level is taken only if no tag was given, the object has no words now and a
        // way exists. A quest with a tag of its own therefore always goes on to ShowNeeds.
        if (tag is null && quest.Words is null && WayOn.Of(story) is { } way)
        {
            way.Go();
        }
        else if (!quest.ShowNeeds(tag))
        {
            TaskHighlightTools.ShowWhere(quest.Host);
        }
    }

    /// <summary>
    /// Compares text, so the state must be written exactly as in the task's TargetValue, such as
    /// "Circus:Disabled".
    /// </summary>
    private protected static bool Leads(BaseTask task, Enum state) => task is FsmTask quest && quest.TargetValue == FsmState.AnyEnumToFsmStateString(state);
}

public sealed class TaskHighlightFsmQuestCircus : TaskHighlightFsmQuest
{
    public override string DialogTag => "circus";

    public override int Priority => TaskHighlightTools.OfOneQuest;

    public override bool IsCompatibleWithTask(BaseTask task) => Leads(task, FsmStateCircus.Disabled);
}

public sealed class TaskHighlightFsmQuestRaft : TaskHighlightFsmQuest
{
    /// <summary>
    /// Relies on the numeric order of the raft's states: those before Waiting get the raft's own
    /// tag. It is read on each call, so the bubble changes as the story moves on.
    /// </summary>
    public override string DialogTag =>
        FsmController.Instance.GetFsmObject("Raft") is { } raft && raft.CurrentState.ToEnumInt() < (int)FsmStateRaft.Waiting ? "raft" : "";

    public override int Priority => TaskHighlightTools.OfOneQuest;

    public override bool IsCompatibleWithTask(BaseTask task) => Leads(task, FsmStateRaft.Disabled);
}

public sealed class TaskHighlightFsmQuestWorld6Mountain : TaskHighlightFsmQuest
{
    public override string DialogTag => "soldiers";

    public override int Priority => TaskHighlightTools.OfOneQuest;

    /// <summary>
    /// Recognised by the task's name, not by its final state as the circus and the raft are.
    /// </summary>
    public override bool IsCompatibleWithTask(BaseTask task) => task is FsmTask { Uid: "World6Mountain" };
}

/// <summary>While the sailor hides, the map only shows where.</summary>
public sealed class TaskHighlightFsmQuestSailor : ITaskHighlight
{
    private const string Sailor = "Sailor";

    public int Priority => TaskHighlightTools.OfOneQuest;

    public bool IsCompatibleWithTask(BaseTask task) => task is FsmTask { TargetValue: "Sailor:Disabled" };

    public void Highlight(BaseTask task)
    {
        // A sailor who is not on this map also takes the other branch, where Speak finds no object
        // and returns.
        if (FsmController.Instance.GetFsmObject(Sailor) is { } sailor && sailor.CurrentState == FsmStateSailor.Hided)
        {
            TaskHighlightTools.ScrollTo(sailor.Host, TaskHighlightTools.SecondsToThing);
        }
        else
        {
            TaskHighlightFsmQuest.Speak(Sailor, null);
        }
    }

    /// <summary>
    /// The land is not compared here, unlike in the general class; Highlight copes with an absent
    /// object by itself.
    /// </summary>
    public bool CanHighlight(BaseTask task) => IsCompatibleWithTask(task);
}

/// <summary>At first the keeper speaks for his well.</summary>
public sealed class TaskHighlightFsmQuestLighthouseWell : ITaskHighlight
{
    private const string Well = "LighthouseWell";

    public int Priority => TaskHighlightTools.OfOneQuest;

    public bool IsCompatibleWithTask(BaseTask task) => task is FsmTask { TargetValue: "LighthouseWell:DropReward" };

    public void Highlight(BaseTask task)
    {
        FsmState? state = FsmController.Instance.GetFsmObject(Well)?.CurrentState;
        // Only in the states Hi and Introduced does the keeper speak. In any later state, or when
        // the well is not found, the well itself is addressed.
        bool isKeeperFirst = state is not null && (state == FsmStateLighthouseWell.Hi || state == FsmStateLighthouseWell.Introduced);
        TaskHighlightFsmQuest.Speak(isKeeperFirst ? "LighthouseKeeper" : Well, null);
    }

    public bool CanHighlight(BaseTask task) => IsCompatibleWithTask(task);
}

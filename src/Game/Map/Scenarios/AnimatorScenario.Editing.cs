/*
 * Edits a scenario's list of actions, where each action is also a component of the scenario's
 * object. Adding and removing must therefore change both the list and the object. The move methods
 * all end in one swap of two list places, which leaves every Delay as it is.
 */
namespace TavinWendle;

// For whoever writes a scenario with a tool.
public partial class AnimatorScenario
{
    /// <summary>Adds an action of that kind, with the next free number.</summary>
    public virtual void AddAction(Type type)
    {
        AnimatorAction action = (AnimatorAction)Activator.CreateInstance(type)!;
        // One above the highest number, so gaps stay: 0, 1 and 4 give 5. It is taken before the
        // new action joins the list.
        action.Id = AnimatorActions.Count > 0 ? AnimatorActions.Max(static one => one.Id) + 1 : 0;
        Host.Add(action);
        AnimatorActions.Add(action);
    }

    public virtual void RemoveAction(int index)
    {
        if (index >= 0 && index < AnimatorActions.Count)
        {
            RemoveAction(AnimatorActions[index]);
        }
    }

    public virtual void RemoveAction(AnimatorAction action)
    {
        // Only the first entry goes from the list, and the object drops the action even if the
        // list didn't hold it.
        AnimatorActions.Remove(action);
        Host.Remove(action);
    }

    /// <summary>
    /// Last in the list, which is the latest in time only after SortByTimeline; null when the list
    /// is empty.
    /// </summary>
    public virtual AnimatorAction? GetLastAction() => AnimatorActions.LastOrDefault();

    public virtual bool MoveUpAction(AnimatorAction action) => MoveBy(action, -1);

    public virtual bool MoveDownAction(AnimatorAction action) => MoveBy(action, 1);

    public virtual bool SwapActionAtIndex(AnimatorAction currentAnimatorAction, AnimatorAction swapAnimatorAction)
    {
        int first = AnimatorActions.LastIndexOf(currentAnimatorAction);
        int second = AnimatorActions.LastIndexOf(swapAnimatorAction);
        if (first < 0 || second < 0)
        {
            return false;
        }
        (AnimatorActions[first], AnimatorActions[second]) = (AnimatorActions[second], AnimatorActions[first]);
        return true;
    }

    public virtual bool SwapActionAtIndex(AnimatorAction currentAnimatorAction, int index) =>
        index >= 0 && index < AnimatorActions.Count && SwapActionAtIndex(currentAnimatorAction, AnimatorActions[index]);

    /// <summary>In the order in which they are due; actions of the same moment keep theirs.</summary>
    public virtual void SortByTimeline() => AnimatorActions = [.. AnimatorActions.OrderBy(static one => one.Delay)];

    /// <summary>
    /// At either end the swap refuses: index 0 moved by -1 asks for place -1 and gives false.
    /// </summary>
    private bool MoveBy(AnimatorAction action, int places) =>
        AnimatorActions.LastIndexOf(action) is >= 0 and var index && SwapActionAtIndex(action, index + places);
}

using System.Reflection;

namespace TavinWendle;

/// <summary>
/// On a class: a move that one of its scenes ends with, as "Rebuilding>Rebuilded". On an operation that bubbles call: the
/// state to which it leads.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, AllowMultiple = true)]
public sealed class ForcesAttribute(string move) : Attribute
{
    public string Move { get; } = move;

    /// <summary>The player makes the move, and what he waits for may come before.</summary>
    public bool IsTap { get; init; }
}

/// <summary>Something that ends by sending its object to another state.</summary>
public interface IQuestForce
{
    IEnumerable<(FsmState From, FsmState To)> ForcedMoves { get; }

    /// <summary>Operations of the object that it calls, and when.</summary>
    IEnumerable<(FsmState From, Call? Call)> CalledOperations { get; }
}

/// <summary>Adds to a story what nobody should have to write, and without which it would stop and say nothing.</summary>
internal static class QuestMoves
{
    public static void Complete(FsmObject story)
    {
        foreach ((FsmState from, FsmState to) in ForcedIn(story).Distinct().ToArray())
        {
            if (to != FsmState.STATE_NONE_STRING && !story.GetComponents<FsmTransition>().Any(one => one.StateFrom == from && one.StateTo == to))
            {
                story.Host.Add(new FsmTransition { StateFrom = from, StateTo = to });
            }
        }
        // With an action a state is kept before it is shown, as these logics want it.
        if (story.GetComponent<MapFsmObject>() is ICanExecuteActions)
        {
            foreach (FsmTransition one in story.GetComponents<FsmTransition>().Where(static one => one.ActionsAfterComplete.Count == 0))
            {
                one.ActionsAfterComplete.Add(FsmTransitionOnCompletedAction.None);
            }
        }
    }

    private static IEnumerable<(FsmState From, FsmState To)> ForcedIn(FsmObject story)
    {
        foreach (Component part in story.GetComponents<Component>())
        {
            foreach (ForcesAttribute forced in part.GetType().GetCustomAttributes<ForcesAttribute>())
            {
                string[] ends = forced.Move.Split('>');
                yield return (new FsmState(story.Name, ends[0]), new FsmState(story.Name, ends[1]));
            }
        }
        foreach (IQuestForce part in story.GetComponents<IQuestForce>())
        {
            foreach ((FsmState From, FsmState To) move in part.ForcedMoves)
            {
                yield return move;
            }
            foreach ((FsmState from, Call? call) in part.CalledOperations)
            {
                foreach (string state in StatesAfter(call, story))
                {
                    yield return (from, new FsmState(story.Name, state));
                }
            }
        }
    }

    private static IEnumerable<string> StatesAfter(Call? call, FsmObject story) => call is null ? [] : story.GetComponents<Component>()
        .Select(part => Operations.Find(part.GetType(), call.Operation))
        .FirstOrDefault(static operation => operation is not null)?.GetCustomAttributes<ForcesAttribute>().Select(static forced => forced.Move) ?? [];
}

using System.Reflection;

namespace TavinWendle;

/// <summary>The ways between the states of a story: each state must be reached and left, and no way may lead round in a circle by itself.</summary>
internal sealed class StoryRoads(CheckedStory story)
{
    private readonly ILookup<string, FsmTransition> m_from = story.Ways.ToLookup(static way => way.StateFrom.GetStateName());

    public void Check()
    {
        string[] states = Enum.GetNames(story.States);
        HashSet<string> reached = Reach(story.Story.FirstState);
        foreach (string state in story.Source.Elements("state").Select(static one => (string?)one.Attribute("id")).OfType<string>().Where(state => !reached.Contains(state)))
        {
            story.Fault(story.PlaceOf(state), $"no way leads to \"{state}\"; let a state before it go there, or a scene end with [Forces(\"...>{state}\")]");
        }
        foreach (string state in reached.Where(state => !m_from.Contains(state) && state != states[^1] && story.PlaceOf(state) is { HasElements: true } or { Name.LocalName: not "state" }))
        {
            story.Fault(story.PlaceOf(state), $"the story stops in \"{state}\"; write <Go to=\"...\"/> or the \"next\" of what is said there. Its end is an empty <state id=\"{state}\"/>");
        }
        CheckScenes();
        CheckCircles();
    }

    private HashSet<string> Reach(string first)
    {
        HashSet<string> reached = [first];
        Queue<string> open = new(reached);
        while (open.TryDequeue(out string? state))
        {
            foreach (string next in m_from[state].Select(static way => way.StateTo.GetStateName()).Where(reached.Add))
            {
                open.Enqueue(next);
            }
        }
        return reached;
    }

    /// <summary>A condition that holds already would cut the scene off, or play it twice.</summary>
    private void CheckScenes()
    {
        IEnumerable<string> scenes = story.Thing.GetComponents<Component>().SelectMany(static part => part.GetType().GetCustomAttributes<ForcesAttribute>()).Where(static forced => !forced.IsTap).Select(static forced => forced.Move.Split('>')[0]);
        foreach (FsmTransition way in scenes.Distinct().SelectMany(state => m_from[state]).Where(static way => way.When.Length > 0))
        {
            string state = way.StateFrom.GetStateName();
            story.Fault(story.PlaceOf(state), $"the scene of \"{state}\" ends by itself, but \"{way.When}\" could end it before; take the condition away");
        }
    }

    private void CheckCircles()
    {
        foreach (string state in story.Ways.Select(static way => way.StateFrom.GetStateName()).Distinct())
        {
            if (FindCircle(state, []) is { } circle)
            {
                story.Fault(story.PlaceOf(state), $"the story could run in a circle for ever: {string.Join(" > ", circle.Select(static way => way.StateFrom.GetStateName()).Append(state))}; one of these ways must wait for something new");
                return;
            }
        }
    }

    private List<FsmTransition>? FindCircle(string start, List<FsmTransition> path)
    {
        string at = path.Count == 0 ? start : path[^1].StateTo.GetStateName();
        if (path.Count > 0 && at == start)
        {
            return path;
        }
        foreach (FsmTransition way in m_from[at].Where(way => way.When.Length > 0 && !path.Exists(before => before.StateFrom == way.StateFrom) && path.TrueForAll(before => CanBothHold(before, way))))
        {
            if (FindCircle(start, [.. path, way]) is { } circle)
            {
                return circle;
            }
        }
        return null;
    }

    /// <summary>Not "can pay" and "can not pay", and no object in two states.</summary>
    private static bool CanBothHold(FsmTransition one, FsmTransition other)
    {
        string[] first = one.When.Split(',', StringSplitOptions.TrimEntries);
        return Array.TrueForAll(other.When.Split(',', StringSplitOptions.TrimEntries), condition => Array.TrueForAll(first, before => !Contradict(before, condition)));
    }

    private static bool Contradict(string one, string other)
    {
        string[] first = one.Split(' ');
        string[] second = other.Split(' ');
        return one != other && (first.Length == 1 ? second.Length == 1 && first[0].Split(':')[0] == second[0].Split(':')[0]
            : first[0] == "can" ? second[0] == "can" && first[^1] == second[^1]
            : first[0] == second[0]);
    }
}

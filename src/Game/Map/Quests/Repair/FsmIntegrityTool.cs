namespace TavinWendle;

/// <summary>The land whose stories a class mends.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FsmIntegrityAttribute(int world) : Attribute
{
    public int World { get; } = world;
}

/// <summary>Where an object cannot stay when its map opens, and from where it goes on instead.</summary>
public sealed class FsmIntegrityTool(string objectName)
{
    private readonly List<(string From, string To)> m_pairs = [];

    /// <summary>Each move names its states shortly: "Rebuilding Rebuilded > HasResources".</summary>
    public FsmIntegrityTool(string objectName, params string[] moves) : this(objectName)
    {
        foreach (string move in moves)
        {
            string[] sides = move.Split(" > ");
            Array.ForEach(sides[0].Split(' '), from => AddPair(from, sides[1]));
        }
    }

    public IReadOnlyList<(string From, string To)> Pairs => m_pairs;

    /// <summary>Once the first of them has come, an object that has not begun yet goes to the second.</summary>
    public (FsmState Done, string To)? Follows { get; init; }

    public FsmIntegrityTool AddPair(string from, string to)
    {
        m_pairs.Add((from, to));
        return this;
    }

    /// <summary>Answers whether the object had to move. One that is not on the map, or has not begun, stays as it is.</summary>
    public bool CheckAndFix()
    {
        FsmController story = FsmController.Instance;
        if (story.GetFsmObject(objectName) is not { } thing)
        {
            return false;
        }
        string now = thing.CurrentState.GetStateName();
        string? to = now != "Hi" ? m_pairs.Find(pair => pair.From == now).To
            : Follows is { } after && story.GetStateOfObject(after.Done.GetObjectName()) is { } other && other == after.Done ? after.To
            : null;
        if (to is null)
        {
            return false;
        }
        FsmState goal = new(objectName, to);
        Log.Warning($"FsmIntegrityHelper: CheckAndFix: Fix state for {objectName}: from: {thing.CurrentState} to: {goal}");
        int before = thing.CurrentState.ToEnumInt();
        story.SetStateForObject(thing, goal);
        // The player's task may be done in a state that it passes over.
        foreach (string passed in (StoryStates.Of(objectName)?.Ids ?? []).Take(goal.ToEnumInt() + 1).Skip(before + 1))
        {
            TaskService.Current?.UpdateTask("Fsm", new FsmState(passed), null);
        }
        return true;
    }
}

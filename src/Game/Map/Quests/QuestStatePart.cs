namespace TavinWendle;

/// <summary>A part of a story object that works in some of its states. Inside a state it belongs to that one.</summary>
public abstract class QuestStatePart : Component, IQuestStatePart
{
    [Doc("The states in which it works, by their short names. One that stands inside a state belongs to that one, too.")]
    public List<string> States { get; set; } = [];

    public List<FsmState> AffectedStates => OwnStates(States);

    public void Join(FsmState state) => States = [.. States, state.GetStateName()];

    /// <summary>States of the object that this part belongs to, whatever object their names speak of.</summary>
    protected List<FsmState> OwnStates(List<string> names)
    {
        string owner = GetComponent<FsmObject>()?.Name ?? Host.Name;
        return names.ConvertAll(name => new FsmState(owner, name[(name.IndexOf(':') + 1)..]));
    }
}

namespace TavinWendle;

/// <summary>Keeps a level closed until the story of its object is far enough.</summary>
[ContentName("Block")]
public sealed class MapBlocker : Component
{
    private FsmObject? m_object;

    [Doc("Id of the level.")]
    public string Level { get; set; } = "";

    [Doc("The level is open in these states and closed in all others."), ContentName("until")]
    public List<string> StatesWhenUnlocked { get; set; } = [];

    [Doc("The level is closed in these states and open in all others."), ContentName("during")]
    public List<string> StatesWhenLocked { get; set; } = [];

    /// <summary>Nothing once the road is free.</summary>
    public string? GetLockedLevel()
    {
        bool isOpen = StatesWhenUnlocked.Count > 0 ? IsIn(StatesWhenUnlocked) : StatesWhenLocked.Count > 0 && !IsIn(StatesWhenLocked);
        return isOpen ? null : Level;
    }

    protected override void OnStarted()
    {
        m_object = GetComponent<FsmObject>();
        if (StatesWhenUnlocked.Count > 0 && StatesWhenLocked.Count > 0)
        {
            throw new InvalidOperationException("Map Blocker: usage of both (locked & unlocked) arrays is prohibited!");
        }
    }

    /// <summary>States of its own object may be written without its name.</summary>
    private bool IsIn(List<string> states)
    {
        FsmState? now = (m_object ?? GetComponent<FsmObject>())?.CurrentState;
        return now is not null && states.Exists(state => now == state || (!state.Contains(':') && now.GetStateName() == state));
    }
}

namespace TavinWendle;

/// <summary>A slot holds another task, or its task moved on.</summary>
public sealed class TaskUpdatedEvent : GameEvent
{
    /// <summary>Nothing if the slot is empty now.</summary>
    public BaseTask? Task;

    /// <summary>-1 for a task in no slot.</summary>
    public int Slot;

    public bool IsMainLine => Slot == 0;
}

namespace TavinWendle;

/// <summary>Mends stories and tasks that a suddenly ended game has left in the middle of a move.</summary>
public sealed class FsmIntegrityHelper
{
    public bool FixQuests() => false;

    public bool FixMainLineTasks() => false;

    public bool FixSecondaryTasks() => false;
}

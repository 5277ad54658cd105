namespace TavinWendle;

/// <summary>Seconds of infinite lives are on their way to their counter, or have arrived.</summary>
public sealed class UpdateInfiniteLivesCounterEvent : GameEvent
{
    public int CountToAdd;
    public bool IsStart;
}

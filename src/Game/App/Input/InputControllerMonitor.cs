namespace TavinWendle;

/// <summary>Shows developers who holds the input at the moment.</summary>
public sealed class InputControllerMonitor : Component
{
    public List<string> InputBlockers { get; set; } = [];
}

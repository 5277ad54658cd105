namespace TavinWendle;

/// <summary>A label for whoever looks into the queue of coming pieces. It begins empty.</summary>
[Needs(typeof(Text))]
public sealed class CurrentBadSequenceState : Component
{
    protected override void OnStarted() => GetComponent<Text>()!.Value = "";
}

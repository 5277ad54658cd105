namespace TavinWendle;

/// <summary>Makes its object outlive the scene that brought it along.</summary>
public sealed class KeptObject : Component
{
    protected override void OnCreated() => Host.Keep();
}

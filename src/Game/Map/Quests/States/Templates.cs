namespace TavinWendle;

/// <summary>The world whose map holds the object of these states.</summary>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class FsmStateWorldAttribute(int world) : Attribute
{
    public int World => world;
}

// The usual states of the two common kinds of story: things are brought, or levels are won.

public enum FsmStateCollectTemplate
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}

public enum FsmStateWellTemplate
{
    Hi, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

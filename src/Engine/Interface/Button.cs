namespace TavinWendle.Engine;

/// <summary>The pictures of a button's states. Without one, the normal picture stays.</summary>
public sealed record ButtonSprites
{
    [Doc("While the pointer is over it.")]
    public Sprite? Highlighted { get; init; }

    [Doc("While it is held.")]
    public Sprite? Pressed { get; init; }

    [Doc("While it cannot be used.")]
    public Sprite? Disabled { get; init; }
}

/// <summary>Calls its listeners when it is clicked.</summary>
public sealed class Button : Control
{
    /// <summary>Called at each click, in the order added.</summary>
    public Listeners Clicked { get; } = new();

    [Doc("Operation that each click calls, before the listeners.")]
    public Call? Click { get; set; }

    public override void Press()
    {
        if (CanBeUsed)
        {
            Click?.Run();
            Clicked.Call();
        }
    }
}

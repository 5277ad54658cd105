namespace TavinWendle.Engine;

/// <summary>The pictures of a button's states. Without one, the normal picture stays.</summary>
public sealed record ButtonSprites(Sprite? Highlighted = null, Sprite? Pressed = null, Sprite? Disabled = null);

/// <summary>Calls its listeners when it is clicked.</summary>
public sealed class Button : Control
{
    /// <summary>Called at each click, in the order added.</summary>
    public Listeners Clicked { get; } = new();

    [Doc("Pictures of the states highlighted, pressed and disabled.")]
    public ButtonSprites Sprites { get; set; } = new();

    /// <summary>Does what a click does, and nothing when the button cannot be used.</summary>
    public void Press()
    {
        if (CanBeUsed)
        {
            Clicked.Call();
        }
    }
}

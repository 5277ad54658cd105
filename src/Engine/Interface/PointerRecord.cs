using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>What one finger does in the interface. Whoever takes a press over, such as a camera that is dragged, cancels it here.</summary>
public sealed class PointerRecord
{
    /// <summary>Pixels of the picture, from its lower left corner.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Since then the hand has gone no further than hands do that click.</summary>
    public bool HasOnlySlipped { get; internal set; }

    /// <summary>What lies under it now.</summary>
    public Graphic? Under { get; internal set; }

    /// <summary>The object that was pressed and that a click would reach.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that is dragged along, if any.</summary>
    public SceneObject? Dragged { get; set; }

    /// <summary>A release over the pressed object is a click.</summary>
    public bool CanClick { get; set; }
    public bool IsDragging { get; set; }

    /// <summary>Clicks on the same object, each less than 0.3 s after the last.</summary>
    public int ClickCount { get; internal set; }

    internal double ClickedAt { get; set; } = double.NegativeInfinity;
    internal SceneObject? LastPressed { get; set; }

    /// <summary>The press is no longer meant for the interface: nobody is clicked or dragged.</summary>
    public void Cancel()
    {
        CanClick = false;
        IsDragging = false;
        Pressed?.OrNone()?.GetComponent<Control>()?.Release(isClick: false);
        Pressed = null;
        Dragged = null;
    }
}

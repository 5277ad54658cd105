namespace TavinWendle;

/// <summary>Who speaks in a lesson.</summary>
public enum MessageHero
{
    Tavin = 0,
    John = 1,
    Sherif = 2,
    Knite = 3,
}

/// <summary>What a message of a lesson says, and the two places that stay bright meanwhile. All places lie in the world.</summary>
public record struct MessageDef
{
    public MessageHero Hero { get; set; }

    /// <summary>Right leaves the bubble as it is drawn, everything else mirrors it.</summary>
    public Direction Direction { get; set; }
    public Vector2 PositionBubble { get; set; }
    public Vector2 PositionMask1 { get; set; }
    public Vector2 PositionMask2 { get; set; }
    public Vector3 ScaleMask1 { get; set; }

    /// <summary>The first place is spoken of, but takes nothing yet: it lies in half shade.</summary>
    public bool IsMask1ForLater { get; set; }

    public Vector3 ScaleMask2 { get; set; }
    public string Text { get; set; }
}

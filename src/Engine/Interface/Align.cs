using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Where something lies in a box that is larger.</summary>
public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

public static class Aligns
{
    /// <summary>0 to 1 from left to right and from bottom to top.</summary>
    public static Vector2 ToShare(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}

using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>What the pointer meets in the interface.</summary>
public static class Pointing
{
    private static PointerRouter Router => RunningGame.Single<PointerRouter>();

    /// <summary>The first finger, or the left button of the mouse.</summary>
    public static PointerRecord Record => Router.Record;

    /// <summary>False while the interface is switched off as a whole.</summary>
    public static bool IsInterfaceOn => Router.IsInterfaceOn;

    /// <summary>The topmost interface element at this pixel that takes the pointer.</summary>
    public static Graphic? At(Vector2 pixel) => PointerRouter.Find(pixel);
}

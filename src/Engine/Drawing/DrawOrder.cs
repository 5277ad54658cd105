namespace TavinWendle.Engine;

/// <summary>The one sorted list of everything that can be seen.</summary>
internal sealed class DrawOrder
{
    private int m_changes;

    private static DrawOrder Current => RunningGame.Single<DrawOrder>();

    /// <summary>A layer or an order changed: the list is sorted again before it is used.</summary>
    public static void Changed() => Current.m_changes++;
}

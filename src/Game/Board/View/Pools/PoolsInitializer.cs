namespace TavinWendle;

/// <summary>Keeps the things that come and go on the board ready for use.</summary>
public static class PoolsInitializer
{
    public static void CreatePoolManagerInstanceIfNeeded()
    {
    }

    /// <summary>A scene change leaves nothing behind.</summary>
    public static void ClearAll() => Pool.DestroyAll();
}

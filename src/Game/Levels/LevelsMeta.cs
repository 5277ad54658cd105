namespace TavinWendle;

/// <summary>What is known of each level without reading it whole.</summary>
public static class LevelsMeta
{
    public static void ClearCache()
    {
    }
}

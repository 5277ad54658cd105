namespace TavinWendle.Journey;

/// <summary>A player who follows the rules can't go on here, or sees something that isn't true.</summary>
public sealed class StuckException(string what) : Exception(what)
{
    public static void Unless(bool condition, string what)
    {
        if (!condition)
        {
            throw new StuckException(what);
        }
    }
}

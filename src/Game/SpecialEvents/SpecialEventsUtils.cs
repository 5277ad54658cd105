namespace TavinWendle;

/// <summary>Which special event runs, and how far the player is in it.</summary>
public static partial class SpecialEventsUtils
{
    public static SpecialEventData? GetDataForActiveEvent() => null;

    public static bool IsSpecialEventFinished(SpecialEventData? specialEvent) => false;

    /// <summary>The player has played an event level before.</summary>
    public static bool IsSpecialEventSecondRun(string eventUid) => false;
}

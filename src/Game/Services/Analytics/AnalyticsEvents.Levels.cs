namespace TavinWendle;

// What happens in levels.
public static partial class AnalyticsEvents
{
    /// <summary>Pieces placed by a tap since the count was last told.</summary>
    public static int TapAmount
    {
        get => Remembered.TapAmount;
        set => Remembered.TapAmount = value;
    }

    /// <summary>Pieces placed by dragging them.</summary>
    public static int DragAmount
    {
        get => Remembered.DragAmount;
        set => Remembered.DragAmount = value;
    }

    public static void SendLevelStart(LevelData? level, int stage, AnalyticsDetails3 action)
    {
    }

    public static void SendFsmEvent(FsmTransition? transition)
    {
    }

    public static void SendRateAppEvent(string action, int stars)
    {
    }

    public static void SendLevelFailed(LevelData? level, int stage)
    {
    }

    public static void SendTapDragEvent(LevelData? level, int stage, bool isWin)
    {
    }

    public static void SendPiggyLevelComplete(bool isWin)
    {
    }

    public static void SendUpdateBoosterEvent(CurrencyType currency, bool isSpend, string tag)
    {
    }

    public static void SendSpecialEventMissionEvent(AnalyticsDetails3 action)
    {
    }

    public static void SendGameboardFantomCrEvent(string action)
    {
    }

    public static void SendCustomEvent(string name)
    {
    }

    public static void SendTaskbarEvent(AnalyticsDetails3 details, string uid, bool isMain, int target)
    {
    }

    /// <summary>What the analytics call the story of an object.</summary>
    public static string GetNameForQuest(string objectName) => objectName.ToLowerInvariant();

    private sealed partial class Notes
    {
        public int TapAmount { get; set; }
        public int DragAmount { get; set; }
    }
}

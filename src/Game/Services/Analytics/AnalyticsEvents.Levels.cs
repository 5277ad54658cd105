/*
 * Reports how levels, special events, rebuilding and the story go on. Most methods only choose the
 * details and the sets and pass them to Send; level starts and failures share SendLevel. Events
 * with the Level sets need a running level whose missions include a limit of moves, because
 * refreshing the progression facts throws without one and the controller then drops the event.
 * TapAmount and DragAmount are counters that callers keep and SendTapDragEvent resets.
 */
using static TavinWendle.AnalyticsDetails1;
using static TavinWendle.AnalyticsDetails2;

namespace TavinWendle;

// What happens in levels and in the story.
public static partial class AnalyticsEvents
{
    /// <summary>
    /// The last level that still counts: the test below is "greater than", so 15 is told and 16
    /// isn't.
    /// </summary>
    private const int LastLevelOfTaps = 15;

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

    public static void SendLevelStart(LevelData? level, int stage, AnalyticsDetails3 action) => SendLevel(level, stage, action);

    public static void SendLevelFailed(LevelData? level, int stage) => SendLevel(level, stage, AnalyticsDetails3.Fail);

    /// <summary>How new players put pieces down. Later nobody asks.</summary>
    public static void SendTapDragEvent(LevelData? level, int stage, bool isWin)
    {
        if (level is null || stage != 1 || level.World > 1 || level.LevelNumber > LastLevelOfTaps)
        {
            return;
        }
        // Taps travel as the level of the event and drags as its value: 12 taps and 5 drags give
        // level 12 and value 5.
        Send(Custom, Event, isWin ? "level_win" : "level_fail", LevelUtils.GetLevelNameForAnalytics(level.Id, 1), Purse, TapAmount, DragAmount);
        TapAmount = 0;
        DragAmount = 0;
    }

    public static void SendSpecialEventMissionEvent(AnalyticsDetails3 action) =>
        Send(Progression, Event_Game, action, SpecialEventsUtils.GetAnalyticsAreaNameForActiveEvent(), Level);

    public static void SendEventGameUnlockedEvent(string uid) =>
        Send(Progression, Event_Game, AnalyticsDetails3.Unlock, uid.ToLowerInvariant(), Purse);

    public static void SendGameboardFantomCrEvent(string action) => Send(Custom, Event, "gameboard_phantom_cr", action, Level);

    public static void SendGameboardUpsellEvent(string action, bool isCoinsBought) =>
        Send(Custom, Event, "gameboard_upsell", action, Level, 0, isCoinsBought ? 1 : 0);

    /// <summary>
    /// The building's level goes out as the value, while the event's own level is 0.
    /// </summary>
    public static void SendRebuildSpecialBuilding(SpecialBuildingType type, int level) =>
        Send(Progression, Special_building, AnalyticsDetails3.Rebuild, $"{type}", Purse, 0, level);

    /// <summary>A house is finished.</summary>
    public static void SendRebuildBuilding(string guid) => Send(Progression, Building, AnalyticsDetails3.Rebuild, guid, Purse, 1, 0);

    /// <summary>A story begins when its object leaves "Hi", and succeeds when it needs nothing more.</summary>
    public static void SendFsmEvent(FsmTransition? transition)
    {
        if (transition is null)
        {
            return;
        }
        // Guards what happens before the controller is reached, such as reading the object's name;
        // the controller catches only errors inside its own Event.
        try
        {
            string story = transition.FsmObject.Name;
            // Start is tested first, so a step from "Hi" straight to "Disabled" is told as a start
            // only. Steps that are neither start nor success are passed over in silence.
            AnalyticsDetails3 action = transition.StateFrom == $"{story}:Hi" ? AnalyticsDetails3.Start
                : transition.StateTo == $"{story}:Disabled" || QuestNames.IsSuccess(story, transition.StateTo) ? AnalyticsDetails3.Success
                : AnalyticsDetails3.None;
            if (action != AnalyticsDetails3.None)
            {
                Send(Progression, Quest, action, GetNameForQuest(transition), Purse);
            }
        }
        catch (Exception error)
        {
            Log.Error($"a step of the story can't be told: {error.Message}");
        }
    }

    public static string GetNameForQuest(FsmTransition transition) => GetNameForQuest(transition.FsmObject.Name);

    public static string GetNameForQuest(string objectName) => QuestNames.Find(objectName);

    private static void SendLevel(LevelData? level, int stage, AnalyticsDetails3 action)
    {
        if (level is not null)
        {
            // A level marked as side still counts as Main if LevelUtils says that it is no real
            // side level.
            AnalyticsDetails2 line = level.IsSide && !LevelUtils.CheckIsLevelNotRealSideLevel(level.Id) ? Side : Main;
            Send(Progression, line, action, LevelUtils.GetLevelNameForAnalytics(level.Id, stage), Level);
        }
    }

    private sealed partial class Notes
    {
        public int TapAmount { get; set; }
        public int DragAmount { get; set; }
    }
}

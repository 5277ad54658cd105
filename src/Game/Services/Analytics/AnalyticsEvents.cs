/*
 * Gives all senders their common ground: the combinations of sets, the remembered notes, and the
 * Send and SetParams helpers that lead to the controller. Dialogs, buttons, ratings and the
 * taskbar are told here through Send. Parameters given to SetParams belong to the next event, so
 * the two calls must follow each other directly.
 */
using static TavinWendle.AnalyticsDetails1;
using static TavinWendle.AnalyticsDetails2;

namespace TavinWendle;

/// <summary>Every kind of event about the game: how it is called, and what travels with it.</summary>
public static partial class AnalyticsEvents
{
    private const AnalyticsSets Purse = AnalyticsSets.Basic | AnalyticsSets.Player | AnalyticsSets.Economy;
    /// <summary>
    /// Asks for progression facts, which can be read only while a level with a limit of moves is
    /// played; elsewhere the event is dropped.
    /// </summary>
    private const AnalyticsSets Level = Purse | AnalyticsSets.Progression;
    private const AnalyticsSets Friends = Purse | AnalyticsSets.Social;

    private static Notes Remembered => RunningGame.Single<Notes>();

    public static void SendDialogShowed(string name) => Send(Custom, Dialog, AnalyticsDetails3.Showed, name, Purse);

    public static void SendDialogClosed(string name) => Send(Custom, Dialog, AnalyticsDetails3.Closed, name, Purse);

    public static void SendClickButton(string name) => Send(Custom, AnalyticsDetails2.Button, AnalyticsDetails3.Click, name, Purse);

    public static void SendCustomEvent(string name) => Send(Custom, Event, AnalyticsDetails3.None, name, Purse);

    public static void SendRateAppEvent(string action, int starsCount) => Send(Custom, Rate_app, AnalyticsDetails3.None, action, Friends, 1, starsCount);

    public static void SendTaskbarEvent(AnalyticsDetails3 details, string uid, bool isMain, int target) =>
        Send(Custom, Taskbar, details, uid, Purse, isMain ? 1 : 0, target);

    /// <summary>The group stands in a JSON text of its own, whose quotes are escaped here, since nobody does it later.</summary>
    public static void SendAbTestEvent(string? group, string testName, bool isAdd)
    {
        // The backslash must be escaped first, or the backslashes added for the other signs would
        // be doubled. For the test "T" and the group "B" the text {"T":"B"} becomes {\"T\":\"B\"}.
        string told = $"{{\"{testName}\":\"{group}\"}}";
        (string Sign, string Escaped)[] signs = [("\\", @"\\"), ("\"", "\\\""), ("\n", @"\n"), ("\r", @"\r"), ("\t", @"\t"), ("\b", @"\b"), ("\f", @"\f")];
        SetParams([new("abtest", signs.Aggregate(told, static (text, sign) => text.Replace(sign.Sign, sign.Escaped, StringComparison.Ordinal)))]);
        // These details are no enum members, so the overload for strings is called. No facts are
        // kept for Basic alone, so the abtest parameter travels by itself.
        AnalyticsController.Instance.Event("abtest", "", testName, isAdd ? "add" : "remove", AnalyticsSets.Basic, 1, 0);
    }

    /// <summary>Sets the key, or adds it.</summary>
    public static void UpdateParams(Dictionary<string, string> parameters, string key, string value) => parameters[key] = value;

    private static void Send(
        AnalyticsDetails1 details1, AnalyticsDetails2 details2, AnalyticsDetails3 details3, string name, AnalyticsSets sets, long level = 1, long value = 0) =>
        AnalyticsController.Instance.Event(details1, details2, details3, name, sets, level, value);

    private static void Send(
        AnalyticsDetails1 details1, AnalyticsDetails2 details2, string details3, string name, AnalyticsSets sets, long level = 1, long value = 0) =>
        AnalyticsController.Instance.Event(details1, details2, details3, name, sets, level, value);

    private static void SetParams(IEnumerable<KeyValuePair<string, string>> parameters) =>
        AnalyticsController.Instance.SetCustomParamsForSetsForNextEvent(parameters);

    /// <summary>What is remembered between two events. None of it is saved.</summary>
    private sealed partial class Notes;
}

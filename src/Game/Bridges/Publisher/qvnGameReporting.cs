/*
 * Passes events of the game from C# to one wrapper class on the device through DeviceBridge.Call,
 * and keeps no state of its own. The plain reports hand their arguments on unchanged. Custom
 * events run through a chain: two lists become a dictionary, the dictionary becomes JSON text, and
 * the text goes to the device, whose bool comes back to the caller. Another group of methods
 * throws NotImplementedException instead of calling. QvnUtilities writes the JSON text, for the
 * events here and for the purchase classes too.
 */
using TavinWendle;

namespace QVNSDK;

/// <summary>Reports to the publisher what happens in the game.</summary>
public static class qvnGameReporting
{
    /// <summary>
    /// The class on the device side that receives the calls below. It and the method names are
    /// plain text, so the compiler doesn't notice a misspelling; it would show only when the call
    /// is made.
    /// </summary>
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnGameReportingPlinthWrapper";

    public static void logMainMenuShown() => DeviceBridge.Call(Device, "logMainMenuShown");

    public static void logRateMenuCanceled() => DeviceBridge.Call(Device, "logRateMenuCanceled");

    public static void logOptionsShown() => DeviceBridge.Call(Device, "logOptionsShown");

    public static void logPurchaseMainMenuShown() => DeviceBridge.Call(Device, "logPurchaseMainMenuShown");

    public static void logPurchaseMainMenuClosed() => DeviceBridge.Call(Device, "logPurchaseMainMenuClosed");

    public static void logPurchasePayWallShown(string paywallID) => DeviceBridge.Call(Device, "logPurchasePayWallShown", paywallID);

    public static void logPurchasePayWallClosed(string paywallID) => DeviceBridge.Call(Device, "logPurchasePayWallClosed", paywallID);

    public static void logIAPbuttontapped(int purchaseButton) => DeviceBridge.Call(Device, "logIAPbuttontapped", purchaseButton);

    public static void logLevelStart(string levelID) => DeviceBridge.Call(Device, "logLevelStart", levelID);

    public static void logLevelFinished(string levelID) => DeviceBridge.Call(Device, "logLevelFinished", levelID);

    public static void logMiniGameStart(string miniGameID) => DeviceBridge.Call(Device, "logMiniGameStart", miniGameID);

    public static void logMiniGameSkipped(string miniGameID) => DeviceBridge.Call(Device, "logMiniGameSkipped", miniGameID);

    public static void logMiniGameFinished(string miniGameID) => DeviceBridge.Call(Device, "logMiniGameFinished", miniGameID);

    public static void logAchievementEarned(string achievementID) => DeviceBridge.Call(Device, "logAchievementEarned", achievementID);

    public static void logGameHintRequested() => DeviceBridge.Call(Device, "logGameHintRequested");

    public static void logGameCompleted() => DeviceBridge.Call(Device, "logGameCompleted");

    public static void logCustomPlacement(string placementName) => DeviceBridge.Call(Device, "logCustomPlacement", placementName);

    public static void preloadCustomPlacement(string placementName) => DeviceBridge.Call(Device, "preloadCustomPlacement", placementName);

    public static void logMobileAppTrackingCustomEvent(string name) => DeviceBridge.Call(Device, "logMobileAppTrackingCustomEvent", name);

    public static void setPlayerSpend(float playerSpend) => DeviceBridge.Call(Device, "setPlayerSpend", playerSpend);

    public static void setLastLevelPlayed(string lastLevel) => DeviceBridge.Call(Device, "setLastLevelPlayed", lastLevel);

    /// <summary>
    /// Shares the device method "logRewardedVideoSeenWithProvider" with the overload-like method
    /// below; only the second argument tells the two calls apart. The longer C# name therefore must
    /// not be copied into the text.
    /// </summary>
    public static void logRewardedVideoSeenWithProviderVideoLocation(string provider, string videoLocation) => DeviceBridge.Call(Device, "logRewardedVideoSeenWithProvider", provider, videoLocation);

    public static void logRewardedVideoSeenWithProvider(string provider) => DeviceBridge.Call(Device, "logRewardedVideoSeenWithProvider", provider);

    /// <summary>
    /// A null dictionary stays null on its way to the device, while an empty one arrives as the
    /// text {}.
    /// </summary>
    public static bool logCustomEvent(
        string name, long _value, long level, string details1, string details2, string details3, IReadOnlyDictionary<string, string?>? additionalDetails) =>
        logCustomEventSerialized(name, _value, level, details1, details2, details3, QvnUtilities.ConvertDictionaryOfStringsToJsonString(additionalDetails));

    /// <summary>
    /// The last step for custom events, open also to callers who already have JSON text. The text
    /// is passed on without a check, and the device knows the method as "logCustomEvent", not by
    /// the name used here.
    /// </summary>
    public static bool logCustomEventSerialized(
        string name, long _value, long level, string details1, string details2, string details3, string? additionalDetails) =>
        DeviceBridge.Call<bool>(Device, "logCustomEvent", name, _value, level, details1, details2, details3, additionalDetails);

    /// <summary>
    /// For callers who hold keys and values apart. The lists are paired by position in ToMap, and
    /// the dictionary overload does the rest.
    /// </summary>
    public static bool logCustomEvent(
        string name, long value, long level, string details1, string details2, string details3,
        IReadOnlyList<string> additionalDetailsKeys, IReadOnlyList<string> additionalDetailsValues) =>
        logCustomEvent(name, value, level, details1, details2, details3, ToMap(additionalDetailsKeys, additionalDetailsValues));

    /// <summary>
    /// Throws at every call, as do the methods from here to the first logCustomEventImmediately.
    /// Nothing reaches the device, so a caller can't treat them as reports that do nothing.
    /// </summary>
    public static void logRateMainMenuCanceled() => throw new NotImplementedException();

    public static void logStrategyGuideRequested() => throw new NotImplementedException();

    public static void logContentGateShown() => throw new NotImplementedException();

    public static void logSurveyEvent() => throw new NotImplementedException();

    public static void dismissVisiblePlacement() => throw new NotImplementedException();

    public static void setSuppressPlacement(bool suppressPlacements) => throw new NotImplementedException();

    public static bool logCustomEventImmediately(
        string name, long _value, long level, string details1, string details2, string details3,
        IReadOnlyDictionary<string, string?>? additionalDetails) =>
        throw new NotImplementedException();

    /// <summary>
    /// ToMap runs before the call that throws, so lists that don't fit together fail with their own
    /// exception and not with NotImplementedException.
    /// </summary>
    public static bool logCustomEventImmediately(
        string name, long value, long level, string details1, string details2, string details3,
        IReadOnlyList<string> additionalDetailsKeys, IReadOnlyList<string> additionalDetailsValues) =>
        logCustomEventImmediately(name, value, level, details1, details2, details3, ToMap(additionalDetailsKeys, additionalDetailsValues));

    /// <summary>
    /// Pairs entries by index, with the keys setting the count. Keys [a, b] and values [1, 2, 3]
    /// give a=1 and b=2, and the 3 is left out; with fewer values than keys the index runs past the
    /// end and throws.
    /// </summary>
    private static Dictionary<string, string?> ToMap(IReadOnlyList<string> keys, IReadOnlyList<string> values)
    {
        Dictionary<string, string?> details = [];
        for (int i = 0; i < keys.Count; i++)
        {
            // Add, unlike the indexer, throws on a key that is already there, so a repeated key
            // stops the event before it is sent. A null key throws as well.
            details.Add(keys[i], values[i]);
        }
        return details;
    }
}

/// <summary>
/// Turns C# values into the JSON text that the device calls take. The two methods for strings join
/// the text by hand and give null for null, so each caller decides what null means. A null value
/// inside a dictionary becomes an empty string: a=1 and b=null give {"a":"1","b":""}.
/// </summary>
public static class QvnUtilities
{
    /// <summary>Nothing is escaped on the way: whoever passes a quote escapes it before.</summary>
    public static string? ConvertDictionaryOfStringsToJsonString(IReadOnlyDictionary<string, string?>? dictionaryOfStrings) =>
        dictionaryOfStrings is null ? null
            : $"{{{string.Join(',', dictionaryOfStrings.Select(static entry => $"\"{entry.Key}\":\"{entry.Value}\""))}}}";

    /// <summary>What an object holds. Here quotes are escaped.</summary>
    public static string ConvertObjectToJsonString(object objectToSerialize) => Json.Write(objectToSerialize);

    /// <summary>Nothing is escaped here either.</summary>
    public static string? ConvertArrayOfStringsToJsonString(IReadOnlyList<string>? listOfStrings) =>
        listOfStrings is null ? null : $"[{string.Join(',', listOfStrings.Select(static text => $"\"{text}\""))}]";
}

/*
 * Sends the game's events to the reporting library, each with a table of named values. The typed
 * Event overloads turn their enums into text and end in the one that takes strings, which
 * refreshes the facts, merges them with the custom parameters and sends the result. Custom
 * parameters have to be set before the event they belong to, as every call of Event empties them,
 * whether or not anything was sent. An event that throws on the way is only logged, so callers
 * learn nothing of a failure.
 */
using QVNSDK;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>
/// The one gate for events about the game. Each takes along what it was given for itself and the facts that it asks for;
/// an event that can't be told is noted in the log, and the game goes on.
/// </summary>
public sealed class AnalyticsController
{
    private readonly Dictionary<string, string> m_customParamsForSetsForNextEvent = [];
    private readonly AnalyticsFacts m_facts = new();

    public static AnalyticsController Instance => RunningGame.Single<AnalyticsController>();

    /// <summary>
    /// False until it is set; till then events are logged and dropped, together with their
    /// parameters.
    /// </summary>
    public bool IsEnabled { get; set; }

    public void Event(
        AnalyticsDetails1 details1, AnalyticsDetails2 details2, AnalyticsDetails3 details3, string name, AnalyticsSets sets, long level, long value) =>
        Event($"{details1}", $"{details2}", $"{details3}", name, sets, level, value);

    public void Event(
        AnalyticsDetails1 details1, AnalyticsDetails2 details2, string details3, string name, AnalyticsSets sets, long level, long value) =>
        Event($"{details1}", $"{details2}", details3, name, sets, level, value);

    public void Event(AnalyticsDetails1 details1, string details2, string details3, string name, AnalyticsSets sets, long level, long value) =>
        Event($"{details1}", details2, details3, name, sets, level, value);

    public void Event(string details1, string details2, string details3, string name, AnalyticsSets sets, long level, long value)
    {
        try
        {
            details1 = details1.ToLowerInvariant();
            (string? second, string? third) = (LowerOrNothing(details2), LowerOrNothing(details3));
            if (!IsEnabled)
            {
                Log.Info($"WARNING! AnalyticsController Event call when m_isEnabled == false for: {details1} | {second} | {third}");
                return;
            }
            // Has to come before SerializeSets: it renews the stored facts and adds more custom
            // parameters to this event. If it throws, nothing is sent.
            m_facts.Update(sets, this);
            qvnGameReporting.logCustomEvent(name, value, level, details1, second!, third!, SerializeSets(sets));
        }
        catch (Exception error)
        {
            Log.Warning($"Analytics: {error.Message}", name);
        }
        finally
        {
            m_customParamsForSetsForNextEvent.Clear();
        }
    }

    /// <summary>The parameters replace facts of the same name, and travel with the next event only.</summary>
    public void SetCustomParamsForSetsForNextEvent(IEnumerable<KeyValuePair<string, string>> parameters)
    {
        foreach ((string key, string value) in parameters)
        {
            m_customParamsForSetsForNextEvent[key] = value;
        }
    }

    public void PrintSets(AnalyticsSets sets)
    {
        foreach ((string title, IEnumerable<KeyValuePair<string, string>> pairs) in m_facts.Read(sets))
        {
            Print(title, pairs);
        }
        if (m_customParamsForSetsForNextEvent.Count > 0)
        {
            Print("Custom params", m_customParamsForSetsForNextEvent);
        }
    }

    /// <summary>How far the player has come. The first world has branches that everybody must take, so they count there.</summary>
    public static string GetMaxLevel()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        string last = levels.GetLastUnlockedLevelId();
        (string Completed, string Name)[] steps = ScenesManager.Instance.GetCurrentMapScene() != Scenes.MapEngland ? [] : last switch
        {
            "16" => [("15-2", "1-16"), ("15-1", "1-15.2"), ("15", "1-15.1")],
            "18" => [("17-3", "1-18"), ("17-2", "1-17.3"), ("17-1", "1-17.2"), ("17", "1-17.1")],
            _ => [],
        };
        // The steps run from the latest branch back, so the first completed one is the furthest.
        // With "18" unlocked and 17-1 done, but neither 17-2 nor 17-3, the answer is "1-17.2".
        // When nothing matches, Find gives a tuple of nulls and the ordinary name of the level is
        // used.
        return Array.Find(steps, step => levels.IsStageCompleted(step.Completed, 1)).Name ?? LevelUtils.GetIgnoreLevelNameForAnalytics(last);
    }

    /// <summary>
    /// Only the exact text "None", which the enums' zero member gives, becomes null; an empty
    /// string stays empty.
    /// </summary>
    private static string? LowerOrNothing(string details) => details == "None" ? null : details.ToLowerInvariant();

    private static void Print(string title, IEnumerable<KeyValuePair<string, string>> pairs) => Logger.Log(
        $"AnalyticsController: - {title} - \n{string.Concat(pairs.Select(static pair => $"AnalyticsController: {pair.Key}: {pair.Value}\n"))}");

    private Dictionary<string, string?> SerializeSets(AnalyticsSets sets)
    {
        Dictionary<string, string?> told = [];
        foreach ((string key, string value) in m_facts.Read(sets).SelectMany(static set => set.Pairs).Concat(m_customParamsForSetsForNextEvent))
        {
            told[key] = value;
        }
        // Empty values are dropped only after the merge, so an empty custom parameter also keeps a
        // fact of the same name from being sent.
        return told.Where(static pair => !string.IsNullOrEmpty(pair.Value)).ToDictionary();
    }
}

/*
 * Fetches leaderboards and scores through RaveDevice in two steps. The updates and
 * SubmitScoreByKey send a request with RaveDevice.Call and take a callback, while the getters put
 * a question to RaveDevice.Ask and turn the returned text into records or numbers. To read scores,
 * run the update first and then the getter of the matching name with the same key and paging
 * values. Nothing is kept in this class, and the operation names are plain strings, so renaming a
 * method here does not rename its operation.
 */
namespace RAVESDK;

/// <summary>Leaderboards. What is fetched by an update can be read at once afterwards.</summary>
public static class RaveLeaderboardManager
{
    /// <summary>
    /// Each access asks the device again and parses the answer into a new list, so keep the result
    /// in a local when looping. A null, empty or "NULL" answer gives an empty list.
    /// </summary>
    public static List<RaveLeaderboard> Leaderboards =>
        RaveObject.DeserializeList<RaveLeaderboard>(RaveDevice.Ask("RaveLeaderboardManagerLeaderboards"));

    /// <summary>
    /// Never returns null, because Read creates the record before filling it. A null answer throws
    /// ArgumentNullException, and one with fewer than eight pieces throws FormatException.
    /// </summary>
    public static RaveLeaderboard GetLeaderboardByKey(string? leaderboardkey) =>
        RaveObject.Read<RaveLeaderboard>(RaveDevice.Ask("RaveLeaderboardManagerGetLeaderboardByKey", leaderboardkey));

    /// <summary>
    /// The array from Back is the whole argument list here. In the methods below it follows the
    /// method's own arguments, and that order must be kept because arguments go by position.
    /// </summary>
    public static void UpdateLeaderboards(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateLeaderboards", RaveDevice.Back(callback));

    public static void UpdateLeaderboardByKey(string? leaderboardKey, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateLeaderboardByKey", [leaderboardKey, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// The score is passed on as a float and not through ToText, so it is neither rounded to seven
    /// digits nor formatted by culture here.
    /// </summary>
    public static void SubmitScoreByKey(string? leaderboardKey, float score, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerSubmitScoreByKey", [leaderboardKey, score, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// Neither page nor pageSize is checked here. GetGlobalScoresByKey takes the same three values
    /// to read the result.
    /// </summary>
    public static void UpdateGlobalScoresByKey(string? leaderboardKey, float page, float pageSize, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateGlobalScoresByKey", [leaderboardKey, page, pageSize, .. RaveDevice.Back(callback)]);

    public static void UpdateFriendsScoresByKey(string? leaderboardKey, float page, float pageSize, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateFriendsScoresByKey", [leaderboardKey, page, pageSize, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// Takes no page, only its size; GetMyGlobalScoresByKey is the matching getter.
    /// </summary>
    public static void UpdateMyGlobalScoresByKey(string? leaderboardKey, float pageSize, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateMyGlobalScoresByKey", [leaderboardKey, pageSize, .. RaveDevice.Back(callback)]);

    public static void UpdateMyFriendsScoresByKey(string? leaderboardKey, float pageSize, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateMyFriendsScoresByKey", [leaderboardKey, pageSize, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// Sends adjacent where the paged updates send a page size, so it belongs with
    /// GetMyGlobalScoresAdjacentByKey.
    /// </summary>
    public static void UpdateMyGlobalScoresAdjacentByKey(string? leaderboardKey, float adjacent, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateMyGlobalScoresAdjacentByKey", [leaderboardKey, adjacent, .. RaveDevice.Back(callback)]);

    public static void UpdateMyFriendsScoresAdjacentByKey(string? leaderboardKey, float adjacent, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveLeaderboardManagerUpdateMyFriendsScoresAdjacentByKey", [leaderboardKey, adjacent, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// DeserializeList cuts the answer at "&lt;ListRaveScore&gt;" and reads each part as one score.
    /// An empty list may mean an absent answer as well as one without scores.
    /// </summary>
    public static List<RaveScore> GetGlobalScoresByKey(string? leaderboardKey, float page, float pageSize) =>
        RaveObject.DeserializeList<RaveScore>(RaveDevice.Ask("RaveLeaderboardManagerGetGlobalScoresByKey", leaderboardKey, page, pageSize));

    public static List<RaveScore> GetFriendsScoresByKey(string? leaderboardKey, float page, float pageSize) =>
        RaveObject.DeserializeList<RaveScore>(RaveDevice.Ask("RaveLeaderboardManagerGetFriendsScoresByKey", leaderboardKey, page, pageSize));

    public static List<RaveScore> GetMyGlobalScoresByKey(string? leaderboardKey, float pageSize) =>
        RaveObject.DeserializeList<RaveScore>(RaveDevice.Ask("RaveLeaderboardManagerGetMyGlobalScoresByKey", leaderboardKey, pageSize));

    public static List<RaveScore> GetMyFriendsScoresByKey(string? leaderboardKey, float pageSize) =>
        RaveObject.DeserializeList<RaveScore>(RaveDevice.Ask("RaveLeaderboardManagerGetMyFriendsScoresByKey", leaderboardKey, pageSize));

    public static List<RaveScore> GetMyGlobalScoresAdjacentByKey(string? leaderboardKey, float adjacent) =>
        RaveObject.DeserializeList<RaveScore>(RaveDevice.Ask("RaveLeaderboardManagerGetMyGlobalScoresAdjacentByKey", leaderboardKey, adjacent));

    public static List<RaveScore> GetMyFriendsScoresAdjacentByKey(string? leaderboardKey, float adjacent) =>
        RaveObject.DeserializeList<RaveScore>(RaveDevice.Ask("RaveLeaderboardManagerGetMyFriendsScoresAdjacentByKey", leaderboardKey, adjacent));

    /// <summary>
    /// A null answer counts as 0; any other text must be a number in the current culture, or
    /// float.Parse throws. An empty highScore inside a RaveLeaderboard gives ERROR_FLOAT instead.
    /// </summary>
    public static float GetHighScoreByKey(string? leaderboardKey) =>
        RaveObject.ToNumber(RaveDevice.Ask("RaveLeaderboardManagerGetHighScoreByKey", leaderboardKey));

    public static float GetFriendsPositionByKey(string? leaderboardKey) =>
        RaveObject.ToNumber(RaveDevice.Ask("RaveLeaderboardManagerGetFriendsPositionByKey", leaderboardKey));

    public static float GetGlobalPositionByKey(string? leaderboardKey) =>
        RaveObject.ToNumber(RaveDevice.Ask("RaveLeaderboardManagerGetGlobalPositionByKey", leaderboardKey));
}

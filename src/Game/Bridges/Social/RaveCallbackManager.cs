/*
 * Links calls to the social platform with the answers that come back later. SetCallback stores a
 * delegate under a new id, which RaveDevice.Back hands on together with the name of a Parse
 * operation. That operation gives the text it receives to Answer or Tell, and Deliver splits it,
 * looks the delegate up by piece 0 and calls it with the converted pieces. Answer takes the
 * delegate off the table, while Tell leaves it there until DeleteCallback removes it. The table is
 * static and guarded by a lock; the login listener is kept apart from it, with the running game.
 */
using System.Globalization;
using TavinWendle.Engine;

namespace RAVESDK;

/// <summary>
/// Keeps who waits for an answer of the social platform. An answer is one text, sent to an operation of this component by
/// its name: the id of the callback and the pieces of the answer, with "|" between them.
/// </summary>
public sealed class RaveCallbackManager : Component
{
    /// <summary>
    /// Sent as the id when nobody waits. Find knows it and returns null without a log line, so the
    /// answer to a call with a null callback is dropped quietly.
    /// </summary>
    public const string NO_CALLBACK = nameof(NO_CALLBACK);
    /// <summary>
    /// RaveDevice.Back puts this before the name of the delegate type: RaveUserCallback gives
    /// "ParseRaveUserCallback". An operation that is to be found this way must bear exactly that
    /// name.
    /// </summary>
    public const string PARSE_FUNC_PREFIX = "Parse";

    /// <summary>
    /// Holds one listener at a time: setting replaces the earlier one, and null leaves nobody
    /// listening. It has no id, so DeleteCallback can't remove it.
    /// </summary>
    public static RaveLoginStatusCallback? loginStatusCallback
    {
        get => RunningGame.Single<LoginListener>().Callback;
        set => RunningGame.Single<LoginListener>().Callback = value;
    }

    // A game belongs to its thread, but callbacks come and go on any. No two have the same id, so all games share the table.
    private static Dictionary<string, Delegate> callbackQueue { get; } = [];

    /// <summary>
    /// Held around each access to callbackQueue, since a Dictionary does not bear changes from
    /// several threads at once.
    /// </summary>
    private static Lock lockThis { get; } = new();

    /// <summary>Answers the id under which the callback waits from now on.</summary>
    public static string SetCallback(Delegate? del)
    {
        if (del is null)
        {
            return NO_CALLBACK;
        }
        // A new id for each registration lets the same delegate wait several times. Its text has
        // only hex digits and hyphens, so the split on "|" can't cut it.
        string id = Guid.NewGuid().ToString();
        lock (lockThis)
        {
            callbackQueue.Add(id, del);
        }
        return id;
    }

    /// <summary>
    /// Meant for listeners, which no answer takes off. An id that is not in the table, NO_CALLBACK
    /// included, changes nothing.
    /// </summary>
    public static void DeleteCallback(string? id)
    {
        lock (lockThis)
        {
            callbackQueue.Remove(id!);
        }
    }

    /// <summary>For one answer: whoever waited is taken off the list.</summary>
    internal static Delegate? GetCallback(string id) => Find(id, static (string key, out Delegate? found) => callbackQueue.Remove(key, out found));

    /// <summary>For many answers: whoever listens stays on the list.</summary>
    internal static Delegate? TriggerCallback(string id) => Find(id, static (string key, out Delegate? found) =>
        callbackQueue.TryGetValue(key, out found));

    /// <summary>
    /// Piece 0 is the id and the data start at 1. Empty pieces are kept, so the positions hold:
    /// "id|abc|" gives "id", "abc" and "".
    /// </summary>
    internal static string[] ParseIDandData(string? inputData)
    {
        if (inputData is null)
        {
            Log.Info("RaveCallbackManager: inputData is null (errors will follow)");
            // With this id Deliver finds nobody and stops before it needs a piece beyond 0.
            return [NO_CALLBACK];
        }
        return inputData.Split('|');
    }

    internal void ParseRaveCompletionCallback(string? inputData) =>
        Answer<RaveCompletionCallback>(inputData, static (callback, data) => callback(data[1]));

    /// <summary>
    /// For "id|abc|" the callback hears the token "abc" and an empty error, which means success.
    /// </summary>
    internal void ParseRaveAccessTokenCallback(string? inputData) =>
        Answer<RaveAccessTokenCallback>(inputData, static (callback, data) => callback(data[1], data[2]));

    internal void ParseRaveAccountExistsCallback(string? inputData) =>
        Answer<RaveAccountExistsCallback>(inputData, static (callback, data) => callback(Flag(data[1]), Flag(data[2]), data[3]));

    /// <summary>
    /// The user can come out null here, so a callback has to check it before use.
    /// </summary>
    internal void ParseRaveUserCallback(string? inputData) =>
        Answer<RaveUserCallback>(inputData, static (callback, data) => callback(RaveObject.ReadOrNothing<RaveUser>(data[1]), data[2]));

    internal void ParseRaveUsersCallback(string? inputData) =>
        Answer<RaveUsersCallback>(inputData, static (callback, data) => callback(RaveObject.DeserializeList<RaveUser>(data[1]), data[2]));

    internal void ParseRaveLoginCallback(string? inputData) =>
        Answer<RaveLoginCallback>(inputData, static (callback, data) => callback(Flag(data[1]), data[2]));

    /// <summary>Nobody waits for this one by an id.</summary>
    internal void ParseRaveLoginStatusCallback(string? inputData)
    {
        string[] data = ParseIDandData(inputData);
        // Piece 0 goes unread. The number is a position in the enum, so 1 becomes RaveLoggedOut.
        RaveLoginStatus status = (RaveLoginStatus)Number(data[1]);
        string error = data[2];
        loginStatusCallback?.Invoke(status, error);
    }

    internal void ParseRaveConnectCallback(string? inputData) =>
        Answer<RaveConnectCallback>(inputData, static (callback, data) => callback(Flag(data[1]), data[2]));

    internal void ParseRaveDisconnectCallback(string? inputData) =>
        Answer<RaveDisconnectCallback>(inputData, static (callback, data) => callback(Flag(data[1]), data[2]));

    internal void ParseRaveReadinessCallback(string? inputData) =>
        Answer<RaveReadinessCallback>(inputData, static (callback, data) => callback(Flag(data[1]), data[2]));

    internal void ParseRaveContactsCallback(string? inputData) =>
        Answer<RaveContactsCallback>(inputData, static (callback, data) => callback(RaveObject.DeserializeList<RaveContact>(data[1]), data[2]));

    internal void ParseRavePluginShareRequestCallback(string? inputData) =>
        Answer<RavePluginShareRequestCallback>(inputData, static (callback, data) => callback(RaveObject.Read<RaveShareRequest>(data[1]), data[2]));

    internal void ParseRaveShareRequestCallback(string? inputData) =>
        Answer<RaveShareRequestCallback>(inputData, static (callback, data) =>
            callback(RaveObject.DeserializeList<RaveShareRequest>(data[1]), data[2]));

    internal void ParseRaveIdentitiesCallback(string? inputData) =>
        Answer<RaveIdentitiesCallback>(inputData, static (callback, data) => callback(Texts(data[1]), data[2]));

    internal void ParseRaveGiftKeyCallback(string? inputData) =>
        Answer<RaveGiftKeyCallback>(inputData, static (callback, data) => callback(data[1], data[2]));

    internal void ParseRaveGiftResultCallback(string? inputData) =>
        Answer<RaveGiftResultCallback>(inputData, static (callback, data) => callback(Texts(data[1]), Texts(data[2]), data[3]));

    internal void ParseRaveContactGiftResultsCallback(string? inputData) =>
        Answer<RaveContactGiftResultsCallback>(inputData, static (callback, data) =>
            callback(RaveObject.DeserializeList<RaveGiftRequest>(data[1]), data[2]));

    internal void ParseRaveGiftAndShareResultsCallback(string? inputData) => Answer<RaveGiftAndShareResultsCallback>(
        inputData,
        static (callback, data) => callback(
            RaveObject.DeserializeList<RaveShareRequest>(data[1]), RaveObject.DeserializeList<RaveContactGiftResult>(data[2]), data[3]));

    internal void ParseRaveThirdPartyCallback(string? inputData) =>
        Answer<RaveThirdPartyCallback>(inputData, static (callback, data) => callback(Flag(data[1]), data[2], data[3]));

    internal void ParseRaveGiftContentCallback(string? inputData) =>
        Answer<RaveGiftContentCallback>(inputData, static (callback, data) => callback(data[1], data[2], data[3]));

    /// <summary>
    /// Tell keeps the observer for the next state. RaveConnectFriendsController drops it in
    /// OnDestroy, by the id it remembered.
    /// </summary>
    internal void ParseRaveConnectFriendsControllerCallback(string? inputData) => Tell<RaveConnectFriendsControllerCallback>(
        inputData, static (callback, data) => callback((RaveConnectFriendsControllerState)Whole(data[1])));

    internal void ParseRaveConnectControllerCallback(string? inputData) =>
        Tell<RaveConnectControllerCallback>(inputData, static (callback, data) => callback((RaveConnectControllerState)Whole(data[1])));

    internal void ParseRaveUserChangedCallback(string? inputData) =>
        Tell<RaveUserChangedCallback>(inputData, static (callback, data) => callback(Texts(data[1])));

    internal void ParseRaveSceneCallback(string? inputData) =>
        Answer<RaveSceneCallback>(inputData, static (callback, data) => callback(data[1]));

    /// <summary>
    /// This name can't be derived from RaveAppDataKeyStateObserver, so RaveAppDataKeysManager
    /// passes it with nameof.
    /// </summary>
    internal void ParseAppDataKeyStateChange(string? inputData) =>
        Tell<RaveAppDataKeyStateObserver>(inputData, static (callback, data) => callback(data[1], Texts(data[2])));

    /// <summary>
    /// Four data pieces in fixed order: the selected key, the rejected keys, the unresolved keys
    /// and the error.
    /// </summary>
    internal void ParseAppDataKeyStateCallback(string? inputData) =>
        Answer<RaveAppDataKeyStateCallback>(inputData, static (callback, data) => callback(data[1], Texts(data[2]), Texts(data[3]), data[4]));

    internal void ParseAppDataKeySelectedCallback(string? inputData) =>
        Answer<RaveAppDataKeySelectedCallback>(inputData, static (callback, data) => callback(data[1], data[2]));

    internal void ParseAppDataKeyKeysCallback(string? inputData) =>
        Answer<RaveAppDataKeyKeysCallback>(inputData, static (callback, data) => callback(Texts(data[1]), data[2]));

    internal void ParseAppDataKeyCallback(string? inputData) =>
        Answer<RaveAppDataKeyCallback>(inputData, static (callback, data) => callback(data[1], data[2]));

    internal void ParseAppDataKeySetCallback(string? inputData) =>
        Answer<RaveAppDataKeySetCallback>(inputData, static (callback, data) =>
            callback(RaveObject.DeserializeList<RaveAppDataKeyUserPair>(data[1]), data[2]));

    /// <summary>
    /// Decide goes along as the way to reply: the device learns the decision only when the policy
    /// calls it, which may be later. The name is not the prefix plus "RaveMergePolicy", so a
    /// registration has to give the handler by name.
    /// </summary>
    internal void ParseRaveMergePolicyCallback(string? inputData) =>
        Tell<RaveMergePolicy>(inputData, static (callback, data) => callback(RaveObject.Read<RaveMergeUser>(data[1]), Decide));

    internal void ParseQuorvaneSignUpCallback(string? inputData) => Answer<QuorvaneSignUpSceneCallback>(
        inputData,
        static (callback, data) => callback((RaveCallbackResult)Number(data[1]), RaveObject.ReadOrNothing<QuorvaneSignUpData>(data[2]), data[3]));

    /// <summary>
    /// The text "NULL" becomes a real null. Because this goes through Answer, the listener is off
    /// the table after one event.
    /// </summary>
    internal void ParseQuorvaneCALListener(string? inputData) =>
        Answer<QuorvaneCALListener>(inputData, static (callback, data) => callback(data[1] == "NULL" ? null : data[1]));

    private static void Decide(bool shouldMerge) => RaveDevice.Call("RaveSocialMergeDecision", RaveObject.BoolToString(shouldMerge));

    private static void Answer<T>(string? inputData, Action<T, string[]> call) where T : Delegate => Deliver(inputData, GetCallback, call);

    private static void Tell<T>(string? inputData, Action<T, string[]> call) where T : Delegate => Deliver(inputData, TriggerCallback, call);

    /// <summary>
    /// The one path for answers that carry an id. The function passed as find decides whether the
    /// delegate stays in the table, and call knows which pieces T needs.
    /// </summary>
    private static void Deliver<T>(string? inputData, Func<string, Delegate?> find, Action<T, string[]> call) where T : Delegate
    {
        string[] data = ParseIDandData(inputData);
        if (find(data[0]) is { } callback)
        {
            // The id must belong to a delegate of type T, or the cast throws. This holds as long
            // as handler and callback are registered as a matching pair.
            call((T)callback, data);
        }
    }

    private static Delegate? Find(string id, Lookup look)
    {
        if (id == NO_CALLBACK)
        {
            return null;
        }
        // The lock covers only the lookup and removal. Deliver runs the callback after it is
        // released, so a slow callback does not hold up other threads that register theirs.
        lock (lockThis)
        {
            if (look(id, out Delegate? callback))
            {
                return callback;
            }
        }
        // Reached for an unknown id, and also when a second answer comes for an id that
        // GetCallback has already removed.
        Log.Info($"RaveCallbackManager: No callback queued for PID [{id}]");
        return null;
    }

    private static bool Flag(string piece) => RaveObject.StringToBool(piece);

    private static List<string> Texts(string piece) => RaveObject.DeserializeList(piece);

    /// <summary>
    /// Accepts digits with an optional leading sign and nothing else: "2" passes, while "2.0" or "
    /// 2" throws. The invariant culture keeps the device's language out of it.
    /// </summary>
    private static int Whole(string piece) => int.Parse(piece, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    private static int Number(string piece) => (int)RaveObject.ToNumber(piece);

    /// <summary>
    /// Needed because Func can't have an out parameter, and both dictionary lookups hand back the
    /// delegate through one.
    /// </summary>
    private delegate bool Lookup(string id, out Delegate? callback);

    /// <summary>
    /// Private, so the listener can be reached only through loginStatusCallback.
    /// </summary>
    private sealed class LoginListener
    {
        public RaveLoginStatusCallback? Callback { get; set; }
    }
}

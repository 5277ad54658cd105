/*
 * Asks for users and orders changes to them by handing a method name and its arguments to
 * RaveDevice. The two questions use Ask, whose text answer comes back at once and is turned into a
 * RaveUser by RaveObject. The other methods use Call and spread what RaveDevice.Back makes of the
 * callback into the argument list. The class keeps no state of its own; the id that ties an
 * observer to its callback lives in the observer between adding and removing it.
 */
namespace RAVESDK;

/// <summary>The player and other users of the social platform.</summary>
public static class RaveUsersManager
{
    /// <summary>
    /// These six properties return their own names, which serve as keys in
    /// PushChangesToCurrentUser. Renaming one therefore also changes the key that is sent.
    /// </summary>
    public static string displayName => nameof(displayName);
    public static string realName => nameof(realName);
    public static string username => nameof(username);
    public static string email => nameof(email);
    public static string gender => nameof(gender);
    public static string birthdate => nameof(birthdate);

    /// <summary>
    /// The pattern covers both "NULL" and an empty answer, and either gives null without reading an
    /// object.
    /// </summary>
    public static RaveUser? Current =>
        RaveDevice.Ask("RaveUsersManagerCurrent") is var answer && answer is "NULL" or "" ? null : RaveObject.Read<RaveUser>(answer);

    public static RaveUser GetUserById(string? raveId) => RaveObject.Read<RaveUser>(RaveDevice.Ask("RaveUsersManagerGetUserById", raveId));

    public static void UpdateUserById(string? raveId, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerUpdateUserById", [raveId, .. RaveDevice.Back(callback)]);

    public static void UpdateCurrent(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerUpdateCurrent", RaveDevice.Back(callback));

    /// <summary>
    /// Here the callback values come before the changes, while UpdateUserById puts them after the
    /// id. The list is matched by position, so keep the order of each call.
    /// </summary>
    public static void PushUserChanges(RaveUserChanges changes, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerPushUserChanges", [.. RaveDevice.Back(callback), changes.Serialize()]);

    /// <summary>
    /// Sends all six fields each time, whether they were changed or not, and a field without a
    /// value goes along as null.
    /// </summary>
    public static void PushChangesToCurrentUser(RaveUser user, RaveCompletionCallback? callback)
    {
        object?[] back = RaveDevice.Back(callback);
        Dictionary<string, string?> changes = new()
        {
            [displayName] = user.displayName,
            [realName] = user.realName,
            [username] = user.username,
            [email] = user.email,
            [gender] = user.gender,
            [birthdate] = user.birthdate,
        };
        RaveDevice.Call("RavePushChangesToCurrentUser", [.. back, RaveObject.SerializeDict(changes)]);
    }

    public static void CheckAccountExists(string? email, RaveAccountExistsCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerCheckAccountExists", [email, .. RaveDevice.Back(callback)]);

    public static void CheckThirdPartyAccountExists(string? email, RaveAccountExistsCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerCheckThirdPartyAccountExists", [email, .. RaveDevice.Back(callback)]);

    public static void FetchAccessToken(RaveAccessTokenCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerFetchAccessToken", RaveDevice.Back(callback));

    public static void FetchRandomUsersForApplication(RaveUsersCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerFetchRandomUsersForApplication", RaveDevice.Back(callback));

    public static void FetchRandomUsersForApplication2(string? appUuid, RaveUsersCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerFetchRandomUsersForApplication2", [appUuid, .. RaveDevice.Back(callback)]);

    public static void FetchRandomUsersForApplication3(string? appUuid, float excludeContacts, float limit, RaveUsersCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerFetchRandomUsersForApplication3", [appUuid, excludeContacts, limit, .. RaveDevice.Back(callback)]);

    public static void FetchAllIdentities(RaveIdentitiesCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerFetchAllIdentities", RaveDevice.Back(callback));

    public static void FetchIdentitiesForApplication(RaveIdentitiesCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerFetchIdentitiesForApplication", RaveDevice.Back(callback));

    public static void PushProfilePicture(string? url, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveUsersManagerPushProfilePicture", [.. RaveDevice.Back(callback), url]);

    /// <summary>The observer hears of every change until it is removed.</summary>
    public static void AddCurrentUserObserver(RaveCurrentUserObserver observer)
    {
        // Back gets the name of the parsing method here, since the callback takes a list of
        // changes. The lambda holds on to the observer.
        object?[] back = RaveDevice.Back(
            nameof(RaveCallbackManager.ParseRaveUserChangedCallback), (RaveUserChangedCallback)(changes => observer.UserChanged(changes)));
        // The id is the last of the values from Back. It is stored before the call goes out, and
        // RemoveCurrentUserObserver depends on it, so adding the same observer again overwrites
        // the former id.
        observer.CallbackId = (string?)back[^1];
        RaveDevice.Call("RaveUsersManagerAddCurrentUserObserver", back);
    }

    public static void RemoveCurrentUserObserver(RaveCurrentUserObserver observer)
    {
        // The platform is told first, and only then is the callback behind the id deleted.
        RaveDevice.Call("RaveUsersManagerRemoveCurrentUserObserver", observer.CallbackId);
        RaveCallbackManager.DeleteCallback(observer.CallbackId);
    }
}

/// <summary>Hears when the profile of the player changes.</summary>
public interface RaveCurrentUserObserver
{
    /// <summary>
    /// Written by AddCurrentUserObserver and read by RemoveCurrentUserObserver. An implementation
    /// only has to keep the value unchanged in between.
    /// </summary>
    string? CallbackId { get; set; }

    void UserChanged(List<string> changes);
}

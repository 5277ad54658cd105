/*
 * Defines the enums and delegate types that the managers and RaveCallbackManager share. A caller
 * passes a delegate to a manager, RaveDevice.Back registers it, and the matching Parse operation
 * later turns the pieces of the answer into its parameters. Back often builds the name of that
 * operation from the name of the delegate type, so renaming a delegate here can cut off its
 * answers. Several enums cross to or from the device as plain numbers, which makes the order of
 * their members part of the exchange.
 */
namespace RAVESDK;

public static class RaveConstants
{
    public static string CONNECT_PLUGIN_FACEBOOK => "Facebook";
    public static string CONNECT_PLUGIN_GPLUS => "Google+";
    public static string CONNECT_PLUGIN_TWITTER => "Twitter";
}

/// <summary>
/// Cast from a number in ParseQuorvaneSignUpCallback, so the order counts: 0 is success, 1
/// canceled, 2 an error.
/// </summary>
public enum RaveCallbackResult { RaveResultSuccessful, RaveResultCanceled, RaveResultError }

public enum RaveLoginStatus { RaveLoggedIn, RaveLoggedOut, RaveLoginError }

/// <summary>Whether a login counts for all games of the platform.</summary>
public enum RaveCALState { Enabled, NoPermission, OptedOut, None }

/// <summary>
/// Whole reads the number and a cast makes the state, so 2 becomes Connecting. The cast does not
/// check the range.
/// </summary>
public enum RaveConnectControllerState
{
    RaveConnectControllerStateDisabled,
    RaveConnectControllerStateConnected,
    RaveConnectControllerStateConnecting,
    RaveConnectControllerStateDisconnected,
    RaveConnectControllerStateDisconnecting,
}

public enum RaveConnectFriendsControllerState
{
    RaveFriendsControllerStateNotDownloaded,
    RaveFriendsControllerStateDownloading,
    RaveFriendsControllerStateDownloaded,
}

/// <summary>
/// Travels to the device as a float of its position: IncludeOnlyUsingApp goes out as 1.
/// </summary>
public enum RaveContactsFilter { RaveContactsFilterIncludeAll, RaveContactsFilterIncludeOnlyUsingApp, RaveContactsFilterExcludeUsingApp }

public record struct RavePlinthError(int code, string? domain);

// An error text that is empty means success.
public delegate void RaveCompletionCallback(string? anError);

/// <summary>
/// The texts come from a split, so from RaveCallbackManager a missing token or error arrives empty,
/// not null.
/// </summary>
public delegate void RaveAccessTokenCallback(string? accessToken, string? error);

public delegate void RaveAccountExistsCallback(bool accountExists, bool hasPassword, string? error);

public delegate void RaveUserCallback(RaveUser? user, string? error);

public delegate void RaveUsersCallback(List<RaveUser> users, string? error);

public delegate void RaveLoginCallback(bool loggedIn, string? error);

/// <summary>
/// Called through loginStatusCallback and not by an id, so it can be heard again and again.
/// </summary>
public delegate void RaveLoginStatusCallback(RaveLoginStatus status, string? error);

public delegate void RaveConnectCallback(bool connected, string? error);

public delegate void RaveDisconnectCallback(bool stillLoggedIn, string? error);

public delegate void RaveReadinessCallback(bool ready, string? anError);

public delegate void RaveContactsCallback(List<RaveContact> contacts, string? error);

public delegate void RavePluginShareRequestCallback(RaveShareRequest request, string? error);

public delegate void RaveShareRequestCallback(List<RaveShareRequest> requests, string? error);

public delegate void RaveIdentitiesCallback(List<string> identities, string? error);

public delegate void RaveGiftKeyCallback(string? giftKey, string? error);

public delegate void RaveGiftResultCallback(List<string> succeeded, List<string> failed, string? error);

public delegate void RaveContactGiftResultsCallback(List<RaveGiftRequest> results, string? error);

public delegate void RaveGiftAndShareResultsCallback(List<RaveShareRequest> shareRequests, List<RaveContactGiftResult> contactGiftResults, string? error);

public delegate void RaveThirdPartyCallback(bool isConnected, string? thirdPartyId, string? error);

public delegate void RaveGiftContentCallback(string? key, string? requestId, string? error);

public delegate void RaveConnectFriendsControllerCallback(RaveConnectFriendsControllerState state);

public delegate void RaveConnectControllerCallback(RaveConnectControllerState state);

/// <summary>
/// Has the same shape as RaveCompletionCallback but must stay a type of its own, since the type
/// name picks the handler.
/// </summary>
public delegate void RaveSceneCallback(string? error);

public delegate void RaveUserChangedCallback(List<string> changedKeys);

/// <summary>
/// Stays registered and hears no error text, unlike RaveAppDataKeyStateCallback, which serves one
/// answer.
/// </summary>
public delegate void RaveAppDataKeyStateObserver(string? selectedkey, List<string> unresolvedKeys);

public delegate void RaveAppDataKeyStateCallback(string? selectedkey, List<string> rejectedKeys, List<string> unresolvedKeys, string? error);

public delegate void RaveAppDataKeyKeysCallback(List<string> keys, string? error);

public delegate void RaveAppDataKeySelectedCallback(string? selectedkey, string? error);

public delegate void RaveAppDataKeyCallback(string? key, string? error);

public delegate void RaveAppDataKeySetCallback(List<RaveAppDataKeyUserPair> key, string? error);

/// <summary>
/// Returns nothing: the policy replies by calling the callback it is given, which sends the
/// decision to the device.
/// </summary>
public delegate void RaveMergePolicy(RaveMergeUser targetUser, RaveMergeDecisionCallback callback);

public delegate void RaveMergeDecisionCallback(bool shouldMerge);

public delegate void QuorvaneSignUpSceneCallback(RaveCallbackResult result, QuorvaneSignUpData? signUpData, string? error);

/// <summary>
/// The key is null when the device sent the text "NULL".
/// </summary>
public delegate void QuorvaneCALListener(string? eventKey);

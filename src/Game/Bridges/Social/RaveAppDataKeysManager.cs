/*
 * Asks the device about these keys and has it select or deactivate them. Apart from
 * LastSelectedKey, which returns its text directly, the operations register a callback through
 * RaveDevice.Back and return before the answer is known. The answer reaches a Parse operation of
 * RaveCallbackManager, which calls the callback.
 */
namespace RAVESDK;

/// <summary>The keys under which the platform keeps progress, of the player and of others.</summary>
public static class RaveAppDataKeysManager
{
    /// <summary>Tells of every change from now on.</summary>
    public static void SetStateObserver(RaveAppDataKeyStateObserver? observer) =>
        RaveDevice.Call("RaveAppDataKeysManagerSetStateObserver", RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeyStateChange), observer));

    /// <summary>
    /// Waits for the device and has no error text, unlike FetchSelected, which reports one to its
    /// callback.
    /// </summary>
    public static string? LastSelectedKey() => RaveDevice.Ask("RaveAppDataKeysManagerLastSelectedKey");

    /// <summary>
    /// The handler is named outright, because Back would derive "ParseRaveAppDataKeyStateCallback"
    /// from the delegate type, and RaveCallbackManager has its operation without the "Rave".
    /// </summary>
    public static void FetchCurrentState(RaveAppDataKeyStateCallback? callback) =>
        RaveDevice.Call(
            "RaveAppDataKeysManagerFetchCurrentState", RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeyStateCallback), callback));

    public static void FetchAvailable(RaveAppDataKeyKeysCallback? callback) =>
        RaveDevice.Call("RaveAppDataKeysManagerFetchAvailable", RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeyKeysCallback), callback));

    public static void FetchSelected(RaveAppDataKeySelectedCallback? callback) =>
        RaveDevice.Call(
            "RaveAppDataKeysManagerFetchSelected", RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeySelectedCallback), callback));

    public static void FetchUnresolved(RaveAppDataKeyKeysCallback? callback) =>
        RaveDevice.Call("RaveAppDataKeysManagerFetchUnresolved", RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeyKeysCallback), callback));

    /// <summary>
    /// The callback values come before the key here: module, handler, id, key. The device receives
    /// arguments by position, so keep this order.
    /// </summary>
    public static void SelectKey(string? key, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveAppDataKeysManagerSelectKey", [.. RaveDevice.Back(callback), key]);

    public static void DeactivateKey(string? key, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveAppDataKeysManagerDeactivateKey", [.. RaveDevice.Back(callback), key]);

    public static void FetchUserKey(string? raveId, RaveAppDataKeyCallback? callback) =>
        RaveDevice.Call(
            "RaveAppDataKeysManagerFetchUserKey", [.. RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeyCallback), callback), raveId]);

    /// <summary>
    /// The ids travel as one text made by SerializeList, in fourth place after the callback values.
    /// </summary>
    public static void FetchUserKeySet(List<string?>? raveIds, RaveAppDataKeySetCallback? callback) =>
        RaveDevice.Call(
            "RaveAppDataKeysManagerFetchUserKeySet",
            [.. RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeySetCallback), callback), RaveObject.SerializeList(raveIds)]);

    /// <summary>
    /// Shares its handler with FetchUserKeySet; the id alone tells the two answers apart.
    /// </summary>
    public static void FetchUserKeySetForContacts(RaveAppDataKeySetCallback? callback) =>
        RaveDevice.Call(
            "RaveAppDataKeysManagerFetchUserKeySetForContacts", RaveDevice.Back(nameof(RaveCallbackManager.ParseAppDataKeySetCallback), callback));
}

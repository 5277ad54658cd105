/*
 * Reads the contacts that the device holds and asks it to update, add, delete or fetch them. The
 * properties and GetAllUsingApplication wait for the device and return objects made from its text.
 * The other operations return at once and answer through a callback. An update reports only an
 * error text, so the contacts themselves have to be read afterwards.
 */
namespace RAVESDK;

/// <summary>The contacts of the player.</summary>
public static class RaveContactsManager
{
    /// <summary>
    /// Asks the device and parses the text on each read, so keep the result in a local when
    /// looping.
    /// </summary>
    public static List<RaveContact> All => RaveObject.DeserializeList<RaveContact>(RaveDevice.Ask("RaveContactsManagerAll"));

    public static List<RaveContact> AllUsingThisApplication =>
        RaveObject.DeserializeList<RaveContact>(RaveDevice.Ask("RaveContactsManagerAllUsingThisApplication"));

    public static List<RaveContact> Facebook => RaveObject.DeserializeList<RaveContact>(RaveDevice.Ask("RaveContactsManagerFacebook"));

    public static List<RaveContact> GetAllUsingApplication(string? appId) =>
        RaveObject.DeserializeList<RaveContact>(RaveDevice.Ask("RaveContactsManagerGetAllUsingApplication", appId));

    public static void UpdateAll(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerUpdateAll", RaveDevice.Back(callback));

    public static void UpdateAllUsingThisApplication(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerUpdateAllUsingThisApplication", RaveDevice.Back(callback));

    public static void UpdateFacebook(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerUpdateFacebook", RaveDevice.Back(callback));

    public static void UpdateAllUsingApplication(string? appId, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerUpdateAllUsingApplication", [appId, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// The names go to the device as one text, just as the caller wrote them; nothing is split or
    /// joined here.
    /// </summary>
    public static void AddContactsByUsername(string? usernames, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerAddContactsByUsername", [usernames, .. RaveDevice.Back(callback)]);

    public static void DeleteContact(string? userUuid, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerDeleteContact", [userUuid, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// Unlike the updates, this hands the contacts themselves to the callback. The filter is sent
    /// as a float, so RaveContactsFilterExcludeUsingApp goes out as 2.
    /// </summary>
    public static void FetchAllExternal(RaveContactsFilter filter, RaveContactsCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerFetchAllExternal", [(float)filter, .. RaveDevice.Back(callback)]);

    public static void FetchExternalFrom(string? pluginKeyName, RaveContactsFilter filter, RaveContactsCallback? callback) =>
        RaveDevice.Call("RaveContactsManagerFetchExternalFrom", [pluginKeyName, (float)filter, .. RaveDevice.Back(callback)]);
}

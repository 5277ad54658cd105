/*
 * Sends posts and shares to the device with RaveDevice.Call, each with the arguments of its
 * callback at the end. Contacts cross as one text made by RaveObject.SerializeList. Only
 * GetExternalIdForShareInstall works without a callback and returns its answer directly.
 */
namespace RAVESDK;

/// <summary>Posts and shares of the player.</summary>
public static class RaveSharingManager
{
    public static void PostToFacebook(string? wallPost, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveSharingManagerPostToFacebook", [wallPost, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// The image is passed on as a string, unopened and unchecked.
    /// </summary>
    public static void PostToFacebookWithImage(string? wallPost, string? image, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveSharingManagerPostToFacebookWithImage", [wallPost, image, .. RaveDevice.Back(callback)]);

    public static void PostToGooglePlus(string? postText, string? imageURL, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveSharingManagerPostToGooglePlus", [postText, imageURL, .. RaveDevice.Back(callback)]);

    public static void ShareWith(List<RaveContact>? externalContacts, string? subject, string? message, RaveShareRequestCallback? callback)
    {
        object?[] back = RaveDevice.Back(callback);
        // A null contact list is sent as "NULL" and an empty one as "", so the receiver can tell
        // them apart.
        RaveDevice.Call("RaveSharingManagerShareWith", [RaveObject.SerializeList(externalContacts), subject, message, .. back]);
    }

    public static void ShareWithViaPlugin(
        List<RaveContact>? externalContacts, string? pluginKeyName, string? subject, string? message, RaveShareRequestCallback? callback)
    {
        object?[] back = RaveDevice.Back(callback);
        // The plugin key stands between the contacts and the subject, so this argument list is not
        // ShareWith's with one more at the end.
        RaveDevice.Call(
            "RaveSharingManagerShareWithViaPlugin", [RaveObject.SerializeList(externalContacts), pluginKeyName, subject, message, .. back]);
    }

    public static string? GetExternalIdForShareInstall(string? appCallUrl, string? source) =>
        RaveDevice.Ask("RaveSharingManagerGetExternalIdForShareInstall", appCallUrl, source);
}

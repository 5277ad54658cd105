/*
 * Reads gift types, gifts and requests from the device and passes on what the player does with
 * them. The properties and the Get operations wait for the device and return objects made from its
 * text. The rest register a callback through RaveDevice.Back and return before the outcome is
 * known. The Update operations report only an error text, so the lists have to be read from the
 * properties afterwards.
 */
namespace RAVESDK;

/// <summary>Gifts between users of the social platform, and what they ask each other for.</summary>
public static class RaveGiftsManager
{
    public static List<RaveGiftType> GiftTypes => RaveObject.DeserializeList<RaveGiftType>(RaveDevice.Ask("RaveGiftsManagerGiftTypes"));

    /// <summary>
    /// Each read is a call to the device and a new parse, so take the list once rather than inside
    /// a loop.
    /// </summary>
    public static List<RaveGift> Gifts => RaveObject.DeserializeList<RaveGift>(RaveDevice.Ask("RaveGiftsManagerGifts"));

    public static List<RaveGiftRequest> GiftRequests =>
        RaveObject.DeserializeList<RaveGiftRequest>(RaveDevice.Ask("RaveGiftsManagerGiftRequests"));

    public static RaveGiftType GetGiftTypeByKey(string? typeKey) =>
        RaveObject.Read<RaveGiftType>(RaveDevice.Ask("RaveGiftsManagerGetGiftTypeByKey", typeKey));

    public static RaveGift GetGiftById(string? giftId) => RaveObject.Read<RaveGift>(RaveDevice.Ask("RaveGiftsManagerGetGiftById", giftId));

    public static RaveGiftRequest GetGiftRequestById(string? requestId) =>
        RaveObject.Read<RaveGiftRequest>(RaveDevice.Ask("RaveGiftsManagerGetGiftRequestById", requestId));

    public static void UpdateGiftTypes(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerUpdateGiftTypes", RaveDevice.Back(callback));

    public static void UpdateGifts(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerUpdateGifts", RaveDevice.Back(callback));

    public static void UpdateGiftRequests(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerUpdateGiftRequests", RaveDevice.Back(callback));

    /// <summary>
    /// Takes the id of a gift, while granting and ignoring take the id of a request; the two come
    /// from different lists.
    /// </summary>
    public static void AcceptGiftId(string? giftId, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerAcceptGiftId", [giftId, .. RaveDevice.Back(callback)]);

    public static void RejectGiftById(string? giftId, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerRejectGiftById", [giftId, .. RaveDevice.Back(callback)]);

    public static void GrantGiftRequestById(string? requestId, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerGrantGiftRequestById", [requestId, .. RaveDevice.Back(callback)]);

    public static void IgnoreGiftRequestById(string? requestId, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerIgnoreGiftRequestById", [requestId, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// The device gets five arguments: the key, the user ids as one text, then module, handler and
    /// id. The callback hears who was reached and who was not as two separate lists, so one call
    /// can succeed in part.
    /// </summary>
    public static void SendGiftsToUsersWithKey(string? giftTypeKey, List<string?>? userIds, RaveGiftResultCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerSendGiftsToUsersWithKey", [giftTypeKey, RaveObject.SerializeList(userIds), .. RaveDevice.Back(callback)]);

    public static void RequestGiftWithKey(string? giftTypeKey, List<string?>? userIds, RaveGiftResultCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerRequestGiftWithKey", [giftTypeKey, RaveObject.SerializeList(userIds), .. RaveDevice.Back(callback)]);

    /// <summary>
    /// Expects the typeId of a RaveGiftType, where SendGiftsToUsersWithKey expects its typeKey.
    /// Both are plain strings, so the compiler won't notice a mix-up.
    /// </summary>
    public static void SendGifts(string? giftTypeId, List<string?>? userIds, RaveGiftResultCallback? callback) =>
        RaveDevice.Call("RaveGiftsManagerSendGifts", [giftTypeId, RaveObject.SerializeList(userIds), .. RaveDevice.Back(callback)]);
}

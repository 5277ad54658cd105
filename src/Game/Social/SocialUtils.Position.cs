using Config;

namespace TavinWendle;

// Where friends see the player on their maps.
public static partial class SocialUtils
{
    /// <summary>Tells them if he has come further on the road than they know.</summary>
    public static void SendUserPosition(string levelId, int stage)
    {
        int world = LevelUtils.GetWorldFromLevelId(levelId);
        if (!IsLoggedInRave || new LevelData(new LevelDefComparable(LevelUtils.GetLevelFileName(levelId, stage))).IsSide
            || MapUtils.GetMapInfo(world) is null || !IsFurther(levelId, UserManager.Instance.GetValue(UMFields.LAST_SENT_USER_POSITION, "")))
        {
            return;
        }
        RequestsDeliveryManager? deliveries = RequestsDeliveryService.Current;
        if (deliveries?.AddRequestToQueue(new RequestsDeliveryDef
        {
            RequestType = (int)RequestsDeliveryIds.SyncUserPosition,
            RequestData = { [UpdateUserPositionRequestDelivery.World] = world, [UpdateUserPositionRequestDelivery.LevelId] = levelId },
        }) is { } request)
        {
            deliveries.PerformRequest(request);
        }
    }

    private static bool IsFurther(string levelId, string known)
    {
        if (known.Length == 0)
        {
            return true;
        }
        int lands = LevelUtils.GetWorldFromLevelId(levelId).CompareTo(LevelUtils.GetWorldFromLevelId(known));
        if (lands != 0)
        {
            return lands > 0;
        }
        return int.TryParse(LevelUtils.GetLevelIdWithoutWorld(levelId), out int level) && int.TryParse(LevelUtils.GetLevelIdWithoutWorld(known), out int last)
            ? level > last : string.Compare(levelId, known, StringComparison.InvariantCultureIgnoreCase) > 0;
    }
}

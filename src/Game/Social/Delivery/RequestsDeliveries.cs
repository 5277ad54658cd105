using System.Globalization;
using Config;
using SocialModule;

namespace TavinWendle;

/// <summary>Gives up after some refusals. A backend that can't be reached is none.</summary>
public abstract class CountedDelivery : IRequestsDelivery
{
    private const int MostTries = 10;

    public virtual bool TryAddRequestToQueue(RequestsDeliveryDef requestDef, List<RequestsDeliveryDef> currentQueue) => true;

    public abstract void PerformRequest(RequestsDeliveryDef requestDef, Action<RequestsDeliveryDef, bool> onComplete);

    public virtual void OnCompleteRequest(RequestsDeliveryDef requestDef, bool state)
    {
    }

    protected static bool IsDoneWith(RequestsDeliveryDef requestDef, SocialResponse response)
    {
        if (!response.IsOk && response.Code is SocialCode.Error or SocialCode.ExceptionError)
        {
            requestDef.TryCount++;
        }
        return response.IsOk || requestDef.TryCount > MostTries;
    }
}

/// <summary>Tells the backend that the player has taken a gift.</summary>
public sealed class GiftClaimRequestDelivery : CountedDelivery
{
    public const string GiftId = "giftid";

    public override void PerformRequest(RequestsDeliveryDef requestDef, Action<RequestsDeliveryDef, bool> onComplete)
    {
        if (!requestDef.RequestData.TryGetValue(GiftId, out object? id))
        {
            onComplete(requestDef, true);
            return;
        }
        SocialService.Gifts.GiftConsumeAsync([$"{id}"], response =>
        {
            if (response.IsOk)
            {
                SocialUtils.ClearFromCacheConsumeGift($"{id}");
            }
            onComplete(requestDef, IsDoneWith(requestDef, response));
        });
    }
}

/// <summary>Tells friends how far the player has come. Only the last word counts.</summary>
public sealed class UpdateUserPositionRequestDelivery : CountedDelivery
{
    public const string World = "world";
    public const string LevelId = "levelId";

    public override bool TryAddRequestToQueue(RequestsDeliveryDef requestDef, List<RequestsDeliveryDef> currentQueue)
    {
        foreach (RequestsDeliveryDef older in currentQueue.Where(other => other.RequestType == requestDef.RequestType).ToArray())
        {
            currentQueue.Remove(older);
            RequestsDeliveryService.Current?.RemoveFromPerforming(older);
        }
        return true;
    }

    public override void PerformRequest(RequestsDeliveryDef requestDef, Action<RequestsDeliveryDef, bool> onComplete)
    {
        if (!int.TryParse($"{requestDef.RequestData.GetValueOrDefault(World)}", CultureInfo.InvariantCulture, out int world)
            || $"{requestDef.RequestData.GetValueOrDefault(LevelId)}" is not { Length: > 0 } level)
        {
            onComplete(requestDef, true);
            return;
        }
        SocialService.UserPosition.SetAsync(world, level, response =>
        {
            SocialUtils.RegisterResponse($"UserPosition: Set(world={world}, levelId={level})", $"{response}");
            if (response.IsOk)
            {
                UserManager.Instance.SetValue(UMFields.LAST_SENT_USER_POSITION, level);
            }
            onComplete(requestDef, IsDoneWith(requestDef, response));
        });
    }
}

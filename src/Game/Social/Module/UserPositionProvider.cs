using TavinWendle;

namespace SocialModule;

/// <summary>Where the player and his friends stand. An old answer is better than none.</summary>
public class UserPositionProvider : IUserPositionProvider
{
    public const string CacheKey = "UserPositionGetAsync";

    private static readonly TimeSpan s_lifetime = TimeSpan.FromMinutes(5);

    public SocialNetworks Network => SocialNetworks.Facebook;

    public SocialManager SocialManager { get; set; } = null!;

    private BackendController Backend => SocialManager.GetController<BackendController>()!;

    public virtual void SetAsync(int world, string levelId, UserPositionSetCallback callback) => Backend.UserPositionSetRequestAsync(new(world, levelId), answer =>
        callback(new UserPositionSetResponse().ParseResult(answer.BackendResponse).Unless(answer.IsOk)));

    /// <summary>One answer holds for all lands.</summary>
    public virtual void GetAsync(int world, UserPositionGetCallback callback)
    {
        if (SocialManager.Cache.GetCache<UserPositionGetResponse>(CacheKey) is { } known)
        {
            callback(known);
            return;
        }
        SocialManager.GetController<FriendsController>()!.GetFriendsAsync(friends =>
        {
            UserPositionGetResponse response = new UserPositionGetResponse().ParseResult(friends);
            if (!response.IsOk)
            {
                callback(OldAnswer ?? response);
            }
            else if (friends.Friends.Count == 0)
            {
                callback(response);
            }
            else
            {
                Ask(world, [.. friends.Friends.Select(static friend => friend.SocialId ?? "")], response, callback);
            }
        });
    }

    private UserPositionGetResponse? OldAnswer => SocialManager.Cache.GetCache<UserPositionGetResponse>(CacheKey, ignoreLifetime: true);

    private void Ask(int world, List<string> friends, UserPositionGetResponse response, UserPositionGetCallback callback) =>
        Backend.UserPositionGetRequestAsync(new(world, friends, SocialNetworks.Facebook), answer =>
        {
            response.ParseResult(answer.BackendResponse).Unless(answer.IsOk);
            if (answer.IsOk)
            {
                response.Items = answer.Items;
                SocialManager.Cache.SetCache(CacheKey, response, s_lifetime);
            }
            callback(response.IsOk ? response : OldAnswer ?? response);
        });
}

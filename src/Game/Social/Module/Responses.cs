/*
 * What providers hand to their callbacks: the base class carries the outcome, and most types add
 * what was asked for. The lists start empty, so a failed answer can be walked through without a
 * null check.
 */
using TavinWendle;

namespace SocialModule;

public sealed class GetFriendsResponse : SocialResponse
{
    public List<SocialFriend> Friends { get; set; } = [];
}

public sealed class GiftGetResponse : SocialResponse
{
    public List<GiftItem> Items { get; set; } = [];
}

public sealed class GiftConsumeResponse : SocialResponse
{
    public int ConsumedCount { get; set; }

    public List<GiftItem> Items { get; set; } = [];
}

public sealed class GiftSendResponse : SocialResponse
{
    public List<GiftSendResponseItem> Items { get; set; } = [];
}

public sealed class UserPositionGetResponse : SocialResponse
{
    public List<UserPositionItem> Items { get; set; } = [];
}

public sealed class UserPositionSetResponse : SocialResponse;

using SocialModule;
using TavinWendle;

// What the backend is asked about friends, and what it answers. Only an answer that is fine holds anything.
namespace Backend;

public static class User
{
    public static class Login
    {
        public delegate void RequestCallback(ResponseData response);

        public sealed record RequestData(string UserId, string Name, string SocialId, string SocialToken, SocialNetworks SocialNetwork, string? Email, string Platform, bool ExchangeSocialToken);

        public sealed record ResponseData(BackendResponse BackendResponse, string SocialToken, string BackendToken, string SupportId, bool IsOk);
    }

    public static class ValidateFriends
    {
        public delegate void RequestCallback(ResponseData response);

        public sealed record RequestData(SocialNetworks SocialNetwork, List<string> Ids);

        public sealed class ResponseData : SocialResponse
        {
            public List<string> BadIds { get; set; } = [];
        }
    }
}

public static class Gift
{
    public static class Get
    {
        public delegate void RequestCallback(ResponseData response);

        public sealed record RequestData(SocialNetworks SocialNetwork);

        public sealed record ResponseData(BackendResponse BackendResponse, List<GiftItem> Items, bool IsOk);
    }

    public static class Consume
    {
        public delegate void RequestCallback(ResponseData response);

        public sealed record RequestData(List<string> GiftIds, SocialNetworks SocialNetwork);

        public sealed record ResponseData(BackendResponse BackendResponse, int ConsumedCount, List<GiftItem> Items, bool IsOk);
    }

    public static class Send
    {
        public delegate void RequestCallback(ResponseData response);

        public sealed record RequestData(SocialNetworks SocialNetwork, List<GiftSendRequestItem> Payload);

        public sealed record ResponseData(BackendResponse BackendResponse, List<GiftSendResponseItem> Items, bool IsOk);
    }
}

public static class UserPosition
{
    public static class Get
    {
        public delegate void RequestCallback(ResponseData response);

        public sealed record RequestData(int World, List<string> FriendsIds, SocialNetworks SocialNetwork);

        public sealed record ResponseData(BackendResponse BackendResponse, List<UserPositionItem> Items, bool IsOk);
    }

    public static class Set
    {
        public delegate void RequestCallback(ResponseData response);

        public sealed record RequestData(int World, string Level);

        public sealed record ResponseData(BackendResponse BackendResponse, bool IsOk);
    }
}

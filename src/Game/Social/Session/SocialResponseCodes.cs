namespace TavinWendle;

public static class SocialResponseCodes
{
    /// <summary>What the network of friends calls its faults.</summary>
    public enum Code
    {
        Undefined = -2,
        FBAPIUnknown = 1,
        FBAPIService = 2,
        FBAPITooManyCalls = 4,
        FBAPIPermissionDenied = 10,
        FBAPIUserTooManyCalls = 17,
        FBAPISession = 102,
        FBAccessTokenExpired = 190,
        FBPermissionDenied = 200,
        FBApplicationLimitReached = 341,
        FBTemporarilyBlocked = 368,
        FBAppNotInstalled = 458,
        FBUserCheckpointed = 459,
        FBPasswordChanged = 460,
        FBExpiredLogin = 463,
        FBUnconfirmedUser = 464,
        FBInvalidAccessToken = 467,
        FBDuplicatePost = 506,
        FBErrorPostingLink = 1609005,
    }

    /// <summary>All codes from 200 to 299 mean that the player has not allowed it.</summary>
    public static Code GetCode(int code) => code is >= 200 and <= 299 ? Code.FBPermissionDenied
        : Enum.IsDefined((Code)code) ? (Code)code : Code.Undefined;
}

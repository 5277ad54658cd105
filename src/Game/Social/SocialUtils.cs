using System.Globalization;
using SocialModule;

namespace TavinWendle;

public enum LoginChanel
{
    None = 0,
    Qvn = 1,
    Facebook = 2,
    Twitter = 3,
    Plus = 4,
    Emulator = 5,
    PlinthEditor = 6,
}

/// <summary>The one door to friends, gifts and accounts.</summary>
public static partial class SocialUtils
{
    /// <summary>Draws the friends who are made up.</summary>
    public const int SeedForSimulationMode = 3434;

    private const int FriendPictureSize = 100;
    private const int SmallFriendPictureSize = 50;

    /// <summary>For developers: as if somebody were logged in, with friends who are made up.</summary>
    public static bool IsSimulationMode
    {
        get => RunningGame.Single<State>().IsSimulationMode;
        set => RunningGame.Single<State>().IsSimulationMode = value;
    }

    /// <summary>Spelled as everybody asks for it.</summary>
    public static bool IsInitilized => SocialService.Session is { IsInitilized: true };

    public static bool IsReady => IsSimulationMode || IsInitilized;

    /// <summary>Who plays. A guest has an id, too.</summary>
    public static VTSessionUser? SessionUser => SocialService.Session?.CachedSessionUser as VTSessionUser;

    /// <summary>The player's friends are known.</summary>
    public static bool IsLoggedInSocial => SocialService.Session is { IsLoggedIn: true };

    public static bool IsLoggedInRave => IsSimulationMode || CurrentSessionProvider is { IsLoggedInRave: true };

    public static VTFacebookSessionProvider? CurrentSessionProvider =>
        SocialService.Session?.ProviderContainer.GetProvider(SocialNetworks.Facebook) as VTFacebookSessionProvider;

    /// <summary>By which the network of friends knows the game.</summary>
    public static string AppId => ConfigsCache.Instance.GetConfigData("MainConfig")?.GetValue("SocialSettings/AppId", "") ?? "";

    private static VTFacebookSessionProvider Session => CurrentSessionProvider ?? throw new InvalidOperationException("nobody can log in yet");

    /// <summary>What came back from friends and the backend in this run, with the question before each answer.</summary>
    public static List<(string Method, string Response)> ResponseLogs => RunningGame.Single<State>().ResponseLogs;

    /// <summary>Builds what speaks to friends and to the backend, and what sends again later.</summary>
    public static void Setup()
    {
        int picture = VariantLoader.Instance is { CurrentQualityPack: VariantLoader.QualityPack.hd } ? SmallFriendPictureSize : FriendPictureSize;
        SocialManager manager = new(new SocialResponseCacheModule(TimeSpan.FromSeconds(30)), new SocialProfileCacheModule(TimeSpan.FromSeconds(60)));
        SocialService.Instance.SetManager(manager);
        manager.AddController(new SessionController(new SocialProviderContainer<ISessionProvider>().AddProvider(new VTFacebookSessionProvider())));
        manager.AddController(new FriendsController(new SocialProviderContainer<IFriendsProvider>().AddProvider(new FacebookFriendsProvider(new()
        {
            [FacebookFriendsProvider.Parameters.PictureType] = "square",
            [FacebookFriendsProvider.Parameters.PictureWidht] = picture,
            [FacebookFriendsProvider.Parameters.PictureHeight] = picture,
        }))));
        manager.AddController(new GiftsController(new SocialProviderContainer<IGiftsProvider>().AddProvider(new GiftProvider())));
        manager.AddController(new SpamController(new SocialProviderContainer<ISpamProvider>().AddProvider(new FacebookSpamProvider())));
        manager.AddController(new BackendController(new SocialProviderContainer<IBackendProvider>().AddProvider(new BackendProvider())));
        manager.AddController(new UserPositionController(new SocialProviderContainer<IUserPositionProvider>().AddProvider(new UserPositionProvider())));
        manager.SetActiveNetwork(SocialNetworks.Facebook);
        Init(isRaveCallback: false, null);
        if (!InternetConnectionMonitor.IsRunning)
        {
            InternetConnectionMonitor.Run(static () => CheckForInternetConnection(isShowDialog: false));
        }
        IsSimulationMode = false;
        RequestsDeliveryService.Instance.SetManager(new RequestsDeliveryManager()
            .RegisterTransport((int)RequestsDeliveryIds.ClaimGift, new GiftClaimRequestDelivery())
            .RegisterTransport((int)RequestsDeliveryIds.SyncUserPosition, new UpdateUserPositionRequestDelivery()));
    }

    public static void RegisterResponse(string method, string response) => ResponseLogs.Add((method, response));

    public static string LogResponse(string method, string response) => $"method:{method} => \nresponse:{response}";

    /// <summary>Another player has other friends.</summary>
    public static void ClearServerResponseCaches()
    {
        foreach (string key in (string[])[UserPositionProvider.CacheKey, GiftsController.CacheKey, FriendsController.CacheKey])
        {
            SocialService.Current?.Cache.DeleteCache(key);
        }
    }

    /// <summary>Tells the player why something didn't work, unless he knows.</summary>
    public static void ShowDefaultResponseErrorDialog(SocialResponse response)
    {
        if (response.SubCode < -1 || response.Code == SocialCode.Canceled)
        {
            return;
        }
        static string Text(string key) => Translate($"social.request.error.{key}");
        if (response.Code == SocialCode.AuthError)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(Text("auth.title"), Text("auth.message"));
        }
        else if (response.SubCode == (int)SocialResponseCodes.Code.FBAccessTokenExpired)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndButton(
                Text("facebookauth.title"), Text("facebookauth.message"), Text("facebookauth.button"), isShowCloseButton: true, JoinFriendsAgain);
        }
        else
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(
                Text("unknown.title"), string.Format(CultureInfo.InvariantCulture, Text("unknown.message"), (int)response.Code));
        }
    }

    /// <summary>Finds out who plays. Before the account is there it only makes ready, and is called again.</summary>
    public static void Init(bool isRaveCallback, Action? onComplete) =>
        SocialService.Session!.InitAsync(new() { [FacebookSessionProvider.Parameters.AppId] = AppId }, () =>
        {
            onComplete?.Invoke();
            EventDispatcher.Instance.Raise(new SocialInitEvent());
        });

    private sealed class State
    {
        public bool IsSimulationMode { get; set; }

        public List<(string, string)> ResponseLogs { get; } = [];

        public Action<Dictionary<SocialFriend, List<GiftItem>>>? OnGetFriendsAndGifts { get; set; }
    }
}

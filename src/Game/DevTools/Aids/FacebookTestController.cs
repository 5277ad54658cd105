using SocialModule;

namespace TavinWendle;

/// <summary>
/// For developers: asks the network of friends and the account by hand, and shows what they answer. In the game it goes as
/// soon as it has come.
/// </summary>
public class FacebookTestController : Component
{
    private const string NotThere = "Not implemented for QVN SDK 6.3";

    private string m_lastResponse = "";
    private int m_currentLogIndex;

    [Required, Doc("Shows how things stand.")] public Text StatusLabel { get; set; } = null!;
    [Required, Doc("All of it, shown or hidden.")] public SceneObject View { get; set; } = null!;

    private static SessionController Session => SocialService.Session!;

    private static string StoreLink => ConfigsCache.Instance.GetConfigData("MainConfig")?.GetValue("StoreLinks/Android", "") ?? "";

    public void TestInit() => Session.InitAsync(new() { [FacebookSessionProvider.Parameters.AppId] = SocialUtils.AppId }, UpdateStatus);

    public void TestLogin() => SocialUtils.LoginRaveAndSocial("test", ShowResponse);

    public void TestLoginPublish() => Session.LoginAsync(
        new() { [FacebookSessionProvider.Parameters.Permissions] = new[] { "publish_actions" }, [FacebookSessionProvider.Parameters.IsPublish] = true }, ShowResponse);

    public void TestLoginOut()
    {
        Session.Logout();
        UpdateStatus();
    }

    public void TestGetMe() => Session.GetSessionUserAsync((_, response) => ShowResponse(response));

    public void TestPostWithPhotoFeed() => TestFeed(SocialUtils.PictureAddress(GameData.Instanse.SocialSettingsData.FacebookInvitationPreviewUrl));

    public void TestPostFeed() => TestFeed(null);

    public void TestPostFeedEmpty() => SocialService.Spam.PostAsync(
        new() { [FacebookSpamProvider.Parameters.PostType] = FacebookSpamProvider.Parameters.FeedPostType }, ShowResponse);

    public void TestAppRequest() => SocialService.Spam.PostAsync(new()
    {
        [FacebookSpamProvider.Parameters.PostType] = FacebookSpamProvider.Parameters.AppRequestPostType,
        [FacebookSpamProvider.Parameters.AppRequestMessage] = "VT Request Message",
        [FacebookSpamProvider.Parameters.AppRequestDialogTitle] = "VT Dialog Title",
        [FacebookSpamProvider.Parameters.AppRequestData] = "VT Data",
    }, ShowResponse);

    public void TestAppInvite() => SocialService.Friends.InviteAsync(new()
    {
        [FacebookFriendsProvider.Parameters.AppLinkUrl] = GameData.Instanse.SocialSettingsData.FacebookInvitationUrl,
        [FacebookFriendsProvider.Parameters.PreviewImageUrl] = "",
    }, ShowResponse);

    public void TestGetFriends() => SocialService.Friends.GetFriendsAsync(response =>
    {
        m_lastResponse = $"{response}{(response.IsOk ? $"\n{Json.WriteIndented(response.Friends)}" : "")}";
        UpdateStatus();
    });

    public void OpenMarryBandDialog() => DialogMerryBand.CreateAndShow(isMailbox: true);

    public void TestConnectRaveFaceboo() => throw new NotImplementedException(NotThere);

    public void TestRaveFacebookLogin() => throw new NotImplementedException(NotThere);

    public void Show()
    {
        View.Active = !View.Active;
        if (View.Active)
        {
            m_currentLogIndex = SocialUtils.ResponseLogs.Count - 1;
            UpdateLogStack();
        }
    }

    public void NextLog() => GoTo(m_currentLogIndex + 1);

    public void PrevLog() => GoTo(m_currentLogIndex - 1);

    public void UpdateLogStack()
    {
        if (m_currentLogIndex >= 0 && m_currentLogIndex < SocialUtils.ResponseLogs.Count)
        {
            (string method, string response) = SocialUtils.ResponseLogs[m_currentLogIndex];
            m_lastResponse = SocialUtils.LogResponse(method, response);
            StatusLabel.Value = $"--log => {m_currentLogIndex} \n{m_lastResponse}";
        }
    }

    public void UpdateStatus()
    {
        // The first permission is the token itself.
        string permissions = SocialNetwork.Instance.CurrentAccessToken is { } token ? string.Join(';', token.Permissions.Select(Mask)) : "-";
        StatusLabel.Value = $"isInited:{Session.IsInitilized} isLogined:{Session.IsLoggedIn} userID:{Session.UserID} \npermissions:{permissions} \nlastResult:{m_lastResponse}";
    }

    public void StatusLog()
    {
        VTSessionUser? user = SocialUtils.SessionUser;
        StatusLabel.Value = $"isInited:{SocialUtils.IsReady} \nisLogined(RAVE):{SocialUtils.IsLoggedInRave} \nisLogined(SOCIAL):{SocialUtils.IsLoggedInSocial} "
            + $"\nuserID:{user?.UserId} \nsocialUserId:{user?.SocialId} \nbackendToken:{Mask(user?.BackendToken)}";
    }

    protected override void OnStarted() => Host.Destroy();

    /// <summary>Tells that there is a secret, and nothing of it.</summary>
    private static string Mask(string? secret) => string.IsNullOrEmpty(secret) ? "-" : "***";

    private void TestFeed(string? picture)
    {
        Dictionary<string, object> post = new()
        {
            [FacebookSpamProvider.Parameters.PostType] = FacebookSpamProvider.Parameters.FeedPostType,
            [FacebookSpamProvider.Parameters.FeedLinkUrl] = StoreLink,
            [FacebookSpamProvider.Parameters.FeedLinkTitle] = "Tavin Wendle Tales Title",
            [FacebookSpamProvider.Parameters.FeedLinkDescription] = "Tavin Wendle Tales Description",
        };
        if (picture is not null)
        {
            post[FacebookSpamProvider.Parameters.FeedPictureUrl] = picture;
        }
        SocialService.Spam.PostAsync(post, ShowResponse);
    }

    private void ShowResponse(SocialResponse response)
    {
        m_lastResponse = $"{response}";
        UpdateStatus();
    }

    private void GoTo(int index)
    {
        if (index >= 0 && index < SocialUtils.ResponseLogs.Count)
        {
            m_currentLogIndex = index;
        }
        UpdateLogStack();
    }
}

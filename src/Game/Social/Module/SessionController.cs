/*
 * Gives the game one session object whatever the network: each member hands over to the provider
 * that is active at that moment, and nothing is stored here. A provider must have been added
 * before the first use.
 */
using TavinWendle;

namespace SocialModule;

/// <summary>Who plays.</summary>
public sealed class SessionController(SocialProviderContainer<ISessionProvider> providers) : SocialController<ISessionProvider>(providers), ISessionController
{
    /// <summary>
    /// A handler is kept by the active provider, not here. After a change of network the new
    /// provider has its own handlers, so listeners must be added again.
    /// </summary>
    public Action<SessionSocialResponse>? OnLoggedInEvent { get => Active.OnLoggedInEvent; set => Active.OnLoggedInEvent = value; }

    public Action? OnInitedEvent { get => Active.OnInitedEvent; set => Active.OnInitedEvent = value; }

    public SessionUser? CachedSessionUser { get => Active.CachedSessionUser; set => Active.CachedSessionUser = value; }

    public string? UserID => Active.UserID;

    public string AccessToken => Active.AccessToken;

    public bool IsLoggedIn => Active.IsLoggedIn;

    public bool IsInitilized => Active.IsInitilized;

    public void InitAsync(Dictionary<string, object> settings, Action onComplete) => Active.InitAsync(settings, onComplete);

    public void LoginAsync(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete) => Active.LoginAsync(settings, onComplete);

    public void Logout() => Active.Logout();

    public void GetSessionUserAsync(Action<SessionUser?, SocialResponse> onComplete) => Active.GetSessionUserAsync(onComplete);
}

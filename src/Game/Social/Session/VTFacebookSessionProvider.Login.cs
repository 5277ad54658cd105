using Backend;
using SocialModule;

namespace TavinWendle;

// The ways in. Each ends with a login at the backend, whose token proves from then on who asks.
public partial class VTFacebookSessionProvider
{
    /// <summary>Signs the player in on the device, or joins the account that he has with friends.</summary>
    public override void LoginAsync(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete)
    {
        if (!Flag(settings, VTParameters.IsUseRavePanel, false))
        {
            LoginInEditor(settings, onComplete);
        }
        else if (IsLoggedInRave)
        {
            ConnectRaveToFacebook(settings, onComplete);
        }
        else
        {
            LoginInRave(settings, onComplete);
        }
    }

    /// <summary>Takes over what the player has joined on the device.</summary>
    public void ConnectFacebook(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete) =>
        CheckFriends(settings, "ConnectFacebook => response.IsOk == false", onComplete);

    /// <summary>The key of the account proves that it is his.</summary>
    public virtual void LoginToBackend(VTSessionUser user, Action<SessionSocialResponse> onComplete, SessionSocialResponse? currentResponse)
    {
        string id = user.UserId.Length > 0 ? user.UserId : CreateDefaultSessionUser().UserId;
        User.Login.RequestData question = new(
            id, user.Name ?? "", user.SocialId ?? "", RaveController.Instance!.CurrentRaveKey, SocialNetworks.Facebook, user.Email ?? "",
            NetworkUtils.Instance.Settings.ClientPlatform, ExchangeSocialToken: false);
        SocialManager.GetController<BackendController>()!.LoginRequestAsync(question, answer =>
        {
            if (!answer.IsOk)
            {
                BackendResponse refusal = answer.BackendResponse;
                SessionSocialResponse failure = new()
                {
                    Code = SocialCode.ExceptionError, SubCode = refusal.Code, Error = refusal.ErrorAsText.Length > 0 ? Translate(refusal.ReasonKey) : "",
                };
                Complete("LoginToBackend", failure, onComplete);
                Logout();
                return;
            }
            VTSessionUser known = Player ?? user;
            CachedSessionUser = new VTSessionUser
            {
                BackendToken = answer.BackendToken, SupportId = answer.SupportId, UserId = id,
                FirstName = known.FirstName, Name = known.Name, PhotoUrl = known.PhotoUrl, SocialId = known.SocialId, Email = known.Email,
            };
            RefreshSessionUserCache();
            Complete(
                currentResponse is null ? "LoginToBackend => currentResponse == null" : "LoginToBackend",
                currentResponse ?? new SessionSocialResponse { Code = SocialCode.Success }, onComplete);
        });
    }

    private static void Complete(string method, SessionSocialResponse response, Action<SessionSocialResponse> onComplete)
    {
        SocialUtils.RegisterResponse(method, $"{response}");
        onComplete(response);
    }

    private void LoginInRave(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete)
    {
        bool isForced = Flag(settings, Parameters.IsForceFacebookLogin, true);
        RaveController.Instance!.LogIn((result, error) =>
        {
            SessionSocialResponse response = ResponseOf(result, error);
            if (!response.IsOk)
            {
                Complete("LoginInRave => raveResponse.IsOk == false", response, onComplete);
                return;
            }
            SetupSessionUserFromRave();
            if (base.IsLoggedIn)
            {
                LoadSocialUserAndLoginToBackend(response, onComplete);
            }
            else if (isForced)
            {
                CheckFriends(settings, "LoginInRave => response.IsOk == false", onComplete);
            }
            else
            {
                LoginToBackend(SetupSessionUserFromRave()!, onComplete, response);
            }
        }, isForced);
    }

    private void ConnectRaveToFacebook(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete)
    {
        SessionSocialResponse response = new() { Code = SocialCode.Success };
        if (base.IsLoggedIn)
        {
            LoadSocialUserAndLoginToBackend(response, onComplete);
        }
        else if (Flag(settings, Parameters.IsForceFacebookLogin, true))
        {
            RaveController.Instance!.ConnectFacebook((result, error) =>
            {
                response = ResponseOf(result, error);
                if (response.IsOk)
                {
                    CheckFriends(settings, "ConnectRaveToFacebook => response.IsOk == false", onComplete);
                }
                else
                {
                    Complete("ConnectRaveToFacebook => raveResponse.IsOk == false", response, onComplete);
                }
            });
        }
        else
        {
            LoginToBackend(SetupSessionUserFromRave()!, onComplete, response);
        }
    }

    private void LoginInEditor(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete) => CheckFriends(settings, null, onComplete);

    /// <summary>A player who closes the question whether he wants friends has changed his mind. That is no fault, and he keeps his account.</summary>
    private static SessionSocialResponse ResponseOf(RaveCallbackResult result, string? error) => new()
    {
        Code = result == RaveCallbackResult.RaveResultCanceled || error == "cancelled" ? SocialCode.Canceled
            : result == RaveCallbackResult.RaveResultSuccessful ? SocialCode.Success : SocialCode.Error,
        Error = error,
    };

    private void CheckFriends(Dictionary<string, object> settings, string? failure, Action<SessionSocialResponse> onComplete) => base.LoginAsync(settings, response =>
    {
        if (response.IsOk)
        {
            LoadSocialUserAndLoginToBackend(response, onComplete);
        }
        else if (failure is null)
        {
            onComplete(response);
        }
        else
        {
            Complete(failure, response, onComplete);
        }
    });

    private void LoadSocialUserAndLoginToBackend(SessionSocialResponse response, Action<SessionSocialResponse> onComplete) => GetSessionUserAsync((_, answer) =>
    {
        response.Code = answer.Code;
        if (answer.IsOk)
        {
            LoginToBackend(SetupSessionUserFromRave()!, onComplete, response);
        }
        else
        {
            Complete("LoadSocialUserAndLoginToBackend => userResponse.IsOk == false", response, onComplete);
        }
    });
}

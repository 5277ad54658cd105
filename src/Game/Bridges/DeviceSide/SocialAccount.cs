using System.Security.Cryptography;
using QVNSDK;

namespace TavinWendle;

/// <summary>
/// The social platform on this machine: one account of its own with a made-up id. It is ready a moment after the start.
/// </summary>
internal sealed class SocialAccount(DeviceNotifications notifications)
{
    private const string IdKey = "SocialAccount/Id";
    private const string SecretKey = "SocialAccount/Key";
    private const string NameKey = "SocialAccount/Name";
    private const string SignedInKey = "SocialAccount/SignedIn";
    private const string FriendsKey = "SocialAccount/Friends";
    private const string AppDataKeyKey = "SocialAccount/AppDataKey";
    private const int SecretLength = 64;
    private const long LastSecond = 253402300799;

    /// <summary>Under which the player's progress is kept.</summary>
    public string AppDataKey { get => Preferences.GetText(AppDataKeyKey); set => Preferences.SetText(AppDataKeyKey, value); }

    private readonly double m_start = Clock.RealTime;

    public bool isRaveInitialized() => Clock.RealTime - m_start >= RunningGame.Single<SocialAccountSettings>().ReadyAfterSeconds;

    public string currentRaveId()
    {
        if (!Preferences.Has(IdKey))
        {
            Preferences.SetText(IdKey, RandomUtils.UniqueId());
        }
        return Preferences.GetText(IdKey);
    }

    public string CurrentRaveKey()
    {
        if (!Preferences.Has(SecretKey))
        {
            Preferences.SetText(SecretKey, RandomNumberGenerator.GetHexString(SecretLength, lowercase: true));
        }
        return Preferences.GetText(SecretKey);
    }

    public string lastRaveId() => currentRaveId();

    public string currentRaveDisplayName() => Preferences.GetText(NameKey, "Tavin");

    public void changeRaveDisplayName(string raveDisplayName) => Preferences.SetText(NameKey, raveDisplayName);

    public bool isCurrentAuthenticated() => Preferences.GetBool(SignedInKey);

    public bool isCurrentGuest() => !isCurrentAuthenticated();

    public bool isCurrentPersonalized() => isCurrentAuthenticated();

    public bool isLastGuest() => isCurrentGuest();

    public void logoutCurrentUser()
    {
        Preferences.SetBool(SignedInKey, false);
        Preferences.SetBool(FriendsKey, false);
    }

    public void presentSignIn() => AccountPanel.Show("signIn", currentRaveDisplayName(), asksForFriends: true, canSignOut: false, answer =>
    {
        if (answer.Choice == AccountChoice.Elsewhere)
        {
            AccountCarrier.Take(CurrentRaveKey(), id =>
            {
                if (id is null)
                {
                    presentSignIn();
                    return;
                }
                Preferences.SetText(IdKey, id);
                SignIn(answer.Name.Length > 0 ? answer.Name : currentRaveDisplayName(), answer.WantsFriends);
                notifications.Send(qvnCommon.QVN_RAVE_SIGN_IN_SUCCEEDED);
            });
            return;
        }
        if (answer.Choice == AccountChoice.Accept)
        {
            SignIn(answer.Name, answer.WantsFriends);
        }
        notifications.Send(answer.Choice == AccountChoice.Accept ? qvnCommon.QVN_RAVE_SIGN_IN_SUCCEEDED : qvnCommon.QVN_RAVE_SIGN_IN_CANCELLED);
    });

    public void presentSignInWithOrigin(string origin) => presentSignIn();

    public void presentProfile() => AccountPanel.Show("profile", currentRaveDisplayName(), asksForFriends: false, canSignOut: true, answer =>
    {
        if (answer.Choice == AccountChoice.Elsewhere)
        {
            AccountCarrier.Give(presentProfile);
            return;
        }
        if (answer.Choice == AccountChoice.Accept)
        {
            changeRaveDisplayName(answer.Name);
        }
        else if (answer.Choice == AccountChoice.SignOut)
        {
            logoutCurrentUser();
        }
        notifications.Send(answer.Choice == AccountChoice.Close ? qvnCommon.QVN_RAVE_PROFILE_CANCELLED : qvnCommon.QVN_RAVE_PROFILE_SUCCEEDED);
    });

    public void presentProfileWithOrigin(string origin) => presentProfile();

    // The publisher writes no letters, and no other game of his shares the account.
    public void presentNewsletterSignup()
    {
    }

    public void presentNewsletterSignupWithOrigin(string origin)
    {
    }

    public void performCrossAppLogin()
    {
    }

    public void fetchCurrentAppDataKey() => notifications.Send(qvnCommon.RAVE_ADK_DELEGATE_FETCH_CURRENT_SUCCEEDED, AppDataKey);

    public void selectRaveAppDataKey(string key)
    {
        AppDataKey = key;
        notifications.Send(qvnCommon.RAVE_ADK_DELEGATE_ADK_SELECT_SUCCEEDED, key);
    }

    public string? CurrentRaveEmail() => null;

    public string? CurrentFacebookId() => GetFBAccessTokenUserId();

    public void ConnectToFacebook() => AccountPanel.Show("friends", currentRaveDisplayName(), asksForFriends: false, canSignOut: false, answer =>
    {
        bool isJoined = answer.Choice == AccountChoice.Accept;
        if (isJoined)
        {
            SignIn(answer.Name, wantsFriends: true);
        }
        notifications.Send("QVN_RAVE_FACEBOOK_CONNECT", isJoined ? "{}" : "{\"error\":\"cancelled\"}");
    });

    // The network knows the player by his account here, and nothing ever leaves this machine.
    public string? GetFBAccessTokenTokenString() => GetFBAccessTokenUserId();

    public string? GetFBAccessTokenUserId() => Preferences.GetBool(FriendsKey) ? currentRaveId() : null;

    public string? GetFBAccessTokenExpireDate() => Preferences.GetBool(FriendsKey) ? $"{LastSecond}" : null;

    private void SignIn(string name, bool wantsFriends)
    {
        changeRaveDisplayName(name);
        Preferences.SetBool(SignedInKey, true);
        Preferences.SetBool(FriendsKey, wantsFriends);
    }
}

/// <summary>Lets a test make the platform late, or silent for ever.</summary>
public sealed class SocialAccountSettings
{
    public double ReadyAfterSeconds { get; set; } = 0.5;
}

/// <summary>A number for this machine that tells nothing about it.</summary>
internal sealed class DeviceNumber
{
    private const string Key = "Publisher/DeviceId";

    public string qvnUDID()
    {
        if (!Preferences.Has(Key))
        {
            Preferences.SetText(Key, RandomUtils.UniqueId());
        }
        return Preferences.GetText(Key);
    }
}

using System.Security.Cryptography;
using QVNSDK;

namespace TavinWendle;

/// <summary>
/// The social platform on this machine: an account with a made-up id for each player. It is ready a moment after the start.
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

    /// <summary>The name under which he comes back, so it has a number if he has taken that of somebody else here.</summary>
    public string currentRaveDisplayName() => AccountsHere.FreeName(currentRaveId(), Preferences.GetText(NameKey, "Tavin"));

    public void changeRaveDisplayName(string raveDisplayName) => Preferences.SetText(NameKey, raveDisplayName);

    public bool isCurrentAuthenticated() => Preferences.GetBool(SignedInKey);

    public bool isCurrentGuest() => !isCurrentAuthenticated();

    public bool isCurrentPersonalized() => isCurrentAuthenticated();

    public bool isLastGuest() => isCurrentGuest();

    /// <summary>When a guest has gone, it is the host's turn again.</summary>
    public void logoutCurrentUser()
    {
        Preferences.SetBool(SignedInKey, false);
        Preferences.SetBool(FriendsKey, false);
        AccountsHere.Keep(currentRaveId(), currentRaveDisplayName());
        (string id, string name) = AccountsHere.First;
        Preferences.SetText(IdKey, id);
        Preferences.SetText(NameKey, name);
    }

    /// <summary>The backend has given this account to somebody else. The next login begins a new one.</summary>
    public void ForgetCurrentUser()
    {
        string id = RandomUtils.UniqueId();
        AccountsHere.Replace(currentRaveId(), by: id);
        Preferences.SetText(IdKey, id);
    }

    public void presentSignIn() => AccountPanel.Show("signIn", currentRaveDisplayName(), asksForFriends: true, canSignOut: false, canTake: true, answer =>
    {
        if (answer.Choice == AccountChoice.Elsewhere)
        {
            TakeAccount(answer.WantsFriends, presentSignIn, () => notifications.Send(qvnCommon.QVN_RAVE_SIGN_IN_SUCCEEDED));
            return;
        }
        if (answer.Choice == AccountChoice.Accept)
        {
            SignIn(answer.Name, answer.WantsFriends);
        }
        notifications.Send(answer.Choice == AccountChoice.Accept ? qvnCommon.QVN_RAVE_SIGN_IN_SUCCEEDED : qvnCommon.QVN_RAVE_SIGN_IN_CANCELLED);
    });

    public void presentSignInWithOrigin(string origin) => presentSignIn();

    public void presentProfile() => AccountPanel.Show("profile", currentRaveDisplayName(), asksForFriends: false, canSignOut: true, canTake: false, answer =>
    {
        if (answer.Choice == AccountChoice.Elsewhere)
        {
            AccountCarrier.Give(currentRaveDisplayName(), presentProfile);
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

    public void ConnectToFacebook() => AccountPanel.Show("friends", currentRaveDisplayName(), asksForFriends: false, canSignOut: false, canTake: isCurrentGuest(), answer =>
    {
        void End(bool isJoined) => notifications.Send("QVN_RAVE_FACEBOOK_CONNECT", isJoined ? "{}" : "{\"error\":\"cancelled\"}");
        if (answer.Choice == AccountChoice.Elsewhere)
        {
            TakeAccount(wantsFriends: true, ConnectToFacebook, () => End(isJoined: true));
            return;
        }
        if (answer.Choice == AccountChoice.Accept)
        {
            SignIn(answer.Name, wantsFriends: true);
        }
        End(answer.Choice == AccountChoice.Accept);
    });

    // The network knows the player by his account here, and nothing ever leaves this machine.
    public string? GetFBAccessTokenTokenString() => GetFBAccessTokenUserId();

    public string? GetFBAccessTokenUserId() => Preferences.GetBool(FriendsKey) ? currentRaveId() : null;

    public string? GetFBAccessTokenExpireDate() => Preferences.GetBool(FriendsKey) ? $"{LastSecond}" : null;

    /// <summary>The player has an account on another machine. Without its word he is asked again.</summary>
    private void TakeAccount(bool wantsFriends, Action ask, Action onTaken) => AccountCarrier.Take(CurrentRaveKey(), (id, name) =>
    {
        if (id is null)
        {
            ask();
            return;
        }
        SignIn(name.Length > 0 ? name : currentRaveDisplayName(), wantsFriends, id);
        onTaken();
    });

    /// <summary>Another name than before is another player. One who is logged in only changes his name.</summary>
    private void SignIn(string name, bool wantsFriends, string? id = null)
    {
        if (isCurrentGuest())
        {
            if (Preferences.Has(NameKey))
            {
                AccountsHere.Keep(currentRaveId(), currentRaveDisplayName());
            }
            Preferences.SetText(IdKey, id ?? AccountsHere.Find(name) ?? RandomUtils.UniqueId());

            // From another machine he may bring a name that somebody has here.
            name = AccountsHere.FreeName(currentRaveId(), name);
            AccountsHere.Keep(currentRaveId(), name);
        }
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

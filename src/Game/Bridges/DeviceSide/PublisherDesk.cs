using QVNSDK;

namespace TavinWendle;

/// <summary>What the publisher would do on a phone, done here on this machine: its pages, the network check, the consent.</summary>
internal sealed class PublisherDesk
{
    private const string UserKey = "Publisher/UserId";
    private const string SessionsKey = "Publisher/Sessions";
    private const string LimitKey = "Publisher/LimitData";
    private const string AgeKey = "Publisher/IsOldEnough";
    private const string ConsentKey = "Publisher/Consent";

    private readonly DeviceNotifications m_notifications;
    private bool m_isAsking;

    public PublisherDesk(DeviceNotifications notifications)
    {
        m_notifications = notifications;
        notifications.Wanted += OnWanted;
        Preferences.SetInt(SessionsKey, Preferences.GetInt(SessionsKey) + 1);
    }

    public long userID() => long.TryParse(Preferences.GetText(UserKey), out long id) ? id : 0;

    public void setUserID(long userID) => Preferences.SetText(UserKey, $"{userID}");

    public long sessionCount() => Preferences.GetInt(SessionsKey);

    public bool isInitialLaunch() => sessionCount() <= 1;

    public bool isInitialized() => true;

    public bool startBranding() => false;

    public bool launchSDKByURLScheme(string urlScheme) => false;

    public bool checkForInternetConnection() => Device.HasNetwork;

    public bool checkForInternetConnectionAndAlert(bool displayAlert) => Device.HasNetwork;

    public void showMoreGames() => TextPage.Show("page.moreGames");

    public void showSupport() => TextPage.Show("page.support");

    public void mainMenuGiveFeedback() => TextPage.Show("page.support");

    public void mainMenuRateApp() => TextPage.Show("page.support");

    // Nobody is asked for stars here.
    public bool canShowMainMenuRateButton() => false;

    public void userDidSignificantEvent()
    {
    }

    public void enableRatingsPrompt()
    {
    }

    public void disableRatingsPrompt()
    {
    }

    public long availableDiskSpace() => Files.FreeBytes;

    public void showPrivacy() => TextPage.Show(AccountCarrier.IsPossible ? "page.privacy.server" : "page.privacy");

    public void showTerms() => TextPage.Show("page.terms");

    public void showWebBrowser(string startPage) => Device.OpenAddress(startPage);

    public void removeWebBrowser()
    {
    }

    // The other games of the publisher are none, so their corner of the map stays free.
    public void showCcsButton(float[] bounds)
    {
    }

    public void showCcsButton(float[] bounds, string gameLocation)
    {
    }

    public void hideCcsButton()
    {
    }

    public bool isShowingCcsButton() => false;

    public float[] createCcsButtonBounds(float widthPercentage, string horizontalAnchor, string verticalAnchor) => [0, 0, 0, 0];

    public void removePolicyListener()
    {
    }

    /// <summary>The player has agreed that events are noted down.</summary>
    public bool HasConsent => !IsTooYoung && Preferences.GetBool(ConsentKey);

    public bool didAcceptPolicyControl(string policyControl) => HasConsent;

    public void ageRequirementHasBeenMet(bool requirementMet) => Preferences.SetBool(AgeKey, requirementMet);

    public void setLimitEventAndDataUsage(bool limitData) => Preferences.SetBool(LimitKey, limitData);

    // A child can't agree to it.
    private static bool IsTooYoung => !Preferences.GetBool(AgeKey, otherwise: true);

    // The question is asked once, as soon as somebody waits for its answer. Whoever is here for the first time plays first.
    private void OnWanted(string name)
    {
        if (name != qvnCommon.QVN_POLICY_LISTENER_ONPOLICIESCOMPLETED || m_isAsking || isInitialLaunch() || IsTooYoung || Preferences.Has(ConsentKey))
        {
            return;
        }
        m_isAsking = true;
        m_notifications.Send(qvnCommon.QVN_POLICY_LISTENER_WILLSHOWPOLICIES);
        ConsentPanel.Ask(accepted =>
        {
            Preferences.SetBool(ConsentKey, accepted);
            m_notifications.Send(qvnCommon.QVN_POLICY_LISTENER_ONPOLICIESCOMPLETED);
        });
    }
}

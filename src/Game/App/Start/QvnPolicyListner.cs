using QVNSDK;

namespace TavinWendle;

/// <summary>Carries the player's answer about targeted advertising to everybody whom it concerns.</summary>
public sealed class QvnPolicyListner : Component
{
    protected override void OnStarted() => qvnManager.addPolicyListener(static _ => { }, OnPoliciesCompleted);

    private void OnPoliciesCompleted(string arg)
    {
        qvnManager.setLimitEventAndDataUsage(!qvnManager.didAcceptPolicyControl(qvnCommon.THIRDPARTYTARGETEDADVERTISING));
        AdvertisingService.Current?.SetConsent();
        GameAnalyticsToggler.UpdateState();
    }
}

/// <summary>Remembers on the splash that the player has gone through the policies.</summary>
public sealed class QvnPolicyListnerForSplash : Component
{
    public bool IsCompleted { get; private set; }

    protected override void OnCreated() => qvnManager.addPolicyListener(static _ => { }, OnPoliciesCompleted);

    private void OnPoliciesCompleted(string arg) => IsCompleted = true;
}

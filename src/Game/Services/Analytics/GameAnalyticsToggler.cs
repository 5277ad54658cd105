/*
 * Switches one scene object on or off with the player's consent to third-party targeted ads; the
 * component registers its own host for this when it is created.
 */
using QVNSDK;

namespace TavinWendle;

/// <summary>Keeps the outside analytics asleep unless the player has agreed to them.</summary>
public sealed class GameAnalyticsToggler : Component
{
    public static void UpdateState() => UpdateState(qvnManager.didAcceptPolicyControl(qvnCommon.THIRDPARTYTARGETEDADVERTISING));

    public static void UpdateState(bool adsConsent)
    {
        // A destroyed object fails this pattern just as a missing one does.
        if (RunningGame.Single<Holder>().Thing is not { IsDestroyed: false } thing)
        {
            Log.Error("GameAnalyticsToggler: UpdateState:  m_go is null!");
            return;
        }
        thing.Active = adsConsent;
    }

    protected override void OnCreated() => RunningGame.Single<Holder>().Thing = Host;

    private sealed class Holder
    {
        public SceneObject? Thing { get; set; }
    }
}

using Logger = Tarnwick.Core.Logger;

namespace TavinWendle;

/// <summary>Moments of play that the player's hand feels.</summary>
public static class HapticEngineManager
{
    private static HapticDevice Hand => RunningGame.Single<HapticDevice>();

    public static void BoostUsed(PieceType type)
    {
        Logger.LogFormat("HapticEngineManager: BoostUsed: {0}", type);
        Hand.Trigger(type == PieceType.Crystal ? HapticPulse.MediumImpact : HapticPulse.Success);
    }

    public static void Combo()
    {
        Logger.Log("HapticEngineManager: Combo");
        Hand.Trigger(HapticPulse.HeavyImpact);
    }

    public static void SuperMatch(int count)
    {
        Logger.LogFormat("HapticEngineManager: SuperMatch: count={0}", count);
        Hand.Trigger(count >= 5 ? HapticPulse.HeavyImpact : HapticPulse.MediumImpact);
    }

    public static void UsualMatch()
    {
        Logger.Log("HapticEngineManager: UsualMatch");
        Hand.Trigger(HapticPulse.LightImpact);
    }

    public static void MatchUsingCR()
    {
        Logger.Log("HapticEngineManager: MatchUsingCrystall");
        Hand.Trigger(HapticPulse.LightImpact);
    }
}

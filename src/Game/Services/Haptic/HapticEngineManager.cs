
/*
 * Translates moments of play into pulse strengths and triggers them on the running game's single
 * HapticDevice.
 */
namespace TavinWendle;

/// <summary>Moments of play that the player's hand feels.</summary>
public static class HapticEngineManager
{
    private static HapticDevice Hand => RunningGame.Single<HapticDevice>();

    public static void BoostUsed(PieceType type) => Hand.Trigger(type == PieceType.Crystal ? HapticPulse.MediumImpact : HapticPulse.Success);

    public static void Combo() => Hand.Trigger(HapticPulse.HeavyImpact);

    /// <summary>
    /// A count of 4 gives a medium pulse, 5 is the first to give a heavy one.
    /// </summary>
    public static void SuperMatch(int count) => Hand.Trigger(count >= 5 ? HapticPulse.HeavyImpact : HapticPulse.MediumImpact);

    public static void UsualMatch() => Hand.Trigger(HapticPulse.LightImpact);

    public static void MatchUsingCR() => Hand.Trigger(HapticPulse.LightImpact);
}

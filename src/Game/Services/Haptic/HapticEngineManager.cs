using Logger = Tarnwick.Core.Logger;

namespace TavinWendle;

/// <summary>Short pulses that a hand feels. This machine has no such engine, so they are only noted.</summary>
public static class HapticEngineManager
{
    public static void BoostUsed(PieceType type) => Logger.LogFormat("HapticEngineManager: BoostUsed: {0}", type);

    public static void Combo() => Logger.Log("HapticEngineManager: Combo");

    public static void SuperMatch(int count) => Logger.LogFormat("HapticEngineManager: SuperMatch: count={0}", count);

    public static void UsualMatch() => Logger.Log("HapticEngineManager: UsualMatch");

    public static void MatchUsingCR() => Logger.Log("HapticEngineManager: MatchUsingCrystall");
}

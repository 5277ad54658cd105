using TavinWendle;

namespace QVNSDK;

/// <summary>Tells the publisher whether the player is old enough for everything.</summary>
public static class qvnAgeGate
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnAgeGatePlinthWrapper";

    public static void ageRequirementHasBeenMet(bool requirementMet) =>
        DeviceBridge.Call(Device, "ageRequirementHasBeenMet", requirementMet);
}

namespace TavinWendle;

/// <summary>Whether a test runs: chance then always falls in the same way. A test says so itself.</summary>
public static class UnitTestDetector
{
    public static bool IsRunningFromNUnit
    {
        get => RandomUtils.Repeats;
        set => RandomUtils.Repeats = value;
    }
}

public static class IosSimulatorDetector
{
    public static bool IsRunningOnIosSimulator => false;
}

namespace TavinWendle;

/// <summary>
/// Whether the rules run on their own, without the game around them. Random seeds are then fixed, the board
/// queues no animations and counts as 6 x 6 cells. A test says so itself.
/// </summary>
public static class UnitTestDetector
{
    public static bool IsRunningFromNUnit
    {
        get => RunningGame.Single<Answer>().IsTest;
        set => RunningGame.Single<Answer>().IsTest = value;
    }

    private sealed class Answer
    {
        public bool IsTest { get; set; }
    }
}

public static class IosSimulatorDetector
{
    public static bool IsRunningOnIosSimulator => false;
}

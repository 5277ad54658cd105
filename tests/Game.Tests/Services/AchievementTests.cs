/*
 * Checks how counted deeds become progress on the achievement board. ChallengeManager is driven
 * directly inside a HeadlessGame, and Told reads the board back under the converted identifier.
 */
namespace TavinWendle.Tests;

public sealed class AchievementTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly ChallengeManager m_manager = new();

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// 53 of 100 gives 52 and 59 gives 58, so exact integer division would not match. Results stay
    /// within 0 and 100: 12 of 10 is 100, and -4 is 0.
    /// </summary>
    [Theory]
    [InlineData(53, 100, 52)]
    [InlineData(59, 100, 58)]
    [InlineData(1, 3, 33)]
    [InlineData(12, 10, 100)]
    [InlineData(-4, 10, 0)]
    public void Percents_are_cut_off(int points, int target, int percent) => Assert.Equal(percent, ChallengeManager.FindPercent(points, target));

    [Fact]
    public void Deeds_in_play_reach_the_list()
    {
        for (int i = 0; i < 5; i++)
        {
            m_manager.Count("UseBooster", 1, PieceType.Saw);
            m_manager.Count("UseBooster", 1, PieceType.Crystal);
        }
        m_manager.Count("Fsm", new FsmState(FsmStateSailor1.Sailed), null);
        Assert.Equal((20, 100), (Told(VTAchievementType.Thunderer), Told(VTAchievementType.ByeHomeland)));

        List<string> answers = [];
        m_manager.OnAuthenticatedEvent += (success, _) => answers.Add($"{success}");
        m_manager.Authenticate(false, null);
        // The answer to Authenticate is awaited for 0.2 seconds, so the listener is added before
        // the call.
        m_game.Seconds(0.2);
        Assert.Equal(["True"], answers);
        Assert.NotNull(m_manager.GetAchievementDescription(VTAchievementType.Builder));
    }

    private static int Told(string achievement) => (int)AchievementBoard.FindProgress(VTAchievementType.ConvertToGPGS(achievement));
}

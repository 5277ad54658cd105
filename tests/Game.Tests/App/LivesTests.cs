using Config;

namespace TavinWendle.Tests;

public sealed class LivesTests : IDisposable
{
    private const int Period = 1800;

    private readonly HeadlessGame m_game = new();
    private readonly List<int> m_announced = [];

    public LivesTests()
    {
        RunningGame.SetSingle(new GameData { LifesMaxCount = 5, LifesStartCount = 5, LifesRestoreTime = Period });
        EventDispatcher.Instance.AddListener<UpdateResourceValueEvent>(update => m_announced.Add(update.Total));
    }

    public void Dispose() => m_game.Dispose();

    private static void Away(int lives, int seconds)
    {
        UserManager.Instance.SetValue(UMFields.LIFES_CURRENT_KEY, lives);
        UserManager.Instance.SetValue(UMFields.LIFES_TIMESTAMP, Clock.UtcNow.AddSeconds(-seconds));
    }

    [Theory]
    [InlineData(2, 3700, 4, Period)]
    [InlineData(2, Period, 2, Period)]
    [InlineData(2, Period + 1, 3, Period - 1)]
    [InlineData(7, 99999, 7, -1)]
    [InlineData(1, 99999, 5, -1)]
    public void Lives_come_back_with_time(int lives, int away, int left, int untilNext)
    {
        Away(lives, away);
        Assert.Equal(left, LifeController.Instance.CurrentLivesCount);
        Assert.InRange(LifeController.Instance.TimeToRestoreNextLife, untilNext == -1 ? -1 : untilNext - 1, Math.Max(untilNext, untilNext + 1));
    }

    [Theory]
    [InlineData(5, 4, 5)]
    [InlineData(7, 6, 7)]
    [InlineData(1, 0, 1)]
    public void A_won_level_gives_its_life_back_once(int before, int during, int after)
    {
        Away(before, 0);
        LifeController lives = LifeController.Instance;
        lives.LockLife();
        Assert.Equal(during, lives.CurrentLivesCount);
        lives.UnlockLife();
        lives.UnlockLife();
        Assert.Equal(after, lives.CurrentLivesCount);
    }

    [Fact]
    public void A_gift_comes_on_top_of_the_first_lives()
    {
        LifeController.Instance.AddLife(allowExceedLimit: true);
        Assert.Equal(6, LifeController.Instance.CurrentLivesCount);
    }

    [Fact]
    public void Infinite_lives_add_up_and_end()
    {
        Away(2, 0);
        LifeController lives = LifeController.Instance;
        lives.StartInifiniteLives(300);
        lives.StartInifiniteLives(600);
        Assert.InRange(lives.GetRemainingInfiniteLivesTime(), 899, 900);
        lives.LockLife();
        Assert.Equal(5, lives.CurrentLivesCount);
        Clock.Set(Clock.UtcNow.AddSeconds(901));
        m_game.Seconds(1);
        Assert.False(lives.IsInfiniteLivesActive);
    }
}

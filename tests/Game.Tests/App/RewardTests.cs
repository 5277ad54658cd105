using Config;

namespace TavinWendle.Tests;

public sealed class RewardTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly List<string> m_heard = [];

    public RewardTests()
    {
        EventDispatcher.Instance.AddListener<UpdateResourceValueEvent>(update => m_heard.Add($"{update.Currency} {update.Total}"));
        EventDispatcher.Instance.AddListener<UpdateTextResourceWidthAnimationEvent>(count => m_heard.Add($"{count.type} {count.oldValue} to {count.newValue}"));
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(_ => m_heard.Add("leaves"));
        EventDispatcher.Instance.AddListener<UpdateAccordanceWithMapDefForUiEvent>(update => m_heard.Add($"flies {update.RewardValue}"));
    }

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(10, 10)]
    [InlineData(11, 5)]
    [InlineData(2679, 5)]
    [InlineData(2680, 6)]
    public void Large_amounts_fly_as_few_icons(int amount, int icons) => Assert.Equal(icons, RewardHelper.GetCount(amount));

    [Fact]
    public void A_reward_is_booked_at_once_and_counted_when_it_lands()
    {
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Wood), 4);
        CurrencyHelper.AddReward(CurrencyType.Wood, 3, "test", isUseFallback: false);
        Assert.Equal(7, CurrencyHelper.GetResourceAmount(CurrencyType.Wood));
        for (int i = 0; i < 3; i++)
        {
            RewardHelper.RaiseFinishEvents(CurrencyType.Wood, i, 3, 3, 0);
        }
        Assert.Equal(["Wood 7", "Wood 4", "Wood 5", "Wood 6", "Wood 7"], m_heard);
    }

    [Theory]
    [InlineData(CurrencyType.InfiniteGameEnergy, 15, "InfiniteGameEnergy 5 to 20")]
    [InlineData(CurrencyType.Life, 2, "Life 4", "Life 5")]
    public void What_a_box_beside_the_board_gives_is_only_counted(CurrencyType currency, int amount, params string[] heard)
    {
        ScenesManager.Instance.CurrentScene = Scenes.Game;
        UserManager.Instance.SetValue(UMFields.Balance(currency), 20);
        int copies = RewardHelper.GetCount(amount);
        for (int i = 0; i < copies; i++)
        {
            RewardHelper.RaiseFinishEventsOfBox(currency, i, copies, amount, 0);
        }
        m_game.Seconds(1);
        Assert.Equal(heard, m_heard);
    }

    [Theory]
    [InlineData(40, 50, "flies 10")]
    [InlineData(50, 50, "flies 0")]
    public void A_full_balance_takes_no_more(int before, int after, string heard)
    {
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.MerryPoint), before);
        CurrencyHelper.AddReward(CurrencyType.MerryPoint, 30, "test", isUseFallback: true);
        Assert.Equal(after, CurrencyHelper.GetResourceAmount(CurrencyType.MerryPoint));
        Assert.Equal(heard, m_heard[^1]);
    }
}

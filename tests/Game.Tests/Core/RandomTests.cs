namespace TavinWendle.Tests;

public class RandomTests
{
    [Fact]
    public void A_seed_gives_the_same_numbers_on_every_machine()
    {
        RandomUtils.SetSeed(123);
        int[] drawn = [.. Enumerable.Range(0, 5).Select(_ => RandomUtils.IntRangeWithFixedSeed(0, 100))];
        Assert.Equal([82, 26, 35, 59, 74], drawn);
        Assert.Equal(0.8265167855781116, new SubtractiveGenerator(123).NextDouble());
    }

    [Fact]
    public void A_thousand_new_players_have_a_thousand_accounts()
    {
        string[] ids = [.. Enumerable.Range(0, 1000).Select(static _ =>
        {
            RunningGame.Begin();
            return new SocialAccount(null!).currentRaveId();
        })];
        Assert.Equal(ids.Length, ids.Distinct().Count());
    }

    [Fact]
    public void A_range_of_one_number_draws_nothing()
    {
        RandomUtils.SetSeed(123);
        Assert.Equal(5, RandomUtils.IntRangeWithFixedSeed(5, 5));
        Assert.Equal(5, RandomUtils.IntRangeWithFixedSeed(5, 6));
        Assert.Equal(82, RandomUtils.IntRangeWithFixedSeed(0, 100));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(2, 2)]
    [InlineData(7, 7)]
    public void A_shuffle_draws_one_number_for_each_element_to_be_ordered(int length, int draws)
    {
        SubtractiveGenerator expected = new(9);
        for (int i = 0; i < draws; i++)
        {
            expected.Next();
        }
        SubtractiveGenerator used = new(9);
        List<int> shuffled = Enumerable.Range(0, length).ToList().Shuffle(used);
        Assert.Equal(expected.Next(), used.Next());
        Assert.Equal(Enumerable.Range(0, length), shuffled.Order());
        Assert.Equal(shuffled, Enumerable.Range(0, length).ToList().Shuffle(new SubtractiveGenerator(9)));
    }
}

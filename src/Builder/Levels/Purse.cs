using System.Globalization;
using System.Text.RegularExpressions;

namespace TavinWendle.Builder.Levels;

/// <summary>The coins of somebody who plays the stories of a land and buys moves when he has lost.</summary>
/// <param name="Price">What five moves cost.</param>
/// <param name="Gain">What he has more at the end than at the beginning.</param>
/// <param name="Bought">How often he bought moves.</param>
/// <param name="LongestDrought">So many stages one after another he won without the coins for another purchase.</param>
internal sealed partial record Purse(int Land, string Player, int Price, int Gain, int Bought, int LongestDrought)
{
    /// <summary>What he brings. Who begins the game has nothing.</summary>
    private const int Brought = 300;
    private const int MostAttempts = 40;

    /// <summary>Plays all stages of the land's stories, in their order.</summary>
    /// <param name="stories">Coins for tasks of the stories. They come bit by bit.</param>
    public static Purse Fill(IReadOnlyList<StagePlay> stages, IPlayerProgram player, int chance, int stories)
    {
        int land = stages[0].Plan.World;
        int price = GameData.Instanse.InstantMovesPrice;
        int begin = land == 1 ? 0 : Brought;
        (int coins, int bought, int drought, int longest) = (begin, 0, 0, 0);
        foreach (StagePlay stage in stages)
        {
            bool isWon = false;
            for (int attempt = 0; attempt < MostAttempts && !isWon; attempt++)
            {
                using LevelWithoutView level = stage.Begin(attempt, (chance * MostAttempts) + attempt);
                isWon = level.Play(player) == GameOverResult.Success;
                if (!isWon && coins >= price && level.TryBuyMoves())
                {
                    coins -= price;
                    bought++;
                    isWon = level.Play(player) == GameOverResult.Success;
                }
                coins += level.Coins + (isWon ? level.Reward : 0);
            }
            coins += stories / stages.Count;
            drought = coins < price ? drought + 1 : 0;
            longest = Math.Max(longest, drought);
        }
        return new Purse(land, player.Name, price, coins - begin, bought, longest);
    }

    /// <summary>The coins that the tasks of a land's stories pay.</summary>
    public static int CoinsOfTasks(string root, int land) =>
        CoinReward().Matches(File.ReadAllText(Path.Combine(root, $"content/tables/World{land}QuestsTasks.json"))).Sum(static coins => int.Parse(coins.Groups[1].Value, CultureInfo.InvariantCulture));

    [GeneratedRegex("\"Coin:(\\d+)\"")]
    private static partial Regex CoinReward();
}

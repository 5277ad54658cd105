using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Map;

/// <summary>The game is ended by force after each single write, from the winning move to the next level.</summary>
public class ForcedEndTests
{
    private const string Won = "2";
    private const string Next = "3";

    [Fact]
    public void Nothing_is_lost_and_nothing_paid_twice()
    {
        List<TestInstallation> disks = [];
        (int Coins, int Stones) before;
        (int Coins, int Stones) after;
        using (TestMap map = new())
        {
            map.Win("1");
            map.FinishRoad();
            map.Play(Won);
            map.Game.Seconds(2);
            before = Purse();
            string last = "";
            Copy();
            Preferences.Written += Copy;
            PlayedLevel.Drop(PieceType.A6, 4, 4);
            map.Game.Seconds(1);
            PlayedLevel.Board.GameOverWin();
            map.Game.Until(static () =>
            {
                (Scene.Find<LevelCompleted>()?.Host.Find<Button>() ?? TestMap.Bubble?.Button)?.Press();
                return MapController.Instance?.PlayerAvatar.CurrentPosition == Next && InputController.Instance.InputEnabled;
            });
            map.Game.Seconds(2);
            Preferences.Written -= Copy;
            after = Purse();

            void Copy()
            {
                if (Preferences.GetText(Config.UserManager.DEFAULT_FILE_PATH) is var text && text != last)
                {
                    last = text;
                    disks.Add(map.Disk());
                }
            }
        }
        Assert.True(after.Stones > before.Stones);
        HashSet<bool> seen = [];
        foreach (TestInstallation disk in disks)
        {
            using TestMap again = new(disk);
            bool isWon = LevelsController.Instance.IsStageCompleted(Won, 1);
            seen.Add(isWon);
            again.FinishRoad();

            string moment = $"write {disks.IndexOf(disk)} of {disks.Count}";
            (int coins, int stones) = Purse();
            Assert.Equal((moment, isWon ? after.Stones : before.Stones, isWon), (moment, stones, TestMap.Map.PlayerAvatar.CurrentPosition == Next));
            Assert.True(isWon ? coins == after.Coins : coins >= before.Coins && coins <= after.Coins, $"{moment}: {coins} coins, not {after.Coins}");
            Assert.Empty(InputController.Instance.InputBlockers);
            Assert.True(NewPlayer.IsCurtainOpen);
        }
        Assert.Equal([false, true], seen.Order());
    }

    private static (int Coins, int Stones) Purse() => (CurrencyHelper.GetResourceAmount(CurrencyType.Coin), TestMap.Stones);
}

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
            Preferences.Written += Copy;
            WinByMerge(map.Game);
            while (MapController.Instance?.PlayerAvatar.CurrentPosition != Next || !InputController.Instance.InputEnabled)
            {
                map.Game.Seconds(0.3);
                (Scene.Find<LevelCompleted>()?.Host.Find<Button>() ?? TestMap.Bubble?.Button)?.Press();
            }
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

    private static void WinByMerge(HeadlessGame game)
    {
        GameManager.Instance.MissionController.GetCurrentBuildMission()!.TargetValue = 1;
        CellPoint[] free = FreeRow();
        foreach (CellPoint cell in free)
        {
            PlayedLevel.Drop(PieceType.A3, cell.x, cell.y);
            game.Seconds(1);
        }
    }

    /// <summary>Three free cells beside each other.</summary>
    private static CellPoint[] FreeRow()
    {
        PieceType[,] cells = GameManager.Instance.GameBoard.LogicMatrix;
        for (int y = 0; y < cells.GetLength(1); y++)
        {
            for (int x = 0; x + 2 < cells.GetLength(0); x++)
            {
                if (cells[x, y] == PieceType.Free && cells[x + 1, y] == PieceType.Free && cells[x + 2, y] == PieceType.Free)
                {
                    return [new(x, y), new(x + 1, y), new(x + 2, y)];
                }
            }
        }
        throw new InvalidOperationException("there is no room");
    }
}

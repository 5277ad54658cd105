namespace TavinWendle.Tests.Map;

[Collection(LongestFirst.LongGames)]
public class JourneyTests
{
    private const int LastLevel = 15;

    /// <summary>Each level with the place to which its win leads the hero. The story sends him back for iron and planks, and then to the night watch.</summary>
    private const string Road = "2>3 3>4 4>5 5>6 6>7 7>8 8>9 9>10 10>10 8/2>10 9/2>11 11>12 12>13 10/2>13 13>13 13/2>14 14>15 15>15";

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_mouse_alone_leads_from_the_start_screen_through_all_stages_of_fifteen_levels(bool isPatient)
    {
        using NewPlayer player = new(isPatient);
        player.Begin();
        Win(player, 1, heroAt: 2);
        foreach (string step in Road.Split(' '))
        {
            int[] numbers = [.. step.Split('/', '>').Select(int.Parse)];
            player.OpenLevel(numbers[0]);
            Win(player, numbers[0], heroAt: numbers[^1]);
        }
        Assert.Equal(["Disabled", "HammerCreated", "Rebuilded", "Disabled", "Disabled"],
            ((string[])["EnglandIntro", "BlackSmith", "Bridge", "John2", "Well"]).Select(static name => FsmController.Instance.GetStateOfObject(name)!.GetStateName()));
        foreach (int stage in (int[])[2, 3])
        {
            for (int level = 1; level <= LastLevel; level++)
            {
                LevelsControllerEngine levels = LevelsController.Instance;
                if (levels.GetLevelById($"{level}")!.StagesCount >= stage && levels.GetLastCompletedStageForLevel($"{level}") < stage)
                {
                    player.OpenLevel(level);
                    Win(player, level, heroAt: LastLevel);
                    Assert.Equal(stage, LevelsController.Instance.GetLastCompletedStageForLevel($"{level}"));
                }
            }
        }
    }

    [Fact]
    public void Lives_run_out_and_come_back()
    {
        using NewPlayer player = new(isPatient: false);
        player.Begin();
        Win(player, 1, heroAt: 2);
        foreach (int level in (int[])[2, 3])
        {
            player.OpenLevel(level);
            Win(player, level, heroAt: level + 1);
        }
        player.Game.Frame(GameData.Instanse.LifesStartInfiniteTime);
        player.OpenLevel(4);
        for (int lives = LifeController.Instance.MaxLivesCount - 1; lives >= 0; lives--)
        {
            Assert.Equal(GameOverResult.Fail, player.Play(4, new ClumsyPlayer()));
            Assert.Equal(lives, LifeController.Instance.CurrentLivesCount);
            player.TryAgain();
        }
        CloseLifeShop(player);
        player.Game.Until(static () => MapController.Instance is not null && NewPlayer.IsCurtainOpen && InputController.Instance.InputEnabled);
        player.OpenLevel(4);
        player.Game.Until(static () => Scene.Find<DialogWantToFreeRefill>() is { CurrentDialogState: DialogState.Displayed });
        player.Mouse.Click(Scene.Find<DialogWantToFreeRefill>()!.CloseButton!);
        CloseLifeShop(player);
        player.Game.Frame(LifeController.Instance.LivesRestoreTime);
        player.Game.Seconds(1);
        player.ClickPlay();
        Assert.Equal(GameOverResult.Success, player.Play(4, new CarefulPlayer()));
        Assert.Equal(1, LifeController.Instance.CurrentLivesCount);
    }

    private static void CloseLifeShop(NewPlayer player)
    {
        player.Game.Until(static () => Scene.Find<DialogShop>() is { DialogType: ShopType.Life, CurrentDialogState: DialogState.Displayed });
        player.Mouse.Click(Scene.Find<DialogShop>()!.CloseButton!);
    }

    private static void Win(NewPlayer player, int level, int heroAt)
    {
        while (player.Play(level, new CarefulPlayer()) == GameOverResult.Fail)
        {
            player.TryAgain();
        }
        player.WalkOn(heroAt);
        Assert.Empty(InputController.Instance.InputBlockers);
        foreach (CurrencyType currency in (CurrencyType[])[CurrencyType.Coin, CurrencyType.SpecialStone])
        {
            Assert.Equal((currency, $"{CurrencyHelper.GetResourceAmount(currency)}"), (currency, MapController.Instance!.TopPanelController.GetLabelByType(currency)!.Value));
        }
    }

    /// <summary>Keeps equal pieces apart.</summary>
    private sealed class ClumsyPlayer : IPlayerProgram
    {
        public string Name => "clumsy";

        public void Move(LevelInPlay level)
        {
            if (level.FindCells() is not { Count: > 0 } cells)
            {
                level.Store();
                return;
            }
            BoardSight sight = BoardSight.Of(level);
            PieceType piece = level.NextPiece!.CurrentType;
            level.Drop(cells.MinBy(cell => sight.CountEqualBeside(cell, piece)));
        }
    }
}

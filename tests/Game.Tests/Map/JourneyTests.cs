namespace TavinWendle.Tests.Map;

public class JourneyTests
{
    private const int LastLevel = 15;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_mouse_alone_leads_from_the_start_screen_through_all_stages_of_fifteen_levels(bool isPatient)
    {
        using NewPlayer player = new(isPatient);
        player.Begin();
        Win(player, 1, heroAt: 1);
        for (int level = 2; level <= LastLevel; level++)
        {
            player.OpenLevel(level);
            Win(player, level, heroAt: level + 1);
        }
        foreach (int stage in (int[])[2, 3])
        {
            for (int level = 1; level <= LastLevel; level++)
            {
                if (LevelsController.Instance.GetLevelById($"{level}")!.StagesCount >= stage)
                {
                    player.OpenLevel(level);
                    Win(player, level, heroAt: LastLevel + 1);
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
        Win(player, 1, heroAt: 1);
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

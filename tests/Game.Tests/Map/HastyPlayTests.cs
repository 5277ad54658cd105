namespace TavinWendle.Tests.Map;

/// <summary>Somebody who can't wait: he presses Esc, clicks twice and pulls at the window, also while a level ends.</summary>
public class HastyPlayTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Haste_loses_no_win_and_no_input(int seed)
    {
        Random random = new(seed);
        using NewPlayer player = new(isPatient: false);
        player.Begin();
        player.Interrupt = () => Fidget(player, random);
        for (int level = 1; level <= 4; level++)
        {
            if (level > 1)
            {
                player.OpenLevel(level);
            }
            while (player.Play(level, new CarefulPlayer()) == GameOverResult.Fail)
            {
                player.TryAgain();
            }
            player.Resize(new Vector2(576, 1024));
            Assert.True(LevelsController.Instance.IsStageCompleted($"{level}", 1), $"level {level} was played to its end, and is not won");
            player.WalkOn(level + 1);

            Assert.Empty(InputController.Instance.InputBlockers);
            Assert.Equal($"{CurrencyHelper.GetResourceAmount(CurrencyType.Coin)}", MapController.Instance!.TopPanelController.GetLabelByType(CurrencyType.Coin)!.Value);
        }
    }

    private static void Fidget(NewPlayer player, Random random)
    {
        switch (random.Next(40))
        {
            case 0:
                player.PressBack();
                player.Game.Seconds(random.NextDouble());
                break;
            case 1:
                Vector2 pixel = Screen.Size * new Vector2(random.NextSingle(), 0.1f);
                player.Mouse.Click(pixel);
                player.Mouse.Click(pixel);
                break;
            case 2:
                player.Resize(new Vector2(random.Next(400, 1920), random.Next(700, 1080)));
                break;
        }
        // He didn't mean to leave.
        double start = Clock.RealTime;
        while (!GameManager.Instance.IsOver && Scene.Find<DialogLevelFailed>() is { } question)
        {
            Assert.True(Clock.RealTime - start < 10, $"the question stays, {question.CurrentDialogState}; input is held by {string.Join(", ", InputController.Instance.InputBlockers)}");
            if (question.CurrentDialogState == DialogState.Displayed)
            {
                player.PressBack();
            }
            player.Game.Frame();
        }
    }
}

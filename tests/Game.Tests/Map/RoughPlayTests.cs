namespace TavinWendle.Tests.Map;

public class RoughPlayTests
{
    private const int Actions = 1500;
    private const int ActionsUntilRest = 100;
    private const double Rest = 20;

    /// <summary>Clicks, drags, keys and window sizes at random. An error in the log fails the run.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_a_child_does_with_the_mouse_the_game_goes_on(int seed)
    {
        Random random = new(seed);
        using NewPlayer player = new(isPatient: false);
        player.Begin();
        while (player.Play(1, new CarefulPlayer()) == GameOverResult.Fail)
        {
            player.TryAgain();
        }
        player.WalkOn(2);
        for (int done = 1; done <= Actions; done++)
        {
            Act(player, random);
            if (done % ActionsUntilRest == 0)
            {
                player.Game.Seconds(Rest);
                CheckState();
            }
        }
    }

    private static void Act(NewPlayer player, Random random)
    {
        switch (random.Next(20))
        {
            case < 7 when Scene.FindAll<Button>().Where(static button => Mouse.Find(button.Host.Position) is not null).ToArray() is { Length: > 0 } buttons:
                player.Mouse.Click(buttons[random.Next(buttons.Length)]);
                break;
            case < 12:
                player.Mouse.Click(AnyPixel(random));
                break;
            case < 16:
                player.Mouse.Drag(AnyPixel(random), AnyPixel(random));
                break;
            case 16:
                RunningGame.Single<InputState>().TurnWheel(random.Next(-3, 4));
                break;
            case 17:
                RunningGame.Single<InputState>().SetKey(KeyCode.Back, isDown: true);
                player.Game.Frame();
                RunningGame.Single<InputState>().SetKey(KeyCode.Back, isDown: false);
                break;
            case 18:
                Screen.Resize(random.Next(1, 1800), random.Next(1, 1400));
                break;
            default:
                player.Game.Seconds(random.NextDouble() * 4);
                break;
        }
        player.Game.Frame();
    }

    private static Vector2 AnyPixel(Random random) => new Vector2(random.NextSingle(), random.NextSingle()) * Screen.Size;

    private static void CheckState()
    {
        Assert.True(NewPlayer.IsCurtainOpen, "the loading screen stays");
        Assert.Empty(InputController.Instance.InputBlockers);
        Assert.InRange(LifeController.Instance.CurrentLivesCount, 0, LifeController.Instance.MaxLivesCount);
        if (MapController.Instance is { } map)
        {
            Assert.Equal($"{CurrencyHelper.GetResourceAmount(CurrencyType.Coin)}", map.TopPanelController.GetLabelByType(CurrencyType.Coin)!.Value);
        }
    }
}

namespace TavinWendle.Tests.Map;

/// <summary>A new player, who has nothing but a mouse.</summary>
public sealed class JourneyTests : IDisposable
{
    private const int LastLevel = 15;

    private static readonly string? s_pictures = Environment.GetEnvironmentVariable("TAVIN_PICTURES");

    private readonly TestInstallation m_disk = new();
    private readonly HeadlessGame m_game;
    private readonly Mouse m_mouse;
    private readonly SoftwareDisplay m_display = new() { IsAsleep = true };

    public JourneyTests()
    {
        m_game = m_disk.Start();
        m_mouse = new Mouse(m_game);
        if (s_pictures is not null)
        {
            Screen.Display = m_display;
        }
        Screen.Resize(576, 1024);
        Device.HasNetwork = true;
    }

    public void Dispose()
    {
        m_game.Dispose();
        m_disk.Dispose();
    }

    [Fact]
    public void The_mouse_alone_leads_from_the_start_screen_to_the_end_of_level_fifteen()
    {
        FirstScene.Open();
        m_game.Seconds(12);
        m_mouse.Click(Scene.Find<QvnAgeGate>()!.AgeGateInput);
        RunningGame.Single<InputState>().Type('3');
        RunningGame.Single<InputState>().Type('0');
        m_game.Seconds(0.5);
        Picture("start");
        m_mouse.Click(Scene.Find<QvnAgeGate>()!.AgeGateBtn!.GetComponent<Button>()!);
        m_game.Until(static () => Scene.Find<ConsentPanel>() is not null);
        m_game.Seconds(0.5);
        Picture("start2");
        m_mouse.Click(Scene.Find<ConsentPanel>()!.Host.Find<Button>()!);
        m_game.Seconds(0.5);
        m_mouse.Click(Scene.Find("ButtonPlay")!.GetComponent<Button>()!);
        for (int level = 1; level <= LastLevel; level++)
        {
            if (level > 1)
            {
                m_mouse.Click(MapController.GetLevelButton($"{level}")!.Pin);
                m_game.Until(static () => Scene.Find<DialogLoadLevel>() is { CurrentDialogState: DialogState.Displayed });
                m_game.Seconds(1);
                Picture($"level{level}_dialog");
                m_mouse.Click(Scene.Find("ButtonPlay")!.GetComponent<Button>()!);
            }
            m_game.Until(static () => Scene.Find<GameBoard>() is not null && GameManager.Instance.CurrentLevel is not null && InputController.Instance.InputEnabled);
            Assert.Equal($"{level}", GameManager.Instance.CurrentLevel!.Id);
            Play(level);
            m_game.Until(static () => MapController.Instance is not null && InputController.Instance.InputEnabled);
            m_game.Seconds(1);
            Picture($"level{level}_map");
            if (Scene.Find<DialogRebuild>() is { } bubble)
            {
                m_mouse.Click(bubble.Button);
            }
            m_game.Until(static () => Scene.Find<DialogRebuild>() is null && InputController.Instance.InputEnabled);
            m_game.Until(() => MapController.Instance!.PlayerAvatar.CurrentPosition == $"{level + 1}");
            m_game.Seconds(1);
        }
    }

    /// <summary>Plays until the level leads back to the map, once more after each loss.</summary>
    private void Play(int number)
    {
        LevelByMouse level = new(m_game);
        CarefulPlayer player = new();
        int moves = 0;
        int losses = 0;
        double start = Clock.RealTime;
        while (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            Assert.True(Clock.RealTime - start < 1200, $"level {number} hangs after {moves} moves and {losses} losses");
            if (DialogsController.Instance.GetLastDialog() is DialogLevelFailed { CurrentDialogState: DialogState.Displayed } lost)
            {
                losses++;
                Picture($"level{number}_lost{losses}");
                m_mouse.Click(lost.Host.FindAll<Button>().Last());
                m_game.Seconds(1);
            }
            else if (DialogsController.Instance.GetCountDialogs() == 0 && level.IsAtRest)
            {
                if (moves++ % 10 == 0)
                {
                    Picture($"level{number}_{moves}");
                }
                level.Move(player);
            }
            else
            {
                m_game.Frame();
            }
        }
        Console.WriteLine($"level {number}: {moves} moves, {losses} losses, {Clock.RealTime - start:0} s");
    }

    private void Picture(string name)
    {
        if (s_pictures is not null)
        {
            m_display.IsAsleep = false;
            Screen.Capture(Path.Combine(s_pictures, $"{name}.png"));
            m_game.Frame();
            m_display.IsAsleep = true;
        }
    }
}

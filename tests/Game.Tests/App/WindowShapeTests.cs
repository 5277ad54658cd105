using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests;

/// <summary>Whoever pulls at the window, or fills the screen, sees what he would see if it had opened like that.</summary>
public class WindowShapeTests
{
    private const int Block = 8;
    private const int Noticed = 14;

    private static readonly (int Width, int Height)[] s_windows = [(288, 512), (683, 384)];

    private static readonly Dictionary<string, Action<HeadlessGame>> s_moments = new()
    {
        ["a question on its way in"] = static game =>
        {
            FirstScene.Open();
            game.Until(static () => Scene.Find<QvnAgeGate>() is { AgeGatePanel.Active: true });
        },
        ["a level that loads"] = static game =>
        {
            Prepare();
            ScenesManager.Instance.CurrentScene = Scenes.MapEngland;
            LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), true, false).SetStageCompleted("1", 1, 0);
            DialogLoadLevel.CreateAndShow().SetLevel("2", 1);
            game.Seconds(1);
            Scene.Find("ButtonPlay")!.GetComponent<Button>()!.Press();
            game.Seconds(1);
            // It gives another tip each time.
            Scene.Find<UISceneTransitionGameBoard>()!.HelpMessage.Value = "";
        },
        ["a speaker"] = static game => Play(game, "1"),
        ["a lesson"] = static game => Play(game, "21"),
        ["a won level"] = static game =>
        {
            Play(game, "3", 2);
            GameManager.Instance.MissionController.GetCurrentBuildMission()!.TargetValue = 1;
            for (int x = 2; x < 5; x++)
            {
                PlayedLevel.Drop(PieceType.A3, x, 4);
                game.Seconds(1);
            }
            game.Until(static () => Scene.Find<LevelCompleted>() is { TavinObject.IsActive: true });
        },
    };

    public static TheoryData<string> Moments => [.. s_moments.Keys];

    [Theory]
    [MemberData(nameof(Moments))]
    public void It_does_not_matter_when_the_window_got_its_shape(string moment)
    {
        Assert.All(s_windows, window =>
        {
            byte[][] pictures = Array.ConvertAll(s_windows, first => Draw(s_moments[moment], first, window));
            Assert.InRange(ShareOfOthers(pictures[0], pictures[1], window.Width), 0, 0.02);
        });
    }

    [Fact]
    public void Words_from_close_by_stay_in_the_picture()
    {
        using TestInstallation disk = new();
        HeadlessGame game = disk.Start();
        Prepare();
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), true, false).SetStageCompleted("1", 1, 0);
        MapShortcut.Open(Scenes.MapEngland);
        game.Until(static () => DialogRebuild.Open is { IsShowAnimationCompleted: true });
        game.Seconds(0.3);
        DialogRebuild.Open!.TapBeside();
        game.Until(static () => StoryVerbs.IsIn(FsmStateEnglandIntro.TavinBubble1) && DialogRebuild.Open is { IsShowAnimationCompleted: true });
        Assert.All([.. s_windows, s_windows[0]], window =>
        {
            Screen.Resize(window.Width, window.Height);
            game.Seconds(1.5);
            Rect words = DialogRebuild.Open!.Board;
            Assert.Equal(words, words.Intersect(CameraUtils.CameraViewRect));
        });
    }

    private static byte[] Draw(Action<HeadlessGame> open, (int Width, int Height) first, (int Width, int Height) then)
    {
        using TestInstallation disk = new();
        HeadlessGame game = disk.Start();
        SoftwareDisplay display = new() { IsAsleep = true };
        Screen.Display = display;
        Screen.Resize(first.Width, first.Height);
        open(game);
        Screen.Resize(then.Width, then.Height);
        game.Seconds(1.5);
        display.IsAsleep = false;
        game.Frame();
        return display.Read(null);
    }

    private static void Play(HeadlessGame game, string level, int stage = 1)
    {
        Prepare();
        LevelShortcut.Open(level, stage);
        game.Seconds(5);
    }

    private static void Prepare()
    {
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        Library.Current.Template("LoadingScreen")!.Copy();
    }

    /// <summary>A leaf or a butterfly is always elsewhere. Only blocks of pixels count that a player would notice.</summary>
    private static double ShareOfOthers(byte[] one, byte[] other, int width)
    {
        int across = width / Block;
        int[] differences = new int[across * (one.Length / 4 / width / Block)];
        for (int at = 0; at < one.Length; at++)
        {
            (int x, int y) = (at / 4 % width / Block, at / 4 / width / Block);
            if (x < across && y * across < differences.Length)
            {
                differences[(y * across) + x] += Math.Abs(one[at] - other[at]);
            }
        }
        return (double)differences.Count(static difference => difference > Noticed * Block * Block * 3) / differences.Length;
    }
}

using TavinWendle.Journey;

namespace TavinWendle.Tests.Dialogs;

public class RestlessPlayerTests
{
    private const int Games = 30;
    private const int Deeds = 14;
    private const double SecondsToCalmDown = 9;

    private static readonly string[] s_onMaps =
    [
        "message box", "leaving the game", "settings", "credits", "worlds", "stars", "level start", "reward", "speech bubble", "every stage won", "main shop",
        "coins missing", "hearts", "video gift", "daily gift", "friends", "a friend's present", "telling friends", "piggy bank", "versions",
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whatever_comes_late_or_twice_the_scene_is_never_dark_without_a_dialog(int block)
    {
        List<string> faults = [];
        for (int seed = block * 1000; seed < block * 1000 + Games; seed++)
        {
            if (FindStandstill(seed) is { } fault)
            {
                faults.Add($"{seed}: {fault}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    private static string? FindStandstill(int seed)
    {
        Random chance = new(seed);
        List<string> deeds = [s_onMaps[chance.Next(s_onMaps.Length)]];
        using TestDialogs dialogs = AllDialogs.Open(deeds[0]);
        bool isLeft = false;
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(_ => isLeft = true);
        dialogs.Game.Strain = new Random(seed);
        dialogs.Game.ExpectsErrors = true;
        for (int i = 0; i < Deeds && !isLeft; i++)
        {
            deeds.Add(Act(dialogs, chance));
        }
        dialogs.Game.Strain = null;
        dialogs.Game.Seconds(SecondsToCalmDown);
        string[] errors = [.. dialogs.Game.TakeErrors().Select(static one => $"{one}".Split('\n')[0])];
        string? fault = isLeft ? null
            : !InputController.Instance.InputEnabled ? $"input is held by {string.Join(", ", InputController.Instance.InputBlockers.Select(static one => one.Name))}"
            : TestDialogs.Stack.GetDialogs<DialogBase>().Find(static one => one.CurrentDialogState != DialogState.Displayed) is { } stuck ? $"{stuck.GetType().Name} stays {stuck.CurrentDialogState}"
            : TestDialogs.Stack.GetCountDialogs() == 0 && Scene.FindTagged("ShadowDialog") is not null ? "dark"
            : errors.Length > 0 ? "errors"
            : null;
        return fault is null ? null : $"{fault} after {string.Join(", ", deeds)}; {string.Join(" | ", errors)}";
    }

    private static string Act(TestDialogs dialogs, Random chance)
    {
        DialogBase[] open = [.. TestDialogs.Stack.GetDialogs<DialogBase>()];
        switch (chance.Next(6))
        {
            case 0 when open.Length < 4:
                string name = s_onMaps[chance.Next(s_onMaps.Length)];
                AllDialogs.OpenAnother(name);
                return name;
            case 1 when open.Length > 0:
                DialogBase one = open[chance.Next(open.Length)];
                one.CloseDialog();
                return $"close {one.GetType().Name}";
            case 2:
                TestDialogs.Stack.CloseLastDialogUsingBackKey();
                return "Esc";
            case 3:
                new Mouse(dialogs.Game).Click(Screen.Size * new Vector2(chance.NextSingle(), chance.NextSingle()));
                return "tap";
            case 4:
                double seconds = chance.NextDouble() * 1.5;
                dialogs.Game.Seconds(seconds);
                return $"{seconds:0.00} s";
            default:
                dialogs.Game.Frame();
                return "frame";
        }
    }
}

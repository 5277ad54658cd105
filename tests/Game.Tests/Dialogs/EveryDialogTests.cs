using System.Text.RegularExpressions;

namespace TavinWendle.Tests.Dialogs;

public partial class EveryDialogTests
{
    [Theory]
    [MemberData(nameof(AllDialogs.Names), MemberType = typeof(AllDialogs))]
    public void Impatient_clicks_do_no_harm(string name)
    {
        int buttons = int.MaxValue;
        for (int tried = 0; tried < buttons; tried++)
        {
            using TestDialogs dialogs = AllDialogs.Open(name);
            int sceneChanges = 0;
            EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(_ => sceneChanges++);
            dialogs.Game.Frame();
            SceneObject dialog = TestDialogs.Stack.GetLastDialog()!.Host;
            ClickTwiceWhileItMoves(dialogs, dialog, tried, 10);
            dialogs.Game.Seconds(1.5);
            buttons = dialog.Exists() ? ButtonsOf(dialog).Count : 0;

            ClickTwiceWhileItMoves(dialogs, dialog, tried, 10);
            dialogs.Game.Seconds(1.5);
            for (int left = 8; left > 0 && TestDialogs.Stack.GetCountDialogs() > 0; left--)
            {
                TestDialogs.Stack.CloseLastDialog();
                dialogs.Game.Seconds(4);
            }

            Assert.True(sceneChanges <= 1, $"button {tried} changes the scene {sceneChanges} times");
            if (sceneChanges == 0)
            {
                Assert.True(InputController.Instance.InputEnabled, $"button {tried} leaves the input locked");
                Assert.Equal(0, TestDialogs.Stack.GetCountDialogs());
            }
        }
    }

    [Theory]
    [MemberData(nameof(AllDialogs.Names), MemberType = typeof(AllDialogs))]
    public void What_shows_on_its_way_in_does_not_vanish_and_come_again(string name)
    {
        foreach ((int width, int height) in new[] { (576, 1024), (1366, 768) })
        {
            using TestDialogs dialogs = AllDialogs.Open(name);
            Screen.Resize(width, height);
            Assert.Equal("", string.Join("\n", Flashes.Find(dialogs.Game, 2.5)));
        }
    }

    [Theory]
    [MemberData(nameof(AllDialogs.Names), MemberType = typeof(AllDialogs))]
    public void Words_fit_when_they_are_40_percent_longer(string name)
    {
        using TestDialogs dialogs = AllDialogs.Open(name);
        dialogs.Game.Seconds(1.2);
        SceneObject dialog = TestDialogs.Stack.GetLastDialog()!.Host;
        foreach (Text text in dialog.FindAll<Text>())
        {
            // Pictures between the words stay as they are.
            string words = Markup().Replace(text.Value, "");
            text.Value += words[..(words.Length * 2 / 5)];
        }
        dialogs.Game.Frame();
        CheckWords(dialog);
        bool isPanel = dialog.GetComponent<Image>() is not null;
        Assert.True(!isPanel || dialog.Rect!.FullSize.Y < 1024, $"{name} is {dialog.Rect!.FullSize.Y} high");
    }

    [Theory]
    [MemberData(nameof(AllDialogs.Names), MemberType = typeof(AllDialogs))]
    public void Words_fit_in_languages_with_long_ones(string name)
    {
        foreach (string language in new[] { "fr-FR", "de-DE", "ru-RU", "nl-NL" })
        {
            using TestDialogs dialogs = AllDialogs.Open(name, language);
            dialogs.Game.Seconds(1.2);
            CheckWords(TestDialogs.Stack.GetLastDialog()!.Host);
        }
    }

    private static void CheckWords(SceneObject dialog)
    {
        Assert.False(dialog.GetComponent<DialogGeneric2>()?.Title?.GetComponent<IText>()?.Value is "", $"{dialog.Path} has no title");
        foreach (Text text in dialog.FindAll<Text>().Where(static text => text.Host.FindParent<ScrollView>() is null))
        {
            Vector2 box = text.Rect.FullSize + new Vector2(1);
            Assert.True(text.PreferredSize.X <= box.X && text.PreferredSize.Y <= box.Y,
                $"\"{text.Value}\" wants {text.PreferredSize} and has {text.Rect.FullSize} in {text.Host.Path}");
        }
    }

    private static void ClickTwiceWhileItMoves(TestDialogs dialogs, SceneObject dialog, int button, int times)
    {
        for (int i = 0; i < times; i++)
        {
            if (dialog.Exists() && ButtonsOf(dialog).ElementAtOrDefault(button) is { } target)
            {
                bool isOpen = dialog.GetComponent<DialogBase>()!.CurrentDialogState == DialogState.Displayed;
                int clicks = 0;
                Action count = () => clicks++;
                (target as Button)?.Clicked.Add(count);
                dialogs.Click(target);
                (target as Button)?.Clicked.Remove(count);
                Assert.True(isOpen || clicks == 0, $"{target.Host.Path} acts while the dialog moves");
            }
            else
            {
                dialogs.Game.Frame();
            }
        }
    }

    private static IReadOnlyList<Control> ButtonsOf(SceneObject dialog) => dialog.FindAll<Control>();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Markup();
}

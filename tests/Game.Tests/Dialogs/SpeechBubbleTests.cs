using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Dialogs;

public class SpeechBubbleTests
{
    [Fact]
    public void Each_tap_brings_one_text_and_hasty_taps_skip_none()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        TextBoberDef def = new() { Direction = Direction.Right, BoberType = TextBoberEnum.John };
        foreach (string text in new[] { "Help!", "Over here!", "Over here!", "Between the tin hats!" })
        {
            def.AddTextToQueue(text);
        }
        TextBober bubble = TextBober.CreateAndShow(def);
        List<string> read = [];
        for (int i = 0; i < 600 && bubble.Exists(); i++)
        {
            dialogs.Click(bubble.Shadow);
            if (bubble.TextBubble.Value != read.LastOrDefault())
            {
                read.Add(bubble.TextBubble.Value);
            }
        }

        Assert.Equal(["Help!", "Over here!", "Between the tin hats!"], read);
        Assert.False(bubble.Exists());
        Assert.True(InputController.Instance.InputEnabled);
    }

    [Fact]
    public void Nobody_sends_the_next_speaker_away_before_his_words_are_there()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        TextBober? answer = null;
        TextBober first = TextBober.CreateAndShow("Two is not many.");
        first.AddCallbackOnEvent(DialogState.StartHideAnimation, () => answer = TextBober.CreateAndShow("It is twice as many as one."));
        dialogs.Game.Until(() => first is { AllowClose: true, CurrentDialogState: DialogState.Displayed });

        dialogs.Click(first.TextBubble);
        dialogs.Game.Until(() => answer is { AllowClose: true, CurrentDialogState: DialogState.Displayed });

        Assert.InRange(answer!.BubleGroup.Alpha, 0.8f, 1);
    }

    /// <summary>He sees that he was heard, and can still read.</summary>
    [Fact]
    public void The_words_swell_when_somebody_taps_before_he_can_have_read_them()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        TextBoberDef def = new();
        def.AddTextToQueue("Well.");
        def.AddTextToQueue("The well is dry, and so is the innkeeper's humour.");
        TextBober speech = TextBober.CreateAndShow(def);
        dialogs.Game.Until(() => speech.BubleGroup.Alpha > 0);
        float size = speech.Buble.Host.Scale.X;
        dialogs.Game.Seconds(0.34);

        dialogs.Click(speech.Shadow);
        dialogs.Game.Seconds(0.05);
        Assert.True(speech.Buble.Host.Scale.X > size);

        dialogs.Game.Until(() => speech.AllowClose);
        Assert.Equal("Well.", speech.TextBubble.Value);
        dialogs.Click(speech.Shadow);
        dialogs.Game.Seconds(2);
        Assert.NotEqual("Well.", speech.TextBubble.Value);
        Assert.Equal(size, speech.Buble.Host.Scale.X);
    }

    /// <summary>Whoever sees them come and taps them need not do so again. A tap elsewhere may be meant for what was there before.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Words_that_are_tapped_too_early_go_as_soon_as_they_may(bool isOnWords)
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        TextBober speech = TextBober.CreateAndShow("Well.");
        dialogs.Game.Until(() => speech.BubleGroup.Alpha == 1);
        dialogs.Game.Seconds(0.1);

        dialogs.Click(isOnWords ? speech.TextBubble : speech.Shadow);
        Assert.False(speech.AllowClose);
        dialogs.Game.Seconds(2);

        Assert.Equal(!isOnWords, speech.Exists());
    }

    /// <summary>Also just when they may go, and on a computer that shows few frames.</summary>
    [Theory]
    [InlineData(60, false)]
    [InlineData(20, false)]
    [InlineData(20, true)]
    public void No_tap_on_words_is_lost(int frames, bool isFirst)
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        PlayerHand hand = new(dialogs.Game) { FrameLength = 1.0 / frames };
        for (double after = 0.3; after < 1.2; after += 1.0 / frames)
        {
            (DialogBase speech, SceneObject words, Func<float> light) = isFirst ? Greet() : Speak();
            do
            {
                hand.Rest(1.0 / frames);
            }
            while (light() == 0);
            hand.Rest(after);
            hand.Click(Camera.Main.ToScreen(words.Position));
            hand.Rest(2.5);
            Assert.False(speech.Exists(), $"words that were tapped after {after:0.00} s stay");
        }

        static (DialogBase, SceneObject, Func<float>) Speak()
        {
            TextBober speech = TextBober.CreateAndShow("Well.");
            return (speech, speech.TextBubble.Host, () => speech.BubleGroup.Alpha);
        }

        static (DialogBase, SceneObject, Func<float>) Greet()
        {
            TutorialBober speech = TutorialBober.CreateAndShow();
            speech.AddBuble(12);
            return (speech, speech.Buble.Host, () => speech.CanvasGroup.Alpha);
        }
    }

    /// <summary>Unless it is his words that were tapped.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void The_tap_that_sends_a_speaker_away_also_presses_the_button_behind_him(bool isOnWords, int presses)
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        SceneObject screen = new("screen");
        screen.Add<Canvas>();
        SceneObject below = new("button", screen);
        below.Add<Touchable>().Rect.FullSize = new Vector2(640, 960);
        int pressed = 0;
        below.Add<Button>().Clicked.Add(() => pressed++);
        SceneObject sky = new("sky", screen) { Position = new Vector3(0, 400, 0) };
        TextBober bubble = TextBober.CreateAndShow("Well.");
        dialogs.Game.Until(() => bubble is { AllowClose: true, CurrentDialogState: DialogState.Displayed });

        dialogs.Click(isOnWords ? bubble.TextBubble : sky.Add<Touchable>());
        dialogs.Game.Seconds(2);

        Assert.Equal((false, presses), (bubble.Exists(), pressed));
    }

    [Fact]
    public void The_tapping_hand_never_lies_over_the_last_words()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        TextBober speech = TextBober.CreateAndShow("We are tied to our barrows. The guard lost our keys on the side road. In his sleep.");
        dialogs.Game.Until(() => speech.CurrentDialogState == DialogState.Displayed);
        UiRect hand = speech.Host.Find<TappingFinger>()!.Finger.Rect;
        for (int i = 0; i < 60; i++)
        {
            dialogs.Game.Frame();
            Assert.True(hand.WorldCorners().TopLeft.Y <= speech.TextBubble.Rect.WorldCorners().BottomLeft.Y);
        }
    }

    [Fact]
    public void The_hand_asks_for_a_tap_only_once_one_counts()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        TextBoberDef words = new();
        words.AddTextToQueue("Well.");
        words.AddTextToQueue("Well, well.");
        TextBober speech = TextBober.CreateAndShow(words);
        dialogs.Game.Until(() => speech.CurrentDialogState == DialogState.Displayed);
        Image hand = speech.Host.Find<TappingFinger>()!.Finger;
        for (int texts = 0; texts < 2; texts++)
        {
            dialogs.Game.Until(() =>
            {
                Assert.True(speech.AllowClose || hand.Alpha == 0);
                return hand.Alpha == 1;
            });
            dialogs.Click(speech.Shadow);
        }
    }

    [Fact]
    public void On_another_screen_one_speaker_goes_before_the_next_one_comes()
    {
        using TestDialogs dialogs = new();
        SceneObject screen = new("screen");
        screen.Add<Canvas>();
        UISimpleBoberViewController stage = new SceneObject("stage", screen).Add<UISimpleBoberViewController>();
        stage.MessageLabel = new SceneObject("words", screen).Add<Text>();
        stage.BubbleView = new SceneObject("bubble", screen).Add<CanvasGroup>();
        stage.BoberObjectRect = new SceneObject("speaker", screen).Add<UiRect>();
        dialogs.Game.Frame();
        int shown = 0;

        stage.SetMessage("Stop!").SetBoberType(TextBoberEnum.Sherif).Show(_ => shown++);
        dialogs.Game.Seconds(1.2);
        Assert.Equal((UISimpleBoberState.Showed, -60f, 1f), (stage.CurrentState, stage.BoberObjectRect.AnchoredPosition.X, stage.BubbleView.Alpha));

        stage.SetMessage("Why?").SetBoberType(TextBoberEnum.Tavin).SetDirection(Direction.Left).Show(_ => shown++);
        dialogs.Game.Seconds(0.9);
        Assert.Equal("Stop!", stage.MessageLabel.Value);
        dialogs.Game.Seconds(1.5);

        Assert.Equal(("Why?", 60f, 2), (stage.MessageLabel.Value, stage.BoberObjectRect.AnchoredPosition.X, shown));
    }

    [Theory]
    [InlineData("I am John.")]
    [InlineData("Tremble! I burn your field, your oaks, your tents and all that grows there. That was not my knee, and nobody has heard it.")]
    public void Whoever_speaks_below_an_upright_field_covers_none_of_its_cells(string words)
    {
        using PlayedLevel level = new("13", 2);
        TextBober speech = TextBober.CreateAndShow(words);
        level.Game.Until(() => speech.CurrentDialogState == DialogState.Displayed);

        Corners window = speech.Host.Rect!.WorldCorners();
        float top = (speech.Buble.Rect.WorldCorners().TopLeft.Y - window.BottomLeft.Y) / (window.TopLeft.Y - window.BottomLeft.Y);
        float lowestCells = Camera.Main.ToScreen(PlayedLevel.Board.Host.Position - new Vector3(0, 50, 0)).Y / Screen.Size.Y;
        Assert.InRange(top, 0.1f, lowestCells);
    }
}

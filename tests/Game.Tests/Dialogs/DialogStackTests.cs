namespace TavinWendle.Tests.Dialogs;

public class DialogStackTests
{
    [Fact]
    public void Three_boxes_of_one_frame_come_one_after_the_other_over_a_scene_that_is_dimmed_once()
    {
        using TestDialogs dialogs = new();
        DialogMessageBox[] boxes = [TestDialogs.Box(), TestDialogs.Box(), TestDialogs.Box()];
        double started = Clock.Time;
        double[] shownAfter = new double[3];
        for (int i = 0; i < 3; i++)
        {
            int place = i;
            boxes[i].AddCallbackOnEvent(DialogState.Displayed, () => shownAfter[place] = Clock.Time - started);
        }
        dialogs.Game.Seconds(0.8);
        Canvas shadow = Scene.FindAll<Canvas>().Single(static canvas => canvas.Host.Parent is not null);
        // The third one still waits for its turn above the screen: the second must stay bright.
        Assert.Equal(boxes[2].DialogCanvas.Host, shadow.Host.Parent);
        Assert.True(shadow.Order < boxes[1].DialogCanvas.Order);
        dialogs.Game.Seconds(0.9);

        Assert.All(shownAfter, static (seconds, place) => Assert.Equal(0.5 * (place + 1), seconds, tolerance: 0.07));
        Assert.Equal("120:Displayed 320:Displayed 320:Displayed", TestDialogs.Standing);
        Assert.Equal(320, shadow.Order);
        Assert.Equal(0, shadow.Host.Index);

        boxes[1].CloseDialog();
        dialogs.Game.Seconds(1);
        Assert.Equal("120:Displayed 220:Displayed", TestDialogs.Standing);
        Assert.Equal(["dialog_1", "dialog_2"], TestDialogs.Stack.GetDialogs<DialogBase>().Select(static one => one.Host.Name));
    }

    [Fact]
    public void A_box_answers_once_however_often_it_is_clicked()
    {
        using TestDialogs dialogs = new();
        // Ten clicks before the box has come need a quick hand.
        PlayerHand.Habit = Habit.Usual;
        int answers = 0;
        DialogMessageBox box = TestDialogs.Box(onOk: () => answers++, onClose: () => answers += 100);
        Button ok = box.ButtonsPanel!.Children[0].GetComponent<Button>()!;
        for (int i = 0; i < 10; i++)
        {
            dialogs.Click(ok);
        }
        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        Assert.Equal(0, answers);
        dialogs.Game.Seconds(0.5);

        for (int i = 0; i < 10; i++)
        {
            dialogs.Click(ok);
            dialogs.Click(box.CloseButton!);
        }
        dialogs.Game.Seconds(1);

        Assert.Equal(1, answers);
        Assert.Equal(0, TestDialogs.Stack.GetCountDialogs());
        Assert.Empty(Scene.FindAll<Canvas>());
    }

    [Fact]
    public void Escape_takes_the_top_dialog_once_even_before_it_has_come()
    {
        using TestDialogs dialogs = new();
        int refusals = 0;
        TestDialogs.Box(onClose: () => refusals += 100);
        TestDialogs.Box(onClose: () => refusals++);
        dialogs.Game.Seconds(0.2);
        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        Assert.Equal(1, refusals);
        dialogs.Game.Seconds(1.5);
        Assert.Equal("120:Displayed", TestDialogs.Standing);

        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        dialogs.Game.Seconds(0.2);
        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        dialogs.Game.Seconds(1);
        Assert.Equal(101, refusals);
        Assert.Empty(Scene.FindAll<Canvas>());
    }

    [Fact]
    public void A_dialog_that_is_closed_on_its_way_in_leaves_again()
    {
        using TestDialogs dialogs = new();
        DialogMessageBox box = TestDialogs.Box();
        dialogs.Game.Until(() => box.CurrentDialogState == DialogState.StartShowAnimation);
        box.CloseDialog();
        dialogs.Game.Seconds(3);
        Assert.Empty(Scene.FindAll<Canvas>());
    }

    /// <summary>The second one begins to show in the call in which the first one has arrived.</summary>
    [Fact]
    public void A_dialog_that_the_next_one_sends_away_leaves()
    {
        using TestDialogs dialogs = new();
        DialogMessageBox first = TestDialogs.Box();
        DialogMessageBox second = TestDialogs.Box();
        EventDispatcher.Instance.AddListener<DialogChangedStateEvent>(changed =>
        {
            if (changed.Self == second && second.CurrentDialogState == DialogState.StartShowAnimation)
            {
                first.CloseDialog();
            }
        });
        dialogs.Game.Seconds(2);
        Assert.Equal("120:Displayed", TestDialogs.Standing);
    }

    [Fact]
    public void The_scene_stays_dimmed_when_the_next_dialog_follows_at_once()
    {
        using TestDialogs dialogs = new();
        TestDialogs.Box();
        dialogs.Game.Seconds(1);
        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        dialogs.Game.Until(static () => TestDialogs.Stack.GetCountDialogs() == 0);
        dialogs.Game.Seconds(0.1);
        DialogMessageBox next = TestDialogs.Box();
        dialogs.Game.Seconds(1);

        Image shadow = next.DialogCanvas.Host.Children[0].Find<Image>()!;
        Assert.Equal(120 / 255f, shadow.Color.A, 0.001f);

        next.OnButtonClose();
        dialogs.Game.Seconds(1);
        Assert.Empty(Scene.FindAll<Canvas>());
    }

    [Fact]
    public void A_dialog_that_ignores_the_back_key_shields_those_below()
    {
        using TestDialogs dialogs = new();
        TestDialogs.Box();
        DialogMessageBox top = TestDialogs.Box();
        top.IgnoreBackKey = true;
        dialogs.Game.Seconds(1.2);

        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        dialogs.Game.Seconds(0.2);
        Assert.Equal("120:Displayed 220:Displayed", TestDialogs.Standing);

        TestDialogs.Stack.CloseLastDialog();
        dialogs.Game.Seconds(1);
        Assert.Equal("120:Displayed", TestDialogs.Standing);
    }

    [Theory]
    [InlineData(false, "120:Displayed")]
    [InlineData(true, "120:Displayed 220:Displayed")]
    public void A_tap_beside_a_dialog_closes_it_unless_something_would_be_given_up(bool isLastChance, string left)
    {
        using TestDialogs dialogs = new();
        TestDialogs.Box();
        TestDialogs.Box().IgnoreTapBeside = isLastChance;
        dialogs.Game.Seconds(1.7);

        new Mouse(dialogs.Game).Click(new Vector2(20));
        dialogs.Game.Seconds(1);

        Assert.Equal(left, TestDialogs.Standing);
    }

    [Fact]
    public void A_second_tap_on_what_opened_a_dialog_does_not_close_it()
    {
        using TestDialogs dialogs = new();
        TestDialogs.Box();
        dialogs.Game.Until(static () => TestDialogs.Standing.EndsWith("Displayed", StringComparison.Ordinal));

        new Mouse(dialogs.Game).Click(new Vector2(20));
        dialogs.Game.Seconds(1);

        Assert.Equal("120:Displayed", TestDialogs.Standing);
    }

    /// <summary>A second tap at the place of the first is only impatience.</summary>
    [Theory]
    [InlineData(false, "120:StartHideAnimation")]
    [InlineData(true, "120:Displayed")]
    public void A_tap_on_a_dialog_counts_while_the_one_above_it_still_leaves(bool isAtSamePlace, string left)
    {
        using TestDialogs dialogs = new();
        DialogMessageBox below = TestDialogs.Box();
        DialogMessageBox above = TestDialogs.Box();
        dialogs.Game.Seconds(2);
        Vector2 cross = Camera.Main.ToScreen(below.CloseButton!.Host.Position);
        Vector2 answer = Camera.Main.ToScreen(below.ButtonsPanel!.Children[1].Position);

        dialogs.Click(above.CloseButton!);
        dialogs.Game.Seconds(0.1);
        new Mouse(dialogs.Game).Click(isAtSamePlace ? cross : answer);
        dialogs.Game.Seconds(0.4);

        Assert.Equal(left, TestDialogs.Standing);
    }

    [Fact]
    public void Only_dialogs_that_want_it_dim_the_scene()
    {
        using TestDialogs dialogs = new();
        DialogMessageBox bright = TestDialogs.Box();
        bright.IgnoreShadow = true;
        dialogs.Game.Seconds(1);
        Assert.Single(Scene.FindAll<Canvas>());

        DialogMessageBox dark = TestDialogs.Box();
        dialogs.Game.Seconds(1);
        Assert.Equal("ShadowDialog(Clone)", dark.DialogCanvas.Host.Children[0].Name);

        dark.CloseDialog();
        dialogs.Game.Seconds(1);
        Assert.Single(Scene.FindAll<Canvas>());
    }

    [Fact]
    public void What_waits_for_a_state_also_happens_when_the_dialog_is_destroyed_first()
    {
        using TestDialogs dialogs = new();
        List<string> heard = [];
        DialogMessageBox box = TestDialogs.Box().AddCallbackOnEvent(DialogState.EndHideAnimation, () => heard.Add("hidden"));
        Assert.Throws<ArgumentException>(() => box.SetCallbackOnEvent(DialogState.EndHideAnimation, () => heard.Add("twice")));

        box.CurrentDialogState = DialogState.EndHideAnimation;
        box.DialogCanvas.Host.Destroy();
        Assert.Empty(heard);
        dialogs.Game.Frame();

        Assert.Equal(["hidden"], heard);
    }

    [Fact]
    public void A_reward_that_flies_already_is_not_handed_over_again_when_the_next_dialog_opens()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        int handedOver = 0;
        DialogQuestReward.CreateAndShow(new Price(CurrencyType.Coin, 8), () => handedOver++, true, 0);
        dialogs.Game.Seconds(2);
        DialogBase reward = TestDialogs.Stack.GetLastDialog()!;
        reward.CloseDialog();
        dialogs.Game.Seconds(1);
        reward.CloseDialog();
        TestDialogs.Box();
        dialogs.Game.Seconds(9);

        Assert.Equal(1, handedOver);
        Assert.Equal("120:Displayed", TestDialogs.Standing);
    }

    [Fact]
    public void A_level_that_is_closed_before_it_has_come_stays_away()
    {
        using TestDialogs dialogs = AllDialogs.Open("level start");
        TestDialogs.Stack.GetLastDialog()!.CloseDialog();
        TestDialogs.Box();
        dialogs.Game.Seconds(3);

        Assert.Equal("120:Displayed", TestDialogs.Standing);
        Assert.True(InputController.Instance.InputEnabled);
    }

    [Fact]
    public void A_dialog_that_never_arrives_does_not_leave_the_scene_dark()
    {
        using TestDialogs dialogs = new();
        dialogs.Game.ExpectsErrors = true;
        DialogMessageBox lost = TestDialogs.Box();
        DialogMessageBox next = TestDialogs.Box();
        dialogs.Game.Seconds(2);
        lost.CloseDialog();
        Tweens.Kill(lost.Host);
        next.CloseDialog();
        dialogs.Game.Seconds(16);

        Assert.Empty(Scene.FindAll<Canvas>());
        Assert.Contains("DialogMessageBox never arrives", Assert.Single(dialogs.Game.TakeErrors()).Text);
    }

    [Fact]
    public void A_dialog_that_leaves_within_one_long_frame_counts_as_gone()
    {
        using TestDialogs dialogs = new();
        DialogMessageBox box = TestDialogs.Box();
        dialogs.Game.Seconds(2);
        box.CloseDialog();
        dialogs.Game.Frame(60);

        Assert.Equal(0, TestDialogs.Stack.GetCountDialogs());
    }

    [Fact]
    public void A_new_scene_begins_without_dialogs()
    {
        using TestDialogs dialogs = new();
        TestDialogs.Box();
        EventDispatcher.Instance.Raise(new SceneChangedEvent { Scene = Scenes.Main });

        Assert.Equal(0, TestDialogs.Stack.GetCountDialogs());
        TestDialogs.Box();
        dialogs.Game.Seconds(1);
        Assert.Equal("120:Displayed", TestDialogs.Standing);
    }
}

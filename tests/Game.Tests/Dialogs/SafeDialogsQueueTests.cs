namespace TavinWendle.Tests.Dialogs;

public class SafeDialogsQueueTests
{
    private readonly List<string> m_shown = [];

    [Fact]
    public void A_waiting_dialog_comes_after_the_third_quiet_check()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        SafeDialogsQueue queue = new();
        queue.Add(Item("bonus"));
        DialogMessageBox box = TestDialogs.Box();
        dialogs.Game.Seconds(2);
        Assert.Empty(m_shown);

        box.CloseDialog();
        dialogs.Game.Until(static () => TestDialogs.Stack.GetCountDialogs() == 0);
        Assert.InRange(dialogs.Game.Until(() => m_shown.Count > 0), 0.35, 0.65);
    }

    [Fact]
    public void What_shows_nothing_lets_the_next_one_follow_at_the_next_check()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        SafeDialogsQueue queue = new();
        queue.Add(Item("bonus"));
        queue.Add(Item("broken", action: static () => throw new InvalidOperationException("no data")));
        queue.Add(Item("support", priority: int.MaxValue));
        dialogs.Game.ExpectsErrors = true;

        dialogs.Game.Seconds(0.7);
        Assert.Equal(["support"], m_shown);
        dialogs.Game.Seconds(0.4);

        Assert.Equal(["support", "bonus"], m_shown);
        Assert.Contains("no data", Assert.Single(dialogs.Game.TakeErrors()).Text);
        Assert.False(queue.IsItemInQueue("broken"));
    }

    [Fact]
    public void Who_asked_twice_for_no_surprises_must_allow_them_twice()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        SafeDialogsQueue queue = new();
        queue.Add(Item("bonus"));
        queue.ToggleSafeTime(false, this);
        queue.ToggleSafeTimeToFalseForSeconds(2, this);
        queue.ToggleSafeTime(true, "nobody");
        queue.ToggleSafeTime(true, this);
        dialogs.Game.Seconds(1.9);
        Assert.Empty(m_shown);

        dialogs.Game.Seconds(0.9);
        Assert.Equal(["bonus"], m_shown);
    }

    [Theory]
    [InlineData(null, SafeDialogsQueueSceneType.Maps, false)]
    [InlineData("bonus", SafeDialogsQueueSceneType.Unknown, false)]
    [InlineData("bonus", SafeDialogsQueueSceneType.Maps | SafeDialogsQueueSceneType.Game, false)]
    [InlineData("bonus", SafeDialogsQueueSceneType.Maps, true)]
    [InlineData("bonus", SafeDialogsQueueSceneType.Main, false)]
    public void Only_what_fits_the_scene_comes(string? uid, SafeDialogsQueueSceneType scenes, bool comes)
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        dialogs.Game.ExpectsErrors = !comes;
        SafeDialogsQueue queue = new();
        queue.Add(Item(uid, scenes: scenes));
        dialogs.Game.Seconds(2);

        Assert.Equal(comes, m_shown.Count == 1);
    }

    [Fact]
    public void A_new_scene_forgets_what_belonged_to_the_old_one()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        SafeDialogsQueue queue = new();
        queue.Add(Item("bonus"));
        SafeDialogsQueueItem update = Item("update");
        update.CancelOnSceneChange = false;
        queue.AddNewOrReplaceExisting(Item("update"));
        queue.AddNewOrReplaceExisting(update);
        SceneLoad next = Scene.Load($"{Scenes.Preloader}");
        dialogs.Game.Until(() => next.Done);

        // The scene stands, but the loading screen has not told of it yet.
        queue.Add(Item("gift"));
        EventDispatcher.Instance.Raise(new SceneChangedEvent { Scene = Scenes.MapEngland });
        dialogs.Game.Seconds(2);

        Assert.Equal(["update", "gift"], m_shown);
    }

    private SafeDialogsQueueItem Item(
        string? uid, int priority = 0, SafeDialogsQueueSceneType scenes = SafeDialogsQueueSceneType.Maps, Action? action = null) => new()
        {
            Uid = uid,
            SceneType = scenes,
            Priority = priority,
            Action = action ?? (() => m_shown.Add(uid!)),
        };
}

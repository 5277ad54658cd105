namespace TavinWendle.Tests;

public sealed class InputLockTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Each_class_of_holders_gives_back_as_often_as_it_took()
    {
        List<bool> heard = [];
        EventDispatcher.Instance.AddListener<InputToggledEvent>(toggled => heard.Add(toggled.IsEnabled));
        InputController input = InputController.Instance;
        input.ToggleInput(false, new InputStringBlocker("DialogQuestReward"));
        input.ToggleInput(false, new InputStringBlocker("ProvideLoginReward"));
        input.ToggleInput(true, this);
        input.ToggleInput(true, new InputStringBlocker("DialogQuestReward"));
        Assert.False(input.InputEnabled);
        input.ToggleInput(true, new InputStringBlocker("anybody"));
        Assert.True(input.InputEnabled);
        Assert.Equal([false, false, false, false, true], heard);
    }

    [Fact]
    public void The_interface_of_a_new_scene_follows_a_lock_from_before()
    {
        InputController.Instance.ToggleInput(false, this);
        SceneObject system = new("EventSystem");
        system.Add<EventSystem>();
        EventDispatcher.Instance.Raise(new SceneChangedEvent { Scene = Scenes.Main });
        Assert.False(system.Active);
        InputController.Instance.ToggleInput(true, this);
        Assert.True(system.Active);
    }

    [Fact]
    public void The_executer_runs_all_its_tasks_even_if_one_fails()
    {
        m_game.ExpectsErrors = true;
        List<string> done = [];
        CoroutineExecuter.Execute(() => { done.Add("a"); CoroutineExecuter.Execute(() => done.Add("b")); });
        CoroutineExecuter.Execute(() => throw new InvalidOperationException());
        CoroutineExecuter.Execute(() => done.Add("late"), 0.5f);
        m_game.Frame();
        Assert.Equal(["a", "b"], done);
        m_game.Seconds(0.6);
        Assert.Equal(["a", "b", "late"], done);
    }
}

/*
 * Checks how scenes are swapped behind the loading screen, with empty scenes in place of the
 * shipped ones. The constructor opens the packs, sets the scene source, puts up a copy of the
 * screen and then adds listeners that write what they hear to m_heard. The tests ask ScenesManager
 * for a scene, raise transition events or call the screen directly, and let the game run for some
 * seconds or until an entry appears. What they compare is the order of the entries, the state of
 * the input and what the screen shows.
 */
namespace TavinWendle.Tests;

public sealed class SceneChangeTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly List<string> m_heard = [];
    private readonly SceneTransition m_screen;

    public SceneChangeTests()
    {
        foreach (string pack in (string[])["start", "res", "commonmain", "graphicsmain.hd"])
        {
            Pack.Open(Path.Combine(ShippedFiles.Folder, pack));
        }
        Scene.Source = new EmptyScenes();
        UserManagerInitializer.Execute();
        m_screen = Library.Current.Template("LoadingScreen")!.Copy().GetComponent<SceneTransition>()!;
        // The listeners come after this frame, so nothing raised while the screen is set up gets
        // into m_heard.
        m_game.Frame();
        // A request is noted with the word "asked" and the end of a transition with the bare
        // state, so that a test can tell the two apart or filter one out.
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(e => m_heard.Add($"{e.State} asked"));
        EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(e => m_heard.Add($"{e.State}"));
        EventDispatcher.Instance.AddListener<SceneChangedEvent>(e => m_heard.Add($"changed to {e.Scene}"));
        EventDispatcher.Instance.AddListener<LevelLoadedEvent>(_ => m_heard.Add("level"));
        Scene.Loaded += name => m_heard.Add(name);
    }

    private static bool HasInput => InputController.Instance.InputEnabled;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_scene_changes_behind_the_loading_screen()
    {
        ScenesManager.Instance.LoadScene(Scenes.Game, onComplete: () => m_heard.Add("on the way"));
        m_game.Frame();
        Assert.False(HasInput);
        Assert.True(m_screen.Panel.Active);
        m_game.Until(() => m_heard.Contains("changed to Game"));
        // The full width: 40 for the empty bar and 3.6 for each of 100 percent.
        Assert.Equal(400, m_screen.ProgressBarGauge.Size.X);
        Assert.False(HasInput);

        // The change alone does not take the screen away. Input stays blocked until somebody asks
        // for it to be hidden, and comes back when the animation is over.
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = SceneTransitionState.Hided, Animated = true, EventToRaise = new LevelLoadedEvent() });
        Assert.InRange(m_game.Until(() => HasInput), 0.28, 0.35);

        Assert.False(m_screen.Panel.Active);
        // The order is the contract here: onComplete comes before the screen is fully up,
        // Preloader is loaded between the old scene and the new one, and the event handed to the
        // hiding is raised after its end.
        Assert.Equal(["Showed asked", "on the way", "Showed", "Preloader", "Game", "changed to Game", "Hided asked", "Hided", "level"], m_heard);
    }

    [Fact]
    public void The_new_scene_waits_as_long_as_it_is_told()
    {
        ScenesManager.Instance.LoadScene(Scenes.Game, delayBeforeSwap: 2.5f);
        m_game.Until(() => m_heard.Contains("Preloader"));
        // The delay is counted from the loading of Preloader, not from the request. The 0.15
        // seconds above it leave room for the frames around the swap.
        Assert.InRange(m_game.Until(() => m_heard.Contains("Game")), 2.5, 2.65);
    }

    [Fact]
    public void Whoever_changes_his_mind_comes_to_the_last_scene()
    {
        ScenesManager.Instance.LoadScene(Scenes.Game, delayBeforeSwap: 1);
        m_game.Until(() => m_heard.Contains("Preloader"));
        ScenesManager.Instance.LoadScene(Scenes.Game);
        // Longer than the first request's delay of one second, so a swap left over from it would
        // show up as a second "Game".
        m_game.Seconds(3);
        Assert.Equal(["Preloader", "Preloader", "Game"], m_heard.Where(static heard => heard is "Preloader" or "Game" or "Main"));
    }

    [Fact]
    public void A_screen_that_is_hidden_while_it_comes_up_gives_everything_back()
    {
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = SceneTransitionState.Showed, Animated = true });
        // Shorter than the animation, so each of the next two requests meets a transition that is
        // still under way.
        m_game.Seconds(0.1);
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = SceneTransitionState.Hided, Animated = true, EventToRaise = new LevelLoadedEvent() });
        m_game.Seconds(0.1);
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = SceneTransitionState.Showed, Animated = true });
        m_game.Seconds(1);
        Assert.True(m_screen.Panel.Active);
        Assert.False(HasInput);
        // A transition that is interrupted still reports its end, and the hiding still raises the
        // event it was given, so nobody who waits for either is left waiting.
        Assert.Equal(["Showed", "Hided", "level", "Showed"], m_heard.Where(static heard => !heard.Contains("asked")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_fresh_way_to_a_map_installs_updates(bool comesFromLevel)
    {
        Config.UserManager.Instance.SetValue(UMFields.PENDING_UPDATE_IDS, "7");
        // Even an empty array counts as coming from a level and leaves the update pending. Null is
        // the fresh way, on which nothing is pending any more once the map is there.
        ScenesManager.Instance.LoadScene(Scenes.MapEngland, comesFromLevel ? [] : null);
        m_game.Until(() => m_heard.Contains("changed to MapEngland"));
        Assert.Equal(comesFromLevel, UpdatesManager.Instance.IsPendingUpdate);
    }

    [Fact]
    public void A_scene_that_is_missing_leads_back_to_the_start_screen()
    {
        // EmptyScenes opens nothing for MapWorld7. The error is expected, and it has to name the
        // scene that was asked for.
        m_game.ExpectsErrors = true;
        ScenesManager.Instance.LoadScene(Scenes.MapWorld7);
        m_game.Until(() => m_heard.Contains("changed to Main"));
        Assert.Contains(m_game.TakeErrors(), static error => error.Text.Contains("MapWorld7"));
    }

    [Fact]
    public void Shown_twice_it_is_hidden_at_once()
    {
        StartSceneTransitionEvent show = new() { State = SceneTransitionState.Showed, OnCompleteEvent = _ => m_heard.Add("stands") };
        EventDispatcher.Instance.Raise(show);
        EventDispatcher.Instance.Raise(show);
        // The second showing adds no blocker of its own. With two of them the single hiding below
        // would leave the input locked.
        Assert.Single(InputController.Instance.InputBlockers);
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = SceneTransitionState.Hided });
        Assert.True(HasInput);
        // Without animation the screen is done inside Raise, before the listener of this class has
        // its turn, so "stands" comes ahead of "Showed asked". No end of a transition is heard
        // either.
        Assert.Equal(["stands", "Showed asked", "stands", "Showed asked", "Hided asked"], m_heard);
    }

    /// <summary>Seconds, and the percentage that the bar shows without anything to measure.</summary>
    [Theory]
    [InlineData(0.1, 10)]
    [InlineData(3.1, 30)]
    [InlineData(10.1, 50)]
    [InlineData(16.1, 62)]
    [InlineData(31.1, 66)]
    [InlineData(272, 97)]
    public void An_unknown_wait_moves_on_ever_more_slowly(double seconds, int percent)
    {
        // The bar goes by time alone here. From 0.1 to 3.1 seconds it gains 20 percent, but from
        // 16.1 to 31.1 no more than 4.
        m_screen.ToggleProgressBar(isEnabled: true, isSimulateLoading: true);
        m_game.Seconds(seconds);
        // At 62 percent, for example, 40 + 3.6 * 62 = 263.2.
        Assert.Equal(40 + 3.6f * percent, m_screen.ProgressBarGauge.Size.X, 0.01f);
    }

    [Fact]
    public void All_tips_have_their_turn_before_one_comes_again_and_a_missing_one_leaves_the_last()
    {
        Localizator.Instance.LoadCurrentLanguageFromFile();
        List<string> tips = [];
        // With -1 the screen picks the tip itself. The loop stops at the first text seen before,
        // so tips holds one whole round.
        for (m_screen.SetHelp(-1); !tips.Contains(m_screen.HelpMessage.Value); m_screen.SetHelp(-1))
        {
            tips.Add(m_screen.HelpMessage.Value);
        }
        // Both sides are sorted, because the tips may come in any order as long as none is left
        // out.
        Assert.Equal(Enumerable.Range(1, tips.Count).Select(static tip => Localizator.Instance.Get($"sceneTransition.help.message{tip}")).Order(), tips.Order());
        // Had a tip come again too early, the list would be short and the key after its last
        // number would still exist.
        Assert.False(Localizator.Instance.IsKeyExists($"sceneTransition.help.message{tips.Count + 1}"));
        m_screen.SetHelp(99);
        Assert.Contains(m_screen.HelpMessage.Value, tips);
    }

    /// <summary>If there is time to read any.</summary>
    [Fact]
    public void On_the_way_back_from_a_level_comes_the_tip_that_was_read_on_the_way_there()
    {
        Localizator.Instance.LoadCurrentLanguageFromFile();
        m_screen.SetHelp(-1);
        string read = m_screen.HelpMessage.Value;
        m_screen.IsLoadedFromGameBoard = true;
        m_screen.Show(new StartSceneTransitionEvent());
        m_game.Seconds(1);
        // Coming from the game board, the tip is held back at first: still unseen after one
        // second, fully there after two.
        Assert.Equal(0, m_screen.Tip.Alpha);
        m_game.Seconds(1);
        Assert.Equal((read, 1f), (m_screen.HelpMessage.Value, m_screen.Tip.Alpha));

        m_screen.Hide(animated: false, null);
        m_screen.Show(new StartSceneTransitionEvent());
        // The flag is not set again, yet this showing brings another tip and brings it at once, so
        // the flag holds for one showing.
        Assert.NotEqual(read, m_screen.HelpMessage.Value);
        Assert.Equal(1, m_screen.Tip.Alpha);
    }

    /// <summary>Every scene but the last maps, each with nothing in it.</summary>
    private sealed class EmptyScenes : ISceneSource, ISceneWork
    {
        /// <summary>
        /// Loading counts as finished from the start, so the times measured above are those of the
        /// change itself.
        /// </summary>
        public float Progress => 1;

        /// <summary>
        /// One object is both source and work. It keeps no state, so several changes can share it.
        /// </summary>
        public ISceneWork? Open(string name) => name == nameof(Scenes.MapWorld7) ? null : this;

        public IReadOnlyList<SceneObject> Build() => [];
    }
}

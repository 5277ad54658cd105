/*
 * Drives one story through a real TestMap by polling: Play watches the state, and GoOn does one
 * thing at a time, from answering a bubble to fulfilling the condition that the story waits for.
 * The constructor first prepares the save so that this story is the next to run. In rough play
 * EndByForce replaces the running game with one from its disk, while the lists of states,
 * refusals, gifts and warnings live on in the player. CheckEnd then judges the whole way by those
 * lists.
 */
namespace TavinWendle.Tests.Map;

/// <summary>
/// Plays one story of a map, whatever it is: answers bubbles, wins the levels and brings the things that it waits for. In
/// each state that it meets for the first time the map is left in the middle of the scene and the game ends by force.
/// </summary>
internal sealed class StoryPlayer : IDisposable
{
    private const string EmptyScene = "Preloader";
    /// <summary>
    /// Seconds of real time that the story may stay in one state before Play gives up.
    /// </summary>
    private const double Patience = 35;
    private const double InScene = 0.7;
    private const double UntilLanded = 2;
    private const float FarAway = 99999;

    private readonly Scenes m_map;
    private readonly string m_telling;
    private readonly string m_name;
    private readonly bool m_isRough;
    /// <summary>
    /// States in which the game has already been ended by force. It outlives the games, so the
    /// player gets past a state when he meets it again after the restart.
    /// </summary>
    private readonly HashSet<string> m_met = [];
    /// <summary>
    /// Questions refused once, kept as state and price tag, so the same tag is refused anew in
    /// another state.
    /// </summary>
    private readonly HashSet<string> m_refused = [];
    /// <summary>
    /// What Fulfil has handed out for prices, summed over the restarts as well; CheckEnd holds it
    /// against the story's prices.
    /// </summary>
    private readonly Dictionary<CurrencyType, int> m_given = [];
    private readonly List<string> m_way = [];
    /// <summary>
    /// A set, because the same warning may be heard in several games and needs telling only once.
    /// </summary>
    private readonly HashSet<string> m_warnings = [];
    private TestMap m_game;

    public StoryPlayer(Scenes map, string name, bool isRough, string telling = "")
    {
        (m_map, m_telling, m_name, m_isRough) = (map, telling, name, isRough);
        m_game = Watch(new TestMap(map: map, telling: telling));
        // The stories listed before this one are put into the last value of their state enum, so
        // that they neither run nor block. GetValues sorts by number, so the end state of such an
        // enum must have the highest one.
        foreach (FsmObject earlier in FsmController.Instance.FsmObjects.TakeWhile(one => one.Name != name))
        {
            Type states = earlier.CurrentState.GetEnumType()!;
            FsmController.Instance.SetStateForObject(earlier, new FsmState(Enum.GetValues(states).Cast<Enum>().Last()));
        }
        FsmController.Instance.SetStateForObject(Story, new FsmState(name, Story.FirstState));
        // Skips up to this story's own task and then over it, to reach the next one. A story
        // without a task skips the whole list, and nothing is prepared.
        if (Tasks.SkipWhile(task => task.FsmObject != name).Skip(1).FirstOrDefault() is { } next && FsmController.Instance.GetFsmObject(next.FsmObject) is { } coming)
        {
            // In his newest land, and with another task to come, the player gets the chest of this one before.
            FsmController.Instance.SetStateForObject(coming, new FsmState(coming.Name, coming.FirstState));
            // Unlocks something in the lands before this one: on a map with index 3 these are
            // World_1 and World_2.
            for (int land = 1; land < MapUtils.GetMapInfo(map)!.Index; land++)
            {
                Config.UserManager.Instance.SetValue(UMFields.LEVELS_LAST_UNLOCKED($"World_{land}"), 1);
            }
        }
        Config.UserManager.ForceSave();
        m_game.Open();
    }

    /// <summary>What the player has in the end. Coins that another story's task has paid meanwhile are no matter of this one.</summary>
    public string Purse => string.Join(' ', EnumUtils.GetValues<CurrencyType>()
        .Where(currency => currency != CurrencyType.Coin || HasTask)
        .Select(static currency => (currency, Amount: CurrencyHelper.GetResourceAmount(currency)))
        .Where(static one => one.Amount != 0).Select(static one => $"{one.currency}:{one.Amount}"));

    private IEnumerable<FsmTask> Tasks => TaskService.Current!.LoadTasksForMainLine(MapUtils.GetMapInfo(m_map)!.Index).OfType<FsmTask>();

    private bool HasTask => Tasks.Any(task => task.FsmObject == m_name);

    private FsmObject Story => FsmController.Instance.GetFsmObject(m_name)!;

    private string State => Story.CurrentState.GetStateName();

    /// <summary>
    /// No transition leads out of the state, and the map is quiet too, so that windows of the last
    /// scene are still dealt with.
    /// </summary>
    private bool IsOver => Story.Transitions.All(way => way.StateFrom != Story.CurrentState) && IsQuiet;

    private static bool IsQuiet => InputController.Instance.InputEnabled && !DialogRebuild.IsAnyDialogRebuildDisplayed && DialogsController.Instance.GetCountDialogs() == 0;

    /// <summary>
    /// A first game without a map is started only to ask the library whether the scene exists,
    /// since a map without one gives an empty list. It is disposed before the second game begins.
    /// </summary>
    public static IReadOnlyList<string> NamesOn(Scenes map, string telling = "")
    {
        using (new TestMap())
        {
            if (!Library.Current.HasScene($"{map}"))
            {
                return [];
            }
        }
        using TestMap game = new(map: map, telling: telling);
        return [.. FsmController.Instance.FsmObjects.Select(static story => story.Name)];
    }

    /// <summary>What was wrong; nothing if the story came to its end.</summary>
    public string? Play()
    {
        try
        {
            double last = Clock.RealTime;
            string before = "";
            while (!IsOver)
            {
                // The patience starts again with each new state, so a long story does not fail as
                // long as it moves.
                if (State != before)
                {
                    (before, last) = (State, Clock.RealTime);
                    m_way.Add(before);
                    // Add is false for a state met before, which makes this happen once per state.
                    // "Hi" is left out.
                    if (m_isRough && m_met.Add(before) && before != "Hi")
                    {
                        // Clearing the remembered state afterwards makes the loop take the state
                        // of the new game as a new one, even if it has the same name. Such a state
                        // stands twice in the way that a fault prints.
                        EndByForce();
                        (before, last) = ("", Clock.RealTime);
                        continue;
                    }
                }
                if (Clock.RealTime - last > Patience)
                {
                    return Fault($"stands still; holding the input: {string.Join(' ', InputController.Instance.InputBlockers.Select(static one => one.Name))}");
                }
                GoOn();
            }
            // The reward of its task may still be on its way.
            m_game.Game.Seconds(UntilLanded);
            return CheckEnd();
        }
        catch (Exception error)
        {
            // Failed assertions land here too and become the returned text, with the first stack
            // line from this code and the way so far.
            return Fault($"{error.Message.Trim()}\n{error.StackTrace?.Split('\n').FirstOrDefault(static line => line.Contains("TavinWendle", StringComparison.Ordinal))}");
        }
    }

    public void Dispose() => m_game.Dispose();

    private string Fault(string text) => $"{m_name}{(m_isRough ? " (ended by force)" : "")}: {text}\n  {string.Join(" > ", m_way)}";

    /// <summary>A figure that does not know what it is told to do stands stiff; only the log says so.</summary>
    private TestMap Watch(TestMap game)
    {
        Mixer.Current.Output = new HitsAreHeard(text => m_warnings.Add($"{State}: {text}"));
        Log.Written += entry =>
        {
            // The three words form one pattern, so the level applies to all of them: an entry
            // counts if it is a warning and its first word is one of these.
            if (entry.Level == LogLevel.Warning && entry.Text.Split(' ')[0] is "animator" or "scenario" or "nobody")
            {
                m_warnings.Add(entry.Text);
            }
        };
        return game;
    }

    private string? CheckEnd()
    {
        if (m_warnings.Count > 0)
        {
            return Fault(string.Join("; ", m_warnings));
        }
        if (Clock.Scale != 1)
        {
            return Fault($"leaves the game at the speed {Clock.Scale}");
        }
        foreach ((CurrencyType currency, int given) in m_given)
        {
            // Adds up what the story's price containers ask in this currency. For a single price
            // of Wood:2, a gift of 2 is right, while 4 would mean that the story had to be paid
            // twice. Currencies that were never given are not looked at.
            int price = Story.GetComponents<PriceContainer>().SelectMany(static one => one.Prices ?? []).Where(one => one.Currency == currency).Sum(static one => one.Amount);
            if (given != price)
            {
                return Fault($"took {given} {currency} for a price of {price}");
            }
        }
        return null;
    }

    /// <summary>
    /// Leaves the map in the middle of a scene and goes on from the save. The disk is taken before
    /// the empty scene is loaded, so the scene is cut off in the save while the old game still has
    /// to clear up after itself.
    /// </summary>
    private void EndByForce()
    {
        m_game.Game.Seconds(InScene);
        Config.UserManager.ForceSave();
        TestInstallation disk = m_game.Disk();
        Scene.Load(EmptyScene);
        m_game.Game.Until(static () => Scene.Name == EmptyScene);
        // What flies on lands first.
        m_game.Game.Seconds(UntilLanded);
        // Blocked input, a changed speed or a running intro would outlast the map that caused it,
        // so each must be undone by the time the map is gone.
        Assert.True(InputController.Instance.InputEnabled && Clock.Scale == 1 && !BasicIntro.IsIntro, $"{m_way[^1]} holds the game when its map is left");
        m_game.Dispose();
        m_game = Watch(new TestMap(disk, m_map, m_telling));
    }

    /// <summary>
    /// The order matters: a bubble or a window keeps the map from being quiet, so it has to be
    /// dealt with before the story is given what it waits for. A bubble still appearing falls
    /// through to the later cases.
    /// </summary>
    private void GoOn()
    {
        if (Scene.Find<DialogRebuild>() is { IsShowAnimationCompleted: true, IsClosed: false } bubble)
        {
            Answer(bubble);
        }
        else if (TestMap.TaughtHouse is { } house)
        {
            house.Press();
            m_game.Game.Seconds(0.5);
        }
        else if (DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.Displayed })
        {
            DialogsController.Instance.CloseLastDialogUsingBackKey();
            m_game.Game.Seconds(0.5);
        }
        else if (IsQuiet)
        {
            m_game.Game.Seconds(0.5);
            // Asked again after half a second, because the story may have gone on by itself
            // meanwhile and must not be pushed then.
            if (IsQuiet)
            {
                BringWhatIsWaitedFor();
            }
        }
        else
        {
            m_game.Game.Frame();
        }
    }

    /// <summary>Whoever asks for something hears no first.</summary>
    private void Answer(DialogRebuild bubble)
    {
        // The && binds tighter than the ||: a greeting with a visible button is pressed at once,
        // but a question to rebuild or create only if the same state and tag were refused before.
        // Add returns true the first time, which leads to the no below.
        if (bubble is { Def.Mode: DialogRebuildMode.Hello, Button.Host.IsActive: true }
            || bubble.Def.Mode is DialogRebuildMode.Rebuild or DialogRebuildMode.Create && !m_refused.Add($"{State} {bubble.Def.PriceContainerTag}"))
        {
            bubble.Button.Press();
        }
        else
        {
            // The longer trial with a full purse is kept for rebuild questions in smooth play. If
            // it returns null, the story has moved on and there is no bubble left to refuse.
            if (m_isRough || bubble.Def.Mode != DialogRebuildMode.Rebuild)
            {
                SayNo(bubble);
            }
            else if (SayNoWithFullPockets(bubble) is { } again)
            {
                SayNo(again);
            }
            return;
        }
        WaitUntilGone(bubble);
    }

    private void SayNo(DialogRebuild bubble)
    {
        // He has to see it first.
        m_game.Game.Seconds(0.3);
        // A touch far outside the bubble counts as tapping beside it.
        bubble.OnTouchBegan(new Vector3(FarAway, FarAway, 0));
        WaitUntilGone(bubble);
    }

    private void WaitUntilGone(DialogRebuild bubble)
    {
        m_game.Game.Until(() => !bubble.Exists() || !bubble.Host.IsActive);
        m_game.Game.Seconds(0.5);
    }

    /// <summary>
    /// He could pay, and taps beside the question: nothing is taken or asked, until the green button leads back to it. Where the story has stayed
    /// there, he is then as poor as before, and the question stands open.
    /// </summary>
    private DialogRebuild? SayNoWithFullPockets(DialogRebuild bubble)
    {
        const double UntilAskedAgain = 3;
        List<Price> prices = bubble.Def.Prieces;
        string tag = bubble.Def.PriceContainerTag!;
        int[] before = [.. prices.Select(static price => CurrencyHelper.GetResourceAmount(price.Currency))];
        // The purse gets exactly the price, such as 2 for Wood:2, so the question can be paid and
        // any coin or plank taken by mistake shows in the comparison below.
        SetPurse(prices.Select(static price => price.Amount));
        string state = State;

        // The view may still be on its way to the speaker.
        m_game.Game.Seconds(UntilAskedAgain);
        SayNo(bubble);
        m_game.Game.Seconds(UntilAskedAgain);
        Assert.True(Asked() is null, $"{state}: asks for {tag} again at once");
        while (DialogsController.Instance.GetCountDialogs() > 0)
        {
            DialogsController.Instance.CloseLastDialogUsingBackKey();
            m_game.Game.Seconds(0.5);
        }
        // Does what the green button would do for this story, once the windows that might lie over
        // the map are closed.
        WayOn.Of(Story)?.Go();
        m_game.Game.Seconds(UntilAskedAgain);

        Assert.All(prices, static price => Assert.Equal(price.Amount, CurrencyHelper.GetResourceAmount(price.Currency)));
        if (State != state)
        {
            return null;
        }
        // The old amounts come back while the question is open, so the next answer is given with
        // what the player really had.
        SetPurse(before);
        return Asked() ?? throw new InvalidOperationException($"nobody leads back to {tag}");

        DialogRebuild? Asked() => Scene.FindAll<DialogRebuild>().FirstOrDefault(one => one is { IsShowAnimationCompleted: true, IsClosed: false } && one.Def.PriceContainerTag == tag);

        void SetPurse(IEnumerable<int> amounts)
        {
            foreach ((Price price, int amount) in prices.Zip(amounts))
            {
                Config.UserManager.Instance.SetValue(UMFields.Balance(price.Currency), amount);
            }
        }
    }

    /// <summary>
    /// Fulfils all conditions of the first conditional way out of the state; other ways are not
    /// tried. A state without one waits for a tap on its object instead. The step afterwards makes
    /// the story look at its conditions again.
    /// </summary>
    private void BringWhatIsWaitedFor()
    {
        FsmState now = Story.CurrentState;
        FsmTransition? way = Story.Transitions.FirstOrDefault(one => one.StateFrom == now && one.Conditions.Count > 0);
        way?.Conditions.ForEach(Fulfil);
        if (way is null)
        {
            Story.GetComponent<MapFsmObject>()!.OnClick();
        }
        MapController.NextFsmStep(false);
        m_game.Game.Seconds(0.2);
    }

    private void Fulfil(IFsmTransitionCondition condition)
    {
        switch (condition)
        {
            case FsmTransitionConditionLevel { State: StageState.Completed } level when !level.Check():
                LevelsController.Instance.UnlockLevel(level.Level);
                // The level is unlocked before it is won. A condition with stage 0 still needs a
                // won stage, so 0 becomes 1, while 3 stays 3.
                LevelsController.Instance.SetStageCompleted(level.Level, Math.Max(1, (int)level.Stage), 0);
                break;
            case FsmTransitionConditionLevel { State: StageState.Unlocked } level:
                LevelsController.Instance.UnlockLevel(level.Level);
                break;
            case FsmTransitionConditionLevel { State: StageState.Avatar } level:
                Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), level.Level);
                break;
            // Given only while the price cannot be paid, and then in full, whatever the player
            // already has. Fulfilling it again after paying would therefore raise m_given above
            // the price.
            case FsmTransitionConditionPrice { Condition: PriceCondition.CanPay } price when !price.Check():
                foreach (Price one in price.Prices!)
                {
                    m_given[one.Currency] = m_given.GetValueOrDefault(one.Currency) + one.Amount;
                    CurrencyHelper.AddResource(one.Currency, one.Amount, "test", true);
                }
                break;
            // Waiting for another story is cut short by putting that one straight into the wanted
            // state. If this map has no such object, nothing happens.
            case FsmTransitionConditionState other when !other.Check() && FsmController.Instance.GetFsmObject(other.State.GetObjectName()) is { } thing:
                FsmController.Instance.SetStateForObject(thing, other.State);
                break;
        }
    }
}

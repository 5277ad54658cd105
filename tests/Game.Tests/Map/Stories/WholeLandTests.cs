/*
 * Plays a land in rounds: CloseEverything lets the map come to rest and refuses each new question,
 * then PressPlay clicks the green button and follows wherever it leads, winning a level if one is
 * offered. Begin sets the stories and the save before the map opens. Each step is noted in m_way,
 * which the tests search for levels played and Report prints with a failure.
 */
namespace TavinWendle.Tests.Map;

/// <summary>
/// All stories of a land together, for somebody who says no to everybody first, closes every window and then knows only the
/// green button: it leads him from the first level to the land's end.
/// </summary>
[Collection(LongestFirst.LongGames)]
public sealed class WholeLandTests : IDisposable
{
    private const string FirstLevel = "1";
    /// <summary>
    /// Bounds the rounds of GoOnUntil, so a story that goes in circles ends in a failed assertion
    /// with its report instead of running on.
    /// </summary>
    private const int MostSteps = 500;
    private const double UntilFarAway = 3;
    private const double LongestTalk = 80;

    private readonly List<string> m_way = [];
    /// <summary>
    /// Titles of the bubbles already refused; a second bubble with the same title is left open for
    /// the green button.
    /// </summary>
    private readonly HashSet<string> m_refused = [];
    private TestMap? m_map;

    /// <summary>
    /// Stricter than having no windows: a house being mended or a monument being built also counts
    /// as unrest. A map without a monument passes the last test.
    /// </summary>
    private static bool IsQuiet => InputController.Instance.InputEnabled && DialogRebuild.Open is null && DialogsController.Instance.GetCountDialogs() == 0
        && !Config.MapManager.Instance.Buildings.Exists(static house => house.IsBeingMended) && MapController.Instance?.SpecialBuildingController is not { IsBeingBuilt: true };

    /// <summary>
    /// Zero on a map without a monument, so that comparing before and after a click shows no
    /// progress there.
    /// </summary>
    private static int BuiltParts => MapController.Instance?.SpecialBuildingController is { } monument ? monument.GetLevel(monument.BuildingType) : 0;

    private TestMap Map => m_map!;

    public void Dispose() => m_map?.Dispose();

    [Theory]
    [InlineData(Scenes.MapEngland, FsmStateSailor1.Sailed, "45:1")]
    [InlineData(Scenes.MapFrance, FsmStateFinalBattleBlackKnight.Disabled, "w2-45:1")]
    [InlineData(Scenes.MapWorld3, FsmStateGates.Disabled, "w3-45:1")]
    [InlineData(Scenes.MapWorld4, FsmStateWorld4Storage.Disabled, "w4-45:1")]
    [InlineData(Scenes.MapWorld5, FsmStateWorld5Pier.Disabled, "w5-45:1")]
    [InlineData(Scenes.MapWorld6, FsmStateWorld6PolarBear.Disabled, "w6-45:1")]
    [InlineData(Scenes.MapWorld7, FsmStateWorld7Cannon.Disabled, "w7-45:1")]
    public void The_green_button_leads_from_the_first_level_of_a_land_to_the_end_of_its_story(Scenes land, Enum end, string lastLevel)
    {
        Begin(land);
        GoOnUntil(() => StoryVerbs.IsIn(end));
        // Reaching the end state is not enough: the last level must have been played on the way.
        // The state is asked again because GoOnUntil also returns when its rounds are used up.
        Assert.True(StoryVerbs.IsIn(end) && m_way.Contains(lastLevel), Report());
    }

    /// <summary>There, the first stages of 8, 9 and 10 paid iron and planks, and some speeches were left out.</summary>
    [Theory]
    [InlineData(8, 5, 0, "BlackSmith:HasAnvil")]
    [InlineData(10, 10, 5, "BlackSmith:HasAnvil John2:TavinInTheWay")]
    [InlineData(10, 10, 5, "BlackSmith:HammerOfferResourcesEnought Bridge:WantResourcesHummer John2:TavinInTheWay")]
    [InlineData(12, 5, 0, "BlackSmith:HammerCreated Bridge:Rebuilded John2:BlackSmithOffer")]
    [InlineData(13, 0, 0, "BlackSmith:HammerCreated Bridge:Rebuilded John2:Rebuilded")]
    [InlineData(14, 0, 0, "BlackSmith:HammerCreated Bridge:Rebuilded John2:Disabled Well:Disabled Army:QuestBober")]
    [InlineData(15, 0, 0, "BlackSmith:HammerCreated Bridge:Rebuilded John2:Disabled Well:Disabled Army:QuestBober")]
    public void A_game_of_an_earlier_version_goes_on(int won, int iron, int planks, string states)
    {
        const string Goal = "17";
        Begin(Scenes.MapEngland, () =>
        {
            // With 8 levels won, the first stages of 1 to 8 are completed and 9 is unlocked.
            // Second stages stay open, so the story can still send the player back for them.
            for (int level = 1; level <= won; level++)
            {
                LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
                LevelsController.Instance.UnlockLevel($"{level + 1}");
            }
            Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), $"{won}");
            CurrencyHelper.AddResource(CurrencyType.Iron, iron, "test", true);
            CurrencyHelper.AddResource(CurrencyType.Wood, planks, "test", true);
            // Intro and tutorial are over in each of these games; the row's own states are added
            // to them as object and state.
            foreach (string state in $"EnglandIntro:Disabled World1BuildingsTutorial:Disabled {states}".Split(' '))
            {
                FsmState now = new(state);
                FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject(now.GetObjectName())!, now);
            }
        });
        GoOnUntil(static () => StoryVerbs.IsWon(Goal));
        Assert.True(StoryVerbs.IsWon(Goal), Report());
        // Nobody is sent back for what he has.
        Assert.Equal(iron < 5 && won < 10, m_way.Contains("8:2"));
        // Only who lacks the goods and has won fewer than 10 levels goes back. The row with 8
        // levels, 5 iron and no planks must play 9:2 but not 8:2; the rows with 10 or more must
        // play neither.
        Assert.Equal(planks < 5 && won < 10, m_way.Contains("9:2"));
    }

    private void Begin(Scenes land, Action? played = null)
    {
        m_map = new TestMap(map: land);
        foreach (FsmObject story in FsmController.Instance.FsmObjects)
        {
            FsmController.Instance.SetStateForObject(story, new FsmState(story.Name, story.FirstState));
        }
        // Comes after all stories have been set to their first state, so that the states of an
        // earlier game replace it, and before the save from which the map opens.
        played?.Invoke();
        Config.UserManager.ForceSave();
        Map.Open();
    }

    private void GoOnUntil(Func<bool> isThere)
    {
        for (int step = 0; step < MostSteps; step++)
        {
            // The scenes play on in here, so the goal is asked for only after the map has come to
            // rest.
            CloseEverything();
            if (isThere())
            {
                return;
            }
            PressPlay();
        }
    }

    /// <summary>Until the map has been quiet for a while. Whoever asks hears no once, and is answered by the green button later.</summary>
    private void CloseEverything()
    {
        double begun = Clock.Time;
        double quietSince = begun;
        double hiddenUntil = begun;
        while (Clock.Time - quietSince < 1.5)
        {
            // Runs about every 0.1 seconds. While the button stays hidden, the gap since the last
            // look is that small and passes; once it has shown itself, it must stay for more than
            // 0.6 seconds. Hidden at 5.0 and again at 5.4 would be a flicker, and fails.
            if (DialogRebuild.Open is not null || Scene.Find<PlayNextButton>()?.GetComponent<CanvasGroup>() is not { Alpha: > 0 })
            {
                // Whoever reaches for the green button must find it there.
                Assert.True(Clock.Time - hiddenUntil is < 0.15 or > 0.6, $"the green button is gone after {Clock.Time - hiddenUntil:0.0} s\n{Report()}");
                hiddenUntil = Clock.Time;
            }
            if (Clock.Time - begun >= LongestTalk)
            {
                Assert.Fail($"the map does not become quiet\n{Report()}");
            }
            if (!IsQuiet)
            {
                quietSince = Clock.Time;
            }
            if (DialogRebuild.Open is { IsShowAnimationCompleted: true } bubble)
            {
                // A question heard for the second time stays open, and PressPlay answers it.
                // Bubbles without an active button only talk and are tapped away however often
                // they come.
                if (bubble.Button.Host.IsActive && !m_refused.Add(bubble.Title.Value))
                {
                    return;
                }
                bubble.OnTouchBegan(new Vector3(99999, 99999, 0));
            }
            else if (TestMap.TaughtHouse is { } house)
            {
                house.Press();
            }
            else if (DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.Displayed })
            {
                DialogsController.Instance.CloseLastDialogUsingBackKey();
            }
            Map.Game.Seconds(0.1);
        }
    }

    private void PressPlay()
    {
        // On the first way back the soldiers' scene has the whole window, and nothing lies over the map.
        if (TestMap.Map.IsClaimOpen && !TestMap.Map.TopPanelController.Group.TakesPointer)
        {
            Map.Claim();
            return;
        }
        // Looks for controls that are hidden at the edge of the window, but not while a bubble is
        // open.
        if (DialogRebuild.Open is null)
        {
            string last = LevelsController.Instance.GetLastUnlockedLevelId();
            string[] hidden = [.. EdgeView.FindHidden(Map.Game, MapController.GetLevelButton(last) is { Host.Active: true } next ? next : null)];
            Assert.True(hidden.Length == 0, $"{string.Join('\n', hidden)}\n{Report()}");
        }
        // Question, ready house, its state and the monument's parts are noted before the click,
        // because what the button did is told only by comparing them afterwards.
        DialogRebuild? question = DialogRebuild.Open;
        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        BuildingController? ready = Config.MapManager.Instance.Buildings.Find(static house => house.BuildingPanel is { IsReady: true });
        int state = ready?.Desc.State ?? 0;
        int built = BuiltParts;
        Map.Game.Seconds(Sight.OfWord);
        m_way.Add($"[{play.Host.Find<Text>()!.Value}]");
        // The click must land on the button itself or something inside it; anything lying over it
        // fails here instead of swallowing the click.
        Assert.True(Mouse.Find(play.Host.Position) is { } under && (under == play.Host || under.IsBelow(play.Host)), $"there is no green button but {Mouse.Find(play.Host.Position)?.Path}\n{Report()}");
        Map.Click(play);
        Map.Game.Seconds(1.5);
        if (Scene.Find<DialogLoadLevel>() is { } level)
        {
            Map.Game.Seconds(UntilFarAway);
            AssertInView(MapController.GetLevelButton(level.Level)!.Host.Position);
            // Level and stage are copied before the dialog is closed, since they are needed for
            // winning afterwards.
            LevelDef next = new(level.Level, level.Stage);
            // Whoever is sent back to a level that he has won is told why.
            Assert.True(next.Stage == 1 || level.StageSign!.Value.Contains("iconLock", StringComparison.Ordinal), $"nobody says why {next} must be played\n{Report()}");
            level.OnButtonClose();
            CloseEverything();
            Win(next);
        }
        else if (!ScenesManager.IsSceneIsMap(ScenesManager.Instance.CurrentScene))
        {
            // The button has left the map without showing a level dialog, which is taken as the
            // start of the first level.
            Win(new LevelDef(FirstLevel, 1));
        }
        else if (question is null && DialogRebuild.Open is { } speech)
        {
            // Gives the camera time to reach a speaker far away before his place is looked for in
            // the view.
            Map.Game.Seconds(UntilFarAway);
            AssertInView((speech.Back ?? speech.Host).Position);
        }
        else if (ready is not null && ready.Desc.State > state)
        {
            AssertInView(ready.Host.Position);
        }
        else if (BuiltParts > built)
        {
            AssertInView(TestMap.Map.SpecialBuildingController!.GetCurrentBuildingElementCameraTarget().Position);
        }
        else
        {
            // None of the known results came. That is allowed only if the click answered a
            // question or something is still moving on the map.
            Assert.True(question is not null || !IsQuiet, $"the green button does nothing\n{Report()}");
        }
    }

    private void Win(LevelDef level)
    {
        m_way.Add($"{level.Id}:{level.Stage}");
        Map.Win(level.Id, level.Stage);
    }

    private void AssertInView(Vector3 place) => Assert.True(CameraUtils.CameraViewRect.Contains(place.AsVector2()), $"the green button leads out of view: {place} lies beside {CameraUtils.CameraViewRect.Center}\n{Report()}");

    private string Report() => $"{string.Join(' ', m_way)}\nclosed: {MapController.GetFirstBlockedLevelId()}, last: {LevelsController.Instance.GetLastUnlockedLevelId()}, "
        + string.Join(' ', FsmController.Instance.FsmObjects.Select(static story => $"{story.CurrentState}"));
}

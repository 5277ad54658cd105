namespace TavinWendle.Tests.Map;

/// <summary>All stories of a land together: whoever does what the map asks for comes to its end.</summary>
public sealed class WholeLandTests : IDisposable
{
    private const int MostSteps = 200;
    private const double LongestTalk = 300;

    private readonly List<string> m_way = [];
    private TestMap? m_map;

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    private static bool IsQuiet => InputController.Instance.InputEnabled && !DialogRebuild.IsAnyDialogRebuildDisplayed && DialogsController.Instance.GetCountDialogs() == 0;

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
    public void The_stories_of_a_land_lead_from_its_first_level_to_its_end(Scenes land, Enum end, string lastLevel)
    {
        Begin(land);
        for (int step = 0; step < MostSteps && !StoryVerbs.IsIn(end); step++)
        {
            Answer();
            if (StoryVerbs.IsIn(end))
            {
                break;
            }
            LevelDef next = Choose() ?? throw new InvalidOperationException($"nothing is left to play\n{string.Join(' ', m_way)}\n{Report()}");
            m_way.Add($"{next.Id}:{next.Stage}");
            Map.Win(next.Id, next.Stage);
        }
        Assert.True(StoryVerbs.IsIn(end) && m_way.Contains(lastLevel), $"{string.Join(' ', m_way)}\n{Report()}");
    }

    private void Begin(Scenes land)
    {
        m_map = new TestMap(map: land);
        foreach (FsmObject story in FsmController.Instance.FsmObjects)
        {
            FsmController.Instance.SetStateForObject(story, new FsmState(story.Name, story.FirstState));
        }
        Config.UserManager.ForceSave();
        Map.Open();
    }

    /// <summary>Says yes to everybody until nobody speaks any more.</summary>
    private void Answer()
    {
        double begun = Clock.Time;
        double quietSince = begun;
        while (Clock.Time - quietSince < 2)
        {
            Assert.True(Clock.Time - begun < LongestTalk, $"the map does not become quiet\n{string.Join(' ', m_way)}\n{Report()}");
            if (!IsQuiet)
            {
                quietSince = Clock.Time;
            }
            if (Scene.Find<DialogRebuild>() is { IsShowAnimationCompleted: true, IsClosed: false } bubble)
            {
                if (bubble.Button.Host.IsActive)
                {
                    bubble.Button.Press();
                }
                else
                {
                    bubble.OnTouchBegan(new Vector3(99999, 99999, 0));
                }
                Map.Game.Seconds(0.6);
            }
            else if (StoryVerbs.IsIn(FsmStateWorld6Climbdown.Highlighted) && IsQuiet)
            {
                FsmController.Instance.GetFsmObject("World6Climbdown")!.GetComponent<MapFsmObject>()!.OnClick();
                Map.Game.Seconds(0.6);
            }
            else if (TestMap.TaughtHouse is { } house)
            {
                house.Press();
                Map.Game.Seconds(0.5);
            }
            else if (DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.Displayed })
            {
                DialogsController.Instance.CloseLastDialogUsingBackKey();
                Map.Game.Seconds(0.5);
            }
            Map.Game.Seconds(0.1);
        }
    }

    /// <summary>What somebody waits for, else the next level of the road.</summary>
    private static LevelDef? Choose()
    {
        foreach (FsmObject story in FsmController.Instance.FsmObjects)
        {
            foreach (LevelsHighlighter light in story.GetComponents<LevelsHighlighter>().Where(light => light.AffectedStates.Contains(story.CurrentState)))
            {
                if (light.Levels.Where(IsOpen).Select(static level => (LevelDef?)level).FirstOrDefault() is { } wanted)
                {
                    return wanted with { Stage = Levels.GetStageToPlay(wanted.Id) };
                }
            }
        }
        string last = Levels.GetLastUnlockedLevelId();
        return IsOpen(new LevelDef(last, 1)) ? new LevelDef(last, 1) : null;
    }

    private static bool IsOpen(LevelDef level) => Levels.IsLevelUnlocked(level.Id) && !Levels.IsStageCompleted(level.Id, level.Stage)
        && (Levels.Levels[level.Id].IsSide || MapController.GetFirstBlockedLevelId() is not { } blocked || !LevelUtils.CompareLevelsPositions(level.Id, blocked, LevelComparsionResult.AfterOrSame));

    private static string Report() => $"closed: {MapController.GetFirstBlockedLevelId()}, last: {Levels.GetLastUnlockedLevelId()}, "
        + string.Join(' ', FsmController.Instance.FsmObjects.Select(static story => $"{story.CurrentState}"));
}

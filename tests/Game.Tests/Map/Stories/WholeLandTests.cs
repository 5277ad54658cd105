namespace TavinWendle.Tests.Map;

/// <summary>All stories of a land together: whoever does what the map asks for comes to its end.</summary>
public sealed class WholeLandTests : IDisposable
{
    private const int MostSteps = 200;

    private readonly TestMap m_map = new();
    private readonly List<string> m_way = [];

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    private static bool HasSailed => StoryVerbs.IsIn(FsmStateSailor1.Sailed);

    private static bool IsQuiet => InputController.Instance.InputEnabled && !DialogRebuild.IsAnyDialogRebuildDisplayed && DialogsController.Instance.GetCountDialogs() == 0;

    public WholeLandTests()
    {
        foreach (FsmObject story in FsmController.Instance.FsmObjects)
        {
            FsmController.Instance.SetStateForObject(story, new FsmState(story.Name, story.FirstState));
        }
        Config.UserManager.ForceSave();
        m_map.Open();
    }

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void The_stories_of_Millbrook_lead_from_its_first_level_to_its_ship()
    {
        for (int step = 0; step < MostSteps && !HasSailed; step++)
        {
            Answer();
            if (HasSailed)
            {
                break;
            }
            LevelDef next = Choose() ?? throw new InvalidOperationException($"nothing is left to play\n{string.Join(' ', m_way)}\n{Report()}");
            m_way.Add($"{next.Id}:{next.Stage}");
            m_map.Win(next.Id, next.Stage);
        }
        Assert.True(HasSailed && m_way.Contains("45:1"), $"{string.Join(' ', m_way)}\n{Report()}");
    }

    /// <summary>Says yes to everybody until nobody speaks any more.</summary>
    private void Answer()
    {
        double quietSince = Clock.Time;
        while (Clock.Time - quietSince < 2)
        {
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
                m_map.Game.Seconds(0.6);
            }
            else if (TestMap.TaughtHouse is { } house)
            {
                house.Press();
                m_map.Game.Seconds(0.5);
            }
            else if (DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.Displayed })
            {
                DialogsController.Instance.CloseLastDialogUsingBackKey();
                m_map.Game.Seconds(0.5);
            }
            m_map.Game.Seconds(0.1);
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

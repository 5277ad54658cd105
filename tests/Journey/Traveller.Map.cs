namespace TavinWendle.Journey;

// On the map the green button leads on, wherever he stands.
public sealed partial class Traveller
{
    private const double LongestRest = 60;
    private const double SecondsToNextHeart = 2;
    private const double SecondsToHouse = 1.5;
    private const double SecondsToRead = 0.5;

    private string m_progress = "";
    private double m_progressAt;
    private bool m_hasPressedInVain;

    /// <summary>The only thing that can be tapped while the first house is explained.</summary>
    private static Button? TaughtHouse =>
        StoryVerbs.IsIn(FsmStateWorld1BuildingsTutorial.WaitForRebuild) ? Scene.Find<World1BuildingsTutorial>()?.TouchBlock.Find<Button>() : null;

    /// <summary>All that has been reached, as one word.</summary>
    private static string Progress
    {
        get
        {
            LevelsControllerEngine levels = LevelsController.Instance;
            int won = levels.Levels.Values.Sum(static level => level.Stages.Count(static stage => stage.IsCompleted));
            return $"{levels.CurrentWorldName} {won} {BuiltSteps} {string.Join(' ', FsmController.Instance.FsmObjects.Select(static story => story.CurrentState))}";
        }
    }

    private static int BuiltSteps => Config.MapManager.Instance.Buildings.Sum(static house => house.Desc.State);

    /// <summary>The green button keeps its place while it can't be seen. A press there is none.</summary>
    private static bool IsOpen(Button way) => CanReach(way) && way.GetComponent<CanvasGroup>() is not { Alpha: 0 };

    private static string WordsOn(Button way) => way.Host.Find<Text>()?.Value ?? "";

    private bool GoOn()
    {
        if (DialogRebuild.Open is { } bubble)
        {
            return Answer(bubble);
        }
        if (LifeController.Instance.CurrentLivesCount < 1)
        {
            Tell("waits for a heart");
            Game.Frame(LifeController.Instance.TimeToRestoreNextLife);
            Game.Seconds(SecondsToNextHeart);
            (m_progress, m_heldSince) = ("", Clock.RealTime);
            return true;
        }
        if ((TaughtHouse ?? Scene.Find<PlayNextButton>()?.GetComponent<Button>()) is not { } way || !IsOpen(way))
        {
            return false;
        }
        // Nobody presses a word before he has read it.
        string promise = WordsOn(way);
        Game.Seconds(SecondsToRead);
        if (!IsOpen(way) || WordsOn(way) != promise)
        {
            return false;
        }
        if (Progress is var progress && progress != m_progress)
        {
            if (!m_temper.OnlyPlays)
            {
                LookAround();
            }
            if (!IsOpen(way) || WordsOn(way) != promise)
            {
                return false;
            }
            (m_progress, m_progressAt) = (progress, Clock.RealTime);
        }
        StuckException.Unless(Clock.RealTime - m_progressAt < LongestRest, "the green button leads nowhere");
        Tell($"presses {promise}");
        int houses = BuiltSteps;
        bool isHouseNext = promise == Translation.Translate("story.mend") && Config.MapManager.Instance.Buildings.Exists(static house => house.BuildingPanel is { IsReady: true });
        if (!Press(way))
        {
            return false;
        }
        if (isHouseNext)
        {
            Game.Seconds(SecondsToHouse);
            // A task's chest that opens in this moment comes first, and the button is there again afterwards.
            bool isInVain = BuiltSteps == houses && Progress == progress && DialogRebuild.Open is null && Dialog is null;
            // After a double click one press may be lost, but not the next.
            StuckException.Unless(!isInVain || !m_hasPressedInVain, "the green button promises to mend, and nothing is mended");
            m_hasPressedInVain = isInVain;
        }
        return true;
    }
}

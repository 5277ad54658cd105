/*
 * Leads the player to the place on the map where a task can be furthered: the hero, the monument,
 * a level pin or the mailbox. IsCompatibleWithTask picks the tasks by type, CanHighlight tells
 * whether there is something to show, and Highlight moves the camera or sets an arrow. Where
 * Highlight relies on the map, it asks CanHighlight again itself, so a call at the wrong time does
 * nothing. All of these share the general priority and give way to highlights made for a single
 * quest.
 */
namespace TavinWendle;

/// <summary>Boosters and merges are at home on every field: there is no place to show.</summary>
public sealed class TaskHighlightAlwaysDisabled : ITaskHighlight
{
    private static readonly HashSet<string> TaskTypes = [TaskType.USE_BOOSTER, TaskType.BUILD_PIECE, TaskType.COMBO];

    public int Priority => TaskHighlightTools.General;

    public bool IsCompatibleWithTask(BaseTask task) => TaskTypes.Contains(task.GetTaskType());

    public void Highlight(BaseTask task)
    {
    }

    public bool CanHighlight(BaseTask task) => false;
}

/// <summary>The next level is where the hero stands.</summary>
public sealed class TaskHighlightFocusToTavin : ITaskHighlight
{
    private static readonly HashSet<string> TaskTypes = [TaskType.PIGGY_BANK, TaskType.COMPLETE_LEVELS_IN_ROW];

    public int Priority => TaskHighlightTools.General;

    public bool IsCompatibleWithTask(BaseTask task) => TaskTypes.Contains(task.GetTaskType());

    public void Highlight(BaseTask task)
    {
        if (CanHighlight(task))
        {
            MapController.Instance!.ScrollToTavin();
        }
    }

    public bool CanHighlight(BaseTask task) => TaskConditionHelper.IsPlayerOnLastAvailableMap();
}

/// <summary>The monument, or the levels that give what it still needs.</summary>
public sealed class TaskHighlightMonument : ITaskHighlight
{
    public int Priority => TaskHighlightTools.General;

    public bool IsCompatibleWithTask(BaseTask task) => task.GetTaskType() == TaskType.MONUMENT_STAGE_REBUILD;

    public void Highlight(BaseTask task)
    {
        if (!CanHighlight(task))
        {
            return;
        }
        MapController map = MapController.Instance!;
        // With enough in hand the camera goes to the monument itself; otherwise the levels that
        // yield its currency are marked, if the map has a highlighter for them.
        if (map.SpecialBuildingController!.IsResourcesEnoughToRebuildNextState)
        {
            SpecialBuildingUI.MoveCameraToTargetBuilding();
        }
        else
        {
            map.SpecialLevelsHighlighter?.Highlight(map.SpecialBuildingController.CurrencyType);
        }
    }

    /// <summary>
    /// False without a map or a monument, once the monument is wholly rebuilt, and while its
    /// building is at level 0. Highlight relies on this when it uses the map and the monument
    /// without further null checks.
    /// </summary>
    public bool CanHighlight(BaseTask task) => MapController.Instance?.SpecialBuildingController is { IsCompletelyRebuilded: false } monument
        && monument.GetLevel(monument.BuildingType) != 0;
}

/// <summary>The nearest level in which the wanted stage comes next.</summary>
public sealed class TaskHighlightCompleteStage : ITaskHighlight
{
    private const float SecondsToPin = 0.8f;
    private const float ArrowSeconds = 2.5f;
    private const int ArrowOrder = 4;

    public int Priority => TaskHighlightTools.General;

    public bool IsCompatibleWithTask(BaseTask task) => task.GetTaskType() == TaskType.COMPLETE_STAGE;

    public void Highlight(BaseTask task)
    {
        if (!CanHighlight(task))
        {
            return;
        }
        LevelsControllerEngine levels = LevelsController.Instance;
        // Where the story holds a level back, the search starts at that very level; otherwise at
        // the last unlocked one. Levels beyond the start are never pointed at.
        LevelData? last = MapController.GetFirstBlockedLevelId() is { } blocked ? levels.GetLevelById(blocked) : levels.GetLastUnlockedLevel();
        int stage = ((CompleteStageTask)task).Stage;
        // The walk goes backwards, so the furthest fitting level wins. For stage 2, if level 9 is
        // untouched and level 8 has only its first stage won, level 8 is taken. If none fits, the
        // id below is null and the method ends when no pin is found.
        LevelData? level = TaskConditionHelper.BackFrom(last).FirstOrDefault(one => TaskConditionHelper.IsNextStage(one, stage));
        if (MapController.GetLevelButton(level?.Id) is not { } pin)
        {
            return;
        }
        TaskHighlightTools.ScrollTo(pin.Host, SecondsToPin);
        TutorialArrow arrow = TaskHighlightTools.PointAt(pin.Host, new Vector3(18, 15, 0), turn: -225, ArrowSeconds);
        // An arrow without a canvas keeps its own drawing order; this step is no condition for
        // showing it.
        if (arrow.GetComponent<Canvas>() is { } canvas)
        {
            (canvas.Layer, canvas.Order) = ("UI", ArrowOrder);
        }
    }

    public bool CanHighlight(BaseTask task) => TaskConditionHelper.IsPlayerOnLastAvailableMap();
}

/// <summary>Lives are sent from the mailbox.</summary>
public sealed class TaskHighlightLifeSendOrAsk : ITaskHighlight
{
    public int Priority => TaskHighlightTools.General;

    public bool IsCompatibleWithTask(BaseTask task) => task.GetTaskType() == TaskType.LIFE_SEND_OR_ASK;

    /// <summary>
    /// Without a mailbox button in the scene nothing happens, although CanHighlight is always true.
    /// </summary>
    public void Highlight(BaseTask task) => Scene.Find<MailboxButton>()?.ShowArrow();

    public bool CanHighlight(BaseTask task) => true;
}

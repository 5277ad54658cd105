using Automator;

namespace TavinWendle;

/// <summary>
/// Dialogs that the player didn't ask for wait here until nothing else goes on: input is free, no dialog is open, no
/// scene loads and the map stands still, three checks in a row.
/// </summary>
public sealed class SafeDialogsQueue
{
    private const float UPDATE_INTERVAL = 0.2f;
    private const int SUCCESS_CHECK_IN_ROW_BEFORE_ACTION = 3;
    private const SafeDialogsQueueSceneType AllScenes =
        SafeDialogsQueueSceneType.Main | SafeDialogsQueueSceneType.Maps | SafeDialogsQueueSceneType.Game;

    private readonly List<SafeDialogsQueueItem> m_queue = [];
    private readonly List<Type> m_blockers = [];
    private readonly ISafeDialogsQueueCondition[] m_everywhere =
    [
        new SafeDialogsQueueConditionInputEnabled(),
        new SafeDialogsQueueConditionNoDialogsDisplayed(),
        new SafeDialogsQueueConditionNoSceneLoadingInProgress(),
    ];
    private readonly ISafeDialogsQueueCondition[] m_onMaps =
    [
        new SafeDialogsQueueConditionNoDialogRebuildDisplayed(),
        new SafeDialogsQueueConditionCameraIsNotMovedAtTheLastFrame(),
    ];

    /// <summary>What waited when the present scene took its place. The scene counts as changed a moment later, and may have asked for something by then.</summary>
    private SafeDialogsQueueItem[] m_ofSceneBefore = [];

    private int m_scenes;
    private double m_restsUntil;
    private int m_successChecksInRow;

    public SafeDialogsQueue()
    {
        Scene.Loaded += _ => m_ofSceneBefore = [.. m_queue];
        EventDispatcher.Instance.AddListener<SceneChangedEvent>(_ => m_queue.RemoveAll(item => item.CancelOnSceneChange && m_ofSceneBefore.Contains(item)));
        Tweens.Sequence().Delay(UPDATE_INTERVAL).Then(Step).Loops(int.MaxValue);
    }

    /// <summary>Who asked for no surprises; a class may stand here several times.</summary>
    public IReadOnlyList<Type> Blockers => m_blockers;

    public bool IsNoBlockers => m_blockers.Count == 0;

    /// <summary>Words or a window come as soon as all is quiet, which is soon.</summary>
    public bool IsAboutToOpen => Clock.Time >= m_restsUntil && m_queue.Exists(static item => IsDue(item, CurrentSceneType) && item.Opens());

    private static SafeDialogsQueueSceneType CurrentSceneType => ScenesManager.Instance.CurrentScene switch
    {
        Scenes.Game => SafeDialogsQueueSceneType.Game,
        Scenes.Main => SafeDialogsQueueSceneType.Main,
        Scenes scene when ScenesManager.IsSceneIsMap(scene) => SafeDialogsQueueSceneType.Maps,
        _ => SafeDialogsQueueSceneType.Unknown,
    };

    public static SafeDialogsQueueSceneType GetAllScenesType() => AllScenes;

    public void Add(SafeDialogsQueueItem item)
    {
        if (!Validate(item))
        {
            return;
        }
        if (IsItemInQueue(item.Uid!))
        {
            Log.Error($"SafeDialogsQueue: Add: Failed: item with uid '{item.Uid}' already in queue");
            return;
        }
        int lower = m_queue.FindIndex(other => other.Priority < item.Priority);
        m_queue.Insert(lower < 0 ? m_queue.Count : lower, item);
    }

    public void AddNewOrReplaceExisting(SafeDialogsQueueItem item)
    {
        if (item.Uid is { } uid && IsItemInQueue(uid))
        {
            Remove(uid);
        }
        Add(item);
    }

    public bool Remove(string itemUid)
    {
        int index = m_queue.FindIndex(item => item.Uid == itemUid);
        if (index < 0)
        {
            Log.Warning($"SafeDialogsQueue: Remove: there is no item with uid '{itemUid}'");
            return false;
        }
        m_queue.RemoveAt(index);
        return true;
    }

    public bool IsItemInQueue(string itemUid) => m_queue.Exists(item => item.Uid == itemUid);

    /// <summary>False keeps the queue from acting until the same class says true as often.</summary>
    public void ToggleSafeTime(bool isSafe, object who)
    {
        Type type = who.GetType();
        if (!isSafe)
        {
            m_blockers.Add(type);
        }
        else if (m_blockers.LastIndexOf(type) is var last and >= 0)
        {
            m_blockers.RemoveAt(last);
        }
    }

    /// <summary>The scene is gone with all who asked for quiet in it, such as a hero on his way; only this class goes on.</summary>
    public void EndWithScene(Type staying) => m_blockers.RemoveAll(one => one != staying);

    /// <summary>
    /// A scene plays until the answer is disposed, or until this component is gone. Only the bot doesn't wait for its end: whoever speaks
    /// then is answered by its next actions.
    /// </summary>
    public IDisposable Hold(Component scene)
    {
        m_scenes++;
        return scene.UntilGone(() => m_scenes--);
    }

    public void ToggleSafeTimeToFalseForSeconds(float seconds, object who)
    {
        m_restsUntil = Math.Max(m_restsUntil, Clock.Time + seconds);
        ToggleSafeTime(false, who);
        Tweens.After(seconds, () => ToggleSafeTime(true, who));
    }

    public void OnUserProgressReloaded() => m_queue.RemoveAll(static item => item.CancelOnUserProgressReload);

    /// <summary>Nothing that a player would have to answer opens while the bot plays: it waits here for its own moment.</summary>
    private static bool IsDue(SafeDialogsQueueItem item, SafeDialogsQueueSceneType scene) =>
        item.SceneType.HasFlag(scene) && (Bot.Instance.Mode != BotMode.Playing || item.Uid == nameof(BotActionWaitForSafeTime));

    private static bool Validate(SafeDialogsQueueItem item)
    {
        string? error = string.IsNullOrEmpty(item.Uid) ? "null or empty uid for item is not allowed!"
            : item.SceneType == SafeDialogsQueueSceneType.Unknown ? "SafeDialogsQueueSceneType.Unknown is not allowed"
            : item.SceneType.HasFlag(SafeDialogsQueueSceneType.Game) ? "SafeDialogsQueueSceneType.Game is not supported now"
            : null;
        if (error is not null)
        {
            Log.Error("SafeDialogsQueue: Validate: Failed: " + error);
        }
        return error is null;
    }

    private void Step()
    {
        SafeDialogsQueueSceneType scene = CurrentSceneType;
        if (!IsQuiet(scene))
        {
            m_successChecksInRow = 0;
            return;
        }
        m_successChecksInRow++;
        if (m_successChecksInRow < SUCCESS_CHECK_IN_ROW_BEFORE_ACTION)
        {
            return;
        }
        SafeDialogsQueueItem item = m_queue.Find(one => IsDue(one, scene))!;
        try
        {
            item.Action?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error($"SafeDialogsQueue: Step: Execute action for item with itemUid '{item.Uid}' failed: {error.Message}\n{error.StackTrace}");
        }
        m_queue.Remove(item);
    }

    private bool IsQuiet(SafeDialogsQueueSceneType scene) =>
        m_queue.Count > 0 && scene != SafeDialogsQueueSceneType.Unknown && IsNoBlockers
        && (m_scenes == 0 || Bot.Instance.Mode == BotMode.Playing)
        && Array.TrueForAll(m_everywhere, static condition => condition.Check())
        && m_queue.Exists(item => IsDue(item, scene))
        && (scene != SafeDialogsQueueSceneType.Maps || Array.TrueForAll(m_onMaps, static condition => condition.Check()));
}

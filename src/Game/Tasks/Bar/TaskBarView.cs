namespace TavinWendle;

/// <summary>The bar with the player's tasks: a slot for each, and beside them cards and arrows with news.</summary>
public sealed class TaskBarView : Component
{
    private const int SlotsCount = TaskManager.SLOTS_COUNT;

    private readonly List<BaseTaskView> m_taskViews = [];
    private readonly List<BaseTaskView> m_taskBubbles = [];
    private readonly List<BaseTaskView> m_taskArrow = [];
    private bool m_isListening;

    [Required, Doc("The board behind the slots.")]
    public SceneObject Shadow { get; set; } = null!;

    [Required, Doc("Template of a slot.")]
    public SceneObject SlotPrefab { get; set; } = null!;

    [Required, Doc("Template of a card.")]
    public SceneObject BubblePrefab { get; set; } = null!;

    [Required, Doc("Template of an arrow.")]
    public SceneObject ArrowPrefab { get; set; } = null!;

    [Required, Doc("Holds the slots.")]
    public SceneObject TaskViewsHost { get; set; } = null!;

    [Required, Doc("Holds the cards.")]
    public SceneObject TaskBubbleHost { get; set; } = null!;

    [Required, Doc("Holds the arrows.")]
    public SceneObject TaskArrowHost { get; set; } = null!;

    [Required, Doc("What of the bar lies over the land. Active with the board.")]
    public SceneObject Whole { get; set; } = null!;

    [Doc("Heights of the slots, from the first.")]
    public List<float> Heights { get; set; } = [118, 4, -106];

    /// <summary>The player reads a card.</summary>
    public bool IsCardOpen => m_taskBubbles.Exists(IsOpen);

    private static TaskManager? Tasks => TaskService.Current;

    /// <summary>False if none is open.</summary>
    public bool CloseCard()
    {
        bool isOpen = IsCardOpen;
        if (isOpen)
        {
            HideOpen(m_taskBubbles);
            m_taskViews.ForEach(static view => ((TaskView)view).Select(false));
        }
        return isOpen;
    }

    /// <summary>By then the view looks for a place that is free.</summary>
    protected override void OnCreated() => Shadow.Active = Tasks?.IsAnyActiveTaskInSlots() == true;

    protected override void OnStarted()
    {
        this.Hear<StartSceneTransitionEvent>(OnTransition);
        InTurn().Delay(1).Then(static () =>
        {
            if (Tasks?.GetRemainingTime() < 1)
            {
                Tasks.ValidateTimer(replaceExpiredTasks: true, force: false);
            }
        }).Loops(Tween.Endless);
    }

    private static BaseTask PlaceholderFor(int slot) => slot == 0 ? new MainLockTask() : new LockTask();

    private void OnTransition(StartSceneTransitionEvent e)
    {
        if (e.State != SceneTransitionState.Hided || m_isListening || Tasks is null)
        {
            return;
        }
        m_isListening = true;
        this.Hear<TaskUpdatedEvent>(OnTaskUpdated);
        this.Hear<TaskBarHideAllEvent>(_ => HideCards());
        this.Hear<ToggleMapDialogEvent>(speech =>
        {
            if (speech.IsDialogVisible)
            {
                CloseCard();
            }
        });
        if (Tasks.IsAnyActiveTaskInSlots())
        {
            Shadow.Active = true;
            CreateSlots();
        }
    }

    private void OnTaskUpdated(TaskUpdatedEvent e)
    {
        Shadow.Active = true;
        if (m_taskViews.Count < SlotsCount)
        {
            CreateSlots();
        }
        else if (e.Slot >= 0)
        {
            ForgetOldTask((TaskView)m_taskViews[e.Slot], e.Task?.Uid);
            m_taskViews[e.Slot].Init(e.Task ?? PlaceholderFor(e.Slot));
        }
    }

    /// <summary>What was said about a finished task goes with it.</summary>
    private void ForgetOldTask(TaskView view, string? next)
    {
        string? old = view.GetTaskUid();
        if (old is null || old == next)
        {
            return;
        }
        HideOpen(m_taskBubbles.FindAll(one => one.GetTaskUid() == old));
        HideOpen(m_taskArrow.FindAll(one => one.GetTaskUid() == old));
        view.Select(false);
    }

    private void CreateSlots()
    {
        for (int slot = m_taskViews.Count; slot < SlotsCount; slot++)
        {
            TaskView view = SlotPrefab.Copy(TaskViewsHost).GetComponent<TaskView>()!;
            m_taskViews.Add(view);
            view.SetOnClickAction(CreateBubbleAndSelect);
            view.SetOnUpdateAction(CreateArrow);
            view.SetPosition(Heights[slot]);
            view.Init(Tasks!.Slots[slot] ?? PlaceholderFor(slot));
        }
    }

    private void HideCards()
    {
        HideOpen(m_taskBubbles);
        m_taskViews.ForEach(static view => ((TaskView)view).Select(false));
    }

    private static void HideOpen(List<BaseTaskView> views) =>
        views.FindAll(IsOpen).ForEach(static view => view.Hide());

    private static bool IsOpen(BaseTaskView view) => view.State is TaskViewState.Open or TaskViewState.Opens;

    private void CreateBubbleAndSelect(BaseTask task, bool selected)
    {
        HideOpen(m_taskBubbles);
        if (!selected)
        {
            return;
        }
        m_taskViews.FindAll(view => view.GetTaskUid() != task.Uid).ForEach(static view => ((TaskView)view).Select(false));
        // The card tells all that its arrow does, and the others would cover it.
        HideOpen(m_taskArrow);
        BaseTaskView card = CreateView(task, m_taskBubbles, BubblePrefab, TaskBubbleHost);
        if (DialogRebuild.Covers(((TaskBubble)card).Box))
        {
            // Whoever speaks there is heard first. Then the tap comes again.
            CloseCard();
            DialogRebuild.Open!.TapBeside();
        }
    }

    /// <summary>The news comes a moment after its task, which may have ended meanwhile.</summary>
    private void CreateArrow(BaseTask task)
    {
        if (Tasks!.GetSlotForTask(task) >= 0 && task.State is (TaskStatus.New or TaskStatus.Updated or TaskStatus.Completed))
        {
            // Older news may still wait for room.
            HideOpen(m_taskArrow.FindAll(one => one.GetTaskUid() == task.Uid));
            ((TaskArrow)CreateView(task, m_taskArrow, ArrowPrefab, TaskArrowHost)).Slot = SlotOf(task);
        }
    }

    /// <summary>One that is free shows another task.</summary>
    private BaseTaskView CreateView(BaseTask task, List<BaseTaskView> views, SceneObject template, SceneObject parent)
    {
        BaseTaskView? view = views.Find(static one => one.State == TaskViewState.Close);
        if (view is null)
        {
            view = template.Copy(parent).GetComponent<BaseTaskView>()!;
            views.Add(view);
        }
        view.SetPosition(Heights[Math.Max(0, m_taskViews.FindIndex(slot => slot.GetTaskUid() == task.Uid))]);
        view.Init(task);
        return view;
    }

    private BaseTaskView? SlotOf(BaseTask task) => m_taskViews.Find(slot => slot.GetTaskUid() == task.Uid);
}

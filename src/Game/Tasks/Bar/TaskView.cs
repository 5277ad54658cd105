namespace TavinWendle;

/// <summary>A slot of the task bar. A tap opens the card of its task, or takes what a finished one pays.</summary>
public sealed class TaskView : BaseTaskView
{
    private const float SELECT_DELAY = 0.2f;
    private const float Selected = 1.1f;

    private static readonly Vector2 s_shown = new(-5, 0);
    private static readonly Vector2 s_hidden = new(-115, 0);

    private readonly string ANIMATION_SCALE_ID = UniqueAnimationId.Get();
    private readonly string ANIMATION_SELECT_ID = UniqueAnimationId.Get();

    private BaseTask? m_tempTask;
    private TaskStatus m_state;
    private bool m_isSelect;
    private Action<BaseTask, bool>? m_onClickAction;
    private Action<BaseTask>? m_onUpdateAction;

    [Doc("Colour of the frame around the story's task.")]
    public Color ColorMain { get; set; } = Color.White;

    [Doc("Colour of the frame around a daily task.")]
    public Color ColorSecond { get; set; } = Color.White;

    [Doc("Side of the story's slot.")]
    public int SizeMain { get; set; } = 104;

    [Doc("Side of a daily slot.")]
    public int SizeSecond { get; set; } = 90;

    [Required, Doc("A ring that lights up.")]
    public Image Frame { get; set; } = null!;

    [Required, Doc("What the icon lies on.")]
    public ImageLoader Back { get; set; } = null!;

    [Required, Doc("The task's picture.")]
    public ImageLoader Icon { get; set; } = null!;

    [Required, Doc("Tells that the task is new.")]
    public SceneObject IconWarning { get; set; } = null!;

    [Required, Doc("Tells that it is done.")]
    public SceneObject IconCheck { get; set; } = null!;

    protected override SceneObject Mover => Host.Children[0];

    private bool IsDailyAnd(TaskStatus state) => !IsMain && Task!.State == state;

    public void SetOnClickAction(Action<BaseTask, bool> action) => m_onClickAction = action;

    public void SetOnUpdateAction(Action<BaseTask> action) => m_onUpdateAction = action;

    public override void SetPosition(float y) => Host.GetComponent<UiRect>()!.AnchoredPosition = new Vector2(0, y);

    /// <summary>Another task slides in after the present one has slid out.</summary>
    public override void Init(BaseTask task)
    {
        m_tempTask = task;
        if (Task is not null && Task != task)
        {
            m_state = task.State;
            Hide();
        }
        else if (Task is null || m_state != task.State)
        {
            m_state = task.State;
            Change(isShown: Task is null);
        }
    }

    public void Select(bool selected)
    {
        m_isSelect = selected;
        Tweens.Kill(ANIMATION_SELECT_ID);
        Mover.ScaleTo(selected ? Selected : 1, SELECT_DELAY).Id(ANIMATION_SELECT_ID);
        Frame.ColorTo(selected ? Color.White : FrameColor, SELECT_DELAY).Id(ANIMATION_SELECT_ID);
    }

    public override void OnClick()
    {
        BaseTask task = Task!;
        if (task.State == TaskStatus.Completed && DialogRebuild.Open is { } speech)
        {
            // Whoever speaks is heard first.
            speech.TapBeside();
            return;
        }
        if (task.State == TaskStatus.Completed)
        {
            MapController.Instance?.DropRewardForTask(task, static () => { });
            return;
        }
        if (task.State is TaskStatus.New or TaskStatus.Updated)
        {
            // The card tells all that the news would.
            Tasks.MarkAsViewed(task);
        }
        Select(!m_isSelect);
        m_onClickAction?.Invoke(task, m_isSelect);
    }

    protected override void ShowAnimation()
    {
        UpdateWhenQuiet();
        SlideTo(s_shown, DelayShow, Ease.OutBack, () => State = TaskViewState.Open);
    }

    protected override void HideAnimation()
    {
        Tweens.Kill(ANIMATION_SCALE_ID);
        SlideTo(s_hidden, DelayHide, Ease.OutQuad, () =>
        {
            if (m_tempTask is null)
            {
                base.HideAnimation();
                return;
            }
            GameSoundManager.PlayTargetSpawnEffect();
            Change(isShown: true);
        });
    }

    private Color FrameColor => IsMain ? ColorMain : ColorSecond;

    private void Change(bool isShown)
    {
        base.Init(m_tempTask!);
        m_tempTask = null;
        bool isLocked = Task is LockTask || IsDailyAnd(TaskStatus.Claimed);
        bool isDimmed = !IsMain && Task!.State is not (TaskStatus.Completed or TaskStatus.Claimed) && !Tasks.AllowedNow(Task);
        Icon.TexturePath = FindIcon();
        Back.TexturePath = IsMain ? "ico_back_lock_taskBar2" : "ico_back_lock_taskBar1";
        foreach (Image image in (Image[])[Icon.GetComponent<Image>()!, Back.GetComponent<Image>()!])
        {
            image.Alpha = isDimmed ? 0.5f : 1;
            image.Look = isLocked ? Look.Grey : Look.Plain;
        }
        Frame.Color = FrameColor;
        Mover.GetComponent<UiRect>()!.Size = new Vector2(IsMain ? SizeMain : SizeSecond);
        IconWarning.Active = IconCheck.Active = false;
        if (isShown)
        {
            Show();
        }
        else
        {
            UpdateWhenQuiet();
        }
    }

    private string FindIcon() => IsMain && !Tasks.AllowedNow(Task!)
        ? "iconMainLineTask_Map_Disabled"
        : TaskIcons.Of(Task!, MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index);

    /// <summary>News of daily tasks wait until nothing else asks for the player's eye.</summary>
    private void UpdateWhenQuiet()
    {
        const float UntilArrow = 0.2f;
        BaseTask task = Task!;
        bool isKnown = !IsMain && Tasks.TaskIsShown(task.Uid);
        if (isKnown)
        {
            UpdateStatus();
        }
        if (IsMain || task.State is not (TaskStatus.New or TaskStatus.Updated or TaskStatus.Completed) || MapController.DialogsQueue is not { } queue)
        {
            Tell();
        }
        else
        {
            queue.AddNewOrReplaceExisting(new SafeDialogsQueueItem { Uid = task.Uid, SceneType = SafeDialogsQueueSceneType.Maps, Opens = static () => false, Action = Tell });
        }

        void Tell()
        {
            if (!this.Exists() || Task != task)
            {
                return;
            }
            if (isKnown)
            {
                m_onUpdateAction?.Invoke(task);
            }
            else
            {
                UpdateStatus();
                Later(UntilArrow, () => m_onUpdateAction?.Invoke(task));
            }
        }
    }

    private void UpdateStatus()
    {
        TaskStatus state = Task!.State;
        if (!(IsMain && state == TaskStatus.Claimed))
        {
            Tweens.Kill(ANIMATION_SCALE_ID);
        }
        IconWarning.Active = state == TaskStatus.New;
        IconCheck.Active = state is TaskStatus.Completed or TaskStatus.Claimed;
        if (state == TaskStatus.New)
        {
            Pulse(IconWarning);
        }
        bool isNews = (IsMain ? state == TaskStatus.Claimed : state == TaskStatus.Completed) && !Tasks.TaskIsShown(Task.Uid);
        if (isNews)
        {
            Celebrate();
        }
        else if (IsDailyAnd(TaskStatus.Completed))
        {
            Pulse(IconCheck);
        }
        else if (IsDailyAnd(TaskStatus.Claimed))
        {
            IconCheck.Scale = Vector3.One;
        }
    }

    private void Pulse(SceneObject mark)
    {
        const float Grown = 1.2f;
        mark.Scale = Vector3.One;
        mark.ScaleTo(Grown, DelayShow).Loops(Tween.Endless, backAndForth: true).Id(ANIMATION_SCALE_ID);
    }

    private void Celebrate()
    {
        const float Step = 0.1f;
        Tasks.AddShownTask(Task!.Uid);
        GameSoundManager.PlayTargetCompleteEffect();
        Image check = IconCheck.GetComponent<Image>()!;
        check.Alpha = 0;
        check.FadeTo(1, 0.3f);
        IconCheck.Scale = new Vector3(0.5f);
        if (ResourcesManager.Instance.Load<SceneObject>("GameBoard/checkmark")?.Copy(IconCheck.Parent) is { } sparks)
        {
            sparks.LocalPosition = IconCheck.LocalPosition with { Z = -30 };
        }
        Sequence jump = InTurn(ANIMATION_SCALE_ID);
        foreach ((float size, Ease ease) in ((float, Ease)[])[(0.5f, Ease.OutCubic), (2.5f, Ease.InOutExpo), (1, Ease.OutCubic), (1.7f, Ease.InOutExpo), (1, Ease.OutCubic)])
        {
            jump.Then(IconCheck.ScaleTo(size, Step).Ease(ease));
        }
        jump.OnEnd(() =>
        {
            if (IsDailyAnd(TaskStatus.Completed))
            {
                Pulse(IconCheck);
            }
        });
    }
}

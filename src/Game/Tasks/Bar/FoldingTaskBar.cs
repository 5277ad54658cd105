using System.Globalization;

namespace TavinWendle;

/// <summary>
/// In a narrow window the tasks would hide the land. There they fold to one picture with the number of news, and what is new is told beside
/// it. A tap unfolds them, or takes what a finished one pays; a moment later, or with a tap beside them, they fold again.
/// </summary>
[Needs(typeof(TaskBarView))]
public sealed class FoldingTaskBar : Component
{
    private const float SecondsToRead = 4;
    private const float SecondsToSlide = 0.25f;
    private const float WayOut = -140;

    private double m_foldsAt;
    private bool m_isFolded;
    private int m_shownNews = -1;
    private float m_besideTasks;

    [Required, Doc("Holds all that slides away.")]
    public SceneObject Rack { get; set; } = null!;

    [Required, Doc("As large as the rack with all tasks, and active with it.")]
    public SceneObject Whole { get; set; } = null!;

    [Required, Doc("What stays while it is folded.")]
    public SceneObject Knob { get; set; } = null!;

    [Required, Doc("The picture of the task whose news is told, of a finished one, or else of the first one.")]
    public ImageLoader Picture { get; set; } = null!;

    [Required, Doc("Shown if that task is finished.")]
    public SceneObject Check { get; set; } = null!;

    [Required, Doc("Shown if there are news.")]
    public SceneObject Badge { get; set; } = null!;

    [Required, Doc("How many news there are.")]
    public Text Count { get; set; } = null!;

    [Doc("So much less of it can be seen than of a task.")]
    public float Narrower { get; set; }

    /// <summary>What of the tasks lies over the land for good.</summary>
    public SceneObject Cover => BoardCamera.IsWide ? Whole : Knob;

    private TaskBarView Bar => GetComponent<TaskBarView>()!;

    /// <summary>The one that stands for all while they are folded.</summary>
    private BaseTaskView InFront => Bar.Told ?? Find(TaskStatus.Completed, Bar.Slots) ?? Bar.Slots[0];

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        if (Bar.Slots.Count > 0 && InFront is { Task.State: TaskStatus.Completed } finished)
        {
            finished.OnClick();
        }
        else
        {
            m_foldsAt = Clock.Time + SecondsToRead;
        }
    }

    protected override void OnStarted()
    {
        m_besideTasks = Bar.TaskArrowHost.Rect!.AnchoredPosition.X;
        this.Hear<TaskBarHideAllEvent>(_ => m_foldsAt = 0);
    }

    protected override void OnFrame()
    {
        TaskBarView bar = Bar;
        if (bar.IsCardOpen)
        {
            m_foldsAt = Math.Max(m_foldsAt, Clock.Time + SecondsToSlide);
        }
        bool isFolded = !BoardCamera.IsWide && Clock.Time >= m_foldsAt;
        if (isFolded != m_isFolded)
        {
            m_isFolded = isFolded;
            Tweens.Kill(this);
            UiRect rack = Rack.Rect!;
            Tweens.Value(rack.AnchoredPosition, new Vector2(isFolded ? WayOut : 0, 0), SecondsToSlide, at => rack.AnchoredPosition = at)
                .Ease(Ease.OutQuad).Id(this);
        }
        Knob.Active = isFolded && bar.Slots.Count > 0;
        PutNews(bar);
        if (Knob.Active)
        {
            ShowNews(bar.Slots);
        }
    }

    private static BaseTaskView? Find(TaskStatus state, IReadOnlyList<BaseTaskView> slots)
    {
        for (int slot = 0; slot < slots.Count; slot++)
        {
            if (slots[slot].Task?.State == state)
            {
                return slots[slot];
            }
        }
        return null;
    }

    /// <summary>They come out behind what can be seen of the tasks.</summary>
    private void PutNews(TaskBarView bar)
    {
        UiRect news = bar.TaskArrowHost.Rect!;
        Vector2 place = m_isFolded ? new(m_besideTasks - Narrower, Knob.Rect!.AnchoredPosition.Y - bar.Heights[0]) : new(m_besideTasks, 0);
        if (news.AnchoredPosition != place)
        {
            news.AnchoredPosition = place;
        }
    }

    private void ShowNews(IReadOnlyList<BaseTaskView> slots)
    {
        int news = 0;
        for (int slot = 0; slot < slots.Count; slot++)
        {
            news += slots[slot].Task?.State is TaskStatus.New or TaskStatus.Completed ? 1 : 0;
        }
        BaseTaskView front = InFront;
        Check.Active = front.Task?.State == TaskStatus.Completed;
        string picture = ((TaskView)front).Icon.TexturePath;
        if (Picture.TexturePath != picture)
        {
            Picture.TexturePath = picture;
        }
        if (news != m_shownNews)
        {
            m_shownNews = news;
            Badge.Active = news > 0;
            Count.Value = news.ToString(CultureInfo.InvariantCulture);
        }
    }
}

using System.Globalization;

namespace TavinWendle;

/// <summary>
/// In a narrow window the tasks would hide the land. There they fold to one picture with the number of news. A tap unfolds them, and so
/// does something new; a moment later, or with a tap beside them, they fold again. A new reward stays in view.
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
    private int m_rewards;

    [Required, Doc("Holds all that slides away.")]
    public SceneObject Rack { get; set; } = null!;

    [Required, Doc("What stays while it is folded.")]
    public SceneObject Knob { get; set; } = null!;

    [Required, Doc("The picture of the first task.")]
    public ImageLoader Picture { get; set; } = null!;

    [Required, Doc("Shown if there are news.")]
    public SceneObject Badge { get; set; } = null!;

    [Required, Doc("How many news there are.")]
    public Text Count { get; set; } = null!;

    /// <summary>What of the tasks lies over the land for good.</summary>
    public SceneObject Cover => BoardCamera.IsWide ? Bar.Shadow : Knob;

    private TaskBarView Bar => GetComponent<TaskBarView>()!;

    public void Unfold()
    {
        GameSoundManager.PlayButtonClickEffect();
        m_foldsAt = Clock.Time + SecondsToRead;
    }

    protected override void OnStarted() => this.Hear<TaskBarHideAllEvent>(_ => m_foldsAt = 0);

    protected override void OnFrame()
    {
        TaskBarView bar = Bar;
        if (bar.IsTelling)
        {
            m_foldsAt = Math.Max(m_foldsAt, Clock.Time + SecondsToSlide);
        }
        int rewards = CountOf(TaskStatus.Completed, bar.Slots);
        if (rewards != m_rewards)
        {
            m_foldsAt = rewards > m_rewards ? double.PositiveInfinity : Clock.Time + SecondsToRead;
            m_rewards = rewards;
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
        if (Knob.Active)
        {
            ShowNews(bar.Slots);
        }
    }

    private static int CountOf(TaskStatus state, IReadOnlyList<BaseTaskView> slots)
    {
        int count = 0;
        for (int slot = 0; slot < slots.Count; slot++)
        {
            count += slots[slot].Task?.State == state ? 1 : 0;
        }
        return count;
    }

    private void ShowNews(IReadOnlyList<BaseTaskView> slots)
    {
        int news = CountOf(TaskStatus.New, slots) + m_rewards;
        string picture = ((TaskView)slots[0]).Icon.TexturePath;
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

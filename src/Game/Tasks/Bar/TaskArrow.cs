namespace TavinWendle;

/// <summary>Slides out beside a slot and tells what is new.</summary>
public sealed class TaskArrow : BaseTaskView
{
    private const float HIDE_DELAY = 1.5f;
    private const float Near = -65;
    private const float Far = -75;

    private const SightKind Needed = SightKind.Hero | SightKind.NewLevels | SightKind.Pay | SightKind.Words | SightKind.Prices;

    private readonly string m_looking = UniqueAnimationId.Get();

    [Required, Doc("Its coloured shape.")]
    public ImageLoader Back { get; set; } = null!;

    /// <summary>The slot of its task, which takes the tap.</summary>
    public BaseTaskView? Slot { get; set; }

    public override void Init(BaseTask task)
    {
        base.Init(task);
        switch (task.State)
        {
            case TaskStatus.Completed:
                Show("arrowTaskGreen", "task.arrow.completed");
                break;
            case TaskStatus.Updated:
                Back.TexturePath = "arrowTaskBlue";
                SetProgress();
                Show();
                break;
            case TaskStatus.New:
                Show("arrowTaskRed", "task.arrow.new");
                break;
        }
    }

    public void SetProgress()
    {
        if (Task is ITaskWithProgress progress)
        {
            SetMessage("task.arrow.progress", words => $"{words} <size=12><color=#FF0000FF>{progress.Current}</color>/{progress.Target}</size>");
        }
    }

    public override void OnClick()
    {
        base.OnClick();
        Slot?.OnClick();
    }

    /// <summary>Half the height of its slot: both hang at the same point, but the arrow is half as large.</summary>
    public override void SetPosition(float y) => base.SetPosition(y / 2);

    private bool IsInTheWay(SightKind sights) =>
        Host.FindParent<TaskBarView>() is { IsCardOpen: true } || !Sights.IsFree(Host.Find<Button>()!.Host.Rect!.WorldBox, sights);

    protected override void ShowAnimation()
    {
        Canvas!.Alpha = 0;
        Canvas.TakesPointer = false;
        Tweens.Kill(m_looking);
        Perform(WaitForRoom(), m_looking);
    }

    /// <summary>
    /// News waits while a card is read or what the player needs to go on would lie under it, and a moment for faces, too.
    /// </summary>
    private IEnumerable<Wait> WaitForRoom()
    {
        const float SecondsToNextLook = 0.25f;
        const int LooksForFaces = 12;
        int looks = 0;
        while (IsInTheWay(looks++ < LooksForFaces ? SightKind.Wanted : Needed))
        {
            yield return Wait.Seconds(SecondsToNextLook);
            if (State != TaskViewState.Opens)
            {
                yield break;
            }
        }
        Canvas!.TakesPointer = true;
        Appear();
        while (State == TaskViewState.Opens)
        {
            yield return Wait.Seconds(SecondsToNextLook);
            if (State == TaskViewState.Opens && IsInTheWay(Needed))
            {
                // The view has moved.
                Hide();
            }
        }
    }

    private void Appear()
    {
        const int Nods = 6;
        const float SecondsOfNod = 0.3f;
        if (Task is { State: TaskStatus.Updated })
        {
            // It may have moved on again while the news waited.
            SetProgress();
        }
        Canvas!.Alpha = 0;
        At = At with { X = Near };
        Tweens.Sequence(ANIMATION_ID)
            .Then(Canvas.FadeTo(1, DelayShow))
            .Then(CountAsSeen)
            .At(0, MoveTo(Near, Far, DelayShow))
            .Then(MoveTo(Far, Near, SecondsOfNod).Loops(Nods, backAndForth: true))
            .Delay(HIDE_DELAY)
            .Then(Canvas.FadeTo(0, DelayHide))
            .OnEnd(Hide);
    }

    /// <summary>A new task stays new until its slot is tapped.</summary>
    private void CountAsSeen()
    {
        if (Task is { State: TaskStatus.Updated } task)
        {
            Tasks.MarkAsViewed(task);
        }
    }

    private void Show(string back, string message)
    {
        Back.TexturePath = back;
        SetMessage(message);
        Show();
    }

    private Tween MoveTo(float from, float to, float seconds) => Tweens.Value(from, to, seconds, x => At = At with { X = x });
}

namespace TavinWendle;

public enum TaskViewState
{
    Default = 0,
    Opens = 1,
    Open = 2,
    Closes = 3,

    /// <summary>Hidden, and free for another task.</summary>
    Close = 4,
}

/// <summary>Something of the task bar that belongs to one task: its slot, its card or its arrow.</summary>
public abstract class BaseTaskView : Component
{
    protected readonly string ANIMATION_ID = UniqueAnimationId.Get();

    [Doc("The words.")]
    public Text? MessageLabel { get; set; }

    /// <summary>Fades it.</summary>
    public CanvasGroup? Canvas => GetComponent<CanvasGroup>();

    [Doc("Seconds to appear.")]
    public float DelayShow { get; set; } = 0.3f;

    [Doc("Seconds to vanish.")]
    public float DelayHide { get; set; } = 0.15f;

    public TaskViewState State { get; protected set; }

    public BaseTask? Task { get; private set; }

    protected bool IsMain { get; private set; }

    /// <summary>The part that moves.</summary>
    protected virtual SceneObject Mover => Host;

    protected static TaskManager Tasks => TaskService.Current!;

    protected Vector2 At
    {
        get => Mover.GetComponent<UiRect>()!.AnchoredPosition;
        set => Mover.GetComponent<UiRect>()!.AnchoredPosition = value;
    }

    public virtual void Init(BaseTask task)
    {
        Task = task;
        IsMain = Tasks.IsTaskMainLine(task);
    }

    public virtual void SetPosition(float y) => At = At with { Y = y };

    public virtual void OnClick() => Hide();

    public string? GetTaskUid() => Task?.Uid;

    /// <summary>A key, or words that stand as they are.</summary>
    public void SetMessage(string text, Func<string, string>? replace = null)
    {
        string words = Translate(text);
        words = replace?.Invoke(words) ?? words;
        MessageLabel?.Value = words.Length > 0 ? words : text;
    }

    public void Show()
    {
        Host.Active = true;
        State = TaskViewState.Opens;
        Tweens.Kill(ANIMATION_ID);
        ShowAnimation();
    }

    public void Hide()
    {
        State = TaskViewState.Closes;
        Tweens.Kill(ANIMATION_ID);
        HideAnimation();
    }

    protected virtual void ShowAnimation() => State = TaskViewState.Open;

    protected virtual void HideAnimation()
    {
        State = TaskViewState.Close;
        Host.Active = false;
    }

    protected void SlideTo(Vector2 to, float seconds, Ease ease, Action onEnd)
    {
        InTurn(ANIMATION_ID).Then(Tweens.Value(At, to, seconds, at => At = at).Ease(ease)).OnEnd(onEnd);
    }
}

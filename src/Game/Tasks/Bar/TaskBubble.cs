using System.Globalization;

namespace TavinWendle;

/// <summary>The card of a task: what is to be done, how far it is, what it pays, and a button that shows where.</summary>
public sealed class TaskBubble : BaseTaskView
{
    private const int FullWidth = 262;
    private const int LeastWidth = 35;
    private const int HeightOfProgress = 40;

    // A card is used again for other tasks.
    private float? m_fullHeight;

    [Required, Doc("Shown for daily tasks.")]
    public SceneObject TimerGo { get; set; } = null!;

    [Required, Doc("Shown if the task pays.")]
    public SceneObject RewardGo { get; set; } = null!;

    [Required, Doc("Shown if it can be counted.")]
    public SceneObject ProgressGo { get; set; } = null!;

    [Required, Doc("Shown if there is a place to go to.")]
    public SceneObject ButtonGo { get; set; } = null!;

    [Required, Doc("How far it is.")]
    public Text ProgressLabel { get; set; } = null!;

    [Required, Doc("What it pays.")]
    public Text RewardLabel { get; set; } = null!;

    [Required, Doc("What is left of the day.")]
    public Text Timer { get; set; } = null!;

    [Required, Doc("Fills up.")]
    public UiRect Progress { get; set; } = null!;

    [Required, Doc("Shown in place of the words if there is nothing else: a picture, and the words below it.")]
    public SceneObject SpeechGo { get; set; } = null!;

    /// <summary>The place that it takes on the land once it has grown.</summary>
    public Rect Box
    {
        get
        {
            Vector2 size = Host.Rect!.FullSize * Host.Parent!.WorldScale.AsVector2();
            return new Rect(Host.Position.X, Host.Position.Y - size.Y, size.X, size.Y);
        }
    }

    public override void Init(BaseTask task)
    {
        base.Init(task);
        if (!IsMain && task.State == TaskStatus.Claimed)
        {
            Init("task.message.default.tomorrow");
        }
        else if (!Tasks.AllowedNow(task))
        {
            bool isLastLand = MapUtils.GetLastMapInfo().Scene == ScenesManager.Instance.GetCurrentMapScene();
            Init(!IsMain ? "task.message.default.goTo" : isLastLand ? "task.message.default.comingSoon" : "task.message.default.nextLocation");
        }
        else
        {
            bool isLock = task is LockTask or MainLockTask;
            ShowTimer(!IsMain && !isLock);
            ShowReward(isLock ? [] : task.Reward);
            SetMessage(task.Title ?? "", words => task is LockTask ? words.Replace("{0}", OpeningLevels.DailyTasks, StringComparison.Ordinal) : words);
            ShowProgress();
            Compose(task.Title);
            Show();
        }
    }

    /// <summary>Only says something.</summary>
    public void Init(string message)
    {
        ShowTimer(false);
        ShowReward([]);
        // There is nothing to do for it here and now.
        ButtonGo.Active = false;
        ShowProgress();
        SetMessage(message);
        Compose(message);
        Show();
    }

    /// <summary>Shows where the task can be done.</summary>
    public override void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        if (Task is not null)
        {
            Tasks.HighlightTask(Task);
        }
        EventDispatcher.Instance.Raise(new TaskBarHideAllEvent());
    }

    /// <summary>For developers.</summary>
    public void OnClickNextTaskDebug()
    {
        const float UntilNext = 1.1f;
        int slot = Tasks.GetSlotForTask(Task!);
        if (slot == 0)
        {
            StandardDialogsFactory.ShowError("Not allowed for Main Line tasks!");
        }
        if (slot <= 0)
        {
            return;
        }
        EventDispatcher.Instance.Raise(new TaskBarHideAllEvent());
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        Tasks.ForceCompleteTask(slot);
        IDisposable held = this.HoldInput();
        Later(UntilNext, () =>
        {
            Tasks.SelectNextSecondaryTask(slot);
            Tasks.Save();
            held.Dispose();
        });
    }

    /// <summary>For developers.</summary>
    public void OnClickNextDayDebug()
    {
        EventDispatcher.Instance.Raise(new TaskBarHideAllEvent());
        Tasks.ValidateTimer(replaceExpiredTasks: true, force: true);
    }

    protected override void OnFrame()
    {
        if (Task is not null && TimerGo.Active)
        {
            Timer.Value = Task.State == TaskStatus.Failed ? "0:00:00" : Tasks.GetRemainingTimeFormatted();
        }
    }

    protected override void ShowAnimation()
    {
        GameSoundManager.PlayPoupsEffect();
        Canvas!.Alpha = 0;
        Host.Scale = new Vector3(0.6f);
        Tweens.Sequence(ANIMATION_ID)
            .At(0, Canvas.FadeTo(1, DelayShow / 2))
            .At(0, Host.ScaleTo(1, DelayShow).Ease(Ease.OutBack))
            .OnEnd(() => State = TaskViewState.Open);
    }

    protected override void HideAnimation() => Tweens.Sequence(ANIMATION_ID)
        .At(0, Canvas!.FadeTo(0, DelayHide))
        .At(0, Host.ScaleTo(0, DelayHide))
        .OnEnd(base.HideAnimation);

    private static string Print(Price price)
    {
        string icon = price.Currency switch
        {
            CurrencyType.Coin => "iconCoin",
            CurrencyType.Life or CurrencyType.InfiniteLives => "iconHeart_ef",
            CurrencyType.VazaCrystal => "Crystal",
            CurrencyType.VazaSaw => "Saw",
            CurrencyType.VazaJohn => "iconJohn_ef",
            CurrencyType.BoosterClonePiece => "pieceBoosterClone",
            _ => "",
        };
        string amount = price.Currency == CurrencyType.InfiniteLives
            ? RewardHelper.GetInfiniteLivesTimeAsText(price.Amount)
            : price.Amount.ToString(CultureInfo.InvariantCulture);
        return icon.Length > 0 ? $" {PieceIcons.Amount(icon, amount)}" : $" {price.Currency} {amount}";
    }

    /// <summary>What a picture says beside words that stand alone.</summary>
    private static string FindPicture(string? message) => message switch
    {
        "task.message.default.lock" => "Dialog/tavin_lock",
        "task.message.default.tomorrow" => "Tasks/clock",
        "task.message.default.comingSoon" => "Ui/star",
        _ => "Bonuses/iconMiniMap",
    };

    /// <summary>Words that stand alone have the whole card.</summary>
    private void Compose(string? message)
    {
        bool standAlone = !(RewardGo.Active || ProgressGo.Active || ButtonGo.Active);
        MessageLabel!.Host.Active = !standAlone;
        SpeechGo.Active = standAlone;
        UiRect card = Host.Rect!;
        m_fullHeight ??= card.Size.Y;
        card.Size = card.Size with { Y = m_fullHeight.Value - (standAlone || ProgressGo.Active ? 0 : HeightOfProgress) };
        if (standAlone)
        {
            SpeechGo.Find<ImageLoader>()!.TexturePath = FindPicture(message);
            SpeechGo.Find<Text>()!.Value = MessageLabel.Value;
        }
    }

    private void ShowTimer(bool isShown) => TimerGo.Active = isShown;

    private void ShowReward(List<Price> reward)
    {
        RewardLabel.Value = Translate("common.message.reward") + string.Concat(reward.Select(Print));
        RewardGo.Active = reward.Count > 0;
        ButtonGo.Active = Task is not null && Tasks.CanHighlightTask(Task);
    }

    private void ShowProgress()
    {
        if (Task is not ITaskWithProgress progress)
        {
            ProgressGo.Active = false;
            return;
        }
        int width = progress.Current == 0 ? 0 : Math.Clamp(progress.Current * FullWidth / progress.Target, LeastWidth, FullWidth);
        Progress.Size = Progress.Size with { X = width };
        ProgressLabel.Value = $"{progress.Current}/{progress.Target}";
        ProgressGo.Active = Task.State is not (TaskStatus.Completed or TaskStatus.Claimed);
        // "These" is a piece that each land draws in its own way.
        string piece = Task is BuildPieceTask ? $" <sprite name={TaskIcons.Of(Task, MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index)}>" : "";
        SetMessage(Task.Title ?? "", words => words.Replace("{0}", progress.Target.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal) + piece);
    }
}

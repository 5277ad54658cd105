using Tarnwick.Core;

namespace TavinWendle;

/// <summary>
/// Shows one goal above the board: an icon, "12/40", a bar and a sign when it is met. It counts when something lands on
/// it, and a won level waits until it has shown that.
/// </summary>
public partial class TargetUIObject : Component
{
    private protected readonly string ANIMATION_ID_PROGRESSBAR = UniqueAnimationId.Get();

    private const float SecondsOfCollecting = 1.3f;

    private readonly CountUp m_count = new();
    private Mission? m_currentMission;
    private bool m_isMissionCompleted;
    private bool m_isInitialized;
    private bool m_isDoneShowed;
    private int m_prevCurrentValue;

    [Doc("The kind of goal that it shows.")]
    public MissionName MissionName { get; set; }

    [Doc("How much of the goal is done.")]
    public Image? ProgressBar { get; set; }

    [Doc("What the goal is about. Flights land on it.")]
    public Image? Ico { get; set; }

    [Required, Doc("The numbers.")]
    public Text Text { get; set; } = null!;

    [Doc("The sign that the goal is met.")]
    public Image? DoneCheckmark { get; set; }

    [Doc("Laid over the bar when the goal is met.")]
    public Image? DoneGreenBar { get; set; }

    /// <summary>Added to the number that it shows: moves that are granted but still fly.</summary>
    public int MissionManualOffset { get; set; }

    public virtual bool IsMissionCompletedAndAnimationFinished => m_isMissionCompleted && !Tweens.IsRunning(ANIMATION_ID_PROGRESSBAR);

    /// <summary>The goal itself; where a level has two of a kind, whoever makes the widgets says which.</summary>
    public Mission? GetCurrentMission()
    {
        if (m_currentMission is null)
        {
            GameManager course = GameManager.Instance;
            m_currentMission = course.MissionController.GetFirstMissionByName(MissionName)
                ?? (course.GameBoard.OrNone()?.Level.LevelConfig?.SpecialEventDef is null
                    ? null : course.GameBoardRenderer.OrNone()?.CurrentSpecialEventViewController?.ActiveMission);
            if (m_currentMission is null)
            {
                Log.Error($"TargetUIObject: Initialize: mission == null for: {MissionName}");
            }
        }
        return m_currentMission;
    }

    public void SetCurrentMission(Mission mission) => m_currentMission = mission;

    public string CreateTextForProgressbar(int currentValue, int targetValue) =>
        GetCurrentMission()?.IsHasTag(MissionTag.NoTarget) == true ? $"{currentValue}" : $"{currentValue}/{targetValue}";

    public virtual void UpdateText(string value) => Text.Value = value;

    public virtual void UpdateProgressBar(int currentValue, int targetValue, bool animated, float delay)
    {
        float share = (float)currentValue / targetValue;
        bool playSound = !m_isMissionCompleted && currentValue >= targetValue;
        m_isMissionCompleted = currentValue >= targetValue;
        if (!animated)
        {
            ProgressBar?.Fill = share;
            m_count.Stop();
            UpdateText(CreateTextForProgressbar(currentValue, targetValue));
            return;
        }
        Tweens.Sequence(ANIMATION_ID_PROGRESSBAR)
            .Then(() => Fill(share, currentValue, targetValue))
            .Delay(delay)
            .Then(() => Tweens.Sequence(ANIMATION_ID_PROGRESSBAR).Delay(SecondsOfBar / 2).Then(() =>
            {
                if (playSound && this.Exists())
                {
                    GameSoundManager.PlayTargetCompleteEffect();
                }
            }));
    }

    /// <summary>A tap: the strip says what counts.</summary>
    public void Explain()
    {
        if (GetCurrentMission() is { } mission)
        {
            Scene.Find<HintsScript>()?.ShowHint(mission);
        }
    }

    public void HideDone()
    {
        DoneCheckmark?.Color = Color.White with { A = 0 };
        DoneGreenBar?.Color = Color.White with { A = 0 };
    }

    public void ShowDone()
    {
        if (m_isDoneShowed || DoneCheckmark is not { } mark || DoneGreenBar is not { } bar)
        {
            return;
        }
        m_isDoneShowed = true;
        Tweens.Sequence(ANIMATION_ID_PROGRESSBAR).Delay(SecondsOfDone);
        DoneMark.Show(mark, bar, withSound: false);
    }

    /// <summary>Fills the widget once the goals are known.</summary>
    public void Initialize()
    {
        if (GetCurrentMission() is not { } mission)
        {
            return;
        }
        Host.Active = !mission.IsHasTag(MissionTag.Hide);
        switch (MissionName)
        {
            case MissionName.MovesLimit:
                UpdateText($"{mission.CurrentValue}");
                break;
            case MissionName.Score:
                UpdateProgressBar(mission.CurrentValue, mission.TargetValue, false, 0);
                break;
            case MissionName.None or MissionName.Destroy or MissionName.InfiniteGameEnergy or MissionName.SpecialEvent:
                throw new ArgumentOutOfRangeException(null, MissionName, "there is no widget for goals of this kind");
            default:
                UpdateProgressBar(mission.CurrentValue, mission.TargetValue, false, 0);
                UpdateIcon();
                break;
        }
    }

    protected override void OnStarted() => HideDone();

    /// <summary>After the delay everything that lies on the board flies to its place, and the level ends.</summary>
    public void StartAutoCollect(float delay) => Later(delay, () =>
    {
        EventDispatcher.Instance.Raise(new AutocollectAllResourecesEvent());
        StartDialogLevelCompleted(SecondsOfCollecting);
    });

    public void StartDialogLevelCompleted(float delay)
    {
        IDisposable held = this.HoldInput();
        Later(delay, () =>
        {
            held.Dispose();
            EventDispatcher.Instance.Raise(new LevelCompletedShowDialogEvent());
        });
    }

    protected override void OnEnabled()
    {
        this.HearWhileOn<MissionUpdatedEvent>(OnMissionUpdatedEvent);
        this.HearWhileOn<HighlightLevelTargetEvent>(OnHighlightLevelTargetEvent);
    }

    protected override void OnFrame()
    {
        if (!m_isInitialized)
        {
            m_isInitialized = true;
            Initialize();
        }
    }

    private void Fill(float share, int currentValue, int targetValue)
    {
        if (!this.Exists())
        {
            return;
        }
        m_count.Run(this, m_prevCurrentValue, currentValue, 0, now => UpdateText(CreateTextForProgressbar(now, targetValue)));
        m_prevCurrentValue = currentValue;
        Tweens.Value(ProgressBar?.Fill ?? 0, share, SecondsOfBar, now => ProgressBar?.Fill = now).Id(ANIMATION_ID_PROGRESSBAR).OnEnd(() =>
        {
            if (m_isMissionCompleted && this.Exists())
            {
                ShowDone();
            }
        });
    }
}

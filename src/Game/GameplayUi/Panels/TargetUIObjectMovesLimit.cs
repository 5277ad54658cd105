namespace TavinWendle;

/// <summary>The moves that are left. It warns when they are few. Then, and in the player's first level, a word says what the number is.</summary>
public class TargetUIObjectMovesLimit : TargetUIObject
{
    private const string Habit = "MovesLeft";

    private bool m_isWarningModeEnabled;

    [Required, Doc("Flashes while moves are few.")]
    public Animator Animatator { get; set; } = null!;

    [Required, Doc("Jumps with each move.")]
    public SceneObject MovesCounterIcon { get; set; } = null!;

    [Required, Doc("Says what the number is.")]
    public SceneObject Meaning { get; set; } = null!;

    public override void BulbMoveLimit(bool isActive)
    {
        if (!isActive)
        {
            return;
        }
        ToggleWarningMode(true);
        if (Animatator.IsReady)
        {
            Animatator.SetTrigger("Flash");
        }
    }

    /// <summary>What the moves that are left were worth, by the last message.</summary>
    public IReadOnlyList<Price> RewardsTempList { get; private set; } = [];

    protected override void OnEnabled()
    {
        base.OnEnabled();
        this.HearWhileOn<RunCounterToMovesEvent>(e => RewardsTempList = e.Reward);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        this.Hear<MovesPurchasedEvent>(OnMovesPurchasedEvent);
        this.Hear<GameOverEvent>(OnGameOver);
        ShowMeaning();
    }

    protected override void BounceIconLegacy(int currentValue, int targetValue)
    {
        if (currentValue >= targetValue)
        {
            return;
        }
        Tweens.Kill(MovesCounterIcon);
        Tweens.Sequence(MovesCounterIcon)
            .Then(MovesCounterIcon.ScaleTo(new Vector3(1.3f, 1.3f, 1), 0.2f))
            .Then(MovesCounterIcon.ScaleTo(new Vector3(0.9f, 0.9f, 1), 0.2f))
            .Then(MovesCounterIcon.ScaleTo(Vector3.One, 0.15f));
    }

    private void OnMovesPurchasedEvent(MovesPurchasedEvent e) => ToggleWarningMode(false);

    /// <summary>Who has won knows what the number is.</summary>
    private void OnGameOver(GameOverEvent e)
    {
        if (e.Result == GameOverResult.Success)
        {
            HintHabits.Learn(Habit);
        }
    }

    private void ShowMeaning() => Meaning.Active = m_isWarningModeEnabled || !HintHabits.IsKnown(Habit);

    private void ToggleWarningMode(bool isOn)
    {
        if (m_isWarningModeEnabled == isOn)
        {
            return;
        }
        m_isWarningModeEnabled = isOn;
        ShowMeaning();
        if (isOn)
        {
            GameSoundManager.PlayFewMovesEffect();
        }
        Animatator.SetTrigger(isOn ? "Flash" : "Normal");
        Animatator.ResetTrigger(isOn ? "Normal" : "Flash");
        Animatator.ResetTrigger("Red");
    }
}

/// <summary>The goal of a level against the black knight.</summary>
public class TargetUIObjectBlackKnight : TargetUIObject;

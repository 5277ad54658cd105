namespace TavinWendle;

/// <summary>The moves that are left. It warns when they are few.</summary>
public class TargetUIObjectMovesLimit : TargetUIObject
{
    private bool m_isWarningModeEnabled;

    [Required, Doc("Flashes while moves are few.")]
    public Animator Animatator { get; set; } = null!;

    [Required, Doc("Jumps with each move.")]
    public SceneObject MovesCounterIcon { get; set; } = null!;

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

    private void ToggleWarningMode(bool isOn)
    {
        if (m_isWarningModeEnabled == isOn)
        {
            return;
        }
        m_isWarningModeEnabled = isOn;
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

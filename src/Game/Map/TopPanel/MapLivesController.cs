/*
 * Shows the number of lives and the countdown to the next one. While it is enabled, a loop reads
 * LifeController four times a second and writes the clock. The count is written on enabling, when
 * the clock jumps up, and on events about lives or language.
 */
namespace TavinWendle;

/// <summary>The player's lives, and when the next one comes.</summary>
public class MapLivesController : Component
{
    private const float TickSeconds = 0.25f;

    private int m_shownSeconds;

    [Required, Doc("The number of lives.")]
    public Text LblCount { get; set; } = null!;

    [Required, Doc("The time until the next life.")]
    public Text LblTimer { get; set; } = null!;

    public void UpdateCount()
    {
        LifeController lives = LifeController.Instance;
        // A negative time means that no life is awaited. Otherwise the timer's text is left to
        // UpdateData.
        if (lives.TimeToRestoreNextLife < 0)
        {
            LblTimer.Value = Translate("common.label.full");
        }
        LblCount.Value = $"{lives.CurrentLivesCount}";
    }

    public void UpdateData()
    {
        int seconds = LifeController.Instance.TimeToRestoreNextLife;
        // 125 seconds give "02:05". At 0 or below the text stays as it was.
        if (seconds >= 1)
        {
            TimeSpan time = TimeSpan.FromSeconds(seconds);
            LblTimer.Value = $"{time.Minutes:00}:{time.Seconds:00}";
        }
        // The clock begins anew when a life has come.
        if (seconds > m_shownSeconds)
        {
            UpdateCount();
        }
        // From 1 to 1800 is a new clock, from 1800 to 1799 is not.
        m_shownSeconds = seconds;
    }

    public virtual void OnUpdateResourceValueCompleteEventHandler(UpdateResourceValueCompleteEvent e)
    {
        if (e.Currency == CurrencyType.Life)
        {
            UpdateCount();
        }
    }

    protected override void OnEnabled()
    {
        UpdateCount();
        // The loop is endless, so its Kill is handed over to end it.
        UntilOff(InTurn().Then(UpdateData).Delay(TickSeconds).Loops(Tween.Endless).Kill);
        this.HearWhileOn<UpdateResourceValueCompleteEvent>(OnUpdateResourceValueCompleteEventHandler);
        this.HearWhileOn<LocalizationChangedEvent>(OnLocalizationChangedEvent);
    }

    private void OnLocalizationChangedEvent(LocalizationChangedEvent e) => UpdateCount();
}

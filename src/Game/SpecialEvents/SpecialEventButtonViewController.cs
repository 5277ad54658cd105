/*
 * Puts the event's button on the map panel and keeps its look in step with the event. CreateOrFind
 * supplies the one button, and TryToShow decides whether it is seen and prepares its timer, its
 * energy mark and the level that Open leads to. TryToShow runs at the start and again when an
 * event finishes, which is how the button goes away.
 */
namespace TavinWendle;

/// <summary>Leads from the map to the running event. It says how long that goes on, and when there is something to eat.</summary>
public class SpecialEventButtonViewController : Component
{
    private const string Template = "Dialogs/DIalogsEventGame/SpecialEventButton";
    private const float SecondsBeforeFade = 2.5f;
    private const float FadeSeconds = 0.5f;

    private string m_targetLevel = "";

    [Required, Doc("Counts down to the end of the event.")] public BaseTimerViewController EventTimerView { get; set; } = null!;
    [Required, Doc("Today's energy waits.")] public SceneObject PendingEnergyBonusWarning { get; set; } = null!;
    [Required, Doc("Fades in.")] public CanvasGroup ElementsView { get; set; } = null!;

    /// <summary>There is one on each map.</summary>
    public static SpecialEventButtonViewController? CreateOrFind()
    {
        if (Scene.Find<MapTopPanelController>() is not { } panel)
        {
            return null;
        }
        // Inactive ones count too, since TryToShow switches the button off when there is nothing
        // to show; without that a second one would be made.
        if (panel.Host.Find<SpecialEventButtonViewController>(inactive: true) is { } known)
        {
            return known;
        }
        SceneObject made = ResourcesManager.Instance.Load<SceneObject>(Template)!.Copy();
        // The template's place is remembered and set again after the panel has taken the button
        // in, so that hanging it there cannot shift it.
        Vector2 place = made.Rect!.AnchoredPosition;
        panel.AddToLeftPanel(made);
        made.Rect.AnchoredPosition = place;
        return made.GetComponent<SpecialEventButtonViewController>();
    }

    /// <summary>Only who has seen the opening of a running event sees the button.</summary>
    public virtual void TryToShow(bool isAnimate)
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active
            || !SpecialEventsUtils.IsSpecialEventEntered(active) || SpecialEventsUtils.IsEventCompleted(active.Uid))
        {
            Host.Active = false;
            return;
        }
        Host.Active = true;
        // A fade still under way would go on changing the alpha that is set next.
        Tweens.Kill(this);
        ElementsView.Alpha = isAnimate ? 0 : 1;
        if (isAnimate)
        {
            Tweens.Sequence(this).Delay(SecondsBeforeFade).Then(ElementsView.FadeTo(1, FadeSeconds));
        }
        // Open uses this stored name, so a new stage reaches the button with the next TryToShow.
        m_targetLevel = SpecialEventsUtils.GetLevelNameForEvent(active.Uid, SpecialEventsUtils.GetCurrentStage(active.Uid));
        EventTimerView.IsOnlyTextFormater = true;
        EventTimerView.Init(SpecialEventsUtils.CreateTimer(active, null));
        CheckDailyBonus();
    }

    public void CheckDailyBonus()
    {
        // Without a running event the mark stays as it is.
        if (SpecialEventsUtils.GetDataForActiveEvent() is not null)
        {
            PendingEnergyBonusWarning.Active = SpecialEventsUtils.IsNotClaimedDailyEnergyAvailable() && SpecialEventsUtils.IsDailyEnergyCanClaim();
        }
    }

    public void Open()
    {
        GameSoundManager.PlayButtonClickEffect();
        // Asked again at the click, because the event may have ended since the button was shown.
        if (SpecialEventsUtils.GetDataForActiveEvent() is { } active && !SpecialEventsUtils.IsEventCompleted(active.Uid))
        {
            DialogLoadLevelInfinite.CreateAndShow().SetLevel(m_targetLevel, 1);
        }
    }

    public void ClearPendingRewardMark() => PendingEnergyBonusWarning.Active = false;

    protected override void OnEnabled() => this.HearWhileOn<OnSpecialEventFinishedEvent>(OnSpecialEventFinishedEventHandler);

    protected override void OnStarted() => TryToShow(isAnimate: false);

    protected virtual void OnSpecialEventFinishedEventHandler(OnSpecialEventFinishedEvent e) => TryToShow(isAnimate: false);
}

/*
 * Hides, shows or greys out buttons as events of the level arrive. GameButtonChecker hears four
 * events and passes each to all settings in its list; each of these decides by its own flags
 * whether it is concerned and then calls SetVisibleState, which the derived classes override.
 * Reasons for being away are not counted: the last call sets the state, but a tutorial can make a
 * button ignore moves.
 */
namespace TavinWendle;

/// <summary>Tells buttons of the moments at which some of them must be away.</summary>
public sealed class GameButtonChecker : Component
{
    [Doc("The buttons.")]
    public List<GameButtonCheckerSettings> HideGo { get; set; } = [];

    protected override void OnStarted()
    {
        this.Hear<MoveMadeEvent>(OnMoveMade);
        this.Hear<LevelCompletedShowDialogEvent>(OnLevelCompleted);
        this.Hear<SheriffButtonLock>(OnSheriff);
        this.Hear<TutorialWorksEvent>(OnTutorial);
    }

    private void OnMoveMade(MoveMadeEvent e) => HideGo.ForEach(button => button.CheckLevitation(e));

    private void OnLevelCompleted(LevelCompletedShowDialogEvent e) => HideGo.ForEach(button => button.CheckLevelCompleted(e));

    private void OnSheriff(SheriffButtonLock e) => HideGo.ForEach(button => button.CheckSheriff(e));

    private void OnTutorial(TutorialWorksEvent e) => HideGo.ForEach(button => button.CheckTutorial(e));
}

/// <summary>When its button is away.</summary>
public class GameButtonCheckerSettings : Component
{
    /// <summary>
    /// Set only where IsHideOnTutorial is on. While true it holds off the moves alone; the sheriff
    /// and the end of the level still change the button.
    /// </summary>
    private bool m_isTutorialShow;

    [Doc("Away while a piece floats.")]
    public bool IsHideOnLevitation { get; set; } = true;

    [Doc("Away while the sheriff makes an offer.")]
    public bool IsHideOnSheriff { get; set; } = true;

    [Doc("Away when the level is won.")]
    public bool IsHideOnLevelCompleted { get; set; } = true;

    [Doc("Away at first.")]
    public bool IsHideOnStart { get; set; }

    [Doc("Away while a tutorial runs.")]
    public bool IsHideOnTutorial { get; set; }

    public virtual void CheckLevitation(MoveMadeEvent e)
    {
        if (m_isTutorialShow)
        {
            return;
        }
        // With the flag on, a move that starts a levitation hides the button, one that sets the
        // floating piece down shows it, and any other leaves it as it is. With the flag off every
        // move shows it, whatever hid it before.
        if (IsHideOnLevitation && e.LevitationStarted)
        {
            SetVisibleState(false);
        }
        else if (!IsHideOnLevitation || e.PiecePlacedFromLevitation)
        {
            SetVisibleState(true);
        }
    }

    public virtual void CheckLevelCompleted(LevelCompletedShowDialogEvent e)
    {
        if (IsHideOnLevelCompleted)
        {
            SetVisibleState(false);
        }
    }

    public virtual void CheckSheriff(SheriffButtonLock e)
    {
        if (IsHideOnSheriff)
        {
            // The same event carries both directions: a lock hides, an unlock shows.
            SetVisibleState(!e.IsLock);
        }
    }

    public virtual void CheckTutorial(TutorialWorksEvent e)
    {
        if (IsHideOnTutorial)
        {
            m_isTutorialShow = e.IsWorks;
            SetVisibleState(!e.IsWorks);
        }
    }

    public virtual void SetVisibleState(bool state) => Host.Active = state;

    protected override void OnStarted()
    {
        if (IsHideOnStart)
        {
            SetVisibleState(false);
        }
    }
}

/// <summary>The button of the drawer comes with the first booster.</summary>
public sealed class BagButtonCheckerSettings : GameButtonCheckerSettings
{
    /// <summary>
    /// Hiding works at all times, showing only once a booster is unlocked. This is asked at each
    /// call, so after the first unlocking the button waits for the next event that shows it.
    /// </summary>
    public override void SetVisibleState(bool state) => base.SetVisibleState(state && BoostersUtils.IsAnyBoosterUnlocked());

    /// <summary>
    /// Replaces the base start and sets the state in both cases, so the check for boosters also
    /// runs when the button is not hidden at first.
    /// </summary>
    protected override void OnStarted() => SetVisibleState(!IsHideOnStart);
}

/// <summary>The button for more coins turns grey; it never goes away.</summary>
public sealed class AddCoinsGameButtonCheckerSettings : GameButtonCheckerSettings
{
    [Required, Doc("The button.")]
    public Button Button { get; set; } = null!;

    public override void SetVisibleState(bool state) => Button.Interactable = state;
}

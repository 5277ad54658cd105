/*
 * Keeps the look of the store's buttons in step with the sign-in. The base class sets the look at
 * the start, after each sign-in attempt the manager reports, and when the game is paused or
 * resumed; the derived buttons add only what a tap does.
 */
namespace TavinWendle;

/// <summary>A button of the store's game service. It is pale until the player is signed in there.</summary>
public abstract class StoreServiceButton : Component
{
    private const float PaleAlpha = 0.5f;

    [Doc("Pale while nobody is signed in.")] public CanvasGroup? ViewAnchor { get; set; }
    [Doc("Shown when somebody is signed in.")] public SceneObject? ViewOn { get; set; }
    [Doc("Shown when nobody is.")] public SceneObject? ViewOff { get; set; }

    protected static ChallengeManager? Manager => ChallengeService.Current;

    protected override void OnStarted()
    {
        if (Manager is { } manager)
        {
            manager.OnAuthenticatedEvent += OnAuthenticatedEventHandler;
            ChangeViewState(manager.IsAuthenticated);
        }
    }

    protected override void OnDestroyed()
    {
        // Without this the manager would go on calling a button that is gone.
        if (Manager is { } manager)
        {
            manager.OnAuthenticatedEvent -= OnAuthenticatedEventHandler;
        }
    }

    /// <summary>
    /// The player may sign in or out outside the game, where no event tells of it, so the state is
    /// read anew.
    /// </summary>
    protected override void OnPaused(bool paused) => ChangeViewState(Manager is { IsAuthenticated: true });

    protected virtual void OnAuthenticatedEventHandler(bool state, string? error) => ChangeViewState(state);

    protected virtual void ChangeViewState(bool state)
    {
        ViewAnchor?.Alpha = state ? 1 : PaleAlpha;
        ViewOn?.Active = state;
        ViewOff?.Active = !state;
    }
}

/// <summary>Opens the list of achievements.</summary>
public sealed class VTAchivementsButton : StoreServiceButton
{
    public void ShowAchivements()
    {
        GameSoundManager.PlayButtonClickEffect();
        Manager?.ShowAchievements();
    }
}

/// <summary>Signs the player in. A tap later does nothing.</summary>
public sealed class VTSocialPlatformButton : StoreServiceButton
{
    public void LoginOrLogout()
    {
        if (Manager is { IsAuthenticated: false } manager)
        {
            DialogLoading.CreateAndShow();
            // Runs after a failure too, so the loading dialog doesn't stay. The manager's event
            // follows and changes the button's look.
            manager.Authenticate(false, static (_, _) => DialogLoading.Hide());
        }
    }
}

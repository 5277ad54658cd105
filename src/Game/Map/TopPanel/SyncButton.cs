using Social;

namespace TavinWendle;

/// <summary>Shows how the progress stands against its copy in the player's account, and leads to the choice between two.</summary>
public sealed class SyncButton : Component
{
    private const float FadeSeconds = 0.5f;
    private const float OkSeconds = 1;

    private readonly string ANIM_OK_ID = UniqueAnimationId.Get();

    private SyncStatus m_currentStatus = SyncStatus.Unknown;

    [Required, Doc("Another game waits; tapping it opens the choice.")] public SceneObject Available { get; set; } = null!;
    [Required, Doc("Something went wrong; tapping it tells what.")] public SceneObject Error { get; set; } = null!;
    [Required, Doc("Turns while something is under way.")] public SceneObject Loading { get; set; } = null!;
    [Required, Doc("All is well. Comes and goes.")] public Image Ok { get; set; } = null!;

    public static void OnErrorClick()
    {
        if (SyncController.Instance.LastError is { Length: > 0 } error)
        {
            GameSoundManager.PlayButtonClickEffect();
            StandardDialogsFactory.ShowError(Translate(error));
        }
    }

    public static void OnAvailableClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        SyncController.Instance.LookAgain(static () => DialogSync.CreateAndShow(DialogSyncDef.ForWaitingCopy(), doNotShowErrorMessagebox: false));
    }

    protected override void OnStarted()
    {
        this.Hear<SyncStatusChangedEvent>(changed => UpdateButtonsState(changed.SyncStatus));
        this.Hear<SocialLogInErrorEvent>(_ => HideAllButtons());
        Loading.TurnBy(-360, 1).Loops(Tween.Endless);
        HideAllButtons();
        UpdateButtonsState(SyncController.Instance.GetSyncStatus());
    }

    private void UpdateButtonsState(SyncStatus status)
    {
        if (status == m_currentStatus)
        {
            return;
        }
        m_currentStatus = status;
        HideAllButtons();
        if (!SocialUtils.IsLoggedInRave)
        {
            return;
        }
        Loading.Active = status == SyncStatus.Loading;
        Available.Active = status == SyncStatus.DataAvailable;
        Error.Active = status == SyncStatus.Error;
        if (status == SyncStatus.NoData)
        {
            ShowOk();
        }
    }

    private void ShowOk()
    {
        Tweens.Kill(ANIM_OK_ID);
        Ok.Host.Active = true;
        Ok.Alpha = 0;
        InTurn(ANIM_OK_ID)
            .Then(Ok.FadeTo(1, FadeSeconds))
            .Delay(OkSeconds)
            .Then(Ok.FadeTo(0, FadeSeconds))
            .Then(() => Ok.Host.Active = false);
    }

    private void HideAllButtons()
    {
        foreach (SceneObject look in (SceneObject[])[Available, Error, Loading, Ok.Host])
        {
            look.Active = false;
        }
    }
}
